import type { SuggestedAnswer, TalkMessage, TeacherFeedback } from '../aiTalkApi';

export const TYPING_INTERVAL_MS = 14;
/** A text types itself out in so many steps at most, however long it is. */
const MOST_STEPS = 52;
export const typingStep = (length: number): number => Math.max(1, Math.ceil(length / MOST_STEPS));

/** The learner listens first: letters are hidden, the shape of the sentence is not. */
export const maskText = (text: string): string => text.replace(/[a-z\d]/gi, '*');

/** Hasn't reached the coach, or not yet. */
export const isUnsent = ({ role, status }: TalkMessage): boolean =>
  role === 'user' && (status === 'failed' || status === 'sending');

/** Two or three of the answers, in any order. */
export function pickHintAnswers(answers: SuggestedAnswer[] | undefined, random = Math.random): SuggestedAnswer[] {
  const rest = (answers ?? []).filter(({ text }) => text);
  if (rest.length < 2) return rest;
  const count = rest.length === 2 || random() < 0.5 ? 2 : 3;
  return Array.from({ length: count }, () => rest.splice(Math.floor(random() * rest.length), 1)[0]!);
}

/** Closed, or the answers that were picked when it was opened. */
export type Pick = SuggestedAnswer[] | false;

/** Every reply gets its pick once; `isFresh` picks anew for all. */
export function updatePicks(picks: Record<string, Pick>, messages: TalkMessage[], isOpen: boolean, isFresh: boolean) {
  const missing = messages.filter(
    ({ id, role, suggestedAnswers }) =>
      role === 'assistant' && suggestedAnswers?.length && (isFresh || picks[id] === undefined),
  );
  if (!missing.length) return picks;
  const added = missing.map(({ id, suggestedAnswers, isCaring }) => [
    id,
    (isOpen || isCaring === true) && pickHintAnswers(suggestedAnswers),
  ]);
  return { ...picks, ...(Object.fromEntries(added) as Record<string, Pick>) };
}

/** What screen readers say of a reply, as far as it's shown. */
export function toldReply(
  { text, translation, isCaring = false }: TalkMessage,
  shown: { hasText: boolean; hasTranslation: boolean },
): string {
  if (isCaring) return `${text}\n${translation}`;
  return (shown.hasText ? text : shown.hasTranslation && translation) || '';
}

/** What screen readers say of the feedback on the learner's sentence. */
export function toldFeedback({ summary, feedback, naturalness, recommendedReply }: TeacherFeedback): string {
  const better = naturalness?.recommendedReply || recommendedReply;
  return [summary || feedback, better && `更自然说法：${better}`].filter(Boolean).join('\n');
}

/** The sentence that is replied to has something to correct. */
export const hasMistake = ({ teacherFeedback }: TalkMessage): boolean =>
  teacherFeedback?.grammarAndSpelling?.status === 'issue';

/** The feedback on a sentence comes with the reply of the same turn. */
export const feedbackByTurn = (messages: TalkMessage[]): Map<number | undefined, TeacherFeedback> =>
  new Map(
    messages.flatMap(({ role, turnNo, teacherFeedback }) =>
      role === 'assistant' && teacherFeedback ? [[turnNo, teacherFeedback] as const] : [],
    ),
  );
