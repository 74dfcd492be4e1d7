/*
 * Shows a small tab at the left edge with a QR code that binds a second device to the lesson. The
 * sync hook receives the current item and hands back a short code, which becomes the link inside
 * the QR code. `StreamerAssistant` owns the open and refreshing states, while `QrTab` draws them
 * and reports hover, taps and refresh requests back. The tab can vanish while the sync goes on,
 * because the hook runs before the early return.
 */
import { showToast } from '@/app/components/notify';
import { useEffect, useRef, useState } from 'react';
import { Animated, Easing, type PointerEvent, Pressable, StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { Spinner } from '@/app/components/Spinner';
import { whenPressed } from '@/app/components/whenPressed';
import { ON_MAIN } from '@/app/theme/roles';
import { DynamicQrCode } from '@/dialogs/DynamicQrCode';
import { currentItem } from '@/lesson/engine/answering';
import { useLesson } from '@/lesson/machine/lessonContext';
import { useLessonHost } from '@/lesson/machine/lessonHost';
import { useLessonPanels } from '@/lesson/machine/lessonPanels';
import { useLessonCounts } from '@/lesson/screen/useLessonProgress';
import { useNativeDriver } from '@/platform/animation';
import { learnAssistantApi } from '@/study/learnAssistantApi';
import { CODE_TAB } from './colors';
import { useLearnAssistantSync } from './useLearnAssistantSync';

/**
 * The session has already been replaced when this is called, so the message can ask for a new scan
 * straight away.
 */
const tellBindingLost = () => showToast('主播助手绑定已过期，短码已刷新，请重新扫码');

/** For learners who stream their lessons: sends the right answers to a second device beside them. */
export function StreamerAssistant({ userId }: { userId: string }) {
  const { place, titles } = useLessonHost();
  const { courseId, coursePackId, courseMode: mode } = place;
  const { totalCount } = useLessonCounts();
  const currentWord = useLesson(currentItem);
  const currentIndex = useLesson((lesson) => lesson.index);
  // The tab would lie over whatever covers the lesson, so it is hidden during a pause and in any
  // stage other than working.
  const isCovered = useLesson((lesson) => lesson.isPaused || lesson.stage !== 'working');
  const isFocusMode = useLessonPanels((panels) => panels.isFocusMode);
  const [isOpen, setIsOpen] = useState(false);
  const [isRefreshing, setIsRefreshing] = useState(false);
  // Must stay above the early return below: hooks can't be skipped, and the second device has to
  // get answers even while the tab is hidden.
  const { shortCode, recreateSession } = useLearnAssistantSync({
    userId,
    courseId,
    coursePackId,
    courseTitle: place.courseTitle || titles.fallback,
    mode,
    currentWord,
    currentIndex,
    totalCount,
    onBindingLost: tellBindingLost,
  });

  // `recreateSession` empties the short code before it asks for a new one. Setting `isRefreshing`
  // first keeps the tab mounted through that gap. It handles failed requests itself, so the flag
  // is cleared afterwards even if no session could be made.
  async function refresh(): Promise<void> {
    setIsRefreshing(true);
    await recreateSession();
    // Opens the tab so that the new code is in view, since devices bound through the old one have
    // to scan again.
    setIsOpen(true);
    setIsRefreshing(false);
  }

  const link = learnAssistantApi.buildAssistantBindUrl({ shortCode });
  // Without a link there is nothing to scan, except during a refresh, when the spinner takes the
  // place of the code.
  if (isFocusMode || isCovered || !(link || isRefreshing)) return null;
  return (
    <>
      {isOpen && (
        <Pressable aria-hidden tabIndex={-1} onPress={() => setIsOpen(false)} style={[styles.veil, styles.fill]} />
      )}
      <QrTab link={link} isOpen={isOpen} isRefreshing={isRefreshing} onOpen={setIsOpen} onRefresh={refresh} />
    </>
  );
}

type QrTabProps = {
  /**
   * Empty while there is no short code; the square then shows just its spinner.
   */
  link: string;
  isOpen: boolean;
  isRefreshing: boolean;
  onOpen: (isOpen: boolean) => void;
  onRefresh: () => void;
};

/** Only the edge of the tab is visible until it's tapped or the mouse is over it. */
function QrTab({ link, isOpen, isRefreshing, onOpen, onRefresh }: QrTabProps) {
  const { top, left } = useResolvedSafeAreaInsets();
  const offset = useSlide(isOpen ? 0 : CLOSED_OFFSET);
  // Remembers that the mouse opened the tab. A click on a hovered tab would otherwise toggle it
  // shut right under the pointer. It's a ref because no rendering depends on it.
  const isOpenedByHover = useRef(false);
  const hover =
    (isOver: boolean) =>
    ({ nativeEvent }: PointerEvent) => {
      // A finger also triggers pointer enter, just before the press. Without this check the enter
      // would open the tab and the press would close it again.
      if (nativeEvent.pointerType !== 'mouse') return;
      isOpenedByHover.current = isOver;
      onOpen(isOver);
    };
  // The spinner lies beneath the QR code, which covers it once drawn; `key={link}` mounts a new
  // code for each link. The refresh button stays mounted while the tab is closed, so it is taken
  // out of the tab order and hidden from screen readers.
  return (
    <Animated.View
      onPointerEnter={hover(true)}
      onPointerLeave={hover(false)}
      style={[styles.tab, { top: top + BELOW_TOOLBAR, left, transform: [{ translateX: offset }] }]}
    >
      <Pressable
        role="button"
        aria-label={isOpen ? '收起答题助手二维码' : '显示答题助手二维码'}
        aria-expanded={isOpen}
        onPress={() => isOpenedByHover.current || onOpen(!isOpen)}
        style={styles.toggle}
      >
        <View style={styles.square}>
          <Spinner size={20} color={CODE_TAB.refresh} style={styles.fill} />
          {link ? <DynamicQrCode key={link} value={link} style={styles.code} /> : null}
        </View>
        <View style={styles.grip} />
      </Pressable>
      <Pressable
        role="button"
        aria-label="立即刷新"
        aria-busy={isRefreshing}
        aria-hidden={!isOpen}
        tabIndex={isOpen ? 0 : -1}
        disabled={isRefreshing}
        onPress={onRefresh}
        hitSlop={8}
        style={whenPressed(styles.refresh)}
      >
        <Label style={styles.refreshText}>{isRefreshing ? '刷新中...' : '立即刷新'}</Label>
      </Pressable>
    </Animated.View>
  );
}

/**
 * The tab is 120 wide, so a shift of -100 leaves 20 visible. The grip starts at 8 + 92 + 8 = 108
 * and therefore shows 8 from the edge. Change this together with the widths in the styles.
 */
const CLOSED_OFFSET = -100;
/** Top edge of the tab with the QR code: below the toolbar at its greatest height. */
const BELOW_TOOLBAR = 116;
const SLIDE_MS = 220;

/**
 * The value is created once, at the first target, so the tab doesn't slide in when it mounts. Each
 * later target starts from wherever the value is at that moment, so a tab that is reversed halfway
 * doesn't jump.
 */
function useSlide(target: number): Animated.Value {
  const [offset] = useState(() => new Animated.Value(target));
  useEffect(() => {
    const easing = Easing.out(Easing.cubic);
    Animated.timing(offset, { toValue: target, duration: SLIDE_MS, easing, useNativeDriver }).start();
  }, [offset, target]);
  return offset;
}

/**
 * The veil's `zIndex` must stay below that of the tab, or a press on the tab would land on the
 * veil and close it.
 */
const styles = StyleSheet.create({
  fill: { ...StyleSheet.absoluteFill },
  veil: { zIndex: 29 },
  tab: {
    position: 'absolute',
    zIndex: 30,
    width: 120,
    paddingVertical: 10,
    borderTopRightRadius: 16,
    borderBottomRightRadius: 16,
    backgroundColor: CODE_TAB.ground,
    boxShadow: [{ offsetX: 0, offsetY: 4, blurRadius: 16, color: CODE_TAB.shadow }],
  },
  toggle: { flexDirection: 'row', alignItems: 'center', paddingLeft: 8, gap: 8 },
  square: { width: 92, height: 92, alignItems: 'center', justifyContent: 'center', backgroundColor: CODE_TAB.ground },
  code: { width: 78, height: 78, backgroundColor: CODE_TAB.ground },
  grip: { width: 4, height: 32, borderRadius: 2, backgroundColor: CODE_TAB.grip },
  refresh: {
    alignSelf: 'center',
    marginTop: 10,
    marginRight: 12,
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 999,
    backgroundColor: CODE_TAB.refresh,
  },
  refreshText: { fontSize: 12, lineHeight: 16, fontWeight: '600', color: ON_MAIN },
});
