// Placeholders for usage statistics: no service stands behind them, so nothing is recorded and nothing leaves the app.

export const initUmeng = (): boolean => false;

export function trackEvent(_category: string, _action: string, _label?: string, _value?: unknown): void {
  initUmeng();
}
