// Reduces the icon font to the icons that src/ uses.
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import subsetFont from 'subset-font';

const ROOT = join(import.meta.dirname, '..');
const TARGET = 'src/app/components/iconGlyphs.ts';
const library = fileURLToPath(import.meta.resolve('@expo/vector-icons/package.json'));
const vendor = join(library, '../build/vendor/react-native-vector-icons');

const glyphs: Record<string, number> = JSON.parse(
  readFileSync(join(vendor, 'glyphmaps/MaterialCommunityIcons.json'), 'utf8'),
);

/**
 * Finds icons by their quoted names in the source, so a name that is put together at run time is
 * missed and its glyph won't be in the font.
 */
const used = new Set<string>();
for (const file of readdirSync(join(ROOT, 'src'), { recursive: true, encoding: 'utf8' })) {
  // The generated list is skipped, or the names it already holds could count as used.
  if (!/\.tsx?$/.test(file) || file.endsWith('iconGlyphs.ts') || /\.test\.tsx?$/.test(file)) continue;
  const source = readFileSync(join(ROOT, 'src', file), 'utf8');
  if (!/\b(?:Icon|IconName|icon)\b/.test(source)) continue; // there, a text such as 'cloud' isn't an icon
  for (const [, name = ''] of source.matchAll(/['"]([a-z][a-z0-9-]*)['"]/g)) {
    // hasOwn keeps out words such as 'constructor', which `in` would find on every object.
    if (Object.hasOwn(glyphs, name)) used.add(name);
  }
}

/**
 * Sorted, so that the same icons give the same list whatever order the files are read in.
 */
const names = [...used].sort();
/**
 * fromCodePoint also takes code points above 0xFFFF, which fromCharCode would cut off.
 */
const letters = names.map((name) => String.fromCodePoint(glyphs[name] ?? 0)).join('');
const font = readFileSync(join(vendor, 'Fonts/MaterialCommunityIcons.ttf'));
writeFileSync(join(ROOT, 'assets/fonts/Icons.ttf'), await subsetFont(font, letters, { targetFormat: 'truetype' }));
writeFileSync(
  join(ROOT, TARGET),
  `// Made by \`npm run icons\`.\nexport const iconGlyphs = {\n${names
    .map((name) => `  ${/-/.test(name) ? `'${name}'` : name}: 0x${glyphs[name]?.toString(16)},\n`)
    .join('')}} as const;\n`,
);
console.log(`${names.length} icons`);
