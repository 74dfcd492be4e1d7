/*
 * Draws a notice with a button that hands the tap to `onRefresh`, or nothing while `visible` is
 * false. The strip stands in the normal layout and takes up height, which is how it pushes the
 * page down. Colours, shadow and corners come from the theme, sizes from the styles below.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Button } from 'react-native-paper';
import { Icon } from '@/app/components/Icon';
import { useAppTheme } from '@/app/theme/themes';

type UpdateNotificationProps = { visible: boolean; onRefresh: () => void; newVersion?: string | null };

/** Moves the page down instead of covering its back button. */
export function UpdateNotification({ visible, onRefresh }: UpdateNotificationProps) {
  // Stays above the early return, since React needs the same hooks at every render.
  const { colors, custom } = useAppTheme();
  if (!visible) return null;
  return (
    <View style={styles.strip}>
      <View
        role="status"
        style={[
          styles.card,
          custom.componentShadows.modal,
          { backgroundColor: colors.primaryContainer, borderColor: colors.primary, borderRadius: custom.shape.card },
        ]}
      >
        <View style={[styles.badge, { backgroundColor: colors.primary }]}>
          <Icon name="rocket-launch-outline" size={20} color={colors.onPrimary} />
        </View>
        <View style={styles.texts}>
          <Text style={[styles.title, { color: colors.onPrimaryContainer }]}>发现新版本可用！</Text>
          <Text numberOfLines={2} style={[styles.line, { color: colors.onPrimaryContainer }]}>
            请立即刷新，获取最新内容
          </Text>
        </View>
        <Button mode="contained" compact onPress={onRefresh}>
          立即刷新
        </Button>
      </View>
    </View>
  );
}

/**
 * The card fills the strip up to 360 and is centred on wider screens. At 360, padding, borders,
 * badge and two gaps take 24 + 2 + 36 + 24, which leaves 274 for the texts and the button.
 */
const styles = StyleSheet.create({
  strip: { alignItems: 'center', paddingVertical: 10, paddingHorizontal: 16 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    width: '100%',
    maxWidth: 360,
    padding: 12,
    borderWidth: 1,
  },
  badge: { width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1 },
  title: { fontSize: 14, fontWeight: '700', lineHeight: 20 },
  line: { fontSize: 12, lineHeight: 16 },
});
