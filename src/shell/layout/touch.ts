/** Whether a control is pressed or, with a mouse, hovered. */
export const isTouched = (state: { pressed: boolean; hovered?: boolean }): boolean =>
  state.pressed || state.hovered === true;
