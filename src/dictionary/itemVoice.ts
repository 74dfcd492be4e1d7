import type { Plan } from '@/sound/plan';
import { createPlayer } from '@/sound/player';
import {
  resolvePhonicsEntries,
  resolvePronunciationUrl,
  resolveSplitPronunciationUrl,
  type Sounding,
} from './recordings';

type Span = Plan['spans'][number];

/** The pause after the sound of each letter, when a word is read letter by letter. */
export const PHONICS_PAUSE_MS = 300;

/** A delay, so that words that are skipped quickly aren't read aloud. */
export const START_DELAY_MS = 300;

export type Utterance = {
  item: Sounding;
  /** `split` reads the syllables, `phonics` the sounds of the letters. */
  form?: 'word' | 'split' | 'phonics' | 'phonicsAndWord';
  times?: number;
  /** The pause between two repetitions. */
  gapMs?: number;
  delayMs?: number;
  /** Called with the letters whose sound is playing, by position; null at the end. */
  onLetters?(positions: readonly number[] | null): void;
};

export type VoiceSettings = { accent: string; rate: number; /** In percent. */ volume: number };

const repeated = (address: string | null, times: number, pause: number): Span[] =>
  address ? Array.from({ length: times }, (_none, time) => ({ address, pause: time < times - 1 ? pause : 0 })) : [];

async function spansOf({ item, form = 'word', times = 1, gapMs = 300 }: Utterance, accent: string): Promise<Span[]> {
  const [letters, address] = await Promise.all([
    form.startsWith('phonics') ? resolvePhonicsEntries(item, accent) : [],
    form === 'split'
      ? resolveSplitPronunciationUrl(item, accent)
      : form === 'phonics'
        ? null
        : resolvePronunciationUrl(item, accent),
  ]);
  return [
    ...letters.map(({ url, positions }): Span => ({
      address: url,
      letters: positions,
      pause: form === 'phonics' ? gapMs : PHONICS_PAUSE_MS,
      isOptional: true, // the word is said even without its letters
    })),
    ...repeated(address, times, gapMs),
  ];
}

/** Reads words and sentences of lessons aloud, one at a time. */
export function createItemVoice(player = createPlayer()) {
  let newest: object | null = null;
  let preparing: object | null = null;

  function stopPlayback(): void {
    newest = null;
    player.stop();
  }

  return {
    /** Resolves to whether the item was heard to its end; never rejects. */
    async say(utterance: Utterance, { accent, rate, volume }: VoiceSettings): Promise<boolean> {
      stopPlayback();
      const mine = {};
      newest = mine;
      const delay = new Promise((resolve) => setTimeout(resolve, utterance.delayMs ?? 0));
      const [spans] = await Promise.all([spansOf(utterance, accent), utterance.delayMs ? delay : null]);
      if (newest !== mine || !spans.length) return false;
      return player.play({ spans, rate, volume: volume / 100 }, (index) =>
        utterance.onLetters?.(index === null ? null : (spans[index]?.letters ?? [])),
      );
    },
    stopPlayback,
    /** Downloads the recordings of the next items, with `hasPhonics` also the first item's letters. */
    async prepareWordSounds(items: readonly Sounding[], accent: string, hasPhonics = false): Promise<boolean> {
      const mine = {};
      preparing = mine;
      const words = await Promise.all(items.map((item) => resolvePronunciationUrl(item, accent)));
      const letters = hasPhonics ? await resolvePhonicsEntries(items[0], accent) : [];
      if (preparing !== mine) return false;
      player.prepare([...words, ...letters.map(({ url }) => url)].filter((address) => address !== null));
      return true;
    },
    release(): void {
      newest = null;
      preparing = null;
      player.release();
    },
  };
}

export type ItemVoice = ReturnType<typeof createItemVoice>;
