// Usage statistics are reported at fixed points through these two. No service stands behind them: nothing is
// recorded and nothing leaves the app, and callers look at no result.

export const initUmeng = (): boolean => false;

export function trackEvent(_category: string, _action: string, _label?: string, _value?: unknown): void {
  initUmeng();
}
