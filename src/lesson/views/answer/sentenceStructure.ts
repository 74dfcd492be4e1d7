/*
 * Turns the grammar stored with a sentence into blocks ready to draw. The first source that is set
 * is parsed; a plain list, or a record without tokens, gives one block per entry with text, while
 * tokens are walked from left to right and neighbours with the same chunk_id are merged. On the
 * way each spoken word takes the next part of the sentence's phonetic, so counting and walking
 * must skip the same tokens. An empty result becomes null.
 */
import { asList, asRecord, firstNonEmpty, isRecord, type JsonRecord, toText } from '@/app/values/values';
import { withoutTags } from '@/app/values/nameTags';
import type { Item } from '@/study/content/items';
import { isPunctuationToken } from '@/text/fontFit';
import { safeParse } from '@/dictionary/documentFields';
import { formatPhonetic, phoneticOf } from '@/dictionary/phonetics';

// Groups the words of a sentence into blocks by their grammatical role, such as the subject.

export type StructToken = { word: string; pos: string; phonetic: string; translation: string };

export type SyntaxChunk = {
  /**
   * Unique within one result: "token-3" for a block whose first word is the token at index 3,
   * "chunk-0" for the first entry with text.
   */
  id: string;
  /** Null for a word or punctuation mark that belongs to no block. */
  chunkId: string | number | null;
  text: string;
  role: string;
  tokens: readonly StructToken[];
};

type StructureOptions = { pronunciation?: string; showPhonetic?: boolean; showMeaningText?: boolean };

const isSet = (value: unknown): boolean => value !== undefined && value !== null && value !== '';

function getSentenceStructSource(item: JsonRecord): unknown {
  const sentence = asRecord(item.parentSentence);
  // The choice is made before parsing, so a broken struct hides a good structureList behind it. An
  // item's own value goes before its sentence's value of the same kind.
  return [item.struct, sentence.struct, item.structureList, sentence.structureList].find(isSet);
}

/** The meaning of a word, without HTML tags and the part of speech: "代词：我" gives "我". */
export function cleanMeaningText(value: unknown): string {
  const given = isRecord(value)
    ? [value.meaning, value.chinese, value.translation, value.text].find((member) => member !== undefined)
    : value;
  // An array is joined first, since the colon may be an element of its own.
  const text = toText(Array.isArray(given) ? given.join('') : given);
  // Without a colon, search gives -1, so the slice starts at 0 and keeps the whole text.
  return withoutTags(text.slice(text.search(/[:：]/) + 1).trim());
}

/** One phonetic for each word; none at all if their number differs. */
function buildSentenceTokenPhonetics(
  item: JsonRecord,
  tokens: readonly { word?: string; pos?: string }[],
  pronunciation?: string,
  showPhonetic = true,
): string[] {
  // Must count exactly the tokens for which buildSentenceStructureData takes a part with shift.
  const spoken = tokens.filter((token) => toText(token.word) && !isPunctuationToken(token)).length;
  const phonetic = showPhonetic && spoken ? phoneticOf(item, pronunciation) : '';
  // A lone word keeps its phonetic whole, even with blanks in it.
  const parts = spoken === 1 ? [phonetic] : phonetic.split(/\s+/);
  return phonetic && parts.length === spoken ? parts.map(formatPhonetic) : [];
}

const STICKS_TO_THE_LEFT = /^[,.;!?)}\]:'"”’]/;

export const joinTokenWords = (tokens: readonly { word?: string }[] = []): string =>
  tokens
    .map(({ word }) => toText(word))
    .filter(Boolean)
    .reduce((text, word) => (!text || STICKS_TO_THE_LEFT.test(word) ? text + word : `${text} ${word}`), '');

const roleOf = (chunk: JsonRecord | undefined): string => firstNonEmpty(chunk?.role, chunk?.role_en);

const isId = (id: unknown): id is string | number => id !== undefined && id !== null;

/** For courses that store only the text of each block (`chunk`), not its words. */
const bareChunks = (entries: readonly JsonRecord[]): SyntaxChunk[] =>
  entries
    .map((entry) => ({ ...entry, text: toText(entry.text) }) as JsonRecord & { text: string })
    .filter(({ text }) => text)
    .map(({ text, pos, ...entry }, position) => ({
      id: `chunk-${position}`,
      chunkId: isId(entry.id) ? entry.id : null,
      text,
      role: roleOf(entry),
      tokens: isSet(pos) ? [{ word: text, pos: toText(pos), phonetic: '', translation: '' }] : [],
    }));

/** The blocks of a sentence, from left to right; null when the course has no grammar for it. */
export function buildSentenceStructureData(
  item: Item | JsonRecord,
  { pronunciation, showPhonetic = false, showMeaningText = false }: StructureOptions = {},
): SyntaxChunk[] | null {
  const source = safeParse(getSentenceStructSource(item));
  if (Array.isArray(source)) return notEmpty(bareChunks(source.map(asRecord)));

  const struct = asRecord(source);
  const chunks = asList(struct.chunks).map(asRecord);
  const tokens = asList(struct.tokens).map(asRecord);
  if (!tokens.length) return notEmpty(bareChunks(chunks));

  const drawn = tokens.map((token) => ({ word: toText(token.word), pos: toText(token.pos) }));
  const phonetics = buildSentenceTokenPhonetics(item, drawn, pronunciation, showPhonetic);
  const groups: SyntaxChunk[] = [];
  drawn.forEach(({ word, pos }, position) => {
    // Empty words are skipped but still count in position, which must stay the index into tokens.
    if (!word) return;
    const { chunk_id, meaning, chinese, translation, ...source } = tokens[position]!;
    const isMark = isPunctuationToken({ word, pos });
    // For a mark, shift must not run, or all later words would be moved by one part. Once the list
    // is empty, the token's own phonetic is used.
    const token: StructToken = {
      word,
      pos,
      phonetic: (!isMark && phonetics.shift()) || formatPhonetic(source.phonetic),
      translation: showMeaningText ? cleanMeaningText([meaning, chinese, translation].find(isSet)) : '',
    };
    // A mark loses its chunk_id here, which ends the current block.
    const chunkId = !isMark && isId(chunk_id) ? chunk_id : null;
    const last = groups.at(-1);
    // An id that returns after a gap opens a new block. Without the null check, neighbouring words
    // that have no id would be joined.
    if (last && chunkId !== null && last.chunkId === chunkId) {
      const joined = [...last.tokens, token];
      groups[groups.length - 1] = { ...last, tokens: joined, text: joinTokenWords(joined) };
      return;
    }
    const role = chunkId === null ? '' : roleOf(chunks.find(({ id }) => id === chunkId));
    groups.push({ id: `token-${position}`, chunkId, text: word, role, tokens: [token] });
  });
  return notEmpty(groups);
}

const notEmpty = <Entry>(list: Entry[]): Entry[] | null => (list.length ? list : null);
