import { pair } from './pairs.ts';

// What a colour is for, in both themes: each letter can be read on the grounds where it may stand. A screen family that
// is coloured otherwise has a `colors.ts` of its own, which takes these wherever a value is one of them. Views get them by
// `useRoles()`, style sheets by `theme.custom.roles`, and both by the toolkit's names (`colors.onSurface`): see `themes.ts`.

/** The same in both themes, so that style sheets may take it as it is: letters and signs on whatever has a strong colour. */
export const ON_MAIN = '#FFFFFF';

export const roles = {
  // Grounds, from the bottom up.
  page: pair('#F8F7FF', '#0B1220'),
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

  /** Answers, and what is done. */
  right: pair('#15803D', '#4ADE80'),
  /**
   * Answers, what went wrong, and deleting. Three parts have tones of their own for right and wrong: exercises of articles
   * (`knowledge/colors.ts`), putting words in order (`lesson/modes/ordering/colors.ts`), scores (`speaking/colors.ts`).
   */
  wrong: pair('#B3261E', '#F2B8B5'),
  /** "Mind this". */
  notice: pair('#B45309', '#FCD34D'),
};
