import { type Place, placeOfCap } from './caps';
import { tokensOfCap } from './fingerGuide';
import { type HandGesture, LEFT_HAND_GESTURES, RIGHT_HAND_GESTURES } from './gestures';
import { drawHand, type Tips } from './handShape';

// This file draws the two hands, at rest and for each key that they can press.

export type HandPart = {
  id: string;
  /** An SVG path, in the coordinates of the drawing of both hands. */
  d: string;
  /** `filled`: a resting hand. `line`: the outline of a pressing hand. `marked`: the finger that presses. */
  look: 'filled' | 'line' | 'marked';
};

const placeOfKey = (token: string): Place => placeOfCap((cap) => tokensOfCap(cap).includes(token));

const lowered = ([x, y]: Place, by: number): Place => [x, y + by];

const LEFT_HOME: Tips = {
  pinky: lowered(placeOfKey('A'), 4),
  ring: lowered(placeOfKey('S'), -2),
  middle: lowered(placeOfKey('D'), -5),
  index: placeOfKey('F'),
  thumb: [262, placeOfKey('SPACE')[1]],
};

const MIRROR_X = (placeOfKey('F')[0] + placeOfKey('J')[0]) / 2;
/** The right hand is drawn as the mirror image of the left one. */
const mirrored = ([x, y]: Place): Place => [2 * MIRROR_X - x, y];

type Hand = { gestures: typeof LEFT_HAND_GESTURES; resting: string; see: (place: Place) => Place };

const LEFT: Hand = { gestures: LEFT_HAND_GESTURES, resting: 'leftPathArray', see: (place) => place };
const RIGHT: Hand = { gestures: RIGHT_HAND_GESTURES, resting: 'pathArray', see: mirrored };

function press({ see }: Hand, token: string, { drawing, finger, highlightIds }: HandGesture): HandPart[] {
  const target = finger === 'thumb' ? LEFT_HOME.thumb : see(placeOfKey(token));
  const lines = drawHand({ home: LEFT_HOME, pressing: finger, target, see });
  const [outline = '', nail] = highlightIds;
  return [
    { id: `${drawing}_0`, d: lines.rest, look: 'line' },
    { id: outline, d: nail ? lines.finger : `${lines.finger} ${lines.nail}`, look: 'marked' },
    ...(nail ? [{ id: nail, d: lines.nail, look: 'marked' as const }] : []),
  ];
}

const rest = ({ see, resting }: Hand): HandPart[] => [
  { id: `${resting}_0`, d: drawHand({ home: LEFT_HOME, see }).silhouette, look: 'filled' },
];

/** The function that makes each drawing, by the drawing's name. */
export const HAND_PATH_DATA: ReadonlyMap<string, () => HandPart[]> = new Map(
  [LEFT, RIGHT].flatMap((hand) => [
    [hand.resting, () => rest(hand)] as const,
    ...Object.entries(hand.gestures).map(
      ([token, gesture]) => [gesture.drawing, () => press(hand, token, gesture)] as const,
    ),
  ]),
);

const drawn = new Map<string, readonly HandPart[]>();

/** Makes a drawing when it's first shown, because all of them together take too long. */
export function getPathEntriesByName(name: string): readonly HandPart[] {
  const parts = drawn.get(name) ?? HAND_PATH_DATA.get(name)?.() ?? [];
  drawn.set(name, parts);
  return parts;
}
