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
  leave() {
    window.close();
    // A browser closes only the windows that a page has opened itself.
    window.location.replace('about:blank');
  },
} satisfies Page;
