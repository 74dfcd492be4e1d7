import { taughtLexicon } from '../../content/lexicon.ts';
import { taughtSources, type Meaning } from '../../content/source.ts';
import type { Phrase } from '../sceneSource.ts';

/** Matches questions that can ask for a meaning or for something else: "What's spicy?" can also ask for a dish. */
const CAN_ASK_MEANING =
  /\bwhat(?:['’]s| is| are| means?) (?:an? )?["“']?([a-z-]{3,}(?: [a-z-]{3,})?)["”']?\s*(?:\?|$)/i;
const SURELY_ASKS_MEANING = [
  /\b(?:what does|meaning of|what means|know the word|understand the word|know what) (?:the word )?["“']?(?:an? )?([a-z-]+(?: [a-z-]+){0,2}?)["”']?(?: means?| is)?(?: in chinese)?\W*$/i,
  /["“']?([a-z-]+(?: [a-z-]+)?)["”']?\s*(?:是什么意思|什么意思|是啥意思|怎么翻译)/i,
];
/** Questions about these words don't ask for their meaning: "What is this?", "What's wrong?" */
const NEVER_EXPLAINED =
  /^(?:it|is|this|that|these|those|there|you|your|he|she|they|we|yours|mine|his|hers|the|my|time|wrong|new|next|normal|usual|better|best|inside|missing|up|for|about|does|do|mean)\b/i;

const ASKS_ENGLISH = [
  /\b(?:how|what|know|tell)\b[^.!?]*\b(?:say|call|for|is)\s*["“'‘]?(\p{Script=Han}{1,8})(?!.*什么意思)/iu,
  /(\p{Script=Han}{1,8}?)["”'’]?\s*[用的]?(?:英语|英文)(?:怎么|是什么|如何)/u,
];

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

function englishFor(text: string): Phrase | undefined {
  const chinese = ASKS_ENGLISH.map((pattern) => pattern.exec(text)?.[1]).find(Boolean);
  const english = chinese && englishOf(chinese);
  return english ? { english: `It's “${english}”.`, chinese: `“${chinese}”是 ${english}。` } : undefined;
}

/** A form has the meanings of its part of speech first: "booked" is 预订, not 书. */
function meaningsOf(word: string): Meaning[] {
  const entry = taughtLexicon().find(word);
  if (!entry) return [];
  return entry.headword.toLowerCase() === word ? entry.meanings : taughtLexicon().meaningsOf(word, entry);
}

export function meaningOf(text: string): { coachAnswer: Phrase; isSure: boolean } | undefined {
  const inEnglish = englishFor(text);
  if (inEnglish) return { coachAnswer: inEnglish, isSure: true };
  const sure = SURELY_ASKS_MEANING.map((pattern) => pattern.exec(text)?.[1]?.replace(/ means?$/, '')).find(Boolean);
  const word = sure ?? CAN_ASK_MEANING.exec(text)?.[1];
  if (!word || NEVER_EXPLAINED.test(word)) return undefined;
  const senses = meaningsOf(word.toLowerCase())[0]?.senses.slice(0, 2).join('，');
  if (!senses) return undefined;
  const coachAnswer = { english: `Here is “${word}” in Chinese: ${senses}.`, chinese: `“${word}”的意思是${senses}。` };
  return { coachAnswer, isSure: sure !== undefined };
}

/** "How do you say 下棋 in English?" */
export const asksForEnglish = (text: string): boolean => ASKS_ENGLISH.some((pattern) => pattern.test(text));
