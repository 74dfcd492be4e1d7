import type { ViewProps } from 'react-native';
import type { keepFocus as contract } from './keepFocus';

// Browsers move the focus to whatever is pressed, unless `mousedown` is prevented. The click still happens.
const onMouseDown = (event: { preventDefault(): void }) => event.preventDefault();

export const keepFocus = { onMouseDown } as ViewProps satisfies typeof contract;
