/** What cards do on a phone without a physical keyboard: they move up. */
export const NO_PHYSICAL_KEYBOARD_MODES = Object.freeze({ LIFTED_CARD: 'lifted-card' } as const);

type Presentation = {
  platform: string;
  keyboardSnapshot?: { connected?: unknown } | null;
  mode?: string;
};

/** Whether cards have to move up for an on-screen keyboard. It opens by itself when the text field gets the focus. */
export function resolveWordLearnKeyboardPresentation({ platform, keyboardSnapshot, mode }: Presentation) {
  const isPhone = platform === 'ios' || platform === 'android';
  const hasKeyboard = keyboardSnapshot?.connected === true;
  return {
    shouldLiftCardsStage: isPhone && !hasKeyboard && mode === NO_PHYSICAL_KEYBOARD_MODES.LIFTED_CARD,
    shouldShowSoftKeyboard: true,
  };
}
