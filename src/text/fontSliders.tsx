/*
 * Lets a learner pick the size of the main word with one of two controls, both drawn by
 * LevelSlider, which turns the slider's numbers into font levels and back. The style-only control
 * sets a size per field and the level, and an effect rewrites stored sizes that don't belong to
 * the current level. The adaptive control hands a chosen level to its setter, or writes sizes for
 * the window's width if it has no such setter. The stored values belong to the caller: they come
 * in as props and change through setters.
 */
import { useEffect, useEffectEvent } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { DEFAULT_BOOK_SETTINGS } from '@/app/settings/learnSettings';
import { useWindow } from '@/app/screen/useWindow';
import { textControlColors } from './colors';
import {
  ADAPTIVE_FONT_TABLES,
  type AdaptiveFontSizeField,
  adaptiveSizesFor,
  clampWordFontSizeLevel,
  DEFAULT_WORD_FONT_LEVEL,
  findNearestLevelInMap,
  HIGHEST_WORD_FONT_LEVEL as HIGHEST,
  LOWEST_WORD_FONT_LEVEL as LOWEST,
  MOBILE_FONT_SIZES,
  resolveStyleOnlyWordFontLevel,
  type WordFontLevel,
} from './fontLevels';
import { NativeRangeSlider } from './NativeRangeSlider';
import { readNumber } from './rounding';

type MobileFontSizeField = keyof typeof MOBILE_FONT_SIZES;
/**
 * For mobileWordFontSize this is setMobileWordFontSize. The function setterOf builds the same name
 * at run time, so the two have to change together.
 */
type Setter<Field extends string> = `set${Capitalize<Field>}`;
type Stored<Field extends string> = { [Key in Field]?: number } & { [Key in Setter<Field>]?: (value: number) => void };

const setterOf = <Field extends string>(field: Field) =>
  `set${field.charAt(0).toUpperCase()}${field.slice(1)}` as Setter<Field>;

const MOBILE_FIELDS = Object.keys(MOBILE_FONT_SIZES) as MobileFontSizeField[];
const ADAPTIVE_FIELDS = Object.keys(ADAPTIVE_FONT_TABLES) as AdaptiveFontSizeField[];

/**
 * Counts the steps between levels, one fewer than there are levels.
 */
const STEPS = HIGHEST - LOWEST;

const QUICK_LEVELS = [
  { label: '最小', level: LOWEST },
  { label: '默认', level: clampWordFontSizeLevel(DEFAULT_BOOK_SETTINGS.wordFontSizeLevel) },
  { label: '极大', level: HIGHEST },
] as const;

type LevelSliderProps = {
  caption: string;
  level: WordFontLevel;
  /** The slider's number for the smallest level. */
  min: number;
  onSelect: (level: WordFontLevel) => void;
  isDarkMode: boolean;
};

function LevelSlider({ caption, level, min, onSelect, isDarkMode }: LevelSliderProps) {
  // With min 0 and a lowest level of -3, the slider's 5 is level 2, and toValue gives 2 + 3 + 0 =
  // 5 again. The slider's clampValue goes there and back, so its numbers stay on real levels.
  const toLevel = (value: number) => clampWordFontSizeLevel(value - min + LOWEST);
  const toValue = (from: WordFontLevel) => from - LOWEST + min;
  const { quiet, currentLevel } = textControlColors[isDarkMode ? 'dark' : 'light'];
  return (
    <View>
      <Text style={[styles.caption, { color: quiet }]}>{caption}</Text>
      <View style={styles.track}>
        <NativeRangeSlider
          title={caption}
          value={toValue(level)}
          valueText={(value) => `第${value - min + 1}档`}
          min={min}
          max={min + STEPS}
          step={1}
          clampValue={(value) => toValue(toLevel(value))}
          onValueChange={(value) => onSelect(toLevel(value))}
          isDarkMode={isDarkMode}
        />
        <View style={styles.buttons}>
          {QUICK_LEVELS.map((quick) => (
            <Pressable
              key={quick.label}
              role="button"
              onPress={() => onSelect(quick.level)}
              style={[styles.button, { left: `${((quick.level - LOWEST) / STEPS) * 100}%` }]}
            >
              <Text
                style={[
                  styles.label,
                  quick.level === level ? [styles.current, { color: currentLevel }] : { color: quiet },
                ]}
              >
                {quick.label}
              </Text>
            </Pressable>
          ))}
        </View>
      </View>
    </View>
  );
}

type StyleOnlyProps = Stored<MobileFontSizeField | 'wordFontSizeLevel'> & { isDarkMode: boolean };

export function WordFontSizeControlStyleOnly(props: StyleOnlyProps) {
  const { isDarkMode, wordFontSizeLevel, mobileWordFontSize, setWordFontSizeLevel } = props;
  const level = resolveStyleOnlyWordFontLevel({ wordFontSizeLevel, wordSize: mobileWordFontSize });

  // An effect event reads the latest props, so the effect needn't run again when the page passes
  // new setter functions.
  const keepSizesInStep = useEffectEvent(() => {
    for (const field of MOBILE_FIELDS) {
      const size = MOBILE_FONT_SIZES[field][level];
      // A write changes a prop and so starts the effect again. The comparison ends that round
      // trip, as a size that already fits isn't set.
      if (props[field] !== size) props[setterOf(field)]?.(size);
    }
  });
  // A new field in MOBILE_FONT_SIZES has to be added here and to the dependencies, or a change to
  // it alone won't start the effect.
  const { mobilePosFontSize, mobileGrammarFontSize, mobileTranslationTitleFontSize } = props;
  useEffect(
    () => keepSizesInStep(),
    [level, mobileWordFontSize, mobilePosFontSize, mobileGrammarFontSize, mobileTranslationTitleFontSize],
  );

  function select(next: WordFontLevel): void {
    // The sizes are set even without a setter for the level, which can then be derived from the
    // new word size.
    for (const field of MOBILE_FIELDS) props[setterOf(field)]?.(MOBILE_FONT_SIZES[field][next]);
    setWordFontSizeLevel?.(next);
  }

  return (
    <LevelSlider caption="调节主单词字体大小" level={level} min={LOWEST} onSelect={select} isDarkMode={isDarkMode} />
  );
}

type AdaptiveProps = Stored<AdaptiveFontSizeField | 'wordFontSizeLevel'> & { isDarkMode: boolean };

/** If no level is stored, it's derived from the first of these font sizes that is stored. */
const TELLING_FIELDS = [
  'adaptiveEnglishFontSize',
  'adaptivePosFontSize',
  'adaptiveRoleFontSize',
  'adaptivePhoneticFontSize',
] as const;

export function WordFontSizeControlAdaptiveSliderStyles(props: AdaptiveProps) {
  const { isDarkMode, wordFontSizeLevel, setWordFontSizeLevel } = props;
  const { width } = useWindow();

  function shownLevel(): WordFontLevel {
    // A stored level wins over the sizes, and one out of range is clamped.
    if (Number.isFinite(readNumber(wordFontSizeLevel))) return clampWordFontSizeLevel(wordFontSizeLevel);
    const known = TELLING_FIELDS.find((field) => Number.isFinite(readNumber(props[field])));
    // The size is compared with the table for this width, since the sizes of the levels depend on
    // the window.
    const nearest = known && findNearestLevelInMap(adaptiveSizesFor(known, width), props[known]);
    // This needs ?? and not ||, because level 0 is a valid result.
    return nearest ?? DEFAULT_WORD_FONT_LEVEL;
  }

  function select(next: WordFontLevel): void {
    // With a setter for the level, the stored sizes stay as they are, even if they no longer match
    // it.
    if (setWordFontSizeLevel) setWordFontSizeLevel(next);
    else for (const field of ADAPTIVE_FIELDS) props[setterOf(field)]?.(adaptiveSizesFor(field, width)[next]);
  }

  return <LevelSlider caption="调节字体大小" level={shownLevel()} min={0} onSelect={select} isDarkMode={isDarkMode} />;
}

/**
 * Each button starts at its percentage of the track and is pulled back by 22, half its width, so
 * that its middle is at the level's place.
 */
const BUTTON_WIDTH = 44;

const styles = StyleSheet.create({
  caption: { marginBottom: 6, fontSize: 13, fontWeight: '700' },
  // The first and the last button stick out by half their width.
  track: { marginHorizontal: BUTTON_WIDTH / 2 },
  buttons: { height: 36, marginTop: -6 },
  button: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    width: BUTTON_WIDTH,
    height: 36,
    marginLeft: -BUTTON_WIDTH / 2,
  },
  label: { fontSize: 12, fontWeight: '500' },
  current: { fontWeight: '700' },
});
