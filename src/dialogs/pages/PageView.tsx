/*
 * Shows a web page inside the app if it belongs to one of the sites in `kind.origins`, and
 * otherwise offers to open it in the browser. `load` turns an address into a `Page` state,
 * `usePage` keeps that state and replaces it if the view fails, and `PageView` draws it. `kind`
 * should be the same object between renders, because a new one gives `useLoaded` a new loader.
 */
import { useCallback, useState } from 'react';
import { StyleSheet } from 'react-native';
import { Empty } from '@/app/components/Empty';
import { LoadFailure } from '@/app/components/LoadFailure';
import { Loading } from '@/app/components/Loading';
import { useLoaded } from '@/app/screen/useLoaded';
import { useAppTheme } from '@/app/theme/themes';
import { showAlert } from '@/platform/alert';
import { openInBrowser } from '@/platform/browser';
import { HtmlView } from '@/platform/htmlView';
import {
  fetchHtmlDocument,
  hostOf,
  type HtmlDocument,
  injectHtmlDocument,
  isCaptivePortal,
  openerOf,
} from './htmlPage';

export type PageKind = {
  /** The sites whose pages are shown inside the app. */
  origins: readonly string[];
  runsScripts: boolean;
  head: (dark: boolean) => string;
  loadingText: string;
  /** Prefixes of log lines: `load` if a page can't be loaded, `view` if it can't be shown. */
  log: { load: string; view: string };
  /**
   * Must cope with `undefined`, which it gets when the view fails without a description.
   */
  explain: (error: unknown) => string;
};

/**
 * `isFinal` marks a failure that another try can't mend, and takes away the retry button.
 */
type Page =
  | { state: 'loading' }
  | ({ state: 'ready' } & HtmlDocument)
  | { state: 'elsewhere'; address: string }
  | { state: 'failed'; message: string; error?: unknown; isFinal?: boolean };

const LOADING: Page = { state: 'loading' };

type PageViewProps = {
  kind: PageKind;
  title: string;
  address: string;
  /** Called when the learner follows a link to another page that opens inside the app. */
  onFollow: (address: string) => void;
};

/** Links to other sites open in the learner's browser. */
export function PageView({ kind, title, address, onFollow }: PageViewProps) {
  const { dark } = useAppTheme();
  const { page, fail, reload } = usePage(address, kind);

  function follow(link: string): void {
    // A link for `nobody` matches neither case and is dropped without a message.
    const opener = openerOf(link, kind.origins);
    if (opener === 'app') onFollow(link);
    if (opener === 'browser') void openOutside(link);
  }

  switch (page.state) {
    case 'loading':
      return <Loading text={kind.loadingText} style={styles.centre} />;
    case 'elsewhere':
      return (
        <Empty
          icon={null}
          title={`${hostOf(page.address)} 的网页请在浏览器中查看`}
          buttonText="在浏览器中打开"
          onButtonPress={() => void openOutside(page.address)}
        />
      );
    case 'failed':
      return <LoadFailure title={page.message} error={page.error} onRetry={page.isFinal ? undefined : reload} />;
    case 'ready':
      // The key mounts a new view when the address changes. The head is added here and not in
      // `load`, so a change of theme needs no new request.
      return (
        <HtmlView
          key={page.address}
          title={title}
          html={injectHtmlDocument(page.html, kind.head(dark))}
          address={page.address}
          runsScripts={kind.runsScripts}
          onLink={follow}
          onFailure={fail}
        />
      );
  }
}

function usePage(address: string, kind: PageKind) {
  const {
    value: loaded,
    isLoading,
    retry,
  } = useLoaded(
    useCallback(() => load(address, kind), [address, kind]),
    kind.log.load,
  );
  /** The page that couldn't be displayed (`loaded`), and its error page (`page`). */
  const [broken, setBroken] = useState<{ loaded: Page | null; page: Page }>();
  // The failure counts only while `loaded` is the very object that couldn't be shown. Each load
  // returns a new object, so a retry leaves the failure behind without a reset.
  const page = broken?.loaded === loaded ? broken?.page : loaded;
  return {
    page: isLoading || !page ? LOADING : page,
    reload: retry,
    fail(description: string) {
      console.error(kind.log.view, description);
      setBroken({ loaded, page: { state: 'failed', message: description || kind.explain(undefined) } });
    },
  };
}

async function load(address: string, { origins, runsScripts, log, explain }: PageKind): Promise<Page> {
  const opener = openerOf(address, origins);
  // The address is judged before the request, so one that doesn't belong in the app is never
  // fetched.
  if (opener === 'nobody') return { state: 'failed', message: '链接无效，无法打开页面', isFinal: true };
  if (opener === 'browser') return { state: 'elsewhere', address };
  try {
    const document = await fetchHtmlDocument(address);
    // A sign-in page arrives as a successful reply. Throwing here sends it to the `catch` below,
    // where it's explained like a failed request. Kinds that run scripts skip this check.
    if (!runsScripts && isCaptivePortal(address, document.html)) throw new Error('network error');
    // The request may have been redirected to another site, whose pages aren't shown inside the app.
    const isOurs = openerOf(document.address, origins) === 'app';
    return isOurs ? { state: 'ready', ...document } : { state: 'elsewhere', address: document.address };
  } catch (error) {
    console.error(log.load, error);
    return { state: 'failed', message: explain(error), error };
  }
}

/**
 * The alert appears if no browser took the address.
 */
async function openOutside(address: string): Promise<void> {
  if (await openInBrowser(address)) return;
  await showAlert({ title: '无法打开链接', message: '请先安装或启用一个浏览器', buttons: [{ label: '知道了' }] });
}

const styles = StyleSheet.create({
  centre: { flex: 1 },
});
