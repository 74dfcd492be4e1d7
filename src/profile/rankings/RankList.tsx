/*
 * Renders the parts of the ranking table: the column header, the rank badge, the person, and the
 * pressable row that joins badge and person with a duration. Badge and person are exported
 * separately because the learner's own card is built from them too, with its own text styles. The
 * row keeps no selection itself: it reports its id through `onSelect` and is told by `isSelected`
 * whether to look highlighted.
 */
import { useState } from 'react';
import { Image, Pressable, type StyleProp, type TextStyle, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { images } from '@/app/images/images';
import { Medal } from './Medal';
import type { RankRowData } from './rankRules';
import { useRankStyles } from './styles';

/**
 * The rank column has the same width and margin here as the badge in a row, so the two line up.
 */
export function RankHeader() {
  const { styles } = useRankStyles();
  return (
    <View style={styles.header}>
      <Label style={[styles.headerText, styles.headerRank]}>排名</Label>
      <Label style={[styles.headerText, styles.headerUser]}>用户</Label>
      <Label style={[styles.headerText, styles.headerDuration]}>时长</Label>
    </View>
  );
}

/**
 * `otherwise` is the chip's text when there is no rank to show.
 */
type RankBadgeProps = { rank: number | null; otherwise?: string; chipStyle?: StyleProp<TextStyle> };

/**
 * Ranks 1 to 3 become a medal and later ones a chip, such as `No.4`. Null and 0 both count as no
 * rank.
 */
export function RankBadge({ rank, otherwise = '', chipStyle }: RankBadgeProps) {
  const { styles, isMobile } = useRankStyles();
  return (
    <View style={styles.rank}>
      {rank && rank <= 3 ? (
        <Medal rank={rank} size={isMobile ? 28 : 36} />
      ) : (
        <Label numberOfLines={1} style={[styles.chip, chipStyle]}>
          {rank ? `No.${rank}` : otherwise}
        </Label>
      )}
    </View>
  );
}

type PersonProps = { avatar: string; name: string; subtitle: string; textStyle?: StyleProp<TextStyle> };

/**
 * Returns a fragment, so the picture and the texts are direct children of the caller's row and
 * share its flex layout.
 */
export function Person({ avatar, name, subtitle, textStyle }: PersonProps) {
  const { styles } = useRankStyles();
  // Remembers the address that failed instead of a flag, so a different `avatar` is tried at once
  // without a reset. The default picture stands in for a failed or empty address.
  const [missing, setMissing] = useState('');
  return (
    <>
      <Image
        source={avatar && avatar !== missing ? { uri: avatar } : images.avatar}
        alt=""
        onError={() => setMissing(avatar)}
        style={styles.avatar}
      />
      <View style={styles.person}>
        <Label numberOfLines={1} style={[styles.name, textStyle]}>
          {name}
        </Label>
        <Label numberOfLines={2} style={[styles.subtitle, textStyle]}>
          {subtitle}
        </Label>
      </View>
    </>
  );
}

type RankRowProps = { row: RankRowData; isSelected: boolean; onSelect: (id: string) => void };

/**
 * `row` is spread into `Person`, so the field names `avatar`, `name` and `subtitle` must stay the
 * same in both types.
 */
export function RankRow({ row, isSelected, onSelect }: RankRowProps) {
  const { styles } = useRankStyles();
  return (
    <Pressable
      role="button"
      aria-label={`第 ${row.rank} 名，${row.name}，${row.duration}`}
      aria-pressed={isSelected}
      onPress={() => onSelect(row.id)}
      style={whenPressed([styles.row, isSelected && styles.selected])}
    >
      <RankBadge rank={row.rank} />
      <Person {...row} />
      <Label numberOfLines={1} style={styles.duration}>
        {row.duration}
      </Label>
    </Pressable>
  );
}
