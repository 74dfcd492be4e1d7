import type { setAudioMode as contract } from './audioMode';

/** Nothing to do: browsers decide by themselves what happens to other apps' music. */
export const setAudioMode = (async () => {}) satisfies typeof contract;
