/** How cards stand on a phone without a keyboard of its own. */
export const NO_PHYSICAL_KEYBOARD_MODES = Object.freeze({ LIFTED_CARD: 'lifted-card' } as const);

type Presentation = {
  platform: string;
  keyboardSnapshot?: { connected?: unknown } | null;
  mode?: string;
};

/** Lifts the cards; the keyboard on the screen comes with the field's focus in any case. */
export function resolveWordLearnKeyboardPresentation({ platform, keyboardSnapshot, mode }: Presentation) {
  const isPhone = platform === 'ios' || platform === 'android';
  const hasKeyboard = keyboardSnapshot?.connected === true;
  return {
    shouldLiftCardsStage: isPhone && !hasKeyboard && mode === NO_PHYSICAL_KEYBOARD_MODES.LIFTED_CARD,
    shouldShowSoftKeyboard: true,
  };
}
