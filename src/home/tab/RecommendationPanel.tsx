/*
 * Lists recommended books for one resource type at a time, the first two in view and the rest
 * behind a toggle. The chosen type, the open state, the animation progress and the measured height
 * all live in `panel`, which the owner passes in; the tabs and the toggle only call its methods. A
 * measured height goes back through `panel.measure` and then replaces the estimate from `sizes`.
 * HiddenRows and Toggle both read the same progress, so the rows and the arrow move together.
 * Without recommendations, the list gives way to a loading sign or a retry notice.
 */
import { memo, useMemo } from 'react';
import { Animated, Pressable, type StyleProp, View, type ViewStyle } from 'react-native';
import { useLast } from '@/app/components/DialogWindow';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { Loading } from '@/app/components/Loading';
import { useAppTheme } from '@/app/theme/themes';
import type { Identity } from '@/data/learner/learner';
import { useCover } from '@/data/views/bookCovers';
import { Picture } from '@/platform/picture';
import {
  IDENTITY_META,
  RECOMMENDATION_RESOURCE_TYPES,
  type RecommendationResourceType,
  RESOURCE_TYPE_KEYS,
} from '../shared/recommendations';
import { useHomeColors } from './homeColors';
import { type HomeFrame, recommendationSizes, type RecommendationSizes } from './homeLayout';
import { homeStyles } from './homeStyles';
import type { Recommendations } from './lastPage';
import { type Recommendation, recommendationSubtitle } from './recommendationRules';
import type { PanelState } from './useRecommendationPanel';

/** What can be seen without opening the list. */
const SHOWN_AT_FIRST = 2;

type RecommendationPanelProps = {
  frame: HomeFrame;
  /**
   * Used only for the wording of the subtitle; it doesn't filter the books here.
   */
  identity: Identity;
  panel: PanelState;
  /** Null while nobody knows them. */
  recommendations: Recommendations | null;
  /**
   * Gets the whole recommendation, not just its id.
   */
  onOpen: (book: Recommendation) => void;
  /** There when the catalogues could not be had. */
  onRetry?: () => void;
};

/** Books that suit the learner's stage. */
export const RecommendationPanel = memo(function RecommendationPanel(props: RecommendationPanelProps) {
  const { frame, identity, panel, recommendations, onOpen, onRetry } = props;
  const sizes = useMemo(() => recommendationSizes(frame), [frame]);
  // An empty list stands in while there are no recommendations, so the header still draws, with a
  // count of 0.
  const books = recommendations?.[panel.type] ?? [];
  // Five books give two in view and three behind the toggle. With two or fewer, `more` is empty
  // and neither the hidden rows nor the toggle is made.
  const [shown, more] = [books.slice(0, SHOWN_AT_FIRST), books.slice(SHOWN_AT_FIRST)];
  // A `panel.blockHeight` of 0 means not measured yet, so the estimate for that many rows is used.
  // This needs `||`: with `??` the 0 would be kept and the rows would open to no height.
  const blockHeight = panel.blockHeight || sizes.blockHeight(more.length);
  // The hidden rows add to the minimum height only while the panel is expanded. The last argument
  // tells whether there is a toggle to leave room for.
  const minHeight = sizes.panelHeight(shown.length, panel.isExpanded ? blockHeight : 0, more.length > 0);
  // Shared by the cards in view and the hidden ones, so that both look and act alike.
  const row = { sizes, onOpen };
  // What follows the list depends on two props. With recommendations there is nothing more, even
  // if the chosen type has no books and even if `onRetry` is given. Without them, `onRetry`
  // decides: present, it brings up the failure notice; absent, the loading sign.
  return (
    <View style={[homeStyles.newRecommendationPanel, { minHeight }]}>
      <Header {...{ sizes, identity, panel }} count={books.length} />
      <View style={homeStyles.newRecommendationList}>
        {shown.map((book) => (
          <Card key={book.bookId} book={book} {...row} />
        ))}
      </View>
      {more.length ? (
        <>
          <HiddenRows panel={panel} sizes={sizes} height={blockHeight}>
            {more.map((book) => (
              <Card key={book.bookId} book={book} {...row} isHidden={!panel.isExpanded} />
            ))}
          </HiddenRows>
          <Toggle panel={panel} sizes={sizes} />
        </>
      ) : null}
      {recommendations ? null : onRetry ? (
        <Failure sizes={sizes} onRetry={onRetry} />
      ) : (
        <Loading text="" style={homeStyles.failure} />
      )}
    </View>
  );
});

// ---- The head

const typeIcons: Record<RecommendationResourceType, IconName> = { books: 'bookshelf', words: 'format-letter-case' };

/**
 * `count` covers all books of the chosen type, including those behind the toggle.
 */
type HeaderProps = { sizes: RecommendationSizes; identity: Identity; panel: PanelState; count: number };

function Header({ sizes, identity, panel, count }: HeaderProps) {
  const { dark } = useAppTheme();
  const colors = useHomeColors();
  // The tabs are made from RESOURCE_TYPE_KEYS, so a new type also needs an entry in `typeIcons`
  // and in RECOMMENDATION_RESOURCE_TYPES.
  return (
    <View style={homeStyles.newRecommendationPanelHeader}>
      <View style={homeStyles.newRecommendationPanelTitleWrap}>
        <Label role="heading" style={[homeStyles.newHomeSectionTitle, sizes.title, { color: colors.title }]}>
          为您推荐
        </Label>
        <Label numberOfLines={2} style={[sizes.small, { color: colors.muted }]}>
          {recommendationSubtitle(IDENTITY_META[identity].label, panel.type, count)}
        </Label>
      </View>
      <View
        role="tablist"
        aria-label="推荐类型"
        style={[homeStyles.newRecommendationTypeTabs, { backgroundColor: dark ? '#1B1D25' : '#EAE7F5' }]}
      >
        {RESOURCE_TYPE_KEYS.map((type) => (
          <TypeTab key={type} type={type} sizes={sizes} panel={panel} />
        ))}
      </View>
    </View>
  );
}

type TypeTabProps = { type: RecommendationResourceType; sizes: RecommendationSizes; panel: PanelState };

function TypeTab({ type, sizes, panel }: TypeTabProps) {
  const { dark } = useAppTheme();
  const { muted } = useHomeColors();
  const { label, accent } = RECOMMENDATION_RESOURCE_TYPES[type];
  const isActive = type === panel.type;
  // The theme matters only for the active tab: light violet in the dark theme, the type's own
  // accent in the light one. An inactive tab is muted in both. The icon and the text share the
  // result.
  const color = isActive ? (dark ? '#C4B5FD' : accent) : muted;
  // Pressing the active tab calls `select` as well, so `select` has to cope with the type that is
  // already chosen.
  return (
    <Pressable
      role="tab"
      aria-label={`切换为${label}推荐`}
      aria-selected={isActive}
      hitSlop={{ top: 8, bottom: 8 }}
      onPress={() => panel.select(type)}
      style={({ pressed }) => [
        homeStyles.newRecommendationTypeTab,
        isActive && { backgroundColor: dark ? '#343947' : '#FFFFFF' },
        pressed && homeStyles.newHomePressed,
      ]}
    >
      <Icon name={typeIcons[type]} size={sizes.tabIcon} color={color} />
      <Label style={[homeStyles.newRecommendationTypeTabText, sizes.small, { color }]}>{label}</Label>
    </Pressable>
  );
}

// ---- The books

type CardProps = {
  book: Recommendation;
  sizes: RecommendationSizes;
  onOpen: (book: Recommendation) => void;
  /**
   * Set on cards behind the toggle while the list is closed.
   */
  isHidden?: boolean;
};

function Card({ book, sizes, onOpen, isHidden = false }: CardProps) {
  const { dark } = useAppTheme();
  const colors = useHomeColors();
  // Hidden cards can stay mounted at no height, so they are taken out of the focus order;
  // otherwise a keyboard could land on a card that nobody sees.
  return (
    <Pressable
      role="button"
      aria-label={`打开书库详情 ${book.title}`}
      focusable={!isHidden}
      onPress={() => onOpen(book)}
      style={({ pressed }) => [
        homeStyles.newRecommendationCard,
        sizes.card,
        { backgroundColor: colors.panelBg },
        pressed && homeStyles.newHomePressed,
      ]}
    >
      <RecommendationPreviewCover book={book} style={sizes.cover} />
      <View style={homeStyles.newRecommendationCopy}>
        <Label numberOfLines={1} style={[homeStyles.newRecommendationTitle, sizes.cardTitle, { color: colors.title }]}>
          {book.title}
        </Label>
        <View style={[homeStyles.newRecommendationMetaPill, { backgroundColor: dark ? '#2B2841' : '#F1EDFD' }]}>
          <Label
            numberOfLines={1}
            style={[homeStyles.newRecommendationMeta, sizes.pill, { color: dark ? '#C4B5FD' : '#6D28D9' }]}
          >
            {book.place}
          </Label>
        </View>
        <Label numberOfLines={2} style={[sizes.small, { color: colors.muted }]}>
          {book.reason}
        </Label>
      </View>
    </Pressable>
  );
}

type CoverProps = { book: Recommendation; style: StyleProp<ViewStyle> };

function RecommendationPreviewCover({ book, style }: CoverProps) {
  const { picture } = useCover(book.cover);
  // The size sits on the wrapper, so the row keeps its shape whether the cover or the placeholder
  // is inside. `contain` shows the whole cover, whatever its proportions.
  return (
    <View style={[homeStyles.newRecommendationCoverWrap, style]}>
      {picture ? <Picture {...picture} fit="contain" /> : <View style={homeStyles.newRecommendationCoverPlaceholder} />}
    </View>
  );
}

// ---- The rest of the list

type HiddenRowsProps = {
  panel: PanelState;
  sizes: RecommendationSizes;
  /**
   * The full open height, measured or estimated; the animation runs from 0 up to it.
   */
  height: number;
  children: React.ReactNode;
};

/** Made when they first open: the page is quicker without them, and their height is reckoned until it is measured. */
function HiddenRows({ panel: { progress, isExpanded, measure }, sizes, height, children }: HiddenRowsProps) {
  // The hook is called before the early return, and no other hook may be added after it, since the
  // number of hooks would then differ between renders.
  if (!useLast(isExpanded)) return null;
  // Maps the shared progress onto any range. Halfway open, with a height of 240, the outer view is
  // 120 high and the inner one sits 3 above its place. Height is a layout property, which the
  // native driver of Animated doesn't handle, so `progress` has to be run without that driver.
  const along = (from: number, to: number) => progress.interpolate({ inputRange: [0, 1], outputRange: [from, to] });
  // Two views are needed because the outer one has the animated height. The measurement is taken
  // from the inner one, whose layout the shift doesn't change; measuring the outer one would
  // report half-open heights as the full height. `aria-hidden` keeps the closed rows from screen
  // readers.
  return (
    <Animated.View
      aria-hidden={!isExpanded}
      style={[homeStyles.newRecommendationAnimatedRows, { height: along(0, height), opacity: progress }]}
    >
      <Animated.View
        onLayout={({ nativeEvent }) => measure(nativeEvent.layout.height)}
        style={[homeStyles.newRecommendationExtraRows, sizes.block, { transform: [{ translateY: along(-6, 0) }] }]}
      >
        {children}
      </Animated.View>
    </Animated.View>
  );
}

function Toggle({ panel, sizes }: { panel: PanelState; sizes: RecommendationSizes }) {
  const { dark, colors: theme } = useAppTheme();
  const color = dark ? '#C4B5FD' : theme.primary;
  // Half a turn makes the downward arrow point up when the list is open. It follows the progress,
  // while the wording changes at once with `isExpanded`.
  const rotate = panel.progress.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '180deg'] });
  // `aria-expanded` tells the state and the label tells what a press will do, so both have to
  // follow `isExpanded`.
  return (
    <Pressable
      role="button"
      aria-label={panel.isExpanded ? '收起推荐书籍' : '展开全部推荐书籍'}
      aria-expanded={panel.isExpanded}
      hitSlop={5}
      onPress={panel.toggle}
      style={({ pressed }) => [
        homeStyles.newRecommendationToggle,
        { backgroundColor: dark ? '#2B2841' : '#EDE9FE' },
        pressed && homeStyles.newHomePressed,
      ]}
    >
      <Label style={[homeStyles.newRecommendationToggleText, { color }]}>{panel.isExpanded ? '收起' : '展开'}</Label>
      <Animated.View style={{ transform: [{ rotate }] }}>
        <Icon name="chevron-down" size={sizes.chevron} color={color} />
      </Animated.View>
    </Pressable>
  );
}

/**
 * Shown only when there are no recommendations and a retry is on offer, which is why `onRetry` is
 * required here though optional on the panel.
 */
function Failure({ sizes, onRetry }: { sizes: RecommendationSizes; onRetry: () => void }) {
  const { colors: theme } = useAppTheme();
  const colors = useHomeColors();
  // The `alert` role lets a screen reader announce the notice when it appears. The retry button
  // borrows the toggle's shape, so a change to that style shows in both places.
  return (
    <View role="alert" style={[homeStyles.failure, { backgroundColor: colors.panelBg }]}>
      <Icon name="wifi-off" size={28} color={colors.muted} />
      <Label style={[sizes.small, { color: colors.muted }]}>推荐书籍没有取到，请检查网络后重试</Label>
      <Pressable
        role="button"
        onPress={onRetry}
        style={({ pressed }) => [
          homeStyles.newRecommendationToggle,
          { backgroundColor: theme.primary },
          pressed && homeStyles.newHomePressed,
        ]}
      >
        <Label style={[homeStyles.newRecommendationToggleText, { color: theme.onPrimary }]}>重试</Label>
      </Pressable>
    </View>
  );
}
