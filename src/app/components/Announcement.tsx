import { StyleSheet, Text, View } from 'react-native';

/** Tells readers what others see by a colour or a sign. It stands there before it has something to say. */
export const Announcement = ({ text }: { text: string }) => (
  <View role="status" aria-live="polite" style={styles.unseen}>
    <Text>{text}</Text>
  </View>
);

const styles = StyleSheet.create({
  unseen: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', opacity: 0.01, pointerEvents: 'none' },
});
