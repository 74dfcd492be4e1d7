/*
 * Draws the overlays for a word from one state object that the caller gets from useWordOverlays.
 * It keeps no state of its own: the fields of that object decide what is shown, and each button or
 * close event goes back to one of its handlers, which leads to the next render. The modal and the
 * card share one close handler, while the favorites selector has its own, so closing the selector
 * doesn't call the handler of the other two. The theme and the accent reach the modal only.
 */
import { FavoriteBookSelector } from '@/data/views/favoriteSelector/FavoriteBookSelector';
import type { Accent } from './addresses';
import WordDetailCard from './card/WordDetailCard';
import { WordDetailModal } from './popup/WordDetailModal';
import type { useWordOverlays } from './useWordOverlays';

/**
 * The type is taken from the hook's return value, so a field added to or renamed in the hook shows
 * up here at compile time. The hook is imported as a type only: the caller has to run it and pass
 * the result in.
 */
type WordOverlaysProps = { words: ReturnType<typeof useWordOverlays>; isDark?: boolean; pronunciation?: Accent };

export function WordOverlays({ words, isDark, pronunciation }: WordOverlaysProps) {
  // The modal and the selector stay mounted and are switched by visible, whereas the card exists
  // only while cardWord is truthy, so any state inside the card is dropped when it closes. The two
  // visible tests compare with null exactly: a closed state must be null, because undefined would
  // count as open.
  return (
    <>
      <WordDetailModal
        visible={words.tapped !== null}
        data={words.tapped}
        onClose={words.close}
        onOpenDetail={words.openCard}
        onOpenFavoriteSelector={words.openFavorites}
        isDark={isDark}
        pronunciation={pronunciation}
      />
      {words.cardWord ? <WordDetailCard word={words.cardWord} onClose={words.close} /> : null}
      <FavoriteBookSelector visible={words.favorite !== null} item={words.favorite} onClose={words.closeFavorites} />
    </>
  );
}
