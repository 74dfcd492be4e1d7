import { createPortal } from 'react-dom';
import type { AboveWindows as contract } from './aboveWindows';

const place = document.createElement('div');
place.style.cssText = 'position: fixed; inset: 0; z-index: 10000; pointer-events: none';

export const AboveWindows = (({ children }) =>
  createPortal(children, document.body.appendChild(place))) satisfies typeof contract;
