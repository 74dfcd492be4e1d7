/*
 * A text box for the name of a favourites book, in the theme's colours, which takes the focus as
 * soon as it appears.
 */
import { StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { useAppTheme } from '@/app/theme/themes';
import { shape } from '@/app/theme/tokens';
import { MAX_BOOK_NAME_LENGTH } from '@/data/books/favoriteRules';

/**
 * The style is taken out of the props to be added to the field's own. The other props are spread
 * last, so a caller can replace defaults such as the placeholder or the length limit.
 */
export function BookNameField({ style, ...props }: TextInputProps) {
  const { colors, custom } = useAppTheme();
  const { inputBg, title, secondaryText } = custom.favoriteLegacy.selector;
  return (
    <TextInput
      autoFocus
      allowFontScaling={false}
      aria-label="收藏本名称"
      placeholder="输入收藏本名称"
      placeholderTextColor={secondaryText}
      maxLength={MAX_BOOK_NAME_LENGTH}
      returnKeyType="done"
      style={[styles.field, { backgroundColor: inputBg, borderColor: colors.primary, color: title }, style]}
      {...props}
    />
  );
}

const styles = StyleSheet.create({
  field: {
    height: 48,
    paddingHorizontal: 16,
    paddingVertical: 0,
    borderWidth: 1,
    borderRadius: shape.input,
    outlineStyle: 'solid', // a browser adds a frame of its own otherwise
    outlineWidth: 0,
    fontSize: 16,
  },
});
