/*
 * Renders its children into one full-screen layer, added to the body on load, that lets taps
 * through.
 */
import { createPortal } from 'react-dom';
import type { AboveWindows as contract } from './aboveWindows';

const place = document.body.appendChild(document.createElement('div'));
place.style.cssText = 'position: fixed; inset: 0; z-index: 10000; pointer-events: none';

export const AboveWindows = (({ children }) => createPortal(children, place)) satisfies typeof contract;
