// Placeholders: the app records no usage statistics.

export const initUmeng = (): boolean => false;

export function trackEvent(_category: string, _action: string, _label?: string, _value?: unknown): void {
  initUmeng();
}
