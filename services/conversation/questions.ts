import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { taughtLexicon } from '../content/lexicon.ts';
import { readScenes, type Phrase, type Scene } from './sceneSource.ts';
import { tellingWords, wordsIn } from './words.ts';

type Known = { asked: RegExp; told: Phrase };

/** By the number of the scene; "" for what may be asked anywhere. */
const questions = new Map<string, Known[]>();

let section: Known[] = [];
for (const line of readFileSync(join(import.meta.dirname, 'questions.txt'), 'utf8').split('\n')) {
  if (!line || line.startsWith('# ')) continue;
  if (line.startsWith('##')) {
    section = [];
    questions.set(line.slice(3), section);
    continue;
  }
  const [, asked, english, chinese] = /^(.+) → (.+) = (.+)$/.exec(line) ?? [];
  if (!asked || !english || !chinese) throw new Error(`questions.txt: "${line}" is no question → answer = 中文`);
  section.push({ asked: new RegExp(`(?<!\\p{L})(?:${asked})(?!\\p{L})`, 'iu'), told: { english, chinese } });
}

/** "What is allergic?", "What does it mean, a reservation?", "allergic 是什么意思" */
const MEANING = [
  /\bwhat(?:['’]s| is| are| means?) (?:an? )?["“']?([a-z-]{3,}(?: [a-z-]{3,})?)["”']?\s*(?:\?|$)/i,
  /\b(?:what does|meaning of|what means|know the word|understand the word) (?:the word )?(?:an? )?["“']?([a-z-]+(?: [a-z-]+)?)["”']?(?: means?| in chinese)?\W*$/i,
  /["“']?([a-z-]+(?: [a-z-]+)?)["”']?\s*(?:是什么意思|什么意思|是啥意思|怎么翻译)/i,
];
/** "What is this?" asks for no word. */
const NO_WORD =
  /^(?:it|is|this|that|these|those|there|you|your|he|she|they|we|yours|mine|his|hers|the|time|wrong|new|next|normal|usual|better|best|inside|missing|up|for|about|does|do|mean)\b/i;

function meaningOf(text: string): Phrase | undefined {
  const word = MEANING.map((pattern) => pattern.exec(text)?.[1]?.replace(/ means?$/, '')).find(Boolean);
  if (!word || NO_WORD.test(word)) return undefined;
  const senses = taughtLexicon().find(word.toLowerCase())?.meanings[0]?.senses.slice(0, 2).join('，');
  if (!senses) return undefined;
  return { english: `Here is “${word}” in Chinese: ${senses}.`, chinese: `“${word}”的意思是${senses}。` };
}

/** "Can I use the toilet" asks where it is. */
const ASKS =
  /\?|什么意思|是啥|怎么翻译|^(?:what|where|when|who|why|how|is|are|do|does|can|could|may|toilet)\b|\b(?:where|how much|how long|excuse me|tell me|looking for|look for|need|(?<!(?:'ll|will|usually|often|always) )go) (?:is|are|the|a|to|can)\b/i;

const toldFrom = (known: readonly Known[] = [], text: string) => known.find(({ asked }) => asked.test(text))?.told;

/** What a learner may ask, or wish for, at any time of a scene: the price, the way to the toilet, what a word means. */
export const answerInScene = (text: string, scene: Scene, isWish = false): Phrase | undefined =>
  isWish || ASKS.test(text) ? (meaningOf(text) ?? toldFrom(questions.get(String(scene.id)), text)) : undefined;

const turns = readScenes().flatMap(({ scenes }) => scenes.flatMap((scene) => scene.turns));
const asSet = (text: string) => [...new Set(tellingWords(text))].sort().join(' ');
/** "What can you pay?" isn't "How would you like to pay?" */
const asksAlike = (one: string, other: string) =>
  asSet(other) !== '' && asSet(one) === asSet(other) && wordsIn(one)[0] === wordsIn(other)[0];

/**
 * "Should I talk about my studies or my work?" "Online or a real one?" But not "Is he your brother or a friend?", and never "Should
 * I go with him or wait here?"
 */
const LEAVES_CHOICE =
  /^(?:(?:should|shall|do) i (?:talk|speak|begin|start|answer)\b|do you mean |(?!(?:go|run|stay|wait|take|eat|drink|tell|call|keep|wh\w+|how|is|are|was|were|do|does|did|can|could|will|would|shall|should|may|must|have|has|am)\b)\w)[^.!?]*\bor (?!(?:not|is|are|was|do|does|will|the other)\b)[^.!?]*\?\s*$/i;
const EITHER: Phrase = { english: 'Either is fine.', chinese: '都可以。' };
/** "Do you mean on weekdays?", and not "Do you mean I'm stupid?" */
const ASKS_WHAT_IS_MEANT = /^(?:do|did) you mean\b(?! (?:that )?(?:i|we|my|our|s?he|they)\b)[^.!?]*\?\s*$/i;
const AS_YOU_LIKE: Phrase = { english: 'Take it as you like.', chinese: '你怎么理解都行。' };
/** Nobody has to think about that. */
const DOUBTS_THEMSELVES =
  /\b(?:do|did) you (?:really )?(?:think|mean) (?:that )?i(?:'m| am) (?:\w+ )?(?:stupid|dumb|crazy|silly|fat|ugly|lazy|weird|strange|boring|bad|useless|worthless|weak|slow|old)\b/i;
const AS_YOU_ARE: Phrase = {
  english: 'No, I like talking to you just as you are.',
  chinese: '没有，我就喜欢和这样的你聊天。',
};

/** What is asked anywhere, and what the coach asks learners: "Do you have a pet?" */
export const answerAnywhere = (text: string): Phrase | undefined =>
  (DOUBTS_THEMSELVES.test(text) ? AS_YOU_ARE : undefined) ??
  toldFrom(questions.get(''), text) ??
  turns.find(({ question, ownAnswer }) => ownAnswer && asksAlike(question.english, text))?.ownAnswer ??
  (LEAVES_CHOICE.test(text) ? EITHER : undefined) ??
  (ASKS_WHAT_IS_MEANT.test(text) ? AS_YOU_LIKE : undefined);
