import type { SuggestedAnswer, TalkMessage, TeacherFeedback } from '../aiTalkApi';

export const TYPING_INTERVAL_MS = 14;
/** A text appears in at most this many steps, however long it is. */
const MOST_STEPS = 52;
export const typingStep = (length: number): number => Math.max(1, Math.ceil(length / MOST_STEPS));

/** Hides the coach's English, so that the learner listens first. */
export const maskText = (text: string): string => text.replace(/[a-z\d]/gi, '*');

export const isUnsent = ({ role, status }: TalkMessage): boolean =>
  role === 'user' && (status === 'failed' || status === 'sending');

/** Picks two or three of the suggested answers, in random order. */
export function pickHintAnswers(answers: SuggestedAnswer[] | undefined, random = Math.random): SuggestedAnswer[] {
  const rest = (answers ?? []).filter(({ text }) => text);
  if (rest.length < 2) return rest;
  const count = rest.length === 2 || random() < 0.5 ? 2 : 3;
  return Array.from({ length: count }, () => rest.splice(Math.floor(random() * rest.length), 1)[0]!);
}

/** The suggested answers that are open below a reply; false while they're closed. */
export type Pick = SuggestedAnswer[] | false;

/** Picks suggested answers for every new reply; with `isFresh`, for all replies again. */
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

/** Whether the coach's last reply before this one showed who helps, too. */
export function repeatsAside(messages: TalkMessage[], reply: TalkMessage): boolean {
  const isEarlierReply = ({ role }: TalkMessage) => role === 'assistant';
  return messages.slice(0, messages.indexOf(reply)).findLast(isEarlierReply)?.hasAside === true;
}

/** The text for screen readers, without English that is hidden on the screen. */
export function replyAnnouncement(
  { text, translation, isCaring = false }: TalkMessage,
  shown: { hasText: boolean; hasTranslation: boolean },
): string {
  if (isCaring) return `${text}\n${translation}`;
  return (shown.hasText ? text : shown.hasTranslation && translation) || '';
}

export function feedbackAnnouncement({ summary, feedback, naturalness, recommendedReply }: TeacherFeedback): string {
  const better = naturalness?.recommendedReply || recommendedReply;
  return [summary || feedback, better && `更自然说法：${better}`].filter(Boolean).join('\n');
}

/** Whether the learner's sentence before this reply had a mistake. */
export const hasMistake = ({ teacherFeedback }: TalkMessage): boolean =>
  teacherFeedback?.grammarAndSpelling?.status === 'issue';

/** Feedback comes with the coach's reply, but is shown below the learner's sentence. */
export const feedbackByTurn = (messages: TalkMessage[]): Map<number | undefined, TeacherFeedback> =>
  new Map(
    messages.flatMap(({ role, turnNo, teacherFeedback }) =>
      role === 'assistant' && teacherFeedback ? [[turnNo, teacherFeedback] as const] : [],
    ),
  );
