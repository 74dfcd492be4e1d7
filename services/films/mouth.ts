// A pose describes the lips, jaw and tongue for a sound. Films move from pose to pose.

export const filmWidth = 640;
export const filmHeight = 360;

type Point = readonly [x: number, y: number];

export type Pose = {
  /** How far the lower jaw is down, in px. */
  jaw: number;
  /** The shape of the lips, from spread (-1) to round (1). */
  round: number;
  lipGap: number;
  tongueTip: Point;
  tongueTop: Point;
  /** 1 when the lower lip touches the upper teeth, as for f and v. */
  lipOnTeeth: number;
  /** 1 when air can leave through the nose, as for m and n. */
  nose: number;
  /** 1 when the vocal cords vibrate. */
  voice: number;
  /** How loud the breath is, from 0 to 1. */
  breath: number;
};

const rest: Pose = {
  jaw: 4,
  round: 0,
  lipGap: 3,
  tongueTip: [112, 178],
  tongueTop: [172, 168],
  lipOnTeeth: 0,
  nose: 1,
  voice: 0,
  breath: 0,
};

const vowel = (jaw: number, round: number, lipGap: number, tongueTop: Point): Pose => ({
  jaw,
  round,
  lipGap,
  tongueTop,
  tongueTip: [110, 168 + jaw * 0.75],
  lipOnTeeth: 0,
  nose: 0,
  voice: 1,
  breath: 0,
});

const consonant = (pose: Partial<Pose>): Pose => ({ ...rest, jaw: 5, lipGap: 9, nose: 0, ...pose });
const voiced = (pose: Pose): Pose => ({ ...pose, voice: 1, breath: pose.breath * 0.5 });

const ridge: Point = [107, 147];
const p = consonant({ lipGap: 0, jaw: 2, breath: 0.4 });
const t = consonant({ tongueTip: ridge, tongueTop: [165, 156], breath: 0.4 });
const k = consonant({ tongueTip: [118, 182], tongueTop: [196, 132], breath: 0.4, lipGap: 11, jaw: 8 });
const f = consonant({ lipOnTeeth: 1, lipGap: 6, jaw: 3, breath: 1 });
const th = consonant({ tongueTip: [80, 159], tongueTop: [160, 162], lipGap: 12, jaw: 8, breath: 1 });
const s = consonant({ tongueTip: [106, 152], tongueTop: [160, 151], lipGap: 8, jaw: 2, round: -0.6, breath: 1 });
const sh = consonant({ tongueTip: [122, 150], tongueTop: [160, 142], lipGap: 12, jaw: 4, round: 0.7, breath: 1 });
const i = vowel(5, -1, 11, [146, 132]);
const u = vowel(5, 1, 8, [196, 140]);
const o = vowel(14, 0.8, 19, [200, 158]);
const a = vowel(30, -0.1, 36, [190, 178]);

/** The keys are the speech program's names of sounds. Some sounds end in a second pose. */
const poses: Record<string, readonly [Pose, Pose?]> = {
  iy: [i],
  ih: [vowel(9, -0.5, 15, [154, 141])],
  eh: [vowel(16, -0.4, 23, [156, 153])],
  ae: [vowel(26, -0.6, 32, [158, 168])],
  ah: [vowel(19, 0, 25, [178, 168])],
  ax: [vowel(11, 0, 16, [174, 160])],
  er: [{ ...vowel(9, 0.3, 14, [172, 146]), tongueTip: [132, 156] }],
  aa: [a],
  ao: [o],
  uh: [vowel(9, 0.6, 13, [190, 148])],
  uw: [u],
  ey: [vowel(15, -0.5, 22, [154, 151]), vowel(7, -0.8, 13, [148, 136])],
  ay: [a, vowel(9, -0.6, 15, [152, 141])],
  oy: [o, vowel(9, -0.6, 15, [152, 141])],
  aw: [a, vowel(7, 0.9, 11, [194, 145])],
  ow: [vowel(14, 0.3, 18, [184, 158]), vowel(7, 1, 10, [194, 146])],
  p: [p],
  b: [voiced(p)],
  m: [{ ...voiced(p), breath: 0, nose: 1 }],
  t: [t],
  d: [voiced(t)],
  n: [{ ...voiced(t), breath: 0, nose: 1 }],
  k: [k],
  g: [voiced(k)],
  ng: [{ ...voiced(k), breath: 0, nose: 1 }],
  f: [f],
  v: [voiced(f)],
  th: [th],
  dh: [voiced(th)],
  s: [s],
  z: [voiced(s)],
  sh: [sh],
  zh: [voiced(sh)],
  ch: [{ ...sh, tongueTip: [112, 147] }, sh],
  jh: [{ ...voiced(sh), tongueTip: [112, 147] }, voiced(sh)],
  hh: [{ ...vowel(12, 0, 18, [174, 162]), voice: 0, breath: 1 }],
  l: [{ ...consonant({ tongueTip: ridge, tongueTop: [182, 164], lipGap: 15, jaw: 10 }), voice: 1 }],
  r: [{ ...consonant({ tongueTip: [130, 150], tongueTop: [176, 150], lipGap: 10, round: 0.7 }), voice: 1 }],
  w: [{ ...u, round: 1.1, lipGap: 5 }],
  y: [{ ...i, tongueTop: [146, 131] }],
};

export type TimedSound = { name: string; start: number; end: number };

/** How many seconds before and after a sound the mouth moves. */
export const MOVEMENT_MARGIN_S = 0.16;

/** Interpolates between the poses of neighbouring sounds. */
export function poseAt(time: number, sounds: readonly TimedSound[]): Pose {
  const keys = sounds.flatMap(({ name, start, end }) => {
    const [first = rest, second] = poses[name] ?? [];
    const at = (part: number) => start + (end - start) * part;
    return second
      ? [
          { at: at(0.2), pose: first },
          { at: at(0.45), pose: first },
          { at: at(0.85), pose: second },
        ]
      : [
          { at: at(0.3), pose: first },
          { at: at(0.75), pose: first },
        ];
  });
  const begin = { at: (sounds[0]?.start ?? 0) - MOVEMENT_MARGIN_S, pose: rest };
  const end = { at: (sounds.at(-1)?.end ?? 0) + MOVEMENT_MARGIN_S, pose: rest };
  const all = [begin, ...keys, end];
  const next = all.findIndex(({ at }) => at > time);
  if (next <= 0) return rest;
  const from = all[next - 1]!;
  const to = all[next]!;
  const part = (time - from.at) / (to.at - from.at);
  return between(from.pose, to.pose, part * part * (3 - 2 * part));
}

function between(one: Pose, other: Pose, part: number): Pose {
  const mix = (a: number, b: number) => a + (b - a) * part;
  const point = (a: Point, b: Point): Point => [mix(a[0], b[0]), mix(a[1], b[1])];
  return {
    jaw: mix(one.jaw, other.jaw),
    round: mix(one.round, other.round),
    lipGap: mix(one.lipGap, other.lipGap),
    tongueTip: point(one.tongueTip, other.tongueTip),
    tongueTop: point(one.tongueTop, other.tongueTop),
    lipOnTeeth: mix(one.lipOnTeeth, other.lipOnTeeth),
    nose: mix(one.nose, other.nose),
    voice: mix(one.voice, other.voice),
    breath: mix(one.breath, other.breath),
  };
}
