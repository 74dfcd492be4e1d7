import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useAppTheme } from '@/app/theme/themes';
import { CheckMark } from './listControls';
import type { Word } from './useWordPlayer';

type BadgeLook = { light: string; dark: string; background: string };

/** Texts, numbers and constants: a row is drawn again only when one of them has changed. */
export type ListedWord = {
  word: string;
  wid: unknown;
  meaning: string;
  source?: string;
  date: string;
  /** How it stands with the word. */
  badge: string;
  badgeLook: BadgeLook;
};

export const LEAST_ROW_HEIGHT = 86;

type Props = ListedWord & {
  id: string;
  isEditing: boolean;
  isSelected: boolean;
  onToggle: (id: string) => void;
  onPlay: (word: Word) => void;
};

/** A word of a learner's book. Outside of editing only its sound can be pressed. */
export const WordRow = memo(function WordRow(props: Props) {
  const { id, word, wid, meaning, source, date, badge, badgeLook, isEditing, isSelected, onToggle, onPlay } = props;
  const { colors, dark } = useAppTheme();
  const look = [
    styles.row,
    { backgroundColor: colors.surface, borderColor: colors.outlineVariant },
    isSelected && { borderColor: colors.primary, backgroundColor: colors.primaryContainer },
  ];
  const content = (
    <>
      {isEditing && <CheckMark isChecked={isSelected} />}
      <View style={styles.texts}>
        <View style={styles.wordLine}>
          <Label style={[styles.word, { color: colors.onSurface }]}>{word}</Label>
          <Pressable
            role="button"
            aria-label={`播放 ${word}`}
            hitSlop={10}
            onPress={() => onPlay({ english: word, wid })}
            style={whenPressed()}
          >
            <Icon name="volume-high" size={20} color={colors.primary} />
          </Pressable>
        </View>
        {meaning !== '' && (
          <Label numberOfLines={2} style={[styles.meaning, { color: colors.onSurfaceVariant }]}>
            {meaning}
          </Label>
        )}
        {Boolean(source) && (
          <Label numberOfLines={1} style={[styles.small, { color: colors.onSurfaceVariant }]}>
            {source}
          </Label>
        )}
      </View>
      <View style={styles.side}>
        <Label
          style={[
            styles.badge,
            { color: dark ? badgeLook.dark : badgeLook.light, backgroundColor: badgeLook.background },
          ]}
        >
          {badge}
        </Label>
        <View style={styles.dateLine}>
          <Icon name="clock-outline" size={14} color={colors.onSurfaceVariant} />
          <Label style={[styles.small, { color: colors.onSurfaceVariant }]}>{date}</Label>
        </View>
      </View>
    </>
  );
  // Not a row that is switched off: screen readers would call its sound button disabled too.
  if (!isEditing) return <View style={look}>{content}</View>;
  return (
    <Pressable
      role="checkbox"
      aria-label={`选择 ${word}`}
      aria-checked={isSelected}
      onPress={() => onToggle(id)}
      style={whenPressed(look)}
    >
      {content}
    </Pressable>
  );
});

const styles = StyleSheet.create({
  row: {
    minHeight: LEAST_ROW_HEIGHT,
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
