/*
 * Draws a tab for each entry of `libraries` and marks the one that the current route belongs to.
 * Pressing another tab navigates to that library's screen within `Main`. No choice is stored here,
 * so the mark moves only when the parent passes another `sourceScreen`.
 */
import { memo } from 'react';
import { Pressable, View } from 'react-native';
import type { AppNavigation } from '@/app/navigation';
import { useAppTheme } from '@/app/theme/themes';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { type MenuIcon, sidebarIcons } from '@/dialogs/menuIcons';
import { libraries, type Library, libraryOfRoute } from '../shared/libraries';
import { useCoursePacksStyles } from './styles';

type Icons = { light: MenuIcon; dark: MenuIcon; active: MenuIcon };

/**
 * The `Record` type demands icons for each library type, so a new type doesn't compile until it
 * has a set here.
 */
const icons: Record<Library['libraryType'], Icons> = {
  coursepacks: {
    light: sidebarIcons.coursePacks,
    dark: sidebarIcons.coursePacksActive,
    active: sidebarIcons.coursePacksPurple,
  },
  wordlibrary: { light: sidebarIcons.word, dark: sidebarIcons.wordActive, active: sidebarIcons.wordPurple },
};

/**
 * Without `navigation` the tabs are still drawn, but pressing them does nothing.
 */
type CoursePacksMobileSegmentProps = { navigation?: Pick<AppNavigation, 'navigate'>; sourceScreen: string };

/** A phone's tabs 书库 and 单词库, which stay in place while the books scroll. */
export const CoursePacksMobileSegment = memo(function CoursePacksMobileSegment({
  navigation,
  sourceScreen,
}: CoursePacksMobileSegmentProps) {
  const { colors, dark } = useAppTheme();
  const styles = useCoursePacksStyles();
  const shown = libraryOfRoute(sourceScreen);
  return (
    <View style={styles.mobileLearningPinnedSegment}>
      <View role="tablist" style={styles.mobileLearningSegment}>
        {Object.values(libraries).map((library) => {
          // Compares objects, not names: `libraryOfRoute` has to return the very entry of
          // `libraries`, or no tab is marked.
          const isActive = library === shown;
          const { active, light, dark: inDark } = icons[library.libraryType];
          // Being active outranks the theme. Only the other tabs' icons are given a `color` below;
          // the active one is drawn without it.
          const DrawnIcon = isActive ? active : dark ? inDark : light;
          return (
            <Pressable
              key={library.libraryType}
              role="tab"
              aria-label={library.name}
              aria-selected={isActive}
              onPress={() => !isActive && navigation?.navigate('Main', { screen: library.route })}
              style={whenPressed([
                styles.mobileLearningSegmentItem,
                isActive && styles.mobileLearningSegmentItemActive,
              ])}
            >
              <DrawnIcon size={18} {...(!isActive && { color: colors.onSurfaceVariant })} />
              <Label style={[styles.mobileLearningSegmentText, isActive && styles.mobileLearningSegmentTextActive]}>
                {library.name}
              </Label>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
});
