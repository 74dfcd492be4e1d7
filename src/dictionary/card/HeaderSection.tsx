/*
 * Draws the top of the card: the word as a heading, with its parts of speech beside it or, when
 * the row is too narrow, wrapped below. It needs just these two fields, so it can also be drawn
 * from a bare word before the full record is there.
 */
import { StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useWindow } from '@/app/screen/useWindow';
import { headingSizeFor } from '../headingSize';
import type { WordDetailRecord } from '../wordDocument';
import { useWordDetailTheme } from './cardTheme';

type HeaderSectionProps = { data: Pick<WordDetailRecord, 'word' | 'partsOfSpeech'> };

export function HeaderSection({ data: { word, partsOfSpeech } }: HeaderSectionProps) {
  const { bgCard, bgPill, headerBorder, textMuted, wordTitle } = useWordDetailTheme().tokens;
  // The font size depends on the word and on the width left for it: a window 390 wide leaves 390 -
  // 112 = 278. It is passed after `styles.word` in the style list, so it overrides the 24 there,
  // while the line height stays 30.
  const fontSize = headingSizeFor(word, styles.word.fontSize, useWindow().width - BESIDE_WORD);
  return (
    <View style={[styles.header, { backgroundColor: bgCard, borderColor: headerBorder }]}>
      <Label role="heading" style={[styles.word, { fontSize, color: wordTitle }]}>
        {word}
      </Label>
      {partsOfSpeech.length ? (
        <View style={styles.tags}>
          {partsOfSpeech.map((pos) => (
            <Label key={pos} style={[styles.tag, { color: textMuted, backgroundColor: bgPill }]}>
              {pos}
            </Label>
          ))}
        </View>
      ) : null}
    </View>
  );
}

/** Width (px) that margins, edges and the close button take from the word on a phone. */
const BESIDE_WORD = 2 * 16 + 20 + 60;

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    columnGap: 12,
    rowGap: 6,
    minHeight: 78,
    padding: 20,
    paddingRight: 60, // for the close button
    borderBottomWidth: 1,
  },
  word: { flexShrink: 1, fontSize: 24, lineHeight: 30, fontWeight: '900' },
  tags: { flexDirection: 'row', gap: 8 },
  tag: {
    height: 18,
    paddingHorizontal: 8,
    borderRadius: 9,
    fontSize: 12,
    lineHeight: 18,
    overflow: 'hidden',
  },
});
