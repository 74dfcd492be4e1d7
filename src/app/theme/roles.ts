import { pair } from './pairs.ts';

// What a colour is for, in both themes: each letter can be read on the grounds where it may stand. A screen family that
// is coloured otherwise has a `colors.ts` of its own, which takes these wherever a value is one of them. Views get them by
// `useRoles()`, style sheets by `theme.custom.roles`, and both by the toolkit's names (`colors.onSurface`): see `themes.ts`.

/** The same in both themes, so that style sheets may take it as it is: letters and signs on whatever has a strong colour. */
export const ON_MAIN = '#FFFFFF';

const PAGE = pair('#F8F7FF', '#0B1220');

export const roles = {
  // Grounds, from the bottom up.
  /** Behind the app's name, until there is a page to show; browsers begin with `--start` in `public/index.html`. */
  start: PAGE,
  page: PAGE,
  card: pair('#FFFFFF', '#111827'),
  field: pair('#F5F3FB', '#1C2638'),
  line: pair('#E9E5F8', '#2A3347'),

  text: pair('#111827', '#E5E7EB'),
  quiet: pair('#4B5563', '#9CA3AF'),
  hint: pair('#68707F', '#858FA1'),

  /**
   * The brand's violet: the thing to do, and the one of several that is on. Its lighter and darker shades belong to each part,
   * in `colors.ts`, and to `assets/drawings`.
   */
  main: pair('#7C3AED', '#7C3AED'),
  onMain: pair(ON_MAIN, ON_MAIN),
  /** Links, violet letters and signs: on a dark page `main` itself can't be read. */
  mainText: pair('#7C3AED', '#A78BFA'),

  /** A row, card or option that was taken. */
  chosen: pair('#F1EDFD', '#2B2650'),

  /** What is done, and right answers. Their shades stand in `answerColors`, below. */
  right: pair('#15803D', '#4ADE80'),
  /** Wrong answers: their letters in every way to practise. Their shades stand in `answerColors`, too. */
  wrongAnswer: pair('#B3261E', '#F2B8B5'),
  /** Errors, and deleting. Their shades stand in `dangerColors`. */
  wrong: pair('#B3261E', '#F2B8B5'),
  /** "Mind this". */
  notice: pair('#B45309', '#FCD34D'),
};

/**
 * Right, nearly right and wrong answers, by where they are seen. Whoever changes `right` or `wrongAnswer` goes through these
 * as well: no other file writes such a colour. A single value holds in both themes.
 */
export const answerColors = {
  /** Ticks and frames, and what is mastered. */
  marks: { right: pair('#22C55E', roles.right.dark), wrong: pair('#EF4444', '#F87171') },
  copiedLetters: { right: pair('#0E7490', '#22D3EE'), corrected: pair(roles.notice.light, '#F59E0B') },
  cardLetters: { right: pair('#2563EB', '#60A5FA'), wrong: roles.wrongAnswer },
  /** The small cells above a word card. */
  cardCells: { right: '#BBF7D0', wrong: '#FECACA' },
  /** What was typed in place of a card's letter. */
  cardBadge: '#DC2626',
  /** Wrong ones, while a new word is taught. */
  taughtWords: { ground: pair('#FCE1E3', '#4A252D'), border: pair('#D66772', '#D66772'), ink: roles.wrongAnswer },
  /** Words put in order, and the share of right answers after a lesson. */
  results: { right: '#10B981', rightButton: '#059669', wrong: '#F43F5E' },
  spokenWords: { good: '#12B883', fair: '#F59E0B', poor: '#EF4444' },
  /** Exercises of articles. */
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
  /** What a coach says of the learner's sentence. */
  remarks: {
    right: { ground: pair('#DCFCE7', '#145C45'), ink: pair(roles.right.light, '#86EFAC') },
    wrong: { ground: pair('#FFEDD5', '#713B17'), ink: pair('#C2410C', '#FDBA74') },
  },
};

/** Errors, and what deletes: shades of `wrong`, too. Signing out has its own, `logout…` in `screenColors.ts`. */
export const dangerColors = {
  text: pair('#B91C1C', '#FCA5A5'),
  /** Below and around such a text. */
  ground: pair('#FEF2F2', '#3F1D1D'),
  border: pair('#FCA5A5', '#7F1D1D'),
  /** Signs and frames. */
  sign: pair('#EF4444', '#F87171'),
  notice: '#DC2626',
  /** What is missing in a form. */
  form: '#EF6A64',
  deleteButton: '#D92D3A',
  deleteRecords: '#C85B54',
};
