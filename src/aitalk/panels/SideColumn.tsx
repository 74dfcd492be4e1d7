/*
 * Slides a side column open and shut by animating its width, so that its neighbours gain or lose
 * the room. The children stay mounted until a closing slide has run to its end.
 */
import { useEffect, useState, type ReactNode } from 'react';
import { Animated, Easing } from 'react-native';
import { useAiTalkStyles } from '../theme';

const WIDTH = 320;
const DURATION_MS = 280;

/** A hidden panel leaves its width to the conversation. */
export function SideColumn({
  isShown,
  isRight = false,
  children,
}: {
  isShown: boolean;
  isRight?: boolean;
  children: ReactNode;
}) {
  const s = useAiTalkStyles();
  const [width] = useState(() => new Animated.Value(isShown ? WIDTH : 0));
  const [isDrawn, setIsDrawn] = useState(isShown);
  // Set while rendering, so the children are there from the start of the opening slide.
  if (isShown && !isDrawn) setIsDrawn(true);
  useEffect(() => {
    const slide = Animated.timing(width, {
      toValue: isShown ? WIDTH : 0,
      duration: DURATION_MS,
      easing: Easing.inOut(Easing.cubic),
      useNativeDriver: false, // the native driver can't animate a width
    });
    // A slide that is stopped by reopening reports `finished` as false and so can't unmount the
    // children.
    slide.start(({ finished }) => finished && setIsDrawn(isShown));
    return () => slide.stop();
  }, [isShown, width]);
  // Invisible up to a width of 70, where the content would be squeezed; at 195 the opacity is 0.5.
  const opacity = width.interpolate({ inputRange: [0, 70, WIDTH], outputRange: [0, 0, 1] });
  return (
    <Animated.View
      pointerEvents={isShown ? 'auto' : 'none'}
      style={[s.sideColumn, isRight && s.coachColumn, { width, opacity }]}
    >
      {isDrawn && children}
    </Animated.View>
  );
}
