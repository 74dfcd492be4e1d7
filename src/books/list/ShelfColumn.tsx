import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useWindow } from '@/app/screen/useWindow';
import { getShelfContentHorizontalPadding, SHELF_PAGE_MAX_CONTENT_WIDTH } from '@/dialogs/shelf';

/** The column in which all pages of books stand. */
export function ShelfColumn({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  const { width } = useWindow();
  return (
    <View style={[styles.column, { paddingHorizontal: getShelfContentHorizontalPadding(width) }, style]}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { width: '100%', maxWidth: SHELF_PAGE_MAX_CONTENT_WIDTH, alignSelf: 'center' },
});
