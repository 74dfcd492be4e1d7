import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet } from 'react-native';
import { Picture } from '@/platform/picture';

type IllustrationProps = { address: string; onError: () => void };

/** The word's drawing comes after its texts, and moves them gently. */
export function Illustration({ address, onError }: IllustrationProps) {
  const [shown] = useState(() => new Animated.Value(0));
  useEffect(() => {
    // The height can't be left to the device's own animations.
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

/** Higher than a picture of 16:9 in the widest popup. */
const HIGHEST = 220;

const styles = StyleSheet.create({
  picture: { width: '100%', aspectRatio: 16 / 9, borderRadius: 16, overflow: 'hidden' },
});
