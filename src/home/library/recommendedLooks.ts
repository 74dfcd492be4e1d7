/*
 * Supplies the page of recommended books with its static styles and with a hook that adapts accent
 * colours to the theme. The styles hold sizes and layout but no colours; components add those when
 * they render.
 */
import { StyleSheet } from 'react-native';
import { useAppTheme } from '@/app/theme/themes';
import { ACCENT_INKS } from '../shared/colors';

// Colours and styles of the page of recommended books.

export function useInk() {
  // The theme is read once by the hook, and the returned function isn't a hook itself, so it may
  // be called inside loops and conditions, as the tabs do.
  const { dark } = useAppTheme();
  // An accent without an entry in the table is returned unchanged, so a new accent works before it
  // has inks of its own.
  return (accent: string) => ACCENT_INKS[accent]?.[dark ? 'dark' : 'light'] ?? accent;
}

/**
 * Limits the content, not the page: with 16 of padding on each side, the page must be 1112 wide
 * before the content reaches it.
 */
export const MOST_WIDTH = 1080;

/**
 * Several values depend on each other. Tabs and buttons are pills, with a radius of half their
 * height: 36 and 18, 40 and 20, 44 and 22. The frame of the type tabs adds its padding of 4 to the
 * tab's 18 to get 22, which keeps both curves parallel. A compact identity tab starts at 40% of
 * the row, so two fit side by side and a third wraps; `flexGrow` then fills the rest. Change a
 * height or padding together with its radius.
 */
export const styles = StyleSheet.create({
  page: { flexGrow: 1, paddingHorizontal: 16, paddingTop: 16, paddingBottom: 32 },
  content: { width: '100%', maxWidth: MOST_WIDTH, alignSelf: 'center', gap: 20 },
  hero: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 16, padding: 20, borderRadius: 20 },
  // Without `flexShrink`, since Android would squeeze the title instead of wrapping the row.
  heroHead: { flexGrow: 1, flexBasis: 260, maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 14 },
  heroSign: { width: 48, height: 48, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
  heroTexts: { flex: 1, gap: 2 },
  heroTitle: { fontSize: 22, lineHeight: 30, fontWeight: '700' },
  small: { fontSize: 13, lineHeight: 20 },
  typeTabs: { flexDirection: 'row', gap: 4, padding: 4, borderRadius: 22 },
  typeTab: { height: 36, flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 16, borderRadius: 18 },
  tabText: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  identityTabs: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 8 },
  compactIdentityTabs: { width: '100%', justifyContent: 'center' },
  identityTab: { height: 40, justifyContent: 'center', paddingHorizontal: 14, borderWidth: 1, borderRadius: 20 },
  compactIdentityTab: { flexGrow: 1, flexBasis: '40%', alignItems: 'center' },
  reason: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  reasonTexts: { flex: 1, gap: 2 },
  sectionTitle: { fontSize: 18, lineHeight: 26, fontWeight: '700' },
  badge: { paddingVertical: 4, paddingHorizontal: 12, borderRadius: 14 },
  badgeText: { fontSize: 13, lineHeight: 20, fontWeight: '600' },
  loading: { paddingVertical: 64 },
  row: { flexDirection: 'row' },
  bookTitle: { marginTop: 10, fontSize: 14, lineHeight: 20, fontWeight: '600' },
  bookPlace: { marginTop: 2, fontSize: 12, lineHeight: 18 },
  card: { borderWidth: 1, borderRadius: 16, padding: 16 },
  empty: { alignItems: 'center', gap: 10, paddingVertical: 36 },
  centred: { textAlign: 'center' },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 12, marginTop: 10 },
  button: { height: 44, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 20, borderRadius: 22 },
  buttonText: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  outlined: { borderWidth: 1 },
  others: { gap: 14, marginTop: 8 },
  cards: { flexDirection: 'row', flexWrap: 'wrap', gap: 14 },
  other: { flexGrow: 1, flexBasis: 280, flexDirection: 'row', gap: 14 },
  otherSign: { width: 44, height: 44, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  otherTexts: { flex: 1, gap: 2 },
  otherTitle: { fontSize: 16, lineHeight: 24, fontWeight: '600' },
  link: { marginTop: 4, fontSize: 13, lineHeight: 20, fontWeight: '600' },
  pressed: { opacity: 0.8 },
});
