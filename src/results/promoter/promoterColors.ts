/*
 * Picks one of two complete palettes by the theme's `dark` flag and maps status words to colour
 * tones. Both palettes are module constants, so the hook hands back the same object for as long as
 * the theme stays the same.
 */
import { useAppTheme } from '@/app/theme/themes';

const LIGHT = {
  pageBg: '#FBF8F1',
  panelBg: '#FFFFFF',
  segmentBg: '#F6F0E2',
  inputBg: '#FDFBF6',
  border: '#EADFC8',
  title: '#2B2111',
  text: '#4A3D26',
  muted: '#766A54',
  primary: '#8A5A0B',
  accent: '#8A5A0B',
  accentSoft: '#FBEFD3',
  withdrawCtaBg: '#FFD34D',
  withdrawCtaBgPressed: '#F5C22E',
  withdrawCtaBorder: '#E3B023',
  withdrawCtaText: '#3A2A05',
  buttonBg: '#5B4420',
  avatarBg: '#8A5A0B',
  green: '#15703A',
  greenBg: '#E3F6EA',
  amber: '#92500A',
  amberBg: '#FDF0D5',
  blue: '#1D56B8',
  blueBg: '#E6EFFD',
  violet: '#6336C4',
  violetBg: '#EFE9FD',
  gray: '#545B66',
  grayBg: '#EEF0F3',
  danger: '#B42318',
  dangerBg: '#FDE9E7',
};

/**
 * Derived from `LIGHT`, so a colour added there but forgotten in `DARK` fails to compile.
 */
export type PromoterColors = typeof LIGHT;

const DARK: PromoterColors = {
  pageBg: '#14110B',
  panelBg: '#1E1A12',
  segmentBg: '#2A2418',
  inputBg: '#17140D',
  border: '#3B3322',
  title: '#F7EFDD',
  text: '#DDD2BB',
  muted: '#A99D85',
  primary: '#94661A',
  accent: '#F2C66D',
  accentSoft: '#3A2E14',
  withdrawCtaBg: '#F2C23A',
  withdrawCtaBgPressed: '#DDAF2B',
  withdrawCtaBorder: '#B98F1D',
  withdrawCtaText: '#2A1E03',
  buttonBg: '#5B4A28',
  avatarBg: '#94661A',
  green: '#7BDDA0',
  greenBg: '#16321F',
  amber: '#F6BE6A',
  amberBg: '#3A2810',
  blue: '#9CC2FB',
  blueBg: '#172A4A',
  violet: '#C7B2FB',
  violetBg: '#2B2048',
  gray: '#B9C0CA',
  grayBg: '#2A2D33',
  danger: '#F7A29A',
  dangerBg: '#431B17',
};

/** The page has a look of its own: warm, with gold. */
const buildColors = (isDark: boolean): PromoterColors => (isDark ? DARK : LIGHT);

/**
 * Reads the theme through another hook, so it may only be called where React allows hooks.
 */
export const usePromoterColors = (): PromoterColors => buildColors(useAppTheme().dark);

/**
 * Both palettes hold two entries for each tone: the name itself and the name with `Bg`.
 */
export type Tone = 'green' | 'amber' | 'blue' | 'violet' | 'gray' | 'danger';

const STATUS_TONES: Readonly<Record<string, Tone>> = {
  可提现: 'green',
  已结算: 'gray',
  已提现: 'gray',
  结算中: 'amber',
  提现中: 'amber',
};

/**
 * A word outside the table, such as 已驳回, gives undefined and falls back to `danger`.
 */
export const statusTone = (status: string): Tone => STATUS_TONES[status] ?? 'danger';
