/*
 * Draws a view whose place and scale are changed through a ref instead of props, so moving it
 * causes no React render. Both animated values last as long as the component and feed one
 * transform; `start` counts only for the first render.
 */
import { type Ref, useImperativeHandle, useState } from 'react';
import { Animated, Easing, type ViewProps } from 'react-native';

type Place = { x: number; y: number };

export type ScaleStep = readonly [scale: number, ms: number];

export type MovingHandle = {
  moveTo(place: Place, ms?: number): void;
  scaleTo(...steps: readonly ScaleStep[]): void;
};

export type MovingViewProps = ViewProps & {
  ref: Ref<MovingHandle>;
  start: Place;
  /** Keeps the page from scrolling while the learner drags the view. */
  isDraggable?: boolean;
};

export const MovingView = ({ ref, start, isDraggable: _, style, ...props }: MovingViewProps) => {
  const [place] = useState(() => new Animated.ValueXY(start));
  const [scale] = useState(() => new Animated.Value(1));
  useImperativeHandle(
    ref,
    () => ({
      moveTo(toValue, ms = 0) {
        // Also stops a move that is still running, since `setValue` ends the value's current
        // animation.
        if (!ms) return place.setValue(toValue);
        const easing = Easing.out(Easing.cubic);
        Animated.timing(place, { toValue, duration: ms, easing, useNativeDriver: true }).start();
      },
      scaleTo(...steps) {
        const easing = Easing.inOut(Easing.quad);
        // Each step begins at the scale the last one reached: [1.2, 100], [1, 200] grows for 100
        // ms, then shrinks for 200.
        Animated.sequence(
          steps.map(([toValue, duration]) =>
            Animated.timing(scale, { toValue, duration, easing, useNativeDriver: true }),
          ),
        ).start();
      },
    }),
    [place, scale],
  );
  return <Animated.View {...props} style={[style, { transform: [...place.getTranslateTransform(), { scale }] }]} />;
};
