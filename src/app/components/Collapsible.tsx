/*
 * Animates a section between no height and the height of its content. A change of `isOpen` starts
 * a move, the layout reports the content's height, and the effect then runs the animation. Once it
 * finishes, the fixed height goes away, so an open section can grow with its content.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing, type LayoutChangeEvent, StyleSheet, View } from 'react-native';

const DURATION_MS = 220;

/** The content of a closed section isn't rendered. */
export function Collapsible({ isOpen, children }: { isOpen: boolean; children: ReactNode }) {
  // A section that is open from the start appears without a move.
  const [openness] = useState(() => new Animated.Value(isOpen ? 1 : 0));
  const [isMoving, setIsMoving] = useState(false);
  const [height, setHeight] = useState(0);
  const [wasOpen, setWasOpen] = useState(isOpen);
  // Done while rendering, not in an effect, so that a closing section never loses its content
  // before the move begins.
  if (wasOpen !== isOpen) {
    setWasOpen(isOpen);
    setIsMoving(true);
  }

  useEffect(() => {
    // At the first opening the height is still 0; measuring it runs this effect again.
    if (!isMoving || !height) return;
    const move = Animated.timing(openness, {
      toValue: isOpen ? 1 : 0,
      duration: DURATION_MS,
      easing: isOpen ? Easing.out(Easing.cubic) : Easing.in(Easing.cubic),
      useNativeDriver: false, // the native driver can't animate a height
    });
    // A move that is interrupted reports `finished` as false, so `isMoving` stays on for the one
    // that follows, which starts from the current openness.
    move.start(({ finished }) => finished && setIsMoving(false));
    return () => move.stop();
  }, [isOpen, isMoving, height, openness]);

  if (!isOpen && !isMoving) return null;
  // During a move the content is positioned absolutely, so this is its full height and not that of
  // the clipped box around it.
  const measure = ({ nativeEvent }: LayoutChangeEvent) => setHeight(Math.ceil(nativeEvent.layout.height));
  return (
    <Animated.View
      style={
        isMoving && {
          overflow: 'hidden',
          pointerEvents: 'none',
          height: Animated.multiply(openness, height),
          opacity: openness.interpolate({ inputRange: [0, 0.28, 1], outputRange: [0, 0, 1] }),
          transform: [{ translateY: openness.interpolate({ inputRange: [0, 1], outputRange: [-8, 0] }) }],
        }
      }
    >
      <View onLayout={measure} style={isMoving && styles.whole}>
        {children}
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ whole: { position: 'absolute', left: 0, right: 0, top: 0 } });
