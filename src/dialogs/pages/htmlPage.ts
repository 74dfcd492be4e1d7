import { requestError } from '@/app/requests/errorWording';
import { request } from '@/app/requests/request';

// Loads web pages and adapts their HTML to the app.

export type HtmlDocument = {
  html: string;
  /** The address after all redirects, from which relative links start. */
  address: string;
};

export async function fetchHtmlDocument(address: string): Promise<HtmlDocument> {
  const reply = await request(address, {
    headers: { Accept: 'text/html; charset=utf-8, text/html;q=0.9, */*;q=0.8' },
  });
  if (!reply.ok) throw requestError(`HTTP ${reply.status}`, { status: reply.status });
  return { html: reply.text, address: reply.address };
}

/** Whether a hotel's Wi-Fi has replaced the http page by its own sign-in page. */
export const isCaptivePortal = (address: string, html: string): boolean =>
  /^http:/i.test(address) && /<(form|input|button)\b|http-equiv=["']?refresh/i.test(html);

/** Inserts `lines` into the page's head, which is added if it's missing. */
export function injectHtmlDocument(html: string, lines: string): string {
  const head = /<head(\s[^>]*)?>/i.exec(html);
  if (!head) return `<!doctype html><html><head>${lines}</head><body>${html}</body></html>`;
  const end = head.index + head[0].length;
  return html.slice(0, end) + lines + html.slice(end);
}

const FONTS =
  '"PingFang SC", PingFangSC-Regular, "Hiragino Sans GB", STHeiti, "Heiti SC", "Noto Sans CJK SC", "Microsoft YaHei", system-ui, -apple-system, Roboto, sans-serif';

/** Lines for a page's head that make it readable on a phone, in Chinese fonts. */
export const readableHead = (styles: string, viewport = ''): string =>
  `<meta charset="UTF-8"><meta name="viewport" content="width=device-width, initial-scale=1.0, maximum-scale=1.0${viewport}">` +
  `<style>* { font-family: ${FONTS} !important; -webkit-text-size-adjust: 100%; text-size-adjust: 100%; overflow-wrap: break-word } ${styles}</style>`;

function parse(address: string): URL | undefined {
  try {
    return new URL(address);
  } catch {
    return undefined; // `URL` throws for a text that isn't an address
  }
}

/** The protocol and host of an address: "https://lexivo.app". */
export const originOf = (address: string): string => parse(address)?.origin ?? '';

export const hostOf = (address: string): string => parse(address)?.host ?? '';

/** Links such as `tel:` open nowhere, because they could start another app. */
export function openerOf(address: string, origins: readonly string[]): 'app' | 'browser' | 'nobody' {
  const url = parse(address);
  if (!url || !/^https?:$/.test(url.protocol)) return 'nobody';
  return origins.includes(url.origin) ? 'app' : 'browser';
}

/** Two addresses of the same page can have different queries. */
export function isSamePage(one: string, other: string): boolean {
  const [first, second] = [parse(one), parse(other)];
  return first !== undefined && first.origin === second?.origin && first.pathname === second.pathname;
}
