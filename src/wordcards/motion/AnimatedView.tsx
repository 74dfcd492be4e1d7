/*
 * Renders a view that moves between poses, with one interface for two ways of playing. Browsers
 * get keyframes through a mover, and elsewhere React Native's `Animated` drives one value per
 * channel. Both ways share `useMotion`, which decides when a move starts and hands it to a `move`
 * function that each version supplies. The pose at mount comes from `initial`, and later moves
 * come from changes of `animate` or from presses. Which version is exported is settled once, when
 * the module loads, by whether `playFrames` exists.
 */
import { type ComponentRef, type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import {
  Animated,
  type GestureResponderEvent,
  Pressable,
  type PressableProps,
  type StyleProp,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { useReduceMotion } from '@/platform/reduceMotion';
import { playFrames } from '@/platform/viewFrames';
import { createMover, PERSPECTIVE, poseOf } from './mover';
import {
  type Channel,
  CHANNELS,
  createNativeAnimation,
  getAnimatedTarget,
  type MotionTarget,
  REST,
  type TransitionSpec,
} from './transition';

type PressHandler = (event: GestureResponderEvent) => void;

type AnimatedViewProps = Omit<ViewProps, 'style' | 'children'> &
  Pick<PressableProps, 'disabled' | 'hitSlop'> & {
    /** The view's position and look when it mounts. Later changes have no effect. */
    initial?: MotionTarget;
    /** The position and look to animate to. New values start a new animation. */
    animate?: MotionTarget;
    /**
     * A change here starts the animation again too, even if `animate` stays the same.
     */
    transition?: TransitionSpec;
    /** The view's scale while it's pressed. */
    whileTap?: { scale?: number };
    /**
     * Belongs to moves towards `animate`. Moves for a press or a release pass no callback.
     */
    onAnimationComplete?: () => void;
    /**
     * Also decides what is rendered: without it the view is no Pressable, and `onPressIn`,
     * `onPressOut` and `whileTap` have no effect.
     */
    onPress?: PressHandler;
    onPressIn?: PressHandler;
    onPressOut?: PressHandler;
    style?: StyleProp<ViewStyle>;
    children?: ReactNode;
  };

/**
 * Both springs overshoot a little. The damping ratio is 22 / (2 * √260), about 0.68, for the press
 * and about 0.61 for the release, which therefore swings slightly more.
 */
const TAP: TransitionSpec = { type: 'spring', stiffness: 260, damping: 22, mass: 1 };
const RELEASE: TransitionSpec = { type: 'spring', stiffness: 220, damping: 18, mass: 1 };

/** With reduced motion, only the opacity is animated. */
const STILL: TransitionSpec = Object.fromEntries(
  CHANNELS.filter((channel) => channel !== 'opacity').map((channel) => [channel, { duration: 0 }]),
);

/**
 * `STILL` is spread last, so that it replaces the timing of single channels as well. Its entries
 * have no `type`, which also keeps a spring set for the whole transition from reaching these
 * channels.
 */
const without = (transition: TransitionSpec | undefined, isReduced: boolean): TransitionSpec | undefined =>
  isReduced ? { ...transition, ...STILL } : transition;

/**
 * `onEnd` is given for moves to `animate` and left out for presses. `DrivenView` tells the two
 * apart by it.
 */
type Move = (target: MotionTarget, transition: TransitionSpec | undefined, onEnd?: () => void) => void;

/** Starts an animation when `animate` changes, and when the view is pressed or released. */
function useMotion(props: AnimatedViewProps, move: Move, stop: () => void) {
  const { animate, transition, onAnimationComplete, whileTap, onPressIn, onPressOut, onPress } = props;
  const isReduced = useReduceMotion();
  // Compared as text, because callers may pass new object literals on each render, and those must
  // not start the animation again while their values are equal.
  const content = JSON.stringify([animate, transition]);
  // An effect event sees the latest props, so a new callback neither restarts the animation nor
  // leaves an old callback to be called at its end.
  const complete = useEffectEvent(() => onAnimationComplete?.());
  const start = useEffectEvent(() => {
    if (animate) move(animate, without(transition, isReduced), () => complete());
  });
  // A layout effect runs when the ref is set but before the browser paints, so the move begins
  // without a painted frame in between.
  useLayoutEffect(() => start(), [content]);
  const end = useEffectEvent(stop);
  useEffect(() => () => end(), []);

  // Undefined turns the press animation off: without `onPress`, with reduced motion, or when no
  // scale is given.
  const tapped = onPress && !isReduced ? whileTap?.scale : undefined;
  return {
    onPressIn(event: GestureResponderEvent) {
      onPressIn?.(event);
      if (tapped !== undefined) move({ scale: tapped }, TAP);
    },
    onPressOut(event: GestureResponderEvent) {
      onPressOut?.(event);
      // Goes back to the scale that `animate` ends at, not to `initial`. For a list such as [1,
      // 1.2] that is 1.2, and without a scale it is 1.
      if (tapped !== undefined) move({ scale: getAnimatedTarget(animate?.scale, REST.scale) }, RELEASE);
    },
  };
}

/**
 * Takes out what the views must not receive as it stands: the motion props, the press handlers
 * that `useMotion` wraps, and the style that is joined with the pose. `onPress` stays in.
 */
function ownProps(props: AnimatedViewProps) {
  const { initial: _initial, animate: _animate, transition: _transition, whileTap: _tap, ...rest } = props;
  const { onAnimationComplete: _complete, onPressIn: _in, onPressOut: _out, style: _style, ...own } = rest;
  return own;
}

/** The version for browsers, with keyframes computed in advance. */
function FramedView(props: AnimatedViewProps) {
  const view = useRef<ComponentRef<typeof View>>(null);
  // Made once per mounted view, since the mover remembers where each channel is. `playFrames` is
  // set here, because this version is chosen only when it exists.
  const [mover] = useState(() => createMover(props.initial, playFrames!));
  const [initial] = useState(() => poseOf(props.initial));
  const touch = useMotion(
    props,
    (target, transition, onEnd = () => {}) => {
      // Releasing Enter animates the button, which may be gone by then: pressing Enter can close its page.
      if (view.current) mover.move(view.current, target, transition, onEnd);
    },
    mover.stop,
  );
  const { opacity, x, y, scale, rotate, rotateX, rotateY } = initial;
  // The transforms stand in the same order as in the mover's keyframes. In another order the same
  // numbers would give another picture, and the view would jump when an animation begins.
  const pose: ViewStyle = {
    opacity,
    transform: [
      { perspective: PERSPECTIVE },
      { translateX: x },
      { translateY: y },
      { scale },
      { rotate: `${rotate}deg` },
      { rotateX: `${rotateX}deg` },
      { rotateY: `${rotateY}deg` },
    ],
  };
  const own = ownProps(props);
  // The pose comes last, so an `opacity` or `transform` in the caller's style is overridden.
  const style = [props.style, pose];
  return props.onPress ? (
    <Pressable {...own} {...touch} ref={view} style={style} />
  ) : (
    <View {...own} ref={view} style={style} />
  );
}

const AnimatedPressable = Animated.createAnimatedComponent(Pressable);

type Values = Record<Channel, Animated.Value>;

const valuesOf = (initial: MotionTarget | undefined): Values =>
  Object.fromEntries(
    Object.entries(poseOf(initial)).map(([channel, value]) => [channel, new Animated.Value(value)]),
  ) as Values;

/**
 * Turns a number into the text that a rotation needs: 90 becomes '90deg'. Values beyond 360
 * continue on the same line, as `interpolate` extends its range by default.
 */
const degrees = (value: Animated.Value) =>
  value.interpolate({ inputRange: [-360, 360], outputRange: ['-360deg', '360deg'] });

/** The version for phones, on which React Native's `Animated` plays the animation. */
function DrivenView(props: AnimatedViewProps) {
  const [values] = useState(() => valuesOf(props.initial));
  const group = useRef<Animated.CompositeAnimation>(null);
  const touch = useMotion(
    props,
    (target, transition, onEnd) => {
      // Channels that the target leaves out get no animation, so a press touches the scale alone.
      const channels = CHANNELS.filter((channel) => target[channel] !== undefined);
      const moves = channels.map((channel) =>
        createNativeAnimation(values[channel], target[channel], REST[channel], transition, channel),
      );
      const moving = Animated.parallel(moves);
      // The previous move to `animate` is stopped before the new one starts. Its callback then
      // gets `finished` as false, and the interrupted move isn't reported as complete.
      if (onEnd) {
        group.current?.stop();
        group.current = moving;
      }
      moving.start(({ finished }) => finished && onEnd?.());
    },
    () => group.current?.stop(),
  );
  const pose = {
    opacity: values.opacity,
    transform: [
      { perspective: PERSPECTIVE },
      { translateX: values.x },
      { translateY: values.y },
      { scale: values.scale },
      { rotate: degrees(values.rotate) },
      { rotateX: degrees(values.rotateX) },
      { rotateY: degrees(values.rotateY) },
    ],
  };
  const own = ownProps(props);
  const style = [props.style, pose];
  return props.onPress ? (
    <AnimatedPressable {...own} {...touch} style={style} />
  ) : (
    <Animated.View {...own} style={style} />
  );
}

/** A view that animates to the position and look in `animate`. */
export const AnimatedView = playFrames ? FramedView : DrivenView;
