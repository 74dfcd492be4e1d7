import type { IncomingHttpHeaders } from 'node:http';
import { isIPv6 } from 'node:net';
import settings from '../config/local-services.json' with { type: 'json' };

export { settings };

/** Where a configured address is served: "{services}/fn/auth" is "/fn/auth" on this program. */
export function pathOf(name: keyof typeof settings): string {
  return settings[name].replace('{services}', '');
}

/** Where this program was reached: on this machine, or over the network from a phone. Addresses in replies begin with it. */
export function originOf({ protocol, host }: { protocol: string; host: string }): string {
  return `${protocol}://${host}`;
}

/**
 * Whether somebody on this machine asks. A website can give it a name of its own, under which a browser here takes us for
 * that site; and what a proxy has passed on may come from anywhere.
 */
export const isFromHere = ({ headers }: { headers: IncomingHttpHeaders }): boolean =>
  !headers['x-forwarded-for'] &&
  ['localhost', '127.0.0.1', '[::1]'].includes(URL.parse(`http://${headers.host}`)?.hostname ?? '');

/**
 * Who sends a request, as far as the network tells: a phone, or a whole school. Whoever has an IPv6 address has 2^64 of
 * them; they have the first half in common.
 */
export function senderOf({ ip }: { ip: string }): string {
  if (!isIPv6(ip) || ip.includes('.')) return ip;
  const [first = [], last = []] = ip.split('::').map((part) => part.split(':').filter(Boolean));
  const zeros = Array<string>(8 - first.length - last.length).fill('0');
  return [...first, ...zeros, ...last].slice(0, 4).join(':');
}
