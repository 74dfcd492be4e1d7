import { StyleSheet, Text, View } from 'react-native';
import type { ToldAsOne as contract } from './toldAsOne';

// A label of something that can't be operated isn't told by every reader, a text is.
export const ToldAsOne = (({ text, ...props }) => (
  <>
    <Text style={styles.unseen}>{text}</Text>
    <View aria-hidden {...props} />
  </>
)) satisfies typeof contract;

const styles = StyleSheet.create({
  unseen: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', opacity: 0.01, pointerEvents: 'none' },
});
