import type { PlainFeedback, RatedFeedback, SessionFeedback, TeacherFeedback } from '../../src/app/values/contract.ts';
import type { Reply } from './conversation.ts';
import type { Mistake } from './grammar/findMistakes.ts';
import { asksForEnglish } from './questions/meaningOf.ts';
import type { Review } from './review.ts';
import type { Answer, Phrase, Scene } from './sceneSource.ts';
import { lettersOf, wordsIn } from './words.ts';

export type { SessionFeedback };

const correctionLine = ({ said, better, reason }: Mistake): string => `“${said}”→“${better}”：${reason}`;

const CHINESE_CHARACTER = /\p{Script=Han}/u;

type Praise = readonly [RegExp, string];
const FOR_ASKING_BACK: Praise = [/\b(?:what|how) about you\b|\band you(?:rs)?\b(?! \w)/i, '反问了对方，对话就活了'];
const FOR_ASKING: Praise = [
  /[?？]\s*$|^(?:(?:what|where|when|who|why|how)\b.*? )?(?:do|does|did|are|is|can|could|will|would|have) (?:i|you|we|they|he|she|it|there|your)\b/i,
  '主动提问，对话就有来有往',
];
const FOR_REASON: Praise = [/\bbecause\b|\bthat'?s why\b/i, '说出了原因，对方更容易接着聊'];
const FOR_TIME: Praise = [
  /\b(?:yesterday|tomorrow|tonight|ago|(?:last|next|every|on) (?:(?:mon|tues|wednes|thurs|fri|satur|sun)days?|week(?:end)?s?)|(?:last|next|every) (?:day|morning|evening|night|month|year|spring|summer|autumn|winter))\b/i,
  '说清了时间，内容更具体',
];
const PRAISE: readonly Praise[] = [
  FOR_ASKING_BACK,
  FOR_ASKING,
  [
    /^(?:(?:sorry|well|hm+|oh),? )?(?:i (?:don['’]t|do not) know|(?:i have )?no idea|i['’]?m not sure)\b/i,
    '不知道就直说，对话也能接着聊',
  ],
  FOR_REASON,
  [/\b(?:thank you|thanks)\b/i, '不忘道谢，让人听着舒服'],
  [/\bfor example\b|\bsuch as\b/i, '举了例子，一听就明白'],
  FOR_TIME,
  [/\bbut\b/i, '两方面都说到了'],
  [
    /\b(?:i|we)(?: (?:really|also|don'?t|do not|just|still))* (?:love|like|enjoy|hate|prefer)\b|\bmy favou?rite\b/i,
    '说出了自己的喜好，有话可聊',
  ],
];

const MANY_WORDS = 12;
const FEW_WORDS = 3;

function praiseFor(text: string): string {
  const { length } = wordsIn(text);
  if (length >= MANY_WORDS) return `一口气说了 ${length} 个词，内容很丰富`;
  const found = PRAISE.find(([pattern]) => pattern.test(text))?.[1];
  return found ?? (length < FEW_WORDS ? '回答简短；试着再多说几个词' : '说出了自己的想法');
}

export const NOT_CHECKED: PlainFeedback = {
  feedback: '这句话暂时没能检查，对话可以照常继续。',
  recommendedReply: '',
  recommendedReplyTranslation: '',
};
export const isRated = (feedback: TeacherFeedback): feedback is RatedFeedback => 'naturalness' in feedback;

const match = (message: string) => ({ status: 'match', message });
const off = (message: string) => ({ status: 'off', message });
const ASKED = match('你主动提问，对话更像聊天了。');
const ASKED_FOR_HELP = match('没听懂或不会说就问，这正是对话里该做的。');
const GREETED = match('接着回答刚才的问题吧。');

const RELEVANCE: Record<Reply['meaning'], { status: string; message: string }> = {
  answer: match('回答了助教的问题。'),
  other: match('对话接着往下走。'),
  asksBack: ASKED,
  question: ASKED,
  repeat: ASKED_FOR_HELP,
  help: ASKED_FOR_HELP,
  waits: GREETED,
  hello: GREETED,
  thanks: GREETED,
  name: GREETED,
  bye: GREETED,
  chinese: off('试着用英语说，可以从推荐回答里选一句。'),
  silence: off('没听懂。照着推荐回答说一句，或者打字吧。'),
  unclear: off('这句话和刚才的问题对不上，看看推荐回答。'),
};

const NOT_ENGLISH = '用英语说出来，助教才能帮你检查。';
const NOT_A_SENTENCE = '没看懂这句话，检查一下拼写，或换个说法。';
const NOTHING_WRONG = '语法和拼写都对。';
const NATURAL = '地道的说法。';
const LOOK_AGAIN = '改好以后再读一遍，可能还有小问题。';
const SAY_AGAIN = '把上面的改好，再说一遍试试。';
const ANSWER_FIRST = '先回答助教的问题，再补充自己的想法，对话会更顺。';

export const isFitting = (meaning: Reply['meaning']): boolean => RELEVANCE[meaning].status === 'match';

/** Rates a sentence only if it's surely right or surely wrong. */
export function teacherFeedback(
  review: Review,
  meaning: Reply['meaning'],
  modelAnswer: Answer | Phrase | undefined,
): TeacherFeedback | undefined {
  const { text, mistakes, isRight } = review;
  const better = betterReply(review, meaning, modelAnswer);
  const recommended = {
    recommendedReply: better?.reply.english ?? '',
    recommendedReplyTranslation: better?.reply.chinese ?? '',
  };
  const isUntranslated = CHINESE_CHARACTER.test(text) && !asksForEnglish(text);
  const isWrong = mistakes.length > 0 || review.isNonsense || isUntranslated;
  if (!isWrong && !isRight) {
    const feedback = isFitting(meaning) ? better?.message : RELEVANCE[meaning].message;
    return feedback ? { feedback, ...recommended } : undefined;
  }
  const [first] = mistakes;
  return {
    summary: !isFitting(meaning)
      ? ANSWER_FIRST
      : first
        ? `把“${first.said}”改成“${first.better}”就更好了。`
        : isRight
          ? `${praiseFor(text)}。`
          : SAY_AGAIN,
    sceneRelevance: RELEVANCE[meaning],
    grammarAndSpelling: isWrong
      ? { status: 'issue', message: whatIsWrong(review) }
      : { status: 'ok', message: NOTHING_WRONG },
    naturalness: {
      status: better || isWrong ? 'improve' : 'ok',
      message: better?.message ?? (isWrong ? SAY_AGAIN : NATURAL),
      ...recommended,
      audioUrl: '',
    },
  };
}

function whatIsWrong({ mistakes, isModel, corrected, isNonsense: isRandom }: Review): string {
  if (!mistakes.length) return isRandom ? NOT_A_SENTENCE : NOT_ENGLISH;
  return `${mistakes.map(correctionLine).join('；')}。${isModel ? `完整的句子：${corrected}` : LOOK_AGAIN}`;
}

function betterReply(
  { text, corrected, mistakes, isModel }: Review,
  meaning: Reply['meaning'],
  modelAnswer: Answer | Phrase | undefined,
): { message: string; reply: Phrase } | undefined {
  if (modelAnswer && !isFitting(meaning)) return { message: '可以这样回答：', reply: modelAnswer };
  // The learner's own sentence, corrected, is a better example than a suggested answer.
  if (mistakes.length && isModel) return { message: '改好以后是这样：', reply: { english: corrected, chinese: '' } };
  const isShort = wordsIn(text).length < FEW_WORDS;
  if (modelAnswer && isShort && lettersOf(modelAnswer.english) !== lettersOf(text))
    return { message: '可以说成完整的句子，比如：', reply: modelAnswer };
  return undefined;
}

const SAY_WHY = '下次每句多说一个原因，用 because 接下去。';
const ASK_BACK = '下次试着反问助教一句：What about you?';

const MOST_ITEMS = 4;
const distinct = (items: string[]) => [...new Set(items)].slice(0, MOST_ITEMS);

/** True of wrong sentences, too: "Because I very like it." */
const FOR_CONTENT = [FOR_ASKING_BACK, FOR_ASKING, FOR_REASON, FOR_TIME];

/** Praises sentences that are surely right, and what was done in the others: "I very like it. And you?" */
function strengthsOf(reviews: readonly (Review & { isFitting: boolean })[]): string[] {
  const fitting = reviews
    .filter(({ isFitting }) => isFitting)
    .map((review) => ({ ...review, length: wordsIn(review.text).length }));
  const right = fitting
    .filter(({ isRight, length }) => isRight && length >= FEW_WORDS)
    .map(({ text }) => `“${text}”：${praiseFor(text)}`);
  // Without a quote, praise for the only sentence would sound as if that one were right.
  if (fitting.length < 2) return right;
  const done = fitting
    .flatMap(({ text }) => FOR_CONTENT.find(([pattern]) => pattern.test(text))?.[1] ?? [])
    .filter((praise) => !right.join().includes(praise));
  if (right.length || done.length) return [...right, ...done];
  const longest = Math.max(...fitting.map(({ length }) => length));
  return [longest >= MANY_WORDS ? `最长的一句说了 ${longest} 个词` : `坚持用英语聊了 ${fitting.length} 句`];
}

export function sessionFeedback(
  scene: Scene,
  all: readonly (Review & { isFitting: boolean })[],
  nextScene: string,
): SessionFeedback {
  const said = new Set(all.map(({ text }) => wordsIn(text).join(' ')));
  const unused = scene.turns
    .flatMap(({ answers }) => answers)
    .filter(({ english }) => wordsIn(english).length > 3 && !said.has(wordsIn(english).join(' ')));
  const reviews = all.filter(({ text, isNonsense }) => !isNonsense && wordsIn(text).length);
  const wrong = reviews.filter(({ mistakes }) => mistakes.length);
  const words = reviews.reduce((sum, { text }) => sum + wordsIn(text).length, 0);
  const average = reviews.length ? Math.round(words / reviews.length) : 0;
  const hasAsked = reviews.some(({ text }) =>
    [/[?？]/, FOR_ASKING_BACK[0], FOR_ASKING[0]].some((pattern) => pattern.test(text)),
  );
  const tips = average < 5 ? [SAY_WHY] : hasAsked ? [] : [ASK_BACK];
  return {
    overview: reviews.length ? `你在“${scene.name}”里说了 ${reviews.length} 句，共 ${words} 个词。` : '',
    strengths: distinct(strengthsOf(reviews)),
    grammarIssues: distinct(wrong.flatMap(({ mistakes }) => mistakes.map(correctionLine))),
    vocabularySuggestions: distinct(unused.map(({ english, chinese }) => `${english} ${chinese}`)),
    recommendedPractice: reviews.length ? [...tips, `接着练习：${nextScene}`] : [],
    exampleReplies: distinct(wrong.filter(({ isModel }) => isModel).map(({ corrected }) => corrected)),
  };
}
