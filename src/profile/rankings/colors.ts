import { pair } from '@/app/theme/pairs';
import { roles } from '@/app/theme/roles';
import { themedColors } from '@/app/theme/themedColors';

export const ACTIVE_TAB = ['#8B5CF6', '#6D28D9'] as const;
export const ROW_SHADOW = roles.main.light;
export const TROPHY = '#8B5CF6';

export const useRankColors = themedColors({
  ground: { top: pair('#F8F5FF', '#0B1220'), middle: pair('#F3EEFF', '#111A2E'), bottom: pair('#EEE8FF', '#0B1220') },
  card: pair('#FFFFFF', '#151D30'),
  line: pair('#E9E3FB', '#2A3550'),
  /** The bar above the list, with the names of its columns. */
  band: pair('#F1ECFF', '#1B2540'),
  text: pair('#1F1937', '#F1F0F8'),
  quiet: pair('#6B6485', '#A4A8C0'),
  /** The row with the learner's own place. */
  own: { text: pair('#6D3BEB', '#C4B5FD'), ground: pair('#F0E9FF', '#2A2450'), line: pair('#A78BFA', '#7C5CE0') },
  chip: pair('#F3F0FC', '#222C46'),
});
