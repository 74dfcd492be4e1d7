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

/** A website can give this machine a name of its own, under which a browser here takes us for that site. */
export const isOwnMachine = (origin: string): boolean =>
  ['localhost', '127.0.0.1', '[::1]'].includes(URL.parse(origin)?.hostname ?? '');
