/** The one thing that we use of it. */
declare module 'react-dom' {
  import type { ReactNode, ReactPortal } from 'react';
  export function createPortal(children: ReactNode, place: Element): ReactPortal;
}
