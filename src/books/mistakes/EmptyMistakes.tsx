import { Image, StyleSheet, View } from 'react-native';
import { Button } from 'react-native-paper';
import { Label } from '@/app/components/Label';
import { images } from '@/app/images/images';
import { useAppTheme } from '@/app/theme/themes';
import { ShelfColumn } from '../list/ShelfColumn';
import { EMPTY_STATE } from './mistakeList';

type Props = { isFiltered: boolean; onNavigateToCoursePacks: () => void };

export function EmptyMistakes({ isFiltered, onNavigateToCoursePacks }: Props) {
  const { colors } = useAppTheme();
  const [title, description] = isFiltered
    ? ['没有符合条件的错题', '请调整筛选条件后再试。']
    : [EMPTY_STATE.title, EMPTY_STATE.description];
  return (
    <ShelfColumn>
      <View style={[styles.box, isFiltered && [styles.frame, { borderColor: colors.outlineVariant }]]}>
        {!isFiltered && <Image source={images.nodata} style={styles.picture} resizeMode="contain" alt="" />}
        <Label role="heading" style={[styles.title, { color: colors.onSurface }]}>
          {title}
        </Label>
        <Label style={[styles.text, { color: colors.onSurfaceVariant }]}>{description}</Label>
        {!isFiltered && (
          <Button mode="contained" onPress={onNavigateToCoursePacks} style={styles.button}>
            {EMPTY_STATE.buttonText}
          </Button>
        )}
      </View>
    </ShelfColumn>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', gap: 8, paddingVertical: 40, paddingHorizontal: 16 },
  frame: { borderWidth: 1, borderRadius: 16 },
  picture: { width: 240, height: 200 },
  title: { fontSize: 18, lineHeight: 26, fontWeight: '600' },
  text: { fontSize: 14, lineHeight: 22, textAlign: 'center' },
  button: { marginTop: 16 },
});
