import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useIsMobile, useWindow } from '@/app/screen/useWindow';
import { useKnowledgeLook } from '../knowledgeLook';
import { cardSizes } from './cardSizes';
import type { PronunciationEntry, PronunciationGroup, PronunciationSection, Tone } from './handbookEntries';

const PRONUNCIATION_TONES: Record<Tone, { ground: string; border: string; label: string }> = {
  rose: { ground: '#FFF2F6', border: '#F4A8C2', label: '#B44D75' },
  pink: { ground: '#FFF6F8', border: '#F7BAD0', label: '#B9587E' },
  mint: { ground: '#F2FCF7', border: '#A9DFC5', label: '#338462' },
  sky: { ground: '#F1F9FF', border: '#9BD0F7', label: '#337CAB' },
  blue: { ground: '#F1F7FF', border: '#A9D4F8', label: '#356E9D' },
  violet: { ground: '#F8F4FF', border: '#C7A9EF', label: '#7650B8' },
  peach: { ground: '#FFF7F1', border: '#F5C1A7', label: '#B56A48' },
  graphite: { ground: '#F7F7F8', border: '#B8B8BF', label: '#595961' },
};

type Choice = { selected: PronunciationEntry | undefined; onSelect: (entry: PronunciationEntry) => void };

export function SoundCards({ section, ...choice }: Choice & { section: PronunciationSection }) {
  const isMobile = useIsMobile();
  const { title, soft } = useKnowledgeLook();
  return (
    <>
      <View style={styles.head}>
        <Label role="heading" style={[title, isMobile ? styles.title : styles.wideTitle]}>
          {section.title}
        </Label>
        <Label style={[styles.line, soft]}>{`${section.count} 个音标`}</Label>
      </View>
      {section.groups.map((group) => (
        <SoundGroup key={group.id} group={group} {...choice} />
      ))}
    </>
  );
}

function SoundGroup({ group, selected, onSelect }: Choice & { group: PronunciationGroup }) {
  const { sound: size } = cardSizes(useWindow().width, useIsMobile());
  const { dark, colors, soft } = useKnowledgeLook();
  const tone = PRONUNCIATION_TONES[group.tone];
  // The deep labels can't be read on a dark page.
  const ink = dark ? tone.border : tone.label;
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
              <Label style={[styles.symbol, { fontSize: size.symbol, color: isSelected ? '#FFFFFF' : ink }]}>
                {entry.phonetic}
              </Label>
              <Icon
                name={isSelected ? 'play-circle' : 'play-circle-outline'}
                size={18}
                color={isSelected ? '#FFFFFF' : ink}
              />
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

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
