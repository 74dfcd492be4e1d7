/*
 * Shows a guide's worked example in a tinted panel. An example with `steps` becomes a list of
 * numbered steps, each with an English line, a Chinese line and a note; any other becomes a row of
 * chunks with two explanations below. Accents are settled once in `GuideExample` and passed down.
 * The lines of a step are cut into small pieces that wrap and carry their own underlines, while
 * screen readers get the whole sentence.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { ToldAsOne } from '@/platform/toldAsOne';
import type { GuideColors } from './colors';
import type { ChunkExample, SkeletonExample, SkeletonStep } from './guideContent';
import type { GuidePartProps } from './GuidePage';
import { expandSegments, type StyledPiece } from './styledPieces';

/**
 * The test for `steps` also tells TypeScript which kind of example each branch gets. The disc is
 * drawn only in the light theme: it is 200 points wide and starts 70 beyond the top and right
 * edges, so the panel's clipping leaves 130 points of it in each direction.
 */
export function GuideExample({ guide, layout, colors }: GuidePartProps) {
  const { example, accentStrong, accentSoft } = guide;
  // The strong accent is used on the light panel only; on the dark one, icon and heading take the
  // title colour.
  const ink = colors.isDark ? colors.title : accentStrong;
  return (
    <View style={[own.panel, { backgroundColor: colors.isDark ? example.toneBgDark : example.toneBgLight }]}>
      {colors.isDark ? null : <View style={[own.disc, { backgroundColor: accentSoft }]} />}
      <View style={own.titleRow}>
        <Icon name={example.icon} size={24} color={ink} />
        <Text role="heading" aria-level={2} style={[own.title, { color: ink }]}>
          {example.title}
        </Text>
      </View>
      {'steps' in example ? (
        <Steps example={example} accent={accentOf(guide.accent, colors)} colors={colors} />
      ) : (
        <Chunks
          example={example}
          accent={accentOf(guide.accent, colors)}
          accentGround={colors.isDark ? guide.accentDarkSoft : accentSoft}
          isStacked={layout.isNarrow}
          colors={colors}
        />
      )}
    </View>
  );
}

/**
 * In the dark theme the guide's own accent gives way to the active tab's text colour, which
 * `guideColors` has already picked for the method, such as `#a5b4fc` for chunking.
 */
const accentOf = (accent: string, { isDark, tabActiveText }: GuideColors): string => (isDark ? tabActiveText : accent);

type ChunksProps = {
  example: ChunkExample;
  accent: string;
  /**
   * Lies behind the primary chips only; the others use `colors.chip`.
   */
  accentGround: string;
  isStacked: boolean;
  colors: GuideColors;
};

/**
 * The English text is each chunk's key, so an example mustn't contain the same `en` twice. A slash
 * follows each chunk but the last: three chunks get two slashes, which screen readers skip.
 */
function Chunks({ example, accent, accentGround, isStacked, colors }: ChunksProps) {
  // The titles serve as keys below, so the two must differ.
  const blocks = [
    { title: example.introTitle, body: example.introBody },
    { title: example.outroTitle, body: example.outroBody },
  ];
  return (
    <View style={[own.card, { backgroundColor: colors.surface, borderColor: colors.border }]}>
      <View style={own.segments}>
        {example.segments.map(({ en, zh, primary }, place) => (
          <View key={en} style={own.segment}>
            <View style={own.segmentColumn}>
              <Text
                style={[
                  own.chip,
                  { backgroundColor: primary ? accentGround : colors.chip, color: primary ? accent : colors.title },
                ]}
              >
                {en}
              </Text>
              <Text style={[own.small, { color: accent }]}>{zh}</Text>
            </View>
            {place < example.segments.length - 1 ? (
              <Text aria-hidden style={[own.slash, { color: colors.body }]}>
                /
              </Text>
            ) : null}
          </View>
        ))}
      </View>
      <View style={[own.blocks, isStacked ? null : own.beside, { borderColor: colors.border }]}>
        {blocks.map(({ title, body }) => (
          <View key={title} style={isStacked ? null : own.half}>
            <Text style={[own.blockTitle, { color: accent }]}>{`• ${title}`}</Text>
            <Text style={[own.body, { color: colors.body }]}>{body}</Text>
          </View>
        ))}
      </View>
    </View>
  );
}

type StepsProps = { example: SkeletonExample; accent: string; colors: GuideColors };

/**
 * `step.step` is both the key and the text in the badge, so it must be unique within an example.
 */
const Steps = ({ example, accent, colors }: StepsProps) => (
  <View style={own.steps}>
    {example.steps.map((step) => (
      <Step key={step.step} step={step} accent={accent} colors={colors} />
    ))}
  </View>
);

function Step({ step, accent, colors }: { step: SkeletonStep; accent: string; colors: GuideColors }) {
  return (
    <View style={own.step}>
      <View style={own.titleRow}>
        <View style={[own.badge, { backgroundColor: accent }]}>
          <Text style={[own.badgeText, { color: colors.onAccent }]}>{step.step}</Text>
        </View>
        <Text style={[own.stepTitle, { color: accent }]}>{step.title}</Text>
      </View>
      <View style={[own.card, { backgroundColor: colors.surface, borderColor: colors.border }]}>
        <StyledLine pieces={step.english} colors={colors} isEnglish />
        <StyledLine pieces={step.chinese} colors={colors} />
        <Text style={[own.body, own.explain, { color: colors.body, borderColor: colors.border }]}>
          {`注释：${step.explain}`}
        </Text>
      </View>
    </View>
  );
}

type StyledLineProps = { pieces: readonly StyledPiece[]; colors: GuideColors; isEnglish?: boolean };

/**
 * English and Chinese lines share the colours of each style, so matching parts of the two
 * sentences look alike. Only the size and the italics depend on the language.
 */
function StyledLine({ pieces, colors, isEnglish = false }: StyledLineProps) {
  // Joined from the pieces before they are split, so the spoken sentence keeps its wording and
  // spaces.
  return (
    <ToldAsOne text={pieces.map(({ text }) => text).join('')} style={own.line}>
      {expandSegments(pieces).map(({ text, style }, place) => {
        const letters = [own.piece, isEnglish ? own.english : own.chinese];
        // Spaces that `expandSegments` cuts out of highlighted text arrive here as normal pieces,
        // which is why the underline stops between words. Their place is the key, since a piece
        // such as a single space can occur repeatedly.
        if (style === 'normal') {
          return (
            <Text key={place} style={[letters, { color: colors.title }]}>
              {text}
            </Text>
          );
        }
        // `colors.pieces` has no entry for `normal`, so this lookup relies on the return above; a
        // new style needs a colour there. The underline is the bottom border of the surrounding
        // view and takes the same colour as the letters.
        const color = colors.pieces[style];
        return (
          <View key={place} style={[own.underlined, { borderColor: color }]}>
            <Text style={[letters, { color }, isEnglish && style === 'modifier' && own.italic]}>{text}</Text>
          </View>
        );
      })}
    </ToldAsOne>
  );
}

/**
 * On iOS a `Text` needs `overflow: 'hidden'` for its ground to follow `borderRadius`, as in
 * `chip`; in `panel` it cuts off the disc.
 */
const own = StyleSheet.create({
  panel: { gap: 18, padding: 20, borderRadius: 24, overflow: 'hidden' },
  disc: { position: 'absolute', top: -70, right: -70, width: 200, height: 200, borderRadius: 100 },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flexShrink: 1, fontSize: 20, lineHeight: 28, fontWeight: 'bold' },
  card: { gap: 12, padding: 18, borderWidth: 1, borderRadius: 18 },
  segments: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8, rowGap: 12 },
  segment: { flexDirection: 'row', gap: 8 },
  segmentColumn: { alignItems: 'center', gap: 4 },
  chip: {
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 10,
    overflow: 'hidden',
    fontSize: 16,
    lineHeight: 22,
    fontWeight: '600',
  },
  slash: { paddingTop: 6, fontSize: 16, lineHeight: 22 },
  small: { fontSize: 13, lineHeight: 20 },
  blocks: { gap: 16, paddingTop: 16, borderTopWidth: 1 },
  beside: { flexDirection: 'row' },
  half: { flex: 1 },
  blockTitle: { marginBottom: 4, fontSize: 15, lineHeight: 22, fontWeight: 'bold' },
  body: { fontSize: 14, lineHeight: 23 },
  steps: { gap: 20 },
  step: { gap: 10 },
  badge: { width: 30, height: 30, borderRadius: 15, alignItems: 'center', justifyContent: 'center' },
  badgeText: { fontSize: 15, lineHeight: 20, fontWeight: 'bold' },
  stepTitle: { flexShrink: 1, fontSize: 16, lineHeight: 22, fontWeight: 'bold' },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', rowGap: 4 },
  piece: { fontWeight: 'bold' },
  english: { fontSize: 19, lineHeight: 27 },
  chinese: { fontSize: 16, lineHeight: 24 },
  italic: { fontStyle: 'italic' },
  underlined: { borderBottomWidth: 1.5 },
  explain: { paddingTop: 12, borderTopWidth: 1 },
});
