/*
 * Paints the ground of the page with a halo and points that fade in and out without end. The
 * points are chosen once per mount and then filtered by the window's width. A subscription to the
 * machine passes the start and end of typing to holdMotion, without rendering this component
 * again. With reduced motion no points are drawn.
 */
import { type ComponentRef, memo, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useWindow } from '@/app/screen/useWindow';
import { holdMotion } from '@/platform/holdMotion';
import { useReduceMotion } from '@/platform/reduceMotion';
import { usePracticeColors } from './colors';
import { AnimatedView } from './motion/AnimatedView';
import { usePracticeHost } from './practiceContext';

const PARTICLES = 12;

type ParticleConfig = { initX: number; initY: number; duration: number; delay: number };

/**
 * Offsets count from the centre: x from -600 to 600, y from -400 to 400. A random value of 0.25
 * throughout gives x -300, y -200, duration 5 and delay 1.
 */
const particle = (random: () => number): ParticleConfig => ({
  initX: (random() - 0.5) * 1200,
  initY: (random() - 0.5) * 800,
  duration: 4 + random() * 4,
  delay: random() * 4,
});

/** Points of light behind the cards, which pause while a word is typed. */
export const BackgroundParticles = memo(function BackgroundParticles() {
  const colors = usePracticeColors();
  const isReduced = useReduceMotion();
  // At a width of 800 the points within 400 of the centre are drawn; a wider window brings back
  // others from the same set.
  const { width } = useWindow();
  // The initializer runs once, so a later render doesn't scatter the points anew.
  const [particles] = useState(() => Array.from({ length: PARTICLES }, () => particle(Math.random)));
  const ground = useRef<ComponentRef<typeof View>>(null);
  const { machine } = usePracticeHost();
  useEffect(
    () =>
      machine.subscribe(({ typedText }, before) => {
        const isTyping = typedText !== '';
        // Going from '' to 'c' passes, but 'c' to 'ca' ends here, so further letters cost nothing.
        if (isTyping === (before.typedText !== '')) return;
        requestAnimationFrame(() => setTimeout(() => holdMotion(ground.current, isTyping))); // after the letter is rendered
      }),
    [machine],
  );
  // Only the points inside the window, because a browser repaints them with each typed letter.
  const inSight = particles.filter(({ initX }) => Math.abs(initX) <= width / 2);
  return (
    <View ref={ground} style={[styles.ground, { backgroundColor: colors.page }]}>
      <View style={[styles.halo, { backgroundColor: colors.halo }]} />
      {isReduced
        ? null
        : inSight.map(({ initX, initY, duration, delay }) => (
            <AnimatedView
              key={initX}
              initial={{ opacity: 0, x: initX, y: initY }}
              animate={{ opacity: [0, 1, 0] }}
              transition={{ duration, delay, ease: 'linear', repeat: Infinity }}
              style={[styles.particle, { backgroundColor: colors.particle }]}
            />
          ))}
    </View>
  );
});

/**
 * A particle starts at 50% from the left and top, which makes its x and y offsets count from the
 * centre.
 */
const styles = StyleSheet.create({
  ground: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
  halo: { ...StyleSheet.absoluteFill, opacity: 0.85 },
  particle: { position: 'absolute', left: '50%', top: '50%', width: 4, height: 4, borderRadius: 2 },
});
