import { pair } from './pairs.ts';

// Colours by their purpose. Each text colour is readable on every background on which it is used.

/** White in both themes, so style sheets can use it directly. */
export const ON_MAIN = '#FFFFFF';

const PAGE = pair('#F8F7FF', '#0B1220');

export const roles = {
  // Backgrounds, from the bottom layer to the top one.
  /** Also change `--start` in `public/index.html`: browsers show that colour until the app has loaded. */
  start: PAGE,
  page: PAGE,
  card: pair('#FFFFFF', '#111827'),
  field: pair('#F5F3FB', '#1C2638'),
  line: pair('#E9E5F8', '#2A3347'),

  text: pair('#111827', '#E5E7EB'),
  quiet: pair('#4B5563', '#9CA3AF'),
  hint: pair('#68707F', '#858FA1'),

  /** The brand's violet, for main buttons and selected items. */
  main: pair('#7C3AED', '#7C3AED'),
  onMain: pair(ON_MAIN, ON_MAIN),
  /** For links and other violet text, since `main` can't be read on a dark page. */
  mainText: pair('#7C3AED', '#A78BFA'),

  /** The background of a selected row, card or option. */
  chosen: pair('#F1EDFD', '#2B2650'),

  /** Finished work and right answers. */
  right: pair('#15803D', '#4ADE80'),
  /** The text of wrong answers. */
  wrongAnswer: pair('#B3261E', '#F2B8B5'),
  /** Errors, and buttons that delete. */
  wrong: pair('#B3261E', '#F2B8B5'),
  notice: pair('#B45309', '#FCD34D'),
};

/** Most are shades of `roles.right` and `roles.wrongAnswer`, so change these colours together. */
export const answerColors = {
  /** Ticks and frames that mark an answer as right or wrong, or a word as mastered. */
  marks: { right: pair('#22C55E', roles.right.dark), wrong: pair('#EF4444', '#F87171') },
  copiedLetters: { right: pair('#0E7490', '#22D3EE'), corrected: pair(roles.notice.light, '#F59E0B') },
  cardLetters: { right: pair('#2563EB', '#60A5FA'), wrong: roles.wrongAnswer },
  /** The box of a typed letter on a word card. */
  cardCells: { right: '#BBF7D0', wrong: '#FECACA' },
  /** The badge that shows which wrong letter was typed on a word card. */
  cardBadge: '#DC2626',
  /** Wrong answers while a new word is taught. */
  taughtWords: { ground: pair('#FCE1E3', '#4A252D'), border: pair('#D66772', '#D66772'), ink: roles.wrongAnswer },
  /** For exercises in which learners put words in order, and for the share of right answers after a lesson. */
  results: { right: '#10B981', rightButton: '#059669', wrong: '#F43F5E' },
  spokenWords: { good: '#12B883', fair: '#F59E0B', poor: '#EF4444' },
  /** Exercises that belong to an article. */
  exercises: {
    right: {
      border: pair('#86EFAC', '#166534'),
      ground: pair('#F0FDF4', '#12301F'),
      badge: pair(roles.right.light, roles.right.light),
      ink: pair(roles.right.light, '#86EFAC'),
    },
    wrong: {
      border: pair('#FDBA74', '#9A3412'),
      ground: pair('#FFF7ED', '#3A2A20'),
      badge: pair('#C2410C', '#C2410C'),
      ink: pair('#C2410C', '#FDBA74'),
    },
  },
  /** A coach's remarks on the learner's sentence. */
  remarks: {
    right: { ground: pair('#DCFCE7', '#145C45'), ink: pair(roles.right.light, '#86EFAC') },
    wrong: { ground: pair('#FFEDD5', '#713B17'), ink: pair('#C2410C', '#FDBA74') },
  },
};

/** Shades of `wrong`. */
export const dangerColors = {
  text: pair('#B91C1C', '#FCA5A5'),
  /** The background of an error message. */
  ground: pair('#FEF2F2', '#3F1D1D'),
  border: pair('#FCA5A5', '#7F1D1D'),
  icon: pair('#EF4444', '#F87171'),
  notice: '#DC2626',
  /** A missing or wrong field in a form. */
  form: '#EF6A64',
  deleteButton: '#D92D3A',
  deleteRecords: '#C85B54',
};
