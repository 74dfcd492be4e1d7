import type { IncomingHttpHeaders } from 'node:http';
import { isIPv6 } from 'node:net';
import settings from '../config/local-services.json' with { type: 'json' };

export { settings };

/** The path of an address in the settings: "/fn/auth" for "{services}/fn/auth". */
export function pathOf(name: keyof typeof settings): string {
  return settings[name].replace('{services}', '');
}

export function originOf({ protocol, host }: { protocol: string; host: string }): string {
  return `${protocol}://${host}`;
}

/** Checks the host name, since a website can make its own name lead to this computer (DNS rebinding). */
export const isLocal = ({ headers }: { headers: IncomingHttpHeaders }): boolean =>
  !headers['x-forwarded-for'] &&
  ['localhost', '127.0.0.1', '[::1]'].includes(URL.parse(`http://${headers.host}`)?.hostname ?? '');

/** Only the first half of an IPv6 address: callers can freely change the second half. */
export function networkOf({ ip }: { ip: string }): string {
  if (!isIPv6(ip) || ip.includes('.')) return ip;
  const [first = [], last = []] = ip.split('::').map((part) => part.split(':').filter(Boolean));
  const zeros = Array<string>(8 - first.length - last.length).fill('0');
  return [...first, ...zeros, ...last].slice(0, 4).join(':');
}
