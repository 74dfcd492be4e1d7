/** From the start of an attempt until the film plays. */
export const VIDEO_LOAD_TIMEOUT_MS = 20_000;

const MOST_SILENT_RETRIES = 1;

export type FilmState = {
  /** `blocked`: the browser lets it start by a touch only. It may still turn out not to come at all. */
  phase: 'loading' | 'blocked' | 'playing' | 'ended' | 'paused' | 'failed';
  /** Each has a player of its own. */
  attempt: number;
  silentRetries: number;
  replays: number;
};

export type FilmEvent = 'playing' | 'ended' | 'paused' | 'failed' | 'replay' | 'reload';

export const newFilm: FilmState = { phase: 'loading', attempt: 0, silentRetries: 0, replays: 0 };

/** The first failure to load is tried again without a word. Once a film has played, errors change nothing. */
export function stepFilm(state: FilmState, event: FilmEvent): FilmState {
  const { phase, attempt, silentRetries, replays } = state;
  const again = { ...newFilm, attempt: attempt + 1 };
  switch (event) {
    case 'playing':
      return phase === 'failed' ? state : { ...state, phase: 'playing' };
    case 'ended':
      return phase === 'playing' ? { ...state, phase: 'ended' } : state;
    case 'paused':
      if (phase === 'loading') return { ...state, phase: 'blocked' };
      return phase === 'playing' ? { ...state, phase: 'paused' } : state;
    case 'failed':
      if (phase !== 'loading' && phase !== 'blocked') return state;
      if (silentRetries >= MOST_SILENT_RETRIES) return { ...state, phase: 'failed' };
      return { ...again, silentRetries: silentRetries + 1 };
    case 'replay':
      return { ...state, phase: phase === 'blocked' ? 'loading' : 'playing', replays: replays + 1 };
    case 'reload':
      return again;
  }
}
