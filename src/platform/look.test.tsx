/*
 * Checks that `useLook` restyles a mounted text when the store changes, without a new render, and
 * that a later render with other looks agrees with the store.
 */
import { Text } from 'react-native';
import { expect, it } from 'vitest';
import { createStore } from 'zustand/vanilla';
import { useLook } from '@/platform/look';
import { draw } from '@/testing/render';

const DAY = { open: { color: 'rgb(1, 1, 1)' }, right: { color: 'rgb(2, 2, 2)' } };
/**
 * `right` is the very object that was first rendered as `open`. React therefore sees no changed
 * style at the rerender, and only the hook can replace the colour it wrote itself.
 */
const NIGHT = { open: { color: 'rgb(3, 3, 3)' }, right: DAY.open };

it('a letter follows what is typed without being drawn again, and keeps its look when the theme changes', () => {
  const store = createStore<{ mark: keyof typeof DAY }>(() => ({ mark: 'open' }));
  let drawn = 0;
  function Letter({ looks }: { looks: typeof DAY }) {
    drawn += 1;
    const { ref, style } = useLook(store, () => looks[store.getState().mark]);
    return (
      <Text ref={ref} style={style}>
        a
      </Text>
    );
  }
  const view = draw(<Letter looks={DAY} />);
  const color = () => view.getByText('a').style.color;
  expect(color()).toBe(DAY.open.color);
  store.setState({ mark: 'right' });
  expect(color()).toBe(DAY.right.color);
  expect(drawn).toBe(1);

  view.rerender(<Letter looks={NIGHT} />);
  expect(color()).toBe(DAY.open.color);
  store.setState({ mark: 'open' });
  expect(color()).toBe(NIGHT.open.color);
});
