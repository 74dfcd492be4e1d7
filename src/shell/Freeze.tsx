import { type ReactNode, Suspense, use } from 'react';

// An object instead of a real promise, which would keep a listener for each page that was ever left.
// eslint-disable-next-line unicorn/no-thenable
const never = { then() {} } as unknown as Promise<never>;

function Waiting({ isOn, children }: { isOn: boolean; children: ReactNode }) {
  if (isOn) use(never);
  return children;
}

/**
 * Suspends a view, so that React doesn't render its changes. It suspends with `use`: after a thrown promise, React
 * would retry again and again as soon as several pages are frozen.
 */
export const Freeze = (props: { isOn: boolean; children: ReactNode }) => (
  <Suspense fallback={null}>
    <Waiting {...props} />
  </Suspense>
);
