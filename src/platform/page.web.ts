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
} satisfies Page;
