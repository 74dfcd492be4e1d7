/** A recording, or the part between `from` and `to`. Times in ms. */
export type Span = {
  address: string;
  from?: number;
  to?: number;
  /** Silence after this part. */
  pause?: number;
  /** Positions of the letters that are highlighted while this part plays. */
  letters?: readonly number[];
  /** If this part can't be played, the next one follows; otherwise the plan ends. */
  isOptional?: boolean;
};

/** Recordings that play one after the other. One that is to be heard twice is listed twice. */
export type Plan = {
  spans: readonly Span[];
  /** Speed, 0.5 to 2. The pitch stays the same. */
  rate?: number;
  /** 1 plays a recording as loud as it is. */
  volume?: number;
};

export type Player = {
  /** Stops the present plan and plays this one. Resolves to whether it was heard to its end. Never rejects. */
  play(plan: Plan, onSpan?: (index: number | null) => void): Promise<boolean>;
  stop(): void;
  /** Downloads recordings that will be needed next, so that they start without delay. */
  prepare(addresses: readonly string[]): void;
  /** Stops all sound and frees its memory. For a page that closes. */
  release(): void;
};
