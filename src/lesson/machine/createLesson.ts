/*
 * Builds the state machine of a lesson and connects it with sound, records and storage. Events go
 * through stepLesson; perform carries out the effects that come of it, and follow compares the new
 * state with the one before to start or stop what runs alongside. What finishes later, such as a
 * sound or a saved completion, comes back as an event. Between changes, `said` and `prepared` hold
 * the last sound and the last preloaded items, so that neither is started twice in a row.
 */
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { cameByItself } from '@/platform/latePresses';
import type { CompletedQuestions } from '@/data/courses/progressRecords';
import { type Clock, createMachine, type Machine } from '@/study/machine';
import type { Item } from '@/study/content/items';
import {
  isAwake,
  type Lesson,
  type LessonEffect,
  type LessonEvent,
  type LessonSettings,
  type LessonStart,
  startLesson,
  stepLesson,
} from '../engine/lesson';
import { isStudying, itemsToPrepare, type DesiredSound, desiredSound } from '../engine/desiredSound';

/** What a lesson uses outside its state, such as sound. These functions must not throw or hang. */
export type LessonPorts = {
  isMastered(item: Item): boolean;
  record(lesson: Lesson, effect: Extract<LessonEffect, { type: 'record' }>): void;
  mistake(lesson: Lesson, effect: Extract<LessonEffect, { type: 'mistake' }>): void;
  learned(lesson: Lesson, item: Item): void;
  /** Resolves when the sound has ended, or at once if it can't be played. */
  effectSound(name: 'right' | 'error'): Promise<void>;
  /** Plays a word's recording; null stops it. */
  say(sound: DesiredSound | null): void;
  prepare(items: readonly Item[]): void;
  setStudying(isStudying: boolean): void;
  /** Saves the study time of the previous practice mode. */
  leaveMode(before: Lesson): void;
  /**
   * The lesson waits for this promise before it gets 'completionSaved'; one that never resolves
   * leaves it without that event.
   */
  complete(lesson: Lesson): Promise<void>;
  resetProgress(lesson: Lesson): void;
  loadAnswers(lesson: Lesson): Promise<CompletedQuestions>;
};

export type LessonMachine = Machine<Lesson, LessonEvent>;

type Setup = Omit<LessonStart, 'now'> & { ports: LessonPorts; clock?: Clock; settings?(): LessonSettings };

/**
 * A function instead of a value, so that settings changed during a lesson are seen at the next
 * change of state.
 */
const settingsInMemory = (): LessonSettings => useLearnSettings.getState().bookSettings;

export function createLesson({ ports, clock, settings = settingsInMemory, ...start }: Setup): LessonMachine {
  let said = '';
  let prepared = '';

  function perform(effect: LessonEffect, send: (event: LessonEvent) => void): void {
    const lesson = machine.getState();
    switch (effect.type) {
      case 'record':
        return ports.record(lesson, effect);
      case 'mistake':
        return ports.mistake(lesson, effect);
      case 'learned':
        return ports.learned(lesson, effect.item);
      case 'sound':
        // The event names the question that the sound belonged to, because the learner may have
        // moved on before it ended.
        void ports.effectSound(effect.name).then(() => {
          if (effect.name === 'right') send({ type: 'rightSoundEnded', question: effect.question });
        });
        return undefined;
      case 'cameByItself':
        return cameByItself(effect.phase === 'answer');
      case 'complete':
        void ports.complete(lesson).then(() => send({ type: 'completionSaved' }));
        return undefined;
      case 'resetProgress':
        return ports.resetProgress(lesson);
    }
  }

  /** Starts or stops sounds, preloading and study time when the new state needs it. */
  function follow(lesson: Lesson, before: Lesson): void {
    const now = settings();
    const sound = desiredSound(lesson, now);
    // The same token means the same sound, so a change such as typing doesn't play it again. Null
    // is sent only when the state before still wanted a sound.
    if (sound && sound.token !== said) ports.say(sound);
    else if (!sound && desiredSound(before, now)) ports.say(null);
    // Even with autoplay off, the current word counts as played, so that switching autoplay on doesn't play it.
    said = desiredSound(lesson, { ...now, autoPlayEnglish: true, autoPlaySound: true })?.token ?? said;

    // A state with nothing to prepare leaves the remembered keys alone, so the same items aren't
    // prepared again after it.
    const items = itemsToPrepare(lesson);
    const names = items.map(({ key }) => key).join('\n');
    if (items.length && names !== prepared) ports.prepare(items);
    if (items.length) prepared = names;

    if (isStudying(lesson) !== isStudying(before)) ports.setStudying(isStudying(lesson));
    // Gets the state before the change, as the time spent belongs to the mode that was left.
    if (lesson.mode !== before.mode) ports.leaveMode(before);
    // Answers are loaded on entering this stage, and again when the mode changes within it, since
    // each load is for one mode.
    if (lesson.stage === 'restoring' && (before.stage !== 'restoring' || before.mode !== lesson.mode)) {
      const { mode } = lesson;
      void ports.loadAnswers(lesson).then((answers) => {
        // Drops answers that arrive after another mode was chosen; that mode's own load brings the
        // right ones.
        if (machine.getState().mode === mode) machine.send({ type: 'answersRestored', answers });
      });
    }
  }

  // perform reads this constant, so no effect may be carried out before createMachine has
  // returned.
  const machine: LessonMachine = createMachine<
    Lesson,
    LessonEvent,
    LessonEffect,
    Pick<LessonPorts, 'isMastered'> & { settings: LessonSettings }
  >({
    start: startLesson({ ...start, now: (clock?.now ?? Date.now)() }),
    step: stepLesson,
    context: () => ({ settings: settings(), isMastered: ports.isMastered }),
    perform,
    onChange: follow,
    isAwake,
    clock,
  });
  return machine;
}
