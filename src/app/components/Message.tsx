/*
 * Draws a centred column of a picture, a title, a description and a row of buttons, for when a
 * page or a part of it has nothing else to show. The caller chooses the role, the default drawing
 * and the buttons; `icon` can replace the drawing, and `isPart` selects the smaller sizes. Empty
 * texts and an empty list of buttons leave no gap, because their elements aren't drawn at all.
 */
import type { ReactElement } from 'react';
import { Image, type ImageSourcePropType, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { Button } from 'react-native-paper';
import { useRoles } from '@/app/theme/themes';
import { Icon, type IconName } from './Icon';

/**
 * What a caller can pass through to change the look, apart from the words and buttons.
 */
export type MessageLook = {
  /** By default Lexi, the app's mascot; with null there is no picture. */
  icon?: IconName | ReactElement | null;
  /** The message fills only a part of the page, so it is drawn smaller. */
  isPart?: boolean;
  style?: StyleProp<ViewStyle>;
};

/**
 * The label is also the React key, so two buttons of one message need different labels. While
 * `isBusy` is set, the button shows a spinner and can't be pressed.
 */
export type MessageButton = { label: string; onPress: () => void; isSecondary?: boolean; isBusy?: boolean };

type MessageProps = MessageLook & {
  role: 'status' | 'alert';
  /**
   * Drawn only if `icon` is undefined: null or an element takes its place as it is, and a name
   * becomes an Icon.
   */
  drawing: ImageSourcePropType;
  title: string;
  description?: string;
  buttons: readonly MessageButton[];
};

/** Pages use this through `Empty` and `LoadFailure`. */
export function Message({ role, drawing, icon, isPart, title, description, buttons, style }: MessageProps) {
  const { text, quiet, mainText } = useRoles();
  return (
    <View role={role} style={[styles.column, isPart ? styles.part : styles.page, style]}>
      {icon === undefined ? (
        <Image source={drawing} alt="" resizeMode="contain" style={isPart ? styles.smallDrawing : styles.drawing} />
      ) : typeof icon === 'string' ? (
        <Icon name={icon} size={64} color={quiet} />
      ) : (
        icon
      )}
      {title ? (
        <Text role="heading" style={[styles.title, { color: text }]}>
          {title}
        </Text>
      ) : null}
      {description ? <Text style={[styles.description, { color: quiet }]}>{description}</Text> : null}
      {buttons.length ? (
        <View style={styles.buttons}>
          {buttons.map(({ label, onPress, isSecondary, isBusy }) => (
            <Button
              key={label}
              mode={isSecondary ? 'outlined' : 'contained'}
              textColor={isSecondary ? mainText : undefined}
              loading={isBusy}
              disabled={isBusy}
              onPress={onPress}
            >
              {label}
            </Button>
          ))}
        </View>
      ) : null}
    </View>
  );
}

/**
 * Both drawings have the same proportions, about 1.09 to 1, so the smaller one only scales the
 * picture down.
 */
const styles = StyleSheet.create({
  column: { alignItems: 'center', justifyContent: 'center', gap: 8 },
  page: { flexGrow: 1, flexShrink: 1, padding: 32 },
  part: { paddingVertical: 24, paddingHorizontal: 16 },
  drawing: { width: 218, height: 200, flexShrink: 1 }, // shrinks on a phone held sideways, to leave room for the button
  smallDrawing: { width: 131, height: 120 },
  title: { fontSize: 16, lineHeight: 24, fontWeight: '600', textAlign: 'center' },
  description: { maxWidth: 420, fontSize: 14, lineHeight: 22, textAlign: 'center' },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 12, marginTop: 12 },
});
