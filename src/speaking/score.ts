/*
 * Turns the scoring service's last message into scores from 0 to 100. The message may be JSON
 * text, and its fields may go by several names and sit in an inner result or around it.
 * `extractEvaluation` unwraps it, reads the four overall scores, and matches the word entries to
 * the words of the sentence. What the service left out is then derived: the total from words or
 * metrics, and the metrics from the total.
 */
import { asList, asRecord, clamp, type JsonRecord } from '@/app/values/values';
import { passPercentOf } from '@/data/courses/practiceTypes';
import { roundHalfUp } from '@/text/rounding';
import { parseMaybeJson, pickNumber } from './connection';

export type SoeEvaluation = {
  /** 0 to 100, as all scores. */
  total: number;
  /** Accuracy, fluency and completeness, in this order. */
  metrics: readonly number[];
  /** One for each word of the sentence; 0 for a word without a score. */
  wordScores: readonly number[];
  /**
   * 'fallback' means that there was neither an overall score nor a word to score.
   */
  source: 'tencent' | 'fallback';
  /** The service's last message, unchanged. */
  finalMessage: unknown;
};

/** Results list sentences with a lower score among the mistakes. */
export const PASS_MARK = passPercentOf('speaking');

/** The words of a sentence, in the order of `wordScores`. */
export const referenceWords = (text: string): string[] => text.split(/\s+/).filter(Boolean);

/**
 * Rounds before limiting, so the result is a whole number: 1.5 becomes 2.
 */
const clampScore = (value: number): number => clamp(roundHalfUp(value), 0, 100);

/** Services send a score as 0.87 or as 87. */
const normalizePercent = (value: number | undefined): number | undefined =>
  value === undefined ? undefined : clampScore(value >= 0 && value <= 1 ? value * 100 : value);

/** Field names of each score: those in the result, then those in the message around it. */
const FIELDS = {
  overall: [
    'score final_score overall overall_score pron_accuracy PronAccuracy FinalScore Overall OverallScore',
    'score PronAccuracy',
  ],
  accuracy: [
    'accuracy accuracy_score pron_accuracy PronAccuracy Accuracy AccuracyScore',
    'accuracy accuracy_score PronAccuracy',
  ],
  fluency: ['fluency fluency_score PronFluency Fluency FluencyScore', 'fluency fluency_score PronFluency'],
  completeness: [
    'completeness integrity_score integrity PronCompletion Completion Completeness Integrity',
    'completeness integrity PronCompletion',
  ],
} as const;
const WORD_FIELDS = 'score pron_accuracy accuracy word_score PronAccuracy';

/**
 * Keeps the order of `names`, with undefined for each missing field.
 */
const read = (record: JsonRecord, names: string): unknown[] => names.split(' ').map((name) => record[name]);

/**
 * Makes "Hello," and "hello_4" both "hello". A text without Latin letters or apostrophes becomes
 * empty, and `scoreWords` doesn't index such a token.
 */
const normalizeWordToken = (text: unknown): string =>
  String(text ?? '')
    .replace(/_\d+$/, '')
    .replace(/[^a-z']/gi, '')
    .toLowerCase();

/**
 * The number counts from 0, as in `world_1` for the second word.
 */
function getReferenceWordIndex(text: unknown): number | undefined {
  const place = /_(\d+)$/.exec(String(text ?? ''))?.[1];
  return place === undefined ? undefined : Number(place);
}

function getRawWordNodes(message: JsonRecord, result: JsonRecord): JsonRecord[] {
  const sentence = (name: string) => asRecord(asList(result[name])[0]).Words;
  const lists = [
    result.words,
    result.Words,
    message.words,
    message.Words,
    sentence('SentenceInfo'),
    sentence('Sentences'),
  ];
  // The first array wins even if it is empty; the lists aren't merged.
  return asList(lists.find(Array.isArray)).map(asRecord);
}

function scoreWords(nodes: readonly JsonRecord[], words: readonly string[]): number[] {
  const byPlace = new Map<number, JsonRecord>();
  const byToken = new Map<string, JsonRecord>();
  nodes.forEach((node, index) => {
    // An entry without a number in its name takes its position in the list. If two entries claim
    // one place, the later one stays, whereas `byToken` keeps the first.
    byPlace.set(getReferenceWordIndex(node.ReferenceWord) ?? index, node);
    const token = normalizeWordToken(node.ReferenceWord || node.Word);
    if (token && !byToken.has(token)) byToken.set(token, node);
  });
  return words.map((word, place) => {
    // The place goes first, so that a word occurring twice can have a different score each time.
    const node = byPlace.get(place) ?? byToken.get(normalizeWordToken(word));
    return (node && normalizePercent(pickNumber(...read(node, WORD_FIELDS)))) ?? 0;
  });
}

const meanOf = (values: readonly number[]): number =>
  values.length ? values.reduce((sum, value) => sum + value, 0) / values.length : 0;

export function extractEvaluation(finalMessage: unknown, words: readonly string[]): SoeEvaluation {
  const parsed = parseMaybeJson(finalMessage);
  const message = asRecord(parsed);
  // A message without any of these wrappers is its own result. The inner value is parsed again,
  // since it can be JSON text too.
  const result = asRecord(parseMaybeJson(message.result || message.data || message.Result || message.Data || message));
  const scoreOf = ([inResult, inMessage]: readonly [string, string]) =>
    normalizePercent(pickNumber(...read(result, inResult), ...read(message, inMessage)));

  const nodes = getRawWordNodes(message, result);
  const wordScores = scoreWords(nodes, words);
  const [overall, accuracy, fluency, completeness] = [
    scoreOf(FIELDS.overall),
    scoreOf(FIELDS.accuracy),
    scoreOf(FIELDS.fluency),
    scoreOf(FIELDS.completeness),
  ];
  const known = [accuracy, fluency, completeness].filter((value) => value !== undefined);
  // If the service listed words, a word without a score counts as 0: 80 and a missing score give
  // 40. Otherwise the metrics it did send are averaged, and with none the total is 0.
  const total = overall ?? clampScore(meanOf(nodes.length ? wordScores : known));
  // Without this check, an empty result would get a completeness of 0 + 2 = 2.
  const isScored = overall !== undefined || words.length > 0;
  return {
    total,
    metrics: [
      accuracy ?? total,
      fluency ?? clampScore(isScored ? total - 3 : 0),
      completeness ?? clampScore(isScored ? total + 2 : 0),
    ],
    wordScores,
    source: isScored ? 'tencent' : 'fallback',
    finalMessage: parsed,
  };
}
