/*
 * Shows the mode picker as a dialog with a header, a scrolling body and a footer with the start
 * button. One `picker` from `useModePicker` holds the choice and goes to the body and the footer,
 * so both show the same state. The window decides between the compact body and the stage sections.
 * The learner leaves by closing, by opening the guide or by starting; the guide's route opens only
 * after the page was told, and starting closes the dialog only after the mode was handed over.
 */
import { type ComponentRef, useRef } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useAppNavigation } from '@/app/navigation';
import { useIsMobile } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { shape } from '@/app/theme/tokens';
import type { PracticeMode } from '@/data/courses/practiceTypes';
import { CompactModes } from './CompactModes';
import { choiceTitle, type SplitMethod, type StoredChoice } from './modes';
import { StageSections } from './StageSections';
import { useModePicker } from './useModePicker';

/** So much above the chosen mode stays visible, to show that there are others. */
const SEEN_ABOVE_CHOSEN = 130;

type PracticeCardDialogProps = {
  visible: boolean;
  /** The route key of the page below this dialog, which reopens the dialog when the learner leaves the method guide. */
  sourceRouteKey: string;
  /**
   * This also runs as the last step after a confirmed choice, and in place of
   * `onBeforeOpenMethodGuide` when the page doesn't pass that one.
   */
  onClose: () => void;
  /** Called instead of `onClose` when the learner opens the method guide. */
  onBeforeOpenMethodGuide?: () => void;
  /** Called while the learner is choosing, so that the page can preload the lesson. */
  onConsider?: (choice: StoredChoice) => void;
  /** Called after the choice was stored, to start the lesson or to change its mode. */
  onSelectPracticeMode: (mode: PracticeMode) => void;
};

/** A dialog to choose how a lesson is practised and how its sentences are split. */
export function PracticeCardDialog(props: PracticeCardDialogProps) {
  // With the default, opening the guide closes the dialog just like the close button does. A page
  // passes its own callback if it has to tell the two apart, for example to reopen the dialog
  // later.
  const { visible, sourceRouteKey, onClose, onBeforeOpenMethodGuide = onClose, onSelectPracticeMode } = props;
  const { colors } = useAppTheme();
  const isMobile = useIsMobile();
  const navigation = useAppNavigation();
  // The hook runs even while the dialog is hidden, since React needs the same hooks in each
  // render. `visible` tells it which of the two is the case.
  const picker = useModePicker(visible, props.onConsider);
  const line = { borderColor: colors.outlineVariant };
  // Used only by the stage sections, to bring the chosen card into view without animation: a card
  // at 600 leads to a scroll position of 600 - 130 = 470. The ref is null until the `ScrollView`
  // is mounted, hence the `?.` at the call.
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);

  // Tells the page first and navigates second, so the page can put the dialog away before the
  // guide opens. The route key travels along as a parameter, because the guide needs it to name
  // the page that should bring the dialog back.
  function handleOpenMethodGuide(methodId: SplitMethod): void {
    onBeforeOpenMethodGuide();
    navigation.navigate('PracticeMethodGuide', { methodId, sourceRouteKey });
  }
  // The work is in a callback because `picker.confirm` decides when to run it and with which mode.
  // As long as it isn't run, the dialog stays open and the page hears nothing.
  const handleConfirm = () =>
    picker.confirm((mode) => {
      // The page gets the mode before `onClose`, so its close handler already runs with the new
      // mode handed over.
      onSelectPracticeMode(mode);
      onClose();
    });

  return (
    <DialogWindow visible={visible} title="选择练习模式" onClose={onClose}>
      <DialogCard sideMargin={isMobile ? 8 : 16} style={own.panel} onTouch={picker.touch}>
        <View style={[own.header, line, !isMobile && own.wideHeader]}>
          <View style={own.titles}>
            <Label role="heading" style={[own.title, !isMobile && own.wideTitle, { color: colors.onSurface }]}>
              选择练习模式
            </Label>
            {!isMobile && (
              <Label style={[own.subtitle, { color: colors.onSurfaceVariant }]}>
                根据你的能力阶段选择最有效的学习路径
              </Label>
            )}
          </View>
          <Pressable
            role="button"
            aria-label="关闭"
            hitSlop={6}
            onPress={onClose}
            style={whenPressed([own.close, !isMobile && own.wideClose, { backgroundColor: colors.surfaceVariant }])}
          >
            <Icon name="close" size={20} color={colors.onSurfaceVariant} />
          </Pressable>
        </View>
        <ScrollView ref={scroller} style={own.scroll} contentContainerStyle={[own.body, !isMobile && own.wideBody]}>
          {isMobile ? (
            <CompactModes picker={picker} onOpenGuide={handleOpenMethodGuide} />
          ) : (
            <StageSections
              picker={picker}
              onOpenGuide={handleOpenMethodGuide}
              onChosenPlaced={(y) => scroller.current?.scrollTo({ y: y - SEEN_ABOVE_CHOSEN, animated: false })}
            />
          )}
        </ScrollView>
        <View style={[own.footer, line, !isMobile && own.wideFooter]}>
          {!isMobile && ( // the chosen card may be out of sight
            <Label style={[own.chosen, { color: colors.onSurfaceVariant }]}>已选：{choiceTitle(picker)}</Label>
          )}
          <Pressable
            role="button"
            aria-busy={picker.isSaving}
            onPress={() => void handleConfirm()}
            style={whenPressed([own.start, !isMobile && own.wideStart, { backgroundColor: colors.primary }])}
          >
            <Icon name="creation" size={18} color={colors.onPrimary} />
            <Label style={[own.startText, { color: colors.onPrimary }]}>开始学习</Label>
            <Icon name="arrow-right" size={18} color={colors.onPrimary} />
          </Pressable>
        </View>
      </DialogCard>
    </DialogWindow>
  );
}

/**
 * Styles that start with `wide` are laid over the plain ones when the window isn't mobile, so they
 * hold only the differences and must come later in the style arrays. `scroll` may shrink but not
 * grow: a short body keeps the dialog low, and a long one scrolls while the header and footer stay
 * in view.
 */
const own = StyleSheet.create({
  panel: { maxWidth: 980 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingVertical: 12 },
  wideHeader: { paddingHorizontal: 28, paddingVertical: 18 },
  titles: { flex: 1 },
  title: { fontSize: 22, lineHeight: 30, fontWeight: 'bold' },
  wideTitle: { fontSize: 30, lineHeight: 40 },
  subtitle: { marginTop: 2, fontSize: 14, lineHeight: 20 },
  close: { width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
  wideClose: { width: 42, height: 42, borderRadius: 21 },
  scroll: { flexShrink: 1, flexGrow: 0 },
  body: { gap: 14, paddingHorizontal: 16, paddingBottom: 16 },
  wideBody: { gap: 10, paddingHorizontal: 28 },
  footer: { paddingHorizontal: 16, paddingVertical: 12, borderTopWidth: 1 },
  start: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    height: 46,
    borderRadius: shape.button,
  },
  wideFooter: { flexDirection: 'row', alignItems: 'center', gap: 16, paddingHorizontal: 28 },
  chosen: { flex: 1, fontSize: 15, lineHeight: 22 },
  wideStart: { minWidth: 220, height: 52, paddingHorizontal: 24 },
  startText: { fontSize: 17, lineHeight: 24, fontWeight: 'bold' },
});
