/*
 * Assigns key tokens to a finger and a drawing, in one table for each hand. `fingerGuide` looks
 * tokens up to choose the drawings and the Shift key, and `handDrawings` walks both tables to
 * register a drawing for each entry. Tokens must therefore be spelled as `fingerGuide` normalizes
 * them, in capitals.
 */
import type { Finger } from './handShape';

export type HandGesture = {
  /**
   * Must be unique across both tables, as it's the key of a shared map. Case counts: `pathS`
   * belongs to S and `paths` to F.
   */
  drawing: string;
  finger: Finger;
  /** Ids of the SVG paths that draw the pressing finger. */
  highlightIds: readonly string[];
};

/**
 * The first id goes to the finger's outline and an optional second one to its nail, as for D. With
 * one id, both are drawn as a single path.
 */
const press = (finger: Finger, drawing: string, ...highlightIds: string[]): HandGesture => ({
  drawing,
  finger,
  highlightIds,
});

/**
 * Membership here also decides the Shift side: a shifted key found in this table gets the right
 * Shift, any other the left.
 */
export const LEFT_HAND_GESTURES: Readonly<Record<string, HandGesture>> = {
  TAB: press('pinky', 'pathTab', 'pathTab_2'),
  Q: press('pinky', 'pathQ', 'pathQ_2'),
  W: press('ring', 'pathW', 'pathW_3'),
  E: press('middle', 'pathE', 'pathE_3'),
  R: press('index', 'pathR', 'pathR_5'),
  T: press('index', 'pathT', 'pathT_4'),
  A: press('pinky', 'pathA', 'pathA_2'),
  S: press('ring', 'pathS', 'pathS_2'),
  D: press('middle', 'pathD', 'PathD_2', 'PathD_4'),
  F: press('index', 'paths', 'dataPath4'),
  G: press('index', 'pathG', 'pathG_5'),
  Z: press('pinky', 'pathZ', 'pathZ_2'),
  X: press('ring', 'pathX', 'pathX_2'),
  C: press('middle', 'pathC', 'pathC_2'),
  V: press('index', 'pathV', 'pathV_3'),
  B: press('index', 'pathB', 'pathB_5'),
  '!': press('pinky', 'pathVector', 'pathVector_4'),
  SHIFT_LEFT: press('pinky', 'pathLeftShift', 'pathLeftShift_2'),
};

export const RIGHT_HAND_GESTURES: typeof LEFT_HAND_GESTURES = {
  Y: press('index', 'pathY', 'pathY_6'),
  U: press('index', 'pathU', 'pathU_4'),
  I: press('middle', 'pathI', 'pathI_3'),
  O: press('ring', 'pathO', 'pathO_4'),
  P: press('pinky', 'pathP', 'pathP_1'),
  H: press('index', 'pathH', 'pathH_3'),
  J: press('index', 'rightPathArray', 'Vector_5'),
  K: press('middle', 'rightPathD', 'rightPathD_5'),
  L: press('ring', 'pathL', 'pathL_3'),
  N: press('index', 'pathN', 'pathN_2'),
  M: press('index', 'pathM', 'pathM_4'),
  SPACE: press('thumb', 'pathSpace', 'pathSpace_6'),
  BACKSPACE: press('pinky', 'pathBackspace', 'pathBackspace_3'),
  '/': press('pinky', 'pathBar', 'pathBar_3'),
  '?': press('pinky', 'pathMark', 'pathMark_3'),
  SHIFT_RIGHT: press('pinky', 'pathRightShift', 'pathRightShift_3'),
};
