/*
 * Shows the catalogue of knowledge articles with its categories and search. The outer screen loads
 * the catalogue, holds the filter and chooses between failure, spinner and list. The inner
 * `Catalogue` splits the matching entries into list rows and a folded footer, and sends each
 * tapped entry to the handbook or the article page. Because the filter lives in the outer screen,
 * it survives a reload that replaces the list with the spinner.
 */
import { useCallback, useMemo, useRef, useState } from 'react';
import { FlatList, RefreshControl, StyleSheet, View } from 'react-native';
import { Empty } from '@/app/components/Empty';
import { Label } from '@/app/components/Label';
import { LoadFailure } from '@/app/components/LoadFailure';
import { Loading } from '@/app/components/Loading';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import type { RouteProps } from '@/app/navigation';
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { useLoaded } from '@/app/screen/useLoaded';
import { useIsMobile } from '@/app/screen/useWindow';
import { knowledgeBaseApi } from '@/data/content/knowledgeBaseApi';
import { CatalogueFilters } from './CatalogueFilters';
import { CatalogueHead } from './CatalogueHead';
import { categoryChips, findArticles, getArticleKey } from './catalogueRules';
import { ACCENT } from './colors';
import { ItemCard } from './ItemCard';
import { type KnowledgeCatalog, type KnowledgeCatalogEntry, readCatalog } from './knowledgeFiles';
import { useKnowledgeLook } from './knowledgeLook';
import { RestList } from './RestList';
import { useArticleFilter } from './useArticleFilter';
import { useTopOnFocus } from './useTopOnFocus';

/**
 * Defined outside the component, so `useLoaded` gets the same function on every render. A failed
 * request and a catalogue that `readCatalog` throws on reject the same promise.
 */
const loadCatalog = async () => readCatalog(await knowledgeBaseApi.getCatalog());

type KnowledgeBaseProps = RouteProps<'KnowledgeBase'>;

export function KnowledgeBaseScreen(props: KnowledgeBaseProps) {
  const catalogue = useLoaded(loadCatalog, '加载知识库目录失败:');
  const search = useArticleFilter(props.route.params);
  const [isRefresh, setIsRefresh] = useState(false);
  // `isRefresh` only remembers how the last load was started and isn't cleared when it ends, so it
  // counts only while a load is running.
  const refreshing = isRefresh && catalogue.isLoading;
  // A pull on the list passes true and keeps the list in view, while the button of the failure
  // view passes false and brings the spinner.
  const load = (asRefresh: boolean) => {
    setIsRefresh(asRefresh);
    catalogue.retry();
  };

  // Tested before the value, so an error replaces the list even if an older catalogue is still
  // held.
  if (catalogue.error) {
    return (
      <LoadFailure
        title={getUserFriendlyErrorMessage(catalogue.error, '知识库目录加载失败，请稍后重试')}
        error={catalogue.error}
        onRetry={() => load(false)}
      />
    );
  }
  // The spinner is for a first load or a retry. During a refresh, a catalogue still held stays on
  // screen under the refresh control.
  if (!catalogue.value || (catalogue.isLoading && !refreshing)) {
    return <Loading text="正在加载知识库..." color={ACCENT} style={styles.loading} />;
  }
  return (
    <Catalogue
      {...props}
      catalogue={catalogue.value}
      search={search}
      refreshing={refreshing}
      onRefresh={() => load(true)}
    />
  );
}

type CatalogueProps = KnowledgeBaseProps & {
  catalogue: KnowledgeCatalog;
  search: ReturnType<typeof useArticleFilter>;
  refreshing: boolean;
  onRefresh: () => void;
};

function Catalogue({ navigation, catalogue, search, refreshing, onRefresh }: CatalogueProps) {
  const isMobile = useIsMobile();
  const { title } = useKnowledgeLook();
  const { bottom } = useResolvedSafeAreaInsets();
  // `choose` collects whatever else the filter hook returns and is spread into `CatalogueFilters`,
  // so names there must match that component's props.
  const { filter, ...choose } = search;
  // Trimmed just as `findArticles` trims its query, so that a search of mere spaces keeps the
  // heading for recommended articles.
  const isSearch = filter.search.trim() !== '';
  const { featured, rest } = useMemo(() => findArticles(catalogue, filter), [catalogue, filter]);
  const list = useRef<FlatList>(null);
  // The ref object never changes, so the callback needs no dependencies. `?.` covers the time when
  // no list is mounted.
  useTopOnFocus(useCallback(() => list.current?.scrollToOffset({ offset: 0, animated: false }), []));

  const open = useCallback(
    ({ id, title, handbookSection }: KnowledgeCatalogEntry) => {
      // The section must be tested first: handbook entries have an id as well, such as
      // `handbook-phonics`, which would otherwise be opened as an article. An entry with neither
      // does nothing when tapped.
      if (handbookSection) navigation.navigate('KnowledgeHandbook', { section: handbookSection });
      else if (id) navigation.navigate('KnowledgeArticle', { articleId: id, title });
    },
    [navigation],
  );

  // Undefined when nothing matches, in which case the head gets no `onStart`.
  const [first] = featured;
  const column = [styles.column, { paddingHorizontal: isMobile ? 12 : 48 }];
  // The footer's key contains the filter, so any change of it mounts a new `RestList`, folded
  // again. The heading is left out when a search finds nothing, since the empty view already says
  // so.
  return (
    <FlatList
      ref={list}
      data={featured}
      keyExtractor={getArticleKey}
      renderItem={({ item }) => <ItemCard item={item} onOpen={open} />}
      keyboardShouldPersistTaps="handled"
      refreshControl={<RefreshControl refreshing={refreshing} onRefresh={onRefresh} colors={[ACCENT]} />}
      contentContainerStyle={[...column, { paddingBottom: Math.max(bottom, 20) + (isMobile ? 76 : 24) }]}
      ListHeaderComponent={
        <View style={styles.head}>
          <CatalogueHead statistics={catalogue.statistics} onStart={first && (() => open(first))} />
          <CatalogueFilters categories={categoryChips(catalogue)} filter={filter} {...choose} />
          {isSearch && !featured.length ? null : (
            <Label role="heading" style={[styles.title, title]}>
              {isSearch ? `找到 ${featured.length} 个知识点` : '推荐知识点'}
            </Label>
          )}
        </View>
      }
      ListEmptyComponent={NothingFound}
      ListFooterComponent={
        rest.length ? <RestList key={JSON.stringify(filter)} items={rest} onOpen={open} /> : undefined
      }
    />
  );
}

/**
 * A constant outside the component: written inline, it would be a new component type on each
 * render and be mounted anew.
 */
const NothingFound = () => <Empty isPart icon="magnify" title="没有找到匹配的知识点" />;

/**
 * The column's 1192 are 1096 for the content plus the side padding of 48 on both sides.
 */
const styles = StyleSheet.create({
  loading: { flex: 1 },
  column: { width: '100%', maxWidth: 1096 + 96, alignSelf: 'center', paddingTop: 12 },
  head: { gap: 14, marginBottom: 12 },
  title: { fontSize: 18, marginTop: 4 },
});
