import type { SessionFeedback } from '../feedback.ts';
import { joinPhrases, type Phrase } from '../sceneSource.ts';
import { interruptsLesson, type Care } from './care.ts';
import { numbersFor, phrase, whoHelpsIn } from './help.ts';

// What follows on a talk in which the coach has named who helps: its summary, and the next talk's greeting.

const HELLO_AGAIN = phrase(
  "Hello again. If anything is hard, don't carry it alone.",
  '又见面了。遇到难处，别一个人扛着。',
);

/** For a day after an overdose or a fire, the coach's greetings tell what to do, since poison can act late. */
const URGENT_FOR_MS = 24 * 3_600_000;
const isRecent = (time = 0): boolean => Date.now() - time < URGENT_FOR_MS;

export function greetingAfterDistress(last: Care | undefined): { said: Phrase; care: Care } | undefined {
  const isOpen = interruptsLesson(last);
  const deadlyAt = isRecent(last?.deadlyAt) ? last?.deadlyAt : undefined;
  if (!isOpen && !deadlyAt) return undefined;
  const dangers = deadlyAt || isRecent(last?.helpedAt) ? last?.dangers : undefined;
  const hasFirstAid = isOpen && (!deadlyAt || dangers?.length);
  const help = hasFirstAid ? whoHelpsIn({ kind: last?.kind, dangers, deadlyAt }) : numbersFor({ dangers, deadlyAt });
  return { said: joinPhrases(HELLO_AGAIN, help), care: { outcome: 'lesson', alertAt: 0, deadlyAt, dangers } };
}

const KEPT = '这次对话会留在“最近会话”里：可以拿给信任的人看，也可以删除。';

/** The feedback after a conversation about distress: who helps instead of praise. */
export const summaryInCare = (care: Care | undefined): SessionFeedback | undefined =>
  care?.helpedAt
    ? {
        isCaring: true,
        overview: `${whoHelpsIn(care).chinese}\n${KEPT}`,
        strengths: [],
        grammarIssues: [],
        vocabularySuggestions: [],
        recommendedPractice: [],
        exampleReplies: [],
      }
    : undefined;
