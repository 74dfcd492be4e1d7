import { messageOf } from '@/app/requests/errorWording';
import { withTimeout } from '@/app/values/withTimeout';
import { buildWordLearnQuestionKey, type WordLearnWord } from '@/lesson/engine/wordLesson';
import {
  completeCourse,
  recordAnswer,
  recordLearned,
  recordMistake,
  saveVisit,
  setLearning,
  type StudyPlace,
  uploadAfterStudy,
} from '@/study/recorder';
import { createSession } from '@/study/records';
import { createVisit } from '@/study/visit';
import type { PracticePorts } from './createPractice';
import { showSessionNotice } from './panels';
import { currentWord, type Practice } from './practice';
import { playPracticeSound } from './sounds';
import type { Speech } from './speech';

/** A disk that doesn't answer holds nobody up for longer; the stores try again by themselves. */
const WRITE_TIMEOUT_MS = 3000;

/** A word as the learner's books take it. */
const learningItem = (word: WordLearnWord) => ({
  english: word.display,
  chinese: word.chinese,
  type: 'word',
  soundmark: word.us || word.uk,
  us: word.us,
  uk: word.uk,
  wid: word.wid,
});

function whenWritten(writing: Promise<unknown>, goOn?: () => void): void {
  void withTimeout(WRITE_TIMEOUT_MS, writing)
    .catch((error) => console.warn('Still writing:', messageOf(error)))
    .then(goOn);
}

type Setup = {
  /** Its titles may come after the words. */
  place(): StudyPlace;
  practice(): Practice;
  speech: Speech;
};

/** The real surroundings of a practice: the learner's books and progress, the clock, the speaker. */
export function createPorts({ place, practice, speech }: Setup) {
  const visit = createVisit({ save: () => void save() });
  /** Books that have refused a word: the learner is told once. */
  const refusedBy = new Set<string>();
  let isEnding = false;
  let hasLeft = false;

  function refuse(book: string): void {
    if (refusedBy.has(book)) return;
    refusedBy.add(book);
    showSessionNotice(`当前内容缺少英文或中文释义，未加入${book}`);
  }

  function session(state: Practice, isCourseCompleted: boolean) {
    const word = currentWord(state);
    const { coursePackId, courseId, courseTitle, coursePackName } = place();
    return createSession({
      coursePackId,
      courseId,
      type: 'word',
      lessonTitle: courseTitle || courseId,
      lessonLabel: coursePackName,
      startedAt: state.startedAt ?? visit.startedAt,
      durationSeconds: visit.takeSeconds(),
      answers: state.answers,
      totalCount: state.words.length,
      index: state.index,
      lastQuestionText: word ? word.display : '',
      isCourseCompleted,
      now: Date.now(),
    });
  }

  /** Writes what was studied since the last time. */
  async function save(): Promise<void> {
    const state = practice();
    if (isEnding || state.startedAt === null) return;
    const hasAnswered = Object.values(state.answers).some(({ s }) => s >= state.startedAt!);
    if (visit.seconds() || hasAnswered) await saveVisit(place(), 'word', visit.seconds(), session(state, false));
  }

  const ports: PracticePorts = {
    sound: playPracticeSound,
    mistake(word) {
      const { courseContent, courseTitle, ...where } = place();
      const filed = { ...where, courseTitle, courseContent: courseContent || courseTitle };
      void recordMistake(filed, learningItem(word)).then((isTaken) =>
        isTaken ? showSessionNotice(`该单词已添加到错题本 · ${word.display}`) : refuse('错题本'),
      );
    },
    record(word, record, onWritten) {
      const isLearned = recordLearned(place(), learningItem(word)).then((isTaken) => isTaken || refuse('复习本'));
      const isAnswered = recordAnswer(place(), 'word', buildWordLearnQuestionKey(word), record);
      whenWritten(Promise.all([isAnswered, isLearned]), onWritten);
    },
    complete(state, onSaved) {
      isEnding = true;
      whenWritten(completeCourse(place(), 'word', session(state, true)), onSaved);
    },
    say: speech.say,
    prepare: speech.prepare,
    setStudying({ isLearning, isVisiting }) {
      visit.setStudying(isVisiting);
      setLearning(isLearning);
    },
  };

  return {
    ports,
    /** All of this visit. */
    seconds: visit.seconds,
    /** The learner goes, by whatever way: what was studied is kept, and on its way to the cloud. */
    async leave(): Promise<void> {
      if (hasLeft) return;
      hasLeft = true;
      ports.setStudying({ isLearning: false, isVisiting: false });
      if (isEnding) return; // a finished practice is on its way already
      await save();
      isEnding = true;
      uploadAfterStudy();
    },
  };
}
