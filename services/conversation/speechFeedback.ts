import type { Scores } from '../scoring/score.ts';

const LEAST_CLEAR_SCORE = 70;
const MOST_ISSUES = 3;

export function speechFeedback(text: string, { total, fluency, words }: Scores) {
  const spoken = text.split(/\s+/).map((word) => word.replace(/^[^\w]+|[^\w]+$/g, ''));
  const unclear = spoken
    .map((word, index) => ({ word, score: words[index] ?? 100 }))
    .filter(({ word, score }) => word && score < LEAST_CLEAR_SCORE)
    .sort((one, other) => one.score - other.score)
    .slice(0, MOST_ISSUES);
  return {
    overallFeedback:
      total >= 85
        ? '发音清楚，每个词都听得明白。'
        : total >= 65
          ? '大部分词都听清了。'
          : '整句能听懂，有几个词再练练。',
    pronunciationIssues: unclear.map(({ word, score }) => ({
      word,
      issue: score < 25 ? '这个词几乎没听到。' : '这个词不够清楚。',
      suggestion: '点推荐回答旁的耳机，跟着慢慢读两遍。',
    })),
    fluency: {
      feedback:
        fluency >= 80
          ? '语速自然，没有多余的停顿。'
          : fluency >= 55
            ? '基本连贯，词与词之间可以再连一点。'
            : '停顿较多，先整句想好再开口。',
    },
  };
}
