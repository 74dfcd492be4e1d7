import type { Page } from './page';

export const page = {
  reload() {
    window.location.reload();
    return true;
  },
  setLook({ dark, background }) {
    document.documentElement.style.colorScheme = dark ? 'dark' : 'light';
    document.body.style.backgroundColor = background;
  },
  keepForOffline() {
    // Plain http from another machine has no workers, and a private window may refuse them: the app then needs a network.
    navigator.serviceWorker?.register('/offline.js').catch((error) => console.warn('离线缓存不可用:', error));
  },
  leave() {
    window.close();
    // A browser closes only the windows that a page has opened itself.
    window.location.replace('about:blank');
  },
} satisfies Page;
