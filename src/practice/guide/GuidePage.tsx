/*
 * Lays out the guide to one method from top to bottom: headline, theory with a portrait, benefits,
 * worked example and footer. All of it is derived from three props: the method's content, the
 * measurements for the window's width, and the colours for theme and method. `TheoryCard` and
 * `GuideExample` get the same three. Nothing here keeps state, so the parent switches methods by
 * passing another guide together with its colours.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import type { Benefit, MethodGuide } from './guideContent';
import { GuideExample } from './GuideExample';
import type { guideLayout } from './guideLayout';
import type { GuideColors } from './colors';

/**
 * `guide` and `colors` must belong to the same method, because accents are taken from both.
 * `layout` has whatever type `guideLayout` returns, so a measurement added there is available here
 * without another declaration.
 */
export type GuidePartProps = { guide: MethodGuide; layout: ReturnType<typeof guideLayout>; colors: GuideColors };

/** The guide's page for one method of splitting sentences. */
export function GuidePage({ guide, layout, colors }: GuidePartProps) {
  // `limit` is the width of the whole column, `cardWidth` that of one benefit card. The cards wrap
  // with gaps of 14, so a change to that gap can change how many fit in a row: two cards of 458
  // need 930 points.
  const { isNarrow, limit, cardWidth } = layout;
  // Column and footer have no common wrapper, because the footer must be a direct child of the
  // screen's growing, centring container: there it stretches across the full width, and its
  // automatic top margin pushes it to the bottom of a short page.
  return (
    <>
      <View style={[own.column, { width: limit }]}>
        <View style={own.hero}>
          <Text
            role="heading"
            style={[own.heroTitle, isNarrow ? own.narrowHeroTitle : own.wideHeroTitle, { color: colors.title }]}
          >
            {guide.heroTitle}
          </Text>
          <Text style={[own.heroSubtitle, { color: colors.body }]}>{guide.heroSubtitle}</Text>
        </View>
        <TheoryCard guide={guide} layout={layout} colors={colors} />
        <Text role="heading" aria-level={2} style={[own.sectionTitle, { color: colors.title }]}>
          {guide.benefitsTitle}
        </Text>
        <View style={own.benefits}>
          {guide.benefits.map((item) => (
            <BenefitCard
              key={item.title}
              item={item}
              colors={colors}
              isDarkMode={colors.isDark}
              cardWidth={cardWidth}
            />
          ))}
        </View>
        <GuideExample guide={guide} layout={layout} colors={colors} />
      </View>
      <View style={[own.footer, { backgroundColor: colors.footer }]}>
        <Text numberOfLines={1} style={[own.footerText, { color: colors.body }]}>
          选一种方法，从今天的课文开始练习吧
        </Text>
      </View>
    </>
  );
}

/**
 * Narrow windows put the portrait above the text, wide ones put it beside the text. In the row,
 * the text needs `flex: 1` to wrap within the remaining width; in the stack, it needs `alignSelf:
 * 'stretch'` to escape the centring meant for the portrait.
 */
function TheoryCard({ guide, layout: { isNarrow }, colors }: GuidePartProps) {
  const { accent, accentSoft, accentDarkSoft, authority } = guide;
  // The frame adds 8 points on each side, so the portrait takes up 126 points in narrow windows
  // and 164 in wide ones.
  const side = isNarrow ? 110 : 148;
  return (
    <View
      style={[
        own.theory,
        isNarrow ? own.stacked : own.beside,
        { backgroundColor: colors.surface, borderColor: colors.border },
      ]}
    >
      <View style={own.scholar}>
        <View style={[own.frame, { backgroundColor: colors.isDark ? accentDarkSoft : accentSoft }]}>
          <Image source={authority.image} style={{ width: side, height: side, borderRadius: 14 }} />
        </View>
        <Text style={[own.name, { color: colors.title }]}>{authority.name}</Text>
        <Text style={[own.role, { color: colors.body }]}>{authority.role}</Text>
      </View>
      <View style={isNarrow ? own.stackedText : own.besideText}>
        <View style={own.theoryTitleRow}>
          <Icon name={authority.icon} size={22} color={authority.iconColor} />
          <Text role="heading" aria-level={2} style={[own.theoryTitle, { color: colors.title }]}>
            {authority.title}
          </Text>
        </View>
        <Text style={[own.body, { color: colors.body }]}>{authority.body}</Text>
        <View style={[own.quote, { borderLeftColor: accent, backgroundColor: colors.quote }]}>
          <Text style={[own.body, own.quoteText, { color: colors.title }]}>{authority.quote}</Text>
        </View>
      </View>
    </View>
  );
}

/**
 * A `cardWidth` of `'100%'` gives each card a row of its own, as in a window of 759 points; from
 * 760 on it is a number of points.
 */
type BenefitCardProps = { item: Benefit; colors: GuideColors; isDarkMode: boolean; cardWidth: number | '100%' };

/**
 * The icon's ground is its own colour with two hexadecimal digits of opacity appended: `38` is 56
 * of 255, about 22%, and `1A` is 26 of 255, about 10%. So `iconColor` must be written as
 * `#rrggbb`; a name or the short `#rgb` would give an invalid colour.
 */
function BenefitCard({ item, colors, isDarkMode, cardWidth }: BenefitCardProps) {
  return (
    <View style={[own.benefit, { width: cardWidth, backgroundColor: colors.surface, borderColor: colors.border }]}>
      <View style={[own.benefitIcon, { backgroundColor: `${item.iconColor}${isDarkMode ? '38' : '1A'}` }]}>
        <Icon name={item.icon} size={22} color={item.iconColor} />
      </View>
      <Text style={[own.benefitTitle, { color: colors.title }]}>{item.title}</Text>
      <Text style={[own.body, { color: colors.body }]}>{item.desc}</Text>
    </View>
  );
}

/**
 * Cards in one row stretch to the tallest anyway; the `minHeight` of `benefit` keeps rows with
 * short texts at a similar height, and longer texts can still grow.
 */
const own = StyleSheet.create({
  column: { gap: 24, paddingTop: 28, paddingBottom: 36 },
  hero: { alignItems: 'center', gap: 14 },
  heroTitle: { fontWeight: 'bold', textAlign: 'center' },
  narrowHeroTitle: { fontSize: 30, lineHeight: 40 },
  wideHeroTitle: { fontSize: 46, lineHeight: 60 },
  heroSubtitle: { maxWidth: 680, fontSize: 16, lineHeight: 26, textAlign: 'center' },
  theory: { gap: 20, padding: 20, borderWidth: 1, borderRadius: 20 },
  stacked: { alignItems: 'center' },
  beside: { flexDirection: 'row', alignItems: 'center' },
  scholar: { alignItems: 'center' },
  frame: { padding: 8, borderRadius: 20 },
  name: { marginTop: 10, fontSize: 16, lineHeight: 22, fontWeight: 'bold' },
  role: { fontSize: 13, lineHeight: 20 },
  stackedText: { alignSelf: 'stretch', gap: 12 },
  besideText: { flex: 1, gap: 12 },
  theoryTitleRow: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  theoryTitle: { flexShrink: 1, fontSize: 19, lineHeight: 26, fontWeight: 'bold' },
  body: { fontSize: 15, lineHeight: 25 },
  quote: { paddingVertical: 10, paddingHorizontal: 16, borderLeftWidth: 4, borderRadius: 6 },
  // Slanted by a transform, because Chinese fonts have no italics.
  quoteText: { fontStyle: 'italic', transform: [{ skewX: '-6deg' }] },
  sectionTitle: { fontSize: 24, lineHeight: 32, fontWeight: 'bold', textAlign: 'center' },
  benefits: { flexDirection: 'row', flexWrap: 'wrap', gap: 14 },
  benefit: { minHeight: 198, padding: 20, gap: 8, borderWidth: 1, borderRadius: 18 },
  benefitIcon: { width: 46, height: 46, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  benefitTitle: { marginTop: 4, fontSize: 17, lineHeight: 24, fontWeight: 'bold' },
  footer: { alignSelf: 'stretch', marginTop: 'auto', paddingVertical: 18, paddingHorizontal: 16 },
  footerText: { fontSize: 12, lineHeight: 18, textAlign: 'center' },
});
