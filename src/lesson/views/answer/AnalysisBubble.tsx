/*
 * Places a grammar explanation below the tapped rectangle and fades it in. Its sizes follow the
 * size of the answer's words, while its position is limited by the window and the safe area. If
 * there's too little room below, it moves up and may cover the rectangle; a text that is too long
 * scrolls inside it.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Veil } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { useWindow } from '@/app/screen/useWindow';
import { clamp } from '@/app/values/values';
import { useNativeDriver } from '@/platform/animation';
import { roundHalfUp } from '@/text/rounding';
import { ANALYSIS } from '../colors';

export type Rectangle = { left: number; top: number; width: number; height: number };

/**
 * Least distance from the window's edges, also where the safe area has no inset.
 */
const EDGE = 12;
/** The bubble begins at least this far above the window's lower edge, since its text needs room. */
const LEAST_ROOM = 260;

type AnalysisBubbleProps = { text: string; below: Rectangle; wordSize: number; onClose: () => void };

/** A bubble that explains a sentence's grammar. */
export function AnalysisBubble({ text, below, wordSize, onClose }: AnalysisBubbleProps) {
  const window = useWindow();
  const insets = useResolvedSafeAreaInsets({ minimumTopInset: EDGE, minimumBottomInset: EDGE });
  // Words of size 36 give the bubble its full size. Size 18 would give 0.5 and is raised to 0.62;
  // size 54 would give 1.5 and is lowered to 1.3.
  const share = clamp(wordSize / 36, 0.62, 1.3);
  const part = (size: number) => roundHalfUp(size * share);
  // At full size the bubble is 340 wide, but a window of 320 leaves only 320 - 24 = 296. The
  // window's limit is applied last, so it wins over the minimum of 220.
  const width = Math.min(clamp(part(340), 220, 440), window.width - 2 * EDGE);
  // With insets of 12, a window 800 high gives 800 - 260 - 12 = 528. In a very low window that
  // could be negative, so the top stays at least 24 below the upper inset.
  const lowest = Math.max(24 + insets.top, window.height - LEAST_ROOM - insets.bottom);
  const top = Math.min(below.top + below.height + part(12), lowest);
  // Centred under the rectangle, then pushed inside the edges: a bubble 340 wide below a word at
  // 10 with width 60 would begin at -130, and is moved to 12 if the left inset is no greater.
  const left = clamp(
    below.left + (below.width - width) / 2,
    Math.max(EDGE, insets.left),
    window.width - width - Math.max(EDGE, insets.right),
  );

  // Kept in state, so that renders share one value; a new one each time would start the animation
  // over.
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const easing = Easing.out(Easing.ease);
    Animated.timing(progress, { toValue: 1, duration: 200, easing, useNativeDriver }).start();
  }, [progress]);
  // The bubble starts 8 above its place and slides down while it fades in.
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [-8, 0] });

  // The transparent veil lies under the bubble, so a press anywhere beside it closes it.
  // `maxHeight` is what remains between `top` and the lower inset, which makes the text scroll
  // instead of leaving the window.
  return (
    <DialogWindow visible title="句子解析" onClose={onClose}>
      <Veil color="transparent" onPress={onClose} />
      <Animated.View
        style={[
          styles.bubble,
          { left, top, width, maxHeight: window.height - top - insets.bottom },
          { borderRadius: part(10), paddingHorizontal: part(16), paddingVertical: part(14), gap: part(10) },
          { opacity: progress, transform: [{ translateY }] },
        ]}
      >
        <View style={[styles.head, { gap: part(12) }]}>
          <Label role="heading" style={[styles.title, { fontSize: part(20), lineHeight: part(28) }]}>
            句子解析
          </Label>
          <Pressable role="button" aria-label="关闭句子解析" hitSlop={12} onPress={onClose}>
            <Icon name="close" size={Math.max(14, part(16))} color={ANALYSIS.close} />
          </Pressable>
        </View>
        <ScrollView>
          <Label style={[styles.text, { fontSize: Math.max(13, part(16)), lineHeight: Math.max(21, part(26)) }]}>
            {text}
          </Label>
        </ScrollView>
      </Animated.View>
    </DialogWindow>
  );
}

const styles = StyleSheet.create({
  bubble: {
    position: 'absolute',
    borderWidth: 1,
    borderColor: ANALYSIS.border,
    backgroundColor: ANALYSIS.ground,
    boxShadow: '0 8px 24px rgba(0, 0, 0, 0.28)',
  },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { color: ANALYSIS.title, fontWeight: '600' },
  text: { color: ANALYSIS.text },
});
