/*
 * Draws one word of a list in two modes that share the same content. Normally the row is a plain
 * view in which only the sound button responds; while editing, the whole row is a checkbox that
 * reports its id. Selection and playback belong to the parent, which passes flags and callbacks
 * down. `memo` compares the props one by one, so a row skips rendering as long as its texts are
 * equal and its look and callbacks are the same objects.
 */
import { memo } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { touchRoom } from '@/app/components/touchRoom';
import { whenPressed } from '@/app/components/whenPressed';
import { useAppTheme } from '@/app/theme/themes';
import { LightText, LightView } from '@/platform/lightViews';
import { CheckMark } from './listControls';
import type { Word } from './useWordPlayer';

/**
 * `light` and `dark` are text colours for the two themes; `background` is used in both.
 */
type BadgeLook = { light: string; dark: string; background: string };

/** Only texts, numbers and constants, so that a row re-renders only when one of them has changed. */
export type ListedWord = {
  word: string;
  /**
   * Not read here, only handed to the player together with the word.
   */
  wid: unknown;
  /**
   * An empty text leaves out the line.
   */
  meaning: string;
  /**
   * Missing or empty leaves out the line.
   */
  source?: string;
  /**
   * Shown as it is, so it must already be formatted for reading.
   */
  date: string;
  /** The number of mistakes, or that the word is mastered. */
  badge: string;
  /**
   * Pass a shared constant: an object made anew at each render would count as changed and defeat
   * `memo`.
   */
  badgeLook: BadgeLook;
};

type Props = ListedWord & {
  /**
   * Identifies the row in the selection; the word itself is never used for that.
   */
  id: string;
  isEditing: boolean;
  /**
   * `WordList` sets this only while editing, so the highlight disappears when editing ends, even
   * if ids are still selected.
   */
  isSelected: boolean;
  /**
   * Takes the id so that one function can serve all rows. A separate closure for each row would be
   * new at each render.
   */
  onToggleSelection: (id: string) => void;
  onPlayPronunciation: (word: Word) => void;
};

/** Shows a word of a learner's book. While the book is being edited, a tap on the row selects the word. */
export const WordRow = memo(function WordRow(props: Props) {
  const {
    id,
    word,
    wid,
    meaning,
    source,
    date,
    badge,
    badgeLook,
    isEditing,
    isSelected,
    onToggleSelection,
    onPlayPronunciation,
  } = props;
  const { colors, custom, dark } = useAppTheme();
  // Later styles win, so the colours of a selected row replace the normal ones.
  const look = [
    styles.row,
    { backgroundColor: colors.surface, borderColor: colors.outlineVariant },
    isSelected && { borderColor: colors.primary, backgroundColor: custom.roles.chosen },
  ];
  // Built once and placed in either wrapper below. While editing, the sound button lies inside the
  // pressable row; the innermost button takes the touch, so playing a word doesn't select it.
  const content = (
    <>
      {isEditing && <CheckMark isChecked={isSelected} />}
      <LightView style={styles.texts}>
        <LightView style={styles.wordLine}>
          <LightText lang="en" style={[styles.word, { color: colors.onSurface }]}>
            {word}
          </LightText>
          <Pressable
            role="button"
            aria-label={`播放 ${word}`}
            onPress={() => onPlayPronunciation({ english: word, wid })}
            style={whenPressed(touchRoom(10))}
          >
            <Icon name="volume-high" size={20} color={colors.primary} />
          </Pressable>
        </LightView>
        {meaning !== '' && (
          <LightText numberOfLines={2} style={[styles.meaning, { color: colors.onSurfaceVariant }]}>
            {meaning}
          </LightText>
        )}
        {Boolean(source) && (
          <LightText numberOfLines={1} style={[styles.small, { color: colors.onSurfaceVariant }]}>
            {source}
          </LightText>
        )}
      </LightView>
      <LightView style={styles.side}>
        <LightText
          style={[
            styles.badge,
            { color: dark ? badgeLook.dark : badgeLook.light, backgroundColor: badgeLook.background },
          ]}
        >
          {badge}
        </LightText>
        <LightView style={styles.dateLine}>
          <Icon name="clock-outline" size={14} color={colors.onSurfaceVariant} />
          <LightText style={[styles.small, { color: colors.onSurfaceVariant }]}>{date}</LightText>
        </LightView>
      </LightView>
    </>
  );
  // A plain view, not a disabled button: screen readers would call the sound button inside it disabled too.
  if (!isEditing) return <LightView style={look}>{content}</LightView>;
  // The label names the action and the word, and `aria-checked` carries the state that sighted
  // users see in the tick.
  return (
    <Pressable
      role="checkbox"
      aria-label={`选择 ${word}`}
      aria-checked={isSelected}
      onPress={() => onToggleSelection(id)}
      style={whenPressed(look)}
    >
      {content}
    </Pressable>
  );
});

/**
 * `word` may shrink, so a long word wraps and leaves the sound button in view. `WordList`
 * estimates 106 for a row when it works out how many to render first, so a change of heights or
 * margins here affects that estimate.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 86,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 12,
    paddingHorizontal: 16,
    marginBottom: 10,
    borderWidth: 1,
    borderRadius: 16,
  },
  texts: { flex: 1, gap: 4 },
  wordLine: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  word: { flexShrink: 1, fontSize: 18, lineHeight: 26, fontWeight: '600' },
  meaning: { fontSize: 14, lineHeight: 20 },
  small: { fontSize: 12, lineHeight: 16 },
  side: { alignItems: 'flex-end', gap: 8 },
  dateLine: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  badge: {
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 8,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 16,
    fontWeight: '600',
  },
});
