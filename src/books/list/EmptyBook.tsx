/*
 * Draws a centred column with an optional picture, a heading, a description and an optional
 * button.
 */
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Button } from 'react-native-paper';
import { Label } from '@/app/components/Label';
import { images } from '@/app/images/images';
import { useAppTheme } from '@/app/theme/themes';

type EmptyBookProps = {
  title: string;
  description: string;
  /**
   * `large` and `small` are also names in `styles`, where the picture's size is looked up, so
   * another size needs a style of the same name.
   */
  picture?: 'large' | 'small' | 'none';
  /**
   * Decides alone whether there is a button; an `onButtonPress` without a text shows nothing.
   */
  buttonText?: string;
  onButtonPress?: () => void;
  /**
   * Applied after the column's own style, so it can override the padding, for example.
   */
  style?: StyleProp<ViewStyle>;
};

/** What a learner's book shows while nothing is in it. */
export function EmptyBook({ title, description, picture = 'large', buttonText, onButtonPress, style }: EmptyBookProps) {
  const { colors } = useAppTheme();
  // The empty `alt` marks the picture as decoration, since the heading and the description already
  // say everything.
  return (
    <View style={[styles.column, style]}>
      {picture !== 'none' && <Image source={images.nodata} style={styles[picture]} resizeMode="contain" alt="" />}
      <Label role="heading" style={[styles.title, { color: colors.onSurface }]}>
        {title}
      </Label>
      <Label style={[styles.description, { color: colors.onSurfaceVariant }]}>{description}</Label>
      {buttonText && (
        <Button mode="contained" onPress={onButtonPress} style={styles.button}>
          {buttonText}
        </Button>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: 8, paddingVertical: 48, paddingHorizontal: 16 },
  large: { width: 240, height: 200 },
  small: { width: 120, height: 120 },
  title: { fontSize: 18, lineHeight: 26, fontWeight: '600' },
  description: { fontSize: 14, lineHeight: 22, textAlign: 'center' },
  button: { marginTop: 16 },
});
