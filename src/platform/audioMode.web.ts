import type { setAudioMode as contract } from './audioMode';

/** Browsers see to it themselves. */
export const setAudioMode = (async () => {}) satisfies typeof contract;
