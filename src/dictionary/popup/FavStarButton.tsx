/*
 * Shows a star that tells whether a word is in the favourite books, and changes that when pressed.
 * The answer comes from the favourites store. A filled star removes the word directly, while an
 * empty one only hands a candidate to the parent, which has to do the adding.
 */
import { Pressable, StyleSheet } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { whenPressed } from '@/app/components/whenPressed';
import type { FavoriteCandidate } from '@/data/books/favoriteRules';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { SENTENCE_VIEW_ACCENTS } from '@/text/colors';
import { STAR_BUTTON } from '../colors';

type FavStarButtonProps = {
  word: string;
  meaning: string;
  /**
   * Without this handler, pressing an empty star does nothing.
   */
  onOpenSelector?: (item: FavoriteCandidate) => void;
};

/** Removes a word from the favourite books, or asks to which book it should be added. */
export function FavStarButton({ word, meaning, onOpenSelector }: FavStarButtonProps) {
  // Reads the answer through a subscription, so the star also changes when the word is added or
  // removed elsewhere.
  const isFavorite = useFavoriteBooksStore((store) => store.isFavorite(word));
  const press = () => {
    // The action is taken from the store at the moment of the press, without a subscription.
    if (isFavorite) void useFavoriteBooksStore.getState().removeFavorite(word);
    else onOpenSelector?.({ word, english: word, chinese: meaning });
  };
  return (
    <Pressable
      role="button"
      aria-label={isFavorite ? '取消收藏' : '收藏'}
      onPress={press}
      style={whenPressed([styles.button, isFavorite && styles.active])}
    >
      <Icon
        name={isFavorite ? 'star' : 'star-outline'}
        size={22}
        color={isFavorite ? SENTENCE_VIEW_ACCENTS.favIconActive : SENTENCE_VIEW_ACCENTS.favIconIdle}
      />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 14,
    borderColor: STAR_BUTTON.edge,
    backgroundColor: STAR_BUTTON.ground,
  },
  active: {
    backgroundColor: SENTENCE_VIEW_ACCENTS.favActiveBg,
    borderColor: SENTENCE_VIEW_ACCENTS.favActiveBorder,
  },
});
