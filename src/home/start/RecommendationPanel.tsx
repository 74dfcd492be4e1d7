/*
 * Shows the recommended books of one resource type, with tabs to switch type and a fold for the
 * longer lists. The selected tab and the fold live in the PanelState that HomeScreen gets from
 * useRecommendationPanel; tabs and toggle only call its select and toggle. The books come from the
 * recommendations object under the key of the selected type, so switching tabs needs no new
 * download. Below the cards stands either a failure notice with retry, a loading sign or nothing,
 * depending on recommendations and onRetry.
 */
import { memo } from 'react';
import { Pressable, View } from 'react-native';
import { Collapsible } from '@/app/components/Collapsible';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { LoadFailure } from '@/app/components/LoadFailure';
import { Loading } from '@/app/components/Loading';
import { routeTable } from '@/app/routeTable';
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import type { Identity } from '@/data/learner/learner';
import { useCover } from '@/data/views/bookCovers';
import { Picture } from '@/platform/picture';
import {
  IDENTITY_META,
  RECOMMENDATION_RESOURCE_TYPES,
  type RecommendationResourceType,
  RESOURCE_TYPE_KEYS,
} from '../shared/recommendations';
import { useHomeColors } from './colors';
import { homeStyles } from './homeStyles';
import type { Recommendations } from './lastPage';
import { type Recommendation, recommendationSubtitle } from './recommendationRules';
import type { PanelState } from './useRecommendationPanel';

/**
 * Books beyond this number go into the fold. Of five books two are shown and three are folded;
 * with two or fewer there is neither fold nor toggle.
 */
const SHOWN_AT_FIRST = 2;

type RecommendationPanelProps = {
  /**
   * Serves here only for the label in the subtitle. The books for this identity are chosen before
   * they arrive as recommendations.
   */
  identity: Identity;
  panel: PanelState;
  /** Null while the recommended books load, and after a failure. */
  recommendations: Recommendations | null;
  /**
   * Should keep its identity between renders, as HomeScreen's useCallback ensures, because memo
   * compares props by reference and a new function would make the panel render again.
   */
  onOpen: (book: Recommendation) => void;
  /** Given only after loading has failed. */
  onRetry?: () => void;
  /**
   * Typed as unknown because anything can be thrown. It is read only in the failure notice, where
   * getUserFriendlyErrorMessage gets a general text as well.
   */
  loadError: unknown;
};

/** Books recommended to the learner's kind (学习身份), with tabs for textbooks and word books. */
export const RecommendationPanel = memo(function RecommendationPanel(props: RecommendationPanelProps) {
  // recommendations decides first and onRetry second: with books present no notice appears, even
  // if onRetry is given. Without books, onRetry means failure and its absence means loading.
  const { identity, panel, recommendations, onOpen, onRetry, loadError } = props;
  const { panelBg } = useHomeColors();
  // While recommendations is null the list is empty, so tabs and heading are already usable above
  // the loading sign.
  const books = recommendations?.[panel.type] ?? [];
  // slice copes with short lists: one book gives one shown and an empty rest, and the empty rest
  // hides the toggle.
  const [shown, more] = [books.slice(0, SHOWN_AT_FIRST), books.slice(SHOWN_AT_FIRST)];
  return (
    <View>
      <Header identity={identity} panel={panel} count={recommendations && books.length} />
      <View style={homeStyles.newRecommendationList}>
        {shown.map((book) => (
          <Card key={book.bookId} book={book} onOpen={onOpen} />
        ))}
      </View>
      {more.length ? (
        <>
          <Collapsible isOpen={panel.isExpanded}>
            <View style={[homeStyles.newRecommendationList, homeStyles.newRecommendationExtraRows]}>
              {more.map((book) => (
                <Card key={book.bookId} book={book} onOpen={onOpen} />
              ))}
            </View>
          </Collapsible>
          <Toggle panel={panel} />
        </>
      ) : null}
      {recommendations ? null : onRetry ? (
        <LoadFailure
          isPart
          title="推荐书籍没有取到"
          description={getUserFriendlyErrorMessage(loadError, '请稍后重试')}
          onRetry={onRetry}
          style={[homeStyles.failure, { backgroundColor: panelBg }]}
        />
      ) : (
        <Loading text="" style={homeStyles.failure} />
      )}
    </View>
  );
});

// ---- Title and tabs

type HeaderProps = { identity: Identity; panel: PanelState; count: number | null };

/**
 * count is null until recommendations exist, because `recommendations && books.length` passes the
 * null through. A loaded but empty list gives 0, so the subtitle rules can tell "not known yet"
 * from "none".
 */
function Header({ identity, panel, count }: HeaderProps) {
  const colors = useHomeColors();
  return (
    <>
      <View style={homeStyles.sectionHead}>
        <Label role="heading" style={[homeStyles.sectionTitle, { color: colors.title }]}>
          {routeTable.RecommendedBooks.title}
        </Label>
        <Label numberOfLines={2} style={[homeStyles.small, { color: colors.muted }]}>
          {recommendationSubtitle(IDENTITY_META[identity].label, panel.type, count)}
        </Label>
      </View>
      <View
        role="tablist"
        aria-label="推荐类型"
        style={[homeStyles.newRecommendationTypeTabs, { backgroundColor: colors.tabsBg }]}
      >
        {RESOURCE_TYPE_KEYS.map((type) => (
          <TypeTab key={type} type={type} panel={panel} />
        ))}
      </View>
    </>
  );
}

/**
 * Label and icon come from the shared table, so a new resource type needs an entry there and in
 * RESOURCE_TYPE_KEYS rather than a change here.
 */
function TypeTab({ type, panel }: { type: RecommendationResourceType; panel: PanelState }) {
  const { muted, accent, selectedTabBg } = useHomeColors();
  const { label, icon } = RECOMMENDATION_RESOURCE_TYPES[type];
  // Derived from the shared panel state instead of being stored in the tab, so two tabs cannot be
  // selected at once.
  const isActive = type === panel.type;
  const color = isActive ? accent : muted;
  // The touch area grows by 6 above and below only, so it does not widen towards a tab beside it.
  return (
    <Pressable
      role="tab"
      aria-label={`切换为${label}推荐`}
      aria-selected={isActive}
      hitSlop={{ top: 6, bottom: 6 }}
      onPress={() => panel.select(type)}
      style={({ pressed }) => [
        homeStyles.newRecommendationTypeTab,
        isActive && { backgroundColor: selectedTabBg },
        pressed && homeStyles.newHomePressed,
      ]}
    >
      <Icon name={icon} size={18} color={color} />
      <Label style={[homeStyles.newRecommendationTypeTabText, { color }]}>{label}</Label>
    </Pressable>
  );
}

// ---- A recommended book

type CardProps = { book: Recommendation; onOpen: (book: Recommendation) => void };

/**
 * The whole card is one button and hands the complete book to onOpen, since HomeScreen needs the
 * object to work out the navigation target. Title and place are cut to one line and the reason to
 * two, which limits how tall long texts can make a card.
 */
function Card({ book, onOpen }: CardProps) {
  const colors = useHomeColors();
  return (
    <Pressable
      role="button"
      aria-label={`打开书库详情 ${book.title}`}
      onPress={() => onOpen(book)}
      style={({ pressed }) => [
        homeStyles.card,
        homeStyles.newRecommendationCard,
        { backgroundColor: colors.panelBg, borderColor: colors.border },
        pressed && homeStyles.newHomePressed,
      ]}
    >
      <RecommendationPreviewCover book={book} />
      <View style={homeStyles.newRecommendationCopy}>
        <Label numberOfLines={1} style={[homeStyles.newRecommendationTitle, { color: colors.title }]}>
          {book.title}
        </Label>
        <View style={[homeStyles.newRecommendationMetaPill, { backgroundColor: colors.accentBg }]}>
          <Label numberOfLines={1} style={[homeStyles.tiny, { color: colors.accent }]}>
            {book.place}
          </Label>
        </View>
        <Label numberOfLines={2} style={[homeStyles.small, { color: colors.muted }]}>
          {book.reason}
        </Label>
      </View>
    </Pressable>
  );
}

function RecommendationPreviewCover({ book }: { book: Recommendation }) {
  // Without a picture a tinted block is drawn inside the same wrapper, so the card has a cover
  // area either way.
  const { picture } = useCover(book.cover);
  const { accentBg } = useHomeColors();
  return (
    <View style={homeStyles.newRecommendationCoverWrap}>
      {picture ? (
        <Picture {...picture} fit="cover" />
      ) : (
        <View style={[homeStyles.newRecommendationCoverPlaceholder, { backgroundColor: accentBg }]} />
      )}
    </View>
  );
}

// ---- The button that unfolds the rest of the books

function Toggle({ panel }: { panel: PanelState }) {
  // One flag, panel.isExpanded, drives the spoken label, the text, the chevron and the Collapsible
  // above, which keeps them in step. The toggle holds no state itself.
  const { accent, accentBg } = useHomeColors();
  return (
    <Pressable
      role="button"
      aria-label={panel.isExpanded ? '收起推荐书籍' : '展开全部推荐书籍'}
      aria-expanded={panel.isExpanded}
      hitSlop={5}
      onPress={panel.toggle}
      style={({ pressed }) => [
        homeStyles.newRecommendationToggle,
        { backgroundColor: accentBg },
        pressed && homeStyles.newHomePressed,
      ]}
    >
      <Label style={[homeStyles.newRecommendationToggleText, { color: accent }]}>
        {panel.isExpanded ? '收起' : '展开'}
      </Label>
      <Icon name={panel.isExpanded ? 'chevron-up' : 'chevron-down'} size={18} color={accent} />
    </Pressable>
  );
}
