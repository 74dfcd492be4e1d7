/*
 * Produces readings with known mistakes and collects their scores, for tests and for tuning. Most
 * mistakes are made in the text rather than in the sound: a voice reads the sentence correctly,
 * and the recording is scored against a changed one. `openBooth` prepares the lexicon, the model
 * and the similar words that the other functions take. Random numbers come from fixed seeds, so
 * the added noise is the same each time.
 */
import { openLexicon, type Lexicon } from '../content/lexicon.ts';
import { readSources } from '../content/source.ts';
import type { VoiceName } from '../voices/speech.ts';
import { speak } from '../voices/speak.ts';
import { expectedWords, type ExpectedWord } from './expected.ts';
import { readModel } from './model.ts';
import { openSimilarWords, taughtPronunciations } from './similarWords.ts';
import { hear, scoreReading } from './score.ts';

// Measures how readings by generated voices are scored, with and without mistakes.

export type Reading =
  | 'right'
  | 'mumbled'
  | 'one word replaced'
  | 'by one that sounds alike'
  | 'a small word replaced'
  | 'one word left out'
  | 'first half only'
  | 'another sentence';
/**
 * `wrongWordScore` repeats the entry of `wordScores` at the replaced word. It is undefined for
 * readings in which no single word was replaced.
 */
export type Result = {
  voice: VoiceName;
  noise: Noise;
  reading: Reading;
  total: number;
  wordScores: number[];
  wrongWordScore?: number;
};

/** Signal-to-noise ratios in dB. */
export const noises = { clean: Infinity, 'in a room (20 dB)': 20, 'on a bus (10 dB)': 10 };
export type Noise = keyof typeof noises;

export const readers: VoiceName[] = ['aria', 'alysa', 'ryan', 'scott'];

export const openBooth = () => {
  const { words, lessons } = readSources();
  const lexicon = openLexicon(words);
  const addSimilarWords = openSimilarWords(taughtPronunciations(lexicon));
  const expect = (text: string) => addSimilarWords(expectedWords(text, lexicon));
  return { lexicon, model: readModel(), lessons, addSimilarWords, expect };
};
export type Booth = ReturnType<typeof openBooth>;

/** Sentences of 4 to 12 words, from all lessons. */
export function someSentences({ lessons }: Booth, count: number): string[] {
  const all = lessons
    .flatMap(({ entries }) => entries.map(({ english }) => english))
    .filter((text) => /^\S+(?: \S+){3,11}$/.test(text));
  // Picks at even distances: with 100 sentences and a count of 4, those at 0, 25, 50 and 75. A
  // count above the number of sentences repeats some.
  return Array.from({ length: count }, (_, i) => all[Math.floor((i * all.length) / count)]!);
}

export async function scoreReadings(
  { lexicon, model, addSimilarWords, expect }: Booth,
  texts: readonly string[],
  noiseNames: readonly Noise[],
): Promise<Result[]> {
  const results: Result[] = [];
  const random = randomFrom(1);
  for (const voice of readers) {
    for (const [i, text] of texts.entries()) {
      const speech = await speak(text, voice);
      const mumbled = await speak(text, voice, mumbling(lexicon));
      const words = text.split(' ');
      // Takes the longest, second longest or third longest word in turn, so each text needs at
      // least three words.
      const place = words.indexOf(words.toSorted((one, other) => other.length - one.length)[i % 3]!);
      // The offset runs from 1 to one less than the number of texts, so a sentence is never paired
      // with itself. With 3 texts, 0 gets 1, 1 gets 0 and 2 gets 0. At least two texts are needed.
      const another = texts[(i + 1 + (i % (texts.length - 1))) % texts.length]!;
      const stranger = another.split(' ').toSorted((one, other) => other.length - one.length)[0]!;
      const small = words.findIndex((word) => word.length <= 3);
      const right = expect(text);
      const alike = right[place]!.similarWords!().slice(0, 1);
      // Each entry is a text to hold against the correct recording. For "one word left out", a
      // word is added to the text, which makes the recording lack it.
      const expected: [Reading, ExpectedWord[], replaced?: number][] = [
        ['right', right],
        ['one word replaced', expect(words.with(place, stranger).join(' ')), place],
        ['one word left out', expect(words.toSpliced(place, 0, stranger).join(' '))],
        ['another sentence', expect(another)],
      ];
      if (alike.length)
        expected.push([
          'by one that sounds alike',
          addSimilarWords(right.with(place, { text: '', pronunciations: alike })),
          place,
        ]);
      if (small >= 0)
        expected.push([
          'a small word replaced',
          expect(words.with(small, words[small] === 'for' ? 'in' : 'for').join(' ')),
          small,
        ]);
      for (const noise of noiseNames) {
        const recording = withNoise(speech, noises[noise], random);
        // Listening is done once for each recording, and the result is scored against all the
        // texts.
        const heard = hear(model, recording);
        for (const [reading, wanted, replaced] of expected) {
          const { total, words: wordScores } = scoreReading(model, heard, wanted);
          results.push({
            voice,
            noise,
            reading,
            total,
            wordScores,
            wrongWordScore: replaced === undefined ? undefined : wordScores[replaced],
          });
        }
        const recordings: [Reading, Int16Array][] = [
          ['mumbled', withNoise(mumbled, noises[noise], randomFrom(i + 1))],
          ['first half only', recording.subarray(0, recording.length / 2)],
        ];
        for (const [reading, samples] of recordings) {
          const { total, words: wordScores } = scoreReading(model, hear(model, samples), right);
          results.push({ voice, noise, reading, total, wordScores });
        }
      }
    }
  }
  return results;
}

/** Makes the voices mumble, by a lexicon in which all vowels sound alike. */
const mumbling = (lexicon: Lexicon): Lexicon => ({
  ...lexicon,
  // A whole run of vowels becomes a single one, so a diphthong such as "aɪ" also turns into "ə".
  // Words without phonetics stay undefined.
  pronounce: (text, accent) =>
    lexicon.pronounce(text, accent).map((phonetic) => phonetic?.replace(/[iɪeæaɑɒɔoʊuʌɜə]+ː?/g, 'ə')),
});

/** What Chinese speakers confuse: the right phoneme, then the wrong one. */
const slips = 'TH S,DH Z,V W,W V,R L,L R,N L,L N,IY IH,IH IY,EY EH,AE EH,N NG'.split(',');

/** Simulates learners who confuse two sounds: a recording of "sink" is scored as if the text were "think". */
export async function scoreSlips({ model, addSimilarWords, expect }: Booth, texts: readonly string[]) {
  const scores = new Map(slips.map((slip) => [slip, [] as { right: number; wrong: number }[]]));
  for (const voice of readers) {
    for (const text of texts) {
      const heard = hear(model, await speak(text, voice));
      const expected = expect(text);
      const right = scoreReading(model, heard, expected).words;
      for (const [slip, words] of scores) {
        // For "TH S", the voice has said S where the changed text wants TH. The recording thus has
        // to contain the second phoneme, and the first is put into the expected word.
        const [wanted = '', said = ''] = slip.split(' ');
        const place = expected.findIndex(
          ({ pronunciations }) =>
            pronunciations.length && pronunciations.every((pronunciation) => has(pronunciation, said)),
        );
        // A sentence without the sound adds nothing, so the lists for the slips can differ in
        // length or stay empty.
        if (place < 0) continue;
        const changed = expected.with(
          place,
          addSimilarWords([replaceFirstPhoneme(expected[place]!, said, wanted)])[0]!,
        );
        words.push({ right: right[place]!, wrong: scoreReading(model, heard, changed).words[place]! });
      }
    }
  }
  return scores;
}

const has = (pronunciation: string[][], phoneme: string) => pronunciation.some((choice) => choice[0] === phoneme);

/**
 * Expects `phoneme` to be the first choice of some sound in each pronunciation, which `has` checks
 * beforehand. Otherwise `findIndex` gives -1 and `with` would replace the last sound.
 */
function replaceFirstPhoneme({ text, pronunciations }: ExpectedWord, phoneme: string, other: string): ExpectedWord {
  return {
    text,
    pronunciations: pronunciations.map((pronunciation) =>
      pronunciation.with(
        pronunciation.findIndex((choice) => choice[0] === phoneme),
        [other],
      ),
    ),
  };
}

function withNoise(speech: Int16Array, signalToNoiseDb: number, random: () => number): Int16Array {
  if (signalToNoiseDb === Infinity) return speech;
  const block = 320;
  const powers = Array.from({ length: Math.floor(speech.length / block) }, (_, i) =>
    powerOf(speech.subarray(i * block, (i + 1) * block)),
  );
  const loudest = Math.max(...powers);
  // Only blocks with more than a hundredth of the loudest block's power count, so that pauses
  // don't make the speech seem softer than it is. The recording must be at least one block long.
  const loud = powers.filter((power) => power > loudest / 100);
  let value = 0;
  // Each value keeps 95% of the one before, which makes the noise stronger in the low frequencies
  // than plain random numbers would be.
  const noise = Float64Array.from(speech, () => (value = 0.95 * value + random() - 0.5));
  // The decibels become a ratio of powers: at 20 dB the noise gets a hundredth of the speech's
  // power, at 10 dB a tenth. The root below turns the power ratio into a factor for amplitudes.
  const wanted = loud.reduce((sum, power) => sum + power, 0) / loud.length / 10 ** (signalToNoiseDb / 10);
  const size = Math.sqrt(wanted / powerOf(noise));
  // Without the limits, sums beyond 16 bits would wrap round and turn loud peaks into clicks.
  return speech.map((sample, i) => Math.max(-32_768, Math.min(32_767, sample + size * noise[i]!)));
}

function powerOf(wave: Int16Array | Float64Array): number {
  let sum = 0;
  for (const value of wave) sum += value ** 2;
  return sum / wave.length;
}

function randomFrom(seed: number): () => number {
  let state = seed;
  // The product stays far below 2 ** 53, so the arithmetic is exact. The seed must not be 0, which
  // would yield nothing but zeros.
  return () => (state = (state * 48_271) % 0x7fffffff) / 0x7fffffff;
}
