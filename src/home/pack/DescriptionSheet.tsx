/*
 * Shows a pack's description in a dialog, split into titled sections that scroll below a fixed
 * header and a band with the pack's title. The caller controls visibility; the close button, the
 * veil and the window itself all report to the same `onClose`.
 */
import { useMemo } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogHeader } from '@/app/components/DialogHeader';
import { DialogWindow } from '@/app/components/DialogWindow';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { usePackColors } from './colors';
import { parseDescriptionSections } from './descriptionSections';

type DescriptionSheetProps = { visible: boolean; title: string; description: string; onClose: () => void };

/**
 * Used for both the window's title and the visible header, which keeps the two alike.
 */
const TITLE = '课程简介';

/** A pack's whole description, section by section. */
export const DescriptionSheet = ({ visible, ...sheet }: DescriptionSheetProps) => (
  <DialogWindow visible={visible} title={TITLE} onClose={sheet.onClose}>
    <Description {...sheet} />
  </DialogWindow>
);

/**
 * Being a component of its own, it parses the text and reads theme and window size only when
 * `DialogWindow` renders its children.
 */
function Description({ title, description, onClose }: Omit<DescriptionSheetProps, 'visible'>) {
  const { colors, dark } = useAppTheme();
  const look = usePackColors().description;
  const { height } = useWindow();
  // Parsed again only when the description changes, not when the window is resized or the theme
  // switches.
  const sections = useMemo(() => parseDescriptionSections(description), [description]);
  // The card takes up to 70% of the window's height but its limit never falls below 220: a height
  // of 800 gives 560, while 300 would give 210 and is raised to 220.
  return (
    <DialogCard
      veil={look.veil}
      onVeilPress={onClose}
      sideMargin={16}
      style={[
        styles.card,
        { maxHeight: Math.max(220, height * 0.7) },
        dark && { borderWidth: 1, borderColor: colors.outlineVariant },
      ]}
    >
      <DialogHeader title={TITLE} onClose={onClose} />
      <View style={[styles.band, { backgroundColor: colors.surfaceVariant }]}>
        <View style={[styles.bar, { backgroundColor: colors.primary }]} />
        <Text numberOfLines={1} style={[styles.title, { color: colors.onSurface }]}>
          {title || '课程包'}
        </Text>
      </View>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.sections}>
        {sections.map((section, index) => {
          // The index is enough as a key, since the sections hold no state and their order follows
          // from the text. The chip's colours are looked up by the section's title; a title
          // without an entry keeps the plain chip style.
          return (
            <View key={index} style={styles.section}>
              <Text style={[styles.chip, look[section.title]]}>{section.title}</Text>
              <Text style={[styles.content, { color: colors.onSurfaceVariant }]}>{section.content}</Text>
            </View>
          );
        })}
      </ScrollView>
    </DialogCard>
  );
}

/**
 * Holds sizes and spacing only; colours depend on the theme and are added where the styles are
 * used. In `section`, `flex-start` keeps a chip as wide as its text instead of stretching it
 * across the card.
 */
const styles = StyleSheet.create({
  card: { maxWidth: 720, borderRadius: 20 },
  band: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 20, paddingVertical: 8 },
  bar: { width: 3, height: 16, borderRadius: 2 },
  title: { flex: 1, fontSize: 15, lineHeight: 22, fontWeight: '600' },
  sections: { gap: 14, paddingHorizontal: 20, paddingVertical: 14 },
  section: { alignItems: 'flex-start', gap: 6 },
  chip: {
    paddingHorizontal: 10,
    paddingVertical: 2,
    borderRadius: 10,
    fontSize: 12,
    lineHeight: 18,
    fontWeight: '600',
  },
  content: { fontSize: 13, lineHeight: 21 },
});
