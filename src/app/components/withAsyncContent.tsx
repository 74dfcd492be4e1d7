import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { showAlert } from '@/platform/alert';
import { whenIdle } from '@/platform/idle';
import { page } from '@/platform/page';
import { Empty } from './Empty';
import { LoadFailure } from './LoadFailure';
import { LoadingFallback } from './LoadingFallback';

export type View<Props> = (props: Props) => ReactNode;

/** The props of every dialog or sheet that opens over a page. */
export type LayerProps = { visible: boolean; onClose: () => void };

/** `preload` loads the view's code before the first render. */
type LoadedLater<Props> = View<Props> & { preload: () => Promise<void> };

/** `isPart`: the page can do without this view, so a failure shows no message. */
type Options = { isPart?: boolean };

/** A stalled request never ends by itself. */
const CODE_TIMEOUT_MS = 30_000;

/** After this time, the next views are loaded even if the device isn't idle. */
const QUIET_MOMENT_WAIT_MS = 5000;

const FAILURE = { title: '页面加载失败', description: '请检查网络后重试' };
const OUTDATED = { title: 'Lexivo 已更新', description: '重新加载后即可继续' };

/** Loads a view's code at its first render. React's own `lazy` would never retry. */
export function withAsyncContent<Props extends object>(
  load: () => Promise<View<Props>>,
  next: readonly { preload: () => Promise<void> }[] = [],
  { isPart = false }: Options = {},
): LoadedLater<Props> {
  let Loaded: View<Props> | undefined;
  let loading: Promise<void> | undefined;
  let failure: unknown;
  const preload = async () => {
    if (Loaded) return;
    loading ??= (failure ? page.fetchAnew(failure).then(load) : load())
      .then(
        (view) => void (Loaded = view),
        (error: unknown) => {
          failure = error;
          throw error;
        },
      )
      .finally(() => (loading = undefined));
    await loading;
  };
  return Object.assign(LoadedLater, { preload });

  function LoadedLater(props: Props) {
    const [state, setState] = useState<'loading' | 'loaded' | 'failed' | 'outdated'>(Loaded ? 'loaded' : 'loading');
    const { visible = true, onClose } = props as Partial<LayerProps>;
    const fail = useEffectEvent(async () => {
      if (isPart) return;
      const isOutdated = await page.isOutdated();
      if (!onClose) return setState(isOutdated ? 'outdated' : 'failed');
      onClose();
      const { title, description: message } = isOutdated ? OUTDATED : FAILURE;
      const buttons = isOutdated ? [{ label: '稍后', cancel: true }, { label: '重新加载' }] : [{ label: '知道了' }];
      if ((await showAlert({ title, message, buttons })) === 1) page.reload();
    });
    useEffect(() => {
      if (state !== 'loading' || !visible) return;
      const stopWaiting = isPart ? () => {} : page.stopWhenStalled(CODE_TIMEOUT_MS);
      preload()
        .then(
          () => setState('loaded'),
          (error) => {
            console.warn('页面加载失败:', error);
            void fail();
          },
        )
        .finally(stopWaiting);
      return stopWaiting;
    }, [state, visible]);

    useEffect(() => {
      if (state !== 'loaded') return;
      whenIdle(() => next.forEach((view) => void view.preload().catch(() => {})), QUIET_MOMENT_WAIT_MS);
    }, [state]);

    if (Loaded) return <Loaded {...props} />;
    if (isPart) return null;
    if (state === 'failed') return <LoadFailure {...FAILURE} onRetry={() => setState('loading')} />;
    if (state === 'outdated') return <Empty {...OUTDATED} buttonText="重新加载" onButtonPress={page.reload} />;
    return visible ? <LoadingFallback /> : null;
  }
}
