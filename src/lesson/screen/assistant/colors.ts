import { neutral } from '@/app/theme/tokens';
import { roles } from '@/app/theme/roles';

/** Colours of the tab with the QR code, the same in the light and the dark theme. */
export const CODE_TAB = {
  ground: neutral.white,
  shadow: 'rgba(17, 24, 39, 0.18)',
  grip: '#A78BFA',
  refresh: roles.main.light,
};
