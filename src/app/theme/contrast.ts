/** A little more than the 4.5 of the WCAG guidelines, since backgrounds vary. */
const LEAST_CONTRAST = 4.8;
const STEP = 0.04;

type Rgb = readonly [number, number, number];

/**
 * Needs the form #RRGGBB: '#FFF' would give 255, 15 and NaN.
 */
const parse = (color: string): Rgb => {
  const part = (start: number) => Number.parseInt(color.slice(start, start + 2), 16);
  return [part(1), part(3), part(5)];
};

const toHex = (color: Rgb) => `#${color.map((part) => Math.round(part).toString(16).padStart(2, '0')).join('')}`;

function luminance(color: Rgb): number {
  const [red, green, blue] = color.map((part) => {
    const share = part / 255;
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  }) as unknown as Rgb;
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

export function contrast(one: string, other: string): number {
  // Sorting makes the order of the arguments irrelevant. White and black give 1.05 / 0.05 = 21,
  // the highest ratio.
  const [bright, dim] = [luminance(parse(one)), luminance(parse(other))].sort((a, b) => b - a) as [number, number];
  return (bright + 0.05) / (dim + 0.05);
}

/** Makes the colour darker or lighter, until text in this colour is readable. */
export function readableOn(ground: string, color: string): string {
  // Black and white contrast equally with a ground of luminance 0.179, so brighter grounds get
  // darker text and the others lighter text.
  const end = luminance(parse(ground)) > 0.18 ? 0 : 255;
  let readable = color;
  // Each round mixes from the original `color`, so shares don't compound: towards black, 245
  // becomes 235 at 0.04 and 225 at 0.08.
  for (let share = STEP; contrast(readable, ground) < LEAST_CONTRAST && share <= 1; share += STEP) {
    readable = toHex(parse(color).map((part) => part + (end - part) * share) as unknown as Rgb);
  }
  return readable;
}
