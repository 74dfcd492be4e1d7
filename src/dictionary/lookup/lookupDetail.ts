/*
 * Flattens a word's dictionary document into one record with plain strings and lists, so that
 * views needn't deal with JSON in strings, tags or absent fields. `normalizeLookupDetail` reads
 * some fields straight from the unwrapped document and takes examples, affixes and collocations
 * from `normalizeWordDetail`. Definitions, related words and examples each pass through a helper
 * that drops empty and repeated entries but keeps their order. The favourite is built from the
 * finished record, so it needs no document.
 */
import { asRecord, firstNonEmpty, isRecord, toText } from '@/app/values/values';
import type { FavoriteCandidate } from '@/data/books/favoriteRules';
import { type AccentAddresses, buildWordAudioUrls, buildWordPictureUrl, isOne } from '../addresses';
import {
  extractPOS,
  firstTranslation,
  parsedList,
  parsedRecord,
  safeParse,
  splitMeanings,
  stripTags,
  unwrapWordDocument,
} from '../documentFields';
import { normalizeWordDetail, type WordDetailRecord } from '../wordDocument';

// What the dictionary page shows of a word.

type Definition = { pos: string; text: string };
type ExamplePart = { text: string; highlight: boolean };
export type LookupExample = { parts: ExamplePart[]; chinese: string; audioUrl: string; english: string };

export type LookupWordDetail = {
  /** The word's id in the dictionary; without one, the word itself. */
  id: string;
  wid: string;
  word: string;
  phonetic: string;
  phonetics: { american: string; british: string };
  audioUrls: AccentAddresses;
  pos: string;
  definition: string;
  definitions: Definition[];
  exampleSentences: LookupExample[];
  analysis: string;
  synonyms: string[];
  antonyms: string[];
  forms: string[];
  affixes: { label: string; text: string; meaning: string }[];
  collocations: { phrase: string; meaning: string }[];
  imageUrl: string;
};

/**
 * Stands in for the id and word where the document gives none.
 */
export type WordHint = readonly [wid: unknown, word: unknown];

/**
 * Fills only `definition`; the list `definitions` stays empty, so the two can be told apart.
 */
const NO_DEFINITION = '暂无释义';

export const uniqueStrings = (list: readonly unknown[] = []): string[] => [
  ...new Set(list.map(toText).filter(Boolean)),
];

/** Reads definitions such as "n. 苹果", from a list or a single line. */
function normalizeDefinitions(lines: unknown): Definition[] {
  const found = new Map<string, Definition>();
  // Wrapping and flattening lets a list and a single line take the same path. One line may hold
  // several meanings: "n. 苹果 v. 吃" becomes two definitions.
  for (const definition of [safeParse(lines)].flat().flatMap((line) => splitMeanings(stripTags(line).trim()))) {
    const pos = extractPOS(definition) ?? '';
    // Cuts the label off by its length, which relies on it standing at the very start of the
    // definition.
    const text = definition.slice(pos.length).trim();
    // A label without text, such as "adj.", is dropped, and of equal definitions the first one
    // keeps its place.
    if (text && !found.has(pos + text)) found.set(pos + text, { pos, text });
  }
  return [...found.values()];
}

/**
 * The first match wins, so a label that fits both patterns counts as a synonym.
 */
const RELATIONS = [
  ['synonyms', /同义|近义|syn/i],
  ['antonyms', /反义|ant/i],
] as const;

/** Groups related words by their label, such as 反义词 (antonyms) in "反义词：big, large". */
export function normalizeExchange(entries: unknown): Record<'synonyms' | 'antonyms' | 'forms', string[]> {
  const found = { synonyms: [] as string[], antonyms: [] as string[], forms: [] as string[] };
  // Spaces are collapsed before comparing, so entries that differ only in spacing count as one.
  for (const entry of uniqueStrings(parsedList(entries).map((line) => stripTags(line).replace(/\s+/g, ' ')))) {
    const [label = '', ...rest] = entry.split(/[:：]/);
    // Without a colon `rest` is empty and no pattern is tried. That keeps a plain form such as
    // "plants" out of the antonyms; it goes to `forms` whole.
    const [kind] = RELATIONS.find(([, pattern]) => rest.length && pattern.test(label)) ?? [];
    if (kind) found[kind].push(...rest.join(':').split(/[,，;；、\s]+/));
    else found.forms.push(entry);
  }
  // Also removes the empty pieces that splitting leaves, for example after a colon followed by a
  // space.
  return {
    synonyms: uniqueStrings(found.synonyms),
    antonyms: uniqueStrings(found.antonyms),
    forms: uniqueStrings(found.forms),
  };
}

function examplesOf({ exampleSentences, practicalSentences }: WordDetailRecord): LookupExample[] {
  // `highlightIndex` counts the parts as delivered, so the highlight must be set before empty
  // parts are filtered out below.
  const written = exampleSentences.map(({ parts, highlightIndex, chinese, audioUrl }) => ({
    parts: parts.map((text, index) => ({ text, highlight: index === highlightIndex })),
    chinese,
    audioUrl,
  }));
  const spoken = practicalSentences.map(({ english, chinese, audioUrl }) => ({
    parts: [{ text: english, highlight: false }],
    chinese,
    audioUrl,
  }));
  // Keyed by the whole sentence. Written examples go in first, so a shared sentence keeps its
  // highlighted word.
  const found = new Map<string, LookupExample>();
  for (const { parts, chinese, audioUrl } of [...written, ...spoken]) {
    const filled = parts.filter(({ text }) => text);
    const english = filled.map(({ text }) => text).join('');
    // The written and the spoken examples can share a sentence.
    if (english && !found.has(english))
      found.set(english, { parts: filled, chinese, audioUrl: audioUrl ?? '', english });
  }
  return [...found.values()];
}

/**
 * Stays empty without a phonetic, since "//" would be truthy and stop the fallback from American
 * to British.
 */
const slashed = (phonetic: unknown): string => (phonetic ? `/${toText(phonetic)}/` : '');

export function normalizeLookupDetail(
  source: unknown,
  [hintedWid, hintedWord]: WordHint = [null, null],
): LookupWordDetail {
  const document = unwrapWordDocument(source);
  const info = asRecord(document.wordInfo);
  // Takes the source as it came, not the unwrapped document. Without a record, examples, affixes
  // and collocations are empty.
  const record = isRecord(source) ? normalizeWordDetail(source) : null;
  const wid = firstNonEmpty(document.wid, info.wid, hintedWid);
  const word = firstNonEmpty(document.word, info.word, hintedWord);
  const vStatus = parsedRecord(info.v_status);
  const definitions = normalizeDefinitions(info.whole_tran);
  const [first] = definitions;
  // The order of the spreads matters: `normalizeExchange` sets `forms` first, and the record's
  // noun forms replace them if there are any.
  return {
    id: wid || word,
    wid,
    word,
    phonetic: slashed(info.us) || slashed(info.uk),
    phonetics: { american: slashed(info.us), british: slashed(info.uk) },
    audioUrls: buildWordAudioUrls({ wid, word, vStatus, audioFileName: parsedRecord(info.audio_file_name) }),
    pos: first?.pos ?? '',
    definition: first?.text ?? NO_DEFINITION,
    definitions,
    exampleSentences: record ? examplesOf(record) : [],
    // `tran_memo` only repeats the definitions, so it's used only if there are none.
    analysis: firstNonEmpty(record?.etymology, record?.mnemonic, !first && firstTranslation(info.tran_memo)),
    ...normalizeExchange(info.s_exchange),
    ...(record?.forms.nouns.length ? { forms: uniqueStrings(record.forms.nouns) } : {}),
    affixes: (record?.affixes ?? []).map(({ type, text, meaning }) => ({ label: type, text, meaning })),
    collocations: record?.collocations ?? [],
    imageUrl: isOne(vStatus.img) ? buildWordPictureUrl(wid) : '',
  };
}

/** The word in the form that favourite books store. */
export function buildWordLookupFavoriteItem(detail: LookupWordDetail) {
  const { wid, word, phonetics, phonetic, definition, definitions, exampleSentences } = detail;
  const english = word.trim();
  // `phonetic` already falls back to the British one, so this is empty only if the word has
  // neither.
  const soundmark = phonetics.american || phonetic;
  const chinese = (definition || definitions[0]?.text || '').trim();
  return {
    id: wid || english,
    english,
    word: english,
    type: 'word',
    phonetic: soundmark,
    soundmark,
    us: phonetics.american,
    uk: phonetics.british,
    wid: wid || null,
    translation: chinese,
    chinese,
    example: exampleSentences[0]?.english ?? '',
    courseId: '',
    courseTitle: '查单词',
    coursePackName: '查单词',
  } satisfies FavoriteCandidate;
}
