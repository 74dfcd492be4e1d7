import { pair } from '@/app/theme/pairs';
import { dangerColors, roles } from '@/app/theme/roles';
import { themedColors } from '@/app/theme/themedColors';

/** What a form asks for, and what was chosen in it. */
export const FORM_ACCENT = '#7650FA';
/** A form that can't be sent yet. */
export const FORM_DISABLED = 'rgba(126,92,255,0.42)';
/** What is missing in a form, or wrong. */
export const FORM_MISTAKE = dangerColors.form;
export const DELETE = dangerColors.deleteButton;
export const WECHAT = '#07C160';

export const VEILS = { question: 'rgba(15, 23, 42, 0.45)', picture: 'rgba(0,0,0,0.55)', helper: 'rgba(0,0,0,0.58)' };

/** The dark squares of a QR code and the ground that scanners need around them. */
export const QR_CODE = { dark: '#000000', light: '#FFFFFF' };

/** Where a picture goes, and the picture itself. */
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
