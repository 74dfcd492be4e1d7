import { SHORTER_SPELLING_MS } from '@/app/values/spellings';

// Exact times and measures of the cards. Those of the movements are here too: a card must have come to rest by the time
// that letters are taken again.

const EXIT_MS = 180;
const TRAVEL_MS = 260;
const FOCUS_MS = 280;
const UNLOCK_BUFFER_MS = 40;

export const WORD_TRANSITION_TIMING = {
  /** From the last letter to its verdict. */
  answerCompletionDelayMs: 260,
  shorterSpellingMs: SHORTER_SPELLING_MS,
  exitDurationMs: EXIT_MS,
  /** How far a card that leaves goes to the left, px. */
  exitFinalX: 88,
  travelDurationMs: TRAVEL_MS,
  /** Where a new card comes from, px to the right. */
  travelStartX: 200,
  travelScale: 0.82,
  focusDurationMs: FOCUS_MS,
  /** How long a finished word stays. */
  checkmarkCardDelayMs: 360,
  unlockBufferMs: UNLOCK_BUFFER_MS,
  enterDelayMs: EXIT_MS,
  /** From a new word to its first letter. */
  totalDurationMs: EXIT_MS + TRAVEL_MS + FOCUS_MS + UNLOCK_BUFFER_MS,
  /** From one task of a word to the first letter of the next. */
  promoteDurationMs: EXIT_MS + FOCUS_MS,
} as const;

export const STACK_DEFAULTS = {
  practiceMode: 'recall',
  /** Of a card behind another one, per cent of it. */
  widthFactor: 85,
  opacityFactor: 70,
  /** How much higher each card behind stands, px. */
  gapY: 60,
  baseOpac: 55,
  /** Seconds. */
  introInDuration: 1.5,
  introOutDuration: 1.2,
} as const;
