import type { keepFocus as contract } from './keepFocus';

// Preventing `mousedown` keeps the focus where it is, but the click still happens.
const onMouseDown = (event: { preventDefault(): void }) => event.preventDefault();

export const keepFocus = { onMouseDown } satisfies typeof contract;
