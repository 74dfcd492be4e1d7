/*
 * Shows the settings for pronunciation, for reading aloud and for the key and answer sounds. Each
 * control reads and writes its own book setting by field name through `useBookSetting`, so values
 * aren't passed between the components. Options that matter just while a sound or reading is on
 * are drawn below its switch and disappear with it. Changing a sound, or finishing a volume
 * change, plays a sample; the pronunciation sample comes from the caller, the others are played
 * directly.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { RATE_LIMITS, READ_COUNTS, READ_INTERVALS, VOLUME_LIMITS } from '@/app/settings/bookSettingRules';
import type { BookSettings } from '@/app/settings/learnSettings';
import { PRONUNCIATION_OPTIONS } from '@/app/settings/useSettingsStore';
import { type KeySoundName, playEffectSound, playTypingSound } from '@/sound/effects';
import { OptionChips } from '@/text/OptionChips';
import { SAMPLES, usePanelColors } from './colors';
import { RowWords, SectionCard, Segments, SettingSwitch } from './rows';
import { DiscreteSlider, RangeControl, SliderPair } from './sliders';
import { useBookSetting } from './useBookSetting';

/** British English, then American English. */
const ACCENTS = [...PRONUNCIATION_OPTIONS].reverse();

/**
 * The stored `value` and the number shown are different things: the label is made from `times`,
 * the setting from `value`.
 */
const COUNTS = READ_COUNTS.map(({ value, times }) => ({ value, label: `${times}次` }));

/**
 * Here the setting is the number of seconds itself: 2 is shown as "2s".
 */
const INTERVALS = READ_INTERVALS.map((value) => ({ value, label: `${value}s` }));

/**
 * The labels don't follow the keys: `correct` is shown as 默认, while `default` is shown as 点击. The
 * key is what gets stored and played. The record type demands a label for each sound name, so a
 * new sound can't be left out.
 */
const KEY_SOUND_LABELS: Record<KeySoundName, string> = {
  correct: '默认',
  soft: '破风',
  default: '点击',
  mechanical: '机械',
  click: '气泡',
  typewriter: '打字机',
};
/**
 * The chips appear in the order in which the labels are written above.
 */
const KEY_SOUNDS = Object.entries(KEY_SOUND_LABELS).map(([value, label]) => ({ value, label }));

export function SoundTab({ playPronunciationPreview }: { playPronunciationPreview: () => void }) {
  const [accent, setAccent] = useBookSetting('pronunciation');
  const [rate, setRate] = useBookSetting('pronunciationRate');
  // Read here just to show or hide the details below; the switch changes the setting itself, by
  // the same field name.
  const [readsQuestions] = useBookSetting('autoPlayEnglish');
  const [readsAnswers] = useBookSetting('autoPlaySound');
  return (
    <>
      <SectionCard title="发音设置">
        <View style={styles.block}>
          <RowWords label="发音类型" description="英式或美式英语发音模式；句子为美音" />
          <Segments title="发音类型" options={ACCENTS} selected={accent} onSelect={setAccent} />
        </View>
        <SliderPair>
          <RangeControl
            title="语速"
            value={rate}
            {...RATE_LIMITS}
            step={0.25}
            formatValue={(value) => `${value}x`}
            onChange={setRate}
            onComplete={playPronunciationPreview}
          />
          <Volume field="pronunciationVolume" title="音量" onComplete={playPronunciationPreview} />
        </SliderPair>
        <View>
          <SettingSwitch field="autoPlayEnglish" label="新答题自动朗读" description="开启后将在进入新题目时自动发音" />
          {readsQuestions && <Reading count="loopMode" interval="autoPlayIntervalSec" />}
        </View>
        <View>
          <SettingSwitch field="autoPlaySound" label="完成答题后自动朗读" description="回答正确后，自动再次发音朗读" />
          {readsAnswers && <Reading count="answerLoopMode" interval="answerAutoPlayIntervalSec" />}
        </View>
      </SectionCard>
      <SectionCard title="音效设置">
        <KeySounds />
        <AnswerSounds />
      </SectionCard>
    </>
  );
}

/**
 * Both kinds of reading, of a new question and after an answer, have their own pair of settings.
 * The unions limit the fields but not the pairing, so the caller must pass two that belong
 * together.
 */
type ReadingProps = {
  count: 'loopMode' | 'answerLoopMode';
  interval: 'autoPlayIntervalSec' | 'answerAutoPlayIntervalSec';
};

/** Settings for how often a text is read aloud, and with which pause between. */
function Reading({ count, interval }: ReadingProps) {
  const [times, setTimes] = useBookSetting(count);
  // The slider needs a usable number: a stored "2" becomes 2, while 0 or something that isn't a
  // number falls back to 1.
  const [seconds, setSeconds] = useBookSetting(interval);
  return (
    <SliderPair>
      <DiscreteSlider title="朗读次数" options={COUNTS} value={times} onChange={setTimes} />
      <DiscreteSlider title="朗读间隔" options={INTERVALS} value={Number(seconds) || 1} onChange={setSeconds} />
    </SliderPair>
  );
}

/**
 * Takes the settings whose names end in `Volume`, so a new one with such a name is accepted
 * without a change here.
 */
type VolumeField = Extract<keyof BookSettings, `${string}Volume`>;
type VolumeProps = { field: VolumeField; title: string; onComplete: (volume: number) => void };

/**
 * One slider for any volume setting, in steps of 10 within the shared limits. The title and
 * `onComplete` pass straight through to the control; the value and `onChange` are tied to the
 * field.
 */
function Volume({ field, ...props }: VolumeProps) {
  const [volume, setVolume] = useBookSetting(field);
  return (
    <RangeControl
      {...props}
      value={volume}
      {...VOLUME_LIMITS}
      step={10}
      formatValue={(value) => `${value}%`}
      onChange={setVolume}
    />
  );
}

/**
 * The chips and the volume are drawn only while the key sound is on, so a sample can't be asked
 * for here when it is off.
 */
function KeySounds() {
  const { isDark } = usePanelColors();
  const [isOn] = useBookSetting('keyboardSound');
  const [kind, setKind] = useBookSetting('typingSoundType');
  return (
    <View>
      <SettingSwitch field="keyboardSound" label="按键音效" description="打字时的键盘模拟发声" />
      {isOn && (
        <>
          <OptionChips
            title="按键声音"
            options={KEY_SOUNDS}
            selected={kind}
            onSelect={(next) => {
              // The sample plays `next`, because `kind` still holds the former sound until the
              // next render. The volume slider below passes its final volume along for the same
              // reason.
              setKind(next);
              playTypingSound(next);
            }}
            isDarkMode={isDark}
            style={styles.chips}
          />
          <Volume field="keyboardVolume" title="音量" onComplete={(volume) => playTypingSound(kind, { volume })} />
        </>
      )}
    </View>
  );
}

/**
 * Right and wrong answers have a volume each, and finishing a change plays the matching sound at
 * the new volume. The two sample buttons pass no volume. `void` shows that nobody waits for the
 * sound to end.
 */
function AnswerSounds() {
  const [isOn] = useBookSetting('effectSound');
  return (
    <View>
      <SettingSwitch field="effectSound" label="效果音提示" description="答对或答错时的系统提示音" />
      {isOn && (
        <>
          <View style={styles.samples}>
            <Sample label="正确音" color={SAMPLES.right} onPress={() => void playEffectSound('right')} />
            <Sample label="错误音" color={SAMPLES.wrong} onPress={() => void playEffectSound('error')} />
          </View>
          <Volume
            field="correctEffectVolume"
            title="正确音音量"
            onComplete={(volume) => void playEffectSound('right', { volume })}
          />
          <Volume
            field="errorEffectVolume"
            title="错误音音量"
            onComplete={(volume) => void playEffectSound('error', { volume })}
          />
        </>
      )}
    </View>
  );
}

type SampleProps = { label: string; color: string; onPress: () => void };

/**
 * Border, icon and text share one colour, which tells the right sound from the wrong one.
 */
const Sample = ({ label, color, onPress }: SampleProps) => (
  <Pressable
    role="button"
    aria-label={`试听${label}`}
    onPress={onPress}
    style={whenPressed([styles.sample, { borderColor: color }])}
  >
    <Icon name="volume-high" size={16} color={color} />
    <Label style={[styles.sampleText, { color }]}>{label}</Label>
  </Pressable>
);

const styles = StyleSheet.create({
  block: { gap: 8, paddingVertical: 6 },
  chips: { marginVertical: 6 },
  samples: { flexDirection: 'row', gap: 10, marginVertical: 6 },
  sample: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 40,
    borderWidth: 1,
    borderRadius: 10,
  },
  sampleText: { fontSize: 13, fontWeight: '600' },
});
