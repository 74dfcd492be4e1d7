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

/** The popup, word card and favourites over a page, which `WordOverlays` draws. */
export function useWordOverlays() {
  const [open, setOpen] = useState(CLOSED);
  return {
    ...open,
    isOpen: open !== CLOSED,
    openPopup: (tapped: TappedWord) => setOpen({ ...CLOSED, tapped }),
    openCard: (word: string) => setOpen({ ...CLOSED, cardWord: cardWordOf(word) }),
    openFavorites: (favorite: FavoriteCandidate) => setOpen((now) => ({ ...now, favorite })),
    /** A word card that was opened meanwhile stays open. */
    closeFavorites: () => setOpen((now) => (now.tapped || now.cardWord ? { ...now, favorite: null } : CLOSED)),
    close: () => setOpen(CLOSED),
  };
}
