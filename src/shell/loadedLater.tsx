import { type ReactNode, useEffect, useState } from 'react';
import { Empty } from '@/app/components/Empty';
import { PageLoading } from './PageLoading';

export type View<Props> = (props: Props) => ReactNode;

/**
 * A view whose code is fetched when it is first drawn. (React's own `lazy` holds a page back for 300 ms after it has
 * arrived, and never asks again for one that didn't.)
 */
export function loadedLater<Props extends object>(load: () => Promise<View<Props>>): View<Props> {
  let Loaded: View<Props> | undefined;
  return function LoadedLater(props: Props) {
    const [state, setState] = useState<'loading' | 'loaded' | 'failed'>(Loaded ? 'loaded' : 'loading');
    useEffect(() => {
      if (state !== 'loading') return;
      load().then(
        (view) => {
          Loaded = view;
          setState('loaded');
        },
        (error) => {
          console.warn('页面加载失败:', error);
          setState('failed');
        },
      );
    }, [state]);

    if (Loaded) return <Loaded {...props} />;
    if (state !== 'failed') return <PageLoading />;
    return (
      <Empty
        icon="wifi-off"
        title="页面加载失败"
        description="请检查网络后重试"
        buttonText="重试"
        onButtonPress={() => setState('loading')}
      />
    );
  };
}
