/*
 * Draws one frame of a speaking mouth as an SVG string, with the face from the front on the left
 * and a cut through the head on the right. Both views are computed from the same pose, so their
 * lips, jaw and tongue agree; time moves just the sound waves and the air in the side view. Soft
 * shapes are lists of points that smoothCurve joins, while the others are written as paths with
 * the pose worked into their coordinates. Nothing is kept between calls, so frames can be drawn in
 * any order. Later shapes cover earlier ones, so the order of the elements matters.
 */
import { filmHeight, filmWidth, type Pose } from './mouth.ts';

const skin = '#F6CDB0';
const skinEdge = '#B98466';
const cavity = '#6E2436';
const flesh = '#D9707E';
const lip = '#CF5F6B';
const lipEdge = '#A8434F';
const tongue = '#EE8C98';
const tooth = '#FFFDF6';
const accent = '#7E5CFF';

type Point = readonly [number, number];

/**
 * One decimal keeps the markup short and avoids exponents such as 1e-7, which toString would give.
 * Opacities pass through it too, so 0.34 becomes 0.3.
 */
const n = (value: number) => value.toFixed(1);

/**
 * Draws a Catmull-Rom spline as cubic Bézier pieces: the curve passes through the given points, so
 * moving one point bends just the pieces near it. Needs at least one point.
 */
function smoothCurve(points: readonly Point[], isClosed = false): string {
  // A closed curve wraps around: with 7 points, index -1 is point 6 and index 7 is point 0. An
  // open one repeats its end points instead.
  const at = (index: number): Point =>
    isClosed
      ? points[(index + points.length) % points.length]!
      : points[Math.min(points.length - 1, Math.max(0, index))]!;
  const [first] = points as [Point];
  // A closed curve has one piece more, which leads from the last point back to the first.
  const steps = Array.from({ length: isClosed ? points.length : points.length - 1 }, (_, index) => {
    const [before, from, to, after] = [at(index - 1), at(index), at(index + 1), at(index + 2)];
    // The handle is a sixth of the way between the neighbours: with before (0, 0), from (6, 0) and
    // to (12, 6), it lies at (8, 1). The piece that ends here uses the same direction, so there is
    // no corner.
    const out = [from[0] + (to[0] - before[0]) / 6, from[1] + (to[1] - before[1]) / 6] as const;
    const into = [to[0] - (after[0] - from[0]) / 6, to[1] - (after[1] - from[1]) / 6] as const;
    return `C${n(out[0])} ${n(out[1])} ${n(into[0])} ${n(into[1])} ${n(to[0])} ${n(to[1])}`;
  });
  return `M${n(first[0])} ${n(first[1])}${steps.join('')}${isClosed ? 'Z' : ''}`;
}

export function drawMouth(pose: Pose, time: number): string {
  // Each view has its own coordinates and is moved into place by its group, so the numbers in
  // front and side can't be compared directly.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${filmWidth}" height="${filmHeight}">
    <rect width="100%" height="100%" fill="#F4F0FF"/>
    <g transform="translate(24 30)">${front(pose)}</g>
    <g transform="translate(316 4)">${side(pose, time)}</g>
  </svg>`;
}

function front({ lipGap, round, jaw, lipOnTeeth, tongueTip }: Pose): string {
  // Half the width of the mouth: 68 at rest, 44 when round is 1, and wider than 68 when round is
  // negative, for spread lips.
  const width = 68 - round * 24;
  const open = lipGap * 1.35;
  const up = open * 0.42;
  // The lower lip takes the larger share of the opening. A lipGap of 20 gives open 27, up 11.3 and
  // down 15.7; with lipOnTeeth at 1, down is 0 and the lower lip rises to the middle line.
  const down = open * 0.58 * (1 - lipOnTeeth);
  // Negative values of round are cut off here, so spreading widens the mouth without thinning the
  // lips.
  const full = 17 + Math.max(0, round) * 6;
  const [x, y] = [135, 160];
  const bow = 7 - Math.max(0, round) * 4;
  // The edge of the opening, from the left corner along the upper lip and back along the lower
  // one. With a lipGap of 0 it collapses into a line, which hides all that is clipped to it.
  const inner = `M${n(x - width + 9)} ${y}Q${n(x - width / 2)} ${n(y - up * 1.5)} ${x} ${n(y - up)}Q${n(x + width / 2)} ${n(y - up * 1.5)} ${n(x + width - 9)} ${y}Q${n(x + width / 2)} ${n(y + down * 1.55)} ${x} ${n(y + down * 1.15)}Q${n(x - width / 2)} ${n(y + down * 1.55)} ${n(x - width + 9)} ${y}Z`;
  // Adds full to up and down, so the lips keep their thickness however far the mouth opens.
  const outer = `M${n(x - width)} ${y}C${n(x - width * 0.6)} ${n(y - up - full * 0.9)} ${n(x - 16)} ${n(y - up - full - bow)} ${x} ${n(y - up - full + 2)}C${n(x + 16)} ${n(y - up - full - bow)} ${n(x + width * 0.6)} ${n(y - up - full * 0.9)} ${n(x + width)} ${y}C${n(x + width * 0.62)} ${n(y + down + full * 1.25)} ${n(x + width * 0.3)} ${n(y + down + full * 1.55)} ${x} ${n(y + down + full * 1.55)}C${n(x - width * 0.3)} ${n(y + down + full * 1.55)} ${n(x - width * 0.62)} ${n(y + down + full * 1.25)} ${n(x - width)} ${y}Z`;
  // From the front, the tongue is only visible if its tip is far forward or high.
  const forward = Math.max(0, Math.min(1, (104 - tongueTip[0]) / 20));
  // Smaller is higher. With down 16 and the tip at (94, 155), forward is 0.5, and the top is 160 +
  // 12 - 7.5 - 4 = 160.5.
  const tongueTop = y + down * 0.75 - forward * (down * 0.75 + 3) - Math.max(0, (165 - tongueTip[1]) / 20) * down * 0.5;
  const chin = 262 + jaw * 0.9;
  // The teeth cover the tongue, except when forward exceeds 0.5: then a second ellipse puts the
  // tongue in front of them. The opening's edge is stroked last, because the clipped shapes paint
  // over its inner half.
  return `<defs><clipPath id="inside"><path d="${inner}"/></clipPath></defs>
    <path d="M22 62C14 170 38 ${n(chin - 26)} 135 ${n(chin)}C232 ${n(chin - 26)} 256 170 248 62C220 26 50 26 22 62Z" fill="${skin}" stroke="${skinEdge}" stroke-width="3"/>
    <path d="M108 92Q112 108 124 103Q135 112 146 103Q158 108 162 92" fill="none" stroke="${skinEdge}" stroke-width="3.5" stroke-linecap="round"/>
    <path d="M130 118L128 130M140 118L142 130" stroke="${skinEdge}" stroke-opacity=".45" stroke-width="2.5" stroke-linecap="round"/>
    <path d="${outer}" fill="${lip}" stroke="${lipEdge}" stroke-width="2"/>
    <path d="${inner}" fill="${cavity}"/>
    <g clip-path="url(#inside)">
      <ellipse cx="${x}" cy="${n(tongueTop + 24)}" rx="${n(width * 0.62)}" ry="24" fill="${tongue}"/>
      <path d="M${n(x - width)} ${n(y - up - 14)}H${n(x + width)}V${n(y - up + 9)}Q${x} ${n(y - up + 13)} ${n(x - width)} ${n(y - up + 9)}Z" fill="${tooth}"/>
      <path d="M${x} ${n(y - up - 14)}V${n(y - up + 11)}M${x - 15} ${n(y - up - 14)}V${n(y - up + 10)}M${x + 15} ${n(y - up - 14)}V${n(y - up + 10)}" stroke="#D9D2C4" stroke-width="1.5"/>
      ${forward > 0.5 ? `<ellipse cx="${x}" cy="${n(tongueTop + 16)}" rx="${n(width * 0.5)}" ry="15" fill="${tongue}"/>` : ''}
    </g>
    <path d="${inner}" fill="none" stroke="${lipEdge}" stroke-width="2"/>`;
}

/**
 * The face looks to the left, so a smaller x is further forward. Lips, jaw and tongue are separate
 * shapes that share the offsets computed first; change an offset there, not in a single path.
 */
function side(pose: Pose, time: number): string {
  const { jaw, round, lipGap, tongueTip, tongueTop, lipOnTeeth, nose, voice, breath } = pose;
  const out = Math.max(0, round) * 11;
  // The two minus signs add up, so nearly closed lips come down a little further: 158.8 at a
  // lipGap of 0, but 153.6 at 20.
  const lipUp = 157 - lipGap * 0.17 - Math.max(0, 3 - lipGap) * -0.6;
  // With a lipGap of 20 this is 175, but 157 once lipOnTeeth reaches 1, when the gap no longer
  // counts. The lip also moves back by 12 then, to lie under the upper teeth.
  const lipDown = 160 + lipGap * 0.75 * (1 - lipOnTeeth) - lipOnTeeth * 3;
  const back = lipOnTeeth * 12;
  // The same factor as for the chin in front, so the jaw drops equally far in both views.
  const j = jaw * 0.9;
  const headAndNeck = `M92 8C84 40 84 58 74 82C66 98 52 108 50 116C50 124 62 126 72 127C70 134 68 138 ${n(66 - out)} ${n(lipUp - 12)}C${n(56 - out)} ${n(lipUp - 6)} ${n(58 - out)} ${n(lipUp)} ${n(68 - out)} ${n(lipUp)}L96 ${n((lipUp + lipDown) / 2)}L${n(70 - out + back)} ${n(lipDown)}C${n(60 - out + back)} ${n(lipDown + 2)} ${n(60 - out + back)} ${n(lipDown + 14)} ${n(72 - out * 0.5 + back * 0.5)} ${n(lipDown + 17)}C76 ${n(192 + j)} 66 ${n(200 + j)} 70 ${n(214 + j)}C76 ${n(236 + j)} 108 ${n(240 + j)} 138 ${n(238 + j * 0.6)}C156 ${n(240 + j * 0.4)} 164 262 162 352H286V8Z`;
  // The limit of 154 holds the roof of the mouth in place when closing lips push lipUp below it.
  const mouthAndThroat = `M${n(78 - out)} ${n(lipUp - 3)}L92 ${n(Math.min(lipUp, 154))}L100 152C107 144 116 131 140 127C164 123 188 123 204 134C214 141 222 152 229 160L238 150C242 190 236 250 232 352H196C200 300 196 262 186 244L116 ${n(206 + j)}L100 ${n(188 + j)}L90 ${n(lipDown + 2)}L${n(78 - out + back)} ${n(lipDown + 4)}Z`;
  const noseRoom = `M62 118C74 108 96 98 120 92C160 82 204 88 226 106C236 116 240 134 240 170L212 168C216 146 204 122 186 110C150 100 110 108 84 122Z`;
  // The soft palate opens the way to the nose for nasal sounds.
  const velum = smoothCurve(
    [
      [180, 113],
      [204, 118],
      [226 - nose * 8, 130 + nose * 10],
      [240 - nose * 22, 150 + nose * 22],
      [229 - nose * 17, 163 + nose * 15],
      [206 - nose * 4, 138 + nose * 8],
      [178, 126],
    ],
    true,
  );
  const [tx, ty] = tongueTip;
  const [bx, by] = tongueTop;
  // Runs from the tip over the top to the root and back underneath. The limit of 221 keeps the
  // rear points off the throat's back wall, and the last point stays behind and below the tip.
  const tongueShape = smoothCurve(
    [
      [tx, ty],
      [tx + (bx - tx) * 0.45, ty + (by - ty) * 0.62 - 3],
      [bx, by],
      [Math.min(221, bx + 27), by + 26],
      [Math.min(221, 208 + (bx - 170) * 0.2), 216],
      [200, 252],
      [166, 240 + j * 0.5],
      [130, 214 + j],
      [Math.max(tx + 22, 118), Math.max(ty + 17, 184 + j * 0.6)],
    ],
    true,
  );
  // The jaw's share shrinks towards the throat, from all of j to half and then none, so the floor
  // tilts as if on a hinge.
  const floor = `M98 ${n(186 + j)}C112 ${n(184 + j)} 130 ${n(190 + j * 0.8)} 150 ${n(206 + j * 0.5)}L186 246L112 ${n(210 + j)}Z`;
  // The front points move by all of out and the inner ones by less or nothing, so a rounded lip
  // stretches forward and stays attached to the face.
  const upperLip = smoothCurve(
    [
      [76, 129],
      [64 - out * 0.8, 139 - lipGap * 0.1],
      [57 - out, lipUp - 9],
      [62 - out, lipUp - 1],
      [76 - out * 0.7, lipUp - 1],
      [88, lipUp - 8],
      [88, 136],
    ],
    true,
  );
  const lowerLip = smoothCurve(
    [
      [75 - out * 0.7 + back, lipDown + 1],
      [62 - out + back, lipDown + 2],
      [57 - out + back, lipDown + 11],
      [63 - out * 0.7 + back * 0.7, lipDown + 21],
      [74 + back * 0.3, lipDown + 26],
      [91, lipDown + 22],
      [90 + back * 0.1, lipDown + 8],
    ],
    true,
  );
  // Added on the left and subtracted on the right, so the arcs on both sides swing towards each
  // other and apart.
  const shake = Math.sin(time * 70) * 1.5;
  const waves = [0, 1, 2]
    .map(
      (ring) =>
        `<path d="M${n(206 - ring * 9 + shake)} 296q-9 14 0 28M${n(226 + ring * 9 - shake)} 296q9 14 0 28" opacity="${n(1 - ring * 0.3)}"/>`,
    )
    .join('');
  // The shift grows to 10 and starts over, so the lines seem to flow left: at time 0.1 it is 6.
  // Strengths below 0.08 draw nothing, and those above 1 count as 1.
  const air = (x: number, y: number, strength: number) =>
    strength < 0.08
      ? ''
      : `<g opacity="${n(Math.min(1, strength))}" transform="translate(${n(x - ((time * 60) % 10))} ${n(y)})"><path d="M0 -7H-20M0 0H-28M0 7H-20"/></g>`;
  // Painted from back to front: the lips come after the teeth, and the teeth after the tongue. Air
  // leaves the nose only if both nose and voice are above zero, since their product is its
  // strength.
  return `<path d="${headAndNeck}" fill="${skin}" stroke="${skinEdge}" stroke-width="3" stroke-linejoin="round"/>
    <path d="${noseRoom}" fill="${cavity}" opacity=".78"/>
    <path d="${mouthAndThroat}" fill="${cavity}"/>
    <path d="${velum}" fill="${flesh}"/>
    <path d="${floor}" fill="#C96473"/>
    <path d="${tongueShape}" fill="${tongue}" stroke="#C25A69" stroke-width="2.5"/>
    <path d="M88 ${n(130)}L102 132L100 148L92 160Q88 162 87 156Z" fill="${tooth}" stroke="#CFC6B4" stroke-width="1.5"/>
    <path d="M90 ${n(192 + j)}L103 ${n(192 + j)}L100 ${n(177 + j)}L94 ${n(166 + j)}Q90 ${n(165 + j)} 90 ${n(171 + j)}Z" fill="${tooth}" stroke="#CFC6B4" stroke-width="1.5"/>
    <path d="${upperLip}" fill="${lip}" stroke="${lipEdge}" stroke-width="1.5"/>
    <path d="${lowerLip}" fill="${lip}" stroke="${lipEdge}" stroke-width="1.5"/>
    <g fill="none" stroke="${accent}" stroke-width="4" stroke-linecap="round">
      ${voice > 0.1 ? `<g opacity="${n(voice)}">${waves}</g>` : ''}
      ${air(44 - out, (lipUp + lipDown) / 2, breath)}
      ${air(40, 118, nose * voice)}
    </g>`;
}
