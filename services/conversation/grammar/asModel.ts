import { unknownCollocations } from './collocations.ts';
import { matchesSyntax, sentencesOf } from './syntax.ts';
import { doubts } from './rules.ts';
import { tag, withApostrophes } from './sentence.ts';
import { tensesOfTime } from './tenses.ts';
import { wordOf } from './wordKinds.ts';

/** The text as an example for learners, or undefined if it could be wrong. */
export function asModel(text: string): string | undefined {
  const written = withApostrophes(text)
    .replace(/\bi\b(?!\.)/g, 'I')
    .replace(/^[a-z]|(?<=[.!?] )[a-z]/g, (letter) => letter.toUpperCase())
    .replace(/\b[a-z]{4,}\b/g, (word) => (needsCapital(word) ? word.charAt(0).toUpperCase() + word.slice(1) : word))
    .replace(/[\w)]$/, (end, _, unended: string) => end + endMark(unended));
  const model = withoutCommaSplices(written);
  const isJudged = model && !isDoubtful(model) && !unknownCollocations(model).length && keepsTense(model);
  return isJudged ? model : undefined;
}

const BEGINS_QUESTION =
  /^(?:how|wh\w+|do|does|did|have|has|had|is|are|am|was|were|can|could|may|will|would|shall|should|must)\b/i;

/** "?" behind "what time is it", but not behind "what a nice day" or "do your homework". */
function endMark(text: string): '?' | '.' {
  const last = text.split(/(?<=[.!?,]) /).at(-1)!;
  return BEGINS_QUESTION.test(last) && matchesSyntax('question', tag(`${last}?`).tags) ? '?' : '.';
}

/** False if a text changes its tense without naming another time: "I got up. I eat breakfast." */
function keepsTense(text: string): boolean {
  const sentences = sentencesOf(tag(text).tags).map((sentence) => ({ sentence, ofTime: tensesOfTime(sentence) }));
  const isPast = sentences.some(({ ofTime }) => ofTime?.join() === 'past');
  return (isPast ? ['past'] : ['past', 'usual', 'now']).some((tense) =>
    sentences.every(({ sentence, ofTime = [tense, 'lasting'] }) =>
      ofTime.some((one) => matchesSyntax('statement', sentence, one)),
    ),
  );
}

/** Matches the wrong "parents's", but also the right "James's", so such texts are doubted, not corrected. */
const DOUBLE_OWNER = /[^s]s['’]s\b/i;

/** Whether a text is probably wrong, but not surely enough to correct it. */
export function isDoubtful(text: string): boolean {
  const { tags } = tag(text);
  return DOUBLE_OWNER.test(text) || doubts.some((pattern) => tags.search(pattern) >= 0);
}

const needsCapital = (word: string) => /^[VC]?N[VC]?$/.test(wordOf(word).kinds);

/** For "clear, clear, clear, …", each further comma would take longer than the last one. */
const MOST_COMMAS = 10;

/** Splits comma splices such as "My father is a driver, he drives a bus." */
function withoutCommaSplices(text: string, statement = 'statement', tried = new Set<string>()): string | undefined {
  // Otherwise "go, and go, and go …" would take exponential time.
  if (tried.has(text)) return undefined;
  tried.add(text);
  const isMade = (part: string) => sentencesOf(tag(part).tags).every((sentence) => matchesSyntax(statement, sentence));
  if (isMade(text)) return text;
  statement = 'whole-statement';
  const commas = [...text.matchAll(/, /g)];
  if (commas.length > MOST_COMMAS) return undefined;
  for (const { index } of commas) {
    const first = `${text.slice(0, index)}.`;
    const next = text.charAt(index + 2).toUpperCase() + text.slice(index + 3);
    const others = isMade(first) && withoutCommaSplices(next, statement, tried);
    if (others) return `${first} ${others}`;
  }
  return undefined;
}
