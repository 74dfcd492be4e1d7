/*
 * Draws the mode picker for a narrow screen: a strip of tabs, the cards of the open tab, a note
 * for some tabs, a summary of the choice and a link to the guide. The open tab, the mode and the
 * method all live in the `picker` object; the components here keep no state and hand each tap back
 * to it. The summary looks up the chosen mode itself and not the visible cards, so it doesn't
 * depend on which tab is open. The switch between split methods and the link to the guide appear
 * only while the chosen mode's card has `isSplit`.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useAppTheme } from '@/app/theme/themes';
import { shape } from '@/app/theme/tokens';
import { usePickerColors } from './colors';
import { getMethodTone, getSelectableTextColor, type PickerBodyProps } from './looks';
import { ModeIcon } from './ModeIcon';
import { cardOf, COMPACT_MODE_TABS, type CompactTab, type PracticeCard, SENTENCE_SPLIT_METHODS } from './modes';
import { SelectionMark } from './SelectionMark';

/**
 * A tab with `null` shows no note, but it still needs its entry, since the `Record` asks for every
 * tab. `isFramed` adds a border and padding around the text.
 */
const NOTES: Record<CompactTab, { text: string; isFramed: boolean } | null> = {
  common: null,
  special: { text: '专项模式适合针对语法、听辨、口语这些薄弱项单独训练。', isFramed: false },
  advanced: { text: '整句练习更接近真实默写，适合熟悉拆分训练后使用。', isFramed: true },
};

/** The mode picker on a phone: tabs with a few modes each. */
export function CompactModes({ picker, onOpenGuide }: PickerBodyProps) {
  const { colors, custom } = useAppTheme();
  // The `!` relies on `picker.tab` being the id of an entry in `COMPACT_MODE_TABS`. With another
  // value `find` would return undefined, and taking `cards` from it would throw during rendering.
  const { cards } = COMPACT_MODE_TABS.find(({ id }) => id === picker.tab)!;
  const note = NOTES[picker.tab];
  return (
    <>
      <View role="tablist" style={[own.tabs, { backgroundColor: colors.surfaceVariant }]}>
        {COMPACT_MODE_TABS.map(({ id, label }) => {
          // Sets both the state told to screen readers and the raised look, so the two can't
          // disagree.
          const isOpen = id === picker.tab;
          return (
            <Pressable
              key={id}
              role="tab"
              aria-selected={isOpen}
              hitSlop={{ top: 6, bottom: 6 }}
              onPress={() => picker.handleCompactTabSelect(id)}
              style={whenPressed([own.tab, isOpen && [own.openTab, { backgroundColor: colors.surface }]])}
            >
              <Label style={[own.tabText, { color: isOpen ? custom.roles.mainText : colors.onSurfaceVariant }]}>
                {label}
              </Label>
            </Pressable>
          );
        })}
      </View>
      <View role="radiogroup" aria-label="练习模式" style={own.list}>
        {cards.map((card) => (
          <ModeCard
            key={card.id}
            card={card}
            isChosen={card.id === picker.mode}
            onPress={() => picker.selectMode(card.id)}
          />
        ))}
      </View>
      {note && (
        <Label
          style={[
            own.note,
            { color: colors.onSurfaceVariant },
            note.isFramed && [own.frame, { borderColor: colors.outlineVariant }],
          ]}
        >
          {note.text}
        </Label>
      )}
      <Summary picker={picker} />
      {cardOf(picker.mode).isSplit && (
        <Pressable role="button" onPress={() => onOpenGuide(picker.method)} style={whenPressed(own.guide)}>
          <Label style={[own.guideText, { color: custom.roles.mainText }]}>查看拆分法的概念</Label>
          <Icon name="chevron-right" size={18} color={colors.primary} />
        </Pressable>
      )}
    </>
  );
}

/**
 * The card gets a plain flag and a callback and not the picker, so `CompactModes` alone decides
 * what counts as chosen and what a press does.
 */
type ModeCardProps = { card: PracticeCard; isChosen: boolean; onPress: () => void };

/**
 * Draws one mode as a radio button. A featured card gets a larger icon (42 instead of 34), a
 * larger title and a second line of description. The visible texts may be cut off at their line
 * limits, but `aria-label` joins the full title and description, so a screen reader still gets all
 * of it.
 */
function ModeCard({ card, isChosen, onPress }: ModeCardProps) {
  const { dark, colors, custom } = useAppTheme();
  const { chosenCard } = usePickerColors();
  const { title, desc, isFeatured, badge } = card;
  // A featured title keeps the normal text colour even when its card is chosen. The description
  // below has no such exception and always follows `isChosen`.
  const titleColor = isFeatured ? colors.onSurface : getSelectableTextColor(isChosen, colors.onSurface, dark);
  return (
    <Pressable
      role="radio"
      aria-checked={isChosen}
      aria-label={`${title}，${desc}`}
      onPress={onPress}
      style={whenPressed([
        own.card,
        isFeatured && own.featured,
        { borderColor: isChosen ? colors.primary : colors.outlineVariant },
        isChosen && { backgroundColor: chosenCard },
      ])}
    >
      <ModeIcon mode={card} size={isFeatured ? 42 : 34} />
      <View style={own.texts}>
        <View style={own.titleRow}>
          <Label numberOfLines={1} style={[own.title, isFeatured && own.featuredTitle, { color: titleColor }]}>
            {title}
          </Label>
          {badge && <Label style={[own.badge, { color: custom.roles.mainText }]}>{badge}</Label>}
        </View>
        <Label
          numberOfLines={isFeatured ? 2 : 1}
          style={[own.desc, { color: getSelectableTextColor(isChosen, colors.onSurfaceVariant, dark) }]}
        >
          {desc}
        </Label>
      </View>
      <SelectionMark active={isChosen} />
    </Pressable>
  );
}

/**
 * Repeats the chosen mode's title and uses the second row for one of two things: the switch
 * between split methods if the mode splits sentences, or else the mode's description. In this
 * layout the switch is the one place that calls `chooseMethod`.
 */
function Summary({ picker }: Pick<PickerBodyProps, 'picker'>) {
  const { dark, colors } = useAppTheme();
  // This is only a colour; the border widths come from `own`. So one object serves the frame (1),
  // the divider above the second row (1) and a method that isn't chosen (1.5).
  const line = { borderColor: colors.outlineVariant };
  const name = [own.rowName, { color: colors.onSurfaceVariant }];
  // Everything that depends on the mode is read from this one card, so the title and the kind of
  // second row change together.
  const { title, desc, isSplit } = cardOf(picker.mode);
  return (
    <View style={own.summary}>
      <Label role="heading" style={[own.heading, { color: colors.onSurface }]}>
        已选设置
      </Label>
      <View style={[own.frame, own.rows, line]}>
        <View style={own.row}>
          <Label style={name}>模式</Label>
          <Label style={[own.value, { color: colors.onSurface }]}>{title}</Label>
        </View>
        <View style={[own.row, own.secondRow, line]}>
          <Label style={name}>{isSplit ? '方式' : '说明'}</Label>
          {isSplit ? (
            <View role="radiogroup" aria-label="拆分方式" style={own.methods}>
              {SENTENCE_SPLIT_METHODS.map(({ id, shortTitle }) => {
                // The id alone is enough here, because the switch is drawn only while a split mode
                // is chosen. `DictationCard` in the wide layout shows its methods under any mode,
                // so it has to check the mode as well.
                const isChosen = id === picker.method;
                // The tone is used only when the method is chosen; the others take the neutral
                // border and text colours.
                const tone = getMethodTone(id, dark);
                return (
                  <Pressable
                    key={id}
                    role="radio"
                    aria-checked={isChosen}
                    hitSlop={{ top: 4, bottom: 4 }}
                    onPress={() => picker.chooseMethod(id)}
                    style={whenPressed([
                      own.method,
                      isChosen ? { backgroundColor: tone.activeBg, borderColor: tone.activeBorder } : line,
                    ])}
                  >
                    <Label style={[own.methodText, { color: isChosen ? tone.text : colors.onSurfaceVariant }]}>
                      {shortTitle}
                    </Label>
                  </Pressable>
                );
              })}
            </View>
          ) : (
            <Label style={[own.explanation, { color: colors.onSurface }]}>{desc}</Label>
          )}
        </View>
      </View>
    </View>
  );
}

/**
 * Some sizes depend on each other: a tab of 34 plus the strip's padding of 3 above and below fills
 * the height of 40, and the radii 17 and 20 are half of those heights. `rows` takes away the
 * vertical part of `frame`'s padding of 12, so that the rows reach the border and their own
 * `minHeight` and padding set the spacing. A framed note has no `rows` and keeps the full padding.
 */
const own = StyleSheet.create({
  tabs: { flexDirection: 'row', height: 40, padding: 3, borderRadius: 20 },
  tab: { flex: 1, height: 34, borderRadius: 17, alignItems: 'center', justifyContent: 'center' },
  openTab: { boxShadow: '0 1px 3px rgba(15, 23, 42, 0.16)' },
  tabText: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  list: { gap: 12 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingHorizontal: 14,
    paddingVertical: 9,
    borderWidth: 1.5,
    borderRadius: shape.card,
  },
  featured: { minHeight: 96 },
  texts: { flex: 1, gap: 2 },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flexShrink: 1, fontSize: 16, lineHeight: 22, fontWeight: 'bold' },
  featuredTitle: { fontSize: 19, lineHeight: 26 },
  badge: { fontSize: 12, lineHeight: 18, fontWeight: '600' },
  desc: { fontSize: 13, lineHeight: 19 },
  note: { fontSize: 13, lineHeight: 20 },
  frame: { borderWidth: 1, borderRadius: shape.button, padding: 12 },
  summary: { gap: 8 },
  heading: { fontSize: 14, lineHeight: 20, fontWeight: 'bold' },
  rows: { paddingVertical: 0 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 44, paddingVertical: 6 },
  secondRow: { borderTopWidth: 1 },
  rowName: { width: 32, fontSize: 13, lineHeight: 20 },
  value: { fontSize: 15, lineHeight: 22, fontWeight: '600' },
  explanation: { flex: 1, fontSize: 13, lineHeight: 19 },
  methods: { flex: 1, flexDirection: 'row', gap: 8 },
  method: { flex: 1, height: 34, borderWidth: 1.5, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
  methodText: { fontSize: 13, lineHeight: 18, fontWeight: '600' },
  guide: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', minHeight: 40, gap: 2 },
  guideText: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
});
