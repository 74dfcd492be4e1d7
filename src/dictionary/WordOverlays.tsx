/*
 * Draws the overlays that a word can open, without state of its own: `words` says which word each
 * of them shows, and their callbacks go back to it. The popup and the card share one `close`,
 * while the favorites selector has its own.
 */
import { FavoriteBookSelector } from '@/data/views/favoriteSelector/FavoriteBookSelector';
import WordDetailCard from './card/WordDetailCard';
import { WordDetailModal, type WordDetailModalProps } from './popup/WordDetailModal';
import type { useWordOverlays } from './useWordOverlays';

type WordOverlaysProps = Pick<WordDetailModalProps, 'isDark'> & {
  words: ReturnType<typeof useWordOverlays>;
};

/**
 * The card is mounted only while it has a word; the other two stay mounted and are switched by
 * `visible`.
 */
export function WordOverlays({ words, ...popup }: WordOverlaysProps) {
  return (
    <>
      <WordDetailModal
        visible={words.tapped !== null}
        data={words.tapped}
        onClose={words.close}
        onOpenDetail={words.openCard}
        onOpenFavoriteSelector={words.openFavorites}
        {...popup}
      />
      {words.cardWord ? <WordDetailCard word={words.cardWord} onClose={words.close} /> : null}
      <FavoriteBookSelector visible={words.favorite !== null} item={words.favorite} onClose={words.closeFavorites} />
    </>
  );
}
