import { Appearance, BackHandler } from 'react-native';

/** The page that the app stands on; a device has none, and only the app itself can be left there. */
export type Page = {
  /** Whether the page is being loaded again. */
  reload(): boolean;
  /** Whether the server has another build by now, and with it perhaps no longer the code of this one. */
  isOutdated(): Promise<boolean>;
  /** Before another try: code that came by half, while a build was uploaded, is fetched past what the browser keeps. */
  fetchAnew(failure: unknown): Promise<void>;
  /**
   * Gives up all that is being fetched once no code has come for so long: only then does a browser ask anew for code
   * that it waits for. Gives a function that ends this.
   */
  stopWhenStalled(timeoutMs: number): () => void;
  /** Colours the page around the app, and what the browser or Android itself draws: questions, menus, bars. */
  setLook(look: { dark: boolean; background: string; followsDevice: boolean }): void;
  /** Sees to it that the app opens without a network too; a device has it all from the start. */
  keepForOffline(): void;
  /** Whether the browser asks before the page is closed: as long as that would lose something. */
  askBeforeLeaving(isAsking: boolean): void;
  /** Ends the app. */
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
