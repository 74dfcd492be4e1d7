import { unknownCollocations } from './collocations.ts';
import { isMadeOf, sentencesOf } from './isSound.ts';
import { doubts } from './rules.ts';
import { tag, withApostrophes } from './sentence.ts';
import { tensesOfTime } from './tenses.ts';
import { wordOf } from './wordKinds.ts';

/**
 * The text as an example for learners, or undefined if any of it can't be judged: it must be well built, in a tense
 * that fits its times ("yesterday"), and of words that are known to go together.
 */
export function asModel(text: string): string | undefined {
  const written = withApostrophes(text)
    .replace(/\bi\b(?!\.)/g, 'I')
    .replace(/^[a-z]|(?<=[.!?] )[a-z]/g, (letter) => letter.toUpperCase())
    .replace(/\b[a-z]{4,}\b/g, (word) => (isName(word) ? word.charAt(0).toUpperCase() + word.slice(1) : word))
    .replace(/[\w)]$/, '$&.');
  const model = asSentences(written);
  const isJudged = model && !isDoubtful(model) && !unknownCollocations(model).length && isOfOneTime(model);
  return isJudged ? model : undefined;
}

/** Whether all sentences are told in one tense, except those that name another time ("tomorrow"). */
function isOfOneTime(text: string): boolean {
  const sentences = sentencesOf(tag(text).tags).map((sentence) => ({ sentence, ofTime: tensesOfTime(sentence) }));
  const isPast = sentences.some(({ ofTime }) => ofTime?.join() === 'past');
  return (isPast ? ['past'] : ['past', 'usual', 'now']).some((tense) =>
    sentences.every(({ sentence, ofTime = [tense, 'lasting'] }) =>
      ofTime.some((one) => isMadeOf('statement', sentence, one)),
    ),
  );
}

/** Matches the wrong "parents's", but also the right "James's", so no rule can correct such words. */
const DOUBLE_OWNER = /[^s]s['’]s\b/i;

/** Whether something is probably wrong, though no rule is sure enough to correct it. */
export function isDoubtful(text: string): boolean {
  const { tags } = tag(text);
  return DOUBLE_OWNER.test(text) || doubts.some((pattern) => tags.search(pattern) >= 0);
}

/** Words that always need a capital: "English", "Monday". */
const isName = (word: string) => /^[VC]?N[VC]?$/.test(wordOf(word).kinds);

/** Splits what should be two sentences: "My father is a driver, he drives a bus." */
function asSentences(text: string, statement = 'statement', tried = new Set<string>()): string | undefined {
  // Remembers what was tried, or "go, and go, and go …" would take exponential time.
  if (tried.has(text)) return undefined;
  tried.add(text);
  const isMade = (part: string) => sentencesOf(tag(part).tags).every((sentence) => isMadeOf(statement, sentence));
  if (isMade(text)) return text;
  statement = 'whole-statement';
  for (const { index } of text.matchAll(/, /g)) {
    const first = `${text.slice(0, index)}.`;
    const next = text.charAt(index + 2).toUpperCase() + text.slice(index + 3);
    const others = isMade(first) && asSentences(next, statement, tried);
    if (others) return `${first} ${others}`;
  }
  return undefined;
}
