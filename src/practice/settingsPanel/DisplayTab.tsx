/*
 * Shows the settings for how words and the results page look, and separately the tab for blur.
 * Each part reads its own fields from the book settings and writes changes straight back, so the
 * parts share no local state. The window's width matters twice: for the note about the keyboard,
 * and for the sizes that belong to a font level.
 */
import { hasRoomForKeyboard } from '@/app/screen/screen';
import { StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useWindow } from '@/app/screen/useWindow';
import { ANSWER_COMPLETION_EFFECT_STYLE_OPTIONS } from '@/app/settings/answerEffects';
import { STRONGEST_BLUR } from '@/app/settings/bookSettingRules';
import { DEFAULT_BOOK_SETTINGS } from '@/app/settings/learnSettings';
import { updateBookSettings } from '@/app/settings/useLearnSettings';
import { SMALL_PHONE_MAX_WIDTH, sizesForLevel } from '@/text/fontLevels';
import { getWordFontFamilyStyle, normalizeWordFontFamily, WORD_FONT_FAMILY_OPTIONS } from '@/text/fonts';
import { WordFontSizeControlAdaptiveSliderStyles, WordFontSizeControlStyleOnly } from '@/text/fontSliders';
import { OptionChips } from '@/text/OptionChips';
import WordColorControl from '@/text/WordColorControl';
import WordInputStyleSelector from '@/text/WordInputStyleSelector';
import { usePanelColors } from './colors';
import { RecordingWaveStyleSelector } from './RecordingWaveStyleSelector';
import { SectionCard, SettingSwitch } from './rows';
import { RangeControl } from './sliders';
import type { SettingGroup } from './tabs';
import { useBookSetting } from './useBookSetting';

/**
 * Only the first card depends on `groups`; the others are shown for any value of it.
 */
export function DisplayTab({ groups }: { groups: readonly SettingGroup[] }) {
  return (
    <>
      {groups.includes('shownContent') && <ShownContent />}
      <MainWord />
      <SectionCard>
        <MainWordSize />
      </SectionCard>
      <SectionCard title="结算页特效">
        <SettingSwitch
          field="answerCompletionEffectEnabled"
          label="启用结算特效"
          description="完成本轮答题后在结算页播放特效"
        />
        <CompletionEffectStyle />
      </SectionCard>
      <RecordingWaveStyleSelector />
    </>
  );
}

function ShownContent() {
  const keyboard = '控制页面下方键盘显示/隐藏';
  // The switch stays in place when the keyboard doesn't fit; only its description gains a note.
  // `useWindow` is a hook called inside the JSX, so this part must not become conditional.
  return (
    <SectionCard title="内容显示设置">
      <SettingSwitch field="withPhonetic" label="显示音标" description="显示/关闭输入框上方的音标" />
      <SettingSwitch field="withExplanation" label="显示释义" description="显示/关闭输入框下方的中文释义" />
      <SettingSwitch
        field="withKeyboard"
        label="显示键盘"
        description={hasRoomForKeyboard(useWindow()) ? keyboard : `${keyboard}（当前屏幕放不下）`}
      />
    </SectionCard>
  );
}

function MainWord() {
  const { isDark, ink } = usePanelColors();
  // The chips get the normalized family, so that a stored value can be matched to an option. The
  // sample sentence below is drawn in the stored family and so previews a new choice at once.
  const [family, setFamily] = useBookSetting('wordFontFamily');
  const [inputStyle, setInputStyle] = useBookSetting('wordInputStyle');
  const [wordColor, setWordColor] = useBookSetting('wordColor');
  return (
    <SectionCard>
      <View style={styles.block}>
        <OptionChips
          title="主单词字体"
          options={WORD_FONT_FAMILY_OPTIONS}
          selected={normalizeWordFontFamily(family)}
          onSelect={setFamily}
          isDarkMode={isDark}
        />
        <Label numberOfLines={2} style={[styles.sentence, { color: ink }, getWordFontFamilyStyle(family)]}>
          The quick brown fox jumps over the lazy dog
        </Label>
      </View>
      <WordInputStyleSelector
        isDarkMode={isDark}
        selectedStyle={inputStyle}
        onSelect={setInputStyle}
        containerStyle={styles.block}
      />
      <WordColorControl
        isDarkMode={isDark}
        wordColor={wordColor}
        setWordColor={setWordColor}
        containerStyle={styles.block}
      />
    </SectionCard>
  );
}

function MainWordSize() {
  const { isDark } = usePanelColors();
  const { width } = useWindow();
  const [wordFontSizeLevel] = useBookSetting('wordFontSizeLevel');
  // The name starts with a capital because JSX would take a lower-case one for a built-in element.
  // A width equal to the limit still counts as small. Crossing the limit swaps the component type,
  // so React mounts a new control and any state inside the old one is lost.
  const Control =
    width <= SMALL_PHONE_MAX_WIDTH ? WordFontSizeControlStyleOnly : WordFontSizeControlAdaptiveSliderStyles;
  // A level isn't stored alone: `sizesForLevel` works out the settings for this level at the
  // current width, and they are written together. Nothing here writes them again when only the
  // width changes.
  return (
    <Control
      isDarkMode={isDark}
      wordFontSizeLevel={wordFontSizeLevel}
      setWordFontSizeLevel={(level) => updateBookSettings(sizesForLevel(level, width))}
    />
  );
}

/**
 * All hooks run before the early return, because React needs the same hooks in each render. Hiding
 * the chips leaves the selected style stored, so it is back when the effect is switched on again.
 */
function CompletionEffectStyle() {
  const { isDark } = usePanelColors();
  const [isOn] = useBookSetting('answerCompletionEffectEnabled');
  const [selected, select] = useBookSetting('answerCompletionEffectStyle');
  if (!isOn) return null;
  return (
    <OptionChips
      title="特效样式"
      options={ANSWER_COMPLETION_EFFECT_STYLE_OPTIONS}
      selected={selected}
      onSelect={select}
      isDarkMode={isDark}
      style={styles.block}
    />
  );
}

/** How strongly word cards blur the words that learners type from memory. */
export function BlurTab() {
  // A missing value shows the default, while a stored 0 is kept, since `??` replaces only null and
  // undefined. The slider works in blur units and only its text is a percentage: 0 reads 0%, half
  // of STRONGEST_BLUR 50%, and the maximum 100%.
  const [blur, setWordLearnBlur] = useBookSetting('wordLearnBlur');
  return (
    <SectionCard title="单词模糊度">
      <RangeControl
        title="默写单词模糊度"
        value={blur ?? DEFAULT_BOOK_SETTINGS.wordLearnBlur}
        min={0}
        max={STRONGEST_BLUR}
        step={1}
        formatValue={(value) => `${Math.round((value / STRONGEST_BLUR) * 100)}%`}
        onChange={setWordLearnBlur}
      />
    </SectionCard>
  );
}

const styles = StyleSheet.create({
  block: { marginTop: 0, paddingVertical: 8 },
  sentence: { marginTop: 14, fontSize: 20, lineHeight: 28 },
});
