import { SHORTER_SPELLING_MS } from '@/app/values/spellings';

// Longer animations slow learners down, since a card takes letters only when it has stopped.

const EXIT_MS = 180;
const TRAVEL_MS = 260;
const FOCUS_MS = 280;
const UNLOCK_BUFFER_MS = 40;

export const WORD_TRANSITION_TIMING = {
  /** Time between the last letter and the verdict on the word. */
  answerCompletionDelayMs: 260,
  shorterSpellingMs: SHORTER_SPELLING_MS,
  exitDurationMs: EXIT_MS,
  /** How far (px) a card moves to the left when it leaves. */
  exitFinalX: 88,
  travelDurationMs: TRAVEL_MS,
  /** How far to the right (px) a new card starts. */
  travelStartX: 200,
  travelScale: 0.82,
  focusDurationMs: FOCUS_MS,
  /** How long a finished word stays visible. */
  checkmarkCardDelayMs: 360,
  unlockBufferMs: UNLOCK_BUFFER_MS,
  enterDelayMs: EXIT_MS,
  /** Time from the beginning of a new word until letters are accepted. */
  totalDurationMs: EXIT_MS + TRAVEL_MS + FOCUS_MS + UNLOCK_BUFFER_MS,
  /** Time until letters are accepted if the next card asks for the same word again. */
  promoteDurationMs: EXIT_MS + FOCUS_MS,
} as const;

export const STACK_DEFAULTS = {
  practiceMode: 'recall',
  /** Width of a card, in percent of the card in front of it. */
  widthFactor: 85,
  opacityFactor: 70,
  /** How far (px) each card is moved up from the one in front of it. */
  gapY: 60,
  baseOpac: 55,
  /** Seconds. */
  introInDuration: 1.5,
  introOutDuration: 1.2,
} as const;
