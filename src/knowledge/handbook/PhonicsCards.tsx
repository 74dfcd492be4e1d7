/*
 * Draws a group of letter cards under a heading with their number. The parent owns the choice: a
 * press hands the whole entry to onSelect, and the card whose name equals that of `selected` is
 * highlighted. Sizes are worked out from the window's width at each render, so the grid follows a
 * resized or turned window.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useIsMobile, useWindow } from '@/app/screen/useWindow';
import { ON_MAIN } from '@/app/theme/roles';
import { CHOSEN_LETTERS } from '../colors';
import { useKnowledgeLook } from '../knowledgeLook';
import { cardSizes } from './cardSizes';
import type { PhonicsEntry } from './handbookEntries';

/**
 * `selected` may be undefined or belong to another group, as after a change of tab; then no card
 * here is highlighted.
 */
type PhonicsCardsProps = {
  title: string;
  entries: PhonicsEntry[];
  selected: PhonicsEntry | undefined;
  onSelect: (entry: PhonicsEntry) => void;
};

export function PhonicsCards({ title, entries, selected, onSelect }: PhonicsCardsProps) {
  const isMobile = useIsMobile();
  const { phonics: size } = cardSizes(useWindow().width, isMobile);
  // The look's `title` is renamed, because the property `title` already has that name here.
  const { quiet, border, tint, title: look, text, soft, accentInk } = useKnowledgeLook();
  // A fixed width keeps the columns even, while the least height lets a card grow with larger
  // text.
  const room = { width: size.width, minHeight: size.minHeight };
  return (
    <>
      <View style={styles.head}>
        <View style={styles.growing}>
          <Label role="heading" style={[look, isMobile ? styles.title : styles.wideTitle]}>
            {title}
          </Label>
          <Label style={[styles.line, soft]}>选择卡片，观看对应的发音示范</Label>
        </View>
        <View style={[styles.badge, { backgroundColor: tint }]}>
          <Label style={[styles.count, { color: accentInk }]}>{entries.length}</Label>
        </View>
      </View>
      <View style={[styles.grid, { gap: size.gap }]}>
        {entries.map((entry) => {
          // Compares names instead of objects, so an equal entry from another list matches, too.
          // Names have to be unique within the group, also because they are the React keys.
          const isSelected = entry.name === selected?.name;
          // Both cases set ground and border, and the border's width stays in styles.card, so a
          // card keeps its size when chosen.
          const ground = isSelected ? styles.selected : { backgroundColor: quiet, borderColor: border };
          return (
            <Pressable
              key={entry.name}
              role="button"
              aria-label={`${entry.letters} /${entry.phonetic}/`}
              aria-pressed={isSelected}
              onPress={() => onSelect(entry)}
              style={whenPressed([styles.card, room, ground])}
            >
              <Label style={[styles.letters, { fontSize: size.letters }, text, isSelected && styles.white]}>
                {entry.letters}
              </Label>
              <Label
                style={[{ fontSize: size.phonetic }, soft, isSelected && styles.pale]}
              >{`/${entry.phonetic}/`}</Label>
              {isSelected ? <Icon name="play-circle" size={14} color={ON_MAIN} style={styles.sign} /> : null}
            </Pressable>
          );
        })}
      </View>
    </>
  );
}

/**
 * The sign is placed absolutely, so its appearance doesn't push the letters aside. The badge's
 * radius is half of its 42 px, which makes it a circle.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 4 },
  growing: { flex: 1 },
  title: { fontSize: 20, lineHeight: 28 },
  wideTitle: { fontSize: 23, lineHeight: 32 },
  line: { fontSize: 13, lineHeight: 20 },
  badge: { width: 42, height: 42, borderRadius: 21, alignItems: 'center', justifyContent: 'center' },
  count: { fontSize: 16, fontWeight: '700' },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  card: { alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderRadius: 12, gap: 2 },
  selected: { backgroundColor: CHOSEN_LETTERS.ground, borderColor: CHOSEN_LETTERS.ground },
  letters: { fontWeight: '700' },
  white: { color: ON_MAIN },
  pale: { color: CHOSEN_LETTERS.phonetic },
  sign: { position: 'absolute', top: 4, right: 4 },
});
