/*
 * Offers the word colours as option chips, passing the stored setting through `normalizeWordColor`
 * before it is compared with the options.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { normalizeWordColor, WORD_COLOR_OPTIONS, type WordColor } from './fonts';
import { OptionChips } from './OptionChips';

type WordColorControlProps = {
  isDarkMode: boolean;
  /** The stored setting, which can be invalid. */
  wordColor?: unknown;
  /**
   * Also called when the current colour is pressed again; without it, presses do nothing.
   */
  setWordColor?: (value: WordColor) => void;
  /**
   * Merged after the block's own style, so it can override the top margin of 14.
   */
  containerStyle?: StyleProp<ViewStyle>;
};

export default function WordColorControl({
  isDarkMode,
  wordColor,
  setWordColor,
  containerStyle,
}: WordColorControlProps) {
  return (
    <OptionChips
      title="主单词颜色"
      options={WORD_COLOR_OPTIONS}
      selected={normalizeWordColor(wordColor)}
      onSelect={setWordColor}
      isDarkMode={isDarkMode}
      style={[styles.block, containerStyle]}
    />
  );
}

const styles = StyleSheet.create({ block: { alignSelf: 'stretch', marginTop: 14 } });
