/*
 * Lays out a full-height page with a header bar, holding a back button and a centred title, above
 * a scrolling body for the children. The safe-area insets pad the top of the header and the end of
 * the scrolled content, while the keyboard height pads the whole page from below, so the body
 * shrinks as the keyboard rises.
 */
import type { ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { whenPressed } from '@/app/components/whenPressed';
import { useKeyboardHeight } from '@/platform/keyboard';

type PageFrameProps = {
  title: string;
  onBack: () => void;
  /** The colours of the page, its header bar, and the text in the header bar. */
  colors: { page: string; header: string; ink: string };
  children: ReactNode;
};

/** The content of a `DialogWindow` as a full page with a header bar. */
export function PageFrame({ title, onBack, colors, children }: PageFrameProps) {
  // The top inset goes into both the header's padding and its minimum height, which leaves 64 for
  // the bar itself: an inset of 44 gives a header at least 108 high.
  const { top, bottom } = useResolvedSafeAreaInsets();
  const keyboardHeight = useKeyboardHeight();
  return (
    <View style={[styles.page, { paddingBottom: keyboardHeight, backgroundColor: colors.page }]}>
      <View style={[styles.header, { minHeight: top + 64, paddingTop: top, backgroundColor: colors.header }]}>
        <Pressable role="button" aria-label="返回" onPress={onBack} style={whenPressed(styles.side)}>
          <Icon name="chevron-left" size={30} color={colors.ink} />
        </Pressable>
        <Label role="heading" style={[styles.title, { color: colors.ink }]}>
          {title}
        </Label>
        <View style={styles.side} />
      </View>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.body, { paddingBottom: bottom + 32 }]}
      >
        {children}
      </ScrollView>
    </View>
  );
}

/**
 * `side` sizes both the back button and the empty view after the title. Their equal widths keep
 * the title centred on the page.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  header: { flexDirection: 'row', alignItems: 'center' },
  side: { width: 52, height: 56, alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, fontSize: 18, lineHeight: 26, fontWeight: '700', textAlign: 'center' },
  body: { alignItems: 'center', paddingTop: 24, paddingHorizontal: 16 },
});
