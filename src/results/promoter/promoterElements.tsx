/*
 * Supplies the small building blocks of the promoter page: a copy button, badges, figure cards, a
 * row of choices and a titled panel. They take their colours from `usePromoterColors` at render,
 * so they follow the theme. A status word passes through `statusTone` to a tone, and the tone
 * selects an ink and a matching ground from the palette. Only the copy button has state of its
 * own; what is chosen in `Choices` belongs to the caller.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { ON_MAIN } from '@/app/theme/roles';
import { copyText } from '@/platform/clipboard';
import { usePromoterColors } from './colors';
import { statusTone, type Tone } from './statusTones';

/**
 * How long the outcome of a copy stays visible, in milliseconds.
 */
const COPIED_MS = 1000;

/** Turns green only if the text is on the clipboard. */
export function CopyButton({ value, name, isFilled = false }: { value: string; name: string; isFilled?: boolean }) {
  const colors = usePromoterColors();
  // null is the resting state. It changes only once `copyText` has answered, so the button never
  // claims success in advance.
  const [result, setResult] = useState<'copied' | 'refused' | null>(null);
  // Puts the button back to rest after the delay. The cleanup stops the old timer when the result
  // changes or the button unmounts; otherwise the timer of a first "copied" could cut short a
  // later "refused". A second press with the same outcome changes no state, so the first timer
  // simply runs on.
  useEffect(() => {
    if (!result) return undefined;
    const timer = setTimeout(() => setResult(null), COPIED_MS);
    return () => clearTimeout(timer);
  }, [result]);
  // One entry per state, chosen by `result` with null read as `idle`. `said` is the label for
  // screen readers, so the outcome is told in words as well as by colour. `ground` is applied only
  // when `isFilled`. The icon names widen to string in this object, hence the cast to `IconName`
  // below.
  const look = {
    copied: { icon: 'check', ink: colors.green, ground: colors.greenBg, said: `${name}已复制` },
    refused: { icon: 'close', ink: colors.danger, ground: colors.dangerBg, said: `${name}复制失败` },
    idle: {
      icon: 'content-copy',
      ink: isFilled ? ON_MAIN : colors.muted,
      ground: colors.buttonBg,
      said: `复制${name}`,
    },
  }[result ?? 'idle'];
  return (
    <Pressable
      role="button"
      aria-label={look.said}
      hitSlop={8}
      onPress={async () => setResult((await copyText(value)) ? 'copied' : 'refused')}
      style={whenPressed([styles.copy, isFilled && { backgroundColor: look.ground }])}
    >
      <Icon name={look.icon as IconName} size={14} color={look.ink} />
    </Pressable>
  );
}

/**
 * The template key `${tone}Bg` is checked by the compiler: a new `Tone` needs both a plain and a
 * `Bg` colour in the palette.
 */
export function Badge({ text, tone, hasIcon = false }: { text: string; tone: Tone; hasIcon?: boolean }) {
  const colors = usePromoterColors();
  return (
    <View style={[styles.badge, { backgroundColor: colors[`${tone}Bg`] }]}>
      {hasIcon && <Icon name="check-circle-outline" size={13} color={colors[tone]} />}
      <Label numberOfLines={1} style={[styles.badgeText, { color: colors[tone] }]}>
        {text}
      </Label>
    </View>
  );
}

/**
 * A status without a tone of its own appears in the `danger` colours, as 已驳回 does.
 */
export const StatusBadge = ({ status, hasIcon }: { status: string; hasIcon?: boolean }) => (
  <Badge text={status} tone={statusTone(status)} hasIcon={hasIcon} />
);

/**
 * Only 'direct' gets the green badge; every other source, not just 'talent', is shown as 下级出单.
 */
export const SourceBadge = ({ source }: { source: string }) =>
  source === 'direct' ? <Badge text="个人出单" tone="green" /> : <Badge text="下级出单" tone="amber" />;

type StatCardProps = { icon: IconName; label: string; value: string; count: string; tone: Tone; minWidth: number };

/**
 * `value` and `count` arrive as finished text. A long value shrinks to fit its single line, so
 * that a large sum is not cut off. `minWidth` lets the caller decide how narrow a card may get, as
 * the cards otherwise grow from a basis of 0.
 */
export function StatCard({ icon, label, value, count, tone, minWidth }: StatCardProps) {
  const colors = usePromoterColors();
  return (
    <View style={[styles.stat, { minWidth, backgroundColor: colors.panelBg, borderColor: colors.border }]}>
      <View style={styles.statTop}>
        <View style={[styles.tile, { backgroundColor: colors[`${tone}Bg`] }]}>
          <Icon name={icon} size={17} color={colors[tone]} />
        </View>
        <Badge text={count} tone={tone} />
      </View>
      <Label style={[styles.small, { color: colors.muted }]}>{label}</Label>
      <Label numberOfLines={1} adjustsFontSizeToFit style={[styles.statValue, { color: colors.title }]}>
        {value}
      </Label>
    </View>
  );
}

/**
 * `Value` ties the three together: with a union of words as the type, `chosen` and the argument of
 * `onChoose` can only be words of that union.
 */
type ChoicesProps<Value extends string> = {
  values: readonly (readonly [Value, string])[];
  /**
   * Compared by `===`; a value that is not in the list leaves no entry marked.
   */
  chosen: Value;
  onChoose: (value: Value) => void;
  isSolid?: boolean;
};

/** Tabs if `isSolid`, otherwise chips. */
export function Choices<Value extends string>({ values, chosen, onChoose, isSolid = false }: ChoicesProps<Value>) {
  const colors = usePromoterColors();
  // Colours of the chosen entry only; the others keep muted text and no ground of their own.
  const look = isSolid
    ? { backgroundColor: colors.primary, color: ON_MAIN }
    : { backgroundColor: colors.accentSoft, color: colors.accent };
  return (
    <View role="tablist" style={[styles.choices, isSolid && { backgroundColor: colors.segmentBg }]}>
      {values.map(([value, label]) => {
        const isChosen = value === chosen;
        // Later styles win: `tab` raises the minimum height from 34 to 40, and the chosen ground
        // comes last. `aria-selected` carries the choice for those who cannot see the colour.
        return (
          <Pressable
            key={value}
            role="tab"
            aria-selected={isChosen}
            onPress={() => onChoose(value)}
            style={whenPressed([
              styles.choice,
              isSolid && styles.tab,
              isChosen && { backgroundColor: look.backgroundColor },
            ])}
          >
            <Label style={[styles.choiceText, { color: isChosen ? look.color : colors.muted }]}>{label}</Label>
          </Pressable>
        );
      })}
    </View>
  );
}

type PanelProps = { title: string; right?: ReactNode; children: ReactNode };

/**
 * `right` sits at the far end of the title's line, and wraps below the title when both do not fit.
 */
export function Panel({ title, right, children }: PanelProps) {
  const colors = usePromoterColors();
  return (
    <View style={[styles.panel, { backgroundColor: colors.panelBg, borderColor: colors.border }]}>
      <View style={styles.panelHeader}>
        <Label role="heading" style={[styles.panelTitle, { color: colors.title }]}>
          {title}
        </Label>
        {right}
      </View>
      {children}
    </View>
  );
}

/**
 * `alignSelf: 'flex-start'` keeps a badge as wide as its text where a column would stretch it.
 * `flexShrink` on the badge's text lets a long word be truncated inside the badge, leaving the
 * icon its room.
 */
const styles = StyleSheet.create({
  copy: { width: 28, height: 28, borderRadius: 8, alignItems: 'center', justifyContent: 'center' },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 10,
  },
  badgeText: { flexShrink: 1, fontSize: 12, lineHeight: 16, fontWeight: '600' },
  stat: { flexGrow: 1, flexBasis: 0, gap: 6, padding: 12, borderWidth: 1, borderRadius: 14 },
  statTop: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  tile: { width: 30, height: 30, borderRadius: 9, alignItems: 'center', justifyContent: 'center' },
  small: { fontSize: 12, lineHeight: 17 },
  statValue: { fontSize: 20, lineHeight: 28, fontWeight: '800' },
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: 4, padding: 3, borderRadius: 12 },
  choice: { minHeight: 34, justifyContent: 'center', paddingHorizontal: 12, borderRadius: 10 },
  tab: { flexGrow: 1, minHeight: 40, alignItems: 'center' },
  choiceText: { fontSize: 13, lineHeight: 18, fontWeight: '600' },
  panel: { gap: 12, padding: 14, borderWidth: 1, borderRadius: 16 },
  panelHeader: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
  },
  panelTitle: { fontSize: 16, lineHeight: 24, fontWeight: '700' },
});
