import { inSpellingOf } from '@/app/values/spellings';
import { getStableHash } from '@/app/values/values';
import { answerText } from '@/platform/answerTyping';
import { type KnowledgeExercise, normalizeList } from './knowledgeFiles';

// Finds the right answer of an exercise, and shuffles the options of a choice.

const PUNCTUATION = /[“”"'.!?(),:;，。！？（）：；]/g;

const asText = (value: unknown): string => String(value ?? '');

const normalizeCaseSensitiveAnswer = (value: unknown): string => asText(value).trim().replace(/\s+/g, ' ');
const normalizeAnswer = (value: unknown): string => normalizeCaseSensitiveAnswer(value).toLowerCase();
const normalizeChoiceAnswer = (value: unknown): string => normalizeAnswer(value).replace(PUNCTUATION, '');

/** Phone keyboards write curly apostrophes, and a full stop in place of two spaces. */
const plainBlank = (text: unknown): string =>
  normalizeCaseSensitiveAnswer(answerText(asText(text)))
    .replace(/[‘’]/g, "'")
    .replace(/[.。]$/, '');

/** Besides the exact answer, American spelling and a capital first letter are right, too. */
export function isRightBlank(typed: unknown, answer: unknown): boolean {
  const [given, wanted] = [plainBlank(typed), plainBlank(answer)];
  const inSmallLetter = given.charAt(0).toLowerCase() + given.slice(1);
  return [given, inSmallLetter].some((text) => inSpellingOf(wanted, text) === wanted);
}

export const optionsOf = ({ options }: KnowledgeExercise): string[] => normalizeList(options).map(String);

export const optionLetter = (place: number): string => String.fromCharCode(65 + place);

type AnswerPosition = { index: number; format: 'letter' | 'number' };

/** The option that an answer names by letter or number: "B", "b)" or "2、". */
function getChoiceAnswerPosition(answer: unknown, count: number): AnswerPosition | undefined {
  const [, letter, number] = /^(?:([A-Za-z])|(\d+))[.)、]?$/.exec(asText(answer).trim()) ?? [];
  if (!letter && !number) return undefined;
  const index = letter ? letter.toUpperCase().charCodeAt(0) - 65 : Number(number) - 1;
  if (index < 0 || index >= count) return undefined;
  return { index, format: letter ? 'letter' : 'number' };
}

/** First compares the answer with the options' texts: "a" can mean the article instead of option A. */
export function getCorrectOptionIndex(exercise: KnowledgeExercise): number {
  const options = optionsOf(exercise);
  const answer = asText(exercise.answer).trim();
  if (!options.length || !answer) return -1;
  const itself = options.indexOf(answer);
  if (itself >= 0) return itself;
  const position = getChoiceAnswerPosition(answer, options.length);
  if (position) return position.index;
  const wanted = normalizeChoiceAnswer(answer);
  return options.findIndex((option) => normalizeChoiceAnswer(option) === wanted);
}

/** The same list and seed always give the same order. */
export function stableShuffle<Entry>(list: readonly Entry[], seed: string): Entry[] {
  const shuffled = [...list];
  let random = getStableHash(seed) || 1;
  for (let last = shuffled.length - 1; last > 0; last--) {
    random = (Math.imul(random, 1664525) + 1013904223) >>> 0;
    const other = random % (last + 1);
    [shuffled[last], shuffled[other]] = [shuffled[other]!, shuffled[last]!];
  }
  return shuffled;
}

/** Finds an option's new letter or number by the old one: after shuffling, "A" may be "C", and "1" may be "3". */
export const buildChoiceLabelMap = (pairs: readonly (readonly [option: string, oldPlace: number])[]) =>
  new Map(
    pairs.flatMap(([, oldPlace], place) => [
      [optionLetter(oldPlace), optionLetter(place)],
      [String(oldPlace + 1), String(place + 1)],
    ]) as [string, string][],
  );

/** Names of options in an explanation, such as "选项 B", "B：" or "2．". */
const LABELS = /选项\s*([A-Za-z]|\d+)(?!\w)|\b([A-Za-z])\s*选项|\b([A-Z](?=[.:．、：])|\d+(?=[．、：]|[.:](?!\d)))/g;
const PART_OF_NUMBER = /\d[.:]\d+$/;

export function remapChoiceExplanationLabels(explanation: string, labels: ReadonlyMap<string, string>): string {
  if (!labels.size) return explanation;
  const renamed = (label: string) => labels.get(label.toUpperCase()) ?? label;
  return explanation.replace(LABELS, (found: string, after?: string, before?: string, marked = '', place = 0) => {
    if (after) return `选项${renamed(after)}`;
    if (before) return `${renamed(before)}选项`;
    return PART_OF_NUMBER.test(explanation.slice(0, place) + marked) ? found : renamed(marked);
  });
}

export function prepareChoiceExerciseOptions(exercise: KnowledgeExercise, seed: string): KnowledgeExercise {
  const options = optionsOf(exercise);
  if (exercise.type !== 'choice' || options.length < 2) return exercise;
  const pairs = stableShuffle(
    options.map((option, place) => [option, place] as const),
    seed,
  );
  const shuffled = pairs.map(([option]) => option);
  const prepared = {
    ...exercise,
    options: shuffled,
    explanation: remapChoiceExplanationLabels(asText(exercise.explanation), buildChoiceLabelMap(pairs)),
  };
  const position = getChoiceAnswerPosition(exercise.answer, options.length);
  if (!position || options.includes(asText(exercise.answer).trim())) return prepared;
  const place = pairs.findIndex(([, oldPlace]) => oldPlace === position.index);
  const label = position.format === 'number' ? String(place + 1) : optionLetter(place);
  // The right option is named by its new letter or number. If that is also an option's text, such as the article
  // "A", the right option is named by its own text.
  return { ...prepared, answer: shuffled.includes(label) ? shuffled[place] : label };
}
