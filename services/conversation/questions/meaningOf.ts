import { taughtLexicon } from '../../content/lexicon.ts';
import type { Phrase } from '../sceneSource.ts';

/** "What is allergic?" */
const WHAT_IS = /\bwhat(?:['’]s| is| are| means?) (?:an? )?["“']?([a-z-]{3,}(?: [a-z-]{3,})?)["”']?\s*(?:\?|$)/i;
/** "What does it mean, a reservation?", "allergic 是什么意思" */
const ASKS_MEANING = [
  /\b(?:what does|meaning of|what means|know the word|understand the word|know what) (?:the word )?["“']?(?:an? )?([a-z-]+(?: [a-z-]+){0,2}?)["”']?(?: means?| is)?(?: in chinese)?\W*$/i,
  /["“']?([a-z-]+(?: [a-z-]+)?)["”']?\s*(?:是什么意思|什么意思|是啥意思|怎么翻译)/i,
];
/** "What is this?" asks for no word. */
const NO_WORD =
  /^(?:it|is|this|that|these|those|there|you|your|he|she|they|we|yours|mine|his|hers|the|my|time|wrong|new|next|normal|usual|better|best|inside|missing|up|for|about|does|do|mean)\b/i;

/** What a word means that a learner asks for. `isSure`: it's a word that is meant, and not what there is. */
export function meaningOf(text: string): { told: Phrase; isSure: boolean } | undefined {
  const sure = ASKS_MEANING.map((pattern) => pattern.exec(text)?.[1]?.replace(/ means?$/, '')).find(Boolean);
  const word = sure ?? WHAT_IS.exec(text)?.[1];
  if (!word || NO_WORD.test(word)) return undefined;
  const senses = taughtLexicon().find(word.toLowerCase())?.meanings[0]?.senses.slice(0, 2).join('，');
  if (!senses) return undefined;
  const told = { english: `Here is “${word}” in Chinese: ${senses}.`, chinese: `“${word}”的意思是${senses}。` };
  return { told, isSure: sure !== undefined };
}
