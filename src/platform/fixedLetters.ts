import { letterScale } from './letterScale';

/** The sizes of letters that have to fit a box: browsers that enlarge all letters draw these as large as given. */
export const fixedLetters = (fontSize: number, lineHeight: number) => ({
  fontSize: fontSize / letterScale(),
  lineHeight: lineHeight / letterScale(),
});
