/*
 * Shows one knowledge article as a scrolling page, after the state of its load has chosen between
 * a spinner, a failure view and the article itself. The article turns its document into a lecture
 * and a map of which sections have content. The section spy takes that map and returns the scroll
 * ref, handlers and `place` callback that the page shares with its parts. Wide windows get a
 * contents column, narrower ones a practice card at the end, and both start practice through the
 * same callback.
 */
import { useCallback, useMemo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { LoadFailure } from '@/app/components/LoadFailure';
import { Loading } from '@/app/components/Loading';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import type { RouteProps } from '@/app/navigation';
import { routeTable } from '@/app/routeTable';
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { useIsMobile, useWindow } from '@/app/screen/useWindow';
import { AccentButton } from './AccentButton';
import { ArticleHead } from './ArticleHead';
import { ArticleSections } from './ArticleSections';
import { Breadcrumb } from './Breadcrumb';
import { ACCENT } from './colors';
import { ContentsColumn, PRACTISE } from './ContentsColumn';
import type { KnowledgeArticleDocument } from './knowledgeFiles';
import { useKnowledgeLook } from './knowledgeLook';
import { lectureOf } from './lecture';
import { useArticle } from './useArticle';
import { type SectionId, useSectionSpy } from './useSectionSpy';
import { useTopOnFocus } from './useTopOnFocus';

/** From this content width on, the table of contents is beside the article. */
const SIDE_COLUMN_WIDTH = 1180;

type ArticleProps = RouteProps<'KnowledgeArticle'>;

export function KnowledgeArticleScreen(props: ArticleProps) {
  const { navigation, route } = props;
  const article = useArticle(route.params.articleId, '加载知识点详情失败:');

  // While a load runs, the spinner wins over a value or an error that may still be held.
  if (article.isLoading) return <Loading text="正在加载知识点..." color={ACCENT} style={styles.loading} />;
  // A value counts only when there is no error. A load that ends with neither also falls through
  // to the failure view below.
  if (article.value && !article.error) {
    // With the article's id as key, new route params for another article mount a new `Article`, so
    // no scroll position or active section is carried over from the last one.
    return <Article key={route.params.articleId} {...props} document={article.value} />;
  }
  // A screen that was opened without history, for instance straight from a URL, has nothing to go
  // back to and leads to the catalogue instead.
  const back = () => (navigation.canGoBack() ? navigation.goBack() : navigation.navigate('KnowledgeBase'));
  return (
    <LoadFailure
      title={getUserFriendlyErrorMessage(article.error, '知识点详情加载失败，请稍后重试')}
      error={article.error}
      onRetry={article.retry}
      back={{ label: `返回${routeTable.KnowledgeBase.title}`, onPress: back }}
    />
  );
}

function Article({ navigation, route, document }: ArticleProps & { document: KnowledgeArticleDocument }) {
  const isMobile = useIsMobile();
  // Decides between the contents column and the practice card in the article: at 1180 the column
  // is there, at 1179 it isn't.
  const hasSideColumn = useWindow().width >= SIDE_COLUMN_WIDTH;
  const { bottom } = useResolvedSafeAreaInsets();
  const { title: titleLook } = useKnowledgeLook();
  const { category, subcategory, exerciseCount } = document;
  // An empty title falls through like a missing one: first the document's, then the one the caller
  // passed along, then a general word.
  const title = document.title || route.params.title || '知识点';
  const lecture = useMemo(() => lectureOf(document, title), [document, title]);
  // The `Record` type demands an entry for every `SectionId`, so a new section can't be forgotten
  // here. A lecture may have only sections or only paragraphs, which is why both lengths are
  // added: 0 + 2 still shows it.
  const shown: Record<SectionId, boolean> = {
    overview: Boolean(document.summary),
    goals: document.goals.length > 0,
    lecture: lecture.sections.length + lecture.paragraphs.length > 0,
    explanations: document.explanations.length > 0,
    examples: document.examples.length > 0,
    mistakes: document.mistakes.length > 0,
  };
  const { scroll, active, jumpTo, place, scrollHandlers, reset } = useSectionSpy(shown);
  // `useCallback` keeps the callback the same while `reset` and `scroll` stay the same, so an
  // ordinary render doesn't hand the hook a new one. The spy is reset before the page jumps to its
  // top without animation.
  useTopOnFocus(
    useCallback(() => {
      reset();
      scroll.current?.scrollTo({ y: 0, animated: false });
    }, [reset, scroll]),
  );

  // Prefers the document's own id and title to those of the route. Unlike the heading, the title
  // gets no general word here, because the practice screen adds its own when both are empty.
  const practise = () =>
    navigation.navigate('KnowledgePractice', {
      articleId: document.id || route.params.articleId,
      title: document.title || route.params.title,
    });
  const crumbs = [
    {
      text: routeTable.KnowledgeBase.title,
      open: () => navigation.navigate('KnowledgeBase', { selectedCategory: '' }),
    },
    { text: category, open: () => navigation.navigate('KnowledgeBase', { selectedCategory: category }) },
    {
      text: subcategory,
      // The subcategory goes together with its category, since `findArticles` applies both and
      // keeps only entries that match the pair.
      open: () =>
        navigation.navigate('KnowledgeBase', { selectedCategory: category, selectedSubcategory: subcategory }),
    },
  ];

  // `paddingTop` overrides the general padding, and so does the bottom padding added in the style
  // below. With a bottom inset of 34, a phone gets 34 + 78 = 112; with none, a wide page gets 20 +
  // 30 = 50.
  const padding = { padding: isMobile ? 12 : 48, paddingTop: 16 };
  return (
    <ScrollView
      ref={scroll}
      {...scrollHandlers}
      contentContainerStyle={[styles.page, padding, { paddingBottom: Math.max(bottom, 20) + (isMobile ? 78 : 30) }]}
    >
      <Breadcrumb crumbs={crumbs} />
      <Label role="heading" aria-level={1} style={[isMobile ? styles.title : styles.wideTitle, titleLook]}>
        {title}
      </Label>
      <View style={styles.columns}>
        <View style={styles.main}>
          <ArticleHead document={document} place={place} />
          <ArticleSections document={document} lecture={lecture} place={place} />
          {!hasSideColumn && exerciseCount ? <PracticeCard count={exerciseCount} onStart={practise} /> : null}
        </View>
        {hasSideColumn ? (
          <ContentsColumn document={document} shown={shown} active={active} onJump={jumpTo} onPractise={practise} />
        ) : null}
      </View>
    </ScrollView>
  );
}

/**
 * The invitation to practise at the end of an article, not the card of the same name in
 * `PracticeCard.tsx`, which shows an exercise.
 */
function PracticeCard({ count, onStart }: { count: number; onStart: () => void }) {
  const { card, title, soft } = useKnowledgeLook();
  return (
    <View style={[card, styles.practice]}>
      <Label role="heading" style={[styles.practiceTitle, title]}>
        配套练习
      </Label>
      <Label style={[styles.practiceText, soft]}>{`学完本节内容后，做 ${count} 道题检测掌握情况。`}</Label>
      <AccentButton text={PRACTISE} onPress={onStart} />
    </View>
  );
}

/**
 * In `main`, `minWidth: 0` lets the article shrink beside the contents column, where wide content
 * could otherwise hold it open.
 */
const styles = StyleSheet.create({
  loading: { flex: 1 },
  page: { width: '100%', maxWidth: 1280, alignSelf: 'center' },
  title: { fontSize: 22, lineHeight: 31, marginVertical: 12 },
  wideTitle: { fontSize: 30, lineHeight: 41, marginVertical: 16 },
  columns: { flexDirection: 'row', alignItems: 'flex-start', gap: 20 },
  main: { flex: 1, minWidth: 0, maxWidth: 980, gap: 14 },
  practice: { padding: 16, gap: 10 },
  practiceTitle: { fontSize: 17 },
  practiceText: { fontSize: 14, lineHeight: 21 },
});
