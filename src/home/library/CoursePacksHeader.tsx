// No page uses this file yet (see knip.config.ts).

import { TextInput, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { useAppTheme } from '@/app/theme/themes';
import { Label } from '@/app/components/Label';
import { useCoursePacksStyles } from './styles';

type CoursePacksHeaderProps = {
  /**
   * Cut off after one line.
   */
  title: string;
  contentPadding: number;
  /**
   * Width of the box that holds both the field and its icon. It's used as given, so the caller has
   * to make it fit beside the title.
   */
  searchInputWidth: number;
  /**
   * The field shows this text and keeps none of its own: the parent must pass what
   * `onSearchChange` reports back in here, or the typed letters don't stay.
   */
  searchQuery: string;
  onSearchChange: (text: string) => void;
};

/** A title bar with a search field, for a library page without the app's menu. */
export function CoursePacksHeader({
  title,
  contentPadding,
  searchInputWidth,
  searchQuery,
  onSearchChange,
}: CoursePacksHeaderProps) {
  // These two colours are needed as values, because the placeholder and the icon take them as
  // props and not through a style.
  const { searchIcon, searchPlaceholder } = useAppTheme().custom.coursePacksLegacy.packs;
  const styles = useCoursePacksStyles();
  return (
    <View style={[styles.coursePacksHeaderContainer, { paddingHorizontal: contentPadding }]}>
      <View style={styles.coursePacksHeaderContent}>
        <Label role="heading" numberOfLines={1} style={styles.coursePacksTitle}>
          {title}
        </Label>
        <View style={[styles.searchInputContainer, { width: searchInputWidth }]}>
          <TextInput
            role="searchbox"
            aria-label="搜索辞书名称"
            placeholder="搜索辞书名称"
            placeholderTextColor={searchPlaceholder}
            value={searchQuery}
            onChangeText={onSearchChange}
            style={styles.searchInput}
          />
          <Icon name="magnify" size={16} color={searchIcon} style={styles.searchIcon} />
        </View>
      </View>
    </View>
  );
}
