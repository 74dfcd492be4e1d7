import type { WordLearnWord } from '@/study/content/wordLesson';
import type { Due, Turn } from '@/study/machine';

// State machine of a lesson that teaches words one at a time. Each word goes through several steps.

/** The steps of a word, in this order. */
export const teachingSteps = {
  learn: { label: '学', description: '先听懂，再进入练习', isForPhrases: true },
  translate: { label: '译', description: '选出它最贴切的意思', isForPhrases: true },
  split: { label: '拆分', description: '听音节，按顺序把单词拼回来', isForPhrases: false },
  phonics: { label: '拼读', description: '听到哪个音，就点哪个拼读块', isForPhrases: false },
  spell: { label: '拼写', description: '根据意思，写出完整的单词', isForPhrases: false },
} as const;

export type StepName = keyof typeof teachingSteps;
const ALL_STEPS = Object.keys(teachingSteps) as StepName[];
const PHRASE_STEPS = ALL_STEPS.filter((step) => teachingSteps[step].isForPhrases);

export const titleOf = (step: StepName): string =>
  `${String(ALL_STEPS.indexOf(step) + 1).padStart(2, '0')} · ${teachingSteps[step].label}`;

export const SLIDE_MS = 260;
/** How long a right answer stays on the screen before the next step. */
const ANSWER_SHOWN_MS = 520;
/** How long a wrong answer stays before the learner can try again. */
export const WRONG_SHOWN_MS = 550;

export type TeachingEvent =
  | { type: 'wordsArrived'; words: readonly WordLearnWord[] }
  | { type: 'wordChosen'; index: number }
  | { type: 'stepChosen'; step: StepName }
  | { type: 'nextStep' }
  /** `isHeard`: the step has already played its sound, so the lesson goes on at once. */
  | { type: 'solved'; isHeard?: boolean }
  | { type: 'answerShown' }
  | { type: 'slid' }
  | { type: 'completionFailed' };

export type TeachingEffect = 'rightSound' | 'complete';

export type Teaching = {
  words: readonly WordLearnWord[];
  index: number;
  step: StepName;
  /** The steps of the current word that the learner has done. */
  learned: readonly StepName[];
  /** The step that is sliding out. */
  leaving: StepName | null;
  /** 1 if the new step comes from the right. */
  direction: 1 | -1;
  /** A right answer is on the screen, or the finished lesson is being saved: taps are ignored. */
  isAnswered: boolean;
  due: Due<TeachingEvent> | null;
};

const atWord = (words: Teaching['words'], index: number): Teaching => ({
  words,
  index,
  step: stepsOf(words[index])[0]!,
  learned: [],
  leaving: null,
  direction: 1,
  isAnswered: false,
  due: null,
});

export const startTeaching = (): Teaching => atWord([], 0);

/** Phrases skip the steps that divide or spell a word. */
export const stepsOf = (word: WordLearnWord | undefined): readonly StepName[] =>
  /\s/.test(word?.display.trim() ?? '') ? PHRASE_STEPS : ALL_STEPS;

const currentSteps = ({ words, index }: Teaching) => stepsOf(words[index]);

const withCurrentStep = ({ learned, step }: Teaching) => (learned.includes(step) ? learned : [...learned, step]);

function goTo(teaching: Teaching, step: StepName, now: number): Teaching {
  const steps = currentSteps(teaching);
  return {
    ...teaching,
    step,
    learned: withCurrentStep(teaching),
    leaving: teaching.step,
    direction: steps.indexOf(step) > steps.indexOf(teaching.step) ? 1 : -1,
    isAnswered: false,
    due: { at: now + SLIDE_MS, event: { type: 'slid' } },
  };
}

function moveOn(teaching: Teaching, { now, effects }: Turn<TeachingEffect>): Teaching {
  const steps = currentSteps(teaching);
  const next = steps[steps.indexOf(teaching.step) + 1];
  if (next) return goTo(teaching, next, now);
  if (teaching.index + 1 < teaching.words.length) return atWord(teaching.words, teaching.index + 1);
  effects.push('complete');
  return { ...teaching, learned: withCurrentStep(teaching), isAnswered: true, due: null };
}

export function stepTeaching(teaching: Teaching, event: TeachingEvent, turn: Turn<TeachingEffect>): Teaching {
  const { words, index, step, leaving, isAnswered } = teaching;
  const isBusy = leaving !== null || isAnswered;
  switch (event.type) {
    case 'wordsArrived':
      return atWord(event.words, 0);
    case 'wordChosen':
      return event.index === index || !words[event.index] ? teaching : atWord(words, event.index);
    case 'stepChosen':
      if (isBusy || event.step === step || !currentSteps(teaching).includes(event.step)) return teaching;
      return goTo(teaching, event.step, turn.now);
    case 'nextStep':
      return isBusy ? teaching : moveOn(teaching, turn);
    case 'solved':
      if (isBusy) return teaching;
      if (event.isHeard) return moveOn(teaching, turn);
      turn.effects.push('rightSound');
      return { ...teaching, isAnswered: true, due: { at: turn.now + ANSWER_SHOWN_MS, event: { type: 'answerShown' } } };
    case 'answerShown':
      return moveOn(teaching, turn);
    case 'slid':
      return { ...teaching, leaving: null, due: null };
    case 'completionFailed':
      return atWord(words, index);
  }
}
