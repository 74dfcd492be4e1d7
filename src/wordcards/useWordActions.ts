/*
 * Connects the buttons for a word with the stores of favourites and mastered words. The word at
 * hand is looked up in both, and what is found decides whether a press adds or removes. Each
 * toggle first checks for a late press, so that a card that has just appeared isn't changed by
 * mistake.
 */
import { useMemo } from 'react';
import { firstNonEmpty, toText } from '@/app/values/values';
import { type FavoriteBook, type FavoriteCandidate, findFavorite } from '@/data/books/favoriteRules';
import type { MasteredElement } from '@/data/books/masteredRules';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { foldCase } from '@/data/collections/merge';
import { useLearner } from '@/data/learner/learner';
import { useLearningStore } from '@/data/time/useLearningStore';
import { isLatePress } from '@/platform/latePresses';
import { type WordLearnWord } from '@/study/content/wordLesson';
import type { StudyPlace } from '@/study/recorder';
import { STILL_FAVORITE, toggleMastered } from '@/study/markMastered';
import { openPanel, showSessionNotice, usePracticePanels } from './panels';
import { currentWord } from './practice';
import { usePractice, usePracticeHost } from './practiceContext';

/** The word being typed, or the one that the walkman (the hands-free player) is playing. */
function useWordAtHand(): WordLearnWord | undefined {
  const typed = usePractice(currentWord);
  const isWalkman = usePractice((practice) => practice.isWalkmanMode);
  // Undefined until the walkman has played a word, and the actions then do nothing.
  const heard = usePracticePanels((panels) => panels.heard?.word);
  return isWalkman ? heard : typed;
}

/**
 * The id goes first; the text also finds entries that were stored without this id.
 */
const findFavoriteWord = (books: readonly FavoriteBook[], { wid, display }: WordLearnWord) =>
  findFavorite(books, wid ?? '') ?? findFavorite(books, display);

/** Finds a word among the mastered ones: by id if both have one, otherwise by text. */
function findMastered(elements: readonly MasteredElement[], word: WordLearnWord): MasteredElement | undefined {
  const text = foldCase(word.display);
  return elements.find(({ content }) => {
    const wid = toText(content.wid);
    // Two different ids never match, even if the spelling is the same. If either side has no id,
    // "Apple" and "apple" count as one word, provided `foldCase` makes them equal.
    return word.wid && wid ? wid === word.wid : foldCase(content.english) === text;
  });
}

/** The word in the form that favourite books store. */
export function favoriteItem(word: WordLearnWord, place: StudyPlace): FavoriteCandidate {
  const english = word.display;
  const phonetic = firstNonEmpty(word.us, word.uk);
  // A word without an id is stored under its text, which is also what `findFavoriteWord` falls
  // back to.
  return {
    id: word.wid ?? english,
    english,
    word: english,
    type: 'word',
    phonetic,
    soundmark: phonetic,
    us: word.us,
    uk: word.uk,
    ...(word.wid && { wid: word.wid }),
    translation: word.chinese,
    chinese: word.chinese,
    courseId: place.courseId,
    courseTitle: place.courseTitle || place.courseId,
    coursePackName: place.coursePackName || place.coursePackId,
  };
}

/** Actions for the present word: hear it, mark it as mastered, add it to the favourites. */
export function useWordActions() {
  const { machine, speech, place } = usePracticeHost();
  const word = useWordAtHand();
  const userId = useLearner(({ learner }) => firstNonEmpty(learner?.id, learner?.uid));
  const books = useFavoriteBooksStore((store) => store.favoriteBooks);
  const elements = useMasteredElementsStore((store) => store.masteredElements);
  const favorite = useMemo(() => word && findFavoriteWord(books, word), [books, word]);
  const mastered = useMemo(() => word && findMastered(elements, word), [elements, word]);

  return {
    isFavorite: Boolean(favorite),
    isMastered: mastered !== undefined,

    playWord(): void {
      if (word) speech.playWordPronunciation(word, machine.getState().accent);
    },

    async toggleWordFavorite(): Promise<void> {
      if (!word || isLatePress()) return;
      // Adding needs a choice of book, so the panel takes over from here.
      if (!favorite) return openPanel('favorite', word);
      await useFavoriteBooksStore.getState().removeFromBook(favorite.bookId, favorite.itemId);
      // Read from the store again, because `books` still holds the list from before the removal.
      // The word can remain in another book, and the notice explains why it still shows as a
      // favourite.
      const isStillFavorite = findFavoriteWord(useFavoriteBooksStore.getState().favoriteBooks, word);
      if (isStillFavorite) showSessionNotice(STILL_FAVORITE, 'success');
    },

    async toggleWordMastered(): Promise<void> {
      if (!word || !userId || isLatePress()) return;
      // Removes by the id of the stored entry and not of the word, since the two may have been
      // matched by text alone.
      if (mastered) return useLearningStore.getState().removeMasteredWord(userId, mastered.id);
      const item = { ...word, english: word.display };
      const { courseId } = place();
      // `isMastered` can be a constant here, as mastered words have already returned above.
      const notice = await toggleMastered({ item, sentence: '', courseId, isMastered: false, userId });
      if (notice.type === 'error') showSessionNotice(notice.text);
    },
  };
}
