/*
 * Draws the buttons below a question and lets the learner collapse them into a small round one.
 * useCollapse holds the state of that movement, and TipsBar uses it to decide whether the full
 * pill, the round button or both are drawn. Pill arranges the buttons for the window's width and
 * for the phase of the question. What a button does is left to the callbacks in the props; the
 * component itself handles only the movement, the sound icon and stray double taps after
 * submitting.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, Easing, Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Spinner } from '@/app/components/Spinner';
import { whenPressed } from '@/app/components/whenPressed';
import { useIsLate } from '@/app/screen/useIsLate';
import { useWindow } from '@/app/screen/useWindow';
import { useNativeDriver } from '@/platform/animation';
import { keepFocus } from '@/platform/keepFocus';
import { ActionButton, DOUBLE_TAP_MS, PillSeparator, TextActionButton } from './buttons';
import { FAVORITE_STAR, useTipsColors } from './colors';
import {
  isCompactTips,
  LAST_SOUND_FRAME,
  SOUND_FRAME_MS,
  SOUND_FRAMES,
  submitLabel,
  type SubmitState,
  TIPS_NO_WRAP_WIDTH,
  tipsSizes,
} from './tipsRules';

const COLLAPSE_MS = 260;
/**
 * The round button is 44 high and starts 6 below the top, together 50. It is positioned absolutely
 * and takes no room itself, so without this minimum the bar would shrink to nothing once the pill
 * is gone.
 */
const STUB_ROOM = 50;

type TipsBarProps = SubmitState & {
  /** The learner types from memory, so there are buttons to see and to submit the answer. */
  isFromMemory: boolean;
  isAnswerPhase?: boolean;
  /** Modes that play by themselves need no sound button. */
  hasSound: boolean;
  showMeaning?: boolean;
  isCurrentFavorited: boolean;
  isMastered: boolean;
  hasPrevItem?: boolean;
  canSubmitAnswer?: boolean;
  isPlayingSound?: boolean;
  isPreparingSound?: boolean;
  /**
   * Missing counts as true, here and in Pill, so a caller has to pass false to get rid of the
   * buttons.
   */
  showNavigationButtons?: boolean;
  handlePlaySound?: () => void;
  handleStopSound?: () => void;
  toggleShowMeaning?: () => void;
  handleFavoritePress: () => void;
  handleMarkMastered: () => void;
  handleSubmitAnswer?: () => void;
  goToNext?: () => void;
  goToPrev?: () => void;
};

/** "隐藏" collapses the bar into a small round button. */
export function TipsBar(props: TipsBarProps) {
  const { place, value, collapse, restore } = useCollapse();
  const colors = useTipsColors();
  const { width } = useWindow();
  const surface = { backgroundColor: colors.surface, borderColor: colors.border };
  // Learners without a keyboard need "next" after every question, even if the bar is collapsed.
  const showsNextWhenCollapsed = (props.showNavigationButtons ?? true) && (props.isAnswerPhase || !props.isFromMemory);
  // While something moves, neither part takes touches, so a button that is fading away can't be
  // hit.
  const isMoving = place === 'collapsing' || place === 'restoring';
  // Translates the progress, 0 for shown and 1 for collapsed, into a range of its own. Halfway,
  // the pill has an opacity of 0.5 and has sunk by 7 of its 14 points.
  const moved = (from: number, to: number) => value.interpolate({ inputRange: [0, 1], outputRange: [from, to] });
  // Both parts are drawn while collapsing, so that one fades into the other. When restoring, the
  // round button goes at once and only the pill fades in.
  return (
    <View {...keepFocus} role="toolbar" aria-label="题目操作" style={own.bar}>
      {place === 'hidden' ? null : (
        <Animated.View
          style={[
            own.pillPlace,
            { opacity: moved(1, 0), transform: [{ translateY: moved(0, 14) }] },
            isMoving && own.untouchable,
          ]}
        >
          <Pill {...props} onHide={collapse} />
        </Animated.View>
      )}
      {place === 'hidden' || place === 'collapsing' ? (
        <Animated.View
          style={[
            own.stubPlace,
            { opacity: value, transform: [{ translateY: moved(8, 0) }] },
            isMoving && own.untouchable,
          ]}
        >
          <Pressable
            role="button"
            aria-label="显示操作栏"
            tabIndex={-1}
            onPress={restore}
            style={whenPressed([own.stub, own.raised, surface])}
          >
            <Icon name="chevron-up" size={24} color={colors.primary} />
          </Pressable>
          {showsNextWhenCollapsed && (
            <TextActionButton label="下一题" sizes={tipsSizes(width)} isPrimary onPress={props.goToNext} />
          )}
        </Animated.View>
      ) : null}
    </View>
  );
}

/** The height isn't animated, because each change lays out the card above again. */
function useCollapse() {
  // The initializer runs once, so the same animated value lasts as long as the component. A new
  // one at each drawing would lose the progress.
  const [value] = useState(() => new Animated.Value(0));
  const [place, setPlace] = useState<'shown' | 'collapsing' | 'hidden' | 'restoring'>('shown');
  useEffect(() => {
    // Only the two moving states start an animation. The bar goes from shown through collapsing to
    // hidden, and through restoring back to shown.
    if (place === 'shown' || place === 'hidden') return;
    const toValue = place === 'collapsing' ? 1 : 0;
    const easing = Easing.inOut(Easing.cubic);
    const animation = Animated.timing(value, { toValue, duration: COLLAPSE_MS, easing, useNativeDriver });
    // "finished" is false for an animation that was stopped, so an interrupted one doesn't move
    // the bar on to its resting state.
    animation.start(({ finished }) => finished && setPlace(toValue ? 'hidden' : 'shown'));
    return () => animation.stop();
  }, [place, value]);
  return {
    value,
    place,
    // Collapsing starts only from "shown" and restoring only from "hidden". A second tap during
    // the movement therefore changes nothing.
    collapse: () => setPlace((now) => (now === 'shown' ? 'collapsing' : now)),
    restore: () => setPlace((now) => (now === 'hidden' ? 'restoring' : now)),
  };
}

function Pill({ onHide, ...props }: TipsBarProps & { onHide: () => void }) {
  const { isFromMemory, isAnswerPhase = false, canSubmitAnswer = false, showNavigationButtons = true } = props;
  const { width } = useWindow();
  const colors = useTipsColors();
  const sizes = tipsSizes(width);
  const isCompact = isCompactTips(width, isFromMemory);
  const { label, isHighlighted } = submitLabel(props);
  // Starts one double tap in the past, so that a first tap counts even when performance.now() is
  // still near 0. A ref fits because the time is only read at a tap and needs no new drawing.
  const submittedAt = useRef(-DOUBLE_TAP_MS);
  function submitAnswer(): void {
    // The time is noted before the handler runs, so it is already set when the handler brings up
    // other buttons.
    submittedAt.current = performance.now();
    props.handleSubmitAnswer?.();
  }
  /** The second tap of a double tap on "submit" would hit the button that appears there. */
  const unlessDoubleTap = (act?: () => void) => () => {
    // If the limit were 300 ms, a tap 200 ms after submitting would be dropped and one after 300
    // ms would count.
    if (performance.now() - submittedAt.current >= DOUBLE_TAP_MS) act?.();
  };

  const previous = showNavigationButtons && (
    <ActionButton
      label="上一题"
      icon="chevron-left"
      sizes={sizes}
      disabled={!props.hasPrevItem}
      onPress={props.goToPrev}
    />
  );
  // Below an answer, "next" is the only way to go on, so its button shows a word instead of an icon.
  const next =
    showNavigationButtons &&
    (isAnswerPhase ? (
      <TextActionButton label="下一题" sizes={sizes} isPrimary onPress={unlessDoubleTap(props.goToNext)} />
    ) : (
      <ActionButton label="下一题" icon="chevron-right" sizes={sizes} onPress={props.goToNext} />
    ));
  // Needed only while the learner still has to answer from memory. In sentence mode the button
  // stays in place but is disabled.
  const submit = isFromMemory && !isAnswerPhase && (
    <TextActionButton
      label={label}
      sizes={sizes}
      isHighlighted={isHighlighted}
      disabled={props.isSentenceMode || !canSubmitAnswer}
      onPress={submitAnswer}
    />
  );
  const hide = <TextActionButton label="隐藏" sizes={sizes} isQuiet onPress={unlessDoubleTap(onHide)} />;
  // Both layouts below use these same buttons, so a change here applies to wide and narrow windows
  // alike.
  const actions = (
    <>
      {props.hasSound && <SoundButton {...props} sizes={sizes} />}
      {isFromMemory && (
        <ActionButton
          label="显示答案"
          icon={props.showMeaning ? 'eye-outline' : 'eye-off-outline'}
          isOn={Boolean(props.showMeaning)}
          sizes={sizes}
          onPress={props.toggleShowMeaning}
        />
      )}
      <ActionButton
        label="收藏"
        icon={props.isCurrentFavorited ? 'star' : 'star-outline'}
        color={props.isCurrentFavorited ? FAVORITE_STAR : undefined}
        isHighlighted={props.isCurrentFavorited}
        isOn={props.isCurrentFavorited}
        sizes={sizes}
        onPress={props.handleFavoritePress}
      />
      <ActionButton
        label="已掌握"
        icon="check-circle-outline"
        isHighlighted={props.isMastered}
        isOn={props.isMastered}
        sizes={sizes}
        onPress={props.handleMarkMastered}
      />
    </>
  );

  const look = { padding: sizes.pillPadding, gap: sizes.gap, borderColor: colors.border };
  const surface = { backgroundColor: colors.surface };
  // With enough room, everything stands in one row, which wraps if it has to.
  if (!isCompact) {
    return (
      <View style={[own.pill, own.raised, own.wrap, look, surface]}>
        {previous}
        {actions}
        {isFromMemory && <PillSeparator sizes={sizes} />}
        {submit}
        <View style={{ marginLeft: sizes.gap }}>{hide}</View>
        {next}
      </View>
    );
  }
  // In the compact layout "previous" and "next" stand at the sides, and the buttons between them
  // form two rows: submitting and hiding above, the other actions below.
  return (
    <View style={[own.pill, own.raised, own.broad, look, surface]}>
      {previous}
      <View style={own.column}>
        <View style={[own.row, width >= TIPS_NO_WRAP_WIDTH && own.wrap]}>
          {submit}
          {hide}
        </View>
        <View style={own.row}>{actions}</View>
      </View>
      {next}
    </View>
  );
}

type SoundButtonProps = Pick<
  TipsBarProps,
  'isPlayingSound' | 'isPreparingSound' | 'handlePlaySound' | 'handleStopSound'
> & { sizes: ReturnType<typeof tipsSizes> };

/**
 * While a recording is being prepared, the button stops that. In any other state, also during
 * playing, a tap calls handlePlaySound, and what a repeated tap means is up to that handler.
 */
function SoundButton({ isPlayingSound = false, isPreparingSound = false, sizes, ...on }: SoundButtonProps) {
  const frame = useSoundFrame(isPlayingSound);
  return (
    <ActionButton
      label={isPreparingSound ? '停止加载发音' : '播放发音'}
      icon={SOUND_FRAMES[frame]!}
      isHighlighted={isPlayingSound || isPreparingSound}
      sizes={sizes}
      onPress={isPreparingSound ? on.handleStopSound : on.handlePlaySound}
    >
      {isPreparingSound ? <Loading size={sizes.icon} /> : undefined}
    </ActionButton>
  );
}

/** The spinner appears with a delay, since it would flicker for cached recordings. */
function Loading({ size }: { size: number }) {
  const { highlight } = useTipsColors();
  return useIsLate() ? (
    <Spinner size={size} color={highlight} />
  ) : (
    <Icon name="volume-high" size={size} color={highlight} />
  );
}

/**
 * Steps through the icons while a sound plays and rests on LAST_SOUND_FRAME otherwise. The
 * remainder leads back to the start: with three frames, 2 is followed by 0.
 */
function useSoundFrame(isPlaying: boolean): number {
  const [frame, setFrame] = useState(LAST_SOUND_FRAME);
  useEffect(() => {
    if (!isPlaying) return;
    const timer = setInterval(() => setFrame((shown) => (shown + 1) % SOUND_FRAMES.length), SOUND_FRAME_MS);
    // Runs when playing stops and when the button is removed. Without the reset, the icon would
    // stay at whichever frame was shown last.
    return () => {
      clearInterval(timer);
      setFrame(LAST_SOUND_FRAME);
    };
  }, [isPlaying]);
  return frame;
}

/**
 * The round button's place lies over the pill's without taking room, so both can be seen during
 * the movement and the bar's height doesn't depend on the round button.
 */
const own = StyleSheet.create({
  bar: { width: '100%', minHeight: STUB_ROOM, paddingHorizontal: 8 },
  pillPlace: { alignItems: 'center' },
  stubPlace: {
    position: 'absolute',
    top: 6,
    left: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
  },
  untouchable: { pointerEvents: 'none' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    maxWidth: '100%',
    borderWidth: 1,
    borderRadius: 22,
  },
  raised: { boxShadow: '0 4px 14px rgba(15, 23, 42, 0.14)' },
  wrap: { flexWrap: 'wrap' },
  // In a narrow window, keeps the buttons far enough apart for a thumb.
  broad: { width: 320 },
  column: { flex: 1 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-evenly' },
  stub: {
    width: 44,
    height: 44,
    borderWidth: 1,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
