/*
 * Draws the toolbar above the mistake list: two menus for sorting and for the number of mistakes,
 * a search field, and buttons to edit and practise. The filter itself belongs to the parent; the
 * controls here send partial changes through onChange and show what comes back. Only the open menu
 * and the highlighted chip are kept as local state. The menus lie over a large invisible area that
 * closes them when pressed.
 */
import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { Pressable, StyleSheet, TextInput, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useBackLayer } from '@/app/screen/useBackLayer';
import { isMobileWidth } from '@/app/screen/screen';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme, useRoles } from '@/app/theme/themes';
import { digitsOf } from '@/app/values/values';
import { Chip, SearchField } from '../list/listControls';
import { getOrderText } from '../list/listRules';
import { COUNT_FILTER_OPTIONS, countFilterLabel, type MistakeFilter, PRIMARY_SORT_FIELDS } from './mistakeList';

type Props = {
  /**
   * The current filter, not a deferred one, so that labels and number fields follow input at once.
   */
  filter: MistakeFilter;
  /**
   * Gets only the changed fields; the receiver has to merge them into the rest of the filter.
   */
  onChange: (change: Partial<MistakeFilter>) => void;
  /**
   * A new value mounts the search field afresh and so empties its text.
   */
  searchKey: number;
  isEditing: boolean;
  /**
   * Counts mistakes before filtering: if the filter hides all rows, edit and practice stay
   * enabled.
   */
  hasAnyMistakes: boolean;
  onOpenEditor: () => void;
  onStartReview: () => void;
};

type Menu = 'date' | 'count';

/**
 * The two remaining callbacks are gathered in "on".
 */
export function FilterToolbar({ filter, onChange, searchKey, isEditing, hasAnyMistakes, ...on }: Props) {
  const { width } = useWindow();
  // A single value for both menus, so they can't be open at the same time.
  const [openMenu, setOpenMenu] = useState<Menu | null>(null);
  // Unlike openMenu, this stays set after closing, so the chip pressed last remains filled.
  const [activeTab, setActiveTab] = useState<Menu>('date');
  // Closes an open menu when the learner goes to another page.
  if (!useIsFocused() && openMenu) setOpenMenu(null);
  useBackLayer(openMenu !== null, () => setOpenMenu(null));

  // Pressing the open menu's chip closes it; pressing the other chip switches directly. With
  // "date" open, a press on "count" opens "count" and a second press closes it.
  const press = (menu: Menu) => {
    setActiveTab(menu);
    setOpenMenu(openMenu === menu ? null : menu);
  };
  const arrow = (menu: Menu) => (openMenu === menu ? 'chevron-up' : 'chevron-down');
  // The veil comes first, so the chips, search and buttons after it stay above it and can still be
  // pressed while a menu is open. Below a width of 430 the search field collapses and the edit
  // button is bare, to save room.
  return (
    <View style={[styles.bar, { marginTop: isMobileWidth(width) ? 12 : 24 }]}>
      {openMenu && <Pressable aria-hidden style={styles.veil} onPress={() => setOpenMenu(null)} />}
      <View style={styles.group}>
        <Chip
          label={PRIMARY_SORT_FIELDS.find(({ value }) => value === filter.primarySortField)?.label ?? ''}
          endIcon={arrow('date')}
          isFilled={activeTab === 'date'}
          expanded={openMenu === 'date'}
          onPress={() => press('date')}
        />
        {openMenu === 'date' && <SortMenu filter={filter} onChange={onChange} />}
      </View>
      <View style={styles.group}>
        <Chip
          label={countFilterLabel(filter)}
          endIcon={arrow('count')}
          isFilled={activeTab === 'count'}
          expanded={openMenu === 'count'}
          onPress={() => press('count')}
        />
        {openMenu === 'count' && <CountMenu filter={filter} onChange={onChange} onClose={() => setOpenMenu(null)} />}
      </View>
      <View style={styles.rest}>
        <SearchField
          key={searchKey}
          width={width < 430 ? 128 : isMobileWidth(width) ? 158 : 220}
          isCollapsible={width < 430}
          onChangeText={(searchQuery) => onChange({ searchQuery })}
        />
        <Chip
          icon={isEditing ? 'close' : 'pencil'}
          label={isEditing ? '取消' : '编辑'}
          isBare={width < 430}
          disabled={!hasAnyMistakes}
          onPress={() => {
            // The edit button lies above the veil, so a press on it doesn't reach the veil and has
            // to close the menu here.
            setOpenMenu(null);
            on.onOpenEditor();
          }}
        />
        <Chip icon="play" label="开始练习" isFilled disabled={!hasAnyMistakes} onPress={on.onStartReview} />
      </View>
    </View>
  );
}

type MenuProps = Pick<Props, 'filter' | 'onChange'>;

/**
 * Doesn't close after a choice, so the learner can press again to reverse the order.
 */
function SortMenu({ filter, onChange }: MenuProps) {
  const { primarySortField, primarySortOrder } = filter;
  return (
    <MenuCard>
      <View role="menu">
        {PRIMARY_SORT_FIELDS.map(({ value, label }) => {
          const isActive = value === primarySortField;
          // The stored order belongs to the active field; the other entry shows the descending
          // order that a press on it would set.
          const order = isActive ? primarySortOrder : 'desc';
          // With date descending, a press on date gives date ascending, while a press on count
          // gives count descending. Only the active entry uses the flipped value.
          const flipped = primarySortOrder === 'asc' ? 'desc' : 'asc';
          return (
            <MenuEntry
              key={value}
              label={`${label}${getOrderText(order)}`}
              endIcon={order === 'asc' ? 'arrow-up' : 'arrow-down'}
              isActive={isActive}
              onPress={() => onChange({ primarySortField: value, primarySortOrder: isActive ? flipped : 'desc' })}
            />
          );
        })}
      </View>
    </MenuCard>
  );
}

/**
 * Limits each custom bound to 9999.
 */
const MOST_DIGITS = 4;

/** In narrower windows the menu only fits if it's aligned to its button's right end. */
const MENU_ROOM = 360;

/**
 * The fixed choices apply and close at once; the custom range closes only with its confirm button.
 */
function CountMenu({ filter, onChange, onClose }: MenuProps & { onClose: () => void }) {
  const { colors, custom } = useAppTheme();
  const { width } = useWindow();
  // Sets the kind of filter and leaves the custom numbers alone, so they're still there when the
  // learner returns to them.
  const choose = (countFilter: MistakeFilter['countFilter']) => {
    onChange({ countFilter });
    onClose();
  };
  // Typing is stored in the filter right away, but affects the rows only while the custom filter
  // is active. Before that, the confirm button is what switches to it. Longer input is cut, so
  // "12345" ends as "1234".
  const field = (name: 'customMinCount' | 'customMaxCount', label: string) => (
    <TextInput
      aria-label={label}
      inputMode="numeric"
      allowFontScaling={false}
      value={filter[name]}
      onChangeText={(text) => onChange({ [name]: digitsOf(text).slice(0, MOST_DIGITS) })}
      style={[styles.number, { color: colors.onSurface, borderColor: colors.outline }]}
    />
  );
  // The slice drops the last option, "custom", which has its own fields below. This relies on its
  // place at the end of COUNT_FILTER_OPTIONS.
  return (
    <MenuCard isAtEnd={width < MENU_ROOM}>
      <View role="menu">
        {COUNT_FILTER_OPTIONS.slice(0, -1).map(({ value, label }) => (
          <MenuEntry key={value} label={label} isActive={filter.countFilter === value} onPress={() => choose(value)} />
        ))}
      </View>
      <View style={styles.custom}>
        <Label style={{ color: filter.countFilter === 'custom' ? custom.roles.mainText : colors.onSurfaceVariant }}>
          自定义错误次数
        </Label>
        <View style={styles.range}>
          {field('customMinCount', '最少次数')}
          <Label style={{ color: colors.onSurfaceVariant }}>-</Label>
          {field('customMaxCount', '最多次数')}
          <Chip label="确定" onPress={() => choose('custom')} />
        </View>
      </View>
    </MenuCard>
  );
}

/**
 * Anchored to one side of its chip's group: to the left by default, to the right with isAtEnd.
 */
function MenuCard({ isAtEnd, children }: { isAtEnd?: boolean; children: React.ReactNode }) {
  const { colors } = useAppTheme();
  const look = { backgroundColor: colors.surface, borderColor: colors.outlineVariant };
  return <View style={[styles.menu, isAtEnd ? { right: 0 } : { left: 0 }, look]}>{children}</View>;
}

/**
 * The count menu leaves out endIcon, as its entries have no direction.
 */
type EntryProps = { label: string; endIcon?: 'arrow-up' | 'arrow-down'; isActive: boolean; onPress: () => void };

/**
 * Text and icon share one colour; the active entry is also bold, so it doesn't stand out by colour
 * alone.
 */
function MenuEntry({ label, endIcon, isActive, onPress }: EntryProps) {
  const { mainText, text } = useRoles();
  const ink = isActive ? mainText : text;
  return (
    <Pressable role="menuitem" aria-label={label} onPress={onPress} style={whenPressed(styles.entry)}>
      <Label style={[styles.entryText, { color: ink }, isActive && styles.active]}>{label}</Label>
      {endIcon && <Icon name={endIcon} size={16} color={ink} />}
    </Pressable>
  );
}

/**
 * The bar's zIndex lifts open menus over the list that follows. The veil's negative offsets
 * stretch it far beyond the bar, so presses elsewhere on the page close the menu. Each group's
 * zIndex keeps its chip and menu above the veil, and the menu's top of 44 places it below the
 * chip.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, marginBottom: 14, zIndex: 10 },
  veil: { position: 'absolute', top: -2000, bottom: -4000, left: -2000, right: -2000 },
  group: { zIndex: 1 },
  rest: { flexGrow: 1, maxWidth: '100%', flexDirection: 'row', justifyContent: 'flex-end', gap: 10 },
  menu: {
    position: 'absolute',
    top: 44,
    minWidth: 224, // wide enough for two number fields and their button
    paddingVertical: 6,
    borderWidth: 1,
    borderRadius: 14,
    boxShadow: '0 8px 24px rgba(15, 23, 42, 0.16)',
  },
  entry: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 16 },
  entryText: { fontSize: 14, lineHeight: 20 },
  active: { fontWeight: '700' },
  custom: { gap: 8, paddingHorizontal: 16, paddingVertical: 8 },
  range: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  number: { width: 48, height: 36, borderWidth: 1, borderRadius: 8, textAlign: 'center', fontSize: 16 },
});
