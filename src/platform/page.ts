import { Appearance, BackHandler } from 'react-native';

/** The browser's page. On Android most of these functions do nothing. */
export type Page = {
  /** Returns false on Android, which has no page. */
  reload(): boolean;
  /** Whether the server has a newer build, which can lack scripts of the old one. Undefined without a network. */
  isOutdated(): Promise<boolean | undefined>;
  /** Downloads the server's newest build in the background, so that a reload opens it over a slow network, too. */
  storeNewestBuild(): Promise<void>;
  /** Replaces an incomplete script in the browser's cache, so that a retry can succeed. */
  fetchAnew(failure: unknown): Promise<void>;
  /** Cancels all downloads if no script arrives for this long, so that they can be retried. */
  stopWhenStalled(timeoutMs: number): () => void;
  /** Also affects the system's own dialogs, menus and bars. */
  setLook(look: { dark: boolean; background: string; followsDevice: boolean }): void;
  registerServiceWorker(): void;
  askBeforeLeaving(isAsking: boolean): void;
  leave(): void;
};

export const page: Page = {
  reload: () => false,
  isOutdated: async () => false,
  storeNewestBuild: async () => {},
  fetchAnew: async () => {},
  stopWhenStalled: () => () => {},
  setLook: ({ dark, followsDevice }) => Appearance.setColorScheme(followsDevice ? 'auto' : dark ? 'dark' : 'light'),
  registerServiceWorker: () => {},
  askBeforeLeaving: () => {},
  leave: () => BackHandler.exitApp(),
};
