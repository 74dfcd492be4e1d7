// Reads the widths of letters from the packaged fonts, so that a lesson knows a word's width without drawing it.
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const ROOT = join(import.meta.dirname, '..');

/** Gives the widths of printable ASCII characters, in hundredths of the font size. */
function readWidths(family: string): number[] {
  const file = readFileSync(join(ROOT, `assets/fonts/${family}.ttf`));
  const tableAt = (name: string): number => {
    for (let entry = 12; ; entry += 16) {
      if (file.toString('latin1', entry, entry + 4) === name) return file.readUInt32BE(entry + 8);
    }
  };
  const unitsPerEm = file.readUInt16BE(tableAt('head') + 18);
  const widthCount = file.readUInt16BE(tableAt('hhea') + 34);
  const glyphOf = readGlyphs(file, tableAt('cmap'));
  return Array.from({ length: 95 }, (_, letter) => {
    const glyph = Math.min(glyphOf(letter + 32), widthCount - 1); // glyphs beyond the table have its last width
    return Math.ceil((file.readUInt16BE(tableAt('hmtx') + 4 * glyph) / unitsPerEm) * 100);
  });
}

/** Reads the font's character map, in format 4. */
function readGlyphs(file: Buffer, cmap: number): (letter: number) => number {
  const tables = Array.from({ length: file.readUInt16BE(cmap + 2) }, (_, index) => cmap + 8 + 8 * index);
  const table = tables.map((entry) => cmap + file.readUInt32BE(entry)).find((at) => file.readUInt16BE(at) === 4)!;
  const size = file.readUInt16BE(table + 6);
  return (letter) => {
    let end = table + 14;
    while (file.readUInt16BE(end) < letter) end += 2;
    const start = end + size + 2;
    const [delta, offsetAt] = [file.readUInt16BE(start + size), start + 2 * size];
    const offset = file.readUInt16BE(offsetAt);
    const glyph = offset ? file.readUInt16BE(offsetAt + offset + 2 * (letter - file.readUInt16BE(start))) : letter;
    return (glyph + delta) & 0xffff;
  };
}

const families = readdirSync(join(ROOT, 'assets/fonts')).flatMap((file) => /^(.+-Regular)\.ttf$/.exec(file)?.[1] ?? []);
const rows = families.map((family) => `  '${family}':\n    '${readWidths(family).join(' ')}',\n`);
writeFileSync(
  join(ROOT, 'src/text/glyphWidths.ts'),
  `// Made by \`npx node scripts/glyphWidths.ts\`: from the blank to "~", in hundredths of the font's size.\nexport const glyphWidths = {\n${rows.join('')}} as const;\n`,
);
