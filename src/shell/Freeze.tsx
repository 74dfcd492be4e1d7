import { type ReactNode, Suspense, use } from 'react';

// Never resolves. React would add a listener to a real promise each time a page is frozen, and all of them would stay
// in memory.
// eslint-disable-next-line unicorn/no-thenable
const never = { then() {} } as unknown as Promise<never>;

function Waiting({ isOn, children }: { isOn: boolean; children: ReactNode }) {
  // Not `throw never`: with several frozen pages, React would try to render them again and again.
  if (isOn) use(never);
  return children;
}

/** Suspends a view, so that React doesn't render its changes. */
export const Freeze = (props: { isOn: boolean; children: ReactNode }) => (
  <Suspense fallback={null}>
    <Waiting {...props} />
  </Suspense>
);
