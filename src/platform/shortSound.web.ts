import { Asset } from 'expo-asset';
import type { OpenShortSound } from './shortSound';

/** Browsers allow sound only after the learner's first tap. */
let opened: AudioContext | undefined;

async function load(context: AudioContext, asset: number): Promise<AudioBuffer> {
  const response = await fetch(Asset.fromModule(asset).uri);
  return context.decodeAudioData(await response.arrayBuffer());
}

/** Web Audio, since an audio element can start 100 ms late. */
export const openShortSound = ((asset) => {
  const context = (opened ??= new AudioContext({ latencyHint: 'interactive' }));
  let loading: Promise<AudioBuffer> | undefined;
  let source: AudioBufferSourceNode | undefined;
  const getBuffer = () =>
    (loading ??= load(context, asset).catch((error) => {
      loading = undefined;
      throw error;
    }));
  getBuffer().catch(() => {}); // `play` tries again
  let isReleased = false;
  const stop = () => source?.stop();
  return {
    async play(gain) {
      try {
        // Safari stops all sound during a phone call and in the background.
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
