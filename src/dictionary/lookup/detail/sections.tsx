/*
 * Draws the sections below the hero of a word's page. Each exported section takes its part of the
 * word's details and returns null if that part is empty, so the page can list them all without
 * checks and no heading stands above nothing. They share the titled frame and the sound button,
 * which hands an address to the page's `onPlayAudio`; nothing here plays audio or keeps state.
 */
import { Fragment, type ReactNode } from 'react';
import { Pressable, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { buildFixedPhraseAudioUrl } from '../../addresses';
import { LineIcon } from '../../LineIcon';
import type { LookupExample, LookupWordDetail } from '../lookupDetail';
import type { WordLookupStyles } from '../styles';

type Play = (address: string | null) => void;
type WithStyles = { styles: WordLookupStyles };

/** The word card shows more: `MOST_EXAMPLES` in `wordDocument.ts`. */
const MOST_EXAMPLES = 6;

/**
 * Frame with a heading for a section that has one title. `RelationSection` builds its own, since
 * it puts up to three headings into one section.
 */
const Section = ({ title, children, styles }: WithStyles & { title: string; children: ReactNode }) => (
  <View style={styles.detailSection}>
    <Label role="heading" style={styles.detailSectionTitle}>
      {title}
    </Label>
    {children}
  </View>
);

type SoundButtonProps = WithStyles & { address: string | null; text: string; onPlayAudio: Play };

/**
 * Renders nothing for a null or empty address, so callers pass what they have without a check.
 * `text` is used just for the spoken label, which tells apart the otherwise equal icons on a page.
 */
const SoundButton = ({ address, text, onPlayAudio, styles }: SoundButtonProps) =>
  address ? (
    <Pressable
      role="button"
      aria-label={`播放${text}`}
      onPress={() => onPlayAudio(address)}
      style={styles.sectionSoundButton}
    >
      <LineIcon name="volume-2" size={18} color={styles.colors.brandText} strokeWidth={1.3} />
    </Pressable>
  ) : null;

type ExampleSectionProps = WithStyles & { examples: readonly LookupExample[]; onPlayAudio: Play };

/**
 * Shows the first six examples in their given order: of eight, the last two are left out. A
 * sentence comes in parts, and the highlighted ones become Labels nested in the sentence's own
 * Label, while the others stay bare strings, so the sentence remains one text. Spacing is added
 * from the second example on, and a missing translation leaves no blank line.
 */
export function ExampleSection({ examples, onPlayAudio, styles }: ExampleSectionProps) {
  if (!examples.length) return null;
  return (
    <Section title="例句" styles={styles}>
      {examples.slice(0, MOST_EXAMPLES).map((item, index) => (
        <View key={index} style={[styles.exampleRowHeader, index > 0 && styles.exampleItemSpaced]}>
          <View style={styles.exampleTextWrap}>
            <Label style={styles.exampleEn}>
              {item.parts.map(({ text, highlight }, place) =>
                highlight ? (
                  <Label key={place} style={styles.exampleHighlight}>
                    {text}
                  </Label>
                ) : (
                  text
                ),
              )}
            </Label>
            {item.chinese ? <Label style={styles.exampleCn}>{item.chinese}</Label> : null}
          </View>
          <SoundButton address={item.audioUrl} text={item.english} onPlayAudio={onPlayAudio} styles={styles} />
        </View>
      ))}
    </Section>
  );
}

/**
 * An empty analysis hides the whole section with its heading.
 */
export const AnalysisSection = ({ analysis, styles }: WithStyles & { analysis: string }) =>
  analysis ? (
    <Section title="词义解析" styles={styles}>
      <Label style={styles.analysisText}>{analysis}</Label>
    </Section>
  ) : null;

type TagListProps = WithStyles & { items: readonly string[]; tone: 'green' | 'red' };

/**
 * The text of a tag is also its key, so `items` must not hold the same text twice, or React warns
 * and may mix up the tags.
 */
function TagList({ items, tone, styles }: TagListProps) {
  const isRed = tone === 'red';
  return (
    <View style={styles.tagList}>
      {items.map((item) => (
        <View key={item} style={[styles.tag, isRed ? styles.tagRed : styles.tagGreen]}>
          <Label style={[styles.tagText, isRed ? styles.tagTextRed : styles.tagTextGreen]}>{item}</Label>
        </View>
      ))}
    </View>
  );
}

/**
 * Order, titles and colours of the columns. The first entry of each row is a field of
 * `LookupWordDetail`, and `as const` keeps it a literal type, so `detail[relation]` type-checks
 * and `tone` fits `TagList`.
 */
const RELATIONS = [
  ['synonyms', '近义词', 'green'],
  ['antonyms', '反义词', 'red'],
  ['forms', '词形变化', 'green'],
] as const;

export function RelationSection({ detail, styles }: WithStyles & { detail: LookupWordDetail }) {
  // Drops the empty lists but keeps the order. With three synonyms, no antonyms and two forms, the
  // columns are 近义词 and 词形变化; with three empty lists the section disappears.
  const filled = RELATIONS.filter(([relation]) => detail[relation].length);
  if (!filled.length) return null;
  return (
    <View style={[styles.detailSection, styles.relationSection]}>
      {filled.map(([relation, title, tone]) => (
        <View key={relation} style={styles.relationColumn}>
          <Label role="heading" style={styles.detailSectionTitle}>
            {title}
          </Label>
          <TagList items={detail[relation]} tone={tone} styles={styles} />
        </View>
      ))}
    </View>
  );
}

/** Shows the parts of a word as a sum: re（again） + view = review. */
export function AffixSection({ detail: { affixes, word }, styles }: WithStyles & { detail: LookupWordDetail }) {
  // Without parts the sum would read just "= review". Below, index 0 is falsy, so the first part
  // gets no plus sign before it: two parts give one plus sign, and a single part gives none.
  if (!affixes.length) return null;
  return (
    <Section title="词根词缀" styles={styles}>
      <View style={styles.affixBox}>
        {affixes.map(({ text, meaning }, index) => (
          <Fragment key={index}>
            {index ? <Label style={styles.affixOperator}>+</Label> : null}
            <Label style={styles.affixPiece}>
              {text}
              {meaning ? <Label style={styles.affixMeaning}>{`（${meaning}）`}</Label> : null}
            </Label>
          </Fragment>
        ))}
        <Label style={styles.affixOperator}>=</Label>
        <Label style={styles.affixPiece}>{word}</Label>
      </View>
    </Section>
  );
}

type CollocationSectionProps = WithStyles & { collocations: LookupWordDetail['collocations']; onPlayAudio: Play };

/**
 * Unlike examples, which bring their own `audioUrl`, a phrase gets its address built from its
 * text. The list is not cut to a maximum.
 */
export function CollocationSection({ collocations, onPlayAudio, styles }: CollocationSectionProps) {
  if (!collocations.length) return null;
  return (
    <Section title="固定搭配" styles={styles}>
      <View style={styles.collocationList}>
        {collocations.map(({ phrase, meaning }, index) => (
          <View key={index} style={styles.collocationRow}>
            <View style={styles.collocationTextWrap}>
              <Label style={styles.collocationPhrase}>{phrase}</Label>
              <Label style={styles.collocationMeaning}>{meaning}</Label>
            </View>
            <SoundButton
              address={buildFixedPhraseAudioUrl(phrase)}
              text={phrase}
              onPlayAudio={onPlayAudio}
              styles={styles}
            />
          </View>
        ))}
      </View>
    </Section>
  );
}
