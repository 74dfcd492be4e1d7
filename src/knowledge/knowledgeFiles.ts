/*
 * Turns the server's JSON for the catalogue and for a single article into records whose fields
 * have fixed types. `readCatalog` and `readArticle` are the entry points, and pass the nested
 * parts through the small helpers above them and the normalizers below. A missing field ends up as
 * "", 0 or [], so pages needn't check for it. Exercises stay raw in the article's `file`, and are
 * made ready elsewhere.
 */
import { asRecord, firstNonEmpty, isRecord, type JsonRecord, toText } from '@/app/values/values';
import { KNOWLEDGE_BASE_JSON_ROOT } from '@/data/content/knowledgeBaseApi';

// Any field can be missing, since the files come from a server.

export type KnowledgeExercise = JsonRecord & {
  /**
   * These stay `unknown` because nothing checks them on reading, so whoever uses a field converts
   * it first.
   */
  type?: unknown;
  question?: unknown;
  options?: unknown;
  answer?: unknown;
  explanation?: unknown;
  level?: unknown;
};

/** Removes empty entries; [] for anything but an array. */
export const normalizeList = (value: unknown): unknown[] => (Array.isArray(value) ? value.filter(Boolean) : []);

/**
 * Accepts numbers written as text: "12" gives 12. A missing or unreadable count gives 0, which
 * callers take as "not stated" and replace with `||`.
 */
function normalizeCount(value: unknown): number {
  const count = Number(value);
  return Number.isFinite(count) ? count : 0;
}

/** Some files use other names for a field. */
const getTextValue = (record: unknown, keys: readonly string[]): string =>
  firstNonEmpty(...keys.map((key) => asRecord(record)[key]));

/** A field as text; "" when it's missing. */
const shownText = (value: unknown): string => (value ? String(value) : '');

/**
 * Drops empty entries before the conversion, since String(null) would otherwise show up as the
 * text "null".
 */
const texts = (value: unknown): string[] => normalizeList(value).map(String);

// ---- The catalogue

export type KnowledgeCatalogEntry = {
  id: string;
  title: string;
  category: string;
  subcategory: string;
  level: string;
  description: string;
  detailJson: string;
  exampleCount: number;
  exerciseCount: number;
  /** Only for entries that open the pronunciation handbook instead of an article. */
  handbookSection?: HandbookSection;
};

export type HandbookSection = 'phonics' | 'british' | 'american';

export type KnowledgeCatalog = {
  /**
   * The names in the file's own order, which may include a category without articles.
   */
  categories: string[];
  articles: KnowledgeCatalogEntry[];
  statistics: { articles: number; examples: number; exercises: number; paths: number };
};

export function readCatalog(file: unknown): KnowledgeCatalog {
  const { site, categories, subcategories, articles } = asRecord(file);
  // Entries that aren't records are dropped here, so the counts below leave them out too.
  const entries = (Array.isArray(articles) ? articles : []).filter(isRecord).map(readEntry);
  const sum = (count: (entry: KnowledgeCatalogEntry) => number) =>
    entries.reduce((total, entry) => total + count(entry), 0);
  // A total of 0 counts as missing, so the statistics then fall back to the entries: articles with
  // "12" and 3 examples give 15.
  const total = (key: string) => normalizeCount(asRecord(site)[key]);
  return {
    categories: (Array.isArray(categories) ? categories : [])
      .map((entry) => shownText(asRecord(entry).name))
      .filter(Boolean),
    articles: entries,
    statistics: {
      articles: total('total_articles') || entries.length,
      examples: total('total_examples') || sum(({ exampleCount }) => exampleCount),
      exercises: total('total_exercises') || sum(({ exerciseCount }) => exerciseCount),
      paths: Array.isArray(subcategories) ? subcategories.length : 0,
    },
  };
}

/**
 * Reads counts from the entry itself first, then from its `stats`. Names keep their blanks, as
 * they do in the list of categories, so a category "语法 " still equals that of its articles.
 * `handbookSection` stays unset, because entries from the server open articles.
 */
function readEntry(entry: JsonRecord): KnowledgeCatalogEntry {
  const stats = asRecord(entry.stats);
  return {
    id: toText(entry.id),
    title: shownText(entry.title),
    category: shownText(entry.category),
    subcategory: shownText(entry.subcategory),
    level: shownText(entry.level),
    description: shownText(entry.description),
    detailJson: shownText(entry.detail_json),
    exampleCount: normalizeCount(entry.example_count) || normalizeCount(stats.example_count),
    exerciseCount: normalizeCount(entry.exercise_count) || normalizeCount(stats.exercise_count),
  };
}

// ---- An article

export type KnowledgeArticleDocument = {
  id: string;
  title: string;
  category: string;
  subcategory: string;
  level: string;
  summary: string;
  goals: string[];
  explanations: { point: string; chinese: string; english: string }[];
  examples: { english: string; chinese: string }[];
  mistakes: string[];
  /**
   * Counts the exercises in the file, without empty ones.
   */
  exerciseCount: number;
  /** Without exercises in the file, this is the number that the file states. */
  shownExerciseCount: number;
  /**
   * Made from the id, which is encoded since it becomes part of a path; "" without an id.
   */
  coverAddress: string;
  /**
   * Markdown; when it's present, the lecture ignores `article`.
   */
  enhancedArticle: string;
  article: string;
  /** The article's file, from which the exercises are made; null when the server sent no article. */
  file: JsonRecord | null;
};

export function readArticle(value: unknown): KnowledgeArticleDocument {
  const file = asRecord(value);
  const id = toText(file.id);
  const exerciseCount = normalizeList(file.exercises).length;
  return {
    id,
    title: shownText(file.title),
    category: shownText(file.category),
    subcategory: shownText(file.subcategory),
    level: shownText(file.level),
    summary: shownText(file.summary),
    goals: texts(file.learning_goals),
    explanations: normalizeList(file.explanations).map(normalizeExplanation),
    examples: normalizeList(file.examples)
      .map(normalizeExample)
      .filter(({ english, chinese }) => english || chinese),
    mistakes: texts(file.common_mistakes),
    exerciseCount,
    shownExerciseCount: exerciseCount || normalizeCount(asRecord(file.stats).exercise_count),
    coverAddress: id && `${KNOWLEDGE_BASE_JSON_ROOT}/images/${encodeURIComponent(id)}.png`,
    enhancedArticle: shownText(file.enhanced_article),
    article: shownText(file.article),
    file: isRecord(value) ? value : null,
  };
}

/**
 * `place` counts from 0 among the entries left after the empty ones are removed, so a first entry
 * without a title is called "解释 1". Of the names for a field, the first with a text wins.
 */
const normalizeExplanation = (entry: unknown, place: number) => ({
  point: getTextValue(entry, ['point', 'title']) || `解释 ${place + 1}`,
  chinese: getTextValue(entry, ['zh', 'chinese_explanation', 'chinese', 'explanation']),
  english: getTextValue(entry, ['en', 'english_example', 'english', 'example']),
});

/**
 * An example needs just one of the two languages; `readArticle` drops those with neither.
 */
const normalizeExample = (entry: unknown) => ({
  english: getTextValue(entry, ['en', 'english', 'example', 'sentence']),
  chinese: getTextValue(entry, ['zh', 'chinese', 'translation', 'cn']),
});
