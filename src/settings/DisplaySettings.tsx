/*
 * Shows the settings for a lesson's main word and writes each choice straight to the settings
 * store. The component keeps no state of its own: a choice goes through a setter into the store,
 * and the subscriptions below bring the new value back to the controls and the sample. The
 * window's size stands in small print under the card.
 */
import { StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useWindow } from '@/app/screen/useWindow';
import { useSettingsStore } from '@/app/settings/useSettingsStore';
import { useAppTheme } from '@/app/theme/themes';
import { getWordFontFamilyStyle, normalizeWordFontFamily, WORD_FONT_FAMILY_OPTIONS } from '@/text/fonts';
import { OptionChips } from '@/text/OptionChips';
import WordColorControl from '@/text/WordColorControl';
import WordInputStyleSelector from '@/text/WordInputStyleSelector';
import { SectionTitle, SettingCard } from './SettingCard';

/**
 * Contains every letter of the English alphabet, so the sample shows each letter's shape in the
 * chosen font.
 */
const SAMPLE = 'The quick brown fox jumps over the lazy dog';

/** Settings for the look of a lesson's main word: its font, colour and input field. */
export function DisplaySettings() {
  const { colors, dark } = useAppTheme();
  const { width, height } = useWindow();
  // Normalising in the selector gives the chips and the sample the same value, whatever form is
  // stored; the selected chip and the sample's font therefore can't disagree.
  const wordFontFamily = useSettingsStore((settings) => normalizeWordFontFamily(settings.wordFontFamily));
  const wordInputStyle = useSettingsStore((settings) => settings.wordInputStyle);
  const wordColor = useSettingsStore((settings) => settings.wordColor);
  // Read without a subscription, since only the values above need to cause a render. The `void` in
  // the handlers below drops the setters' results, so nothing here waits for a choice to be saved.
  const { setWordFontFamily, setWordInputStyle, setWordColor } = useSettingsStore.getState();
  return (
    <>
      <SectionTitle>界面设置</SectionTitle>
      <SettingCard>
        <View style={styles.texts}>
          <Label style={[styles.heading, { color: colors.onSurface }]}>内容显示设置</Label>
          <Label style={[styles.text, { color: colors.onSurfaceVariant }]}>
            控制学习页主单词的字体、输入框样式和颜色。
          </Label>
        </View>
        <OptionChips
          title="主单词字体"
          options={WORD_FONT_FAMILY_OPTIONS}
          selected={wordFontFamily}
          onSelect={(value) => void setWordFontFamily(value)}
          isDarkMode={dark}
        />
        <Label
          numberOfLines={3}
          style={[styles.sample, getWordFontFamilyStyle(wordFontFamily), { color: colors.onSurface }]}
        >
          {SAMPLE}
        </Label>
        <WordInputStyleSelector
          isDarkMode={dark}
          selectedStyle={wordInputStyle}
          onSelect={(value) => void setWordInputStyle(value)}
          containerStyle={styles.wide}
        />
        <WordColorControl
          isDarkMode={dark}
          wordColor={wordColor}
          setWordColor={(value) => void setWordColor(value)}
          containerStyle={styles.wide}
        />
      </SettingCard>
      <Label aria-hidden style={[styles.windowSize, { color: colors.onSurface }]}>
        {`${width} x ${height}`}
      </Label>
    </>
  );
}

/**
 * `wide` goes to both the input style and the colour control; its zero margin leaves the spacing
 * to the card's gap of 16.
 */
const styles = StyleSheet.create({
  texts: { gap: 4 },
  heading: { fontSize: 16, lineHeight: 24, fontWeight: '700' },
  text: { fontSize: 13, lineHeight: 20 },
  sample: { fontSize: 20, lineHeight: 28 },
  wide: { width: '100%', marginTop: 0 },
  /** Customer service reads the window's size on screenshots that learners send. */
  windowSize: { alignSelf: 'flex-end', fontSize: 12, opacity: 0.65 },
});
