import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { Loading } from '@/app/components/Loading';
import { whenPressed } from '@/app/components/whenPressed';
import type { RouteProps } from '@/app/navigation';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { firstText } from '@/app/values/values';
import type { Identity } from '@/data/learner/learner';
import { resolvePackTarget } from '../shared/libraries';
import {
  IDENTITY_KEYS,
  IDENTITY_META,
  RECOMMENDATION_RESOURCE_TYPES,
  type RecommendationResourceType,
  RESOURCE_TYPE_KEYS,
} from '../shared/recommendations';
import { BookCard } from './BookCard';
import { chunkBooksByColumns, recommendedGrid, type RecommendedBook } from './recommendedRules';
import { useRecommendedBooks } from './useRecommendedBooks';

const COMPACT_WIDTH = 560;
const MOST_WIDTH = 1080;

/** Books chosen for the learner's identity, and those for the others. */
export function RecommendedBooksScreen({ navigation }: RouteProps<'RecommendedBooks'>) {
  const { colors } = useAppTheme();
  const page = useRecommendedBooks();
  const [contentWidth, setContentWidth] = useState(0);
  const { label: typeLabel, accent } = RECOMMENDATION_RESOURCE_TYPES[page.type];
  const count = page.state === 'loaded' ? page.books.length : null;

  function measure(width: number): void {
    const measured = Math.floor(Math.min(width, MOST_WIDTH));
    if (measured > 0 && Math.abs(measured - contentWidth) > 1) setContentWidth(measured);
  }

  function open(book: RecommendedBook): void {
    const target = resolvePackTarget(book);
    if (target) navigation.navigate(target);
  }

  return (
    <ScrollView style={{ backgroundColor: colors.background }} contentContainerStyle={styles.page}>
      <View style={styles.content} onLayout={({ nativeEvent }) => measure(nativeEvent.layout.width)}>
        <Hero {...page} count={count} />
        <Reason identity={page.identity} typeLabel={typeLabel} accent={accent} count={count} />
        {page.state === 'loading' ? (
          <Loading text={`正在加载${typeLabel}推荐...`} color={accent} style={styles.loading} />
        ) : null}
        {page.state === 'failed' ? <Failure onRetry={page.retry} /> : null}
        {page.state === 'loaded' ? (
          <>
            {page.books.length ? (
              <BookGrid books={page.books} contentWidth={contentWidth} onOpen={open} />
            ) : (
              <EmptyRecommendationState {...page} />
            )}
            <OtherIdentities others={page.others} typeLabel={typeLabel} onSelect={page.setIdentity} />
          </>
        ) : null}
      </View>
    </ScrollView>
  );
}

/** Accents as text: the light ones can't be read on a light card, nor the deep ones on a dark one. */
const inks: Record<string, { light: string; dark: string }> = {
  '#7C3AED': { light: '#6D28D9', dark: '#C4B5FD' },
  '#2563EB': { light: '#2563EB', dark: '#93C5FD' },
  '#F59E0B': { light: '#B45309', dark: '#FCD34D' },
  '#22C55E': { light: '#15803D', dark: '#86EFAC' },
};

function useInk() {
  const { dark } = useAppTheme();
  return (accent: string) => inks[accent]?.[dark ? 'dark' : 'light'] ?? accent;
}

// ---- The head

type HeroProps = {
  identity: Identity;
  setIdentity: (identity: Identity) => void;
  type: RecommendationResourceType;
  setType: (type: RecommendationResourceType) => void;
  /** Null until it is known. */
  count: number | null;
};

function Hero({ identity, setIdentity, type, setType, count }: HeroProps) {
  const { colors, custom } = useAppTheme();
  const isCompact = useWindow().width < COMPACT_WIDTH;
  const { gradient } = custom.homeLegacy.tips;
  const { label: typeLabel } = RECOMMENDATION_RESOURCE_TYPES[type];
  return (
    <LinearGradient colors={gradient} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={styles.hero}>
      <View style={styles.heroHead}>
        <LinearGradient colors={['#8E72FF', '#7C5CFC']} style={styles.heroSign}>
          <Icon name="book-open-page-variant" size={24} color="#FFFFFF" />
        </LinearGradient>
        <View style={styles.heroTexts}>
          <Text role="heading" style={[styles.heroTitle, { color: colors.onSurface }]}>
            为您推荐
          </Text>
          <Text style={[styles.small, { color: colors.onSurfaceVariant }]}>
            {`当前身份：${IDENTITY_META[identity].label} · 推荐${typeLabel}${count === null ? '' : ` ${count} 本`}`}
          </Text>
        </View>
      </View>
      <ResourceTypeTabs activeKey={type} onChange={setType} />
      <IdentityTabs activeKey={identity} onChange={setIdentity} isCompact={isCompact} />
    </LinearGradient>
  );
}

const typeIcons: Record<RecommendationResourceType, IconName> = {
  books: 'bookshelf',
  words: 'format-letter-case',
};

type TabsProps<Key> = { activeKey: Key; onChange: (key: Key) => void };

function ResourceTypeTabs({ activeKey, onChange }: TabsProps<RecommendationResourceType>) {
  const { colors, dark } = useAppTheme();
  const inkOf = useInk();
  return (
    <View
      role="tablist"
      aria-label="资源类型"
      style={[styles.typeTabs, { backgroundColor: dark ? '#111827' : '#E4DCFB' }]}
    >
      {RESOURCE_TYPE_KEYS.map((key) => {
        const { label, accent } = RECOMMENDATION_RESOURCE_TYPES[key];
        const isActive = key === activeKey;
        const color = isActive ? inkOf(accent) : colors.onSurfaceVariant;
        return (
          <Pressable
            key={key}
            role="tab"
            aria-label={label}
            aria-selected={isActive}
            onPress={() => onChange(key)}
            style={whenPressed([styles.typeTab, isActive && { backgroundColor: dark ? '#374151' : '#FFFFFF' }])}
          >
            <Icon name={typeIcons[key]} size={18} color={color} />
            <Text style={[styles.tabText, { color }]}>{label}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}

function IdentityTabs({ activeKey, onChange, isCompact }: TabsProps<Identity> & { isCompact: boolean }) {
  const { colors, dark } = useAppTheme();
  const inkOf = useInk();
  return (
    <View role="tablist" aria-label="身份" style={[styles.identityTabs, isCompact && styles.compactIdentityTabs]}>
      {IDENTITY_KEYS.map((key) => {
        const { label, accent } = IDENTITY_META[key];
        const isActive = key === activeKey;
        return (
          <Pressable
            key={key}
            role="tab"
            aria-label={label}
            aria-selected={isActive}
            onPress={() => onChange(key)}
            style={whenPressed([
              styles.identityTab,
              isCompact && styles.compactIdentityTab,
              { backgroundColor: colors.surface, borderColor: isActive ? accent : dark ? '#374151' : '#E4DCFB' },
            ])}
          >
            <Text
              numberOfLines={1}
              style={[styles.tabText, { color: isActive ? inkOf(accent) : colors.onSurfaceVariant }]}
            >
              {label}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

type ReasonProps = { identity: Identity; typeLabel: string; accent: string; count: number | null };

function Reason({ identity, typeLabel, accent, count }: ReasonProps) {
  const { colors } = useAppTheme();
  const inkOf = useInk();
  const { label, reason } = IDENTITY_META[identity];
  return (
    <View style={styles.reason}>
      <View style={styles.reasonTexts}>
        <Text role="heading" aria-level={2} style={[styles.sectionTitle, { color: colors.onSurface }]}>
          {`${typeLabel} · ${label}`}
        </Text>
        <Text style={[styles.small, { color: colors.onSurfaceVariant }]}>{reason}</Text>
      </View>
      {count === null ? null : (
        <View style={[styles.badge, { backgroundColor: `${accent}1F` }]}>
          <Text style={[styles.badgeText, { color: inkOf(accent) }]}>{`${count} 本推荐`}</Text>
        </View>
      )}
    </View>
  );
}

// ---- The books

type BookGridProps = {
  books: readonly RecommendedBook[];
  contentWidth: number;
  onOpen: (book: RecommendedBook) => void;
};

function BookGrid({ books, contentWidth, onOpen }: BookGridProps) {
  const { gap, columns, cardWidth, cardHeight } = recommendedGrid(contentWidth);
  return (
    <View style={{ gap }}>
      {chunkBooksByColumns(books, columns).map((row) => (
        <View key={row[0]?.id} style={[styles.row, { gap }]}>
          {row.map((book) => (
            <RecommendedBookCard
              key={book.id}
              book={book}
              width={cardWidth}
              height={cardHeight}
              onPress={() => onOpen(book)}
            />
          ))}
        </View>
      ))}
    </View>
  );
}

type RecommendedBookCardProps = { book: RecommendedBook; width: number; height: number; onPress: () => void };

function RecommendedBookCard({ book, width, height, onPress }: RecommendedBookCardProps) {
  const { colors } = useAppTheme();
  const title = book.name || '推荐课程';
  const description = book.categoryPath.slice(-2).join(' · ') || firstText(book.publisherName) || '推荐学习';
  return (
    <View style={{ width }}>
      <BookCard
        bookId={book.id}
        cover={book.cover}
        title={title}
        description={description}
        width={width}
        height={height}
        showBottomOverlayGradient={false}
        textScale={Math.min(1, Math.max(0.72, width / 220))}
        onPress={onPress}
      />
      <Text numberOfLines={2} style={[styles.bookTitle, { color: colors.onSurface }]}>
        {title}
      </Text>
      <Text numberOfLines={1} style={[styles.bookPlace, { color: colors.onSurfaceVariant }]}>
        {description}
      </Text>
    </View>
  );
}

function Failure({ onRetry }: { onRetry: () => void }) {
  const { colors } = useAppTheme();
  return (
    <View role="alert" style={styles.failure}>
      <Text style={[styles.failureText, { color: colors.error }]}>推荐资源加载失败，请稍后重试</Text>
      <Pressable
        role="button"
        onPress={onRetry}
        style={whenPressed([styles.button, { backgroundColor: colors.primary }])}
      >
        <Text style={[styles.buttonText, { color: colors.onPrimary }]}>重试</Text>
      </Pressable>
    </View>
  );
}

type EmptyProps = Pick<
  ReturnType<typeof useRecommendedBooks>,
  'identity' | 'setIdentity' | 'type' | 'setType' | 'otherType' | 'alternative'
>;

function EmptyRecommendationState({ identity, setIdentity, type, setType, otherType, alternative }: EmptyProps) {
  const { colors } = useAppTheme();
  const inkOf = useInk();
  const { label, accent } = RECOMMENDATION_RESOURCE_TYPES[type];
  const other = alternative && IDENTITY_META[alternative];
  return (
    <View style={[styles.card, styles.empty, { backgroundColor: colors.surface, borderColor: colors.outlineVariant }]}>
      <Icon name="bookshelf" size={40} color={inkOf(accent)} />
      <Text style={[styles.sectionTitle, styles.centred, { color: colors.onSurface }]}>
        {`${IDENTITY_META[identity].label}暂时没有${label}推荐`}
      </Text>
      <Text style={[styles.small, styles.centred, { color: colors.onSurfaceVariant }]}>
        这个身份的推荐内容还在整理中，可以先切换资源类型，或查看其他身份的推荐列表。
      </Text>
      <View style={styles.buttons}>
        {otherType ? (
          <Pressable
            role="button"
            onPress={() => setType(otherType)}
            style={whenPressed([styles.button, { backgroundColor: `${accent}1F` }])}
          >
            <Icon name="swap-horizontal" size={18} color={inkOf(accent)} />
            <Text style={[styles.buttonText, { color: inkOf(accent) }]}>
              {`查看${RECOMMENDATION_RESOURCE_TYPES[otherType].label}`}
            </Text>
          </Pressable>
        ) : null}
        {other ? (
          <Pressable
            role="button"
            onPress={() => setIdentity(alternative)}
            style={whenPressed([styles.button, styles.outlined, { borderColor: other.accent }])}
          >
            <Icon name="account-switch-outline" size={18} color={inkOf(other.accent)} />
            <Text style={[styles.buttonText, { color: inkOf(other.accent) }]}>{`看${other.label}`}</Text>
          </Pressable>
        ) : null}
      </View>
    </View>
  );
}

// ---- Other learners' books

type OtherIdentitiesProps = {
  others: readonly { key: Identity; books: readonly unknown[] }[];
  typeLabel: string;
  onSelect: (identity: Identity) => void;
};

function OtherIdentities({ others, typeLabel, onSelect }: OtherIdentitiesProps) {
  const { colors } = useAppTheme();
  const inkOf = useInk();
  return (
    <View style={styles.others}>
      <Text role="heading" aria-level={2} style={[styles.sectionTitle, { color: colors.onSurface }]}>
        其他身份推荐
      </Text>
      <View style={styles.cards}>
        {others.map(({ key, books }) => {
          const { label, reason, accent } = IDENTITY_META[key];
          return (
            <Pressable
              key={key}
              role="button"
              aria-label={`查看${label}的推荐`}
              onPress={() => onSelect(key)}
              style={({ pressed }) => [
                styles.card,
                styles.other,
                { backgroundColor: colors.surface, borderColor: colors.outlineVariant },
                pressed && styles.pressed,
              ]}
            >
              <View style={[styles.otherSign, { backgroundColor: `${accent}1F` }]}>
                <Icon name="bookshelf" size={22} color={inkOf(accent)} />
              </View>
              <View style={styles.otherTexts}>
                <Text style={[styles.otherTitle, { color: colors.onSurface }]}>{label}</Text>
                <Text numberOfLines={2} style={[styles.small, { color: colors.onSurfaceVariant }]}>
                  {reason}
                </Text>
                <Text style={[styles.link, { color: inkOf(accent) }]}>{`查看 ${books.length} 本${typeLabel} ›`}</Text>
              </View>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, paddingHorizontal: 16, paddingTop: 16, paddingBottom: 32 },
  content: { width: '100%', maxWidth: MOST_WIDTH, alignSelf: 'center', gap: 20 },
  hero: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 16, padding: 20, borderRadius: 20 },
  // It doesn't shrink: beside things of a fixed size, Android would squeeze it into their row instead of breaking the row.
  heroHead: { flexGrow: 1, flexBasis: 260, maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 14 },
  heroSign: { width: 48, height: 48, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
  heroTexts: { flex: 1, gap: 2 },
  heroTitle: { fontSize: 22, lineHeight: 30, fontWeight: '700' },
  small: { fontSize: 13, lineHeight: 20 },
  typeTabs: { flexDirection: 'row', gap: 4, padding: 4, borderRadius: 22 },
  typeTab: { height: 36, flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 16, borderRadius: 18 },
  tabText: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  identityTabs: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 8 },
  compactIdentityTabs: { width: '100%', justifyContent: 'center' },
  identityTab: { height: 40, justifyContent: 'center', paddingHorizontal: 14, borderWidth: 1, borderRadius: 20 },
  compactIdentityTab: { flexGrow: 1, flexBasis: '40%', alignItems: 'center' },
  reason: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  reasonTexts: { flex: 1, gap: 2 },
  sectionTitle: { fontSize: 18, lineHeight: 26, fontWeight: '700' },
  badge: { paddingVertical: 4, paddingHorizontal: 12, borderRadius: 14 },
  badgeText: { fontSize: 13, lineHeight: 20, fontWeight: '600' },
  loading: { paddingVertical: 64 },
  failure: { alignItems: 'center', gap: 16, paddingVertical: 48 },
  failureText: { fontSize: 15, lineHeight: 22, textAlign: 'center' },
  row: { flexDirection: 'row' },
  bookTitle: { marginTop: 10, fontSize: 14, lineHeight: 20, fontWeight: '600' },
  bookPlace: { marginTop: 2, fontSize: 12, lineHeight: 18 },
  card: { borderWidth: 1, borderRadius: 16, padding: 16 },
  empty: { alignItems: 'center', gap: 10, paddingVertical: 36 },
  centred: { textAlign: 'center' },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 12, marginTop: 10 },
  button: { height: 44, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 20, borderRadius: 22 },
  buttonText: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  outlined: { borderWidth: 1 },
  others: { gap: 14, marginTop: 8 },
  cards: { flexDirection: 'row', flexWrap: 'wrap', gap: 14 },
  other: { flexGrow: 1, flexBasis: 280, flexDirection: 'row', gap: 14 },
  otherSign: { width: 44, height: 44, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  otherTexts: { flex: 1, gap: 2 },
  otherTitle: { fontSize: 16, lineHeight: 24, fontWeight: '600' },
  link: { marginTop: 4, fontSize: 13, lineHeight: 20, fontWeight: '600' },
  pressed: { opacity: 0.8 },
});
