import type { CARD_MODES } from '@/app/routeTable';
import { inLettersOf, inSpellingOf } from '@/app/values/spellings';
import { buildWordLearnQuestionKey, type WordLearnWord } from '@/study/content/wordLesson';
import type { Due, Turn } from '@/study/machine';
import { type Answers, createRecord, type QuestionRecord } from '@/study/records';
import { commonStartLength, lettersToType, withoutFilledInSigns } from './letters';
import { STACK_DEFAULTS, WORD_TRANSITION_TIMING as timing } from './timing';

// Word typing practice as a state machine.

/** Typing a word from a card that shows it (`copy`), from memory (`recall`), or both ways. */
export type CardMode = (typeof CARD_MODES)[number];
/** The ways to practise that a learner can choose from: typing, or listening with the walkman. */
export type ModeChoice = CardMode | 'walkman';
/** `copy` shows the word that is to be typed, `dictation` asks for it from memory. */
export type TaskMode = 'copy' | 'dictation';
export type PracticeTask = { id: string; mode: TaskMode };

const TASKS_BY_PRACTICE_MODE: Readonly<Record<CardMode, readonly TaskMode[]>> = {
  both: ['copy', 'dictation'],
  copy: ['copy'],
  recall: ['dictation'],
};

export const isCardMode = (value: unknown): value is CardMode =>
  typeof value === 'string' && Object.hasOwn(TASKS_BY_PRACTICE_MODE, value);

/** The steps between opening a practice and its first word. */
export type IntroPhase = 'mode-selection' | 'in' | 'waiting' | 'out' | 'done';

type Phase =
  | 'typing'
  /** All letters are typed, and visible for a moment before the verdict. */
  | 'checking'
  /** The card of a correct word is moving out. Letters typed now are kept for the next card. */
  | 'leaving'
  /** The word is finished, and its answer is being saved. */
  | 'saving'
  | 'celebrating'
  /** The next card is arriving. Letters typed now are kept for it. */
  | 'entering'
  /** The next card is arriving after a mistake. Letters typed now are ignored, as they may be meant to correct it. */
  | 'enteringAfterMiss'
  | 'finishing'
  | 'finished';

type LetterError = { index: number; expected: string; actual: string };

export type Practice = {
  words: readonly WordLearnWord[];
  index: number;
  introPhase: IntroPhase;
  /** Null until the learner has chosen. */
  mode: CardMode | null;
  isWalkmanMode: boolean;
  phase: Phase;
  /** The remaining cards of the present word. The first one is being typed. */
  taskQueue: readonly PracticeTask[];
  /** The typed letters in the lesson's spelling: a learner who types "color" sees "colour". */
  typedText: string;
  /** Everything in the text field, including letters typed early for the next card. */
  nativeInputText: string;
  letterErrors: readonly LetterError[];
  /** True until the learner makes a mistake that counts for this word. */
  isFirstTry: boolean;
  /** After a mistake, hides the blurred letters until the learner has typed the word right. */
  hideDictationHint: boolean;
  /** Answers by question key, including those from earlier practices of this lesson. */
  answers: Answers;
  keystrokeCount: number;
  correctKeystrokeCount: number;
  /** When the learner pressed "start". */
  sessionStartedAt: number | null;
  isFocused: boolean;
  /** Whether a panel is open over the cards. */
  isCovered: boolean;
  accent: 'us' | 'uk';
  due: Due<PracticeEvent> | null;
};

export type PracticeEvent =
  | { type: 'modeChosen'; mode: ModeChoice }
  | { type: 'started' }
  /** `text` is everything in the text field, not just the new letter. */
  | { type: 'typed'; text: string }
  | { type: 'timePassed' }
  | { type: 'wordSaved'; index: number }
  | { type: 'completionSaved' }
  | { type: 'accentChosen'; accent: Practice['accent'] }
  | { type: 'covered'; isCovered: boolean }
  | { type: 'focusChanged'; isFocused: boolean };

export type PracticeSound = 'letterCorrect' | 'letterError' | 'wordSuccess' | 'wordFailure';

export type PracticeEffect =
  | { type: 'sound'; name: PracticeSound }
  | { type: 'mistake'; word: WordLearnWord }
  /** Saves a word that was typed wrong. The practice goes on without waiting. */
  | { type: 'record'; word: WordLearnWord; record: QuestionRecord }
  /** Saves a finished word. The practice waits for the event `wordSaved`. */
  | { type: 'saveWord'; word: WordLearnWord; record: QuestionRecord; index: number }
  | { type: 'complete' };

export type PracticeTurn = Turn<PracticeEffect> & {
  /** With reduced motion, the practice doesn't wait for animations. */
  isStill?: boolean;
};

type PracticeStart = {
  words: readonly WordLearnWord[];
  initialWordIndex: number;
  answers: Answers;
  mode?: CardMode | null;
  isWalkmanMode?: boolean;
  now: number;
  isStill?: boolean;
};

const INTRO_MARGIN_MS = 200;
export const DECK_ARRIVES_MS = STACK_DEFAULTS.introInDuration * 1000 + INTRO_MARGIN_MS;
export const DECK_LEAVES_MS = STACK_DEFAULTS.introOutDuration * 1000 + INTRO_MARGIN_MS;

const after = (now: number, ms: number): Due<PracticeEvent> => ({ at: now + ms, event: { type: 'timePassed' } });

const afterAnimation = ({ now, isStill = false }: Pick<PracticeTurn, 'now' | 'isStill'>, ms: number) =>
  after(now, isStill ? 0 : ms);

export function startPractice({
  words,
  initialWordIndex,
  answers,
  mode = null,
  isWalkmanMode = false,
  ...turn
}: PracticeStart): Practice {
  const practice: Practice = {
    words,
    index: initialWordIndex,
    introPhase: isWalkmanMode ? 'done' : mode ? 'in' : 'mode-selection',
    mode: isWalkmanMode ? 'recall' : mode,
    isWalkmanMode,
    phase: 'typing',
    taskQueue: [],
    ...BLANK,
    isFirstTry: true,
    hideDictationHint: false,
    answers,
    keystrokeCount: 0,
    correctKeystrokeCount: 0,
    sessionStartedAt: null,
    isFocused: false,
    isCovered: false,
    accent: 'us',
    due: !isWalkmanMode && mode ? afterAnimation(turn, DECK_ARRIVES_MS) : null,
  };
  return setUpWord(practice, turn.now);
}

export const currentWord = ({ words, index }: Practice): WordLearnWord | undefined => words[index];
export const cardModeOf = ({ mode }: Practice): CardMode => mode ?? STACK_DEFAULTS.practiceMode;
export const activeTaskMode = (practice: Practice): TaskMode =>
  practice.taskQueue[0]?.mode ?? (cardModeOf(practice) === 'copy' ? 'copy' : 'dictation');

const acceptsLetters = ({ introPhase, isWalkmanMode, isCovered }: Practice): boolean =>
  introPhase === 'done' && !isWalkmanMode && !isCovered;

/** Keeps letters that are typed before the next card is ready, since fast learners don't wait for it. */
const keepsLetters = ({ phase, taskQueue, letterErrors }: Practice): boolean =>
  phase === 'leaving' || phase === 'entering' || (phase === 'checking' && taskQueue.length > 1 && !letterErrors.length);

/** Whether the front card is on its way out, because its task was passed. */
export const isFrontCardExiting = ({ phase }: Practice): boolean =>
  phase === 'leaving' || phase === 'saving' || phase === 'celebrating' || phase === 'finishing' || phase === 'finished';

/** A missed word gets no checkmark. */
export function showsCheckmark(practice: Practice): boolean {
  const { phase, answers } = practice;
  if (phase === 'saving' || phase === 'celebrating') return true;
  const isMissed = answers[buildWordLearnQuestionKey(currentWord(practice))]?.accuracyRate === 0;
  return (phase === 'finishing' || phase === 'finished') && !(isMissed && cardModeOf(practice) === 'recall');
}

const BLANK = { typedText: '', nativeInputText: '', letterErrors: [] as readonly LetterError[] };

/** Starts the present word from its first letter. */
function setUpWord(practice: Practice, now: number): Practice {
  const modes = currentWord(practice) ? TASKS_BY_PRACTICE_MODE[cardModeOf(practice)] : [];
  const taskQueue = modes.map((mode, position) => ({ id: `init-${practice.index}-${position}-${now}`, mode }));
  return { ...practice, ...BLANK, taskQueue, isFirstTry: true, hideDictationHint: false };
}

export function stepPractice(practice: Practice, event: PracticeEvent, turn: PracticeTurn): Practice {
  if (practice.phase === 'finished') return practice;
  switch (event.type) {
    case 'modeChosen':
      return practice.introPhase === 'mode-selection'
        ? chooseIntroMode(practice, event.mode, turn)
        : switchPracticeMode(practice, event.mode, turn);
    case 'started':
      return start(practice, turn);
    case 'typed':
      return handlePracticeTextChange(practice, event.text, turn);
    case 'timePassed':
      return goOn({ ...practice, due: null }, turn);
    case 'wordSaved':
      if (practice.phase !== 'saving' || event.index !== practice.index) return practice;
      return { ...practice, phase: 'celebrating', due: after(turn.now, timing.checkmarkCardDelayMs) };
    case 'completionSaved':
      return practice.phase === 'finishing' ? { ...practice, phase: 'finished' } : practice;
    case 'accentChosen':
      return event.accent === practice.accent ? practice : { ...practice, accent: event.accent };
    case 'covered':
      return event.isCovered === practice.isCovered ? practice : { ...practice, isCovered: event.isCovered };
    case 'focusChanged':
      return event.isFocused === practice.isFocused ? practice : { ...practice, isFocused: event.isFocused };
  }
}

// ---- Choosing a way to practise, and starting

const choose = (practice: Practice, choice: ModeChoice): Practice => ({
  ...practice,
  isWalkmanMode: choice === 'walkman',
  mode: choice === 'walkman' ? 'recall' : choice,
});

const chooseIntroMode = (practice: Practice, choice: ModeChoice, turn: PracticeTurn): Practice => ({
  ...setUpWord(choose(practice, choice), turn.now),
  introPhase: 'in',
  due: afterAnimation(turn, DECK_ARRIVES_MS),
});

function start(practice: Practice, turn: PracticeTurn): Practice {
  if (practice.introPhase !== 'in' && practice.introPhase !== 'waiting') return practice;
  return {
    ...practice,
    introPhase: 'out',
    sessionStartedAt: practice.sessionStartedAt ?? turn.now,
    due: afterAnimation(turn, DECK_LEAVES_MS),
  };
}

/** If the word is over, a newly chosen way to practise begins with the next word. */
const isWordOver = ({ phase }: Practice): boolean =>
  phase === 'saving' || phase === 'celebrating' || phase === 'finishing';

function switchPracticeMode(practice: Practice, choice: ModeChoice, { now }: PracticeTurn): Practice {
  const isSame = practice.isWalkmanMode ? choice === 'walkman' : choice === practice.mode;
  if (practice.introPhase !== 'done' || isSame) return practice;
  // A learner who began with the walkman has never pressed "start", so their time counts from now on.
  const chosen = { ...choose(practice, choice), sessionStartedAt: practice.sessionStartedAt ?? now };
  return isWordOver(practice) ? chosen : { ...setUpWord(chosen, now), phase: 'typing', due: null };
}

// ---- Typing

function handlePracticeTextChange(practice: Practice, given: string, turn: PracticeTurn): Practice {
  const text = given.trimStart(); // without the space that ended the last word
  const word = currentWord(practice);
  if (!word || !acceptsLetters(practice)) return practice;
  if (keepsLetters(practice)) return { ...practice, nativeInputText: text };
  if (practice.phase !== 'typing') return practice;
  const letters = lettersToType(word.display);
  const isCopy = activeTaskMode(practice) === 'copy';
  const nativeInputText = withoutFilledInSigns(text, word.display);
  const typedText = (isCopy ? nativeInputText : inLettersOf(letters, nativeInputText)).slice(0, letters.length);
  if (typedText === practice.typedText)
    return nativeInputText === practice.nativeInputText ? practice : { ...practice, nativeInputText };

  // Keyboards can replace the word with a suggestion, so letters after the first change count as new.
  const kept = commonStartLength(practice.typedText, typedText);
  const letterErrors = practice.letterErrors.filter(({ index }) => index < kept);
  for (let index = kept; index < typedText.length; index += 1) {
    const [expected, actual] = [letters[index]!, typedText[index]!];
    if (actual.toLowerCase() !== expected.toLowerCase()) letterErrors.push({ index, expected, actual });
  }
  const added = typedText.length - kept;
  const wrong = letterErrors.filter(({ index }) => index >= kept).length;
  if (added) {
    const isLastWrong = letterErrors.at(-1)?.index === typedText.length - 1;
    turn.effects.push({ type: 'sound', name: isLastWrong ? 'letterError' : 'letterCorrect' });
  }
  const next: Practice = {
    ...practice,
    typedText,
    nativeInputText,
    letterErrors,
    due: null,
    keystrokeCount: practice.keystrokeCount + added,
    correctKeystrokeCount: practice.correctKeystrokeCount + added - wrong,
  };
  if (typedText.length < letters.length) {
    const isWhole = !isCopy && inSpellingOf(letters, typedText) === letters;
    return isWhole ? { ...next, due: after(turn.now, timing.shorterSpellingMs) } : next;
  }
  return checkActiveTask(next, turn);
}

function checkActiveTask(practice: Practice, { now, effects }: PracticeTurn): Practice {
  if (practice.letterErrors.length) effects.push({ type: 'sound', name: 'wordFailure' });
  return { ...practice, phase: 'checking', due: after(now, timing.answerCompletionDelayMs) };
}

// ---- What happens when a timer ends

function goOn(practice: Practice, turn: PracticeTurn): Practice {
  // The deck stays until the learner presses "start", so that there is time to read the words.
  if (practice.introPhase === 'in') return { ...practice, introPhase: 'waiting' };
  if (practice.introPhase === 'out') return { ...practice, introPhase: 'done' };
  switch (practice.phase) {
    case 'checking':
      return practice.letterErrors.length ? fail(practice, turn) : pass(practice, turn);
    case 'leaving':
      return {
        ...practice,
        taskQueue: practice.taskQueue.slice(1),
        phase: 'entering',
        due: afterAnimation(turn, timing.promoteDurationMs - timing.exitDurationMs),
      };
    case 'celebrating':
      return nextWord(practice, turn);
    case 'entering':
    case 'enteringAfterMiss':
      return handlePracticeTextChange({ ...practice, phase: 'typing' }, practice.nativeInputText, turn);
    case 'typing':
      return checkActiveTask({ ...practice, typedText: lettersToType(currentWord(practice)!.display) }, turn);
    default:
      return practice;
  }
}

function answer(practice: Practice, accuracyRate: number, now: number): { practice: Practice; record: QuestionRecord } {
  const record = createRecord({ startedAt: now, now, accuracyRate });
  const key = buildWordLearnQuestionKey(currentWord(practice));
  return { practice: { ...practice, answers: { ...practice.answers, [key]: record } }, record };
}

function fail(practice: Practice, turn: PracticeTurn): Practice {
  const { now, effects } = turn;
  const word = currentWord(practice)!;
  const mode = cardModeOf(practice);
  const isCopy = activeTaskMode(practice) === 'copy';
  const failed: Practice = {
    ...practice,
    ...BLANK,
    hideDictationHint: true,
    // Mistakes while copying don't count if the word is typed from memory afterwards.
    isFirstTry: practice.isFirstTry && mode === 'both' && isCopy,
  };
  if (practice.isFirstTry && !isCopy) effects.push({ type: 'mistake', word });
  if (mode === 'recall') {
    const missed = answer(failed, 0, now);
    effects.push({ type: 'record', word, record: missed.record });
    return nextWord(missed.practice, turn, 'enteringAfterMiss');
  }
  if (isCopy) return { ...failed, phase: 'typing' };
  const again: PracticeTask[] = (['copy', 'dictation'] as const).map((one) => ({
    id: `retry-${one}-${now}`,
    mode: one,
  }));
  const taskQueue = [...again, ...practice.taskQueue.slice(1)];
  return { ...failed, taskQueue, phase: 'enteringAfterMiss', due: afterAnimation(turn, timing.totalDurationMs) };
}

function pass(practice: Practice, turn: PracticeTurn): Practice {
  const { now, effects } = turn;
  const passed: Practice = { ...practice, ...BLANK, hideDictationHint: false };
  const word = currentWord(practice)!;
  if (practice.taskQueue.length > 1) {
    const letters = lettersToType(word.display);
    const ahead = practice.nativeInputText.slice(letters.length).trimStart();
    const nativeInputText = ahead.slice(0, commonStartLength(ahead, letters)); // drops the second "t" of "catt"
    return { ...passed, nativeInputText, phase: 'leaving', due: afterAnimation(turn, timing.exitDurationMs) };
  }
  const done = answer(passed, practice.isFirstTry ? 1 : 0, now);
  effects.push({ type: 'sound', name: 'wordSuccess' });
  effects.push({ type: 'saveWord', word, record: done.record, index: practice.index });
  return { ...done.practice, phase: 'saving' };
}

function nextWord(practice: Practice, turn: PracticeTurn, phase: Phase = 'entering'): Practice {
  if (practice.index >= practice.words.length - 1) {
    turn.effects.push({ type: 'complete' });
    return { ...practice, phase: 'finishing' };
  }
  const next = setUpWord({ ...practice, index: practice.index + 1 }, turn.now);
  return { ...next, phase, due: afterAnimation(turn, timing.totalDurationMs) };
}
