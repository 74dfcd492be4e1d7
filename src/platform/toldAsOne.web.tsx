import { StyleSheet, Text, View } from 'react-native';
import type { ToldAsOne as contract } from './toldAsOne';

// A hidden text, since some screen readers ignore the `aria-label` of views that aren't controls.
export const ToldAsOne = (({ text, ...props }) => (
  <>
    <Text style={styles.unseen}>{text}</Text>
    <View aria-hidden {...props} />
  </>
)) satisfies typeof contract;

const styles = StyleSheet.create({
  unseen: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', opacity: 0.01, pointerEvents: 'none' },
});
