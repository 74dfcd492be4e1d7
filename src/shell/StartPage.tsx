import { StyleSheet, Text, View } from 'react-native';
import { Spinner } from '@/app/components/Spinner';
import { useIsLate } from '@/app/screen/useIsLate';
import { useAppTheme } from '@/app/theme/themes';
import { TEXT_FONT } from '@/platform/textFont';

/** A start takes this long only if the device's storage or the network hangs. */
const STUCK_MS = 10_000;

/** Looks like the waiting page in `public/index.html`, so that browsers change from one to the other unnoticed. */
export function StartPage() {
  const { colors, custom } = useAppTheme();
  const isLate = useIsLate(600);
  const isStuck = useIsLate(STUCK_MS);
  return (
    <View role="status" aria-label="正在启动" style={[styles.page, { backgroundColor: custom.roles.start }]}>
      <Text style={[styles.name, { color: custom.roles.mainText }]}>Lexivo</Text>
      <View style={styles.below}>
        {isLate ? <Spinner size="large" color={colors.primary} /> : null}
        {isStuck ? (
          <Text style={[styles.advice, { color: colors.onSurfaceVariant }]}>
            启动时间较长，如果一直停在这里，请关闭 Lexivo 后重新打开
          </Text>
        ) : null}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  name: { fontFamily: TEXT_FONT, fontSize: 40, fontWeight: '600' },
  below: { position: 'absolute', top: '50%', left: 0, right: 0, marginTop: 48, alignItems: 'center', gap: 20 },
  advice: { maxWidth: 300, fontSize: 15, lineHeight: 24, textAlign: 'center' },
});
