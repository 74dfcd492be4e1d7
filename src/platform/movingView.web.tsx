/*
 * Moves and scales a view by writing styles straight to DOM elements, past React. Moves are CSS
 * transitions on the outer element and scaling is a keyframe animation on the inner one; with
 * reduced motion both jump to their end.
 */
import { type ComponentRef, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { MovingView as contract, MovingHandle, MovingViewProps } from './movingView';
import { isMotionReduced } from './reduceMotion';

const EASE_OUT_CUBIC = 'cubic-bezier(0.215, 0.61, 0.355, 1)';

/** `scaleTo` scales the view's child, since moving and scaling each need a `transform`. */
function handleOf(view: () => HTMLElement): MovingHandle {
  return {
    moveTo({ x, y }, ms = 0) {
      const { style } = view();
      style.transition = ms && !isMotionReduced() ? `transform ${ms}ms ${EASE_OUT_CUBIC}` : 'none';
      style.transform = `translate(${x}px, ${y}px)`;
    },
    scaleTo(...steps) {
      const growing = view().firstElementChild as HTMLElement;
      const duration = steps.reduce((sum, [, ms]) => sum + ms, 0);
      // Starts from the scale shown right now, so that a call during a running animation doesn't
      // jump. It must be read before the end scale is set below.
      const frames: Keyframe[] = [{ transform: getComputedStyle(growing).transform, offset: 0, easing: 'ease-in-out' }];
      let reached = 0;
      for (const [scale, ms] of steps) {
        reached += ms;
        // Offsets are shares of the whole time: steps of 100 and 300 ms end at 0.25 and 1.
        frames.push({ transform: `scale(${scale})`, offset: reached / duration, easing: 'ease-in-out' });
      }
      // The animation's effect vanishes when it finishes, so the end scale has to be in the style.
      growing.style.transform = `scale(${steps.at(-1)?.[0] ?? 1})`;
      if (!isMotionReduced()) growing.animate(frames, { duration });
    },
  };
}

export const MovingView = (({ ref, start, isDraggable, style, children, ...props }: MovingViewProps) => {
  const view = useRef<ComponentRef<typeof View>>(null);
  const first = useRef(start);
  const element = () => view.current as unknown as HTMLElement;
  // A layout effect runs before the browser paints, so the view isn't seen at its unmoved place
  // first.
  useLayoutEffect(() => handleOf(element).moveTo(first.current), []);
  useImperativeHandle(ref, () => handleOf(element), []);
  return (
    <View {...props} ref={view} style={[style, isDraggable && styles.held]}>
      <View>{children}</View>
    </View>
  );
}) satisfies typeof contract;

const styles = StyleSheet.create({ held: { touchAction: 'none', userSelect: 'none' } as ViewStyle });
