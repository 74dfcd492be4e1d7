/*
 * Turns a lesson item into rows of text, part of speech, meaning, phonetic and colour key. The
 * words come from the grammar tokens or, if there are none, from the displayed English split at
 * white space. The phonetic is one string for the whole sentence, so its parts are matched to the
 * words by position.
 */
import { toText } from '@/app/values/values';
import { displayTextsOf } from '../../engine/displayTexts';
import type { Item } from '@/study/content/items';
import { extractStatementTokens } from '../../engine/skipRules';
import { cleanMeaningText } from '../../views/answer/sentenceStructure';
import { formatPhonetic, phoneticOf } from '@/dictionary/phonetics';
import type { SentenceWord } from '@/dictionary/sentence/wordRows';

/** The parts of speech in the content, with the abbreviations by which words are coloured. */
const POS_ABBREVIATIONS = new Map([
  ['名词', 'n.'],
  ['代词', 'pron.'],
  ...['实义动词', '动词', '系动词', '助动词', '情态动词'].map((verb) => [verb, 'v.'] as const),
  ['形容词', 'adj.'],
  ['副词', 'adv.'],
  ['介词', 'prep.'],
  ...['并列连词', '从属连词', '连词'].map((conjunction) => [conjunction, 'conj.'] as const),
  ['限定词', 'art.'],
  ['感叹词', 'interj.'],
]);

/** Part of speech, meaning and phonetic are empty if the course doesn't have them. */
export function sentenceWordsOf(item: Item | undefined, pronunciation: string): SentenceWord[] {
  if (!item) return [];
  // Punctuation has no sound, so it must go before words and sounds are counted.
  const tokens = extractStatementTokens(item, item.parentSentence?.list)
    .map(({ word, pos, meaning }) => ({ text: toText(word), pos: toText(pos), chinese: cleanMeaningText(meaning) }))
    .filter(({ text, pos }) => text && pos !== '标点');
  const bare = displayTextsOf(item).english.split(/\s+/).filter(Boolean);
  const words = tokens.length ? tokens : bare.map((text) => ({ text, pos: '', chinese: '' }));
  const sounds = phoneticOf(item, pronunciation).split(/\s+/);
  // With two words and one sound, both phonetics stay empty, as a shifted sound would be wrong.
  return words.map((word, position) => ({
    ...word,
    phonetic: sounds.length === words.length ? formatPhonetic(sounds[position]) : '',
    posColorKey: POS_ABBREVIATIONS.get(word.pos) ?? '',
  }));
}
