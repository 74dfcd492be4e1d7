/*
 * Builds the light and dark themes for react-native-paper and gives components typed access to
 * them. The colour tables are split into a light and a dark variant; each fills the toolkit's
 * `colors` by way of `toolkitColors` and is also kept whole under `custom`, beside the tokens.
 * `AppTheme` is derived from the light theme and checks the dark one. The hooks read whichever
 * theme the provider holds.
 */
import { configureFonts, MD3DarkTheme, MD3LightTheme, useTheme } from 'react-native-paper';
import { TEXT_FONT } from '@/platform/textFont';
import { variantOf } from './pairs';
import { roles } from './roles';
import * as screenColors from './screenColors';
import {
  borderRadius,
  brand,
  componentShadows,
  elevation,
  fontSize,
  neutral,
  semantic,
  shadows,
  shape,
  spacing,
  typography,
} from './tokens';

const fonts = configureFonts({ config: { fontFamily: TEXT_FONT } });

/**
 * The spread turns each export of `screenColors` into a key of `custom` in both themes, under its
 * export name.
 */
const colourTables = { ...screenColors, roles };
const light = variantOf(colourTables, 'light');
const dark = variantOf(colourTables, 'dark');

/** Gives our `roles` the names that react-native-paper uses. */
const toolkitColors = ({ roles }: typeof light) => ({
  primary: roles.main,
  onPrimary: roles.onMain,
  tertiary: roles.main,
  inversePrimary: roles.main,
  background: roles.page,
  onBackground: roles.text,
  surface: roles.card,
  onSurface: roles.text,
  onSurfaceVariant: roles.quiet,
  error: roles.wrong,
  success: roles.right,
  warning: roles.notice,
});

const shared = { brand, semantic, neutral };
const sizes = { typography, shape, elevation, componentShadows };

/**
 * The light theme also carries some dark colours, under `dark...` names: `darkQr` holds `wrapBg`
 * and `wrapBorder` of the dark `qr`.
 */
const contactLegacy = {
  ...light.contactLegacy,
  darkCard: pick(dark.contactLegacy.card, ['surface', 'border', 'shadow', 'copyBorder', 'copyBg']),
  darkQr: pick(dark.contactLegacy.qr, ['wrapBg', 'wrapBorder']),
  darkFaq: pick(dark.contactLegacy.faq, ['itemBg', 'itemBorder']),
  darkTip: pick(dark.contactLegacy.tip, ['bg', 'border']),
  darkHeader: pick(dark.contactLegacy.header, ['title', 'lineFrom', 'lineMid', 'lineTo']),
  darkPage: pick(dark.contactLegacy.page, ['bgFrom', 'bgMid', 'bgTo']),
};

/**
 * This has to stay a function declaration: `contactLegacy` above calls it while the module loads,
 * which works only because declarations are hoisted.
 */
function pick<Source, Key extends keyof Source>(source: Source, keys: readonly Key[]): Pick<Source, Key> {
  return Object.fromEntries(keys.map((key) => [key, source[key]])) as Pick<Source, Key>;
}

/**
 * Later spreads win. In `colors`, our roles and the literals replace the toolkit's defaults; in
 * `custom`, `contactLegacy` has to follow `light`, or the plain table would replace the extended
 * one.
 */
export const lightTheme = {
  ...MD3LightTheme,
  fonts,
  colors: {
    ...MD3LightTheme.colors,
    ...semantic,
    ...toolkitColors(light),
    primaryContainer: '#EDE9FE',
    onPrimaryContainer: '#2E1065',
    secondary: '#0F766E',
    onSecondary: '#FFFFFF',
    secondaryContainer: '#CCFBF1',
    onSecondaryContainer: '#134E4A',
    onTertiary: '#FFFFFF',
    tertiaryContainer: '#F3E8FF',
    onTertiaryContainer: '#4C1D95',
    surfaceVariant: '#F3F4F6',
    outline: '#6B7280',
    outlineVariant: '#D1D5DB',
    inverseSurface: '#1F2937',
    inverseOnSurface: '#F9FAFB',
  },
  custom: { ...shared, ...light, contactLegacy, ...sizes },
};

export type AppTheme = Omit<typeof lightTheme, 'colors' | 'custom' | 'dark'> & {
  dark: boolean;
  /**
   * Widened to `string`, since `semantic` is `as const`: otherwise the dark theme would have to
   * repeat the light values, such as '#FFFFFF' for `onSuccess`.
   */
  colors: Record<Exclude<keyof typeof lightTheme.colors, 'elevation'>, string> & {
    elevation: Record<keyof typeof elevation, string>;
  };
  /**
   * `Partial` lets the dark theme omit the `dark...` keys, so code that reads them must expect
   * `undefined`. The keys of the plain table stay required through `typeof light`.
   */
  custom: typeof shared & typeof light & typeof sizes & { contactLegacy: Partial<typeof contactLegacy> };
};

/**
 * `semantic` holds light colours, so it isn't spread into `colors` here; its dark counterparts are
 * written out below.
 */
export const darkTheme: AppTheme = {
  ...MD3DarkTheme,
  fonts,
  colors: {
    ...MD3DarkTheme.colors,
    ...toolkitColors(dark),
    primaryContainer: '#4C1D95',
    onPrimaryContainer: '#EDE9FE',
    secondary: '#5EEAD4',
    onSecondary: '#042F2E',
    secondaryContainer: '#115E59',
    onSecondaryContainer: '#CCFBF1',
    onTertiary: '#3B0764',
    tertiaryContainer: '#5B21B6',
    onTertiaryContainer: '#F3E8FF',
    onError: '#601410',
    errorContainer: '#8C1D18',
    onErrorContainer: '#FDECEC',
    surfaceVariant: '#1F2937',
    outline: '#6B7280',
    outlineVariant: '#374151',
    inverseSurface: '#E5E7EB',
    inverseOnSurface: '#111827',
    onSuccess: '#052E16',
    successContainer: '#14532D',
    onSuccessContainer: '#DCFCE7',
    onWarning: '#451A03',
    warningContainer: '#78350F',
    onWarningContainer: '#FEF3C7',
    info: '#93C5FD',
    onInfo: '#172554',
    infoContainer: '#1E3A8A',
    onInfoContainer: '#DBEAFE',
  },
  custom: { ...shared, ...dark, ...sizes },
};

export const theme = {
  light: lightTheme as AppTheme,
  dark: darkTheme,
  typography,
  spacing,
  borderRadius,
  shape,
  fontSize,
  shadows,
  elevation,
  componentShadows,
};

/** The type has every colour, so that a misspelt name doesn't compile. */
export const useAppTheme = () => useTheme<AppTheme>();

/**
 * Needs a provider with one of the themes above: the toolkit's own default has no `custom`, and
 * reading `roles` from it would throw.
 */
export const useRoles = () => useAppTheme().custom.roles;
