/*
 * Draws a round button that calls `onRefresh`, or nothing where lists can be pulled down. While
 * `refreshing` is true it is disabled and shows a spinner, so a second tap can't start another
 * refresh; the caller owns that flag and has to reset it.
 */
import { Pressable, StyleSheet } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Spinner } from '@/app/components/Spinner';
import { whenPressed } from '@/app/components/whenPressed';
import { useAppTheme } from '@/app/theme/themes';
import { canPullToRefresh } from '@/platform/pullToRefresh';

export type Refreshing = { refreshing: boolean; onRefresh: () => void };

/** Loads newer content, on devices where lists can't be pulled down to refresh. */
export function RefreshButton({ refreshing, onRefresh }: Refreshing) {
  const { colors, custom } = useAppTheme();
  if (canPullToRefresh) return null;
  return (
    <Pressable
      role="button"
      aria-label="刷新"
      aria-busy={refreshing}
      disabled={refreshing}
      hitSlop={4}
      onPress={onRefresh}
      style={whenPressed([styles.button, { borderColor: colors.outlineVariant, backgroundColor: colors.surface }])}
    >
      {refreshing ? (
        <Spinner size={18} color={custom.roles.mainText} />
      ) : (
        <Icon name="refresh" size={20} color={custom.roles.mainText} />
      )}
    </Pressable>
  );
}

/**
 * With the `hitSlop` of 4 on each side, the button of 40 by 40 answers touches on 48 by 48.
 */
const styles = StyleSheet.create({
  button: { width: 40, height: 40, borderWidth: 1, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
});
