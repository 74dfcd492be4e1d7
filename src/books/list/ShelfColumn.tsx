/*
 * Limits and centres the content of the book pages. `ShelfColumn` is the ready-made wrapper, and
 * `useShelfColumn` gives the same style to code that brings its own view, as the rows of
 * `WordList` do.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useWindow } from '@/app/screen/useWindow';
import { getShelfContentHorizontalPadding, SHELF_PAGE_MAX_CONTENT_WIDTH } from '@/dialogs/shelf';

/** Centres the content, with the same width and margins on all pages of books. */
export function ShelfColumn({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  return <View style={[useShelfColumn(), style]}>{children}</View>;
}

/**
 * Follows the window's width and returns a new array at each render.
 */
export function useShelfColumn(): StyleProp<ViewStyle> {
  const { width } = useWindow();
  return [styles.column, { paddingHorizontal: getShelfContentHorizontalPadding(width) }];
}

const styles = StyleSheet.create({
  column: { width: '100%', maxWidth: SHELF_PAGE_MAX_CONTENT_WIDTH, alignSelf: 'center' },
});
