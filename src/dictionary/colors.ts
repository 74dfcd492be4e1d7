/**
 * Translucent colours as fixed strings, not as light and dark pairs.
 */
export const PANEL_VEIL = 'rgba(0, 0, 0, 0.6)';
export const ACTIVE_BUTTON_IN_DARK = '#F3F4F633';
export const STAR_BUTTON = { edge: 'rgba(148, 163, 184, 0.25)', ground: 'rgba(148, 163, 184, 0.08)' };
