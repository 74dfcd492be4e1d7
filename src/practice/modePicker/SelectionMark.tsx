/*
 * Draws the round check mark that shows whether an option is chosen.
 */
import { StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { ON_MAIN } from '@/app/theme/roles';
import { useAppTheme } from '@/app/theme/themes';

/**
 * This is only a picture of the state; the option around it carries the role and `aria-checked`.
 * Both states have the same size and border width, so nothing moves when the choice changes.
 */
export function SelectionMark({ active }: { active: boolean }) {
  const { colors } = useAppTheme();
  return (
    <View
      style={[
        own.mark,
        active
          ? { backgroundColor: colors.primary, borderColor: colors.primary }
          : { borderColor: colors.outlineVariant },
      ]}
    >
      {active ? <Icon name="check" size={14} color={ON_MAIN} /> : null}
    </View>
  );
}

const own = StyleSheet.create({
  mark: { width: 20, height: 20, borderWidth: 1.5, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
});
