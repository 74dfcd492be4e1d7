import type { Place } from './caps';

// The outline of a left hand over the keys, seen from above. A right hand is its mirror image.

const FINGERS = ['pinky', 'ring', 'middle', 'index', 'thumb'] as const;
export type Finger = (typeof FINGERS)[number];
const THUMB = FINGERS.indexOf('thumb');

type Shape = {
  /** Where the finger begins, relative to the centre of the four knuckles. */
  root: Place;
  /** Half the finger's width: at its beginning, at its middle joint and before its tip. */
  widths: readonly [root: number, joint: number, tip: number];
};

const SHAPES: Record<Finger, Shape> = {
  pinky: { root: [-55, 8], widths: [11, 10.5, 8] },
  ring: { root: [-19, -1], widths: [12.5, 12, 9] },
  middle: { root: [18, -4], widths: [13, 12.5, 9.5] },
  index: { root: [54, 4], widths: [13, 12.5, 9.5] },
  thumb: { root: [55, 70], widths: [16, 13, 10.5] },
};

/** Distance from the fingertips on the home row down to the knuckles. */
const REACH = 84;

/** When a finger moves to a key, the whole hand moves by this share of the finger's distance. */
const HAND_FOLLOWS = { x: 0.55, up: 0.45, down: 0.85 };

/** The thumb moves less than the hand, as it stays near the space bar. */
const THUMB_FOLLOWS = 0.4;

const add = ([ax, ay]: Place, [bx, by]: Place, times = 1): Place => [ax + bx * times, ay + by * times];
const minus = (a: Place, b: Place): Place => add(a, b, -1);
const length = ([x, y]: Place): number => Math.hypot(x, y);
const unit = (vector: Place): Place => add([0, 0], vector, 1 / (length(vector) || 1));

/** A smooth SVG path through the points. */
function curve(points: readonly Place[], from = 0, to = points.length - 1): string {
  const direction = (place: number): Place =>
    unit(minus(points[Math.min(place + 1, points.length - 1)]!, points[Math.max(place - 1, 0)]!));
  const write = (...places: Place[]) => places.map(([x, y]) => `${x.toFixed(1)} ${y.toFixed(1)}`).join(' ');
  let path = `M ${write(points[from]!)}`;
  for (let place = from; place < to; place += 1) {
    const [start, end] = [points[place]!, points[place + 1]!];
    const handle = length(minus(end, start)) * 0.36;
    path += ` C ${write(add(start, direction(place), handle), add(end, direction(place + 1), -handle), end)}`;
  }
  return path;
}

type FingerLines = { outline: Place[]; nail: Place[]; crease: Place[] };

function fingerLines(root: Place, tip: Place, [atRoot, atJoint, atTip]: Shape['widths']): FingerLines {
  const along = unit(minus(tip, root));
  const across: Place = [-along[1], along[0]]; // to the right of a finger that points up
  const at = (share: number, side: number, back = 0): Place =>
    add(add(add(root, minus(tip, root), share), across, side), along, -back);
  return {
    outline: [
      at(0.08, -atRoot),
      at(0.45, -atJoint),
      at(0.72, -(atJoint + atTip) / 2),
      at(1, -atTip, 2),
      at(1, -atTip * 0.62, -atTip * 0.68),
      at(1, 0, -atTip),
      at(1, atTip * 0.62, -atTip * 0.68),
      at(1, atTip, 2),
      at(0.72, (atJoint + atTip) / 2),
      at(0.45, atJoint),
      at(0.08, atRoot),
    ],
    nail: [
      at(1, -atTip * 0.55, -atTip * 0.45),
      at(1, -atTip * 0.58, 3),
      at(1, 0, 7),
      at(1, atTip * 0.58, 3),
      at(1, atTip * 0.55, -atTip * 0.45),
    ],
    crease: [at(0.42, -5), at(0.46, 0), at(0.42, 5)],
  };
}

type HandLines = {
  silhouette: string;
  /** The outline of the hand without the pressing finger. */
  rest: string;
  finger: string;
  nail: string;
};

export type Tips = Record<Finger, Place>;

type Pose = {
  /** Positions of the fingertips at rest. */
  home: Tips;
  pressing?: Finger;
  target?: Place;
  /** Mirrors a point if the right hand is drawn, because all points are given for the left hand. */
  see: (place: Place) => Place;
};

export function drawHand({ home, pressing = 'index', target = home[pressing], see }: Pose): HandLines {
  const [wayX, wayY] = minus(target, home[pressing]);
  const follows = wayY < 0 ? HAND_FOLLOWS.up : HAND_FOLLOWS.down;
  const shift: Place = pressing === 'thumb' ? [0, 0] : [wayX * HAND_FOLLOWS.x, wayY * follows];
  const middle = FINGERS.slice(0, 4).reduce<Place>((sum, finger) => add(sum, home[finger], 0.25), [0, 0]);
  const knuckles = add(add(middle, [0, REACH]), shift);
  const from = (x: number, y: number): Place => add(knuckles, [x, y]);

  const fingers = FINGERS.map((finger) => {
    const { root, widths } = SHAPES[finger];
    const tip = finger === pressing ? target : add(home[finger], shift, finger === 'thumb' ? THUMB_FOLLOWS : 1);
    return fingerLines(add(knuckles, root), tip, widths);
  });

  // The outline starts at the wrist, goes round all fingers and ends at the wrist.
  const points: Place[] = [from(-48, 190), from(-60, 110), from(-70, 50)];
  const ends = fingers.map(({ outline }, finger) => {
    const isThumb = finger === THUMB;
    const start = points.length;
    // The first point of the thumb's outline is left out, because it lies inside the hand.
    points.push(...(isThumb ? outline.slice(1) : outline));
    const end = points.length - 1;
    const next = fingers[finger + 1]?.outline[0];
    // A small curve for the skin between two fingers.
    if (next && finger + 1 !== THUMB) points.push(add(add(points[end]!, minus(next, points[end]!), 0.5), [0, 7]));
    return { start, end };
  });
  points.push(from(62, 120), from(48, 190));

  const seen = points.map(see);
  const details = fingers.map(({ nail, crease }, finger) =>
    [nail, ...(finger === THUMB ? [] : [crease])].map((line) => curve(line.map(see))).join(' '),
  );
  const pressed = FINGERS.indexOf(pressing);
  const { start, end } = ends[pressed]!;
  return {
    silhouette: `${curve(seen)} Z`,
    rest: [curve(seen, 0, start), curve(seen, end), ...details.filter((_, finger) => finger !== pressed)].join(' '),
    finger: curve(seen, start, end),
    nail: details[pressed]!,
  };
}
