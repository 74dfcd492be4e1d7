import { pair } from '@/app/theme/pairs';
import { dangerColors, roles } from '@/app/theme/roles';
import { themedColors } from '@/app/theme/themedColors';

/** Main buttons and selected items in forms. */
export const FORM_ACCENT = '#7650FA';
/** The submit button while the form can't be sent yet. */
export const FORM_DISABLED = 'rgba(126,92,255,0.42)';
/** Missing or wrong fields in a form. */
export const FORM_MISTAKE = dangerColors.form;
export const DELETE = dangerColors.deleteButton;
export const MENU_SIGN = '#7C5CFC';
export const WECHAT = '#07C160';

export const VEILS = { question: 'rgba(15, 23, 42, 0.45)', picture: 'rgba(0,0,0,0.55)', helper: 'rgba(0,0,0,0.58)' };

/** A QR code's squares, and the light background that scanners need. */
export const QR_CODE = { dark: '#000000', light: '#FFFFFF' };

/** Colours of a field for a picture, and of the texts and buttons over a picture. */
export const PICTURE = {
  edge: '#8D84FF',
  ground: 'rgba(126, 92, 255, 0.08)',
  plusGround: 'rgba(126, 92, 255, 0.12)',
  captionGround: 'rgba(17, 12, 46, 0.78)',
  closeGround: 'rgba(17, 12, 46, 0.6)',
};

export const useFormColors = themedColors({
  field: roles.page,
  fieldHint: roles.hint,
  notes: pair('#F5F2FF', '#1B1A38'),
  chosenType: roles.chosen,
});

export const useIdentityColors = themedColors({
  dialogEdge: pair('#D1D5DB', 'rgba(255, 255, 255, 0.08)'),
  option: { backgroundColor: pair('#FDF7FF', '#161826'), borderColor: pair('#E5E7EB', 'rgba(255, 255, 255, 0.05)') },
  chosen: {
    backgroundColor: pair('rgba(126, 92, 255, 0.08)', 'rgba(126, 92, 255, 0.16)'),
    borderColor: pair(FORM_ACCENT, FORM_ACCENT),
  },
});
