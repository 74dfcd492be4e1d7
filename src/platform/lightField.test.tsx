/*
 * Checks when typed text reaches `onChangeText` and which events still get through to React.
 * `openField` puts a React capture handler around the field, so that an input event that isn't
 * stopped on its way would be noticed. Waits are needed because a report comes only after an
 * animation frame and a timeout.
 */
import { setTimeout as wait } from 'node:timers/promises';
import { act, cleanup, fireEvent, render } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { LightField } from './lightField';

afterEach(cleanup);

function openField() {
  const [told, heardByReact] = [vi.fn(), vi.fn()];
  const { getByRole, unmount } = render(
    <div onInputCapture={heardByReact}>
      <LightField onChangeText={told} />
    </div>,
  );
  const field = getByRole('textbox');
  const type = (value: string) => fireEvent.input(field, { target: { value } });
  return { field, type, told, heardByReact, unmount };
}

test('nothing follows from letters until they are drawn, and then it follows once', async () => {
  const { field, type, told, heardByReact } = openField();
  act(() => field.focus());
  type('a');
  type('ab');
  expect([told.mock.calls, heardByReact.mock.calls]).toEqual([[], []]);
  await act(() => vi.waitFor(() => expect(told).toHaveBeenCalled()));
  // Both letters have asked for a report. The first one tells 'ab', and this wait leaves time for
  // the second, which must find nothing new.
  await act(() => wait(50));
  expect(told.mock.calls).toEqual([['ab']]);
});

test('React has no work with the letters of a phone, and hears of the keys that have a use', () => {
  const keys: string[] = [];
  const hear = ({ type, key }: { type: string; key?: string }) => void keys.push(key ?? type);
  const { getByRole } = render(
    <div onKeyDownCapture={hear} onKeyUpCapture={hear} onCompositionStartCapture={hear}>
      <LightField onChangeText={() => {}} />
    </div>,
  );
  const field = getByRole('textbox');
  act(() => field.focus());
  keys.length = 0;
  for (const key of [
    { key: 'Unidentified', keyCode: 229 },
    { key: 'Enter', keyCode: 13 },
  ]) {
    fireEvent.keyDown(field, key);
    fireEvent.compositionStart(field);
    fireEvent.keyUp(field, key);
  }
  // 'Enter' stands here twice for its keydown and its keyup. The key with code 229 leaves nothing,
  // and `compositionstart` is stopped in both rounds.
  expect(keys).toEqual(['Enter', 'Enter']);
});

test('a text that was put in without the focus is told too', async () => {
  const { type, told } = openField();
  // Without the focus, the listeners on `window` aren't there, so the one on the field itself has
  // to catch this.
  type('dropped');
  await act(() => vi.waitFor(() => expect(told).toHaveBeenCalledWith('dropped')));
});

test.each([
  ['is left tells it at once', 'blur', [['a']]],
  ['is gone keeps it', 'unmount', []],
])('the last letter does not turn up on the next page: a field that %s', async (_, end, calls) => {
  const { field, type, told, unmount } = openField();
  act(() => field.focus());
  type('a');
  act(() => (end === 'blur' ? field.blur() : unmount()));
  expect(told.mock.calls).toEqual(calls);
  // The frame requested by the letter still comes after a blur or unmount, and must neither repeat
  // the text nor tell it late.
  await wait(50);
  expect(told.mock.calls).toEqual(calls);
});

test.each([
  [
    'a keyboard that is set to Chinese: its signs between syllables are left out',
    'KeyR',
    "find wea'ther",
    'find weather',
  ],
  ["a phone's keyboard, which puts together English words too", '', 'I don’t', "I don't"],
])('a word is found while it is typed on %s', async (_, code, value, text) => {
  const { field, told } = openField();
  act(() => field.focus());
  // A `code` such as 'KeyR' marks a keyboard that names its keys, so the apostrophe in "wea'ther"
  // counts as a syllable sign. With an empty `code` the one in "don't" stays, and is only made
  // narrow.
  fireEvent.keyDown(field, { key: 'Process', code, keyCode: 229 });
  fireEvent.input(field, { target: { value }, data: value.split(' ')[1], isComposing: true });
  await act(() => vi.waitFor(() => expect(told).toHaveBeenCalledWith(text)));
});
