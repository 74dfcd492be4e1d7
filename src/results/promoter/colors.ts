/*
 * Holds the promoter page's colours in two forms: a themed palette read through a hook, and a
 * fixed set for one card that can be used outside components. In the palette each `pair` gives the
 * light value first and the dark one second.
 */
import { pair } from '@/app/theme/pairs';
import { themedColors } from '@/app/theme/themedColors';

/**
 * A tone is looked up by name, as `green` for ink and `greenBg` for the ground, so those keys must
 * stay in twos. `primary` is a ground beneath `ON_MAIN` text while `accent` is itself an ink,
 * which is why they agree in light but part in dark.
 */
export const usePromoterColors = themedColors({
  pageBg: pair('#FBF8F1', '#14110B'),
  panelBg: pair('#FFFFFF', '#1E1A12'),
  segmentBg: pair('#F6F0E2', '#2A2418'),
  inputBg: pair('#FDFBF6', '#17140D'),
  border: pair('#EADFC8', '#3B3322'),
  title: pair('#2B2111', '#F7EFDD'),
  text: pair('#4A3D26', '#DDD2BB'),
  muted: pair('#766A54', '#A99D85'),
  primary: pair('#8A5A0B', '#94661A'),
  accent: pair('#8A5A0B', '#F2C66D'),
  accentSoft: pair('#FBEFD3', '#3A2E14'),
  withdrawCtaBg: pair('#FFD34D', '#F2C23A'),
  withdrawCtaBgPressed: pair('#F5C22E', '#DDAF2B'),
  withdrawCtaBorder: pair('#E3B023', '#B98F1D'),
  withdrawCtaText: pair('#3A2A05', '#2A1E03'),
  buttonBg: pair('#5B4420', '#5B4A28'),
  avatarBg: pair('#8A5A0B', '#94661A'),
  green: pair('#15703A', '#7BDDA0'),
  greenBg: pair('#E3F6EA', '#16321F'),
  amber: pair('#92500A', '#F6BE6A'),
  amberBg: pair('#FDF0D5', '#3A2810'),
  blue: pair('#1D56B8', '#9CC2FB'),
  blueBg: pair('#E6EFFD', '#172A4A'),
  violet: pair('#6336C4', '#C7B2FB'),
  violetBg: pair('#EFE9FD', '#2B2048'),
  gray: pair('#545B66', '#B9C0CA'),
  grayBg: pair('#EEF0F3', '#2A2D33'),
  danger: pair('#B42318', '#F7A29A'),
  dangerBg: pair('#FDE9E7', '#431B17'),
});

/** This card is dark in both themes. */
export const TALENT_CARD = {
  veil: 'rgba(0, 0, 0, 0.54)',
  ground: '#0B1B3F',
  sky: ['#0B1B3F', '#312E81'],
  topGlow: '#A78BFA',
  bottomGlow: '#38BDF8',
  sign: ['#8B5CF6', '#3B82F6'],
  badge: '#FDE68A',
  badgeGround: 'rgba(253, 230, 138, 0.16)',
  closeGround: 'rgba(255, 255, 255, 0.14)',
  text: '#D5DCF5',
  figureGround: 'rgba(255, 255, 255, 0.1)',
} as const;
