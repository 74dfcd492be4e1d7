import { useCallback, useMemo, useRef, useState } from 'react';
import { FlatList, RefreshControl, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { Loading } from '@/app/components/Loading';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import type { RouteProps } from '@/app/navigation';
import { useLoaded } from '@/app/screen/useLoaded';
import { useIsMobile } from '@/app/screen/useWindow';
import { knowledgeBaseApi } from '@/data/content/knowledgeBaseApi';
import { CatalogueFilters } from './CatalogueFilters';
import { CatalogueHead } from './CatalogueHead';
import { categoryChips, findArticles, getArticleKey } from './catalogueRules';
import { ItemCard } from './ItemCard';
import { type KnowledgeCatalog, type KnowledgeCatalogEntry, readCatalog } from './knowledgeFiles';
import { ACCENT, useKnowledgeLook } from './knowledgeLook';
import { LoadFailure } from './LoadFailure';
import { RestList } from './RestList';
import { useArticleFilter } from './useArticleFilter';
import { useTopOnFocus } from './useTopOnFocus';

const loadCatalog = async () => readCatalog(await knowledgeBaseApi.getCatalog());

type KnowledgeBaseProps = RouteProps<'KnowledgeBase'>;

/** The knowledge base's catalogue: what there is, and a way to find it. */
export function KnowledgeBaseScreen(props: KnowledgeBaseProps) {
  const catalogue = useLoaded(loadCatalog, '加载知识库目录失败:');
  const search = useArticleFilter(props.route.params);
  const [isRefresh, setIsRefresh] = useState(false);
  const refreshing = isRefresh && catalogue.isLoading;
  const load = (asRefresh: boolean) => {
    setIsRefresh(asRefresh);
    catalogue.retry();
  };

  if (catalogue.error) {
    return (
      <LoadFailure error={catalogue.error} fallback="知识库目录加载失败，请稍后重试" onRetry={() => load(false)} />
    );
  }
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
  const { filter, ...choose } = search;
  const { featured, rest } = useMemo(() => findArticles(catalogue, filter), [catalogue, filter]);
  const list = useRef<FlatList>(null);
  useTopOnFocus(useCallback(() => list.current?.scrollToOffset({ offset: 0, animated: false }), []));

  const open = useCallback(
    ({ id, title, handbookSection }: KnowledgeCatalogEntry) => {
      if (handbookSection) navigation.navigate('KnowledgeHandbook', { section: handbookSection });
      else if (id) navigation.navigate('KnowledgeArticle', { articleId: id, title });
    },
    [navigation],
  );

  const [first] = featured;
  const column = [styles.column, { paddingHorizontal: isMobile ? 12 : 48 }];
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
          <Label role="heading" style={[styles.title, title]}>
            推荐知识点
          </Label>
        </View>
      }
      ListEmptyComponent={NothingFound}
      ListFooterComponent={
        rest.length ? <RestList key={JSON.stringify(filter)} items={rest} onOpen={open} /> : undefined
      }
    />
  );
}

function NothingFound() {
  const { card, soft, colors } = useKnowledgeLook();
  return (
    <View style={[card, styles.nothing]}>
      <Icon name="magnify" size={40} color={colors.onSurfaceVariant} />
      <Label style={[styles.nothingText, soft]}>没有找到匹配的知识点</Label>
    </View>
  );
}

const styles = StyleSheet.create({
  loading: { flex: 1 },
  column: { width: '100%', maxWidth: 1096 + 96, alignSelf: 'center', paddingTop: 12 },
  head: { gap: 14, marginBottom: 12 },
  title: { fontSize: 18, marginTop: 4 },
  nothing: { alignItems: 'center', gap: 10, paddingVertical: 40 },
  nothingText: { fontSize: 15 },
});
