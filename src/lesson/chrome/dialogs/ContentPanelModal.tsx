/*
 * Shows the items of the running lesson as a list in which the learner can filter, listen to an
 * item or jump to it. `ContentPanelModal` is the frame, and `Contents` reads items, answers and
 * current index from the lesson and passes them through `contentRows`. Each resulting `Row`
 * reports presses back up: a jump goes to the caller through `onJump`, a sound to the voice kept
 * by `useItemSound`. The filter is local state and changes nothing in the lesson.
 */
import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useAppTheme } from '@/app/theme/themes';
import { useIsMastered } from '@/lesson/machine/itemActions';
import type { Item } from '@/study/content/items';
import { createItemVoice } from '@/dictionary/itemVoice';
import { useLesson } from '@/lesson/machine/lessonContext';
import { useLessonHost } from '@/lesson/machine/lessonHost';
import { voiceSettings } from '@/lesson/machine/voice';
import { styles } from '@/text/lessonStyles';
import { useLessonColors } from '@/text/lessonStyles/colors';
import { useChromeColors } from '../colors';
import { CONTENT_FILTERS, type ContentFilter, type ContentRow, contentRows } from './contents';

/**
 * `onJump` gets the zero-based position in the whole lesson, whatever filter is on, so it can be
 * compared with the lesson's index directly.
 */
type ContentPanelModalProps = { visible: boolean; onClose: () => void; onJump: (position: number) => void };

export function ContentPanelModal({ visible, onClose, onJump }: ContentPanelModalProps) {
  const colors = useLessonColors();
  return (
    <DialogWindow visible={visible} title="课程目录" onClose={onClose}>
      <DialogCard veil={colors.contentOverlay} sideMargin={12} style={own.panel}>
        <View style={styles.contentPanelHeader}>
          <Label role="heading" style={[styles.contentPanelTitle, { color: colors.onSurface }]}>
            课程目录
          </Label>
          <Pressable
            role="button"
            aria-label="关闭"
            hitSlop={8}
            onPress={onClose}
            style={whenPressed(styles.contentPanelCloseBtn)}
          >
            <Icon name="close" size={22} color={colors.onSurfaceVariant} />
          </Pressable>
        </View>
        <Contents onJump={onJump} />
      </DialogCard>
    </DialogWindow>
  );
}

function Contents({ onJump }: Pick<ContentPanelModalProps, 'onJump'>) {
  const colors = useLessonColors();
  // In sentence mode nothing is marked as mastered, and filters without `isForSentences` are left
  // out.
  const isSentenceMode = useLessonHost().place.courseMode === 'sentenceMode';
  const items = useLesson((lesson) => lesson.items);
  const answers = useLesson((lesson) => lesson.answers);
  const currentIndex = useLesson((lesson) => lesson.index);
  const isItemMastered = useIsMastered();
  const say = useItemSound();
  const [contentFilter, setContentFilter] = useState<ContentFilter>('all');
  // An item is completed once its key is present in `answers`; the answer's value, right or wrong,
  // isn't looked at. Rows keep their lesson positions: with five items and the first two answered,
  // 'uncompleted' gives positions 2, 3 and 4.
  const rows = contentRows(items, contentFilter, ({ key }) => key in answers, isItemMastered);

  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  // A ref, because setting it needs no new render.
  const hasScrolled = useRef(false);
  // Brings the current row into view the first time it is laid out, without animation so the list
  // seems to open there. Later layouts, such as those after a change of filter, leave the list
  // alone; otherwise it would jump away from where the learner has scrolled.
  function showCurrent(y: number): void {
    if (!hasScrolled.current) list.current?.scrollTo({ y, animated: false });
    hasScrolled.current = true;
  }

  // The `View` around each row must stay a direct child of the list: `layout.y` is measured from
  // the parent, and only there does it equal the scroll offset. Only the current row gets a layout
  // handler. The position serves as key because it stays the same under every filter.
  return (
    <>
      <View role="radiogroup" aria-label="筛选" style={styles.filterTabsContainer}>
        {CONTENT_FILTERS.filter(({ isForSentences }) => isForSentences || !isSentenceMode).map(({ key, label }) => {
          const isActive = key === contentFilter;
          return (
            <Pressable
              key={key}
              role="radio"
              aria-checked={isActive}
              onPress={() => setContentFilter(key)}
              style={whenPressed([
                styles.filterTab,
                isActive
                  ? { backgroundColor: colors.primary, borderColor: colors.primary }
                  : { backgroundColor: colors.surfaceVariant, borderColor: colors.outlineVariant },
              ])}
            >
              <Label style={[styles.filterTabText, { color: isActive ? colors.onPrimary : colors.onSurfaceVariant }]}>
                {label}
              </Label>
            </Pressable>
          );
        })}
      </View>
      <ScrollView ref={list} style={styles.wordListScroll} showsVerticalScrollIndicator={false}>
        {rows.map((row) => (
          <View
            key={row.position}
            onLayout={
              row.position === currentIndex ? ({ nativeEvent }) => showCurrent(nativeEvent.layout.y) : undefined
            }
          >
            <Row
              {...row}
              isCurrent={row.position === currentIndex}
              isSentenceMode={isSentenceMode}
              onPress={() => onJump(row.position)}
              onSay={() => say(row.item)}
            />
          </View>
        ))}
      </ScrollView>
    </>
  );
}

type RowProps = ContentRow & { isCurrent: boolean; isSentenceMode: boolean; onPress: () => void; onSay: () => void };

/**
 * `on` gathers the two remaining props, `onPress` for the jump and `onSay` for the sound.
 */
function Row({ item, position, isCurrent, isSentenceMode, isCompleted, isMastered, ...on }: RowProps) {
  const { dark } = useAppTheme();
  const { current } = useChromeColors();
  const colors = useLessonColors();
  // Only the dark theme fills the current card with the primary colour. In the light theme its
  // border and badge set it apart.
  const isFilled = dark && isCurrent;
  const ink = isFilled ? colors.onPrimary : colors.onSurface;
  // Ink, ground and accent must change together to stay readable. A filled card has `onPrimary` on
  // `primary`; other dark cards have `onSurface` on `surfaceVariant`; light ones have `onSurface`
  // on `primaryContainer`.
  const ground = isFilled ? colors.primary : dark ? colors.surfaceVariant : colors.primaryContainer;
  const accent = isFilled ? ink : dark ? colors.onPrimaryContainer : colors.primary;
  // Mastered wins over completed, so a card carries one mark at most. In sentence mode a mastered
  // item can still show as completed.
  const mark =
    isMastered && !isSentenceMode
      ? { name: '已掌握', color: colors.success }
      : isCompleted
        ? { name: '已完成', color: colors.info }
        : null;
  // `filter(Boolean)` drops the parts that don't apply, so no stray comma is read out. The
  // current, completed item at position 2 with the English 'apple' is announced as "第3题
  // apple，当前，已完成"; with no state the label ends after the word.
  const state = [isCurrent && '当前', mark?.name].filter(Boolean).join('，');
  // Jump and sound are two buttons side by side, not one inside the other, so playing a word
  // doesn't also jump to it.
  return (
    <View style={[styles.wordCard, { backgroundColor: ground }, isCurrent && { borderColor: colors.primary }]}>
      <Pressable
        role="button"
        aria-label={`第${position + 1}题 ${item.english ?? ''}${state && `，${state}`}`}
        onPress={on.onPress}
        style={whenPressed(own.jump)}
      >
        <View style={styles.wordCardLeft}>
          <Label style={[styles.wordCardIndex, { color: accent }]}>{position + 1}</Label>
        </View>
        <View style={styles.wordCardInfo}>
          <Label style={[styles.wordCardEnglish, { color: ink }]}>{item.english}</Label>
          <View style={styles.wordCardChineseRow}>
            <Label style={[styles.wordCardChinese, { color: isFilled ? ink : colors.onSurfaceVariant }]}>
              {item.chinese}
            </Label>
            {isCurrent && (
              <View style={[styles.statusBadge, { backgroundColor: current }]}>
                <Label style={[styles.statusCurrentText, own.badgeText, { color: accent }]}>当前</Label>
              </View>
            )}
          </View>
        </View>
        {mark && <Icon name="check-circle" size={20} color={isFilled ? ink : mark.color} />}
      </Pressable>
      <Pressable
        role="button"
        aria-label={`播放 ${item.english ?? ''}`}
        hitSlop={6}
        onPress={on.onSay}
        style={whenPressed(styles.wordCardSoundBtn)}
      >
        <Icon name="volume-high" size={20} color={accent} />
      </Pressable>
    </View>
  );
}

/** Returns a function that plays an item's recording, and stops the previous one. */
function useItemSound(): (item: Item) => void {
  // The initialiser runs once, so all rows share one voice for as long as the list is mounted. A
  // new voice on each render couldn't stop what an earlier one was playing.
  const [voice] = useState(() => createItemVoice());
  // Releases the voice when the list is unmounted.
  useEffect(() => () => voice.release(), [voice]);
  // The settings are read at each press, so a change applies from the next sound on. `void` marks
  // the result as deliberately not awaited.
  return (item) => void voice.say({ item }, voiceSettings());
}

const own = StyleSheet.create({
  panel: { width: '90%', maxWidth: 500, height: '85%', maxHeight: 700 },
  jump: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  badgeText: { fontSize: 12 },
});
