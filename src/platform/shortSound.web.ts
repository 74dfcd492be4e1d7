import { Asset } from 'expo-asset';
import type { OpenShortSound } from './shortSound';

/** Opened with the first sound: by then the learner has touched the page, and the browser lets it sound. */
let opened: AudioContext | undefined;

async function load(context: AudioContext, asset: number): Promise<AudioBuffer> {
  const response = await fetch(Asset.fromModule(asset).uri);
  return context.decodeAudioData(await response.arrayBuffer());
}

/** An audio element takes up to 100 ms to begin, which is late for a key. */
export const openShortSound = ((asset) => {
  const context = (opened ??= new AudioContext({ latencyHint: 'interactive' }));
  let loading: Promise<AudioBuffer> | undefined;
  let source: AudioBufferSourceNode | undefined;
  const getBuffer = () =>
    (loading ??= load(context, asset).catch((error) => {
      loading = undefined;
      throw error;
    }));
  getBuffer().catch(() => {}); // tried again when it is played
  let isReleased = false;
  const stop = () => source?.stop();
  return {
    async play(gain) {
      try {
        // Safari calls it "interrupted" after a call or in the background, and refuses while the call goes on.
        if (context.state !== 'running') context.resume().catch(() => {});
        const buffer = await getBuffer();
        if (isReleased) return;
        stop();
        const level = new GainNode(context, { gain: gain / 2 });
        const playing = new AudioBufferSourceNode(context, { buffer });
        source = playing;
        const ended = new Promise((resolve) => playing.addEventListener('ended', resolve));
        playing.connect(level).connect(context.destination);
        playing.start();
        await ended;
      } catch (error) {
        console.warn('播放音效失败:', String(error));
      }
    },
    stop,
    release() {
      isReleased = true;
      stop();
    },
  };
}) satisfies OpenShortSound;
