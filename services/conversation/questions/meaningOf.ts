import { join } from 'node:path';
import { taughtLexicon } from '../../content/lexicon.ts';
import { taughtSources, type Meaning } from '../../content/source.ts';
import { readLines } from '../../textLines.ts';
import { wordOf } from '../grammar/wordKinds.ts';
import type { Phrase, Scene, Turn } from '../sceneSource.ts';
import { readQuestions, type CoachAnswer } from './source.ts';

/** Matches questions that can ask for a meaning or for something else: "What's spicy?" can also ask for a dish. */
const CAN_ASK_MEANING =
  /\b(what(?:['’]?s| is| are| means?)|i do(?:n['’]?t| not) know) (?:an? )?["“']?(?!left\b)([a-z-]{3,}(?: [a-z-]{3,})?)["”']?\s*(?:\?|[.!]*$)/i;
const SURELY_ASKS_MEANING = [
  /\b(?:what does|meaning of|what means|(?<!\bi )(?:know the word|understand the word|know what)) (?:the word )?["“']?(?:an? )?([a-z-]+(?: [a-z-]+){0,2}?)["”']?(?: means?| is)?(?: in chinese)?\W*$/i,
  /["“']?([a-z-]+(?: [a-z-]+)?)["”']?\s*(?:是什么意思|什么意思|是啥意思|怎么翻译)/i,
];
/** Questions about these words don't ask for their meaning: "What is this?", "What's wrong?" */
const NEVER_EXPLAINED =
  /^(?:it|is|this|that|these|those|there|you|your|he|she|they|we|yours|mine|his|hers|the|my|time|wrong|new|next|normal|usual|better|best|inside|missing|up|for|about|does|do|mean|yet|what|how|why|when|where|who|which|english|in|say)\b/i;

const ASKS_ENGLISH = [
  /(?:\b(?:how|what|know|tell)\b[^.!?]*\b(?:say|call|for)|\bwhat(?:['’]?s| is| does))\s*["“'‘]?(\p{Script=Han}[\p{Script=Han}，]{0,20})(?!.*什么意思)/iu,
  /(\p{Script=Han}{1,20}?)["”'’]?\s*(?:in english|[用的]?(?:英语|英文)(?:怎么|是什么|如何))/iu,
  /(\p{Script=Han}{1,20})["”'’]?[^\p{Script=Han}]*\b(?:(?:how|what)\b[^\p{Script=Han}]*\b(?:(?:say|call) (?:it|that|this|in)|called)|(?:it|that|this) in english)\b/iu,
];

/** What learners ask for, and the taught words lack or translate otherwise: 买单 is "the bill, please". */
const englishByChinese = new Map(
  readLines(join(import.meta.dirname, 'words.txt')).flatMap((line) => {
    const [english = '', chinese = ''] = line.split(' = ');
    return chinese.split('、').map((one) => [one, english] as const);
  }),
);

const SCHOOLS = ['words/primary.txt', 'words/junior.txt', 'words/senior.txt'];
/** How much later a sense counts that isn't quite what was asked for. 目的 is hardly ever 目的地. */
const LATER_BY_ENDING: Record<string, number | undefined> = { '': 0, 的: 2.5, 地: 12 };
const LATER_IN_PHRASE = 1.5;

/**
 * Prefers the word that has the sense in the earliest place: 现在 is "now", not "today" (今天；现在).
 * One place counts as much as two schools, so 作业 is "homework", not "assignment".
 */
function englishOf(chinese: string): string | undefined {
  let best: string | undefined;
  let bestRank = Infinity;
  for (const { file, headword, meanings, phrases } of taughtSources().words) {
    const level = SCHOOLS.includes(file) ? SCHOOLS.indexOf(file) : SCHOOLS.length;
    const consider = (english: string, later = Infinity) => {
      if (level + later < bestRank) [best, bestRank] = [english, level + later];
    };
    for (const [place, sense] of meanings.flatMap(({ senses }) => senses).entries())
      if (sense.startsWith(chinese))
        consider(headword, 2 * place + (LATER_BY_ENDING[sense.slice(chinese.length)] ?? Infinity));
    for (const phrase of phrases) if (phrase.chinese === chinese) consider(phrase.english, LATER_IN_PHRASE);
  }
  return best;
}

/** The coach's answer below which such a question stands. The model can't find it, since it reads no Chinese. */
const listedAnswer = (place: number | 'anywhere', question: RegExp): CoachAnswer | undefined =>
  readQuestions(place).find(({ careful, questions }) => careful && questions.some((one) => question.test(one)))
    ?.careful;

/** Stands above "That word isn't coming to me right now." */
const WORD_IS_UNKNOWN = /^What is this in English\?$/;

function englishFor(text: string, { id }: Scene): Phrase | undefined {
  const chinese = ASKS_ENGLISH.map((pattern) => pattern.exec(text)?.[1]).find(Boolean);
  if (!chinese) return undefined;
  const pain = chinese.replaceAll('疼', '痛');
  const english = englishByChinese.get(pain) ?? englishOf(chinese) ?? englishOf(pain);
  if (english) return { english: `It's “${english}”.`, chinese: `“${chinese}”是 ${english}。` };
  const sameWord = new RegExp(`(?<!\\p{Script=Han})${chinese}(?!\\p{Script=Han})`, 'u');
  return listedAnswer(id, sameWord) ?? listedAnswer('anywhere', sameWord) ?? listedAnswer('anywhere', WORD_IS_UNKNOWN);
}

/** A form has the meanings of its part of speech first: "booked" is 预订, not 书. */
function meaningsOf(word: string): Meaning[] {
  const entry = taughtLexicon().find(word);
  if (!entry) return [];
  return entry.headword.toLowerCase() === word ? entry.meanings : taughtLexicon().meaningsOf(word, entry);
}

const isNoun = (word: string): boolean => /[tsm]/.test(wordOf(word).kinds);
const isUsedIn = ({ question, richQuestion, answers }: Turn, word: string): boolean =>
  [question, richQuestion, ...answers].some((said) => said && new RegExp(`\\b${word}\\b`, 'i').test(said.english));

function wordAskedFor(text: string, turn: Turn): { word: string; isSure: boolean } | undefined {
  const sure = SURELY_ASKS_MEANING.map((pattern) => pattern.exec(text)?.[1]?.replace(/ means?$/, '')).find(Boolean);
  const [, asking = '', word = sure] = (!sure && CAN_ASK_MEANING.exec(text)) || [];
  if (!word || NEVER_EXPLAINED.test(word)) return undefined;
  // "What is pet?" and "I don't know salty." ask for a word that the coach has just used or suggested.
  const isSure = sure !== undefined || (isUsedIn(turn, word) && (isNoun(word) || asking.endsWith('know')));
  return { word, isSure };
}

/** "I don't know the word aisle." is a question, too. */
export function asksForWord(sentence: string, turn: Turn): boolean {
  const asked = wordAskedFor(sentence, turn);
  return asked?.isSure === true && meaningsOf(asked.word.toLowerCase()).length > 0;
}

export function meaningOf(
  text: string,
  scene: Scene,
  turn: Turn,
): { coachAnswer: Phrase; isSure: boolean } | undefined {
  const inEnglish = englishFor(text, scene);
  if (inEnglish) return { coachAnswer: inEnglish, isSure: true };
  const { word, isSure = false } = wordAskedFor(text, turn) ?? {};
  if (!word) return undefined;
  const senses = meaningsOf(word.toLowerCase())[0]?.senses.slice(0, 2) ?? [];
  const inScene = isSure
    ? listedAnswer(scene.id, new RegExp(`^what does ["“']?${word}["”']? mean\\b`, 'i'))
    : undefined;
  const isExplained = inScene && new RegExp(`\\b${word}\\b`, 'i').test(inScene.english);
  // Somebody who is "stressed" isn't 强调.
  if (isExplained && !senses.some((sense) => inScene.chinese.includes(sense.replace(/的$/, ''))))
    return { coachAnswer: inScene, isSure };
  if (senses.length === 0) return undefined;
  const all = senses.join('，');
  const coachAnswer = { english: `Here is “${word}” in Chinese: ${all}.`, chinese: `“${word}”的意思是${all}。` };
  return { coachAnswer, isSure };
}

/** "How do you say 下棋 in English?" */
export const asksForEnglish = (text: string): boolean => ASKS_ENGLISH.some((pattern) => pattern.test(text));
