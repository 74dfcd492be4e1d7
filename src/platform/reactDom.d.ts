/** `react-dom` has no types of its own. */
declare module 'react-dom' {
  import type { ReactNode, ReactPortal } from 'react';
  export function createPortal(children: ReactNode, place: Element): ReactPortal;
}

declare module 'react-dom/client' {
  export function createRoot(place: Element): { render(page: import('react').ReactNode): void; unmount(): void };
}
