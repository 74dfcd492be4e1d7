import type { ViewProps } from 'react-native';
import type { keepFocus as contract } from './keepFocus';

// Browsers give the focus to whatever is pressed, unless the press itself is refused; the click follows all the same.
const onMouseDown = (event: { preventDefault(): void }) => event.preventDefault();

export const keepFocus = { onMouseDown } as ViewProps satisfies typeof contract;
