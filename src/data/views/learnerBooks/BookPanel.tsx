/*
 * Draws the dialog that shows a learner's book: a header with title and buttons, the scrolling
 * entries, and an optional button to start at the bottom. The caller supplies the entries, how to
 * draw one, and the state of the menu; the panel itself keeps none. Colours and the header's icon
 * follow from the kind of book.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactElement, ReactNode } from 'react';
import { FlatList, Pressable, StyleSheet, View } from 'react-native';
import { DialogCard } from '@/app/components/DialogCard';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useWindow } from '@/app/screen/useWindow';
import { shape } from '@/app/theme/tokens';
import { BookMenu, type MenuEntry } from './BookMenu';
import { type BookKind, useBookLook } from './looks';

type BookPanelProps<Item> = {
  kind: BookKind;
  title: string;
  /** Shown instead of the title, to rename the book. */
  titleField?: ReactNode;
  subtitle: string;
  /**
   * Whether the menu is open is the caller's state: the header button only calls onOpen or
   * onClose, depending on isOpen. Without this object the button is missing too.
   */
  menu?: { entries: readonly MenuEntry[]; isOpen: boolean; onOpen: () => void; onClose: () => void };
  items: readonly Item[];
  renderItem: (item: Item) => ReactElement;
  /**
   * Takes the list's place when there are no items. If it's left out, an empty list is drawn
   * instead.
   */
  empty?: ReactElement;
  start?: { label: string; icon?: IconName; onPress: () => void };
  onClose: () => void;
};

/**
 * Items need no id, and ids may repeat, because each key joins the id with the position: id 7 at
 * positions 0 and 3 gives "7-0" and "7-3", and an item without an id at position 2 gives
 * "undefined-2". Removing an entry therefore changes the keys of those after it, whose rows are
 * mounted anew and lose any state of their own.
 */
export function BookPanel<Item extends { id?: unknown }>({
  kind,
  title,
  titleField,
  subtitle,
  menu,
  items,
  renderItem,
  empty,
  start,
  onClose,
}: BookPanelProps<Item>) {
  const { icon, panel } = useBookLook(kind);
  // The panel may take 55% of the height, but its limit is never under LEAST_HEIGHT: a window of
  // 800 allows 440, one of 500 allows 290 instead of 275. The constant stands further down, which
  // works because it is read only on rendering, after the module has loaded.
  const { height } = useWindow();
  // The menu comes last inside the card, so it and its veil lie over the header and the entries.
  return (
    <DialogCard
      veil={panel.overlay}
      onVeilPress={onClose}
      style={[
        styles.panel,
        { backgroundColor: panel.panelBg, maxHeight: Math.max(Math.round(height * 0.55), LEAST_HEIGHT) },
      ]}
    >
      <LinearGradient
        colors={[panel.headerFrom, panel.headerTo]}
        style={[styles.header, { borderColor: panel.headerBorder }]}
      >
        <View style={[styles.sign, { backgroundColor: panel.headerIconBg }]}>
          <Icon name={icon} size={24} color={panel.accent} />
        </View>
        <View style={styles.titles}>
          {titleField ?? (
            <Label role="heading" numberOfLines={1} style={[styles.title, { color: panel.title }]}>
              {title}
            </Label>
          )}
          <Label style={[styles.subtitle, { color: panel.subtitle }]}>{subtitle}</Label>
        </View>
        {menu ? (
          <HeaderButton
            label="更多操作"
            icon="dots-vertical"
            color={panel.title}
            isExpanded={menu.isOpen}
            onPress={menu.isOpen ? menu.onClose : menu.onOpen}
          />
        ) : null}
        <HeaderButton label="关闭" icon="close" color={panel.title} onPress={onClose} />
      </LinearGradient>
      {items.length || !empty ? (
        <FlatList
          keyboardShouldPersistTaps="handled"
          data={items}
          keyExtractor={({ id }, position) => `${id}-${position}`}
          renderItem={({ item }) => renderItem(item)}
          initialNumToRender={8}
          windowSize={7}
          style={styles.list}
          contentContainerStyle={styles.items}
        />
      ) : (
        empty
      )}
      {start ? (
        <Pressable role="button" onPress={start.onPress} style={whenPressed(styles.footer)}>
          <LinearGradient
            colors={[panel.reviewFrom, panel.reviewTo]}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 0 }}
            style={styles.start}
          >
            {start.icon ? <Icon name={start.icon} size={22} color={panel.onPrimary} /> : null}
            <Label style={[styles.startText, { color: panel.onPrimary }]}>{start.label}</Label>
          </LinearGradient>
        </Pressable>
      ) : null}
      {menu?.isOpen ? <BookMenu entries={menu.entries} onClose={menu.onClose} /> : null}
    </DialogCard>
  );
}

/** Enough for the header, the footer and one word. */
const LEAST_HEIGHT = 290;

/**
 * isExpanded is passed for the menu button only. For the close button it stays undefined, so no
 * expanded state is announced there.
 */
type HeaderButtonProps = { label: string; icon: IconName; color: string; onPress: () => void; isExpanded?: boolean };

/**
 * The button shows an icon without text, so label is what a screen reader has to go by.
 */
const HeaderButton = ({ label, icon, color, onPress, isExpanded }: HeaderButtonProps) => (
  <Pressable
    role="button"
    aria-label={label}
    aria-expanded={isExpanded}
    onPress={onPress}
    style={whenPressed(styles.headerButton)}
  >
    <Icon name={icon} size={24} color={color} />
  </Pressable>
);

/**
 * The list takes no more room than its entries and is the part that shrinks, so a short book gives
 * a low panel, while a long one scrolls between header and footer. The header's right padding of 8
 * and the close button's width of 40 add up to 48, the right offset in BookMenu; change them
 * together to keep the menu beside that button.
 */
const styles = StyleSheet.create({
  panel: { maxWidth: 500, borderRadius: 20 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: 16,
    paddingLeft: 16,
    paddingRight: 8,
    borderBottomWidth: 1,
  },
  sign: { width: 44, height: 44, borderRadius: 22, alignItems: 'center', justifyContent: 'center' },
  titles: { flex: 1, marginLeft: 12, marginRight: 4, gap: 2 },
  title: { fontSize: 18, lineHeight: 26, fontWeight: '700' },
  subtitle: { fontSize: 12, lineHeight: 18 },
  headerButton: { width: 40, height: 44, alignItems: 'center', justifyContent: 'center' },
  list: { flexGrow: 0, flexShrink: 1 },
  items: { paddingHorizontal: 16, paddingTop: 16, paddingBottom: 20, gap: 10 },
  footer: { paddingHorizontal: 16, paddingVertical: 14 },
  start: {
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderRadius: shape.button,
  },
  startText: { fontSize: 16, lineHeight: 22, fontWeight: '700' },
});
