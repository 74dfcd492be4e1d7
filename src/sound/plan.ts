/** A recording, or its part between `from` and `to` (ms). */
export type Span = {
  address: string;
  from?: number;
  to?: number;
  /** Silence after this part (ms). */
  pause?: number;
  /** Positions of the letters that are highlighted while this part plays. */
  letters?: readonly number[];
  /** If this part can't be played, the next one follows. */
  isOptional?: boolean;
};

/** Recordings that play one after the other. */
export type Plan = {
  spans: readonly Span[];
  /** Speed, 0.5 to 2, at the same pitch. */
  rate?: number;
  /** 1 plays a recording as loud as it is. */
  volume?: number;
};

export type Player = {
  /** Resolves to whether the plan was heard to its end; never rejects. */
  play(plan: Plan, onSpan?: (index: number | null) => void): Promise<boolean>;
  stop(): void;
  /** Downloads recordings that will be needed next, so that they start without delay. */
  prepare(addresses: readonly string[]): void;
  /** Stops all sound and frees its memory. */
  release(): void;
};
