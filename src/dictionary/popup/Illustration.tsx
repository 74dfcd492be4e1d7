import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet } from 'react-native';
import { Picture } from '@/platform/picture';

type IllustrationProps = { address: string; onError: () => void };

/** The word's picture grows smoothly, so that the texts don't jump when it's loaded. */
export function Illustration({ address, onError }: IllustrationProps) {
  const [shown] = useState(() => new Animated.Value(0));
  useEffect(() => {
    // The native driver can't animate a height.
    const growth = Animated.timing(shown, {
      toValue: 1,
      duration: 220,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: false,
    });
    growth.start();
    return () => growth.stop();
  }, [shown]);
  const upTo = (most: number) => shown.interpolate({ inputRange: [0, 1], outputRange: [0, most] });
  return (
    <Animated.View style={[styles.picture, { maxHeight: upTo(HIGHEST), marginBottom: upTo(16), opacity: shown }]}>
      <Picture source={{ uri: address }} fit="cover" onError={onError} />
    </Animated.View>
  );
}

/** Enough (px) for a 16:9 picture in the widest popup. */
const HIGHEST = 220;

const styles = StyleSheet.create({
  picture: { width: '100%', aspectRatio: 16 / 9, borderRadius: 16, overflow: 'hidden' },
});
