/*
 * Checks freezing with React's real scheduler and a real native stack, so the tests wait in actual
 * time instead of using fake timers. The first freezes two pages 30 ms apart and expects no
 * rendering until they thaw; the second preloads a page and then covers another. Both keep the
 * pages' state setters outside the components, which lets them change a page while it is hidden.
 */
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react';
import { Profiler, useState } from 'react';
import { createRoot } from 'react-dom/client';
import { expect, it, vi } from 'vitest';
import { Freeze } from './Freeze';
import { FreezeWhenHidden } from './FreezeWhenHidden';

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** Longer than the 300 ms for which React delays further rendering after a page has disappeared. */
const AFTERMATH_MS = 500;

it('two pages left shortly after each other leave React at rest, and come back as they are by then', async () => {
  // With this flag on, React warns about state changes made outside act, and this test makes them
  // there to get React's own scheduling.
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', false);
  const freeze: ((isOn: boolean) => void)[] = [];
  const write: ((text: string) => void)[] = [];
  function Page() {
    const [text, setText] = useState('old');
    // Each render adds the setter again, so the list may hold one twice; setting the same text
    // again does no harm.
    write.push(setText);
    return text;
  }
  function Place() {
    const [isOn, setIsOn] = useState(false);
    freeze.push(setIsOn);
    return (
      <Freeze isOn={isOn}>
        <Page />
      </Freeze>
    );
  }
  const onDraw = vi.fn();
  const window = document.createElement('div');
  const root = createRoot(window);
  root.render(
    <Profiler id="pages" onRender={onDraw}>
      <Place />
      <Place />
    </Profiler>,
  );
  await vi.waitFor(() => expect(window.textContent).toBe('oldold'));
  const [first, second] = freeze;
  first!(true);
  await wait(30);
  second!(true);
  await wait(AFTERMATH_MS);
  // Forgets the draws of mounting and freezing, so that only those of the next 50 ms count.
  onDraw.mockClear();
  await wait(50);
  expect(onDraw).not.toHaveBeenCalled();
  for (const setText of write) setText('new');
  first!(false);
  second!(false);
  await vi.waitFor(() => expect(window.textContent).toBe('newnew'));
  root.unmount();
});

it('a page that is made ready behind another one is drawn, and one that is covered rests', async () => {
  type Pages = { Book: undefined; Lesson: undefined };
  const navigation = createNavigationContainerRef<Pages>();
  const Stack = createNativeStackNavigator<Pages>();
  const write: Record<string, (text: string) => void> = {};
  function Page({ route }: { route: { name: string } }) {
    const [text, setText] = useState('');
    write[route.name] = setText;
    return text;
  }
  const { container } = render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator screenLayout={({ children }) => <FreezeWhenHidden>{children}</FreezeWhenHidden>}>
        <Stack.Screen name="Book" component={Page} />
        <Stack.Screen name="Lesson" component={Page} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  act(() => navigation.preload('Lesson'));
  // At 600 ms this outlasts the 500 ms after which a covered page freezes, so a preloaded page
  // treated as covered would be frozen by now.
  await act(() => wait(AFTERMATH_MS + 100));
  act(() => write.Lesson!('first question'));
  expect(container.textContent).toContain('first question');
  act(() => navigation.navigate('Lesson'));
  await act(() => wait(AFTERMATH_MS + 100));
  // textContent includes hidden elements too, so the check below shows that Book wasn't rendered,
  // not merely that it is out of sight.
  await act(async () => write.Book!('studied'));
  expect(container.textContent).not.toContain('studied');
  act(() => navigation.goBack());
  await vi.waitFor(() => expect(container.textContent).toContain('studied'));
});
