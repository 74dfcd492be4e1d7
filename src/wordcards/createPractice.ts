import type { WordLearnWord } from '@/study/content/wordLesson';
import { cameByItself } from '@/platform/latePresses';
import { isMotionReduced } from '@/platform/reduceMotion';
import { type Clock, createMachine, type Machine } from '@/study/machine';
import type { QuestionRecord } from '@/study/records';
import {
  activeTaskMode,
  currentWord,
  type Practice,
  type PracticeEffect,
  type PracticeEvent,
  type PracticeSound,
  startPractice,
  stepPractice,
} from './practice';

/** These functions never throw, and call their callback even after a failure, so that the practice goes on. */
export type PracticePorts = {
  sound(name: PracticeSound): void;
  mistake(word: WordLearnWord): void;
  /** Saves a word's answer and its next review, then calls `onWritten`. */
  record(word: WordLearnWord, record: QuestionRecord, onWritten?: () => void): void;
  complete(onSaved: () => void): void;
  /** Says a word three times, with pauses. Null stops the speech. */
  say(speech: DesiredSpeech | null): void;
  prepare(words: readonly WordLearnWord[], accent: Practice['accent']): void;
  setStudying(study: Study): void;
};

export type PracticeMachine = Machine<Practice, PracticeEvent>;

export type DesiredSpeech = { token: string; word: WordLearnWord; accent: Practice['accent'] };

/** The word to read aloud now. Each new `token` reads the word again, as after a change of accent. */
function desiredSpeech(practice: Practice): DesiredSpeech | null {
  const { introPhase, isWalkmanMode, isFocused, isCovered, phase, index, accent } = practice;
  const word = currentWord(practice);
  const isOver = phase === 'celebrating' || phase === 'finishing' || phase === 'finished';
  // An open panel has sounds of its own, which reading the word would interrupt.
  if (!word || introPhase !== 'done' || isWalkmanMode || !isFocused || isCovered || isOver) return null;
  return { token: `${index}:${activeTaskMode(practice)}:${accent}`, word, accent };
}

type Study = {
  /** Whether the time spent now counts for the day's learning time. */
  isLearning: boolean;
  /** Whether the time spent now counts for the lesson's result. The time before the learner presses "start" doesn't. */
  isVisiting: boolean;
};

function studyOf({ introPhase, isFocused, phase, sessionStartedAt }: Practice): Study {
  const isOpen = isFocused && phase !== 'finishing' && phase !== 'finished';
  return { isLearning: isOpen && introPhase === 'done', isVisiting: isOpen && sessionStartedAt !== null };
}

/** Recordings are loaded ahead for this many words, the present one included. */
const LOOK_AHEAD = 3;

const wordsToPrepare = ({ words, index, introPhase, isWalkmanMode, isFocused }: Practice): readonly WordLearnWord[] =>
  isFocused && introPhase !== 'mode-selection' && !isWalkmanMode ? words.slice(index, index + LOOK_AHEAD) : [];

type Setup = Omit<Parameters<typeof startPractice>[0], 'now'> & { ports: PracticePorts; clock?: Clock };

export function createPractice({ ports, clock, ...start }: Setup): PracticeMachine {
  function perform(effect: PracticeEffect, send: (event: PracticeEvent) => void): void {
    switch (effect.type) {
      case 'sound':
        return ports.sound(effect.name);
      case 'mistake':
        return ports.mistake(effect.word);
      case 'record':
        return ports.record(effect.word, effect.record);
      case 'saveWord':
        return ports.record(effect.word, effect.record, () => send({ type: 'wordSaved', index: effect.index }));
      case 'complete':
        return ports.complete(() => send({ type: 'completionSaved' }));
    }
  }

  function follow(practice: Practice, before: Practice): void {
    if (practice.index !== before.index) cameByItself();
    const speech = desiredSpeech(practice);
    if (speech?.token !== desiredSpeech(before)?.token) ports.say(speech);

    const words = wordsToPrepare(practice);
    const isNew = practice.accent !== before.accent || words[0] !== wordsToPrepare(before)[0];
    if (words.length && isNew) ports.prepare(words, practice.accent);

    const [study, studied] = [studyOf(practice), studyOf(before)];
    if (study.isLearning !== studied.isLearning || study.isVisiting !== studied.isVisiting) ports.setStudying(study);
  }

  const machine: PracticeMachine = createMachine<Practice, PracticeEvent, PracticeEffect, { isStill: boolean }>({
    start: startPractice({ ...start, now: (clock?.now ?? Date.now)(), isStill: isMotionReduced() }),
    step: stepPractice,
    context: () => ({ isStill: isMotionReduced() }),
    perform,
    onChange: follow,
    isAwake: ({ isFocused }) => isFocused,
    clock,
  });
  return machine;
}
