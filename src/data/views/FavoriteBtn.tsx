// Not used yet (see knip.config.ts): a favourite button for any word or sentence.

import { useState } from 'react';
import { Animated, Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { useAppTheme } from '@/app/theme/themes';
import { type FavoriteCandidate, packNameOf } from '@/data/books/favoriteRules';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { useNativeDriver } from '@/platform/animation';
import { Label } from '@/app/components/Label';
import { Spinner } from '@/app/components/Spinner';
import { whenPressed } from '@/app/components/whenPressed';

const SIZES = {
  small: { icon: 18, label: 12 },
  medium: { icon: 22, label: 14 },
  large: { icon: 28, label: 16 },
};

type FavoriteBtnProps = {
  item: FavoriteCandidate | null | undefined;
  /** Without an id, a tap adds to the default book, or removes the favourite. */
  bookId?: string;
  showLabel?: boolean;
  size?: keyof typeof SIZES;
  onToggle?: (result: boolean) => void;
  style?: StyleProp<ViewStyle>;
};

/**
 * A heart button that takes its state from the favourites store, so it also changes when the item
 * is added or removed elsewhere. It draws nothing without an item.
 */
export function FavoriteBtn({ item, bookId, showLabel = true, size = 'medium', onToggle, style }: FavoriteBtnProps) {
  const { btn } = useAppTheme().custom.favoriteLegacy;
  // The item is looked up by the first of english, word and id that isn't empty. The hooks stand
  // before the return for a missing item, since React needs the same hooks at each render; hence
  // the optional chaining.
  const isFavorite = useFavoriteBooksStore((store) => store.isFavorite(item?.english || item?.word || item?.id));
  const [isBusy, setIsBusy] = useState(false);
  // Held in state, so that one animated value lasts as long as the button. A new one at each
  // render would lose a running pulse.
  const [scale] = useState(() => new Animated.Value(1));
  if (!item) return null;

  // The busy state disables the button and shows a spinner until the store call has settled, so
  // further taps don't start a second change meanwhile.
  const toggle = async () => {
    setIsBusy(true);
    pulse(scale);
    // The actions are read at the tap, without a subscription, as drawing doesn't depend on them.
    const { addToBook, toggleFavorite } = useFavoriteBooksStore.getState();
    // Both actions take these arguments in this order; addToBook has the book's id before them.
    // The tuple type is what lets them be spread into the calls.
    const place = [packNameOf(item), item.courseId || '', item] as const;
    try {
      // The caller hears the result only once the store call has finished. If that call fails,
      // onToggle isn't called and the error is logged.
      onToggle?.(await (bookId ? addToBook(bookId, ...place) : toggleFavorite(...place)));
    } catch (error) {
      console.error('收藏操作失败:', error);
    } finally {
      setIsBusy(false);
    }
  };

  const { icon, label } = SIZES[size] ?? SIZES.medium;
  const color = isFavorite ? btn.activeIcon : btn.inactiveIcon;
  return (
    <Pressable
      role="button"
      aria-label={isFavorite ? '已收藏' : '收藏'}
      aria-busy={isBusy}
      disabled={isBusy}
      onPress={toggle}
      hitSlop={8}
      style={whenPressed([styles.button, { backgroundColor: isFavorite ? btn.activeBg : btn.inactiveBg }, style])}
    >
      {isBusy ? (
        <Spinner size={icon} color={color} />
      ) : (
        <Animated.View style={{ transform: [{ scale }] }}>
          <Icon name={isFavorite ? 'heart' : 'heart-outline'} size={icon} color={color} />
        </Animated.View>
      )}
      {showLabel ? (
        <Label style={{ fontSize: label, color: isFavorite ? btn.activeText : btn.inactiveText }}>
          {isFavorite ? '已收藏' : '收藏'}
        </Label>
      ) : null}
    </Pressable>
  );
}

/**
 * Grows to 1.3 and returns to 1, at 150 ms each way, so 300 ms in all.
 */
function pulse(scale: Animated.Value): void {
  const to = (toValue: number) => Animated.timing(scale, { toValue, duration: 150, useNativeDriver });
  Animated.sequence([to(1.3), to(1)]).start();
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 999,
  },
});
