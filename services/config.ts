import type { IncomingHttpHeaders } from 'node:http';
import { isIPv6 } from 'node:net';
import settings from '../config/local-services.json' with { type: 'json' };

export { settings };

/** Where a configured address is served: "{services}/fn/auth" is "/fn/auth" on this program. */
export function pathOf(name: keyof typeof settings): string {
  return settings[name].replace('{services}', '');
}

/** The address under which the caller has reached this program. Addresses in replies begin with it. */
export function originOf({ protocol, host }: { protocol: string; host: string }): string {
  return `${protocol}://${host}`;
}

/**
 * Whether a request comes from this machine, and not through a proxy. Only local host names are accepted, because a
 * website can point its own domain at 127.0.0.1 (DNS rebinding).
 */
export const isFromHere = ({ headers }: { headers: IncomingHttpHeaders }): boolean =>
  !headers['x-forwarded-for'] &&
  ['localhost', '127.0.0.1', '[::1]'].includes(URL.parse(`http://${headers.host}`)?.hostname ?? '');

/**
 * The caller's network address: one phone, or a whole school. An IPv6 connection has 2^64 addresses that share their
 * first half, so only that half counts.
 */
export function senderOf({ ip }: { ip: string }): string {
  if (!isIPv6(ip) || ip.includes('.')) return ip;
  const [first = [], last = []] = ip.split('::').map((part) => part.split(':').filter(Boolean));
  const zeros = Array<string>(8 - first.length - last.length).fill('0');
  return [...first, ...zeros, ...last].slice(0, 4).join(':');
}
