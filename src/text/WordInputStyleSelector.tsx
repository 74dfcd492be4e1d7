/*
 * Lets the user pick the look of the word input from a row of chips and shows a sample box in that
 * look below them. The selector keeps no state of its own: a choice goes out through `onSelect`,
 * and the sample changes once the owner passes the new value back as `selectedStyle`. The chips
 * get that value as it is stored, while the sample first turns it into a valid type.
 */
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { textControlColors } from './colors';
import {
  getWordInputGlassFill,
  getWordInputStyleFrameStyle,
  getWordInputStylePalette,
  resolveWordInputStyleType,
  WORD_INPUT_STYLE_OPTIONS,
  WORD_INPUT_STYLE_PREVIEW_LINE_GAP,
  type WordInputStyleType,
} from './inputStyles';
import { OptionChips } from './OptionChips';
import { WordInputStylePreviewLine } from './WordInputStylePreviewLine';

type WordInputStyleSelectorProps = {
  isDarkMode: boolean;
  /** The stored setting, which can be invalid. */
  selectedStyle?: string;
  onSelect?: (value: WordInputStyleType) => void;
  containerStyle?: StyleProp<ViewStyle>;
};

/** Shows what an input looks like while a word is typed into it. */
function WordInputStylePreviewBox({ type, isDarkMode }: { type: WordInputStyleType; isDarkMode: boolean }) {
  // One state feeds the frame, the fill, the text colour and the line, so they agree. It is active
  // because `wordInputColors` has a transparent text colour for inactive inputs.
  const state = { type, isDarkMode, isActive: true };
  // Names the types without a line, so a newly added type gets one unless it is excluded here.
  const isUnderlined = type !== 'glass' && type !== 'bracket';
  return (
    <View style={[getWordInputStyleFrameStyle(state), type === 'glass' && getWordInputGlassFill(state)]}>
      <Text style={[styles.text, { color: getWordInputStylePalette(state).textColor }]}>Hello</Text>
      {isUnderlined ? <WordInputStylePreviewLine {...state} style={styles.line} /> : null}
    </View>
  );
}

type WordInputStylePreviewProps = Pick<WordInputStyleSelectorProps, 'selectedStyle' | 'isDarkMode'>;

/**
 * Resolves the setting before anything is drawn, since the box needs a valid type to choose its
 * parts.
 */
function WordInputStylePreview({ selectedStyle, isDarkMode }: WordInputStylePreviewProps) {
  const { border, ground } = textControlColors[isDarkMode ? 'dark' : 'light'].preview;
  return (
    <View style={[styles.preview, { borderColor: border, backgroundColor: ground }]}>
      <WordInputStylePreviewBox type={resolveWordInputStyleType(selectedStyle)} isDarkMode={isDarkMode} />
    </View>
  );
}

export default function WordInputStyleSelector({
  isDarkMode,
  selectedStyle,
  onSelect,
  containerStyle,
}: WordInputStyleSelectorProps) {
  // `containerStyle` comes last, so the owner can override the stretched block.
  return (
    <View style={[styles.block, containerStyle]}>
      <OptionChips
        title="主单词输入框"
        options={WORD_INPUT_STYLE_OPTIONS}
        selected={selectedStyle}
        onSelect={onSelect}
        isDarkMode={isDarkMode}
      />
      <WordInputStylePreview selectedStyle={selectedStyle} isDarkMode={isDarkMode} />
    </View>
  );
}

const styles = StyleSheet.create({
  block: { alignSelf: 'stretch' },
  preview: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 112,
    marginTop: 12,
    paddingVertical: 18,
    borderWidth: 1,
    borderRadius: 10,
    overflow: 'hidden',
  },
  text: { fontSize: 22, fontWeight: '800', lineHeight: 28 },
  line: { width: 112, marginTop: WORD_INPUT_STYLE_PREVIEW_LINE_GAP },
});
