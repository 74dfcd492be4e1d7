import { type ReactNode, Suspense, use } from 'react';

// Not a real promise: that would keep a listener for each page that was ever left.
// eslint-disable-next-line unicorn/no-thenable
const never = { then() {} } as unknown as Promise<never>;

function Waiting({ isOn, children }: { isOn: boolean; children: ReactNode }) {
  if (isOn) use(never);
  return children;
}

/**
 * React draws nothing of what waits. By `use`, not by a thrown promise: after that React tries the rest at once, and where
 * several pages are frozen it goes on with one after the other for good.
 */
export const Freeze = (props: { isOn: boolean; children: ReactNode }) => (
  <Suspense fallback={null}>
    <Waiting {...props} />
  </Suspense>
);
