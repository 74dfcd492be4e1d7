/*
 * Drives the motion and sound of a celebration for a component that may gain and lose focus. One
 * controller is built per mounted component and holds the animated values, the animations over
 * them and a map of those that are running. On focus the hook calls `begin`, which rewinds the
 * values and starts the entrance, and then `celebrate`, which adds the pulse, the optional badge
 * and the sound. Losing focus or unmounting calls `stop`.
 */
import { useCallback, useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { useNativeDriver } from '@/platform/animation';
import { allowCelebration, playCelebration, stopCelebration } from './celebrationSounds';

const ENTRANCE_MS = 500;
const BADGE_MOVE_MS = 220;
const BADGE_HOLD_MS = 760;

/**
 * Both the initial values and the ones `rewind` goes back to, so a replay starts from the same
 * picture as the first run.
 */
const START = { cardOpacity: 0, cardOffset: 20, iconScale: 1, badgeOpacity: 0, badgeScale: 0.92, badgeOffset: 18 };

type ValueName = keyof typeof START;
type Values = Record<ValueName, Animated.Value>;

/**
 * The cast holds because the names come from `START` itself; `Object.fromEntries` alone would lose
 * them.
 */
const createValues = () =>
  Object.fromEntries(Object.entries(START).map(([name, start]) => [name, new Animated.Value(start)])) as Values;

const { cubic, inOut, in: easeIn, out: easeOut } = Easing;

function createAnimations(values: Values) {
  const move = (name: ValueName, toValue: number, duration: number, easing = easeOut(cubic)) =>
    Animated.timing(values[name], { toValue, duration, easing, useNativeDriver });
  // A spring has no set duration: it ends when it settles.
  const spring = (name: ValueName, toValue: number, friction: number, tension: number) =>
    Animated.spring(values[name], { toValue, friction, tension, useNativeDriver });
  const entrance = () => Animated.parallel([move('cardOpacity', 1, ENTRANCE_MS), move('cardOffset', 0, ENTRANCE_MS)]);
  const pulse = () => Animated.sequence([spring('iconScale', 1.16, 4, 90), spring('iconScale', 1, 5, 70)]);
  // The badge rises from 18 to 0, holds for 760 ms and leaves upwards to -10. The hold begins once
  // the spring has settled too, since a parallel step ends with its slowest part.
  const badge = () =>
    Animated.sequence([
      Animated.parallel([
        move('badgeOpacity', 1, BADGE_MOVE_MS),
        spring('badgeScale', 1, 5, 95),
        move('badgeOffset', 0, BADGE_MOVE_MS),
      ]),
      Animated.delay(BADGE_HOLD_MS),
      Animated.parallel([
        move('badgeOpacity', 0, BADGE_MOVE_MS, easeIn(cubic)),
        move('badgeScale', 0.98, BADGE_MOVE_MS, inOut(cubic)),
        move('badgeOffset', -10, BADGE_MOVE_MS, easeIn(cubic)),
      ]),
    ]);
  return { entrance, pulse, badge };
}

const BADGE_VALUES = ['badgeOpacity', 'badgeScale', 'badgeOffset'] as const;

function createCelebration() {
  const values = createValues();
  const animations = createAnimations(values);
  const running = new Map<string, Animated.CompositeAnimation>();

  function run(name: keyof typeof animations): void {
    // A replay ends the former run of the same name with its pending steps, so an old badge's
    // delayed exit can't hide the new badge.
    running.get(name)?.stop();
    const animation = animations[name]();
    running.set(name, animation);
    animation.start();
  }

  /** Setting a value also stops its animation. */
  const rewind = (names: readonly ValueName[]) => names.forEach((name) => values[name].setValue(START[name]));

  return {
    values,
    celebrate(hasBadge: boolean): void {
      run('pulse');
      // Without a badge this leaves it hidden, even if an earlier celebration was showing one.
      rewind(BADGE_VALUES);
      if (hasBadge) run('badge');
      playCelebration();
    },
    begin(): void {
      allowCelebration();
      rewind(Object.keys(START) as ValueName[]);
      run('entrance');
    },
    stop(): void {
      running.forEach((animation) => animation.stop());
      running.clear();
      // The card and icon stay as they are; the next `begin` rewinds them.
      rewind(BADGE_VALUES);
      stopCelebration();
    },
  };
}

export function useCelebration(isFocused: boolean, hasBadge: boolean) {
  // React calls the initializer on the first render only, so the values and functions keep their
  // identity and the effect below doesn't restart on each render.
  const [{ values, begin, celebrate, stop }] = useState(createCelebration);
  const playSummaryCelebration = useCallback(() => celebrate(hasBadge), [celebrate, hasBadge]);
  // A change of `hasBadge` while focused also gives a new callback, so the effect stops everything
  // and starts again from the entrance.
  useEffect(() => {
    if (!isFocused) return;
    begin();
    playSummaryCelebration();
    return stop;
  }, [isFocused, begin, playSummaryCelebration, stop]);
  return { values, playSummaryCelebration, stopSummaryEffects: stop };
}
