import type { SessionFeedback, TeacherFeedback } from '../aiTalkApi';
import { asRecord, isRecord } from '@/app/values/values';

/** Unlike `toText`, this keeps a rating of 0. */
const writtenIn = (value: unknown): string => (value === undefined || value === null ? '' : String(value).trim());

/** The service sends a list as an array, or as text with an item on each line. */
function toItems(value: unknown): string[] {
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

const LISTS = {
  strengths: ['strengths', 'goodPoints', 'whatWentWell'],
  grammarIssues: ['grammarIssues', 'grammarAndInteraction', 'issues'],
  vocabularySuggestions: ['vocabularySuggestions', 'vocabularyAdvice', 'vocabulary'],
  recommendedPractice: ['recommendedPractice', 'practice', 'exercises'],
  exampleReplies: ['exampleReplies', 'examples', 'sampleReplies'],
} as const;
const OVERVIEW = ['overview', 'summary', 'comment', 'text'];

export type FeedbackList = keyof typeof LISTS;
const FEEDBACK_LISTS = Object.keys(LISTS) as FeedbackList[];
export type FeedbackRecord = { overview: string; isCaring: boolean } & Record<FeedbackList, string[]>;

/** Reads every form in which services have sent the feedback on a conversation. */
export function normalizeFeedback(feedback: SessionFeedback | undefined): FeedbackRecord | null {
  if (!feedback) return null;
  const { feedback: inner } = asRecord(feedback);
  const source = asRecord(isRecord(inner) ? inner : feedback);
  const first = (names: readonly string[]) => names.map((name) => source[name]).find(Boolean);
  const lists = Object.entries(LISTS).map(([list, names]) => [list, toItems(first(names))]);
  return {
    overview: typeof feedback === 'string' ? feedback : writtenIn(first(OVERVIEW)),
    isCaring: source.isCaring === true,
    ...(Object.fromEntries(lists) as Record<FeedbackList, string[]>),
  };
}

export const hasContent = (record: FeedbackRecord | null): record is FeedbackRecord =>
  record !== null && [record.overview, ...FEEDBACK_LISTS.map((list) => record[list])].some(({ length }) => length > 0);

export type RatedFeedback = Required<
  Pick<TeacherFeedback, 'summary' | 'sceneRelevance' | 'grammarAndSpelling' | 'naturalness'>
>;

export const isRated = (feedback: TeacherFeedback): feedback is RatedFeedback =>
  Boolean(feedback.summary && feedback.sceneRelevance && feedback.grammarAndSpelling && feedback.naturalness);
