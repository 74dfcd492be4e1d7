/*
 * Shows one of two side panels as a sheet over the page, with a backdrop that closes it. The
 * parent owns `open`; this component keeps its own `shown`, which follows at once on opening but
 * outlasts `open` while the closing slide runs. A single animated value, 0 for closed and 1 for
 * open, drives the backdrop's opacity and the sheet's opacity and position together. Closing goes
 * through `onClose`, so nothing moves until the parent sets `open` to null.
 */
import { useEffect, useState, type ReactNode } from 'react';
import { Animated, Easing, ScrollView, View } from 'react-native';
import { LayerWindow } from '@/app/components/DialogWindow';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { useBackLayer } from '@/app/screen/useBackLayer';
import { useNativeDriver } from '@/platform/animation';
import { Press } from '../Press';
import { useIconColors } from '../styles/colors';
import { AiTalkThemeProvider, useAiTalkStyles } from '../theme';

export type DrawerKind = 'history' | 'coach';

const TITLES: Record<DrawerKind, string> = { history: '最近会话与话题', coach: '会话设置' };

const OPENING_MS = 260;
const CLOSING_MS = 190;
/**
 * How far to the right of its resting place the sheet starts, in layout units.
 */
const SLIDE = 370;

type SideDrawerProps = {
  open: DrawerKind | null;
  /** The drawer covers the page, where this text is shown, too. */
  error: string;
  onClose(): void;
  /**
   * Called with the kind that is drawn, which during the closing slide is still the last one that
   * was open.
   */
  children(kind: DrawerKind): ReactNode;
};

/** A side panel that slides over the conversation in narrow windows. */
export function SideDrawer({ open, error, onClose, children }: SideDrawerProps) {
  // Depends on `open` and not on `shown`, so the layer is already given up while the sheet slides
  // out.
  useBackLayer(open !== null, onClose);
  const [progress] = useState(() => new Animated.Value(0));
  const [shown, setShown] = useState(open);
  // Skips null, to keep the title and the content for the closing slide. If the kind changes while
  // the drawer is fully open, the content is swapped in place, because `progress` is at 1 already.
  if (open && open !== shown) setShown(open);

  useEffect(() => {
    if (!shown) return;
    const slide = Animated.timing(
      progress,
      open
        ? { toValue: 1, duration: OPENING_MS, easing: Easing.out(Easing.cubic), useNativeDriver }
        : { toValue: 0, duration: CLOSING_MS, easing: Easing.in(Easing.cubic), useNativeDriver },
    );
    // Unmounts only after a closing slide that ran to its end. Reopening halfway stops it, and the
    // new slide goes on from the value that `progress` has reached.
    slide.start(({ finished }) => finished && !open && setShown(null));
    return () => slide.stop();
  }, [open, shown, progress]);

  if (!shown) return null;
  return (
    <LayerWindow title={TITLES[shown]}>
      <AiTalkThemeProvider>
        <Sheet kind={shown} error={error} progress={progress} onClose={onClose}>
          {children(shown)}
        </Sheet>
      </AiTalkThemeProvider>
    </LayerWindow>
  );
}

type SheetProps = { kind: DrawerKind; error: string; progress: Animated.Value; onClose(): void; children: ReactNode };

function Sheet({ kind, error, progress, onClose, children }: SheetProps) {
  const s = useAiTalkStyles();
  const { strong } = useIconColors();
  const { top, bottom } = useResolvedSafeAreaInsets({ minimumBottomInset: 14 });
  // At a progress of 0.5 the sheet is 185 to the right and half transparent.
  const translateX = progress.interpolate({ inputRange: [0, 1], outputRange: [SLIDE, 0] });
  return (
    <View style={s.drawerOverlay}>
      <Animated.View style={[s.drawerBackdrop, { opacity: progress }]}>
        <View style={s.drawerBackdropFill} />
        <Press label="关闭面板" styles={s.drawerBackdropPressable} onPress={onClose}>
          {null}
        </Press>
      </Animated.View>
      <Animated.View
        style={[
          s.drawerSheet,
          { paddingTop: top, paddingBottom: bottom, opacity: progress, transform: [{ translateX }] },
        ]}
      >
        <View style={s.drawerHandleRow}>
          <Label style={s.drawerTitle}>{TITLES[kind]}</Label>
          <Press label="关闭" styles={s.drawerClose} hitSlop={6} onPress={onClose}>
            <Icon name="close" size={18} color={strong} />
          </Press>
        </View>
        {kind === 'history' ? (
          children
        ) : (
          <>
            {error !== '' && (
              <Label style={s.error} role="alert">
                {error}
              </Label>
            )}
            <ScrollView keyboardShouldPersistTaps="handled" showsVerticalScrollIndicator={false}>
              {children}
            </ScrollView>
          </>
        )}
      </Animated.View>
    </View>
  );
}
