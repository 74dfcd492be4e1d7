/*
 * Gives views the mastered and favourite flags of the current item, and the two handlers that
 * change them. Both marks depend on markKeyOf: when it yields a key for the item at the host's
 * place, the sentence is marked, otherwise the word itself. The flags come from store
 * subscriptions and follow each render, while the handlers ask the lesson machine for the current
 * item at the moment of the press.
 */
import { showToast } from '@/app/components/notify';
import { showAlert } from '@/platform/alert';
import { isLatePress } from '@/platform/latePresses';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { isMarked, masteredNames } from '@/data/books/masteredRules';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { firstNonEmpty, type JsonRecord, toText } from '@/app/values/values';
import { STILL_FAVORITE, toggleMastered } from '@/study/markMastered';
import { currentItem } from '../engine/answering';
import { type Item, markKeyOf } from '@/study/content/items';
import { useLesson, useLessonMachine } from './lessonContext';
import { type LessonHost, useLessonHost } from './lessonHost';
import { openPanel } from './lessonPanels';

// Marks the current item as mastered or as a favourite; in sentence lessons, the whole sentence.

const useNames = () => useMasteredElementsStore(({ masteredElements }) => masteredNames(masteredElements));

/**
 * Hands back a checking function, so that a view with a list can test many items through one
 * subscription to the mastered names. An undefined item may be passed.
 */
export function useIsMastered(): (item: Item | undefined) => boolean {
  const names = useNames();
  const { place } = useLessonHost();
  return (item) => isMarked(names, item, markKeyOf(item, place));
}

/** Favourites are found by text, because items have other ids in a review than in a course. */
const favoriteKeyOf = (item: Item | undefined, host: LessonHost): string =>
  firstNonEmpty(markKeyOf(item, host.place), item?.english);

/**
 * Builds the record under which a favourite is stored. For a sentence, the key serves as id,
 * english and word at once, so a lookup by text finds it. Empty titles fall back: with no
 * courseTitle and courseId 'c1', the course is filed as 'c1', and a missing pack name becomes the
 * course title or, failing that, the pack's id.
 */
export function favoriteItem(item: Item, host: LessonHost): JsonRecord {
  const sentence = markKeyOf(item, host.place);
  const { courseId, courseTitle, coursePackName, coursePackId } = host.place;
  const filed = {
    courseId,
    courseTitle: courseTitle || courseId,
    coursePackName: coursePackName || courseTitle || coursePackId,
  };
  if (sentence) {
    const chinese = firstNonEmpty(item.parentSentence?.chinese, item.chinese);
    const texts = { id: sentence, english: sentence, word: sentence, translation: chinese, chinese };
    return { ...texts, type: 'sent', phonetic: '', soundmark: '', us: '', uk: '', example: '', ...filed };
  }
  // One transcription fills both phonetic and soundmark below: with an empty soundmark and a
  // filled us, both get the us text.
  const phonetic = firstNonEmpty(item.soundmark, item.us, item.uk);
  return {
    id: firstNonEmpty(item.id, item.wid, item.english),
    english: item.english,
    word: item.english,
    type: item.type || 'word',
    phonetic,
    soundmark: phonetic,
    us: toText(item.us),
    uk: toText(item.uk),
    wid: item.wid || item.id,
    translation: item.chinese,
    chinese: item.chinese,
    example: '',
    ...filed,
  };
}

export function useItemActions() {
  const machine = useLessonMachine();
  const host = useLessonHost();
  const names = useNames();
  const item = useLesson(currentItem);
  const isMastered = isMarked(names, item, markKeyOf(item, host.place));
  const favoriteKey = favoriteKeyOf(item, host);
  // An empty key never reaches the store, so an item without any text counts as no favourite. The
  // selector yields a boolean, so the view re-renders only when the flag flips.
  const isFavorite = useFavoriteBooksStore((store) => Boolean(favoriteKey) && store.isFavorite(favoriteKey));

  return {
    isMastered,
    isFavorite,

    async pressMastered(): Promise<void> {
      const current = currentItem(machine.getState());
      if (!current || isLatePress()) return;
      if (!host.userId) {
        await showAlert({ title: '提示', message: '请先登录后再标记已掌握', buttons: [{ label: '知道了' }] });
        return;
      }
      const sentence = markKeyOf(current, host.place);
      const { courseId } = host.place;
      const notice = await toggleMastered({ item: current, sentence, courseId, isMastered, userId: host.userId });
      showToast(notice.text, notice.type);
    },

    async pressFavorite(): Promise<void> {
      const current = currentItem(machine.getState());
      if (!current || isLatePress()) return;
      // Adding only opens the panel and saves nothing here; the lines below handle removal alone.
      if (!isFavorite) return openPanel('favorite');
      const key = favoriteKeyOf(current, host);
      // The store is asked again after the removal, and a key that still counts as a favourite
      // gets the STILL_FAVORITE text instead of the usual notice.
      const favorites = useFavoriteBooksStore.getState();
      await favorites.removeFavorite(key);
      showToast(favorites.isFavorite(key) ? STILL_FAVORITE : '已取消收藏');
    },
  };
}
