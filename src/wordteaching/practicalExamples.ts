/*
 * Turns a word document into example sentences with their audio address and the times at which
 * each word is said. getPracticalExamples walks the entries, finds the timing data for each and
 * hands it to normalizePracticalSpeechPoints. There readPoint brings the different notations into
 * one form, after which units and missing ends are settled. Unreadable timing data leads to an
 * empty list of points, so the sentence itself can still be shown.
 */
import { asList, asRecord, isRecord, toText } from '@/app/values/values';
import { buildPracticalSpokenAudioUrl } from '@/dictionary/addresses';
import { safeParse, stripTags, unwrapWordDocument } from '@/dictionary/documentFields';

// Reads a word's example sentences, and when each of their words is said in the recording.

/** When a word is said in a recording. `index` also counts punctuation marks. */
export type SpeechPoint = { index: number; startMs: number; endMs: number };

/**
 * At least one of `english` and `chinese` has text. speechPoints is empty when no usable times
 * were found.
 */
export type PracticalExample = {
  english: string;
  chinese: string;
  audioUrl: string | null;
  speechPoints: readonly SpeechPoint[];
};

/** Splits a sentence into words, spaces and single other characters. */
export const getPracticalSentenceTokens = (text: string): string[] =>
  text.match(/\s+|[a-z\d]+(?:['’][a-z\d]+)*|[\s\S]/giu) ?? [];

/**
 * Spaces are tokens of their own but have no speech point, so counting must leave them out.
 */
export const isSpace = (token: string): boolean => !token.trim();

/** Parses JSON; any other text is returned as it is. */
const parseValue = (value: unknown): unknown => safeParse(value, value);

/**
 * Finds the timing of one example in data that may cover several. The example's id is tried first,
 * then its position, then the general keys, and last the value itself. With {"7": [0, 400]}, the
 * example with id 7 gets [0, 400].
 */
function getExampleSpeechPointSource(source: unknown, exampleId: unknown, position: number): unknown {
  const value = parseValue(source);
  if (!isRecord(value)) return value;
  return value[String(exampleId)] ?? value[position] ?? value.points ?? value.speech_point ?? value;
}

/**
 * Times are still in the unit of the document, and NaN marks one that is absent.
 */
type RawPoint = { index: number; start: number; end: number; duration: number };

/**
 * The order of the arguments is the order of preference. Text that is no number is passed over, so
 * "abc" followed by "120" gives 120; with nothing usable the result is NaN.
 */
const getFirstFiniteNumber = (...values: unknown[]): number =>
  values
    .filter((value) => value !== undefined)
    .map(Number)
    .find(Number.isFinite) ?? Number.NaN;

/**
 * Accepts a bare start time, an array or a record. An array may begin with the word itself, which
 * is skipped: ["cat", 1.2, 1.5] gives start 1.2 and end 1.5.
 */
function readPoint(point: unknown, index: number): RawPoint {
  const none = Number.NaN;
  if (typeof point === 'number') return { index, start: point, end: none, duration: none };
  if (Array.isArray(point)) {
    const [start, end] = typeof point[0] === 'string' ? point.slice(1) : point;
    return { index, start: getFirstFiniteNumber(start), end: getFirstFiniteNumber(end), duration: none };
  }
  const { s, startMs, start, beginMs, begin, timeMs, time, offset, position, ...rest } = asRecord(point);
  return {
    index,
    start: getFirstFiniteNumber(s, startMs, start, beginMs, begin, timeMs, time, offset, position),
    end: getFirstFiniteNumber(rest.endMs, rest.end, rest.stopMs, rest.stop),
    duration: getFirstFiniteNumber(rest.d, rest.durationMs, rest.duration, rest.length),
  };
}

/** If no time is greater than this, the document has seconds instead of ms. */
const MOST_SECONDS = 60;
/**
 * How long a word lasts if it has neither an end nor a duration and no point follows it.
 */
const LAST_WORD_MS = 500;

/**
 * `index` is set before unusable points are dropped, so the remaining ones still refer to their
 * original tokens. The count of tokens without spaces limits the number of points.
 */
export function normalizePracticalSpeechPoints(source: unknown, english: string): SpeechPoint[] {
  const value = parseValue(source);
  const list = Array.isArray(value) ? value : asList(asRecord(value).points);
  const words = getPracticalSentenceTokens(english).filter((token) => !isSpace(token)).length;
  const points = list
    .map(readPoint)
    .filter(({ start }) => Number.isFinite(start))
    .slice(0, words);
  // The unit is judged over all times together: 0, 0.4 and 1.2 are taken as seconds and become 0,
  // 400 and 1200 ms.
  const times = points.flatMap(({ start, end, duration }) => [start, end, duration]).filter(Number.isFinite);
  const unit = Math.max(...times) <= MOST_SECONDS ? 1000 : 1;
  return points.map(({ index, start, end, duration }, place) => {
    // Divided by the unit because the multiplication comes later: in a document with seconds, 500
    // becomes 0.5 here and 500 ms in the result.
    const next = points[place + 1]?.start ?? start + LAST_WORD_MS / unit;
    // A given end wins over a duration, and a duration of 0 counts as none. A start of 400 with a
    // duration of 250 ends at 650; without either, the word lasts until the next one starts.
    const until = Number.isFinite(end) ? end : duration ? start + duration : next;
    return { index, startMs: start * unit, endMs: (Number.isFinite(until) ? until : next) * unit };
  });
}

/**
 * Timing shared by the whole document is preferred to that of the single entry. `position` counts
 * the skipped entries too, so leaving out an entry without text doesn't shift the timing of those
 * after it.
 */
export function getPracticalExamples(wordDetail: unknown): PracticalExample[] {
  const spoken = asRecord(parseValue(unwrapWordDocument(wordDetail).spoken));
  const first = asRecord(asList(parseValue(spoken.spoken))[0]);
  const shared = spoken.speech_point ?? first.speech_point;
  return asList(first.examples).flatMap((entry, position) => {
    const { exampleEnLabel, exampleEn, exampleCn, exampleId, speech_point: own } = asRecord(entry);
    const english = stripTags(exampleEnLabel || exampleEn).trim();
    const chinese = toText(exampleCn);
    if (!english && !chinese) return [];
    const source = getExampleSpeechPointSource(shared ?? own, exampleId, position);
    const audioUrl = buildPracticalSpokenAudioUrl(exampleId);
    return [{ english, chinese, audioUrl, speechPoints: normalizePracticalSpeechPoints(source, english) }];
  });
}
