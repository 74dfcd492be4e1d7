import { lazy, taughtLexicon } from '../../content/lexicon.ts';
import { taughtSources } from '../../content/source.ts';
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

/** Prefers the word that is taught first: 作业 is "homework", not "assignment". */
const englishOf = lazy(() => {
  const { words } = taughtSources();
  const phrases = words.flatMap((word) => word.phrases.map(({ chinese, english }) => [chinese, english] as const));
  const sensesIn = (all: typeof words) =>
    all
      .toReversed()
      .flatMap(({ headword, meanings }) =>
        meanings
          .flatMap(({ senses }) => senses.toReversed())
          .map((sense) => [sense.replace(/(?<=..)[的地]$/, ''), headword] as const),
      );
  const atPrimarySchool = words.filter(({ file }) => file.endsWith('primary.txt'));
  return new Map([...phrases, ...sensesIn(words), ...sensesIn(atPrimarySchool)]);
});

function englishFor(text: string): Phrase | undefined {
  const chinese = ASKS_ENGLISH.map((pattern) => pattern.exec(text)?.[1]).find(Boolean);
  const english = chinese && englishOf().get(chinese);
  return english ? { english: `It's “${english}”.`, chinese: `“${chinese}”是 ${english}。` } : undefined;
}

export function meaningOf(text: string): { coachAnswer: Phrase; isSure: boolean } | undefined {
  const inEnglish = englishFor(text);
  if (inEnglish) return { coachAnswer: inEnglish, isSure: true };
  const sure = SURELY_ASKS_MEANING.map((pattern) => pattern.exec(text)?.[1]?.replace(/ means?$/, '')).find(Boolean);
  const word = sure ?? CAN_ASK_MEANING.exec(text)?.[1];
  if (!word || NEVER_EXPLAINED.test(word)) return undefined;
  const senses = taughtLexicon().find(word.toLowerCase())?.meanings[0]?.senses.slice(0, 2).join('，');
  if (!senses) return undefined;
  const coachAnswer = { english: `Here is “${word}” in Chinese: ${senses}.`, chinese: `“${word}”的意思是${senses}。` };
  return { coachAnswer, isSure: sure !== undefined };
}
