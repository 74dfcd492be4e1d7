import type { IncomingHttpHeaders } from 'node:http';
import { isIPv6 } from 'node:net';
import settings from '../config/local-services.json' with { type: 'json' };

export { settings };

/**
 * The path of an address in the settings, where "{services}" stands for this server: "{services}/fn/auth" gives
 * "/fn/auth".
 */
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
 * The network address that a request comes from, which a whole school may share. Only the first half of an IPv6 address
 * counts, because one connection has 2^64 addresses with the same first half.
 */
export function senderOf({ ip }: { ip: string }): string {
  if (!isIPv6(ip) || ip.includes('.')) return ip;
  const [first = [], last = []] = ip.split('::').map((part) => part.split(':').filter(Boolean));
  const zeros = Array<string>(8 - first.length - last.length).fill('0');
  return [...first, ...zeros, ...last].slice(0, 4).join(':');
}
