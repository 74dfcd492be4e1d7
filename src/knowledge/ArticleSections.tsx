/*
 * Draws the body of an article as up to four cards: lecture, explanations, examples and common
 * mistakes. A card appears only if its part has content, and each one passes its layout event on
 * through place, under its section id. The lecture comes in already parsed, either as titled
 * sections of Markdown lines or as loose paragraphs, and LectureBody chooses between the two. Text
 * sizes in the lecture depend on whether the window counts as mobile.
 */
import type { ReactNode } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useIsMobile } from '@/app/screen/useWindow';
import { ACCENT, COMMON_MISTAKE } from './colors';
import type { KnowledgeArticleDocument } from './knowledgeFiles';
import { useKnowledgeLook } from './knowledgeLook';
import { isHeadingParagraph, type Lecture, tableCells } from './lecture';
import { type PlaceSection, SECTION_LABELS, type SectionId } from './useSectionSpy';

type ArticleSectionsProps = { document: KnowledgeArticleDocument; lecture: Lecture; place: PlaceSection };

export function ArticleSections({ document, lecture, place }: ArticleSectionsProps) {
  const { explanations, examples, mistakes } = document;
  const { quiet, title, text, soft, accentInk } = useKnowledgeLook();
  // Takes label and layout handler from the same id, so a card's heading can't drift apart from
  // the section it is measured as.
  const section = (id: SectionId) => ({ title: SECTION_LABELS[id], onLayout: place(id) });
  const inner = [styles.inner, { backgroundColor: quiet }];
  // In the map callbacks below, place is the index of the row and hides the prop of the same name,
  // so place(id) has to be called outside them, as section does. Examples are numbered from 1 with
  // two digits at least: index 0 gives "01", index 9 gives "10" and index 99 gives "100". The
  // index also serves as key, since the texts may repeat and the rows hold no state of their own.
  return (
    <>
      {lecture.sections.length || lecture.paragraphs.length ? (
        <Section icon="book-open-page-variant" {...section('lecture')}>
          <LectureBody lecture={lecture} />
        </Section>
      ) : null}
      {explanations.length ? (
        <Section icon="comment-text-outline" {...section('explanations')}>
          {explanations.map(({ point, chinese, english }, place) => (
            <View key={place} style={inner}>
              <Label style={[styles.point, title]}>{point}</Label>
              {chinese ? <Label style={[styles.text, text]}>{chinese}</Label> : null}
              {english ? <Label style={[styles.text, styles.bold, { color: accentInk }]}>{english}</Label> : null}
            </View>
          ))}
        </Section>
      ) : null}
      {examples.length ? (
        <Section icon="format-quote-open" {...section('examples')}>
          {examples.map(({ english, chinese }, place) => (
            <View key={place} style={[inner, styles.row]}>
              <Label style={[styles.number, { color: accentInk }]}>{String(place + 1).padStart(2, '0')}</Label>
              <View style={styles.growing}>
                {english ? <Label style={[styles.text, styles.bold, text]}>{english}</Label> : null}
                {chinese ? <Label style={[styles.text, soft]}>{chinese}</Label> : null}
              </View>
            </View>
          ))}
        </Section>
      ) : null}
      {mistakes.length ? (
        <Section icon="alert-circle-outline" {...section('mistakes')}>
          {mistakes.map((mistake, place) => (
            <View key={place} style={styles.row}>
              <Icon name="close-circle-outline" size={20} color={COMMON_MISTAKE} style={styles.sign} />
              <Label style={[styles.text, styles.growing, text]}>{mistake}</Label>
            </View>
          ))}
        </Section>
      ) : null}
    </>
  );
}

/**
 * The onLayout event belongs to the outer card, so the measured place includes the heading and the
 * padding.
 */
type SectionProps = {
  icon: IconName;
  title: string;
  onLayout: (event: LayoutChangeEvent) => void;
  children: ReactNode;
};

/**
 * The look's title style is renamed here, because title is already the heading's text.
 */
function Section({ icon, title, onLayout, children }: SectionProps) {
  const { card, title: look } = useKnowledgeLook();
  return (
    <View onLayout={onLayout} style={[card, styles.section]}>
      <View style={styles.head}>
        <Icon name={icon} size={22} color={ACCENT} />
        <Label role="heading" style={[styles.headText, look]}>
          {title}
        </Label>
      </View>
      {children}
    </View>
  );
}

/**
 * Sections win over paragraphs: if there is even one section, the paragraphs aren't drawn. The
 * caller makes sure that one of the two lists has something in it.
 */
function LectureBody({ lecture: { sections, paragraphs } }: { lecture: Lecture }) {
  const isMobile = useIsMobile();
  const { title, text } = useKnowledgeLook();
  // Both forms of the lecture use these two pairs of styles for headings, and the loose paragraphs
  // for their text; the theme's colours come second in each.
  const heading = [isMobile ? styles.heading : styles.wideHeading, title];
  const paragraph = [isMobile ? styles.paragraph : styles.wideParagraph, text];
  // Loose paragraphs carry no structure, so isHeadingParagraph decides line by line which look a
  // paragraph gets. Such a heading differs in style only and has no heading role, unlike the
  // section titles below.
  if (!sections.length) {
    return paragraphs.map((line, place) => (
      <Label key={place} style={isHeadingParagraph(line) ? heading : paragraph}>
        {line}
      </Label>
    ));
  }
  // The bottom margin adds to the card's own gap of 12, so sections on a wide screen lie 30 apart
  // and on a mobile one 24.
  return sections.map((section, place) => (
    <View key={place} style={[styles.lecture, { marginBottom: isMobile ? 12 : 18 }]}>
      <Label role="heading" style={heading}>
        {section.title}
      </Label>
      {section.lines.map((line, row) => (
        <MarkdownLine key={row} line={line} />
      ))}
    </View>
  ));
}

/** A line of Markdown: a table's row, or a list item with a bullet. */
function MarkdownLine({ line }: { line: string }) {
  const isMobile = useIsMobile();
  const { text, border, tint } = useKnowledgeLook();
  // An empty list means that the line isn't a row of a table, and it falls through to the bullet
  // below.
  const cells = tableCells(line);
  if (cells.length) {
    // On a wide screen the cells stand side by side, and flex: 1 gives them equal widths, so rows
    // with the same number of cells line up although each is a box of its own. On mobile the cells
    // are stacked inside the row's box.
    return (
      <View style={[styles.table, { borderColor: border, backgroundColor: tint }, !isMobile && styles.tableRow]}>
        {cells.map((cell, place) => (
          <Label key={place} style={[isMobile ? styles.cell : styles.wideCell, text]}>
            {cell}
          </Label>
        ))}
      </View>
    );
  }
  // The dot is a plain view, not a character, and the growing text beside it keeps wrapped lines
  // indented past the dot.
  return (
    <View style={styles.row}>
      <View style={styles.dot} />
      <Label style={[isMobile ? styles.paragraph : styles.wideParagraph, styles.growing, text]}>{line}</Label>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { padding: 14, gap: 12 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  headText: { fontSize: 18, lineHeight: 26 },
  inner: { borderRadius: 12, padding: 12, gap: 6 },
  row: { flexDirection: 'row', gap: 10 },
  growing: { flex: 1 },
  point: { fontSize: 15, lineHeight: 22 },
  text: { fontSize: 15, lineHeight: 23 },
  bold: { fontWeight: '700' },
  number: { fontSize: 14, lineHeight: 23, fontWeight: '700' },
  sign: { marginTop: 2 },
  lecture: { gap: 10 },
  heading: { fontSize: 16, lineHeight: 22 },
  wideHeading: { fontSize: 18, lineHeight: 25 },
  paragraph: { fontSize: 14, lineHeight: 23 },
  wideParagraph: { fontSize: 15, lineHeight: 26 },
  dot: { width: 7, height: 7, borderRadius: 4, marginTop: 8, backgroundColor: ACCENT },
  table: { borderWidth: 1, borderRadius: 10, paddingHorizontal: 12, paddingVertical: 8, gap: 4 },
  tableRow: { flexDirection: 'row', gap: 12 },
  cell: { fontSize: 13, lineHeight: 20, fontWeight: '700' },
  wideCell: { flex: 1, fontSize: 14, lineHeight: 21, fontWeight: '700' },
});
