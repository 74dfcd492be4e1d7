/** Nothing is recorded, since an error can contain what a learner wrote. */
export function diagnosticError(_event: string, _error: unknown, _details?: Record<string, unknown>): void {}

/** Does nothing, since the app records no errors. */
export const installGlobalDiagnosticHandlers = (): (() => void) => () => {};
