/** A film that doesn't play within this time counts as failed. */
export const VIDEO_LOAD_TIMEOUT_MS = 20_000;

const MOST_SILENT_RETRIES = 1;

export type FilmState = {
  /** `blocked`: the browser allows the film to start only after a tap. */
  phase: 'loading' | 'blocked' | 'playing' | 'ended' | 'paused' | 'failed';
  /** Each attempt to load the film uses a new player. */
  reloadKey: number;
  autoReloadCount: number;
  replays: number;
};

export type FilmEvent = 'playing' | 'ended' | 'paused' | 'failed' | 'replay' | 'reload';

export const newFilm: FilmState = { phase: 'loading', reloadKey: 0, autoReloadCount: 0, replays: 0 };

/** After the first failure, the app tries again without telling the learner. */
export function stepFilm(state: FilmState, event: FilmEvent): FilmState {
  const { phase, reloadKey, autoReloadCount, replays } = state;
  const again = { ...newFilm, reloadKey: reloadKey + 1 };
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
      if (autoReloadCount >= MOST_SILENT_RETRIES) return { ...state, phase: 'failed' };
      return { ...again, autoReloadCount: autoReloadCount + 1 };
    case 'replay':
      return { ...state, phase: phase === 'blocked' ? 'loading' : 'playing', replays: replays + 1 };
    case 'reload':
      return again;
  }
}
