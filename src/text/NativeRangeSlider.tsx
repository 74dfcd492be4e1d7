import { useRef, useState } from 'react';
import { type GestureResponderEvent, type KeyDownEvent, StyleSheet, View } from 'react-native';
import { ON_MAIN } from '@/app/theme/roles';
import { clamp } from '@/app/values/values';
import { SLIDER_ACCENT, textControlColors } from './colors';
import { clamp01, roundHalfUp } from './rounding';

type Range = {
  min: number;
  max: number;
  step: number;
  /** Turns any number into an allowed value. */
  clampValue: (value: number) => number;
};

type NativeRangeSliderProps = Range & {
  /** The slider's accessible name. */
  title: string;
  value: number;
  /** What screen readers say instead of the number. */
  valueText?: (value: number) => string;
  /** Called while the finger moves; defaults to `onChange`. */
  onValueChange?: (value: number) => void;
  onChange?: (value: number) => void;
  onSlidingComplete?: (value: number) => void;
  isDarkMode: boolean;
};

type Touch = Range & {
  /** The finger's distance from the left end of the track. */
  locationX: number;
  /** 0 until the track's layout is known. */
  trackWidth: number;
  fallbackValue: number;
};

/** The value under the finger; halfway between two steps it is the higher one. */
export function resolveNativeRangeSliderValue({
  locationX,
  trackWidth,
  min,
  max,
  step,
  fallbackValue,
  clampValue,
}: Touch): number {
  if (!trackWidth) return fallbackValue;
  const distance = clamp01(locationX / trackWidth) * (max - min);
  return clampValue(min + roundHalfUp(distance / step) * step);
}

const ACTIONS: Record<string, -1 | 1> = { increment: 1, decrement: -1, ArrowRight: 1, ArrowLeft: -1 };

const yes = () => true;

/** A finger that has moved at most this far sideways (px) can still scroll the page. */
const SLIDE_SLOP = 4;
/** A finger that moved further up or down (px) was scrolling, not tapping. */
const TAP_SLOP = 12;

/** A controlled component: the parent keeps the value. */
export function NativeRangeSlider({
  title,
  value,
  valueText,
  onChange,
  onValueChange = onChange,
  onSlidingComplete,
  isDarkMode,
  ...range
}: NativeRangeSliderProps) {
  const { min, max, step, clampValue } = range;
  const trackWidth = useRef(0);
  const touch = useRef({ x: 0, y: 0, trackLeft: 0 });
  const last = useRef(value);
  const [isDragging, setDragging] = useState(false);
  // Shown until the parent passes the new value back: otherwise the thumb would jump.
  const [held, setHeld] = useState<number | null>(null);
  if (held === value && !isDragging) setHeld(null);
  const shown = held ?? value;

  function report(next: number): void {
    last.current = next;
    setHeld(next);
    onValueChange?.(next);
  }

  function begin({ nativeEvent: { pageX, pageY, locationX } }: GestureResponderEvent): false {
    touch.current = { x: pageX, y: pageY, trackLeft: pageX - locationX };
    last.current = value;
    return false;
  }

  function isSliding({ nativeEvent: { pageX, pageY } }: GestureResponderEvent): boolean {
    const way = Math.abs(pageX - touch.current.x);
    return way > SLIDE_SLOP && way > Math.abs(pageY - touch.current.y);
  }

  function move({ nativeEvent }: GestureResponderEvent): void {
    const next = resolveNativeRangeSliderValue({
      ...range,
      locationX: nativeEvent.pageX - touch.current.trackLeft,
      trackWidth: trackWidth.current,
      fallbackValue: value,
    });
    if (next !== last.current) report(next);
  }

  function end(): void {
    setDragging(false);
    onSlidingComplete?.(last.current);
  }

  function release(event: GestureResponderEvent): void {
    move(event);
    end();
  }

  function tap(event: GestureResponderEvent): void {
    if (Math.abs(event.nativeEvent.pageY - touch.current.y) <= TAP_SLOP) release(event);
  }

  /** Moves the slider by one step, for keys and screen readers. */
  function act(action: string): void {
    const direction = ACTIONS[action];
    if (!direction) return;
    const nearest = clampValue(shown); // 0.9 lies between two steps
    const isNext = (nearest - shown) * direction > 0;
    const next = isNext ? nearest : clampValue(clamp(nearest + direction * step, min, max));
    if (next === shown) return;
    report(next);
    onSlidingComplete?.(next);
  }

  const { sliderTrack } = textControlColors[isDarkMode ? 'dark' : 'light'];
  const filled = max > min ? clamp01((shown - min) / (max - min)) : 0;
  const place = `${filled * 100}%` as const;
  return (
    <View
      role="slider"
      aria-label={title}
      aria-valuemin={min}
      aria-valuemax={max}
      aria-valuenow={shown}
      aria-valuetext={valueText?.(shown)}
      tabIndex={0}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) => act(nativeEvent.actionName)}
      onKeyDown={({ nativeEvent }: KeyDownEvent) => act(nativeEvent.key)}
      onLayout={({ nativeEvent }) => (trackWidth.current = nativeEvent.layout.width)}
      onStartShouldSetResponderCapture={begin}
      onMoveShouldSetResponderCapture={isSliding}
      onResponderTerminationRequest={() => false}
      onResponderGrant={(event) => {
        setDragging(true);
        setHeld(value);
        move(event);
        return true; // otherwise Android lets the page scroll, which cancels the touch
      }}
      onResponderMove={move}
      onResponderRelease={release}
      onResponderTerminate={end}
      hitSlop={8}
      style={styles.slider}
    >
      <View style={[styles.track, { backgroundColor: sliderTrack }]}>
        <View style={[styles.fill, { width: place }]} />
      </View>
      <View style={[styles.thumb, { left: place }]} />
      <View onStartShouldSetResponder={yes} onResponderRelease={tap} hitSlop={8} style={StyleSheet.absoluteFill} />
    </View>
  );
}

const THUMB = 18;

const styles = StyleSheet.create({
  slider: { justifyContent: 'center', height: 32, cursor: 'pointer', userSelect: 'none' },
  track: { height: 6, borderRadius: 3, overflow: 'hidden', pointerEvents: 'none' },
  fill: { height: '100%', borderRadius: 3, backgroundColor: SLIDER_ACCENT },
  thumb: {
    position: 'absolute',
    width: THUMB,
    height: THUMB,
    marginLeft: -THUMB / 2,
    borderWidth: 2,
    borderColor: ON_MAIN,
    borderRadius: THUMB / 2,
    backgroundColor: SLIDER_ACCENT,
    boxShadow: '0 1px 4px rgba(15,23,42,0.28)',
    pointerEvents: 'none',
  },
});
