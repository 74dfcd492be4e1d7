import { StyleSheet, Text, View } from 'react-native';
import { Spinner } from '@/app/components/Spinner';
import { useIsLate } from '@/app/screen/useIsLate';
import { useAppTheme } from '@/app/theme/themes';
import { TEXT_FONT } from '@/platform/textFont';

/** The app's name, as a browser shows it from the first moment on, until there is a page to show. */
export function StartPage() {
  const { dark, colors } = useAppTheme();
  const isLate = useIsLate(600);
  return (
    <View role="status" aria-label="正在启动" style={[styles.page, { backgroundColor: colors.background }]}>
      <Text style={[styles.name, { color: dark ? '#A78BFA' : colors.primary }]}>Lexivo</Text>
      <View style={styles.below}>{isLate ? <Spinner size="large" color={colors.primary} /> : null}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  name: { fontFamily: TEXT_FONT, fontSize: 40, fontWeight: '600' },
  below: { position: 'absolute', top: '50%', marginTop: 48 },
});
