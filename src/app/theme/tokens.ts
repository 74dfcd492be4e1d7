// Shared by both themes. Sizes are density-independent pixels.
import { roles } from './roles';

export const typography = {
  displayLarge: 32,
  displayMedium: 28,
  displaySmall: 24,
  headlineLarge: 22,
  headlineMedium: 20,
  headlineSmall: 18,
  titleLarge: 16,
  titleMedium: 15,
  titleSmall: 14,
  bodyLarge: 16,
  bodyMedium: 14,
  bodySmall: 12,
  labelLarge: 14,
  labelMedium: 12,
  labelSmall: 11,
} as const;

export const spacing = { xs: 4, sm: 8, md: 16, lg: 24, xl: 32, xxl: 48 } as const;

/**
 * 9999 is more than half the side of anything on a screen, so `full` and `round` give half-circle
 * ends.
 */
export const borderRadius = { xs: 4, sm: 8, md: 12, lg: 16, xl: 24, full: 9999, round: 9999 } as const;

/**
 * Names radii by component. A changed step moves all that use it: `borderRadius.md` sets both
 * buttons and inputs.
 */
export const shape = {
  chip: borderRadius.sm,
  button: borderRadius.md,
  input: borderRadius.md,
  card: borderRadius.lg,
  modal: borderRadius.xl,
  fab: borderRadius.full,
  avatar: borderRadius.full,
} as const;

/**
 * Except for `xs`, each size is taken from `typography`, so a change there also shows here.
 */
export const fontSize = {
  xs: 10,
  sm: typography.bodySmall,
  md: typography.bodyMedium,
  lg: typography.bodyLarge,
  xl: typography.headlineSmall,
  xxl: typography.displaySmall,
  xxxl: typography.displayLarge,
} as const;

/**
 * iOS draws the `shadow...` values, Android reads `elevation`. The blur radius serves as both:
 * `shadow(2, 0.2, 3)` has an offset of 2, a radius of 3 and elevation 3.
 */
const shadow = (height: number, shadowOpacity: number, shadowRadius: number) => ({
  shadowColor: '#000',
  shadowOffset: { width: 0, height },
  shadowOpacity,
  shadowRadius,
  elevation: shadowRadius,
});

export const shadows = { sm: shadow(1, 0.18, 1), md: shadow(2, 0.2, 3), lg: shadow(4, 0.25, 5) };

/**
 * `AppTheme` also uses these keys, as the names of the colours in `colors.elevation`.
 */
export const elevation = { level0: 0, level1: 1, level2: 2, level3: 3, level4: 4, level5: 5 } as const;

/**
 * These are the same objects as in `shadows`, not copies: changing `dropdown` in place would also
 * change `modal`.
 */
export const componentShadows = { card: shadows.sm, dropdown: shadows.md, modal: shadows.md, fab: shadows.lg };

/**
 * Both themes get these same values in `custom`, so even in the dark theme `brand.primary` is the
 * light variant of `roles.main`.
 */
export const brand = {
  primary: roles.main.light,
  primaryLight: '#EDE9FE',
  primaryDark: '#4C1D95',
  secondary: '#0F766E',
  secondaryLight: '#CCFBF1',
  secondaryDark: '#115E59',
  tertiary: roles.main.light,
  tertiaryLight: '#F3E8FF',
  tertiaryDark: '#5B21B6',
  accent: '#FF5722',
} as const;

/**
 * Light values only. The light theme spreads them into `colors`, from which `AppTheme` takes its
 * keys, so a name added here must also get a colour in `darkTheme` before that compiles.
 */
export const semantic = {
  success: roles.right.light,
  onSuccess: '#FFFFFF',
  successContainer: '#DCFCE7',
  onSuccessContainer: '#14532D',
  warning: roles.notice.light,
  onWarning: '#FFFFFF',
  warningContainer: '#FEF3C7',
  onWarningContainer: '#78350F',
  error: roles.wrong.light,
  onError: '#FFFFFF',
  errorContainer: '#FDECEC',
  onErrorContainer: '#601410',
  info: '#1D4ED8',
  onInfo: '#FFFFFF',
  infoContainer: '#DBEAFE',
  onInfoContainer: '#1E3A8A',
} as const;

export const neutral = {
  white: '#FFFFFF',
  black: '#000000',
  gray50: '#FAFAFA',
  gray100: '#F5F5F5',
  gray200: '#EEEEEE',
  gray300: '#E0E0E0',
  gray400: '#BDBDBD',
  gray500: '#9E9E9E',
  gray600: '#757575',
  gray700: '#616161',
  gray800: '#424242',
  gray900: '#212121',
} as const;
