/*
 * Draws the upper part of the recommended books page: a gradient head with two rows of tabs, and a
 * section heading that gives the reason for the recommendation. No choice is kept here. The caller
 * passes the chosen identity and resource type down, a pressed tab hands its key back through the
 * setters, and the new value returns as `activeKey` at the next render. Labels, icons and accents
 * are looked up by those keys in the shared recommendation tables, so both rows follow the order
 * of their key lists.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, Text, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { whenPressed } from '@/app/components/whenPressed';
import { routeTable } from '@/app/routeTable';
import { useWindow } from '@/app/screen/useWindow';
import { ON_MAIN } from '@/app/theme/roles';
import { useAppTheme } from '@/app/theme/themes';
import type { Identity } from '@/data/learner/learner';
import {
  IDENTITY_KEYS,
  IDENTITY_META,
  RECOMMENDATION_RESOURCE_TYPES,
  type RecommendationResourceType,
  RESOURCE_TYPE_KEYS,
} from '../shared/recommendations';
import { RECOMMENDED_SIGN, useLibraryColors } from './colors';
import { styles, useInk } from './recommendedLooks';

/**
 * Compared with `<`, so a window exactly 560 wide still gets the normal layout and 559 gets the
 * compact one.
 */
const COMPACT_WIDTH = 560;

type HeroProps = {
  identity: Identity;
  setIdentity: (identity: Identity) => void;
  type: RecommendationResourceType;
  setType: (type: RecommendationResourceType) => void;
  /** Number of recommended books; null while they load. */
  count: number | null;
};

/** The page's head, with tabs for the kind of books and the kind of learner. */
export function Hero({ identity, setIdentity, type, setType, count }: HeroProps) {
  const { colors, custom } = useAppTheme();
  // Read from the window at render and passed on to the identity tabs, the one row whose layout
  // depends on it.
  const isCompact = useWindow().width < COMPACT_WIDTH;
  const { gradient } = custom.homeLegacy.tips;
  // Only the label is needed here; the tabs below look up the icon and accent themselves. In the
  // line under the title, a null `count` leaves out the number, while 0 is still written as " 0
  // 本".
  const { label: typeLabel } = RECOMMENDATION_RESOURCE_TYPES[type];
  return (
    <LinearGradient colors={gradient} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={styles.hero}>
      <View style={styles.heroHead}>
        <LinearGradient colors={RECOMMENDED_SIGN} style={styles.heroSign}>
          <Icon name="book-open-page-variant" size={24} color={ON_MAIN} />
        </LinearGradient>
        <View style={styles.heroTexts}>
          <Text role="heading" style={[styles.heroTitle, { color: colors.onSurface }]}>
            {routeTable.RecommendedBooks.title}
          </Text>
          <Text style={[styles.small, { color: colors.onSurfaceVariant }]}>
            {`当前身份：${IDENTITY_META[identity].label} · 推荐${typeLabel}${count === null ? '' : ` ${count} 本`}`}
          </Text>
        </View>
      </View>
      <ResourceTypeTabs activeKey={type} onChange={setType} />
      <IdentityTabs activeKey={identity} onChange={setIdentity} isCompact={isCompact} />
    </LinearGradient>
  );
}

/**
 * Both rows are controlled: they show `activeKey` and report presses, but remember nothing. `Key`
 * ties the reported value to the type of the shown one, so a setter for identities can't be given
 * to the resource types.
 */
type TabsProps<Key> = { activeKey: Key; onChange: (key: Key) => void };

/**
 * Pressing the tab that is already active calls `onChange` again with the same key, so the setter
 * must tolerate a repeated value.
 */
function ResourceTypeTabs({ activeKey, onChange }: TabsProps<RecommendationResourceType>) {
  const { colors } = useAppTheme();
  const look = useLibraryColors().recommended;
  const inkOf = useInk();
  return (
    <View role="tablist" aria-label="资源类型" style={[styles.typeTabs, { backgroundColor: look.types }]}>
      {RESOURCE_TYPE_KEYS.map((key) => {
        const { label, icon, accent } = RECOMMENDATION_RESOURCE_TYPES[key];
        const isActive = key === activeKey;
        // One colour serves both icon and label. The accent goes through `inkOf`, which may swap
        // it for a variant suited to the current theme.
        const color = isActive ? inkOf(accent) : colors.onSurfaceVariant;
        return (
          <Pressable
            key={key}
            role="tab"
            aria-label={label}
            aria-selected={isActive}
            onPress={() => onChange(key)}
            style={whenPressed([styles.typeTab, isActive && { backgroundColor: look.chosenType }])}
          >
            <Icon name={icon} size={18} color={color} />
            <Text style={[styles.tabText, { color }]}>{label}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * Long labels stay on one line: the 14 point text may shrink to 0.82 of its size, about 11.5,
 * before it is cut off. Each tab has a border whether it is active or not, so choosing one changes
 * colours and never moves its neighbours.
 */
function IdentityTabs({ activeKey, onChange, isCompact }: TabsProps<Identity> & { isCompact: boolean }) {
  const { colors } = useAppTheme();
  const look = useLibraryColors().recommended;
  const inkOf = useInk();
  return (
    <View role="tablist" aria-label="身份" style={[styles.identityTabs, isCompact && styles.compactIdentityTabs]}>
      {IDENTITY_KEYS.map((key) => {
        const { label, accent } = IDENTITY_META[key];
        const isActive = key === activeKey;
        return (
          <Pressable
            key={key}
            role="tab"
            aria-label={label}
            aria-selected={isActive}
            onPress={() => onChange(key)}
            style={whenPressed([
              styles.identityTab,
              isCompact && styles.compactIdentityTab,
              { backgroundColor: colors.surface, borderColor: isActive ? accent : look.identityEdge },
            ])}
          >
            <Text
              numberOfLines={1}
              adjustsFontSizeToFit
              minimumFontScale={0.82}
              style={[styles.tabText, { color: isActive ? inkOf(accent) : colors.onSurfaceVariant }]}
            >
              {label}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

type ReasonProps = { identity: Identity; typeLabel: string; accent: string; count: number | null };

/**
 * The badge's ground is made by appending `1F` to `accent`, which therefore has to be a six-digit
 * hex colour: "#7C5CFC" becomes "#7C5CFC1F", an opacity of 31/255 or about 12%. A named or
 * `rgba()` colour would give an invalid string. The badge is absent while `count` is null, but
 * appears for 0.
 */
export function Reason({ identity, typeLabel, accent, count }: ReasonProps) {
  const { colors } = useAppTheme();
  const inkOf = useInk();
  const { label, reason } = IDENTITY_META[identity];
  return (
    <View style={styles.reason}>
      <View style={styles.reasonTexts}>
        <Text role="heading" aria-level={2} style={[styles.sectionTitle, { color: colors.onSurface }]}>
          {`${typeLabel} · ${label}`}
        </Text>
        <Text style={[styles.small, { color: colors.onSurfaceVariant }]}>{reason}</Text>
      </View>
      {count === null ? null : (
        <View style={[styles.badge, { backgroundColor: `${accent}1F` }]}>
          <Text style={[styles.badgeText, { color: inkOf(accent) }]}>{`${count} 本推荐`}</Text>
        </View>
      )}
    </View>
  );
}
