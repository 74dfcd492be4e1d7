/*
 * Draws a spinner with an optional text below it, in a column that screen readers know as a
 * status. With `overlay` the column covers its parent with a backdrop, and the spinner and text
 * stand on a card.
 */
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { useAppTheme } from '@/app/theme/themes';
import { shape } from '@/app/theme/tokens';
import { Spinner } from './Spinner';

type LoadingProps = {
  visible?: boolean;
  /**
   * An empty string leaves out the text, and the label then falls back to 加载中, so that the status
   * still has a name.
   */
  text?: string;
  size?: 'small' | 'large' | number;
  color?: string;
  /** Covers the parent's content while it loads. */
  overlay?: boolean;
  style?: StyleProp<ViewStyle>;
};

export function Loading({
  visible = true,
  text = '加载中...',
  size = 'large',
  color,
  overlay = false,
  style,
}: LoadingProps) {
  // Stays above the early return, since hooks must run in the same order at every drawing.
  const { colors, custom } = useAppTheme();
  if (!visible) return null;
  return (
    <View
      role="status"
      aria-label={text || '加载中'}
      style={[
        styles.column,
        overlay && [styles.overlay, { backgroundColor: custom.commonLegacy.loading.overlay }],
        style,
      ]}
    >
      {/* The dark backdrop lets the content shine through, which must not mix with the text. */}
      <View style={[styles.column, overlay && [styles.card, { backgroundColor: colors.surface }]]}>
        <Spinner size={size} color={color ?? colors.primary} />
        {text ? <Text style={[styles.text, { color: custom.commonLegacy.loading.text }]}>{text}</Text> : null}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', justifyContent: 'center' },
  overlay: { ...StyleSheet.absoluteFill, zIndex: 10 },
  card: { padding: 20, borderRadius: shape.card },
  text: { marginTop: 12, fontSize: 14 },
});
