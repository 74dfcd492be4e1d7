import type { setAudioMode as contract } from './audioMode';

/** Nothing to do: browsers manage this themselves. */
export const setAudioMode = (async () => {}) satisfies typeof contract;
