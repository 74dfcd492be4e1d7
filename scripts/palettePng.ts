import { crc32, deflateSync } from 'node:zlib';

type Colour = { rgba: number[]; seen: number[]; count: number };

/** A PNG of at most 256 colours: flat drawings keep their look and lose two thirds of their weight. */
export function palettePng(width: number, height: number, pixels: Uint8Array): Buffer {
  const colours = new Map<number, Colour>();
  const view = new DataView(pixels.buffer, pixels.byteOffset);
  for (let at = 0; at < pixels.length; at += 4) {
    const colour = colours.get(view.getUint32(at));
    if (colour) {
      colour.count++;
    } else {
      const rgba = [...pixels.subarray(at, at + 4)];
      colours.set(view.getUint32(at), { rgba, seen: onBlackAndWhite(rgba), count: 1 });
    }
  }
  const groups = groupAlike([...colours.values()], 256);
  const palette = groups.map(mostFrequent);
  const indexes = new Map(groups.flatMap((group, index) => group.map((colour) => [colour, index])));

  const rows = Buffer.alloc((width + 1) * height); // each row starts with a 0: no filter, the best for a palette
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const colour = colours.get(view.getUint32((y * width + x) * 4));
      rows[y * (width + 1) + 1 + x] = (colour && indexes.get(colour)) ?? 0;
    }
  }
  const header = Buffer.from([0, 0, 0, 0, 0, 0, 0, 0, 8, 3, 0, 0, 0]); // 8 bits a pixel, in a palette
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    chunk('IHDR', header),
    chunk('PLTE', Buffer.from(palette.flatMap(([r = 0, g = 0, b = 0]) => [r, g, b]))),
    chunk('tRNS', Buffer.from(palette.map(([, , , alpha = 0]) => alpha))),
    chunk('IDAT', deflateSync(rows, { level: 9, memLevel: 9 })),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

/** Halves the group with the widest spread until there are enough groups. */
function groupAlike(colours: Colour[], most: number): Colour[][] {
  const groups = [measure(colours)];
  while (groups.length < most) {
    const widest = groups.reduce((a, b) => (b.spread > a.spread ? b : a));
    if (widest.spread === 0) break;
    const isLow = ({ seen }: Colour) => (seen[widest.side] ?? 0) <= widest.middle;
    const [low, high] = [widest.colours.filter(isLow), widest.colours.filter((colour) => !isLow(colour))];
    groups.splice(groups.indexOf(widest), 1, measure(low), measure(high));
  }
  return groups.map((group) => group.colours);
}

/** On which side of `seen` the colours differ most, and by how much. */
function measure(colours: Colour[]) {
  const sides = [0, 1, 2, 3, 4, 5].map((side) => {
    let [least, greatest] = [255, 0];
    for (const { seen } of colours) {
      least = Math.min(least, seen[side] ?? 0);
      greatest = Math.max(greatest, seen[side] ?? 0);
    }
    return { colours, side, spread: greatest - least, middle: (greatest + least) / 2 };
  });
  return sides.reduce((a, b) => (b.spread > a.spread ? b : a));
}

/** Red, green and blue as they look on a black page, then on a white one. */
function onBlackAndWhite([r = 0, g = 0, b = 0, alpha = 0]: number[]): number[] {
  const onBlack = [r, g, b].map((channel) => Math.round((channel * alpha) / 255));
  return [...onBlack, ...onBlack.map((channel) => channel + 255 - alpha)];
}

/** The colour of a flat area stays exact; only the blends at its edge bend to it. */
function mostFrequent(group: Colour[]): number[] {
  return group.reduce((a, b) => (b.count > a.count ? b : a)).rgba;
}

function chunk(type: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(type, 'latin1'), data]);
  const framed = Buffer.alloc(body.length + 8);
  framed.writeUInt32BE(data.length, 0);
  body.copy(framed, 4);
  framed.writeUInt32BE(crc32(body), body.length + 4);
  return framed;
}
