import { unknownCollocations } from './collocations.ts';
import { isMadeOf, sentencesOf } from './isSound.ts';
import { doubts } from './rules.ts';
import { tag, withApostrophes } from './sentence.ts';
import { tensesOfTime } from './tenses.ts';
import { wordOf } from './wordKinds.ts';

/**
 * The text as a teacher would write it on the board, or undefined where anything in it can't be judged: it must be sound
 * in one tense, which goes with the times that it names, and each word must be known to go with the next.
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

/** Whether all is told in the past or all as a habit or as what is true now, but for the sentences that name another time. */
function isOfOneTime(text: string): boolean {
  const sentences = sentencesOf(tag(text).tags).map((sentence) => ({ sentence, ofTime: tensesOfTime(sentence) }));
  const isPast = sentences.some(({ ofTime }) => ofTime?.join() === 'past');
  return (isPast ? ['past'] : ['past', 'usual', 'now']).some((tense) =>
    sentences.every(({ sentence, ofTime = [tense, 'lasting'] }) =>
      ofTime.some((one) => isMadeOf('statement', sentence, one)),
    ),
  );
}

/** "My parents's house", and with it "James's". */
const DOUBLE_OWNER = /[^s]s['’]s\b/i;

/** Whether something is probably wrong, though no rule is sure enough to correct it. */
export function isDoubtful(text: string): boolean {
  const { tags } = tag(text);
  return DOUBLE_OWNER.test(text) || doubts.some((pattern) => tags.search(pattern) >= 0);
}

/** English and Monday, which are never typed small on a board. */
const isName = (word: string) => /^[VC]?N[VC]?$/.test(wordOf(word).kinds);

/** "My father is a driver, he drives a bus." are two sentences. */
function asSentences(text: string, statement = 'statement', tried = new Set<string>()): string | undefined {
  // Of "go, and go, and go" each end would be reached in ever more ways.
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
