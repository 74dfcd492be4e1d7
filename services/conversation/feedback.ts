import type { Lint, LocalLinter } from 'harper.js';
import { COMMON_MISTAKES } from './commonMistakes.ts';
import type { Reply } from './conversation.ts';
import { isFalseAlarm } from './falseAlarms.ts';
import type { Answer, Phrase } from './sceneSource.ts';
import { tellingWords, wordsIn } from './words.ts';

type Mistake = { said: string; better: string; reason: string };
export type Review = { text: string; corrected: string; mistakes: Mistake[]; praise: string };

const correctionLine = ({ said, better, reason }: Mistake): string => `“${said}”→“${better}”：${reason}`;

/** Loading takes seconds and happens once, while the learner still reads the first question. */
let linter: Promise<LocalLinter> | undefined;

export function warmUpFeedback(): Promise<LocalLinter> {
  linter ??= (async () => {
    const [{ LocalLinter }, { binary }] = await Promise.all([import('harper.js'), import('harper.js/binary')]);
    const loaded = new LocalLinter({ binary });
    await loaded.setup();
    return loaded;
  })();
  linter.catch(() => (linter = undefined));
  return linter;
}

/** Kinds of findings that are mistakes. Capitals, commas and taste are nobody's concern in a talk. */
const REASONS: Record<string, string> = {
  Agreement: '主语和动词的形式要一致',
  Grammar: '动词形式不对',
  Spelling: '拼写有误',
  Typo: '拼写有误',
  Miscellaneous: '冠词或用词不对',
  Repetition: '有词重复了',
  WordChoice: '这里该用另一个词',
  Usage: '这里该用另一个词',
  Nonstandard: '这不是标准说法',
  Malapropism: '这个词用混了',
  Eggcorn: '这个词用混了',
};

export async function review(text: string): Promise<Review> {
  const mistakes: Mistake[] = [];
  let corrected = text.trim();
  for (const { pattern, better, reason } of COMMON_MISTAKES) {
    corrected = corrected.replace(pattern, (said: string, ...groups: unknown[]) => {
      const fixed = better.replace(/\$(\d)/g, (_, number) => String(groups[Number(number) - 1] ?? ''));
      const written = /^[A-Z]/.test(said) ? fixed.charAt(0).toUpperCase() + fixed.slice(1) : fixed;
      mistakes.push({ said: said.trim(), better: written.trim(), reason });
      return written;
    });
  }
  const lints = await (await warmUpFeedback()).lint(corrected);
  // From the end: earlier places stay where they are.
  for (const lint of lints.sort((one, other) => other.span().start - one.span().start)) {
    const mistake = readLint(lint, corrected);
    if (!mistake) continue;
    mistakes.push(mistake);
    const { start, end } = lint.span();
    corrected = corrected.slice(0, start) + mistake.better + corrected.slice(end);
  }
  return { text, corrected, mistakes, praise: praiseFor(text, mistakes) };
}

/** The program's number for it; its own insertions are guesses. */
const REPLACE = 0;

function readLint(lint: Lint, text: string): Mistake | undefined {
  const said = lint.get_problem_text();
  const suggestion = lint.suggestions()[0];
  const better = suggestion?.get_replacement_text();
  const reason = REASONS[lint.lint_kind()];
  const { start, end } = lint.span();
  if (!reason || !better || suggestion?.kind() !== REPLACE || text.slice(start, end) !== said) return undefined;
  if (lint.lint_kind() === 'Spelling' && /[^\w'’-]/.test(said)) return undefined;
  if (isFalseAlarm(said, better, text.slice(0, start))) return undefined;
  return { said, better, reason };
}

/** What was good about a sentence: something that is in it. */
const PRAISE: readonly [RegExp, (found: string) => string][] = [
  [/\b(because|although|so that|when|while|if)\b/i, (word) => `用 ${word} 把两层意思连了起来，表达很完整`],
  [/\b(could|would|may) (you|i)\b/i, (words) => `用 ${words} 来问，很有礼貌`],
  [/\b(what|how) about you\b|\band you\b/i, (words) => `用 ${words} 反问对方，对话就活了`],
  [/\bI'?d (like|love|prefer|expect)\b/i, (words) => `${words} 比 I want 更得体`],
  [/\b(please|thank you|thanks)\b/i, (word) => `没忘记说 ${word}，听着很舒服`],
  [
    /\b(?:I|we|he|she|they) (?:went|had|saw|ate|did|bought|took|came|made|met|played|watched|visited|learned|worked)\b/i,
    (words) => `说过去的事用了 ${words}，时态对`,
  ],
  [
    /\b(?:am|is|are|I'm|he's|she's|we're|they're) (?!(?:interest|bor|amaz|excit|surpris|tir|relax|charm|will|some|any|no|every)\w*ing)\w{2,}ing\b/i,
    (words) => `用 ${words} 说正在做或打算做的事，用得对`,
  ],
  [/\b\w{2,}er than\b|\bmore \w+ than\b/i, (words) => `用 ${words} 作比较，清楚又自然`],
  [/\b(?:like|love|enjoy|hate) (?:to \w+|\w{2,}ing)\b/i, (words) => `${words} 搭配正确`],
  [/\b(?:want|need|hope|plan) to \w+/i, (words) => `${words} 里的 to 没有漏，很好`],
  [/\bvery much\b|\ba lot\b/i, (words) => `用 ${words} 加强语气，位置也对`],
  [/\b(?:two|three|four|five|six|many|some) [a-z]{2,}s\b/i, (words) => `${words} 用了复数，很细心`],
  [/\b(usually|always|often|sometimes|never|already|just)\b/i, (word) => `${word} 用得准，意思更具体了`],
  [/^of course\b/i, () => '用 of course 接话很自然'],
  [/\b(but|and)\b/i, (word) => `用 ${word} 多说了一层意思`],
  [/\?\s*$/, () => '主动提问，对话就有来有往'],
];

function praiseFor(text: string, mistakes: readonly Mistake[]): string {
  for (const [pattern, praise] of PRAISE) {
    const found = pattern.exec(text)?.[0];
    const isWrong = mistakes.some(({ said }) => found && (said.includes(found) || found.includes(said)));
    if (found && !isWrong) return praise(found);
  }
  const wrongWords = mistakes.flatMap(({ said }) => said.split(' '));
  const longest = tellingWordsAsWritten(text)
    .filter((word) => !wrongWords.includes(word))
    .sort((one, other) => other.length - one.length)[0];
  if (longest && longest.length > 3) return `抓住了关键词“${longest}”，对方一听就明白`;
  return wordsIn(text).length < 3 ? '回答简短，意思到了；试着再多说几个词' : '意思说清楚了';
}

const tellingWordsAsWritten = (text: string): string[] =>
  (text.match(/[A-Za-z'’-]+/g) ?? []).filter((word) => tellingWords(word).length);

export type TeacherFeedback = {
  summary: string;
  sceneRelevance: { status: string; message: string };
  grammarAndSpelling: { status: string; message: string };
  naturalness: {
    status: string;
    message: string;
    recommendedReply: string;
    recommendedReplyTranslation: string;
    audioUrl: string;
  };
};

const match = (message: string) => ({ status: 'match', message });
const off = (message: string) => ({ status: 'off', message });
const ASKED = match('你主动提问，对话更像聊天了。');
const ASKED_FOR_HELP = match('没听懂或不会说就问，这正是对话里该做的。');
const GREETED = match('教练听懂了，接着回答他的问题吧。');

/** How a sentence goes with the question before it. */
const RELEVANCE: Record<Reply['meaning'], { status: string; message: string }> = {
  answer: match('回答了教练的问题。'),
  other: match('教练听懂了，对话继续。'),
  asksBack: ASKED,
  question: ASKED,
  repeat: ASKED_FOR_HELP,
  help: ASKED_FOR_HELP,
  hello: GREETED,
  name: GREETED,
  bye: GREETED,
  vague: off('先说 yes 或 no，再说原因，对方一听就明白。'),
  chinese: off('试着用英语说，可以从推荐回答里选一句。'),
  silence: off('没听清，再说一遍吧。'),
  unclear: off('这句话和刚才的问题对不上，看看推荐回答。'),
};

const UNCHECKED: Partial<Record<Reply['meaning'], string>> = {
  chinese: '用英语说出来，助教才能帮你检查。',
  unclear: '先回答刚才的问题，再来检查语法和拼写。',
};

export const isFitting = (meaning: Reply['meaning']): boolean => RELEVANCE[meaning].status === 'match';

/** `model` is an answer that would fit. */
export function teacherFeedback(
  review: Review,
  meaning: Reply['meaning'],
  model: Answer | Phrase | undefined,
): TeacherFeedback {
  const { mistakes, corrected, praise } = review;
  const improved = `${praise}。把“${mistakes[0]?.said}”改成“${mistakes[0]?.better}”就更好了。`;
  return {
    summary: !isFitting(meaning)
      ? '先回答教练的问题，再补充自己的想法，对话会更顺。'
      : mistakes.length
        ? improved
        : `${praise}。`,
    sceneRelevance: RELEVANCE[meaning],
    grammarAndSpelling: mistakes.length
      ? {
          status: 'issue',
          message: `${mistakes.map(correctionLine).join('；')}。完整的句子：${corrected}`,
        }
      : UNCHECKED[meaning]
        ? { status: 'issue', message: UNCHECKED[meaning] }
        : { status: 'ok', message: '没有发现语法和拼写问题。' },
    naturalness: naturalnessOf(review, meaning, model),
  };
}

function naturalnessOf(
  { text, corrected, mistakes }: Review,
  meaning: Reply['meaning'],
  model: Answer | Phrase | undefined,
): TeacherFeedback['naturalness'] {
  const improve = (message: string, { english, chinese }: Phrase) => ({
    status: 'improve',
    message,
    recommendedReply: english,
    recommendedReplyTranslation: chinese,
    audioUrl: '',
  });
  const isModel = model && wordsIn(model.english).join(' ') === wordsIn(text).join(' ');
  if (model && !isFitting(meaning)) return improve('可以这样回答：', model);
  // The learner's own sentence, not somebody else's favourite singer.
  if (mistakes.length) return improve('改好以后是这样：', { english: corrected, chinese: '' });
  if (model && !isModel && wordsIn(text).length < 3) return improve('可以说成完整的句子，比如：', model);
  return {
    status: 'ok',
    message: isModel ? '地道的说法。' : '说得自然，对方一听就懂。',
    recommendedReply: '',
    recommendedReplyTranslation: '',
    audioUrl: '',
  };
}

export type SessionFeedback = Record<
  'strengths' | 'grammarIssues' | 'vocabularySuggestions' | 'recommendedPractice' | 'exampleReplies',
  string[]
> & { overview: string };

const MOST_ITEMS = 4;
const distinct = (items: string[]) => [...new Set(items)].slice(0, MOST_ITEMS);

/** What a whole conversation says about the learner's English. */
export function sessionFeedback(
  sceneName: string,
  reviews: readonly (Review & { isFitting: boolean })[],
  unused: readonly Phrase[],
  nextScene: string,
): SessionFeedback {
  const wrong = reviews.filter(({ mistakes }) => mistakes.length);
  const words = reviews.reduce((sum, { text }) => sum + wordsIn(text).length, 0);
  const average = reviews.length ? Math.round(words / reviews.length) : 0;
  const right = reviews.length - wrong.length;
  return {
    overview: reviews.length
      ? `你在“${sceneName}”里说了 ${reviews.length} 句，共 ${words} 个词${right ? `，其中 ${right} 句没有语法和拼写问题` : ''}。`
      : '',
    strengths: distinct(reviews.filter(({ isFitting }) => isFitting).map(({ text, praise }) => `“${text}”：${praise}`)),
    grammarIssues: distinct(wrong.flatMap(({ mistakes }) => mistakes.map(correctionLine))),
    vocabularySuggestions: distinct(unused.map(({ english, chinese }) => `${english} ${chinese}`)),
    recommendedPractice: reviews.length
      ? [
          average < 5 ? '下次每句多说一个原因，用 because 接下去。' : '下次试着反问教练一句：What about you?',
          `接着练习：${nextScene}`,
        ]
      : [],
    exampleReplies: distinct(wrong.map(({ corrected }) => corrected)),
  };
}
