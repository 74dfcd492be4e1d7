/*
 * Plays the recordings of a lesson's items through one player, with a timer for those that come by
 * themselves. A call of say first clears the timer and stops the player, so the latest wish
 * replaces the one before. Rate and volume are read from the settings at that moment.
 */
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import type { JsonRecord } from '@/app/values/values';
import { createPlayer } from '@/sound/player';
import { buildTextAudioUrl } from '@/words/addresses';
import type { LessonVoice } from './ports';

/** A word that comes by itself waits this long: who goes on quickly hears none of those in between. */
const START_DELAY_MS = 300;

const addressOf = (item: JsonRecord): string | null => buildTextAudioUrl(item.english);

export function createLessonVoice(): LessonVoice & { release(): void } {
  const player = createPlayer();
  let timer: ReturnType<typeof setTimeout> | undefined;
  return {
    say(wish) {
      clearTimeout(timer);
      player.stop();
      const address = wish && addressOf(wish.item);
      // A null wish ends here, as does an item without an address, when the old sound has already
      // been stopped.
      if (!wish || !address) return;
      const { pronunciationRate, pronunciationVolume } = useLearnSettings.getState().bookSettings;
      const spans = Array.from({ length: wish.times }, () => ({ address, pause: wish.gapMs }));
      const play = () => void player.play({ spans, rate: pronunciationRate, volume: pronunciationVolume / 100 });
      if (wish.isAsked) play();
      else timer = setTimeout(play, START_DELAY_MS);
    },
    prepare: (items) => player.prepare(items.flatMap((item) => addressOf(item) ?? [])),
    playEffect: async () => {},
    // The timer goes first, or a delayed word could still start on a released player.
    release() {
      clearTimeout(timer);
      player.release();
    },
  };
}
