import type { setAudioMode as contract } from './audioMode';

/** Browsers decide by themselves what happens to other apps' music. */
export const setAudioMode = (async () => {}) satisfies typeof contract;
