import settings from '../config/local-services.json' with { type: 'json' };

export { settings };

/** Where a configured address is served: "{services}/fn/auth" is "/fn/auth" on this program. */
export function pathOf(name: keyof typeof settings): string {
  return settings[name].replace('{services}', '');
}
