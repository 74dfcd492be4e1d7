import { StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { type RouteName, routeEntry } from '@/app/routeTable';
import { useAppTheme } from '@/app/theme/themes';

/** Stands where a screen is still being built. */
export function PendingScreen({ route }: { route: { name: RouteName } }) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.page, { backgroundColor: colors.background }]}>
      <View style={[styles.disc, { backgroundColor: colors.primaryContainer }]}>
        <Icon name="sprout-outline" size={44} color={colors.onPrimaryContainer} />
      </View>
      <Text role="heading" style={[styles.title, { color: colors.onBackground }]}>
        {routeEntry(route.name).title}
      </Text>
      <Text style={[styles.line, { color: colors.onSurfaceVariant }]}>这里正在精心准备中，很快就能和你见面。</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 32 },
  disc: { width: 88, height: 88, borderRadius: 44, alignItems: 'center', justifyContent: 'center', marginBottom: 8 },
  title: { fontSize: 22, lineHeight: 30, fontWeight: '600' },
  line: { fontSize: 15, lineHeight: 24, textAlign: 'center' },
});
