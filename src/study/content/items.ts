/*
 * Cleans raw course entries, picks those that the lesson's mode asks for, drops repeats and gives
 * each item the key of its stored answer. `buildItems` expects sanitized entries and makes either
 * word items or parts of sentences, with the plain entries as a fallback. All items, also those of
 * the learner's books, pass through `distinctWithKeys` last. Apart from that, the course id
 * decides the form of the keys, and the split method turns it into the id of another file.
 */
import { asList, asRecord, isRecord, type JsonRecord, toText } from '@/app/values/values';
import { foldCase } from '@/data/collections/merge';

// Turns the content of a course into the items that a lesson asks one after the other.

export type CourseMode = 'wordMode' | 'sentenceMode';

/**
 * Each item made from a sentence carries this, so that marks can be kept for the whole sentence.
 * The fields are `unknown` because they are copied unchecked from the content.
 */
type ParentSentence = {
  senId: unknown;
  english: unknown;
  chinese: unknown;
  analysis: unknown;
  origin: unknown;
  list: readonly unknown[];
  structureList: unknown;
};

export type Item = JsonRecord & {
  /** The key under which the progress stores the item's answer. */
  key: string;
  id: unknown;
  type?: string;
  english?: string;
  chinese?: string;
  us?: string;
  uk?: string;
  soundmark?: string;
  pos?: string;
  wid?: string | number;
  courseId?: string;
  isMastered: boolean;
  parentSentence?: ParentSentence;
  isSentenceListLastItem?: boolean;
};

/**
 * Items have no key until `distinctWithKeys` adds it.
 */
type Draft = Omit<Item, 'key'>;

export const isSentenceCourse = (courseId: unknown): boolean => String(courseId ?? '').includes('Text');

/**
 * The number 0 counts as missing, but the text "0" counts as given.
 */
const isGiven = (value: unknown): boolean => value !== undefined && value !== null && value !== '' && value !== 0;

/** The answer to a question is stored under this key, whichever mode of the lesson it was given in. */
export function buildQuestionKey(item: JsonRecord | null | undefined, courseId: unknown): string {
  if (!item) return '';
  const isSentence = isSentenceCourse(courseId);
  const english = String(item.english ?? '');
  const type = item.type || (isSentence ? 'sentence' : 'word');
  const name = !isSentence && isGiven(item.wid) ? String(item.wid) : english;
  // Stored answers are found by this exact text, so a change to its order or separators would cut
  // learners off from their progress.
  return `${type}:${name}:${english}`;
}

function hasRequiredEnglishChinese(entry: unknown): boolean {
  if (!isRecord(entry)) return false;
  // `??` skips only null and undefined, so an empty `english` fails here even next to a filled
  // `word`.
  const english = entry.english ?? entry.word ?? entry.name;
  return String(english ?? '').trim() !== '' && String(entry.chinese ?? '').trim() !== '';
}

/**
 * An entry without a list needs both English and Chinese. One with a list loses its incomplete
 * parts and stays if a part is left or if it is complete itself, so a kept `list` can be empty.
 * The given entries aren't changed.
 */
export function sanitizeCourseContentItems(items: unknown): JsonRecord[] {
  return asList(items).flatMap((entry) => {
    if (!isRecord(entry)) return [];
    const { list } = entry;
    if (!Array.isArray(list)) return hasRequiredEnglishChinese(entry) ? [entry] : [];
    const parts = list.filter(hasRequiredEnglishChinese);
    return parts.length || hasRequiredEnglishChinese(entry) ? [{ ...entry, list: parts }] : [];
  });
}

/**
 * Methods that aren't named here, such as "chunking", use the file of the course itself.
 */
const SPLIT_FILES: Readonly<Record<string, string>> = { progressive: 'Gradual', skeleton: 'Gugan' };

type ContentPlace = { courseId: string; courseMode: CourseMode; sentenceSplitMethod: string };

/** The id of the file with the sentences split in the chosen way. */
export function resolveSentenceSplitCourseId({ courseId, courseMode, sentenceSplitMethod }: ContentPlace): string {
  if (courseMode !== 'sentenceMode' || typeof courseId !== 'string') return courseId;
  // A plain lookup would also find inherited names such as "constructor".
  const name = Object.hasOwn(SPLIT_FILES, sentenceSplitMethod) ? SPLIT_FILES[sentenceSplitMethod] : undefined;
  // Only the first "Text" is replaced: "a_Text_Text" becomes "a_Gradual_Text".
  return name ? courseId.replace('Text', name) : courseId;
}

/**
 * The files of the methods that aren't chosen. For "a_Text_Text" with "skeleton" these are
 * "a_Text_Text" and "a_Gradual_Text". In word mode every method gives the same id, so the list is
 * empty.
 */
export const otherSplitCourseIds = (place: ContentPlace): string[] => {
  const chosen = resolveSentenceSplitCourseId(place);
  const methods = ['chunking', ...Object.keys(SPLIT_FILES)];
  return methods
    .map((sentenceSplitMethod) => resolveSentenceSplitCourseId({ ...place, sentenceSplitMethod }))
    .filter((id) => id !== chosen);
};

const wordItems = (entries: readonly JsonRecord[], courseId: string): Draft[] =>
  entries
    .filter(({ type }) => type !== 'sent')
    .map((entry) => ({ ...entry, id: isGiven(entry.wid) ? entry.wid : entry.english, isMastered: false, courseId }));

/**
 * Makes parts comparable that differ only in punctuation, outer spaces or case: "Runs," equals
 * "runs". The result is used only for comparing and is never shown.
 */
const comparisonText = (english: unknown): string =>
  foldCase(
    String(english)
      .replace(/[.,!?;:'"]/g, '')
      .trim(),
  );

/**
 * Keeps the first of several sentences with exactly the same English text. Unlike with parts, case
 * and punctuation count here. Sentences without English are dropped.
 */
function distinctSentences(entries: readonly JsonRecord[]): JsonRecord[] {
  const seen = new Set<unknown>();
  return entries.filter(({ type, english }) => {
    if (type !== 'sent' || !english || seen.has(english)) return false;
    seen.add(english);
    return true;
  });
}

/** With the mode "whole", each sentence is an item, otherwise each of its parts. */
type SentenceBuild = { mode: string; difficulty: string };

function sentenceItems(entries: readonly JsonRecord[], courseId: string, { mode, difficulty }: SentenceBuild): Draft[] {
  return distinctSentences(entries).flatMap((sentence) => {
    const parts = asList(sentence.list).map(asRecord);
    const { senId, english, chinese, analysis, origin, structureList } = sentence;
    // `list` holds all the parts, including those that are skipped as items below.
    const parentSentence: ParentSentence = { senId, english, chinese, analysis, origin, list: parts, structureList };
    // The spread comes first, so the fields set here win over those of the part. In the mode
    // "whole", the sentence's own pronunciation fills in when the part has none.
    const itemOf = (part: JsonRecord, isLast: boolean): Draft => ({
      ...part,
      id: part.english || senId,
      parentSentence,
      soundmark: String(part.us || part.uk || (mode === 'whole' && (sentence.us || sentence.uk)) || ''),
      pos: String(part.pos || ''),
      isSentenceListLastItem: isLast,
      isMastered: false,
      courseId,
    });
    // The last part stands for the whole sentence, so a sentence without parts gives no item.
    if (mode === 'whole') return parts.slice(-1).map((part) => itemOf(part, true));

    // Starts afresh for each sentence. A part that comes again in another sentence is dropped
    // later by `distinctWithKeys`, if its text is exactly the same.
    const seen = new Set<string>();
    return parts.flatMap((part, position) => {
      if (!part.english || (part.type === 'word' && difficulty === 'medium')) return [];
      const text = comparisonText(part.english);
      if (seen.has(text)) return [];
      seen.add(text);
      return [itemOf(part, position === parts.length - 1)];
    });
  });
}

/** For sentence courses without entries of the type "sent". */
const plainItems = (entries: readonly JsonRecord[], courseId: string): Draft[] =>
  entries.map((entry, position) => ({
    ...entry,
    id: entry.english || entry.wid || `item_${position}`,
    isMastered: false,
    courseId,
  }));

/**
 * The first item with a name stays and later ones are dropped. The position is the last resort, so
 * items without id, `wid` and English don't count as repeats of each other. Values are compared
 * without conversion: the number 5 and the text "5" are two names.
 */
function distinctWithKeys(drafts: readonly Draft[], courseId: string): Item[] {
  const seen = new Set<unknown>();
  return drafts.flatMap((draft, position) => {
    const name = draft.id || draft.wid || draft.english || `_${position}`;
    if (seen.has(name)) return [];
    seen.add(name);
    return [{ ...draft, key: buildQuestionKey(draft, courseId) } as Item];
  });
}

type Content = {
  entries: readonly JsonRecord[];
  courseId: string;
  courseMode: CourseMode;
  sentences: SentenceBuild;
};

/** `entries` come from `sanitizeCourseContentItems`. */
export function buildItems({ entries, courseId, courseMode, sentences }: Content): Item[] {
  // The mode decides which entries become items, while the keys depend on the course id alone.
  if (courseMode !== 'sentenceMode') return distinctWithKeys(wordItems(entries, courseId), courseId);
  const built = sentenceItems(entries, courseId, sentences);
  return distinctWithKeys(built.length ? built : plainItems(entries, courseId), courseId);
}

/** For lessons that practise one of the learner's books. */
export const preparedItems = (items: unknown, courseId: string): Item[] =>
  distinctWithKeys(
    asList(items)
      .filter(isRecord)
      .map((item) => ({ ...item, id: item.id, isMastered: false })),
    courseId,
  );

/**
 * Gives an empty string when there is no item or it has no parent sentence, as with word items.
 */
export const sentenceKeyOf = (item: Item | undefined): string =>
  toText(item?.parentSentence?.english) || toText(item?.parentSentence?.senId);

/** In sentence lessons, learners mark the whole sentence as favourite or mastered. */
export const markKeyOf = (item: Item | undefined, { courseMode }: { courseMode: CourseMode }): string =>
  courseMode === 'sentenceMode' ? sentenceKeyOf(item) : '';
