/*
 * Brings feedback from services with differing field names and list forms into one record for
 * `SessionFeedbackCard`, and tells whether that record holds any text. It also decides which form
 * of `TeacherFeedbackCard` fits the feedback on a single sentence.
 */
import type { SessionFeedback, TeacherFeedback } from '../aiTalkApi';
import type * as contract from '@/app/values/contract';
import { asRecord, isRecord } from '@/app/values/values';

/** Unlike `toText`, this keeps a rating of 0. */
const writtenIn = (value: unknown): string => (value === undefined || value === null ? '' : String(value).trim());

/** The service sends a list as an array, or as text with an item on each line. */
function toItems(value: unknown): string[] {
  // Text is split into lines that lose their leading bullets: "- Clear\r\n• Polite" becomes
  // "Clear" and "Polite". An array item may be an object, whose first filled field of the three is
  // taken. Empty items are dropped at the end.
  const items = Array.isArray(value)
    ? value.map((item) => {
        const { text, content, title } = asRecord(item);
        return writtenIn(isRecord(item) ? text || content || title : item);
      })
    : writtenIn(value)
        .split(/[\r\n]+/)
        .map((line) => line.replace(/^[-•\s]+/, '').trim());
  return items.filter(Boolean);
}

export type FeedbackRecord = Required<contract.SessionFeedback>;
export type FeedbackList = Exclude<keyof FeedbackRecord, 'overview' | 'isCaring'>;

/** With the names that other services use. */
const LISTS: Record<FeedbackList, readonly string[]> = {
  strengths: ['goodPoints', 'whatWentWell'],
  grammarIssues: ['grammarAndInteraction', 'issues'],
  vocabularySuggestions: ['vocabularyAdvice', 'vocabulary'],
  recommendedPractice: ['practice', 'exercises'],
  exampleReplies: ['examples', 'sampleReplies'],
};
const FEEDBACK_LISTS = Object.keys(LISTS) as FeedbackList[];

/** Reads every form in which services have sent the feedback on a conversation. */
export function normalizeFeedback(feedback: SessionFeedback | undefined): FeedbackRecord | null {
  if (!feedback) return null;
  const { feedback: inner } = asRecord(feedback);
  // The feedback may be wrapped in a field of the same name; an inner record then replaces the
  // outer one completely.
  const source = asRecord(isRecord(inner) ? inner : feedback);
  // Takes the first name with a truthy value, so the order matters: a list's own name comes before
  // the names of other services.
  const first = (names: readonly string[]) => names.map((name) => source[name]).find(Boolean);
  const lists = FEEDBACK_LISTS.map((list) => [list, toItems(first([list, ...LISTS[list]]))]);
  const { overview, isCaring }: contract.Received<contract.SessionFeedback> = source;
  // Plain text as feedback becomes the overview unchanged. `isCaring` must be exactly true; the
  // text "true" doesn't count.
  return {
    overview: typeof feedback === 'string' ? feedback : writtenIn(overview || first(['summary', 'comment', 'text'])),
    isCaring: isCaring === true,
    ...(Object.fromEntries(lists) as Record<FeedbackList, string[]>),
  };
}

/**
 * Strings and arrays both have a length, so one test covers the overview and the lists. `isCaring`
 * alone is not content.
 */
export const hasContent = (record: FeedbackRecord | null): record is FeedbackRecord =>
  record !== null && [record.overview, ...FEEDBACK_LISTS.map((list) => record[list])].some(({ length }) => length > 0);

export type RatedFeedback = Required<
  Pick<TeacherFeedback, 'summary' | 'sceneRelevance' | 'grammarAndSpelling' | 'naturalness'>
>;

/**
 * Checks that the four parts are present, not what is inside them.
 */
export const isRated = (feedback: TeacherFeedback): feedback is RatedFeedback =>
  Boolean(feedback.summary && feedback.sceneRelevance && feedback.grammarAndSpelling && feedback.naturalness);
