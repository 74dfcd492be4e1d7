/*
 * Works out, word by word, whether the learner has to type an answer or gets it given. The tokens
 * of an item are looked up first, then lined up with the words of the answer by their letters, and
 * the group that spells a word is tested against the settings. The result is a mask with one
 * boolean per word, in the order of the words that were passed in, so it fits only that split of
 * the answer. With skipInput off, nothing is skipped.
 */
import { SKIP_CATEGORIES } from '@/app/settings/bookSettingRules';
import { NAME_TAGS } from '@/app/values/nameTags';
import { asList, asRecord, isRecord, type JsonRecord } from '@/app/values/values';
import { splitLearnSentenceToWordTokens } from '@/text/tokens';
import { isGradable } from './compareAnswers';

// Words that the app fills in, such as names. The content marks them by tags in their Chinese meaning.

export type StructToken = JsonRecord & { word?: unknown; pos?: unknown; meaning?: unknown };

export const SKIP_OPTIONS = ['skipInput', ...SKIP_CATEGORIES] as const;

export type SkipSettings = Partial<Record<(typeof SKIP_OPTIONS)[number] | 'skipPlaceName', boolean>>;

export const pickSkipOptions = (settings: SkipSettings): SkipSettings =>
  Object.fromEntries(SKIP_OPTIONS.map((name) => [name, Boolean(settings[name])]));

type SkipInputTypes = Record<keyof typeof NAME_TAGS, boolean>;

function detectSkipInputTypes(tokens: unknown): SkipInputTypes {
  const meanings = asList(tokens).map((token) => asRecord(token).meaning);
  const holds = (tag: string) => meanings.some((meaning) => typeof meaning === 'string' && meaning.includes(tag));
  return Object.fromEntries(Object.entries(NAME_TAGS).map(([name, tag]) => [name, holds(tag)])) as SkipInputTypes;
}

function shouldSkipInput(tokens: unknown, settings: SkipSettings = {}): boolean {
  if (!settings.skipInput) return false;
  const found = detectSkipInputTypes(tokens);
  const { skipPlaceName } = settings;
  // An explicit false for one kind of place wins over skipPlaceName, which counts only where the
  // narrower setting is missing.
  return Boolean(
    (settings.skipBritishName && found.hasBritishName) ||
    (settings.skipChineseName && found.hasChineseName) ||
    ((settings.skipChinesePlaceName ?? skipPlaceName) && found.hasChinesePlaceName) ||
    ((settings.skipBritishPlaceName ?? skipPlaceName) && found.hasBritishPlaceName) ||
    (settings.skipChineseCulture && found.hasChineseCulture),
  );
}

const structTokens = (entry: unknown): StructToken[] =>
  asList(asRecord(asRecord(entry).struct).tokens).filter(isRecord);

/**
 * Each source is used only when the one before it gave no tokens: the item itself, then the last
 * 'sent' entry of the list, then its words and phrases joined in list order.
 */
export function extractStatementTokens(item: unknown, list: readonly unknown[] = []): StructToken[] {
  const own = structTokens(item);
  if (own.length) return own;
  const sentence = structTokens(list.findLast((entry) => asRecord(entry).type === 'sent'));
  if (sentence.length) return sentence;
  return list.filter((entry) => ['word', 'phrase'].includes(String(asRecord(entry).type))).flatMap(structTokens);
}

const lettersOf = (text: unknown): string =>
  String(text ?? '')
    .replace(/[^a-z0-9]/gi, '')
    .toLowerCase();

/**
 * "3.5" becomes "35" and counts. A word of mere punctuation becomes empty and doesn't, as at least
 * one digit is needed.
 */
const isArabicNumeralOnly = (word: string): boolean =>
  /^\d+$/.test(word.trim().replace(/[.,!?;:'"‘’“”…—\-()[\]{}/\\%]/g, ''));

/** For each word of an answer: whether the app fills it in. */
export function buildSkipWordMask(
  words: readonly string[] = [],
  tokens: unknown = [],
  settings: SkipSettings = {},
): boolean[] {
  // A token without Latin letters or digits can't spell any part of a word and would hold up the
  // cursor for good.
  const alignable = asList(tokens)
    .map((token) => asRecord(token) as StructToken)
    .filter(({ pos, word }) => pos !== '标点' && lettersOf(word));
  let cursor = 0;
  return words.map((word) => {
    const letters = lettersOf(word);
    if (!letters) return false;
    // The content has "don't" as two tokens, "do" and "n't": join tokens until they spell the word.
    let joined = '';
    const matched: StructToken[] = [];
    // For "don't" the letters are "dont": "do" fits, "n't" makes it complete, and the loop ends. A
    // token that doesn't fit isn't consumed, so it is still there for the next word.
    for (let token = alignable[cursor]; token && joined !== letters; token = alignable[cursor]) {
      const next = joined + lettersOf(token.word);
      if (!letters.startsWith(next)) break;
      joined = next;
      matched.push(token);
      cursor += 1;
    }
    // Comes after the loop, so that a number has used up its tokens and the next word starts at
    // the right one.
    if (settings.skipInput && settings.skipArabicNumeral && isArabicNumeralOnly(word)) return true;
    return joined === letters && matched.length > 0 && shouldSkipInput(matched, settings);
  });
}

type Skippable = JsonRecord & { english?: unknown; list?: unknown; parentSentence?: unknown };

export function answerWords(english: unknown): string[] {
  const words = splitLearnSentenceToWordTokens(english);
  return words.length > 1 ? words : [String(english ?? '').trim()];
}

export function skipMaskOf(item: Skippable, words: readonly string[], settings: SkipSettings): boolean[] {
  // The first array wins, even an empty one.
  const list = [item.list, asRecord(item.parentSentence).list].find(Array.isArray) ?? [];
  return buildSkipWordMask(words, extractStatementTokens(item, list), settings);
}

/** Whether the settings skip every word of the item, so that nothing is left to type. */
export function isExcludedBySkipRules(item: Skippable, settings: SkipSettings): boolean {
  if (!settings.skipInput || !SKIP_CATEGORIES.some((name) => settings[name])) return false;
  const words = answerWords(String(item.english ?? '').trim() || asRecord(item.parentSentence).english);
  const mask = skipMaskOf(item, words, settings);
  // Words that can't be graded don't count, and an item without a gradable word isn't excluded,
  // although `every` holds for an empty list.
  const asked = words.flatMap((word, position) => (isGradable(word) ? [position] : []));
  return asked.length > 0 && asked.every((position) => mask[position]);
}
