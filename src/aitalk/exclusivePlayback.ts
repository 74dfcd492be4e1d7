import { useEffect, useState } from 'react';
import { AppState } from 'react-native';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { openClip, type Clip } from '@/platform/audioClip';
import { prepareDevice } from '@/sound/audioOwner';

type Stop = () => Promise<void>;

/** Stops the sound that a conversation is playing; null while none plays. */
let owner: Stop | null = null;

async function claimExclusiveAudioPlayback(stop: Stop): Promise<void> {
  const previous = owner;
  owner = stop;
  if (previous && previous !== stop) await previous();
}

/** Call this before recording: the microphone would pick up the coach's voice. */
export async function silenceConversations(): Promise<void> {
  const previous = owner;
  owner = null;
  await previous?.();
}

const microphone = createStore(() => ({ isOpen: false }));

/** Returns the function that allows sounds again. */
export function keepConversationsSilent(): () => void {
  void silenceConversations();
  microphone.setState({ isOpen: true });
  return () => microphone.setState({ isOpen: false });
}

const isAway = (state = AppState.currentState): boolean => state === 'background';

// The coach stops talking when the app goes to the background: the phone may be in a pocket.
AppState.addEventListener('change', (state) => {
  if (isAway(state)) void silenceConversations();
});

const isExclusiveAudioPlaybackOwner = (stop: Stop): boolean => owner === stop;

function releaseExclusiveAudioPlayback(stop: Stop): void {
  if (owner === stop) owner = null;
}

type PlayerState = { playing: string | null; resolving: string | null };

/** A new `play` stops the previous recording, even while that is still loading. */
function createExclusivePlayer(open: (address: string) => Clip = openClip) {
  const store = createStore<PlayerState>(() => ({ playing: null, resolving: null }));
  let generation = 0;
  let clip: Clip | null = null;

  const stop: Stop = async () => {
    generation += 1;
    clip?.release();
    clip = null;
    store.setState({ playing: null, resolving: null });
  };

  return {
    store,
    async stop(): Promise<void> {
      await stop();
      releaseExclusiveAudioPlayback(stop);
    },
    /** Resolves to "silent" if there was nothing to play, or if another `play` replaced this one. */
    async play(
      name: string,
      findAddress: () => Promise<string | null | undefined>,
    ): Promise<'ended' | 'silent' | 'failed'> {
      void stop(); // raises `generation` at once, so that an earlier `play` gives up
      const mine = generation;
      const isMine = () => mine === generation && isExclusiveAudioPlaybackOwner(stop);
      const end = <Result>(result: Result): Result => {
        if (isMine()) {
          void stop();
          releaseExclusiveAudioPlayback(stop);
        }
        return result;
      };
      store.setState({ resolving: name });
      await claimExclusiveAudioPlayback(stop);
      try {
        const address = (await findAddress())?.trim();
        if (!address || !isMine() || isAway() || microphone.getState().isOpen) return end('silent');
        store.setState({ playing: name, resolving: null });
        prepareDevice('short');
        clip = open(address);
        const result = await clip.play({ rate: 1, volume: 1 });
        return end(result === 'failed' && isMine() ? 'failed' : 'ended');
      } catch {
        return end(isMine() ? 'failed' : 'silent');
      }
    },
  };
}

/** A player that stops when its view unmounts. */
export function useExclusivePlayer() {
  const [player] = useState(() => createExclusivePlayer());
  useEffect(() => () => void player.stop(), [player]);
  const { isOpen: isHushed } = useStore(microphone);
  return { ...useStore(player.store), isHushed, play: player.play, stop: player.stop };
}
