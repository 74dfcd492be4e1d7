/** What only a browser has: a page that can be loaded again and that has a look of its own. */
export type Page = {
  /** Whether the page is being loaded again. */
  reload(): boolean;
  /** Colours the page around the app, and what the browser itself draws. */
  setLook(look: { dark: boolean; background: string }): void;
};

export const page: Page = {
  reload: () => false,
  setLook: (_look) => {},
};
