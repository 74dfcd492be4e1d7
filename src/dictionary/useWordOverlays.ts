import { useState } from 'react';
import type { FavoriteCandidate } from '@/data/books/favoriteRules';
import { cardWordOf } from './cleanWord';
import type { TappedWord } from './popup/popupWord';

type Open = {
  /** The word whose popup is open. */
  tapped: TappedWord | null;
  /** The word whose card is open. */
  cardWord: string;
  /** The word that the learner is adding to a book of favourites. */
  favorite: FavoriteCandidate | null;
};

const CLOSED: Open = { tapped: null, cardWord: '', favorite: null };

/**
 * What is open over a page with words that can be tapped: a popup, and from there a word card or the choice of a
 * favourite book. Render `WordOverlays` to show them.
 */
export function useWordOverlays() {
  const [open, setOpen] = useState(CLOSED);
  return {
    ...open,
    isOpen: open !== CLOSED,
    openPopup: (tapped: TappedWord) => setOpen({ ...CLOSED, tapped }),
    /** Closes the popup and opens the word card. */
    openCard: (word: string) => setOpen({ ...CLOSED, cardWord: cardWordOf(word) }),
    openFavorites: (favorite: FavoriteCandidate) => setOpen((now) => ({ ...now, favorite })),
    /** Called when the favourites panel has closed. A word card that the learner has opened meanwhile stays open. */
    closeFavorites: () => setOpen((now) => (now.tapped || now.cardWord ? { ...now, favorite: null } : CLOSED)),
    close: () => setOpen(CLOSED),
  };
}
