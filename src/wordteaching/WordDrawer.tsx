/*
 * Shows the lesson's words in a panel that slides in from the left over a veil, with the current
 * word highlighted. The parent owns isOpen, and the drawer only asks to be closed through onClose.
 * A tap on a row stores its index in a ref and asks for closing; the callback given to usePresence
 * then passes the index on through onChoose. Until it is shown again the component renders
 * nothing, so the list is mounted anew for each opening and starts at the current word.
 */
import { useRef } from 'react';
import { Animated, FlatList, Pressable, StyleSheet, View } from 'react-native';
import { Veil } from '@/app/components/DialogCard';
import { LayerWindow } from '@/app/components/DialogWindow';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { touchRoom } from '@/app/components/touchRoom';
import { usePresence } from '@/app/components/usePresence';
import { whenPressed } from '@/app/components/whenPressed';
import { useBackLayer } from '@/app/screen/useBackLayer';
import { useWindow } from '@/app/screen/useWindow';
import type { WordLearnWord } from '@/study/content/wordLesson';
import { usePalette, WORD_LIST_VEIL } from './colors';

/**
 * Limits the panel's width and is also the distance it slides, so both change together.
 */
const MOST_WIDTH = 360;
const SLIDE = { in: { duration: 240 }, out: { duration: 200 } };
/**
 * Shared by the row style and getItemLayout, which must agree or the list would scroll to the
 * wrong place. Row 5 starts at 5 * 76 = 380, so the list can open there without measuring the rows
 * above it.
 */
const ROW_HEIGHT = 76;

type WordDrawerProps = {
  isOpen: boolean;
  words: readonly WordLearnWord[];
  index: number;
  onClose: () => void;
  onChoose: (index: number) => void;
};

/** The list of the lesson's words. A tapped word opens after the drawer has closed. */
export function WordDrawer({ isOpen, words, index, onClose, onChoose }: WordDrawerProps) {
  useBackLayer(isOpen, onClose);
  const palette = usePalette();
  // A window 400 wide gives a panel of 328; at 500 the result would be 410, so the limit of 360
  // applies.
  const width = Math.min(useWindow().width * 0.82, MOST_WIDTH);
  const { top, bottom, left } = useResolvedSafeAreaInsets({ minimumTopInset: 16, minimumBottomInset: 16 });
  // The row tapped during this opening, or null if there was none. It is a ref because nothing on
  // screen depends on it.
  const chosen = useRef<number | null>(null);
  // The test is against null because row 0 is a valid choice. Resetting the ref afterwards keeps a
  // later closing by the veil or the close button from choosing the same word again.
  const { isShown, progress } = usePresence(isOpen, SLIDE, () => {
    if (chosen.current !== null) onChoose(chosen.current);
    chosen.current = null;
  });
  // Changes no word by itself: the choice is delivered only if the parent answers onClose by
  // setting isOpen to false.
  const choose = (row: number) => {
    chosen.current = row;
    onClose();
  };
  // Starts a full MOST_WIDTH to the left even if the panel is narrower, which puts it wholly off
  // screen at any width. Halfway through, at progress 0.5, it stands at -180.
  const translateX = progress.interpolate({ inputRange: [0, 1], outputRange: [-MOST_WIDTH, 0] });
  // Must stay below the hooks, since React needs them called in the same order on each render.
  if (!isShown) return null;
  return (
    <LayerWindow title="单词列表">
      <Animated.View style={[StyleSheet.absoluteFill, { opacity: progress }]}>
        <Veil color={WORD_LIST_VEIL} onPress={onClose} />
      </Animated.View>
      <Animated.View
        style={[
          styles.panel,
          { width, paddingTop: top, paddingBottom: bottom, paddingLeft: left, backgroundColor: palette.drawer },
          { transform: [{ translateX }] },
        ]}
      >
        <View style={styles.header}>
          <Label role="heading" style={[styles.title, { color: palette.drawerText }]}>
            单词列表
          </Label>
          <Pressable role="button" aria-label="关闭单词列表" onPress={onClose} style={whenPressed(touchRoom(10))}>
            <Icon name="close" size={22} color={palette.drawerMuted} />
          </Pressable>
        </View>
        <FlatList
          keyboardShouldPersistTaps="handled"
          data={words}
          keyExtractor={({ word }) => word}
          initialScrollIndex={index}
          getItemLayout={(_words, row) => ({ length: ROW_HEIGHT, offset: ROW_HEIGHT * row, index: row })}
          renderItem={({ item, index: row }) => (
            <WordRow word={item} isCurrent={row === index} onPress={() => choose(row)} />
          )}
        />
      </Animated.View>
    </LayerWindow>
  );
}

/**
 * The line limits keep the text inside the fixed row height: one line of 24 for the word and at
 * most two of 18 for the meaning make 60 of the 76 points.
 */
function WordRow({ word, isCurrent, onPress }: { word: WordLearnWord; isCurrent: boolean; onPress: () => void }) {
  const palette = usePalette();
  const ink = isCurrent ? palette.primary : palette.drawerText;
  return (
    <Pressable
      role="button"
      aria-label={word.display}
      aria-current={isCurrent}
      onPress={onPress}
      style={whenPressed([
        styles.row,
        { borderColor: palette.drawerDivider },
        isCurrent && { backgroundColor: palette.drawerItem },
      ])}
    >
      <View style={styles.texts}>
        <Label numberOfLines={1} style={[styles.word, { color: ink }]}>
          {word.display}
        </Label>
        {word.chinese ? (
          <Label numberOfLines={2} style={[styles.meaning, { color: palette.drawerMuted }]}>
            {word.chinese}
          </Label>
        ) : null}
      </View>
      <Icon name="chevron-right" size={20} color={isCurrent ? palette.primary : palette.muted} />
    </Pressable>
  );
}

/**
 * The panel is pinned to the top, bottom and left of the layer and rounded only on its right side;
 * its width and insets are added when it renders.
 */
const styles = StyleSheet.create({
  panel: { position: 'absolute', top: 0, bottom: 0, left: 0, borderTopRightRadius: 24, borderBottomRightRadius: 24 },
  header: { flexDirection: 'row', alignItems: 'center', padding: 20 },
  title: { flex: 1, fontSize: 20, lineHeight: 28, fontWeight: '800' },
  row: {
    height: ROW_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 20,
    borderBottomWidth: 1,
  },
  texts: { flex: 1 },
  word: { fontSize: 17, lineHeight: 24, fontWeight: '700' },
  meaning: { fontSize: 13, lineHeight: 18 },
});
