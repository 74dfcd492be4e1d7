import { useState } from 'react';
import { StyleSheet, TextInput, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { useAppTheme } from '@/app/theme/themes';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { ACCENT } from './styles';

type SearchBoxProps = { placeholder: string; style: StyleProp<ViewStyle>; inputStyle: StyleProp<TextStyle> };

/**
 * The search text of the libraries. The field follows the store itself: a typed letter draws this field and nothing
 * else, the list comes after it.
 */
export function SearchBox({ placeholder, style, inputStyle }: SearchBoxProps) {
  const { custom } = useAppTheme();
  const { searchIcon, searchPlaceholder } = custom.coursePacksLegacy.packs;
  const searchQuery = useCourseStore(({ coursePacksSearchQuery }) => coursePacksSearchQuery);
  const setSearchQuery = useCourseStore(({ setCoursePacksSearchQuery }) => setCoursePacksSearchQuery);
  const [isFocused, setIsFocused] = useState(false);
  return (
    <View style={[style, isFocused && styles.focused]}>
      <Icon name="magnify" size={20} color={searchIcon} style={styles.icon} />
      <TextInput
        role="searchbox"
        aria-label={placeholder}
        placeholder={placeholder}
        placeholderTextColor={searchPlaceholder}
        allowFontScaling={false}
        autoCorrect={false}
        enterKeyHint="search"
        value={searchQuery}
        onChangeText={setSearchQuery}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        style={inputStyle}
      />
    </View>
  );
}

const styles = StyleSheet.create({ icon: { pointerEvents: 'none' }, focused: { borderColor: ACCENT } });
