import { type ReactNode, Suspense, use } from 'react';

// Only looks like a promise: on a real one, React would leave another listener each time a page is frozen.
// eslint-disable-next-line unicorn/no-thenable
const never = { then() {} } as unknown as Promise<never>;

function Waiting({ isOn, children }: { isOn: boolean; children: ReactNode }) {
  // Not `throw never`: React would then render several frozen pages again and again.
  if (isOn) use(never);
  return children;
}

/** Suspends a view, so that React doesn't render its changes. */
export const Freeze = (props: { isOn: boolean; children: ReactNode }) => (
  <Suspense fallback={null}>
    <Waiting {...props} />
  </Suspense>
);
