export const NO_PHYSICAL_KEYBOARD_MODES = Object.freeze({ LIFTED_CARD: 'lifted-card' } as const);

type Presentation = {
  platform: string;
  keyboardSnapshot?: { connected?: unknown } | null;
  mode?: string;
};

/** Whether the cards move up to make room for the phone's on-screen keyboard. */
export function resolveWordLearnKeyboardPresentation({ platform, keyboardSnapshot, mode }: Presentation) {
  const isPhone = platform === 'ios' || platform === 'android';
  const hasKeyboard = keyboardSnapshot?.connected === true;
  return {
    shouldLiftCardsStage: isPhone && !hasKeyboard && mode === NO_PHYSICAL_KEYBOARD_MODES.LIFTED_CARD,
    shouldShowSoftKeyboard: true,
  };
}
