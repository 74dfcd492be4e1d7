/*
 * Lays out the modes for a wide window in one framed section for each stage, with large cards for
 * copying and dictation and small rows for the other modes. Each section looks for the chosen mode
 * among its own cards and takes on its tone if it finds it. The `picker` passes down unchanged to
 * the cards, which send a tap back through `selectMode`, or through `chooseMethod` for a method
 * tile. Once laid out, the section with the chosen mode reports its position a single time, so
 * that the parent can scroll to it.
 */
import { type ReactNode, useRef } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useAppTheme } from '@/app/theme/themes';
import { shape } from '@/app/theme/tokens';
import type { PracticeChoice } from '@/data/courses/practiceTypes';
import { getMethodTone, getSectionTone, getSelectableTextColor, type PickerBodyProps } from './looks';
import { MethodPreview } from './MethodPreview';
import { ModeIcon } from './ModeIcon';
import { type PracticeCard, PRACTICE_MODE_SECTIONS, SENTENCE_SPLIT_METHODS, type SectionKey } from './modes';
import { copyPictures } from './pictures';
import { SelectionMark } from './SelectionMark';
import { TagBadge } from './TagBadge';

/**
 * These texts are for the copy card alone and are shown in addition to its title. The goals serve
 * as React keys too, so they must differ from each other.
 */
const COPY_CARD_INFO = {
  audience: '适合人群：对键盘指法不熟悉',
  goals: ['1、学会键盘指法', '2、强化学习英文句子。'],
};

/**
 * `null` means a section without a badge. Without a `variant`, `TagBadge` falls back to its own
 * default look.
 */
const BADGES: Record<SectionKey, { text: string; variant?: 'green' } | null> = {
  beginner: { text: '推荐入门', variant: 'green' },
  hero: { text: '核心突破' },
  special: null,
};

type StageSectionsProps = PickerBodyProps & {
  /** Called once with about the top of the chosen mode, to scroll there. */
  onChosenPlaced: (top: number) => void;
};

/** The mode picker in a wide window: the stages of learning, one below the other. */
export function StageSections({ onChosenPlaced, ...props }: StageSectionsProps) {
  const { dark, colors } = useAppTheme();
  // All sections share this flag, so there is one report for as long as the component stays
  // mounted. Without it, choosing a card could make the list jump under the learner's finger at
  // the next layout. It is a ref because setting it needs no new render.
  const isPlaced = useRef(false);
  return PRACTICE_MODE_SECTIONS.map(({ key, title, cards }) => {
    // The index within this section, or -1 if the chosen mode belongs to another one. It serves
    // both the look of the section and the estimate of the card's position.
    const chosen = cards.findIndex(({ id }) => id === props.picker.mode);
    const isChosen = chosen >= 0;
    const tone = getSectionTone(key, dark);
    const badge = BADGES[key];
    return (
      <View
        key={key}
        onLayout={({ nativeEvent }) => {
          // Sections without the chosen mode leave before the flag is set, so it doesn't matter in
          // which order the layout events arrive.
          if (!isChosen || isPlaced.current) return;
          isPlaced.current = true;
          // `y` counts from the parent, so the sections must stay direct children of the scrolled
          // content for it to work as a scroll position.
          const { y, height } = nativeEvent.layout;
          // An estimate that treats all cards as equally high and counts the section's header in.
          // With a section at 400, a height of 600 and the second of three cards chosen, it gives
          // 400 + 600 * 1 / 3 = 600.
          onChosenPlaced(y + (height * chosen) / cards.length);
        }}
        style={[
          own.section,
          isChosen
            ? { backgroundColor: tone.selectedBg, borderColor: tone.border }
            : { backgroundColor: tone.bg, borderColor: colors.outlineVariant },
        ]}
      >
        <View style={own.sectionHeader}>
          <Label
            role="heading"
            style={[
              own.sectionTitle,
              { color: !isChosen ? colors.onSurfaceVariant : dark ? tone.title : colors.onSurface },
            ]}
          >
            {title}
          </Label>
          {badge && <TagBadge variant={badge.variant}>{badge.text}</TagBadge>}
        </View>
        <SectionCards {...props} title={title} cards={cards} />
      </View>
    );
  });
}

type SectionCardsProps = PickerBodyProps & { title: string; cards: readonly PracticeCard[] };

/**
 * `isChosen` is about the mode only. It is worked out once in `SectionCards`, so the cards needn't
 * compare ids.
 */
type CardProps = PickerBodyProps & { card: PracticeCard; isChosen: boolean };

/** All other modes are small rows. */
const LARGE_CARDS: Partial<Record<PracticeChoice, (props: CardProps) => ReactNode>> = {
  copy: CopyCard,
  dictation: DictationCard,
};

/**
 * Draws the large cards first, in their given order, and then all rows together in one radio group
 * named after the section. A row listed before a large card would therefore still appear below it.
 */
function SectionCards({ title, cards, ...props }: SectionCardsProps) {
  // Takes exactly the cards that the loop over `LARGE_CARDS` below leaves out, so each card is
  // drawn once. A mode added to that table moves out of the rows by itself.
  const rows = cards.filter(({ id }) => !LARGE_CARDS[id]);
  // `title` and `cards` were taken out above, so `props` has just the picker and `onOpenGuide`
  // here. The React key is set at each element and isn't part of the result.
  const propsOf = (card: PracticeCard) => ({ ...props, card, isChosen: card.id === props.picker.mode });
  return (
    <>
      {cards.map((card) => {
        // This is undefined for a mode that is shown as a row, and then the `&&` draws nothing in
        // this place.
        const Card = LARGE_CARDS[card.id];
        return Card && <Card key={card.id} {...propsOf(card)} />;
      })}
      {rows.length > 0 && (
        <View role="radiogroup" aria-label={title} style={own.rows}>
          {rows.map((card) => (
            <ModeRow key={card.id} {...propsOf(card)} />
          ))}
        </View>
      )}
    </>
  );
}

/**
 * Gives the frame that all cards and rows share. It reads the theme through a hook, so call it in
 * every render of a component and not in a handler or behind a condition. The border is 2 wide in
 * either state, so choosing a card changes its colour and shadow but not its size.
 */
function useCardLook(isChosen: boolean) {
  const { colors } = useAppTheme();
  return [
    own.card,
    { backgroundColor: colors.surface, borderColor: isChosen ? colors.primary : colors.outlineVariant },
    isChosen && own.raised,
  ];
}

/**
 * The whole card is one radio button, so a screen reader gets the short `aria-label` and not the
 * audience and goals drawn in it. To have those read out too, add them to the label.
 */
function CopyCard({ picker, card, isChosen }: CardProps) {
  const { dark, colors } = useAppTheme();
  // Each theme has its own pair of pictures, so a new picture is needed in both.
  const { upper, lower } = copyPictures[dark ? 'dark' : 'light'];
  // All the smaller lines share this style, so they change colour together when the card is
  // chosen.
  const text = [own.text, { color: getSelectableTextColor(isChosen, colors.onSurfaceVariant, dark) }];
  return (
    <Pressable
      role="radio"
      aria-checked={isChosen}
      aria-label={`${card.title}，抄句子，学习语法`}
      onPress={() => picker.selectMode(card.id)}
      style={whenPressed(useCardLook(isChosen))}
    >
      <View style={own.line}>
        <ModeIcon mode={card} size={48} />
        <Label style={[own.copyTitle, { color: getSelectableTextColor(isChosen, colors.onSurface, dark) }]}>
          {card.title}
        </Label>
        <SelectionMark active={isChosen} />
      </View>
      <Label style={text}>抄句子 + 学习语法</Label>
      <View style={[own.pictures, { borderColor: colors.outlineVariant }]}>
        <Image source={upper} resizeMode="contain" style={own.upperPicture} />
        <Image source={lower} resizeMode="contain" style={own.lowerPicture} />
      </View>
      <View>
        <Label style={text}>{COPY_CARD_INFO.audience}</Label>
        <Label style={text}>目标：</Label>
        {COPY_CARD_INFO.goals.map((goal) => (
          <Label key={goal} style={text}>
            {goal}
          </Label>
        ))}
      </View>
    </Pressable>
  );
}

/**
 * Nests pressable tiles in a pressable card. A tap on a tile goes to that tile and calls
 * `chooseMethod`; a tap elsewhere on the card calls `selectMode` and passes no method. A tile
 * counts as chosen only if this mode is chosen and the method matches, since otherwise the
 * remembered method would look active under a mode such as copying.
 */
function DictationCard({ picker, card, isChosen, onOpenGuide }: CardProps) {
  const { dark, colors } = useAppTheme();
  return (
    // For a tap anywhere on the card; screen readers and the Tab key use the options inside.
    <Pressable
      accessible={false}
      tabIndex={-1}
      onPress={() => picker.selectMode(card.id)}
      style={useCardLook(isChosen)}
    >
      <View style={own.line}>
        <ModeIcon mode={card} size={60} />
        <View style={own.grow}>
          <Label style={[own.heroTitle, { color: getSelectableTextColor(isChosen, colors.onSurface, dark) }]}>
            {card.title}
          </Label>
          <Label style={[own.text, { color: getSelectableTextColor(isChosen, colors.onSurfaceVariant, dark) }]}>
            {card.desc}
          </Label>
        </View>
      </View>
      <View role="radiogroup" aria-label="拆分方式" style={[own.tiles, { borderColor: colors.outlineVariant }]}>
        {SENTENCE_SPLIT_METHODS.map((method) => (
          <MethodTile
            key={method.id}
            method={method}
            isChosen={isChosen && method.id === picker.method}
            onPress={() => picker.chooseMethod(method.id)}
            onOpenGuide={() => onOpenGuide(method.id)}
          />
        ))}
      </View>
    </Pressable>
  );
}

type MethodTileProps = {
  /**
   * Taken from the list itself, so a field added to its entries is available here without a change
   * to this type.
   */
  method: (typeof SENTENCE_SPLIT_METHODS)[number];
  isChosen: boolean;
  onPress: () => void;
  onOpenGuide: () => void;
};

/** The guide's button lies over the tile, because a button can't contain another one. */
function MethodTile({ method, isChosen, onPress, onOpenGuide }: MethodTileProps) {
  const { dark, colors } = useAppTheme();
  // The tone colours the icon and the guide's button in either state, so the methods can be told
  // apart before one is chosen. The tile's own background and border take it only when chosen.
  const tone = getMethodTone(method.id, dark);
  return (
    <View>
      <Pressable
        role="radio"
        aria-checked={isChosen}
        aria-label={`${method.title}，${method.desc}`}
        onPress={onPress}
        style={whenPressed([
          own.tile,
          isChosen
            ? { backgroundColor: tone.activeBg, borderColor: tone.activeBorder }
            : { backgroundColor: colors.surface, borderColor: colors.outlineVariant },
        ])}
      >
        <View style={own.line}>
          <View style={[own.methodIcon, { backgroundColor: tone.iconBg }]}>
            <Icon name={method.icon} size={14} color={tone.iconColor} />
          </View>
          <Label style={[own.grow, own.methodTitle, { color: colors.onSurface }]}>{method.title}</Label>
          <SelectionMark active={isChosen} />
        </View>
        <Label style={[own.text, { color: colors.onSurfaceVariant }]}>{method.desc}</Label>
        <MethodPreview method={method.id} />
      </Pressable>
      <Pressable
        role="button"
        aria-label={method.guideLabel}
        hitSlop={6}
        onPress={onOpenGuide}
        style={whenPressed([own.guide, { backgroundColor: tone.iconBg }])}
      >
        <Label style={[own.guideText, { color: tone.text }]}>{method.guideLabel}</Label>
        <Icon name="chevron-right" size={14} color={tone.text} />
      </Pressable>
    </View>
  );
}

/**
 * Draws a mode as a single line with icon, texts and mark. `own.row` comes after the shared look
 * in the style array, so its vertical padding of 12 replaces the 16 of the large cards.
 */
function ModeRow({ picker, card, isChosen }: CardProps) {
  const { dark, colors } = useAppTheme();
  return (
    <Pressable
      role="radio"
      aria-checked={isChosen}
      aria-label={`${card.title}，${card.desc}`}
      onPress={() => picker.selectMode(card.id)}
      style={whenPressed([useCardLook(isChosen), own.line, own.row])}
    >
      <ModeIcon mode={card} size={42} />
      <View style={own.grow}>
        <Label style={[own.rowTitle, { color: getSelectableTextColor(isChosen, colors.onSurface, dark) }]}>
          {card.title}
        </Label>
        <Label style={[own.text, { color: getSelectableTextColor(isChosen, colors.onSurfaceVariant, dark) }]}>
          {card.desc}
        </Label>
      </View>
      <SelectionMark active={isChosen} />
    </Pressable>
  );
}

/**
 * `guide` is placed to miss the selection mark of the tile below it. The mark's left edge is 1.5 +
 * 16 + 20 = 37.5 from the tile's right side (border, padding, mark), so `right: 52` leaves 14.5
 * between them. Changing the tile's padding or the size of the mark means adjusting `top` and
 * `right` as well, because the button isn't part of the tile's layout.
 */
const own = StyleSheet.create({
  section: { padding: 16, gap: 12, borderWidth: 2, borderRadius: shape.modal },
  sectionHeader: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  sectionTitle: { fontSize: 17, lineHeight: 24, fontWeight: 'bold' },
  card: { padding: 16, gap: 12, borderWidth: 2, borderRadius: shape.card },
  raised: { boxShadow: '0 6px 18px rgba(76, 29, 149, 0.16)' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  grow: { flex: 1 },
  text: { fontSize: 14, lineHeight: 21 },
  copyTitle: { flex: 1, fontSize: 22, lineHeight: 30, fontWeight: 'bold' },
  heroTitle: { fontSize: 24, lineHeight: 32, fontWeight: 'bold' },
  pictures: {
    width: '100%',
    maxWidth: 500,
    alignSelf: 'center',
    alignItems: 'center',
    gap: 8,
    padding: 12,
    borderWidth: 1,
    borderRadius: shape.button,
  },
  upperPicture: { width: '34%', height: 156 },
  lowerPicture: { width: '58%', height: 188 },
  tiles: { gap: 12, padding: 12, borderWidth: 1, borderRadius: shape.card },
  tile: { minHeight: 218, padding: 16, gap: 10, borderWidth: 1.5, borderRadius: shape.card },
  methodIcon: { width: 22, height: 22, borderRadius: 7, alignItems: 'center', justifyContent: 'center' },
  methodTitle: { fontSize: 17, lineHeight: 24, fontWeight: 'bold' },
  guide: {
    position: 'absolute',
    top: 14,
    right: 52,
    flexDirection: 'row',
    alignItems: 'center',
    height: 28,
    paddingLeft: 12,
    paddingRight: 6,
    borderRadius: 14,
  },
  guideText: { fontSize: 12, lineHeight: 18, fontWeight: '600' },
  rows: { gap: 10 },
  row: { paddingVertical: 12 },
  rowTitle: { fontSize: 15, lineHeight: 22, fontWeight: 'bold' },
});
