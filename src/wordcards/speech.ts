import { createItemVoice, type ItemVoice } from '@/dictionary/itemVoice';
import { type WordLearnWord } from '@/study/content/wordLesson';
import { type Clock, deviceClock } from '@/study/machine';
import type { DesiredSpeech } from './createPractice';
import type { Practice } from './practice';

// Plays the current word's recording three times, with pauses in which the learner can think.

const FIRST_PLAY_MS = 100;
const REPEAT_MS = 5000;
const PLAYS = 3;

const VOLUME_PERCENT = 90;
const ACCENTS = { us: 'american', uk: 'british' } as const;

/** The speed and volume that learners set for lessons don't apply to word cards. */
const settingsFor = (accent: Practice['accent']) => ({ accent: ACCENTS[accent], rate: 1, volume: VOLUME_PERCENT });

/** Recordings are found by `wid`, the word's id in the dictionary. */
const sounding = (word: WordLearnWord) => ({ english: word.display, wid: word.wid });

export function createSpeech(voice: ItemVoice = createItemVoice(), clock: Clock = deviceClock) {
  let cancel = () => {};

  function playWordPronunciation(word: WordLearnWord, accent: Practice['accent']): void {
    if (word.wid) void voice.say({ item: sounding(word) }, settingsFor(accent));
  }

  function stop(): void {
    cancel();
    voice.stopPlayback();
  }

  return {
    /** Says a word once, for the learner's tap on the speaker. */
    playWordPronunciation,
    say(speech: DesiredSpeech | null): void {
      stop();
      if (!speech) return;
      let plays = 0;
      const playNext = () => {
        plays += 1;
        playWordPronunciation(speech.word, speech.accent);
        const wait = plays === 1 ? REPEAT_MS - FIRST_PLAY_MS : REPEAT_MS;
        if (plays < PLAYS) cancel = clock.after(wait, playNext);
      };
      cancel = clock.after(FIRST_PLAY_MS, playNext);
    },
    prepare(words: readonly WordLearnWord[], accent: Practice['accent']): void {
      const items = words.filter(({ wid }) => wid).map(sounding);
      void voice.prepareWordSounds(items, ACCENTS[accent]);
    },
    release(): void {
      stop();
      voice.release();
    },
  };
}

export type Speech = ReturnType<typeof createSpeech>;
