/*
 * Lets the learner set how the walkman plays: how often each sentence is heard, how long the
 * pauses last, whether text is shown and what follows at the end. The current values come from the
 * settings store through a selector, and each control writes its own field back with
 * updateWalkmanSettings. The tab keeps no copy of a setting, so a control shows a new value once
 * the store has it. Whether the list of counts is open belongs to the parent, which has to flip it
 * when asked.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { WALKMAN_LIMITS } from '@/app/settings/learnSettings';
import { updateWalkmanSettings, useLearnSettings } from '@/app/settings/useLearnSettings';
import { CHOSEN, ON_ACCENT, usePanelColors } from './colors';
import { RowWords, SectionCard, Segments, Toggle } from './rows';
import { RangeControl } from './sliders';

/**
 * The index starts at 0, so 1 is added and the maximum itself is included: a maximum of 3 would
 * give 1, 2 and 3.
 */
const PLAY_COUNTS = Array.from({ length: WALKMAN_LIMITS.playCount.max }, (_none, index) => index + 1);

/**
 * "as const" keeps each value a literal type. Segments infers the union of the three from it, so
 * onSelect passes on one of these values and not just some string.
 */
const ENDINGS = [
  { value: 'loop', label: '循环' },
  { value: 'pause', label: '暂停' },
  { value: 'nextLesson', label: '下一课' },
] as const;

/** Milliseconds as seconds: 1500 becomes "1.5s". */
const inSeconds = (ms: number): string => `${Number((ms / 1000).toFixed(1))}s`;

/**
 * The callback is used both for opening and for closing, so it must flip the state. One that only
 * opened the list would leave it open after a choice.
 */
type WalkmanTabProps = { isCountListOpen: boolean; onToggleCountList: () => void };

/** Pauses between recordings change only when their slider is released, since each change interrupts playing. */
export function WalkmanTab({ isCountListOpen, onToggleCountList }: WalkmanTabProps) {
  // The selector hands over the stored object itself. Building a new object here would look like a
  // change to a store that compares results by identity.
  const { playCount, repeatIntervalMs, sentenceIntervalMs, showText, completionBehavior } = useLearnSettings(
    ({ practiceSettings }) => practiceSettings.walkmanSettings,
  );
  const colors = usePanelColors();
  return (
    <>
      <SectionCard title="随身听设置">
        <View style={styles.block}>
          <RowWords label="每句播放次数" />
          <Pressable
            role="button"
            aria-label="每句播放次数"
            aria-expanded={isCountListOpen}
            onPress={onToggleCountList}
            style={whenPressed([styles.count, { borderColor: colors.edge, backgroundColor: colors.field }])}
          >
            <Label style={[styles.countText, { color: colors.ink }]}>{playCount}次</Label>
            <Icon name={isCountListOpen ? 'chevron-up' : 'chevron-down'} size={20} color={colors.quiet} />
          </Pressable>
          {isCountListOpen && (
            <View role="radiogroup" aria-label="每句播放次数" style={styles.counts}>
              {PLAY_COUNTS.map((count) => (
                <View key={count} style={styles.cell}>
                  <Pressable
                    role="radio"
                    aria-checked={count === playCount}
                    aria-label={`${count}次`}
                    onPress={() => {
                      // Passes the one changed field, which is merged into the walkman's settings,
                      // so the pauses and the other options keep their values.
                      updateWalkmanSettings({ playCount: count });
                      // Flipping closes the list here, because these options are drawn only while
                      // it is open. A tap on the count already chosen closes it as well.
                      onToggleCountList();
                    }}
                    style={whenPressed([
                      styles.option,
                      { backgroundColor: count === playCount ? CHOSEN : colors.field },
                    ])}
                  >
                    <Label style={count === playCount ? styles.chosen : [styles.optionText, { color: colors.ink }]}>
                      {count}次
                    </Label>
                  </Pressable>
                </View>
              ))}
            </View>
          )}
        </View>
        <RangeControl
          title="句内重复间隔"
          value={repeatIntervalMs}
          {...WALKMAN_LIMITS.repeatIntervalMs}
          step={100}
          formatValue={inSeconds}
          onComplete={(ms) => updateWalkmanSettings({ repeatIntervalMs: ms })}
        />
        <RangeControl
          title="句间间隔"
          value={sentenceIntervalMs}
          {...WALKMAN_LIMITS.sentenceIntervalMs}
          step={100}
          formatValue={inSeconds}
          onComplete={(ms) => updateWalkmanSettings({ sentenceIntervalMs: ms })}
        />
      </SectionCard>
      <SectionCard title="播放选项">
        <Toggle
          label="显示文字"
          description="播放时显示句子原文和翻译"
          value={showText}
          onToggle={() => updateWalkmanSettings({ showText: !showText })}
        />
        <View style={styles.block}>
          <RowWords label="完成后行为" />
          <Segments
            title="完成后行为"
            options={ENDINGS}
            selected={completionBehavior}
            onSelect={(next) => updateWalkmanSettings({ completionBehavior: next })}
          />
        </View>
      </SectionCard>
    </>
  );
}

/**
 * Cells of 20% put five counts in a row. Their padding of 3 makes gaps of 6 between options, and
 * the margin of -3 on "counts" cancels the outer padding, so the first and last option line up
 * with the field above. Change both numbers together.
 */
const styles = StyleSheet.create({
  block: { gap: 8, paddingVertical: 8 },
  count: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: 40,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 10,
  },
  countText: { fontSize: 13, fontWeight: '600' },
  counts: { flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: -3 },
  cell: { width: '20%', padding: 3 },
  option: { alignItems: 'center', justifyContent: 'center', height: 38, borderRadius: 8 },
  optionText: { fontSize: 12 },
  chosen: { fontSize: 12, fontWeight: '700', color: ON_ACCENT },
});
