/*
 * Draws a small example of a split method from the fixed sentences below. For chunking it shows a
 * sentence, its translation and one coloured box for each group of words. Otherwise it shows a
 * sentence with its core words underlined, and then the core alone with the role of each word.
 * Nothing here takes presses or keeps state, so it can be placed inside a pressable tile.
 */
import { StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';
import { usePickerColors } from './colors';
import type { SplitMethod } from './modes';

/**
 * `as const` keeps `says` as the exact words 'who', 'does' and 'where', which serve as keys into
 * the picker's `chunks` colours. The English parts joined with spaces give the sentence written
 * out in `Chunks`, so change both together.
 */
const CHUNKS = [
  { english: 'The cat', chinese: '那只猫', says: 'who' },
  { english: 'is sleeping', chinese: '正在睡觉', says: 'does' },
  { english: 'on the mat.', chinese: '在地毯上', says: 'where' },
] as const;

/**
 * Each word is also a React key, so no word may occur twice. The full stop belongs to the last
 * word.
 */
const SENTENCE = ['My', 'sister', 'often', 'reads', 'interesting', 'books', 'at', 'night.'];

/**
 * `english` must equal a word of `SENTENCE` exactly, with its case and punctuation, or that word
 * isn't underlined there. `joint` is drawn before its own word, which is why the first one is
 * empty: sister | reads + books.
 */
const CORE = [
  { english: 'sister', chinese: '姐姐', role: '主语', joint: '' },
  { english: 'reads', chinese: '读', role: '谓语', joint: '|' },
  { english: 'books', chinese: '书', role: '宾语', joint: '+' },
];
const CORE_WORDS = new Set(CORE.map(({ english }) => english));

/**
 * Whatever isn't 'chunking' gets the skeleton example, so a third method would need a branch of
 * its own here.
 */
export function MethodPreview({ method }: { method: SplitMethod }) {
  const { colors } = useAppTheme();
  return (
    <View style={own.preview}>
      <Label style={[own.caption, { color: colors.onSurfaceVariant }]}>示例</Label>
      {method === 'chunking' ? <Chunks /> : <Skeleton />}
    </View>
  );
}

function Chunks() {
  const { chunks } = usePickerColors();
  const { colors } = useAppTheme();
  return (
    <>
      <Label style={[own.sentence, { color: colors.onSurface }]}>The cat is sleeping on the mat.</Label>
      <Label style={[own.small, { color: colors.onSurfaceVariant }]}>那只猫正在地毯上睡觉</Label>
      <View style={own.chunks}>
        {CHUNKS.map(({ english, chinese, says }) => {
          // One `ink` colours both the English and the Chinese line, so it has to be readable on
          // `ground`.
          const { ground: backgroundColor, ink: color } = chunks[says];
          return (
            <View key={english} style={[own.chunk, { backgroundColor }]}>
              <Label numberOfLines={2} style={[own.word, { color }]}>
                {english}
              </Label>
              <Label numberOfLines={2} style={[own.small, { color }]}>
                {chinese}
              </Label>
            </View>
          );
        })}
      </View>
    </>
  );
}

/**
 * Each word is a label of its own in a wrapping row. The spaces come from `columnGap`, so the
 * underline ends with each word and a long sentence can break between any two.
 */
function Skeleton() {
  const { colors } = useAppTheme();
  const { core } = usePickerColors();
  return (
    <>
      <View style={own.words}>
        {SENTENCE.map((word) => (
          <Label
            key={word}
            style={[
              own.sentence,
              CORE_WORDS.has(word) ? [own.core, { color: core.ink }] : { color: colors.onSurfaceVariant },
            ]}
          >
            {word}
          </Label>
        ))}
      </View>
      <Label style={[own.small, { color: colors.onSurfaceVariant }]}>我姐姐经常在晚上看书。</Label>
      <View style={own.words}>
        {CORE.map(({ english, chinese, role, joint }) => (
          <View key={english} style={own.coreWord}>
            {joint ? <Label style={[own.joint, { color: colors.onSurfaceVariant }]}>{joint}</Label> : null}
            <View style={own.column}>
              <Label style={[own.word, { color: core.ink }]}>{english}</Label>
              <Label style={[own.small, { color: colors.onSurface }]}>{chinese}</Label>
              <Label style={[own.role, { color: core.ink, backgroundColor: core.role }]}>{role}</Label>
            </View>
          </View>
        ))}
      </View>
    </>
  );
}

/**
 * Three chunks with a basis of 28% need 84% of the row, which leaves room for the two gaps of 8;
 * then they grow to fill it. In a very narrow row `minWidth` makes them wrap.
 */
const own = StyleSheet.create({
  preview: { gap: 6 },
  caption: { fontSize: 12, lineHeight: 16, fontWeight: '600' },
  sentence: { fontSize: 14, lineHeight: 20 },
  small: { fontSize: 12, lineHeight: 18 },
  word: { fontSize: 13, lineHeight: 18, fontWeight: 'bold', textAlign: 'center' },
  chunks: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 2 },
  chunk: { flexGrow: 1, flexBasis: '28%', minWidth: 72, alignItems: 'center', padding: 8, borderRadius: 10 },
  words: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 6, rowGap: 2 },
  core: { fontWeight: 'bold', textDecorationLine: 'underline' },
  coreWord: { flexDirection: 'row', alignItems: 'center', gap: 10, marginRight: 6 },
  column: { alignItems: 'center' },
  joint: { fontSize: 16, lineHeight: 22 },
  role: { marginTop: 2, paddingHorizontal: 8, borderRadius: 8, overflow: 'hidden', fontSize: 12, lineHeight: 18 },
});
