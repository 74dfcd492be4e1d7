import { memo } from 'react';
import { Pressable, View } from 'react-native';
import type { AppNavigation } from '@/app/navigation';
import { useAppTheme } from '@/app/theme/themes';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { menuIcons } from '@/dialogs/menuIcons';
import { libraries, libraryOfRoute } from '../shared/libraries';
import { SHOWN_LIBRARY_SIGN } from './colors';
import { useCoursePacksStyles } from './styles';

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
          const isActive = library === shown;
          const { icon, active } = menuIcons[library.route];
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
              <Icon
                name={isActive || dark ? active : icon}
                size={18}
                color={isActive ? SHOWN_LIBRARY_SIGN : colors.onSurfaceVariant}
              />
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
