/*
 * Plays a word's recording and tells the component which button is playing, which element is lit
 * and which letters are being sounded. `play` puts a record of its own in `current`, and the
 * player's callbacks and timers change the state only while that record is still there. Ending,
 * stopping or starting another sound replaces it, which silences late callbacks.
 */
import { useEffect, useRef, useState } from 'react';
import type { Plan } from '@/sound/plan';
import { createPlayer } from '@/sound/player';

/** Highlights the element with this key during a part of the recording. */
export type Light = { key: string; startMs: number; durationMs: number };

const SILENCE = { playing: null, litKey: null, letters: [] as readonly number[] };
type Sound = { playing: string | null; litKey: string | null; letters: readonly number[] };

/** Plays one sound at a time; a second tap on a button stops its sound. */
export function useWordSound() {
  const [player] = useState(createPlayer);
  const [sound, setSound] = useState<Sound>(SILENCE);
  const current = useRef<{ key: string; timers: ReturnType<typeof setTimeout>[] } | null>(null);

  // Clears the highlights and state without touching the player, so it also serves when a
  // recording has finished by itself.
  function end(): void {
    current.current?.timers.forEach(clearTimeout);
    current.current = null;
    setSound(SILENCE);
  }

  function stop(): void {
    if (!current.current) return;
    end();
    player.stop();
  }

  async function play(key: string, plan: Plan, highlightSegments: readonly Light[] = []): Promise<void> {
    if (current.current?.key === key) return stop();
    end();
    const mine = { key, timers: [] as ReturnType<typeof setTimeout>[] };
    current.current = mine;
    setSound({ ...SILENCE, playing: key });
    const show = (change: Partial<Sound>) => mine === current.current && setSound((shown) => ({ ...shown, ...change }));

    const follow = (index: number | null) => {
      show({ letters: (index === null ? undefined : plan.spans[index]?.letters) ?? [] });
      // The lights are timed from the start of the first span, so their timers are set only when
      // that span is reported.
      if (index !== 0) return;
      for (const { key: litKey, startMs, durationMs } of highlightSegments) {
        mine.timers.push(setTimeout(() => show({ litKey }), startMs));
        // Puts out only its own light: if the next one starts at 300 ms just as this one ends, the
        // next stays lit whichever timer runs first.
        const goOut = () =>
          mine === current.current &&
          setSound((shown) => (shown.litKey === litKey ? { ...shown, litKey: null } : shown));
        mine.timers.push(setTimeout(goOut, startMs + durationMs));
      }
    };
    await player.play(plan, follow);
    // A newer sound may have started during the wait, and its state must not be cleared.
    if (mine === current.current) end();
  }

  // On unmount the timers are cleared without setting state, and the player is released.
  useEffect(
    () => () => {
      current.current?.timers.forEach(clearTimeout);
      current.current = null;
      player.release();
    },
    [player],
  );

  return { ...sound, play, stop, prepare: player.prepare };
}

export type WordSound = ReturnType<typeof useWordSound>;
