/** Whether a control answers a finger, or a pointer that rests on it, which browsers report too. */
export const isTouched = (state: { pressed: boolean; hovered?: boolean }): boolean =>
  state.pressed || state.hovered === true;
