/*
 * Shows the dictionary page, which is either its home view with search, recent words and
 * recommendations, or the detail of one word. `useWordLookup` holds that choice: a `detail` that
 * isn't null replaces the home view, and `close` leads back. The page connects the hooks for
 * recent words, recommendations and favourites with the two views, and owns the player for the
 * detail's recordings.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { isMobileWidth } from '@/app/screen/screen';
import { useBackLayer } from '@/app/screen/useBackLayer';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { createPlayer } from '@/sound/player';
import { WordLookupDetail } from './detail/WordLookupDetail';
import { WordLookupHome } from './home/WordLookupHome';
import { createWordLookupStyles } from './styles';
import { favoriteKeysOf, useFavoriteToggle } from './useFavoriteToggle';
import { usePicks } from './usePicks';
import { useRecentWords } from './useRecentWords';
import { useWordLookup } from './useWordLookup';

const WIDE_DETAIL = 1100;

export function WordLookupPage() {
  const styles = useStyles();
  const recent = useRecentWords();
  const { picks, isLoading, refresh } = usePicks();
  const lookup = useWordLookup(recent);
  const { detail } = lookup;
  const favorite = useFavoriteToggle(detail);
  // Subscribing to the list renders the page again when it changes, which `getState` below
  // wouldn't do by itself.
  const favoriteBooks = useFavoriteBooksStore((store) => store.favoriteBooks);
  const play = useAudio();

  const isFocused = useIsFocused();
  // As an effect event it calls the latest `close` without being a dependency, so the effect runs
  // when the focus changes and not on each render. An open word is thus closed when the learner
  // goes to another screen.
  const leave = useEffectEvent(() => lookup.close());
  useEffect(() => {
    if (!isFocused) leave();
  }, [isFocused]);
  useBackLayer(detail !== null, lookup.close);

  if (detail) {
    return (
      <WordLookupDetail
        detail={detail}
        isFavorite={favorite.isFavorite}
        isSavingFavorite={favorite.isSaving}
        pendingFavoriteItem={favorite.pendingItem}
        onBack={lookup.close}
        onCloseFavoriteSelector={favorite.closeSelector}
        onPlayAudio={play}
        onToggleFavorite={favorite.toggle}
        styles={styles}
      />
    );
  }
  // Not a hook, so it may stand after the early return; calls of hooks belong above it.
  const { isFavorite } = useFavoriteBooksStore.getState();
  return (
    <WordLookupHome
      given={lookup.given}
      lookupStatus={lookup.status}
      lookupMessage={lookup.message}
      recentWords={recent.words}
      recommendations={picks}
      isLoadingRecommendations={isLoading}
      isRecommendationFavorite={(item) => favoriteBooks.length > 0 && favoriteKeysOf(item).some(isFavorite)}
      onSearch={lookup.search}
      onClearRecent={recent.clear}
      onDeleteRecentWords={recent.remove}
      onRefreshRecommendations={refresh}
      onSelectRecommendation={lookup.openPick}
      styles={styles}
    />
  );
}

/**
 * Depends on the two comparisons instead of the width itself: going from 1200 to 1150 points keeps
 * the same styles, and only crossing a limit builds new ones.
 */
function useStyles() {
  const theme = useAppTheme();
  const { width } = useWindow();
  const isMobile = isMobileWidth(width);
  const isNarrowDetail = width < WIDE_DETAIL;
  return useMemo(() => createWordLookupStyles(theme, { isMobile, isNarrowDetail }), [theme, isMobile, isNarrowDetail]);
}

/**
 * The player is created once, stays while the learner moves between home and detail, and is
 * released when the page unmounts. A null address, for a word without a recording, plays nothing.
 */
function useAudio(): (address: string | null) => void {
  const [player] = useState(createPlayer);
  useEffect(() => () => player.release(), [player]);
  return (address) => {
    if (address) void player.play({ spans: [{ address }] });
  };
}
