/*
 * Shows the settings for how answers are submitted, checked and revealed. Changes go straight to
 * the book settings, through the hook, the switches or one joint update, so the tab has no draft
 * to save. `groups` decides whether the parts for skipped words and for copying appear; the first
 * card is always there.
 */
import { revealCountOf, SKIP_CATEGORIES } from '@/app/settings/bookSettingRules';
import { StyleSheet, View } from 'react-native';
import { updateBookSettings, useLearnSettings } from '@/app/settings/useLearnSettings';
import type { BookSettings } from '@/app/settings/learnSettings';
import { usePanelColors } from './colors';
import { SectionCard, SettingSwitch, Toggle } from './rows';
import { DiscreteSlider } from './sliders';
import { ERRORS_ALLOWED, type SettingGroup } from './tabs';
import { useBookSetting } from './useBookSetting';

/**
 * Builds the options 1 to 5, each labelled with its number, such as "3次" for 3.
 */
const REVEAL_COUNTS = [1, 2, 3, 4, 5].map((value) => ({ value, label: `${value}次` }));

/**
 * `satisfies` rejects a field that isn't in SKIP_CATEGORIES, but doesn't demand a row for each
 * category. A new category therefore needs its row added here to get its own switch.
 */
const SKIPPED_WORDS = [
  { field: 'skipBritishName', label: '英文人名', description: '例如：Emily、Jack、Oliver' },
  { field: 'skipBritishPlaceName', label: '英文地名', description: '例如：London、New York、Sydney' },
  { field: 'skipChineseName', label: '中文人名拼音', description: '例如：Li Ming、Wang Fang、Zhang Wei' },
  { field: 'skipChinesePlaceName', label: '中文地名拼音', description: "例如：Beijing、Hangzhou、Xi'an" },
  { field: 'skipArabicNumeral', label: '阿拉伯数字', description: '例如：2024、618、3.14' },
  {
    field: 'skipChineseCulture',
    label: '特指名词',
    description: '例如：Tang、hanfu、qipao（朝代、节气、服饰等）',
  },
] as const satisfies readonly { field: (typeof SKIP_CATEGORIES)[number]; label: string; description: string }[];

export function AnswerTab({ groups }: { groups: readonly SettingGroup[] }) {
  // Only 'exactCase' counts as on. With any other value the toggle shows off, and pressing it
  // stores 'exactCase'; pressing again stores 'ignoreCase'.
  const [matchMode, setMatchMode] = useBookSetting('matchMode');
  // Only the value is read here, to show or hide the slider. The switch for the same field does
  // the changing.
  const [showsAnswer] = useBookSetting('autoShowAnswer');
  const [autoShowAnswerCount, setAutoShowAnswerCount] = useBookSetting('autoShowAnswerCount');
  const isExact = matchMode === 'exactCase';
  return (
    <>
      <SectionCard>
        <Toggle
          label="精准匹配大小写"
          description="严格区分提交答案的字母大小写"
          value={isExact}
          onToggle={() => setMatchMode(isExact ? 'ignoreCase' : 'exactCase')}
        />
        <SettingSwitch field="useSpaceSubmit" label="空格提交答案" description="按下空格键即可快速提交" />
        <SettingSwitch field="autoNextQuestion" label="自动下一题" description="回答正确后，自动跳转到下一题" />
        <View>
          <SettingSwitch
            field="autoShowAnswer"
            label="错误后自动显示答案"
            description="连续答错达到指定次数自动揭晓答案"
          />
          {showsAnswer && (
            <DiscreteSlider
              title="显示次数"
              isTitleShown={false}
              options={REVEAL_COUNTS}
              value={revealCountOf({ autoShowAnswerCount })}
              onChange={setAutoShowAnswerCount}
            />
          )}
        </View>
      </SectionCard>
      {groups.includes('skippedWords') && <SkippedWords />}
      {groups.includes('copying') && (
        <SectionCard title="抄写模式设置">
          <SettingSwitch
            field="allowCopyIncorrectEnterSubmit"
            label={ERRORS_ALLOWED}
            description="开启后，输入有误时仍可按 Enter 提交并查看答案"
          />
        </SectionCard>
      )}
    </>
  );
}

/** Settings for words that the app fills in for the learner. */
function SkippedWords() {
  const colors = usePanelColors();
  // On means that `skipInput` is set and at least one category is too. With `skipInput` set but
  // every category off, this shows off and the list of categories is hidden. The result can be
  // something other than a boolean if a setting is empty, hence the Boolean() below.
  const isOn = useLearnSettings(
    ({ bookSettings }) => bookSettings.skipInput && SKIP_CATEGORIES.some((field) => bookSettings[field]),
  );
  // Writes `skipInput` and all categories in one update, so they can't disagree halfway. With one
  // category of six on, `isOn` is true and a press turns everything off; the next press turns
  // everything on, so an earlier selection isn't restored. The cast is needed because
  // Object.fromEntries loses the field names.
  const switchAll = () =>
    updateBookSettings(
      Object.fromEntries(['skipInput', ...SKIP_CATEGORIES].map((field) => [field, !isOn])) as Partial<BookSettings>,
    );
  return (
    <>
      <View style={[styles.rule, { borderColor: colors.edge }]} />
      <SectionCard title="听写设置">
        <Toggle
          icon="auto-fix"
          label="自动显示可跳过内容"
          description="听写时显示无需默写内容，减少无效输入"
          value={Boolean(isOn)}
          onToggle={switchAll}
        />
        {isOn && SKIPPED_WORDS.map(({ field, ...words }) => <SettingSwitch key={field} field={field} {...words} />)}
      </SectionCard>
    </>
  );
}

const styles = StyleSheet.create({ rule: { marginBottom: 16, borderTopWidth: 2, borderStyle: 'dashed' } });
