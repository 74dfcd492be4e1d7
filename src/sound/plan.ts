/** A part of a recording, or all of it. Times in ms. */
export type Span = {
  address: string;
  from?: number;
  to?: number;
  /** Silence after it. */
  pause?: number;
  /** Positions of the letters that light up while it sounds. */
  letters?: readonly number[];
  /** When it can't be played, the plan goes on with the next part at once. */
  isOptional?: boolean;
};

/** Recordings that play one after the other; what is said twice stands there twice. */
export type Plan = {
  spans: readonly Span[];
  /** 0.5 to 2; the pitch stays. */
  rate?: number;
  /** 1 is as recorded. */
  volume?: number;
};

export type Player = {
  /** Ends what sounds. True when all of the plan was heard; false when it was stopped, overtaken or can't be played. Never rejects. */
  play(plan: Plan, onSpan?: (index: number | null) => void): Promise<boolean>;
  stop(): void;
  /** Fetches what will be wanted next, so that it begins at once. */
  prepare(addresses: readonly string[]): void;
  /** Stops and forgets all; for a page that closes. */
  release(): void;
};
