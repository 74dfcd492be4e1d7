import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { showAlert } from '@/platform/alert';
import { whenIdle } from '@/platform/idle';
import { page } from '@/platform/page';
import { Empty } from './Empty';
import { LoadFailure } from './LoadFailure';
import { PageLoading } from './PageLoading';

export type View<Props> = (props: Props) => ReactNode;

/** What lies over a page gets these. */
export type LayerProps = { visible: boolean; onClose: () => void };

/** `preload` fetches the code ahead of the first drawing, which then shows the view at once. */
type LoadedLater<Props> = View<Props> & { preload: () => Promise<void> };

/** `isPart`: it stands among other things, which are whole without it. It comes when it's there, and is missed silently. */
type Options = { isPart?: boolean };

/** Without any code arriving, a learner doesn't look at the waiting page for longer: a hanging request never ends by itself. */
const CODE_TIMEOUT_MS = 30_000;

/** How long the code of the next view waits for a quiet moment. */
const QUIET_MOMENT_WAIT_MS = 5000;

const FAILURE = { title: '页面加载失败', description: '请检查网络后重试' };
const OUTDATED = { title: 'Lexivo 已更新', description: '重新加载后即可继续' };

/**
 * A view whose code is fetched when it is first drawn. A page that doesn't arrive says so; a layer closes again, and the
 * page below it is still there. (React's own `lazy` holds a page back for 300 ms after it has arrived, and never asks
 * again for one that didn't.) `next` are the views that learners go on to: fetched while they look at this one.
 */
export function loadedLater<Props extends object>(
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
    // A newer release has replaced this code on the server.
    if (state === 'outdated') return <Empty {...OUTDATED} buttonText="重新加载" onButtonPress={page.reload} />;
    return visible ? <PageLoading /> : null;
  }
}
