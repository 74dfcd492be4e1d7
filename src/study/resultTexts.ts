// What a learner reads after a practice.

type Sentences = { passed: string; failed: string };

export const HEADLINE: Sentences = { passed: '太棒了！', failed: '继续加油！' };

const ALL_MASTERED = '这些内容你都已标记为掌握';

export const TRY_AGAIN = '学习贵在坚持，再来一次会更好';

const WORD_PRACTICE_SENTENCES: Sentences = { passed: '你完成了这次单词学习', failed: TRY_AGAIN };
const LESSON_SENTENCES: Sentences = { passed: '你完成了本课练习', failed: '继续巩固，你会越来越好' };

/**
 * The keys are compared with the `source` of a practice. Other sources get the sentences for a
 * lesson.
 */
export const REVIEW_SENTENCES = new Map<string, Sentences>([
  ['mistake-book', { passed: '错题复习完成，继续保持！', failed: '错题还需要多练习几次哦' }],
  ['review-book', { passed: '复习任务完成，记忆更牢固！', failed: '复习需要反复巩固，再来一次' }],
]);

type Practice = { isWordPractice: boolean; source: string };
type Outcome = { isPassed: boolean; isAllMastered: boolean };

function resolveSubtitle({ isWordPractice, source }: Practice, outcome: keyof Sentences): string {
  // Word practice is decided first, so its sentences also win if `source` is "mistake-book".
  const sentences = isWordPractice ? WORD_PRACTICE_SENTENCES : (REVIEW_SENTENCES.get(source) ?? LESSON_SENTENCES);
  return sentences[outcome];
}

export function resultTexts(practice: Practice, { isPassed, isAllMastered }: Outcome) {
  const outcome = isPassed ? 'passed' : 'failed';
  // Mastered content replaces only the subtitle. The title still depends on `isPassed`, so a
  // failed practice with everything mastered shows '继续加油！' above `ALL_MASTERED`.
  return { title: HEADLINE[outcome], subtitle: isAllMastered ? ALL_MASTERED : resolveSubtitle(practice, outcome) };
}
