/*
 * Tests the shared components through what a user meets: roles, texts, keys and focus. Most tests
 * draw a small page, change its props with `rerender` to open or close windows, and then look at
 * the document. Code that fails to load is played by functions that reject, and the platform's
 * `page` is spied on, so nothing is fetched or reloaded. Tests of notices run on fake timers, and
 * those that wait for promises use `findBy` queries or `waitFor` on real ones.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { useKeys } from '@/app/keys/keyLayers';
import { InFront } from '@/app/screen/useBackLayer';
import { requestError } from '@/app/requests/errorWording';
import { page } from '@/platform/page';
import { draw } from '@/testing/render';
import { Text, TextInput } from 'react-native';
import { BottomSheet } from './BottomSheet';
import { DialogWindow, KeysPassOn } from './DialogWindow';
import { Empty } from './Empty';
import { ErrorBoundary } from './ErrorBoundary';
import { hideToast, NOTICE_MS, showToast } from './notify';
import { LoadFailure } from './LoadFailure';
import { Loading } from './Loading';
import { useResolvedSafeAreaInsets } from './safeArea';
import { useKeptForm } from './useKeptForm';
import { type LayerProps, withAsyncContent } from './withAsyncContent';

describe('a notice', () => {
  beforeEach(() => void vi.useFakeTimers());
  // The notices' store is shared by all tests, so a notice left in it would show up in the next
  // one.
  afterEach(() => {
    hideToast();
    vi.useRealTimers();
  });
  // The fake clock also moves Date.now(), from which a bar works out its remaining time. `act`
  // lets React apply what the timers changed.
  const pass = (ms: number) => act(() => void vi.advanceTimersByTime(ms));
  const tell = (...said: Parameters<typeof showToast>) => act(() => showToast(...said));
  // The texts of all bars in the document, including those that are hidden from screen readers, so
  // a notice drawn twice would be counted twice.
  const shown = () => screen.queryAllByRole('status', { hidden: true }).map(({ textContent }) => textContent);

  // The error arrives 100 ms before the first notice would end. It must still be there 100 ms
  // before its own end, when the first one's time is long over. The 1000 ms then cover those last
  // 100 and the lift of 300; after the close button, 400 are enough for the lift.
  it('leaves by itself or at once, and another one has a time of its own', () => {
    draw(<Text>page</Text>);
    tell('已保存');
    pass(NOTICE_MS.success - 100);
    tell('失败', 'error');
    pass(NOTICE_MS.error - 100);
    expect(shown()).toEqual([expect.stringContaining('失败')]);
    pass(1000);
    expect(shown()).toEqual([]);
    tell('已保存');
    fireEvent.click(screen.getByRole('button', { name: '关闭提示' }));
    pass(400);
    expect(shown()).toEqual([]);
  });

  // The dialog takes the notice over from the page and gives it back on closing. The count of one
  // at both moments shows that it is neither doubled nor lost on the way.
  it('is seen once, in the topmost window, and is still there when that has closed', () => {
    const page = (isOpen: boolean) => (
      <DialogWindow visible={isOpen} title="意见" onClose={() => {}}>
        <Text>form</Text>
      </DialogWindow>
    );
    const { rerender } = draw(page(true));
    tell('已提交');
    expect(shown()).toHaveLength(1);
    expect(screen.getByRole('dialog').textContent).toContain('已提交');
    rerender(page(false));
    expect(shown()).toHaveLength(1);
  });
});

it('a dialog closes with Escape, also from within a field', () => {
  const onClose = vi.fn();
  draw(
    <DialogWindow visible title="意见" onClose={onClose}>
      <TextInput aria-label="说明" />
    </DialogWindow>,
  );
  // The event starts at the field and bubbles, as a real key press does.
  fireEvent.keyDown(screen.getByRole('textbox', { hidden: true }), { key: 'Escape' });
  expect(onClose).toHaveBeenCalledOnce();
});

it('a form that was begun asks before its dialog closes, also when both come back with their page', async () => {
  const leave = vi.fn();
  // `void` makes the component return undefined, which React draws as nothing.
  const Form = () => void useKeptForm(true, leave);
  const page = (isInFront: boolean) => (
    <InFront value={isInFront}>
      <DialogWindow visible title="编辑资料" onClose={leave}>
        <Form />
      </DialogWindow>
    </InFront>
  );
  const { rerender } = draw(page(true));
  // Takes the page away and brings it back, so that dialog and form both become active again.
  // Escape must still reach the form's question first, not the dialog's onClose.
  for (const isInFront of [false, true]) rerender(page(isInFront));
  fireEvent.keyDown(document.body, { key: 'Escape' });
  // Dialog and form share `leave`, so this catches a close by either of them before the question
  // is answered.
  expect(leave).not.toHaveBeenCalled();
  fireEvent.click(screen.getByText('离开'));
  await vi.waitFor(() => expect(leave).toHaveBeenCalledOnce());
});

// The form still counts as begun, as its first argument stays true; only the closing of the dialog
// may silence it.
it('a form asks nothing any more while its dialog fades out, as after it was sent', () => {
  const Form = () => void useKeptForm(true, () => {});
  const page = (isOpen: boolean) => (
    <DialogWindow visible={isOpen} title="编辑资料" onClose={() => {}}>
      <Form />
    </DialogWindow>
  );
  const { rerender } = draw(page(true));
  rerender(page(false));
  fireEvent.keyDown(document.body, { key: 'Escape' });
  expect(screen.queryByText('离开')).toBeNull();
});

it('what opens last lies on top, also when it was open before', () => {
  const page = (open: string) => (
    <>
      <BottomSheet isOpen={open.includes('sheet')} title="" size={{ height: 100 }} onClose={() => {}}>
        <Text>sheet</Text>
      </BottomSheet>
      <DialogWindow visible={open.includes('first')} title="" onClose={() => {}}>
        <Text>first</Text>
      </DialogWindow>
      <DialogWindow visible={open.includes('second')} title="" onClose={() => {}}>
        <Text>second</Text>
      </DialogWindow>
    </>
  );
  const { rerender } = draw(page('first'));
  // `first` opens, closes and opens again after `second`, and the sheet comes last. In the JSX the
  // sheet stands first and `second` last, so the expected order can only come from the order of
  // opening.
  for (const open of ['', 'second', 'second first', 'second first sheet']) rerender(page(open));
  expect(document.body.textContent).toMatch(/second.*first.*sheet/);
});

it('only the topmost window can be reached, and the focus finds its way back, whichever closes first', () => {
  const page = (open: string, isPage = false) => (
    <>
      <button>open</button>
      <DialogWindow visible={open.includes('first')} title="first" isPage={isPage} onClose={() => {}}>
        <TextInput autoFocus aria-label="name" />
      </DialogWindow>
      <DialogWindow visible={open.includes('second')} title="second" onClose={() => {}}>
        <button>yes</button>
      </DialogWindow>
    </>
  );
  const { rerender, container } = draw(page(''));
  // Set before a window opens: the `inert` attribute, which keeps the page behind a window out of
  // reach, is read from this container below.
  container.id = 'root';
  const opener = screen.getByText('open');
  opener.focus();
  // Each step gives the open windows and, in the last one, a changed `isPage`. The result joins
  // the focused element's label or text with whether the page is inert. Closing `first` under
  // `second` leaves the focus on `yes`, and closing the last window returns it to `open`, also
  // after one window has replaced the other.
  const seen = [['first'], ['first second'], ['second'], [''], ['first'], ['second'], ['', true]].map(
    ([open, isPage]) => {
      rerender(page(open as string, isPage as boolean | undefined));
      const focused = document.activeElement;
      return `${focused?.getAttribute('aria-label') ?? focused?.textContent} ${container.hasAttribute('inert')}`;
    },
  );
  expect(seen).toEqual(['name true', 'yes true', 'yes true', 'open false', 'name true', 'yes true', 'open false']);
});

it('what is typed into a dialog is no answer to the question below, unless that keeps its keys', () => {
  const heard: string[] = [];
  const Listener = ({ name }: { name: string }) => {
    // `push` returns the new length, so the listener always answers true.
    useKeys(true, ({ key }) => heard.push(name + key) > 0);
    return null;
  };
  const page = (isOpen: boolean, hasKeys = false, passesOn = false) => (
    <KeysPassOn value={passesOn}>
      <Listener name="page " />
      <DialogWindow visible={isOpen} title="收藏本" onClose={() => {}}>
        <TextInput aria-label="名称" />
        {hasKeys && <Listener name="dialog " />}
      </DialogWindow>
    </KeysPassOn>
  );
  const { rerender } = draw(page(false));
  const type = (key: string) => fireEvent.keyDown(document.activeElement ?? document.body, { key });
  type('a');
  rerender(page(true));
  // fireEvent returns false if a handler called preventDefault, so true means that the letter
  // still reaches the field.
  expect(type('b'), 'the field gets it').toBe(true);
  rerender(page(true, true));
  type('c');
  rerender(page(false));
  type('d');
  rerender(page(true, false, true));
  type('v');
  // `b` is missing because the dialog had no listener and kept it from the page. `c` went to the
  // dialog's listener alone, `d` to the page after closing, and `v` to the page because KeysPassOn
  // was true.
  expect(heard).toEqual(['page a', 'dialog c', 'page d', 'page v']);
});

describe("a view that can't be drawn", () => {
  it('gives way to a message and a second try, even without a theme', () => {
    // React logs errors that a boundary catches, which would clutter the test's output.
    vi.spyOn(console, 'error').mockImplementation(() => {});
    let isBroken = true;
    const Fragile = () => {
      if (isBroken) throw new Error('private details');
      return <div>drawn</div>;
    };
    // Plain `render` instead of `draw`, so that no theme surrounds the boundary and its fixed
    // light colours are used.
    const { container } = render(
      <ErrorBoundary>
        <Fragile />
      </ErrorBoundary>,
    );
    expect(screen.getByRole('alert').textContent).toContain('应用遇到了一个错误，请重试');
    // Rests on env.IS_DEV being false in tests, since the boundary passes on the error's text only
    // when it is true.
    expect(container.textContent).not.toContain('private details');
    // Must come before the click, as the retry draws the child again at once.
    isBroken = false;
    fireEvent.click(screen.getByRole('button', { name: '重试' }));
    expect(container.textContent).toBe('drawn');
  });
});

it('a view whose code has not come is there after another try', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  // Only the first call rejects; the second falls through to the function that returns the
  // component.
  const load = vi.fn(async () => () => <div>drawn</div>).mockRejectedValueOnce(new Error('no network'));
  const Later = withAsyncContent(load);
  draw(<Later />);
  fireEvent.click(await screen.findByRole('button', { name: '重新加载' }));
  expect(await screen.findByText('drawn')).toBeDefined();
});

it('a layer whose code has left with its build closes, and offers the next build', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(page, 'isOutdated').mockResolvedValue(true);
  // Replaces the real reload, so the call can be counted without leaving the test.
  const reload = vi.spyOn(page, 'reload').mockReturnValue(true);
  const onClose = vi.fn();
  const Layer = withAsyncContent<LayerProps>(() => Promise.reject(new Error('gone')));
  draw(<Layer visible onClose={onClose} />);
  fireEvent.click(await screen.findByText('重新加载'));
  await vi.waitFor(() => expect(reload).toHaveBeenCalledOnce());
  // Closing and reloading are separate: the layer closes once, and answering the alert doesn't
  // close it again.
  expect(onClose).toHaveBeenCalledOnce();
});

it('a part of a page that has not come leaves the rest as it is', async () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const Part = withAsyncContent(() => Promise.reject(new Error('no network')), [], { isPart: true });
  const { container } = draw(<Part />);
  expect(container.textContent).toBe('');
  // The warning marks the moment when the failure has arrived, so the text is checked both while
  // loading and after the failure.
  await vi.waitFor(() => expect(warn).toHaveBeenCalled());
  expect(container.textContent).toBe('');
});

describe('shared views', () => {
  it('offer a button only for something that can be done', () => {
    const onPress = vi.fn();
    // A text alone makes no button, because there is no handler to call yet.
    const { rerender } = draw(<Empty buttonText="去学习" />);
    expect(screen.getByText('暂无数据')).toBeDefined();
    expect(screen.queryByRole('button')).toBeNull();
    rerender(<Empty buttonText="去学习" onButtonPress={onPress} />);
    fireEvent.click(screen.getByRole('button', { name: '去学习' }));
    expect(onPress).toHaveBeenCalledOnce();
  });

  // A 500 may pass, so both buttons appear, with the way back first. After a 404 the retry button
  // is missing although onRetry is given.
  it.each([
    ['may come with another try', requestError('', { status: 500 }), ['返回书库', '重新加载']],
    ['is gone', requestError('', { status: 404 }), ['返回书库']],
  ])('what %s has the buttons for it', (_, error, names) => {
    const back = { label: '返回书库', onPress: () => {} };
    draw(<LoadFailure title="课程加载失败" error={error} onRetry={() => {}} back={back} />);
    expect(screen.getAllByRole('button').map(({ textContent }) => textContent)).toEqual(names);
  });

  it('say that something happens, with or without words', () => {
    const { rerender } = draw(<Loading />);
    expect(screen.getByRole('status', { name: '加载中...' })).toBeDefined();
    // Without text the status keeps a name for screen readers while it shows no words.
    rerender(<Loading text="" overlay />);
    expect(screen.getByRole('status', { name: '加载中' }).textContent).toBe('');
    rerender(<Loading visible={false} />);
    expect(screen.queryByRole('status')).toBeNull();
  });

  it('keep the distance that they need from the edges', () => {
    const seen: unknown[] = [];
    const Probe = () => {
      const { top, bottom, nativeInsets } = useResolvedSafeAreaInsets({ minimumTopInset: 16, minimumBottomInset: 16 });
      seen.push([top, bottom, nativeInsets.bottom]);
      return null;
    };
    draw(<Probe />, { insets: { top: 24, right: 0, bottom: 0, left: 0 } });
    // The top inset of 24 already exceeds the minimum of 16 and stays, the bottom one of 0 is
    // raised to 16, and nativeInsets still has the unraised 0.
    expect(seen.at(-1)).toEqual([24, 16, 0]);
  });
});
