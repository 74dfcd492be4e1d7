import { lettersOf } from '../words.ts';
import { asModel, isDoubtful } from './asModel.ts';
import { knownSentences, nameOfAlike, wordsOf } from './collocations.ts';
import { withApostrophes } from './sentence.ts';
import { readProof, taughtSentences } from './taught.ts';

const RUN = 3;
const VERY = /^(?:very|really|so|quite|pretty)$/;

/** Every three words in a row. "The wind is big." gives ". the wind", "the wind is", "wind is big" and "is big .". */
function runsOf(text: string): string[] {
  const words = wordsOf(text.replace(/[\w)]$/, '$&.'));
  const names = words
    // Leaves out "very", so that "he" and "high" in "He is very high" are within three words and get checked together.
    .filter(({ name }, index) => !(VERY.test(name) && words[index - 1]?.bases.includes('be')))
    .map(nameOfAlike);
  const all = ['.', ...names];
  return all.slice(RUN - 1).map((_, index) => all.slice(index, index + RUN).join(' '));
}

/** "Lets go" without its apostrophe, but not "He lets me go". */
const LETS = /(?:^|[.!?,] *)lets\b/i;

const sentencesIn = (text: string): string[] => text.trim().split(/(?<=[.!?])\s+/);

/** Computed at first use, as it reads all taught sentences. */
let known: ReturnType<typeof readKnown> | undefined;

function readKnown() {
  const whole = [...taughtSentences(), ...readProof('right')].flatMap(sentencesIn);
  return {
    sentences: new Set(whole.map(lettersOf)),
    runs: new Set(knownSentences().flatMap(sentencesIn).flatMap(runsOf)),
  };
}

/**
 * Whether a learner may be told that a text is right and natural: each sentence, or at least each three words in a row,
 * must occur in texts that are known to be right.
 */
export function isKnownRight(text: string): boolean {
  // A missing apostrophe ("dont") isn't corrected, but a text with "dont" mustn't be called right either.
  if (withApostrophes(text) !== text || LETS.test(text)) return false;
  known ??= readKnown();
  const { sentences, runs } = known;
  const all = sentencesIn(text);
  const own = all.filter((sentence) => !sentences.has(lettersOf(sentence)));
  if (!own.length && all.length === 1) return true;
  // Two right sentences can be wrong together: "I have a sister. His name is Tom."
  if (isDoubtful(text)) return false;
  return !own.length || (own.flatMap(runsOf).every((run) => runs.has(run)) && asModel(own.join(' ')) !== undefined);
}
