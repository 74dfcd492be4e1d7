import { Appearance, BackHandler } from 'react-native';

/** The browser's page in which the app runs. On Android most of these functions do nothing. */
export type Page = {
  /** Reloads the page; false when there is none. */
  reload(): boolean;
  /** Whether the server has a newer build by now. Code that this build still has to load may be gone then. */
  isOutdated(): Promise<boolean>;
  /**
   * Call before a retry: if `failure` names a script that arrived incomplete, the script is downloaded again instead of
   * coming from the browser's cache.
   */
  fetchAnew(failure: unknown): Promise<void>;
  /**
   * Cancels all downloads when no script has arrived for this long, since a browser can't request a script again while
   * the first request is still waiting. Returns a function that stops watching.
   */
  stopWhenStalled(timeoutMs: number): () => void;
  /** Sets the colour around the app, and whether the system's own dialogs, menus and bars are dark. */
  setLook(look: { dark: boolean; background: string; followsDevice: boolean }): void;
  /** Stores the app in the browser, so that it opens without a network. */
  keepForOffline(): void;
  /** Whether the browser warns before the page is closed, because something would be lost. */
  askBeforeLeaving(isAsking: boolean): void;
  /** Closes the app. */
  leave(): void;
};

export const page: Page = {
  reload: () => false,
  isOutdated: async () => false,
  fetchAnew: async () => {},
  stopWhenStalled: () => () => {},
  setLook: ({ dark, followsDevice }) => Appearance.setColorScheme(followsDevice ? 'auto' : dark ? 'dark' : 'light'),
  keepForOffline: () => {},
  askBeforeLeaving: () => {},
  leave: () => BackHandler.exitApp(),
};
