/*
 * Draws a section of phonetic symbols: a heading with the total, then one coloured grid for each
 * group. SoundCards passes the parent's choice on unchanged to each SoundGroup, which compares it
 * with its own entries and reports a press with the whole entry. Nothing is stored here, so the
 * highlight moves when the parent passes a new `selected`.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useIsMobile, useWindow } from '@/app/screen/useWindow';
import { ON_MAIN } from '@/app/theme/roles';
import { PRONUNCIATION_TONES } from '../colors';
import { useKnowledgeLook } from '../knowledgeLook';
import { cardSizes } from './cardSizes';
import type { PronunciationEntry, PronunciationGroup, PronunciationSection } from './handbookEntries';

/**
 * One choice is shared by all groups, so names should be unique across the whole section: a
 * repeated name would highlight a card in each group that has it.
 */
type Choice = { selected: PronunciationEntry | undefined; onSelect: (entry: PronunciationEntry) => void };

export function SoundCards({ section, ...choice }: Choice & { section: PronunciationSection }) {
  const isMobile = useIsMobile();
  const { title, soft } = useKnowledgeLook();
  // Adds up the groups, so groups of 12 and 8 entries show 20, and a section without groups shows
  // 0.
  const count = section.groups.reduce((total, { entries }) => total + entries.length, 0);
  return (
    <>
      <View style={styles.head}>
        <Label role="heading" style={[title, isMobile ? styles.title : styles.wideTitle]}>
          {section.title}
        </Label>
        <Label style={[styles.line, soft]}>{`${count} 个音标`}</Label>
      </View>
      {section.groups.map((group) => (
        <SoundGroup key={group.id} group={group} {...choice} />
      ))}
    </>
  );
}

function SoundGroup({ group, selected, onSelect }: Choice & { group: PronunciationGroup }) {
  // Read from the window in each group, so all groups get the same card size and change it
  // together.
  const { sound: size } = cardSizes(useWindow().width, useIsMobile());
  const { dark, colors, soft } = useKnowledgeLook();
  const tone = PRONUNCIATION_TONES[group.tone];
  // The labels' dark colours would be unreadable in the dark theme.
  const ink = dark ? tone.border : tone.label;
  // In the dark theme, the tone's two colours swap their parts: the one for labels draws the
  // border, and the one for borders writes the symbols. The ground then comes from the theme
  // instead of the tone.
  const plain = dark
    ? { backgroundColor: colors.surface, borderColor: tone.label }
    : { backgroundColor: tone.ground, borderColor: tone.border };
  const room = { width: size.width, minHeight: size.minHeight };
  return (
    <View style={styles.group}>
      <View style={styles.groupHead}>
        <View style={[styles.dot, { backgroundColor: tone.border }]} />
        <Label style={[styles.groupTitle, { color: ink }]}>{group.title}</Label>
        <Label style={[styles.line, soft]}>{`${group.entries.length} 个`}</Label>
      </View>
      <View style={[styles.grid, { gap: size.gap }]}>
        {group.entries.map((entry) => {
          // A chosen card is filled with the tone's label colour in both themes, so its symbol and
          // icon change to ON_MAIN instead of `ink`.
          const isSelected = entry.name === selected?.name;
          return (
            <Pressable
              key={entry.name}
              role="button"
              aria-label={`/${entry.phonetic}/`}
              aria-pressed={isSelected}
              onPress={() => onSelect(entry)}
              style={whenPressed([
                styles.card,
                room,
                isSelected ? { backgroundColor: tone.label, borderColor: tone.label } : plain,
              ])}
            >
              <Label style={[styles.symbol, { fontSize: size.symbol, color: isSelected ? ON_MAIN : ink }]}>
                {entry.phonetic}
              </Label>
              <Icon
                name={isSelected ? 'play-circle' : 'play-circle-outline'}
                size={18}
                color={isSelected ? ON_MAIN : ink}
              />
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

/**
 * The border is equally wide for plain and chosen cards, and both icons have the same size, so a
 * choice doesn't shift the grid.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'baseline', gap: 10, marginTop: 4 },
  title: { fontSize: 20, lineHeight: 28 },
  wideTitle: { fontSize: 23, lineHeight: 32 },
  line: { fontSize: 13, lineHeight: 20 },
  group: { gap: 10, marginBottom: 6 },
  groupHead: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  dot: { width: 10, height: 10, borderRadius: 5 },
  groupTitle: { fontSize: 15, lineHeight: 22, fontWeight: '700' },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  card: { alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderRadius: 12, gap: 4 },
  symbol: { fontWeight: '700' },
});
