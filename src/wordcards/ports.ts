/*
 * Builds the functions through which a practice reaches the outside: sounds, speech, the learner's
 * books, answers and the study clock. Place and practice come in as functions and are read at the
 * moment of use, so each record describes the current state. Answers and learned words are written
 * side by side, and the practice is told to go on once both are done or the wait is over. The
 * visit record asks `currentState` for a summary and `isWorthKeeping` whether to keep it. `leave`
 * ends everything once.
 */
import { messageOf } from '@/app/requests/errorWording';
import { withTimeout } from '@/app/values/withTimeout';
import { isMarked, masteredNames } from '@/data/books/masteredRules';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { buildWordLearnQuestionKey, type WordLearnWord } from '@/study/content/wordLesson';
import {
  createRefusal,
  recordAnswer,
  recordLearned,
  recordMistake,
  setLearning,
  type StudiedItem,
  type StudyPlace,
} from '@/study/recorder';
import { createVisitRecord } from '@/study/visitRecord';
import type { PracticePorts } from './createPractice';
import { showSessionNotice } from './panels';
import { currentWord, type Practice } from './practice';
import { playPracticeSound } from './sounds';
import type { Speech } from './speech';

/** After this time the practice goes on, even if results are still being saved. */
const WRITE_TIMEOUT_MS = 3000;

/** The word in the form that the learner's books store. */
const learningItem = (word: WordLearnWord): StudiedItem => ({
  english: word.display,
  chinese: word.chinese,
  type: 'word',
  soundmark: word.us || word.uk,
  us: word.us,
  uk: word.uk,
  wid: word.wid,
});

/**
 * The `catch` stands before the `then`, so `goOn` is called after a failure or a timeout too, and
 * a practice can't get stuck on its storage. Running out of time doesn't cancel the writing.
 */
function whenWritten(writing: Promise<unknown>, goOn?: () => void): void {
  void withTimeout(WRITE_TIMEOUT_MS, writing)
    .catch((error) => console.warn('Still writing:', messageOf(error)))
    .then(goOn);
}

type Setup = {
  /** A function, because the lesson's title can load later than its words. */
  place(): StudyPlace;
  /**
   * Called anew for each use, since the state moves on while these ports live.
   */
  practice(): Practice;
  speech: Speech;
};

/** Connects a practice to sound, storage and the clock. */
export function createPorts({ place, practice, speech }: Setup) {
  const noticeMissingContent = createRefusal(showSessionNotice);
  // Keeps a second call of `leave` from closing the visit twice.
  let hasLeft = false;

  const visit = createVisitRecord({
    place,
    currentState() {
      const { words, answers, sessionStartedAt, isFirstTry } = practice();
      const { courseTitle, courseId } = place();
      const open = currentWord(practice());
      // Covers the word that is still open. It has no answer yet, so its miss would otherwise be
      // absent from the summary.
      const isMissed = open !== undefined && !isFirstTry && !isJustMastered(open);
      const answeredAt = (word?: WordLearnWord) => answers[buildWordLearnQuestionKey(word)]?.e ?? 0;
      // Finds the word with the latest answer end. If cat ended at 2 and dog has no answer, which
      // counts as 0, it is cat. Without answers it is the first word, and for an empty lesson
      // undefined.
      const last = words.reduce((latest, word) => (answeredAt(word) > answeredAt(latest) ? word : latest), words[0]);
      return {
        type: 'word',
        lessonTitle: courseTitle || courseId,
        ...(sessionStartedAt !== null && { startedAt: sessionStartedAt }),
        answers,
        // A word that was missed is typed again before it gets its answer.
        firstRates: isMissed ? { [buildWordLearnQuestionKey(open)]: 0 } : {},
        totalCount: words.length,
        index: Math.max(0, Object.keys(answers).length - 1),
        lastQuestionText: last?.display ?? '',
      };
    },
    // Needs a started session, and then either some counted time or an answer begun in this
    // session. Answers from earlier sessions, which `answers` may hold too, don't suffice.
    isWorthKeeping(seconds) {
      const { answers, sessionStartedAt } = practice();
      return (
        sessionStartedAt !== null && (seconds > 0 || Object.values(answers).some(({ s }) => s >= sessionStartedAt))
      );
    },
  });

  async function recordWordLearning(word: WordLearnWord): Promise<void> {
    const isTaken = await recordLearned(place(), learningItem(word));
    if (!isTaken) noticeMissingContent('复习本');
  }

  /** A learner who has just marked a word as mastered types on only to get to the next card. */
  function isJustMastered({ wid, display: english }: WordLearnWord): boolean {
    // Before the session has started this is 0, so marks of any age since 1970 count as just made.
    const since = practice().sessionStartedAt ?? 0;
    const { masteredElements } = useMasteredElementsStore.getState();
    // A date that can't be parsed gives NaN, which fails the comparison, so that mark is left out.
    const marked = masteredElements.filter(({ masteredAt }) => Date.parse(masteredAt) >= since);
    return isMarked(masteredNames(marked), { wid, english });
  }

  const ports: PracticePorts = {
    sound: playPracticeSound,
    // Nothing waits for this writing. The learner sees a notice when it is done: the word was
    // added, or the book didn't take it.
    mistake(word) {
      if (isJustMastered(word)) return;
      const { courseContent, courseTitle, ...where } = place();
      // An empty `courseContent` is filled with the title.
      const filed = { ...where, courseTitle, courseContent: courseContent || courseTitle };
      void recordMistake(filed, learningItem(word)).then((isTaken) =>
        isTaken ? showSessionNotice(`该单词已添加到错题本 · ${word.display}`, 'info') : noticeMissingContent('错题本'),
      );
    },
    record(word, record, onWritten) {
      // Both writings are started before either is waited for, so the practice is held up by the
      // longer one and not by their sum.
      const isLearned = recordWordLearning(word);
      const isAnswered = recordAnswer(place(), 'word', buildWordLearnQuestionKey(word), record);
      whenWritten(Promise.all([isAnswered, isLearned]), onWritten);
    },
    complete: (onSaved) => whenWritten(visit.complete(), onSaved),
    say: speech.say,
    prepare: speech.prepare,
    // The two flags go to different clocks: one to the visit record, the other to the learner's
    // study time.
    setStudying({ isLearning, isVisiting }) {
      visit.setStudying(isVisiting);
      setLearning(isLearning);
    },
  };

  return {
    ports,
    seconds: visit.seconds,
    async leave(): Promise<void> {
      if (hasLeft) return;
      // Set before the first wait, so a call that comes while the visit is still being saved
      // returns at once.
      hasLeft = true;
      ports.setStudying({ isLearning: false, isVisiting: false });
      await visit.leave();
    },
  };
}
