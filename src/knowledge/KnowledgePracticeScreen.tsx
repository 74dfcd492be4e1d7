/*
 * Lets the learner work through the exercises of one article. The screen loads the article,
 * prepares its exercises from a seed and chooses between spinner, failure, an empty notice and the
 * practice page. The page keeps the state of `usePractice` and shares it with the exercise card,
 * the progress column and the hook that scrolls. Seed and visit count live in the outer screen, so
 * they outlast the page, which is mounted anew for each visit.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useMemo, useRef, useState } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet, View } from 'react-native';
import { Empty } from '@/app/components/Empty';
import { Label } from '@/app/components/Label';
import { LoadFailure } from '@/app/components/LoadFailure';
import { Loading } from '@/app/components/Loading';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import type { RouteProps } from '@/app/navigation';
import { routeTable } from '@/app/routeTable';
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { useIsMobile } from '@/app/screen/useWindow';
import { Breadcrumb } from './Breadcrumb';
import { ACCENT } from './colors';
import type { KnowledgeExercise } from './knowledgeFiles';
import { useKnowledgeLook } from './knowledgeLook';
import { PracticeCard } from './PracticeCard';
import { createPracticeSeed, prepareKnowledgeExercises } from './exercises';
import { PracticeProgress } from './PracticeProgress';
import { useArticle } from './useArticle';
import { type Practice, usePractice } from './usePractice';

/** From this content width on, the progress card is beside the exercise. */
const SIDE_COLUMN_WIDTH = 780;

type PracticeProps = RouteProps<'KnowledgePractice'>;

export function KnowledgePracticeScreen({ navigation, route }: PracticeProps) {
  const { articleId } = route.params;
  const article = useArticle(articleId, '加载知识点练习失败:');
  // The initializer runs once per mounted screen, so rendering never changes the seed. A later
  // visit to the same mounted screen keeps it too.
  const [seed] = useState(() => createPracticeSeed(Date.now(), Math.random()));
  // Also runs before the article is there, with `null` for its file, because hooks must come
  // before the early returns. Memoized so that the page gets the same array until the article or
  // seed changes.
  const exercises = useMemo(() => prepareKnowledgeExercises(article.value?.file ?? null, seed), [article.value, seed]);
  const visit = useVisitCount();

  if (article.isLoading) return <Loading text="正在加载练习..." color={ACCENT} style={styles.loading} />;
  // Has to come before the test for exercises below, or a failed load could pass for a lesson that
  // has none.
  if (article.error) {
    return (
      <LoadFailure
        title={getUserFriendlyErrorMessage(article.error, '知识点练习加载失败，请稍后重试')}
        error={article.error}
        onRetry={article.retry}
      />
    );
  }
  const title = article.value?.title || route.params.title || '知识点';
  // Used by the empty notice, the breadcrumb and `usePractice`. It passes on the title already
  // settled above, so the article page has one to show even if its document lacks it.
  const openArticle = () =>
    navigation.navigate('KnowledgeArticle', { articleId: article.value?.id || articleId, title });
  if (!exercises.length) {
    return <Empty title="这节课暂时没有配套练习" buttonText="返回知识点" onButtonPress={openArticle} />;
  }
  // With `visit` in the key, each visit starts again at the first exercise, without earlier answers.
  return (
    <PracticePage
      key={`${articleId} ${visit}`}
      title={title}
      exercises={exercises}
      onOpenArticle={openArticle}
      onOpenCatalogue={() => navigation.navigate('KnowledgeBase')}
    />
  );
}

/**
 * Counts how often the screen regains focus. Mounted in focus, it starts at 0; leaving keeps 0 and
 * coming back makes it 1.
 */
function useVisitCount(): number {
  const isFocused = useIsFocused();
  const [{ count, wasFocused }, setVisit] = useState({ count: 0, wasFocused: isFocused });
  // Sets state during render on purpose: React renders again at once and drops this pass, so the
  // old answers don't appear first, as they could with an effect. The condition prevents a loop,
  // because `wasFocused` equals `isFocused` in the next pass.
  if (wasFocused !== isFocused) setVisit({ count: count + (isFocused ? 1 : 0), wasFocused: isFocused });
  return count;
}

type PracticePageProps = {
  title: string;
  exercises: KnowledgeExercise[];
  onOpenArticle: () => void;
  onOpenCatalogue: () => void;
};

function PracticePage({ title, exercises, onOpenArticle, onOpenCatalogue }: PracticePageProps) {
  const isMobile = useIsMobile();
  const { bottom } = useResolvedSafeAreaInsets({ minimumBottomInset: 12 });
  const { title: look, soft } = useKnowledgeLook();
  const [width, setWidth] = useState(0);
  // At exactly 780, the progress column of 276 and the gap of 24 leave 480 for the card, which is
  // its least width. The width is 0 until the first layout, so the side column appears only after
  // measuring.
  const hasSideColumn = !isMobile && width >= SIDE_COLUMN_WIDTH;
  const practice = usePractice(exercises, onOpenArticle);
  const page = useScrollWith(practice);

  // Rounds the width and ignores changes of one unit or less, so that tiny layout shifts don't
  // cause another render. From 780, a measured 781.2 is ignored and 782 is taken.
  function measure(measured: number): void {
    if (Math.abs(Math.round(measured) - width) > 1) setWidth(Math.round(measured));
  }

  // Comes last in the style array and so replaces the bottom padding of `widePage`. An inset of 34
  // gives 34 on a phone and 64 on a wide page; smaller insets count as 20.
  const room = { paddingBottom: Math.max(bottom, 20) + (isMobile ? 0 : 30) };
  return (
    <ScrollView
      ref={page}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={[isMobile ? styles.page : styles.widePage, room]}
    >
      <View style={styles.column} onLayout={({ nativeEvent }) => measure(nativeEvent.layout.width)}>
        {isMobile ? null : (
          <View style={styles.head}>
            <Breadcrumb
              crumbs={[
                { text: routeTable.KnowledgeBase.title, open: onOpenCatalogue },
                { text: title, open: onOpenArticle },
                { text: '练习题' },
              ]}
            />
            <Label role="heading" aria-level={1} style={[styles.title, look]}>
              学完即练
            </Label>
            <Label style={[styles.line, soft]}>通过选择、填空、翻译和简答检测刚学过的知识点。</Label>
          </View>
        )}
        <View style={isMobile ? undefined : styles.columns}>
          <PracticeCard title={title} count={exercises.length} practice={practice} />
          {hasSideColumn ? <PracticeProgress exercises={exercises} practice={practice} /> : null}
        </View>
      </View>
    </ScrollView>
  );
}

/** After an answer, scrolls to the result at the page's end; for the next exercise, back to the top. */
function useScrollWith({ place, submitted }: Practice) {
  const page = useRef<ScrollViewInstance>(null);
  useEffect(() => {
    // Waits for the next frame, so that the result or the new question can be laid out first.
    // Scrolling at once could aim at the end of the old, shorter content.
    const frame = requestAnimationFrame(() => {
      if (submitted) page.current?.scrollToEnd({ animated: true });
      else page.current?.scrollTo({ y: 0, animated: false });
    });
    // Drops a scroll that is still waiting when the exercise changes again or the page is
    // unmounted.
    return () => cancelAnimationFrame(frame);
  }, [place, submitted]);
  return page;
}

const styles = StyleSheet.create({
  loading: { flex: 1 },
  page: { paddingHorizontal: 12, paddingTop: 8 },
  widePage: { padding: 48, paddingTop: 16 },
  column: { width: '100%', maxWidth: 1096, alignSelf: 'center' },
  head: { gap: 6, marginBottom: 18 },
  title: { fontSize: 28, lineHeight: 38, marginTop: 6 },
  line: { fontSize: 14, lineHeight: 21 },
  columns: { flexDirection: 'row', justifyContent: 'center', alignItems: 'flex-start', gap: 24 },
});
