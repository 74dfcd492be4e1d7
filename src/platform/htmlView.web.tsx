import { useEffect, useEffectEvent, useMemo, useRef } from 'react';
import type { HtmlView as contract, HtmlViewProps } from './htmlView';

// The document is in a sandboxed iframe, so only a script inside can report tapped links.

const REPORT_LINKS = `
addEventListener('click', (event) => {
  const link = event.target.closest?.('a[href]');
  if (typeof link?.href !== 'string' || event.defaultPrevented) return;
  event.preventDefault();
  const [page, part] = link.href.split('#');
  if (part !== undefined && page === document.baseURI) document.getElementById(decodeURI(part))?.scrollIntoView();
  else parent.postMessage({ link: link.href }, '*');
});
addEventListener('keydown', ({ key }) => {
  if (key === 'Escape') parent.postMessage({ isEscape: true }, '*');
});`;

const quoted = (text: string) => text.replaceAll('&', '&amp;').replaceAll('"', '&quot;');

/** Comes before the document, so that the security policy applies to all of it. */
function head({ address, runsScripts }: Pick<HtmlViewProps, 'address' | 'runsScripts'>): string {
  const nonce = Array.from(crypto.getRandomValues(new Uint32Array(4)), (part) => part.toString(36)).join('');
  const policy = `default-src 'none'; style-src 'unsafe-inline' http: https:; img-src http: https: data:; font-src http: https: data:; script-src 'nonce-${nonce}'`;
  return [
    '<!doctype html>',
    runsScripts ? '' : `<meta http-equiv="Content-Security-Policy" content="${policy}">`,
    `<base href="${quoted(address.split('#')[0] ?? '')}">`,
    `<script nonce="${nonce}">${REPORT_LINKS}</script>`,
  ].join('');
}

export const HtmlView = (({ title, html, address, runsScripts, onLink }) => {
  const frame = useRef<HTMLIFrameElement>(null);
  const document = useMemo(() => head({ address, runsScripts }) + html, [html, address, runsScripts]);

  const listen = useEffectEvent(({ source, data }: MessageEvent) => {
    if (source !== frame.current?.contentWindow) return;
    if (data?.isEscape) frame.current?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));
    if (typeof data?.link === 'string') onLink(data.link);
  });
  useEffect(() => {
    const onMessage = (event: MessageEvent) => listen(event);
    window.addEventListener('message', onMessage);
    return () => window.removeEventListener('message', onMessage);
  }, []);

  return (
    <iframe
      ref={frame}
      title={title}
      // Without `allow-same-origin`, the document can't read what the app has stored in the browser.
      sandbox="allow-scripts"
      srcDoc={document}
      // `minHeight: 0` lets the frame shrink in a low window.
      style={{ border: 0, flex: 1, minHeight: 0, width: '100%' }}
    />
  );
}) satisfies typeof contract;
