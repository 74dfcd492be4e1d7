/*
 * Offers ways on from a page of recommendations: cards for other identities, and a notice with up
 * to two buttons for when there are no books. Neither component has state. A press hands an
 * identity or a resource type to a setter from the props, and labels and accent colours are looked
 * up by the same keys.
 */
import { Pressable, Text, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { whenPressed } from '@/app/components/whenPressed';
import { useAppTheme } from '@/app/theme/themes';
import type { Identity } from '@/data/learner/learner';
import { IDENTITY_META, RECOMMENDATION_RESOURCE_TYPES } from '../shared/recommendations';
import { styles, useInk } from './recommendedLooks';
import type { useRecommendedBooks } from './useRecommendedBooks';

type OtherIdentitiesProps = {
  /**
   * Only the number of books is shown, so their type is left open.
   */
  others: readonly { key: Identity; books: readonly unknown[] }[];
  /**
   * The name of the resource type on show, used after the count.
   */
  typeLabel: string;
  onSelect: (identity: Identity) => void;
};

/** Cards that lead to the books recommended to other kinds of learners. */
export function OtherIdentities({ others, typeLabel, onSelect }: OtherIdentitiesProps) {
  const { colors } = useAppTheme();
  // Icons and texts take an accent colour through `inkOf`, whereas backgrounds and borders use the
  // accent itself.
  const inkOf = useInk();
  return (
    <View style={styles.others}>
      <Text role="heading" aria-level={2} style={[styles.sectionTitle, { color: colors.onSurface }]}>
        其他身份推荐
      </Text>
      <View style={styles.cards}>
        {others.map(({ key, books }) => {
          // Two hex digits are appended to `accent` below to make a pale background, so it must
          // have the form #RRGGBB: #336699 becomes #3366991F, an opacity of 31/255 or about 12%. A
          // colour name or a short #369 would give an invalid colour.
          const { label, reason, accent } = IDENTITY_META[key];
          return (
            <Pressable
              key={key}
              role="button"
              aria-label={`查看${label}的推荐`}
              onPress={() => onSelect(key)}
              style={({ pressed }) => [
                styles.card,
                styles.other,
                { backgroundColor: colors.surface, borderColor: colors.outlineVariant },
                pressed && styles.pressed,
              ]}
            >
              <View style={[styles.otherSign, { backgroundColor: `${accent}1F` }]}>
                <Icon name="bookshelf" size={22} color={inkOf(accent)} />
              </View>
              <View style={styles.otherTexts}>
                <Text style={[styles.otherTitle, { color: colors.onSurface }]}>{label}</Text>
                <Text numberOfLines={2} style={[styles.small, { color: colors.onSurfaceVariant }]}>
                  {reason}
                </Text>
                <Text style={[styles.link, { color: inkOf(accent) }]}>{`查看 ${books.length} 本${typeLabel} ›`}</Text>
              </View>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

/**
 * Picked from the hook's own result, so the page can spread that result into this component, and a
 * renamed field shows up as a type error.
 */
type EmptyProps = Pick<
  ReturnType<typeof useRecommendedBooks>,
  'identity' | 'setIdentity' | 'type' | 'setType' | 'alternativeResourceKey' | 'alternativeIdentity'
>;

/**
 * The two buttons are independent. One switches the resource type and keeps the identity, the
 * other does the reverse, and each is left out if its alternative is missing. Without either, only
 * the notice remains.
 */
export function EmptyRecommendationState({
  identity,
  setIdentity,
  type,
  setType,
  alternativeResourceKey,
  alternativeIdentity,
}: EmptyProps) {
  const { colors } = useAppTheme();
  const inkOf = useInk();
  // These belong to the type that has no books. The first button uses this accent too, although
  // its text names the alternative type.
  const { label, accent } = RECOMMENDATION_RESOURCE_TYPES[type];
  // Undefined without an alternative identity, which also hides the second button. The press can
  // therefore pass `alternativeIdentity` on without another check.
  const other = alternativeIdentity && IDENTITY_META[alternativeIdentity];
  return (
    <View style={[styles.card, styles.empty, { backgroundColor: colors.surface, borderColor: colors.outlineVariant }]}>
      <Icon name="bookshelf" size={40} color={inkOf(accent)} />
      <Text style={[styles.sectionTitle, styles.centred, { color: colors.onSurface }]}>
        {`${IDENTITY_META[identity].label}暂时没有${label}推荐`}
      </Text>
      <Text style={[styles.small, styles.centred, { color: colors.onSurfaceVariant }]}>
        这个身份的推荐内容还在整理中，可以先切换资源类型，或查看其他身份的推荐列表。
      </Text>
      <View style={styles.buttons}>
        {alternativeResourceKey ? (
          <Pressable
            role="button"
            onPress={() => setType(alternativeResourceKey)}
            style={whenPressed([styles.button, { backgroundColor: `${accent}1F` }])}
          >
            <Icon name="swap-horizontal" size={18} color={inkOf(accent)} />
            <Text style={[styles.buttonText, { color: inkOf(accent) }]}>
              {`查看${RECOMMENDATION_RESOURCE_TYPES[alternativeResourceKey].label}`}
            </Text>
          </Pressable>
        ) : null}
        {other ? (
          <Pressable
            role="button"
            onPress={() => setIdentity(alternativeIdentity)}
            style={whenPressed([styles.button, styles.outlined, { borderColor: other.accent }])}
          >
            <Icon name="account-switch-outline" size={18} color={inkOf(other.accent)} />
            <Text style={[styles.buttonText, { color: inkOf(other.accent) }]}>{`看${other.label}`}</Text>
          </Pressable>
        ) : null}
      </View>
    </View>
  );
}
