/*
 * Shows the page on which a lesson's words are taught one by one. useWordTeaching supplies the
 * lesson, and the page shows a spinner while it loads, the lesson once there is a word, or else a
 * failure or an empty notice. Inside the lesson, the step bar, the sliding steps and the word
 * drawer all report to the same `send`, and the new teaching state comes back down as props. Going
 * back passes through a confirmation only while there is a word to leave.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Empty } from '@/app/components/Empty';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { LoadFailure } from '@/app/components/LoadFailure';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { Spinner } from '@/app/components/Spinner';
import { whenPressed } from '@/app/components/whenPressed';
import type { RouteProps } from '@/app/navigation';
import { routeTable } from '@/app/routeTable';
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { usePageBack } from '@/app/screen/useBackLayer';
import { useIsLowRoom } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import type { WordLearnWord } from '@/study/content/wordLesson';
import { useKeyboardHeight } from '@/platform/keyboard';
import { ExitConfirmModal } from '@/practice/ExitConfirmModal';
import { usePalette } from './colors';
import { PronunciationSheet } from './PronunciationSheet';
import { SlidingSteps } from './SlidingSteps';
import { StepBar } from './StepBar';
import { stepsOf } from './teaching';
import { useIsTight } from './useIsTight';
import { useWordTeaching, type WordTeaching } from './useWordTeaching';
import { WordDrawer } from './WordDrawer';

/**
 * Shared by the header's back button and both notices of NoWords, so they name the same
 * destination.
 */
const BACK = `返回${routeTable.WordLibrary.title}`;

/**
 * Owns what outlives a single word: the exit dialog, the back handling and the padding around all
 * three states of the page.
 */
export function MobileWordLibraryLearnScreen(props: RouteProps<'MobileWordLibraryLearn'>) {
  const palette = usePalette();
  const lesson = useWordTeaching(props);
  const { dark } = useAppTheme();
  const [isAsking, setIsAsking] = useState(false);
  // With a word open, this only opens the dialog, and the leaving happens in onConfirm. While
  // loading, or when there is nothing to learn, no progress is at stake and the page is left at
  // once.
  const goBack = () => (lesson.word ? setIsAsking(true) : lesson.leave());
  usePageBack(goBack); // there can be no page below this one
  const insets = useResolvedSafeAreaInsets({ minimumTopInset: 12, minimumBottomInset: 16 });
  const keyboardHeight = useKeyboardHeight();
  // An open keyboard replaces the bottom inset instead of adding to it: a height of 300 gives a
  // padding of 312. A height of 0 falls back to the inset.
  const edges = {
    paddingTop: insets.top,
    paddingRight: insets.right,
    paddingBottom: keyboardHeight ? keyboardHeight + 12 : insets.bottom,
    paddingLeft: insets.left,
  };
  return (
    <View style={[styles.page, edges, { backgroundColor: palette.page }]}>
      {lesson.isDataLoading ? (
        <View style={styles.middle}>
          <Spinner size="large" color={palette.primary} />
          <Label style={[styles.state, { color: palette.muted }]}>正在准备单词…</Label>
        </View>
      ) : lesson.word ? (
        <Lesson lesson={lesson} word={lesson.word} onBack={goBack} />
      ) : (
        <NoWords {...lesson} />
      )}
      <ExitConfirmModal
        visible={isAsking}
        isDarkMode={dark}
        note="学完这节课才会记录进度"
        onCancel={() => setIsAsking(false)}
        onConfirm={() => {
          // The dialog is closed before leaving, so it doesn't stay up if the page is still
          // mounted for a while.
          setIsAsking(false);
          lesson.leave();
        }}
      />
    </View>
  );
}

/**
 * `word` is passed apart from `lesson` because the page has already checked that it exists, which
 * spares Lesson a null check.
 */
type LessonProps = { lesson: WordTeaching; word: WordLearnWord; onBack: () => void };

/**
 * Returns a fragment, so its parts are laid out directly in the page's column and share its
 * padding.
 */
function Lesson({ lesson, word, onBack }: LessonProps) {
  const { teaching, question, send } = lesson;
  // `index` is also the key of SlidingSteps: moving to another word mounts it anew and drops the
  // local state of the previous word, while a change of step keeps it mounted.
  const { words, index, step, learned } = teaching;
  const palette = usePalette();
  // On a tight screen the spelling step gives up the step bar for a spacer 8 high, which leaves
  // more room for the word and the keyboard.
  const isTyping = useIsTight() && step === 'spell';
  // Goes one stage further and removes the header as well. It can be true only together with
  // isTyping, so the other steps keep their header and its back button.
  const isLow = useIsLowRoom() && isTyping;
  // One value for both overlays means that opening one closes the other, and they can't be open
  // together.
  const [opened, setOpened] = useState<'words' | 'pronunciation' | null>(null);
  // Serves both overlays. For the drawer it also starts the closing after which a tapped word is
  // sent, so wordChosen arrives when `opened` is already null.
  const close = () => setOpened(null);
  return (
    <>
      {isLow ? null : (
        <View style={styles.header}>
          <HeaderButton icon="chevron-left" label={BACK} isPlain onPress={onBack} />
          <HeaderButton
            icon="format-list-bulleted"
            label="学习目录"
            hint="打开单词列表"
            onPress={() => setOpened('words')}
          />
          <View style={styles.titles}>
            <Label role="heading" numberOfLines={1} style={[styles.title, { color: palette.text }]}>
              单词学习
            </Label>
            <Label
              numberOfLines={1}
              style={[styles.count, { color: palette.muted }]}
            >{`第 ${index + 1} 个 · 共 ${words.length} 个`}</Label>
          </View>
          <View style={styles.balance} />
          <HeaderButton
            icon="tune-variant"
            label="学习设置"
            hint="选择英音或美音"
            onPress={() => setOpened('pronunciation')}
          />
        </View>
      )}
      {isTyping ? (
        <View style={styles.noSteps} />
      ) : (
        <StepBar
          steps={stepsOf(word)}
          current={step}
          learned={learned}
          onChoose={(chosen) => send({ type: 'stepChosen', step: chosen })}
        />
      )}
      <SlidingSteps key={index} word={word} teaching={teaching} question={question} send={send} />
      <WordDrawer
        isOpen={opened === 'words'}
        words={words}
        index={index}
        onClose={close}
        onChoose={(chosen) => send({ type: 'wordChosen', index: chosen })}
      />
      <PronunciationSheet isOpen={opened === 'pronunciation'} onClose={close} />
    </>
  );
}

/**
 * `hint` is read out by screen readers in addition to the label. `isPlain` is for a button without
 * a coloured ground.
 */
type HeaderButtonProps = { icon: IconName; label: string; hint?: string; isPlain?: boolean; onPress: () => void };

/**
 * The button is 40 wide and hitSlop adds 4 on each side, so it takes touches over 48. A plain
 * button gets a larger icon, 30 instead of 22, to make up for the missing ground.
 */
function HeaderButton({ icon, label, hint, isPlain = false, onPress }: HeaderButtonProps) {
  const palette = usePalette();
  return (
    <Pressable
      role="button"
      aria-label={label}
      accessibilityHint={hint}
      hitSlop={4}
      onPress={onPress}
      style={whenPressed([styles.button, !isPlain && { backgroundColor: palette.soft }])}
    >
      <Icon name={icon} size={isPlain ? 30 : 22} color={isPlain ? palette.headerIcon : palette.primary} />
    </Pressable>
  );
}

/**
 * Reached only when loading has ended without a word. A failure offers another try, while a lesson
 * that loaded but is empty offers only the way back. Both call leave directly, without the exit
 * dialog.
 */
function NoWords({ failure, retry, leave }: Pick<WordTeaching, 'failure' | 'retry' | 'leave'>) {
  const back = { label: BACK, onPress: leave };
  return failure ? (
    <LoadFailure
      title="单词加载失败"
      description={getUserFriendlyErrorMessage(failure, '请稍后重试')}
      error={failure}
      onRetry={retry}
      back={back}
    />
  ) : (
    <Empty icon="book-open-variant" title="这节课暂时没有可学习的单词" buttonText={back.label} onButtonPress={leave} />
  );
}

/**
 * The page sets no padding here, since its edges depend on the insets and the keyboard and are
 * added at render. In the header only the titles stretch, so a long title is cut before it can
 * push a button out.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  state: { fontSize: 16, lineHeight: 24, textAlign: 'center' },
  noSteps: { height: 8 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingHorizontal: 12 },
  titles: { flex: 1, alignItems: 'center' },
  title: { fontSize: 18, lineHeight: 26, fontWeight: '800' },
  count: { fontSize: 13, lineHeight: 18 },
  /** As wide as a button: keeps the title centred, since the left side has one button more. */
  balance: { width: 40 },
  button: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
});
