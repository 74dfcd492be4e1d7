/*
 * Renders a bottom sheet in which the learner picks the accent for spoken words. The current
 * choice is read from the settings store and a tap writes the new one straight back, so there is
 * no draft state and no confirm step. The store update then re-renders the rows with the new mark.
 * Whether the sheet is visible belongs to the parent: the close button and a press on the veil
 * both just call onClose.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { BottomSheet } from '@/app/components/BottomSheet';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { PRONUNCIATION_OPTIONS, useSettingsStore } from '@/app/settings/useSettingsStore';
import { usePalette } from './colors';

/**
 * Keyed by the option's value. An option without an entry here would show its icon but no text,
 * although its aria-label would still be read out, so extend both together.
 */
const SHORT_LABELS: Readonly<Record<string, string>> = { american: '美音', british: '英音' };

/** Stays open after a choice, so that learners can compare the pronunciations. */
export function PronunciationSheet({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  const palette = usePalette();
  const pronunciation = useSettingsStore((settings) => settings.pronunciation);
  const setPronunciation = useSettingsStore((settings) => settings.setPronunciation);
  return (
    <BottomSheet isOpen={isOpen} title="发音设置" size={{ maxHeight: 320 }} onClose={onClose} onVeilPress={onClose}>
      <View style={[styles.content, { backgroundColor: palette.card }]}>
        <View style={[styles.handle, { backgroundColor: palette.settingsHandle }]} />
        <View style={styles.header}>
          <View style={styles.texts}>
            <Label role="heading" style={[styles.title, { color: palette.text }]}>
              发音设置
            </Label>
            <Label style={[styles.subtitle, { color: palette.muted }]}>选择学习时使用的单词发音</Label>
          </View>
          <Pressable
            role="button"
            aria-label="关闭"
            hitSlop={8}
            onPress={onClose}
            style={[styles.close, { backgroundColor: palette.soft }]}
          >
            <Icon name="close" size={20} color={palette.headerIcon} />
          </Pressable>
        </View>
        <View role="radiogroup" style={[styles.options, { backgroundColor: palette.soft }]}>
          {PRONUNCIATION_OPTIONS.map(({ value, label }) => {
            // With 'american' stored, that option gets the check icon, primary ink and card
            // background, while 'british' keeps the speaker icon and plain text colour. A stored
            // value that matches no option leaves all of them unchecked.
            const isChosen = value === pronunciation;
            const ink = isChosen ? palette.primary : palette.text;
            return (
              <Pressable
                key={value}
                role="radio"
                aria-checked={isChosen}
                aria-label={label}
                onPress={() => setPronunciation(value)}
                style={[styles.option, isChosen && { backgroundColor: palette.card }]}
              >
                <Icon name={isChosen ? 'check' : 'volume-high'} size={20} color={ink} />
                <Label style={[styles.optionText, { color: ink }]}>{SHORT_LABELS[value]}</Label>
              </Pressable>
            );
          })}
        </View>
      </View>
    </BottomSheet>
  );
}

/**
 * Heights add up to 10 + 5 + 18 + 48 + 18 + 64 + 20 = 183 while each label fits on one line, which
 * leaves room under the sheet's maxHeight of 320.
 */
const styles = StyleSheet.create({
  content: { padding: 20, paddingTop: 10, gap: 18 },
  handle: { width: 44, height: 5, borderRadius: 3, alignSelf: 'center' },
  header: { flexDirection: 'row', alignItems: 'center' },
  texts: { flex: 1 },
  title: { fontSize: 19, lineHeight: 28, fontWeight: '800' },
  subtitle: { fontSize: 14, lineHeight: 20 },
  close: { width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
  options: { flexDirection: 'row', gap: 6, padding: 6, borderRadius: 18 },
  option: {
    flex: 1,
    height: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderRadius: 14,
  },
  optionText: { fontSize: 16, lineHeight: 22, fontWeight: '700' },
});
