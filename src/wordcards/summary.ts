/*
 * Turns a finished practice into the data for the result page. The counts come from the lesson's
 * words and the stored answers, the way back from the route parameters, and the completion effect
 * from the settings, which are merged in last.
 */
import { normalizeAnswerCompletionEffectStyle } from '@/app/settings/answerEffects';
import type { JsonRecord } from '@/app/values/values';
import { buildWordLearnQuestionKey } from '@/study/content/wordLesson';
import type { NextCourse } from '@/study/courseRows';
import type { SummaryRoutePayload } from '@/study/summary';
import type { Practice } from './practice';

type EffectSettings = { answerCompletionEffectEnabled?: unknown; answerCompletionEffectStyle?: unknown };

/**
 * The effect is on unless the setting is exactly `false`, so a missing setting leaves it on.
 */
const resolveWordLearnCompletionEffectSettings = (settings: EffectSettings = {}) => ({
  answerCompletionEffectEnabled: settings.answerCompletionEffectEnabled !== false,
  answerCompletionEffectStyle: normalizeAnswerCompletionEffectStyle(settings.answerCompletionEffectStyle),
});

/**
 * The settings are spread last and win over fields of the same name.
 */
const buildWordLearnSummaryRouteParams = <Fields extends JsonRecord>(fields: Fields, settings: EffectSettings) => ({
  ...fields,
  ...resolveWordLearnCompletionEffectSettings(settings),
});

type Finished = {
  practice: Practice;
  routeParams: JsonRecord;
  seconds: number;
  /**
   * Null if no course follows; the id and title then become empty strings.
   */
  nextCourse: NextCourse | null;
  settings: EffectSettings;
};

/** What the result page shows. It also counts answers from earlier visits to the lesson. */
export function practiceSummary({
  practice,
  routeParams,
  seconds,
  nextCourse,
  settings,
}: Finished): SummaryRoutePayload {
  const { words, answers, mode } = practice;
  // Goes through the words and not the answers, so answers to words outside this lesson don't
  // count. A word without an answer, or with a rate below 1, is a mistake: with 10 words, 7 of
  // them at rate 1, the result is 7 correct and 3 mistakes.
  const correctCount = words.filter((word) => answers[buildWordLearnQuestionKey(word)]?.accuracyRate === 1).length;
  return buildWordLearnSummaryRouteParams(
    {
      summarySource: 'word-learn' as const,
      courseId: routeParams.courseId, // a browser that reloads the page keeps this, but not `originRouteParams`
      learnDurationSeconds: seconds,
      totalCount: words.length,
      correctCount,
      mistakeCount: words.length - correctCount,
      nextCourseId: nextCourse?.id ?? '',
      nextCourseTitle: nextCourse?.title ?? '',
      nextCoursePracticeMode: mode ?? undefined,
      originRouteParams: routeParams,
      backPackId: routeParams.coursePackId ?? '',
    },
    settings,
  );
}
