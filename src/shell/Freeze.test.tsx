import { Profiler, useState } from 'react';
import { createRoot } from 'react-dom/client';
import { expect, it, vi } from 'vitest';
import { Freeze } from './Freeze';

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** React holds back for 300 ms what follows a page that has just gone. */
const AFTERMATH_MS = 500;

it('two pages left shortly after each other leave React at rest, and come back as they are by then', async () => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', false);
  const freeze: ((isOn: boolean) => void)[] = [];
  const write: ((text: string) => void)[] = [];
  function Page() {
    const [text, setText] = useState('old');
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
  onDraw.mockClear();
  await wait(50);
  expect(onDraw).not.toHaveBeenCalled();
  for (const setText of write) setText('new');
  first!(false);
  second!(false);
  await vi.waitFor(() => expect(window.textContent).toBe('newnew'));
  root.unmount();
});
