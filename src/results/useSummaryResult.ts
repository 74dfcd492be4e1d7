/*
 * Turns the result page's route parameters and the stored progress into the texts, gauges and
 * button handlers that the page shows. The parameters are resolved first, then read into a
 * `Result` and counted into figures; the texts need both. The handlers pass that same `Result` to
 * the navigation functions, so labels and destinations rest on the same data.
 */
import { useMemo } from 'react';
import type { AppNavigation, RouteProps } from '@/app/navigation';
import { toText } from '@/app/values/values';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { isBookSource } from '@/study/leaveStudy';
import { resultTexts } from '@/study/resultTexts';
import { resolveSummaryRouteParams } from '@/study/summary';
import { figuresOf, gaugesOf, readResult, type Result } from './result';
import { goToNextLesson, openCatalogue, practiseAgain, returnToSource, returnToWordPack } from './nextSteps';

const CATALOGUE = '课程目录';

/**
 * A next course wins over everything else: a word practice with `nextCourseId` reads '下一课',
 * without it '返回'.
 */
const primaryLabelOf = (result: Result, isFromBook: boolean): string => {
  if (result.nextCourseId) return '下一课';
  return result.isWordPractice || isFromBook ? '返回' : CATALOGUE;
};

export function useSummaryResult({ navigation, route }: Pick<RouteProps<'Result'>, 'navigation' | 'route'>) {
  // Subscribing to `progress` lets the figures follow when saved answers change while the page is
  // open.
  const progress = useCourseStore((state) => state.progress);
  return useMemo(() => {
    const params = resolveSummaryRouteParams(route.params);
    const result = readResult(params);
    const figures = figuresOf(params, progress);
    const { title, subtitle } = resultTexts(result, figures);
    // A word practice is left by way of its pack, so its source doesn't count here, even if it
    // names a book.
    const isFromBook = !result.isWordPractice && isBookSource(result.source);
    const hasNextLesson = Boolean(result.nextCourseId);
    const ways: AppNavigation = navigation;
    const goBack = result.isWordPractice ? returnToWordPack : returnToSource;
    return {
      title,
      subtitle: toText(params.subtitle) || subtitle,
      rating: figures.stars,
      stats: gaugesOf(figures),
      isPassed: figures.isPassed,
      hasNextLesson,
      primaryLabel: primaryLabelOf(result, isFromBook),
      // Without a next course this does the same as `handleBack`.
      handlePrimary: () => (hasNextLesson ? goToNextLesson : goBack)(ways, result),
      /** Leads back to where the practice was opened. */
      handleBack: () => goBack(ways, result),
      shouldShowCatalogButton: !isFromBook,
      catalogLabel: CATALOGUE,
      handleCourseCatalog: () => openCatalogue(ways, result),
      secondaryLabel: '再学一次',
      handleRestart: () => practiseAgain(ways, result),
    };
  }, [navigation, route.params, progress]);
}
