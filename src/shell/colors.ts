/*
 * Supplies the shell's colours. The constants hold in both themes, while `useShellColors` gives
 * the components the values that depend on the theme, each pair naming the light colour first and
 * the dark one second.
 */
import { pair } from '@/app/theme/pairs';
import { roles } from '@/app/theme/roles';
import { themedColors } from '@/app/theme/themedColors';

/**
 * Two gradient stops each. `as const` keeps them as fixed tuples, since `LinearGradient`'s type
 * wants at least two colours and rejects a plain `string[]`.
 */
export const ACTIVE_ENTRY = { sidebar: ['#7A5AF8', '#6C57F0'], bottomBar: ['#8E72FF', '#7C5CFC'] } as const;
/** The background of the letter that replaces a missing profile picture, in the selected menu entry. */
export const ACTIVE_AVATAR = 'rgba(255, 255, 255, 0.24)';

export const HEADER_SIGN = '#9596B0';
export const TITLE_MARK = '#7C5CFC';

export const useShellColors = themedColors({
  edge: pair('#ECE9F7', '#374151'),
  sidebar: { entry: pair('#1D1B20', '#9CA3AF'), touched: pair('#F5F3FF', '#1F2937') },
  bottomBar: {
    ground: roles.card,
    entry: pair('#1D1B20', '#D1D5DB'),
    edge: pair('#FFFFFF', '#1F2937'),
  },
  header: {
    touched: pair('#EDE9FE', '#1F2937'),
    pillEdge: pair('#D9CEFF', '#4C3D8F'),
    pillLabel: pair('#4C3A99', '#EDE9FE'),
  },
  shelfTabs: {
    ground: pair('#F1EDFD', '#161F2F'),
    chosen: pair('#E1D7FF', roles.main.dark),
    onChosen: pair('#5B21B6', '#FFFFFF'),
    label: pair('#625D78', '#A89FBC'),
  },
  signInTabs: { ground: pair('#E9E5F5', '#1F2937'), chosen: pair('#1F2937', '#4B5563') },
});
