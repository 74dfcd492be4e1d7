/*
 * Draws the column beside an article: links to its sections, and below them a block with counts
 * and the button to the exercises. It holds no state. Which sections exist and which one is active
 * come from outside, and a press only reports the section's id through onJump.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { staysInView } from '@/platform/staysInView';
import { AccentButton } from './AccentButton';
import { ACCENT } from './colors';
import type { KnowledgeArticleDocument } from './knowledgeFiles';
import { useKnowledgeLook } from './knowledgeLook';
import { SECTION_IDS, SECTION_LABELS, type SectionId } from './useSectionSpy';

/** On the button that leads from an article to its exercises. */
export const PRACTISE = '学完去练习';

/**
 * While active is undefined, no entry is marked.
 */
type ContentsColumnProps = {
  document: KnowledgeArticleDocument;
  shown: Record<SectionId, boolean>;
  active: SectionId | undefined;
  onJump: (id: SectionId) => void;
  onPractise: () => void;
};

export function ContentsColumn({ document, shown, active, onJump, onPractise }: ContentsColumnProps) {
  const { card, tint, title, text, soft, activeSection } = useKnowledgeLook();
  // Laid over the normal ink after it in the style list, so the active entry differs in weight as
  // well as in colour.
  const activeInk = { color: activeSection, fontWeight: '600' } as const;
  // The entries follow the order of SECTION_IDS, whatever the order of keys in shown. The active
  // one also gets aria-current, so the mark doesn't rest on its look alone.
  return (
    <View style={[styles.column, staysInView]}>
      <View role="navigation" aria-label="本节目录" style={[card, styles.block]}>
        <Label role="heading" style={[styles.heading, title]}>
          本节目录
        </Label>
        {SECTION_IDS.filter((id) => shown[id]).map((id) => (
          <Pressable
            key={id}
            role="link"
            aria-current={id === active ? 'location' : undefined}
            onPress={() => onJump(id)}
            style={whenPressed([styles.entry, id === active && [styles.active, { backgroundColor: tint }]])}
          >
            <Label numberOfLines={1} style={[styles.text, text, id === active && activeInk]}>
              {SECTION_LABELS[id]}
            </Label>
          </Pressable>
        ))}
      </View>
      <View style={[card, styles.block]}>
        <Label style={[styles.text, soft]}>{`${document.examples.length} 例句 / ${document.exerciseCount} 练习`}</Label>
        <AccentButton text={PRACTISE} onPress={onPractise} />
      </View>
    </View>
  );
}

/**
 * Each entry has a transparent left border of 3, which only changes colour when the entry becomes
 * active; adding the border just then would shift the text sideways.
 */
const styles = StyleSheet.create({
  column: { width: 188, gap: 14 },
  block: { padding: 12, gap: 6 },
  heading: { fontSize: 15, lineHeight: 22, marginBottom: 2 },
  entry: {
    paddingVertical: 9,
    paddingHorizontal: 10,
    borderRadius: 8,
    borderLeftWidth: 3,
    borderLeftColor: 'transparent',
  },
  active: { borderLeftColor: ACCENT },
  text: { fontSize: 14, lineHeight: 20 },
});
