/*
 * Draws the bar at the top of a lesson and fits its contents to the window width. One list of
 * options feeds two layouts: a wide window gets a button for each option in the bar, a narrow one
 * gets a single button that opens `OptionsMenu` with the same list. Whether the menu is open lives
 * in the lesson's panel store, which `openPanel` and `closePanel` change, and not in this
 * component. The title works the same way: it appears in the bar if there is room, and otherwise
 * its link to the contents moves into the options.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { isMobileWidth } from '@/app/screen/screen';
import { useWindow } from '@/app/screen/useWindow';
import { useRoles } from '@/app/theme/themes';
import { closePanel, openPanel, useLessonPanels } from '@/lesson/machine/lessonPanels';
import { keepFocus } from '@/platform/keepFocus';
import { styles } from '@/text/lessonStyles';
import { useLessonColors } from '@/text/lessonStyles/colors';
import { ToolbarButton } from '@/dictionary/ToolbarButton';
import { OptionsMenu, type Option } from './OptionsMenu';
import { type LessonTitles, titleParts } from './titles';

/**
 * From this width on the title is drawn. At 559 it is gone, and the contents can be reached
 * through the options instead.
 */
const TITLE_MIN_WIDTH = 560;
/**
 * From this width on the title is set in size 16, below it in size 15.
 */
const LARGE_TITLE_WIDTH = 641;

type LessonToolbarProps = {
  titles: LessonTitles;
  isPaused: boolean;
  onBack: () => void;
  /**
   * Called from two places: the unit title in the bar, and the contents option where the title has
   * no room.
   */
  onOpenContentPanel: () => void;
  onOpenPracticeCardDialog: () => void;
  /**
   * Both the pause and the resume option call this without an argument, so the handler must switch
   * by its own state.
   */
  onPause: () => void;
  onRestart: () => void;
  onOpenFeedback: () => void;
  onToggleFocusMode: () => void;
  onOpenSettingsPanel: () => void;
  /** The progress bar. As a child it can change every second without re-rendering the toolbar. */
  children?: ReactNode;
};

/**
 * The rest parameter gathers the handlers in `on`. Progress data isn't among the props, as it
 * arrives inside `children`.
 */
export function LessonToolbar({ titles, isPaused, children, ...on }: LessonToolbarProps) {
  const colors = useLessonColors();
  const { width } = useWindow();
  // This depends on the store alone and not on the width, so a menu that is open stays open when
  // the window is widened.
  const isMenuOpen = useLessonPanels(({ open }) => open === 'options');
  const isWide = !isMobileWidth(width); // every button has its place in the bar
  const ink = { iconColor: colors.onSurfaceVariant, iconActiveColor: colors.primary };
  const hasTitle = width >= TITLE_MIN_WIDTH;
  // `titleParts` gives a string when the book or the unit is unknown. In that case the title has
  // no contents button even in a wider window, and no option is offered here either. With both
  // titles known, a width of 390 adds the option and a width of 700 doesn't.
  const showsContents = !hasTitle && typeof titleParts(titles) !== 'string';
  // The order here is the order in the bar and in the menu. The labels serve as React keys in both
  // places, so no two options may share one. In the bar, the resume option is the one drawn as
  // active.
  const options: readonly Option[] = [
    ...(showsContents
      ? [{ icon: 'format-list-bulleted', label: '课程目录', onPress: on.onOpenContentPanel } as const]
      : []),
    { icon: 'view-grid-outline', label: '练习模式', onPress: on.onOpenPracticeCardDialog },
    isPaused
      ? { icon: 'play', label: '继续', onPress: on.onPause }
      : { icon: 'pause', label: '暂停', onPress: on.onPause },
    { icon: 'refresh', label: '重新开始', onPress: on.onRestart },
    { icon: 'message-outline', label: '内容纠错', onPress: on.onOpenFeedback },
  ];

  return (
    <View
      {...keepFocus}
      role="toolbar"
      aria-label="课程工具栏"
      style={[styles.toolbar, { backgroundColor: colors.surface, borderBottomColor: colors.outlineVariant }]}
    >
      <View style={styles.toolbarTopRow}>
        <View style={styles.toolbarLeft}>
          <Pressable
            role="button"
            aria-label="返回"
            hitSlop={8}
            onPress={on.onBack}
            style={whenPressed(styles.backIconButton)}
          >
            <Icon name="chevron-left" size={24} color={colors.onSurfaceVariant} />
          </Pressable>
          {hasTitle && <Title titles={titles} isLarge={width >= LARGE_TITLE_WIDTH} onPress={on.onOpenContentPanel} />}
        </View>
        <View style={[styles.toolbarRightRail, own.rail]}>
          {isWide ? (
            <>
              {options.map(({ icon, label, onPress }) => (
                <ToolbarButton
                  key={label}
                  label={label}
                  icon={icon}
                  isActive={isPaused && icon === 'play'}
                  onPress={onPress}
                  {...ink}
                />
              ))}
              <View style={[own.divider, { backgroundColor: colors.outlineVariant }]} />
            </>
          ) : (
            <ToolbarButton label="学习选项" icon="dots-horizontal" onPress={() => openPanel('options')} {...ink} />
          )}
          <ToolbarButton label="专注模式" icon="image-filter-center-focus" onPress={on.onToggleFocusMode} {...ink} />
          <ToolbarButton label="学习设置" icon="cog" onPress={on.onOpenSettingsPanel} {...ink} />
        </View>
      </View>
      {children}
      <OptionsMenu visible={isMenuOpen} options={options} onClose={closePanel} />
    </View>
  );
}

type TitleProps = { titles: LessonTitles; isLarge: boolean; onPress: () => void };

/**
 * Draws a plain heading for a single text, or book and unit side by side, where pressing the unit
 * opens the contents.
 */
function Title({ titles, isLarge, onPress }: TitleProps) {
  const colors = useLessonColors();
  const { mainText } = useRoles();
  const size = isLarge ? { fontSize: 16, lineHeight: 21 } : { fontSize: 15, lineHeight: 20 };
  // Later styles win, so the separator and the unit title below can put their own colour after
  // this list.
  const text = [styles.courseTitleText, size, { color: colors.onSurface }];
  const parts = titleParts(titles);
  if (typeof parts === 'string') {
    return (
      <Label role="heading" numberOfLines={1} style={[text, own.title]}>
        {parts}
      </Label>
    );
  }
  // The unit's spoken label starts with the word for the contents, since the bare unit name
  // wouldn't tell what the button opens.
  return (
    <View role="heading" style={styles.courseTitleInline}>
      <Label numberOfLines={1} style={[styles.courseTitleBookText, text]}>
        {parts.courseBookTitle}
      </Label>
      <Label style={[styles.courseTitleSeparator, text, { color: colors.onSurfaceVariant }]}>{' · '}</Label>
      <Pressable
        role="button"
        aria-label={`课程目录：${parts.courseUnitTitle}`}
        onPress={onPress}
        style={whenPressed(styles.courseUnitTitleButton)}
      >
        <Label numberOfLines={1} style={[text, { color: mainText }]}>
          {parts.courseUnitTitle}
        </Label>
      </Pressable>
    </View>
  );
}

/**
 * React Native doesn't shrink items in a row by default. `flexShrink` lets a long single title be
 * cut off at the space it has.
 */
const own = StyleSheet.create({
  rail: { gap: 4 },
  title: { flexShrink: 1 },
  divider: { width: 1, height: 20, marginHorizontal: 4 },
});
