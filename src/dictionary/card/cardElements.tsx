/*
 * Draws the small parts that make up a word card, from framed sections and their headings to
 * syllables, letter blocks and example sentences. Sizes and spacing come from the style sheet at
 * the end, while colours are read at render time through `useWordDetailTheme`, so a component
 * follows the nearest `WordDetailTheme` provider and is light without one. Nothing here keeps
 * state of its own: what is playing or active arrives through props, and presses go back to the
 * caller.
 */
import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Label } from '@/app/components/Label';
import { type HighlightedText, splitMeanings } from '../documentFields';
import { LineIcon, type LineIconName } from '../LineIcon';
import type { Scheme } from '../wordDocument';
import { useWordDetailTheme } from './cardTheme';

/**
 * The caller's `style` comes last in the list, so it can override the padding and gap, and the
 * themed colours too.
 */
export function SectionCard({ children, style }: { children: ReactNode; style?: StyleProp<ViewStyle> }) {
  const { bgCard, cardBorder, cardShadow } = useWordDetailTheme().tokens;
  return (
    <View style={[styles.section, { backgroundColor: bgCard, borderColor: cardBorder, boxShadow: cardShadow }, style]}>
      {children}
    </View>
  );
}

type SectionHeaderProps = { icon: LineIconName; label: string; style?: StyleProp<ViewStyle> };

export function SectionHeader({ icon, label, style }: SectionHeaderProps) {
  const { textAccent } = useWordDetailTheme().tokens;
  return (
    <View style={[styles.header, style]}>
      <LineIcon name={icon} color={textAccent} />
      <Label role="heading" style={[styles.headerText, { color: textAccent }]}>
        {label}
      </Label>
    </View>
  );
}

type SpeakerProps = { label: string; isPlaying: boolean; size?: number; onPress: () => void };

/**
 * A press calls `onPress` in both states, so the caller decides whether it starts or stops the
 * sound; `isPlaying` changes only the colour and the spoken label. `size` scales the icon alone,
 * and the area that takes the press stays the same.
 */
export function Speaker({ label, isPlaying, size = 18, onPress }: SpeakerProps) {
  const { textAccent, textMuted } = useWordDetailTheme().tokens;
  return (
    <Pressable
      role="button"
      aria-label={isPlaying ? `停止播放${label}` : `播放${label}`}
      onPress={onPress}
      style={({ pressed }) => [styles.speaker, pressed && styles.pressed]}
    >
      <LineIcon name="volume-2" size={size} color={isPlaying ? textAccent : textMuted} strokeWidth={1.3} />
    </Pressable>
  );
}

export function Pill({ text, scheme = 'gray' }: { text: string; scheme?: Scheme }) {
  const { bg, border, text: color } = useWordDetailTheme().colorScheme[scheme];
  return (
    <View style={[styles.pill, { backgroundColor: bg, borderColor: border }]}>
      <Label style={[styles.pillText, { color }]}>{text}</Label>
    </View>
  );
}

/**
 * Puts each meaning on a line of its own: "v. 原谅；打扰  n. 借口" becomes two labels, since
 * `splitMeanings` cuts only at blanks before an abbreviation that it knows. A text without such a
 * place stays whole.
 */
export function TranslationLine({ text }: { text: string }) {
  const { textPrimary } = useWordDetailTheme().tokens;
  return (
    <View style={styles.translation}>
      {splitMeanings(text).map((meaning) => {
        // The match includes the blanks after the full stop, so cutting by its length leaves the
        // bare meaning: for "n. 借口" the label is "n. " and `slice(3)` gives "借口". `exec` returns
        // null if no abbreviation leads, and then the empty label cuts nothing.
        const [label = ''] = /^[a-z]+\.\s*/i.exec(meaning) ?? [];
        return (
          <Label key={meaning} style={[styles.translationText, { color: textPrimary }]}>
            {label ? <Label style={styles.partOfSpeech}>{label}</Label> : null}
            {meaning.slice(label.length)}
          </Label>
        );
      })}
    </View>
  );
}

type SyllableChipProps = { text: string; scheme?: Scheme; isActive?: boolean };

/**
 * `isActive` reaches only `aria-selected`. A visible highlight needs another `scheme` from the
 * caller, such as one of `ACCENT_SCHEMES`.
 */
export function SyllableChip({ text, scheme = 'gray', isActive = false }: SyllableChipProps) {
  const { bg, border, text: color } = useWordDetailTheme().colorScheme[scheme];
  return (
    <View aria-selected={isActive} style={[styles.syllable, { backgroundColor: bg, borderColor: border }]}>
      <Label style={[styles.syllableText, { color }]}>{text}</Label>
    </View>
  );
}

type PhonicsBlockProps = { letters: string; sound: string; scheme: Scheme; isActive?: boolean };

/**
 * An active block grows by `transform`, which leaves the layout alone, and `zIndex` draws it over
 * its neighbours. The scales of block and text multiply: letters of 16 points reach 16 × 1.125 ×
 * 1.08, about 19.4. An empty `sound` leaves out the second line.
 */
export function PhonicsBlock({ letters, sound, scheme, isActive = false }: PhonicsBlockProps) {
  const { bg, border, text: color } = useWordDetailTheme().colorScheme[scheme];
  return (
    <View
      aria-selected={isActive}
      style={[styles.phonics, { backgroundColor: bg, borderColor: border }, isActive && styles.activePhonics]}
    >
      <Label style={[styles.letters, { color }, isActive && styles.activeLetters]}>{letters}</Label>
      {sound ? <Label style={[styles.sound, { color }, isActive && styles.activeSound]}>{sound}</Label> : null}
    </View>
  );
}

/**
 * The headword is nested in the sentence's own label, so that both wrap as one text. For a
 * sentence without a marked headword `splitHighlight` gives the index -1, which matches no part,
 * and everything stays plain.
 */
export function HighlightedSentence({ parts, highlightIndex }: HighlightedText) {
  const { textPrimary, headword, headwordBg } = useWordDetailTheme().tokens;
  return (
    <Label style={[styles.sentence, { color: textPrimary }]}>
      {parts.map((part, index) =>
        index === highlightIndex ? (
          <Label key={index} style={[styles.headword, { color: headword, backgroundColor: headwordBg }]}>
            {part}
          </Label>
        ) : (
          part
        ),
      )}
    </Label>
  );
}

const styles = StyleSheet.create({
  section: { padding: 16, gap: 12, borderWidth: 1, borderRadius: 8 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  headerText: { fontSize: 13, lineHeight: 18, fontWeight: '700' },
  /** Large enough for a finger, but takes only 24 points of its row. */
  speaker: { width: 40, height: 40, margin: -8, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  pill: {
    minWidth: 44,
    height: 24,
    paddingHorizontal: 8,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 4,
  },
  pillText: { fontSize: 12, lineHeight: 16, fontWeight: '700' },
  translation: { flex: 1 },
  translationText: { fontSize: 14, lineHeight: 22 },
  partOfSpeech: { fontWeight: '800' },
  syllable: { paddingHorizontal: 10, paddingVertical: 3, borderWidth: 1, borderRadius: 14 },
  syllableText: { fontSize: 14, lineHeight: 20, fontWeight: '500' },
  phonics: {
    minWidth: 36,
    paddingHorizontal: 8,
    paddingVertical: 6,
    alignItems: 'center',
    borderWidth: 1,
    borderRadius: 8,
  },
  activePhonics: { zIndex: 1, transform: [{ scale: 1.08 }] },
  letters: { fontSize: 16, lineHeight: 22, fontWeight: '500' },
  // Enlarged by `scale`, since a larger `fontSize` would move the neighbouring letters.
  activeLetters: { fontWeight: '600', transform: [{ scale: 18 / 16 }] },
  sound: { fontSize: 12, lineHeight: 17, fontWeight: '400' },
  activeSound: { fontWeight: '500', transform: [{ scale: 13 / 12 }] },
  sentence: { flexShrink: 1, fontSize: 13, lineHeight: 21 },
  headword: { fontWeight: '600' },
});
