import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { Empty } from '@/app/components/Empty';
import type { LayerProps } from '@/dialogs/overlays';
import { showAlert } from '@/platform/alert';
import { PageLoading } from './PageLoading';

export type View<Props> = (props: Props) => ReactNode;

/** `preload` fetches the code ahead of the first drawing, which then shows the view at once. */
type LoadedLater<Props> = View<Props> & { preload: () => Promise<void> };

const FAILURE = { title: '页面加载失败', description: '请检查网络后重试' };

/**
 * A view whose code is fetched when it is first drawn. A page that doesn't arrive says so; a layer closes again, and the
 * page below it is still there. (React's own `lazy` holds a page back for 300 ms after it has arrived, and never asks
 * again for one that didn't.)
 */
export function loadedLater<Props extends object>(load: () => Promise<View<Props>>): LoadedLater<Props> {
  let Loaded: View<Props> | undefined;
  let loading: Promise<void> | undefined;
  const preload = () =>
    (loading ??= load()
      .then((view) => void (Loaded = view))
      .finally(() => (loading = undefined)));
  return Object.assign(LoadedLater, { preload });

  function LoadedLater(props: Props) {
    const [state, setState] = useState<'loading' | 'loaded' | 'failed'>(Loaded ? 'loaded' : 'loading');
    const { visible = true, onClose } = props as Partial<LayerProps>;
    const fail = useEffectEvent(() => {
      if (!onClose) return setState('failed');
      onClose();
      void showAlert({ title: FAILURE.title, message: FAILURE.description, buttons: [{ label: '知道了' }] });
    });
    useEffect(() => {
      if (state !== 'loading' || !visible) return;
      preload().then(
        () => setState('loaded'),
        (error) => {
          console.warn('页面加载失败:', error);
          fail();
        },
      );
    }, [state, visible]);

    if (Loaded) return <Loaded {...props} />;
    if (state === 'failed') {
      return <Empty icon="wifi-off" {...FAILURE} buttonText="重试" onButtonPress={() => setState('loading')} />;
    }
    return visible ? <PageLoading /> : null;
  }
}
