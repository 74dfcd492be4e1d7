import { StyleSheet, View } from 'react-native';
import { VEIL } from './look';

type VeilProps = { onPress?: () => void; color?: string };

/** Darkens what lies below. A tap on it is a shortcut: every layer has a way out with a name, so readers skip this one. */
export const Veil = ({ onPress, color = VEIL }: VeilProps) => (
  <View
    style={[StyleSheet.absoluteFill, { backgroundColor: color }]}
    onStartShouldSetResponder={() => true}
    onResponderRelease={onPress}
  />
);
