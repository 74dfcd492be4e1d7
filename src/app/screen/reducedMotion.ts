/*
 * Importing this module changes the shared `Animated` object for the whole app. The setting is
 * read at each call, so it affects animations created afterwards.
 */
import { Animated } from 'react-native';
import { isMotionReduced } from '@/platform/reduceMotion';

/**
 * Taken before the assignment below: otherwise the replacements would call themselves without end.
 */
const { timing, spring, loop } = Animated;

const atOnce: typeof timing = (value, config) => timing(value, { ...config, duration: 0 });

/** Replaces functions of `Animated`, so that no view has to check whether motion is reduced. */
const respectful: Pick<typeof Animated, 'timing' | 'spring' | 'loop'> = {
  timing: (value, config) => (isMotionReduced() ? atOnce : timing)(value, config),
  spring(value, config) {
    if (!isMotionReduced()) return spring(value, config);
    const { toValue, delay, useNativeDriver } = config;
    return atOnce(value, { toValue: toValue as number, delay, useNativeDriver });
  },
  loop(animation, config) {
    if (!isMotionReduced()) return loop(animation, config);
    // Without `iterations` the default is -1, endless. A loop with `iterations: 3` plays once.
    const isEndless = (config?.iterations ?? -1) < 0;
    return isEndless ? Animated.delay(0) : animation;
  },
};

Object.assign(Animated, respectful);
