import { lazy } from '../../content/lexicon.ts';
import { lettersOf } from '../words.ts';
import { asModel, isDoubtful } from './asModel.ts';
import { knownSentences, groupOf, wordsOf } from './collocations.ts';
import { withApostrophes } from './sentence.ts';
import { readProof, taughtSentences } from './taught.ts';

const VERY = /^(?:very|really|so|quite|pretty)$/;

function trigramsOf(text: string): string[] {
  const words = wordsOf(text.replace(/[\w)]$/, '$&.'));
  const names = words
    // Ignores "very" after a form of "be", so that "he is very high" is compared as "he is high".
    .filter(({ name }, index) => !(VERY.test(name) && words[index - 1]?.bases.includes('be')))
    .map(groupOf);
  const all = ['.', ...names];
  return all.slice(2).map((_, index) => all.slice(index, index + 3).join(' '));
}

/** At the start of a sentence, "lets" lacks its apostrophe. */
const LETS = /(?:^|[.!?,] *)lets\b/i;

const sentencesIn = (text: string): string[] => text.trim().split(/(?<=[.!?])\s+/);

const known = lazy(() => {
  const whole = [...taughtSentences(), ...readProof('right')].flatMap(sentencesIn);
  return {
    sentences: new Set(whole.map(lettersOf)),
    trigrams: new Set(knownSentences().flatMap(sentencesIn).flatMap(trigramsOf)),
  };
});

/** Each sentence, or at least each of its trigrams, must occur in texts that are surely right. */
export function isKnownRight(text: string): boolean {
  // A missing apostrophe isn't corrected, but it mustn't be praised either.
  if (withApostrophes(text) !== text || LETS.test(text)) return false;
  const { sentences, trigrams } = known();
  const all = sentencesIn(text);
  const own = all.filter((sentence) => !sentences.has(lettersOf(sentence)));
  if (!own.length && all.length === 1) return true;
  // Two right sentences can be wrong together: "I have a sister. His name is Tom."
  if (isDoubtful(text)) return false;
  return (
    !own.length ||
    (own.flatMap(trigramsOf).every((trigram) => trigrams.has(trigram)) && asModel(own.join(' ')) !== undefined)
  );
}
