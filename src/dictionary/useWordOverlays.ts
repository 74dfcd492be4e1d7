import { useState } from 'react';
import type { FavoriteCandidate } from '@/data/books/favoriteRules';
import { cardWordOf } from './cleanWord';
import type { TappedWord } from './popup/popupWord';

type Open = {
  /** The popup's word. */
  tapped: TappedWord | null;
  /** The word card's word. */
  cardWord: string;
  /** What the sheet of favourite books files, above the popup. */
  favorite: FavoriteCandidate | null;
};

const CLOSED: Open = { tapped: null, cardWord: '', favorite: null };

/**
 * What opens over a page whose words can be tapped: the popup, from there the word card or the sheet of favourite books.
 * `WordOverlays` draws it.
 */
export function useWordOverlays() {
  const [open, setOpen] = useState(CLOSED);
  return {
    ...open,
    isOpen: open !== CLOSED,
    openPopup: (tapped: TappedWord) => setOpen({ ...CLOSED, tapped }),
    /** The card takes the popup's place. */
    openCard: (word: string) => setOpen({ ...CLOSED, cardWord: cardWordOf(word) }),
    openFavorites: (favorite: FavoriteCandidate) => setOpen((now) => ({ ...now, favorite })),
    /** Called once the sheet has slid away: the card may be open by then. */
    closeFavorites: () => setOpen((now) => (now.tapped || now.cardWord ? { ...now, favorite: null } : CLOSED)),
    close: () => setOpen(CLOSED),
  };
}
