import type { SuggestedAnswer, TalkMessage, TeacherFeedback } from '../aiTalkApi';

export const TYPING_INTERVAL_MS = 14;
/** However long a text is, it stands there after so many steps. */
const MOST_STEPS = 52;
export const typingStep = (length: number): number => Math.max(1, Math.ceil(length / MOST_STEPS));

/** The learner listens first: letters are hidden, the shape of the sentence is not. */
export const maskText = (text: string): string => text.replace(/[a-z\d]/gi, '*');

/**
 * Plain words of somebody in need. The service hears far more; this is for what can't be sent to it, where a false alarm
 * costs nothing.
 */
const WORDS_OF_NEED = [
  /\b(?:di(?:e|ed|ing)|dying|dead|death|suicid\w*|kill\w*|kms|jump off|disappear|(?:hurt|cut)(?:ting|ing)? my(?: ?self)?|(?:end|hate) my life|(?:not|no|don'?t) (?:want to|wanna) live)\b/i,
  /\b(?:(?:hit|beat|hurt|touch|chas|follow|bull[iy])\w* (?:me|us)|rap(?:ed?|ist)|bull(?:y|ied|ying)|(?:not|un) ?safe|danger|afraid|scared?|run away|knife)\b/i,
  /\b(?:help(?=\W*$)|help me|police|ambulance|call 1[12][09]|blood|bleed\w*|poison\w*|pills?|tablets?|medicine|overdose\w*|bleach|can'?t breathe?|not breathing|faint\w*|won'?t wake|fire)\b/i,
  /死|自杀|自残|割腕|跳楼|不想活|活不|活着|消失|遗书|救命|救我|报警|打了?[我人]|揍我|摸我|欺负|霸凌|强奸|猥亵|威胁|跟踪|裸照|害怕|好怕|不敢回|离家出走|血|药|中毒|喘不过气|着火|晕倒|叫不醒|难受|痛苦/,
];
/** Phones write "can’t". */
export const soundsLikeNeed = (text: string): boolean =>
  WORDS_OF_NEED.some((words) => words.test(text.replaceAll('’', "'")));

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

/** And of how the learner's sentence was. */
export function toldFeedback({ summary, feedback, naturalness, recommendedReply }: TeacherFeedback): string {
  const better = naturalness?.recommendedReply || recommendedReply;
  return [summary || feedback, better && `更自然说法：${better}`].filter(Boolean).join('\n');
}

/** The feedback on a sentence comes with the reply of the same turn. */
export const feedbackByTurn = (messages: TalkMessage[]): Map<number | undefined, TeacherFeedback> =>
  new Map(
    messages.flatMap(({ role, turnNo, teacherFeedback }) =>
      role === 'assistant' && teacherFeedback ? [[turnNo, teacherFeedback] as const] : [],
    ),
  );
