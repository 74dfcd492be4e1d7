/*
 * Fills the page with an icon, a message worded from the error and a button to load again, and
 * adds a way back to the catalogue if the caller provides one.
 */
import { StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { AccentButton } from './AccentButton';
import { useKnowledgeLook } from './knowledgeLook';

/**
 * `error` is unknown because anything can be thrown. It goes with `fallback` to the function that
 * words the message, so callers needn't inspect it. Leaving out `onBack` leaves out its button.
 */
type LoadFailureProps = { error: unknown; fallback: string; onRetry: () => void; onBack?: () => void };

/** Stands in place of a page that couldn't be loaded. */
export function LoadFailure({ error, fallback, onRetry, onBack }: LoadFailureProps) {
  const { colors, text } = useKnowledgeLook();
  return (
    <View style={styles.page}>
      <Icon name="alert-circle-outline" size={48} color={colors.error} />
      <Label role="heading" style={[styles.message, text]}>
        {getUserFriendlyErrorMessage(error, fallback)}
      </Label>
      <View style={styles.buttons}>
        {onBack ? <AccentButton text="返回知识库" onPress={onBack} isSecondary /> : null}
        <AccentButton text="重新加载" onPress={onRetry} />
      </View>
    </View>
  );
}

/**
 * The buttons may wrap, so on a narrow screen or with large text they stand one below the other.
 */
const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24, gap: 16 },
  message: { fontSize: 15, lineHeight: 23, textAlign: 'center' },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 12 },
});
