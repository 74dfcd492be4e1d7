/*
 * Tells the learner that a screen isn't ready yet, under the title that the route table has for
 * it. Only routes at the place 'signedIn' also get a way back, whose button and layer share one
 * action. That action prefers the navigation history; without one, it opens the pack named by the
 * stored return context, or Home if there is no context.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Button } from 'react-native-paper';
import { Icon } from '@/app/components/Icon';
import { type AppNavigation, useAppNavigation } from '@/app/navigation';
import { type RouteName, routeEntry } from '@/app/routeTable';
import { useLayer } from '@/app/screen/useLayer';
import { useAppTheme } from '@/app/theme/themes';
import { getLearnReturnContext, LEARN_ENTRY_TYPES } from '@/data/courses/learnReturnContext';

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
      {routeEntry(route.name).place === 'signedIn' && <WayBack />}
    </View>
  );
}

/** A page over the whole window has no menu beside it, and a lesson leaves nothing below it. */
function WayBack() {
  const navigation = useAppNavigation();
  const leave = () => void goBack(navigation);
  useLayer(true, leave);
  return (
    <Button mode="contained" onPress={leave} style={styles.button}>
      返回
    </Button>
  );
}

/**
 * The context is read first, so canGoBack is asked right before leaving and not before the wait.
 * Unlike navigate, replace takes the placeholder out of the stack, so that going back later
 * doesn't lead to it again.
 */
async function goBack(navigation: AppNavigation): Promise<void> {
  const context = await getLearnReturnContext();
  if (navigation.canGoBack()) navigation.goBack();
  else if (!context) navigation.replace('Main', { screen: 'Home' });
  else {
    // An entry of the type WORD_LIBRARY opens WordLibraryDetail with its packId, and every other
    // type opens CoursePacksDetail.
    const { entryType, packId } = context;
    const screen = entryType === LEARN_ENTRY_TYPES.WORD_LIBRARY ? 'WordLibraryDetail' : 'CoursePacksDetail';
    navigation.replace('Main', { screen, params: { packId } });
  }
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 32 },
  disc: { width: 88, height: 88, borderRadius: 44, alignItems: 'center', justifyContent: 'center', marginBottom: 8 },
  title: { fontSize: 22, lineHeight: 30, fontWeight: '600' },
  line: { fontSize: 15, lineHeight: 24, textAlign: 'center' },
  button: { marginTop: 20 },
});
