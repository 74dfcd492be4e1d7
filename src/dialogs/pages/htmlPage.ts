import { requestError } from '@/app/requests/errorWording';
import { request } from '@/app/requests/request';

// Web pages inside the app: fetched here, dressed for the app, then shown by a view that goes nowhere by itself.

export type HtmlDocument = {
  html: string;
  /** Where the page came from in the end: its links start there. */
  address: string;
};

/** A page's text is UTF-8, whatever the reply declares. */
export async function fetchHtmlDocument(address: string): Promise<HtmlDocument> {
  const reply = await request(address, {
    headers: { Accept: 'text/html; charset=utf-8, text/html;q=0.9, */*;q=0.8' },
  });
  if (!reply.ok) throw requestError(`HTTP ${reply.status}`, { status: reply.status });
  return { html: reply.text, address: reply.address };
}

/**
 * Whether a hotel's Wi-Fi has sent its own sign-in page (captive portal). It can only replace http pages, and has
 * something to fill in or to go on to; an https page may have a button for its menu.
 */
export const isPutInPlace = (address: string, html: string): boolean =>
  /^http:/i.test(address) && /<(form|input|button)\b|http-equiv=["']?refresh/i.test(html);

/** Puts the app's own lines at the beginning of a page's head; a page without one gets it. */
export function injectHtmlDocument(html: string, lines: string): string {
  const head = /<head(\s[^>]*)?>/i.exec(html);
  if (!head) return `<!doctype html><html><head>${lines}</head><body>${html}</body></html>`;
  const end = head.index + head[0].length;
  return html.slice(0, end) + lines + html.slice(end);
}

const FONTS =
  '"PingFang SC", PingFangSC-Regular, "Hiragino Sans GB", STHeiti, "Heiti SC", "Noto Sans CJK SC", "Microsoft YaHei", system-ui, -apple-system, Roboto, sans-serif';

/** The head of a page that is to be read on a phone, in Chinese. */
export const readableHead = (styles: string, viewport = ''): string =>
  `<meta charset="UTF-8"><meta name="viewport" content="width=device-width, initial-scale=1.0, maximum-scale=1.0${viewport}">` +
  `<style>* { font-family: ${FONTS} !important; -webkit-text-size-adjust: 100%; text-size-adjust: 100%; overflow-wrap: break-word } ${styles}</style>`;

function parse(address: string): URL | undefined {
  try {
    return new URL(address);
  } catch {
    return undefined; // no address at all
  }
}

/** The host of an address with the way there: "https://lexivo.app". */
export const originOf = (address: string): string => parse(address)?.origin ?? '';

export const hostOf = (address: string): string => parse(address)?.host ?? '';

/**
 * Who shows what an address leads to: the app itself, for these origins alone; the learner's browser, for the rest of
 * the web; nobody, for everything that a page might start on the device.
 */
export function openerOf(address: string, origins: readonly string[]): 'app' | 'browser' | 'nobody' {
  const url = parse(address);
  if (!url || !/^https?:$/.test(url.protocol)) return 'nobody';
  return origins.includes(url.origin) ? 'app' : 'browser';
}

/** Whether two addresses name one page, whatever their parameters. */
export function isSamePage(one: string, other: string): boolean {
  const [first, second] = [parse(one), parse(other)];
  return first !== undefined && first.origin === second?.origin && first.pathname === second.pathname;
}
