// All failures are reported through this function. It records nothing, since an event may hold what a learner wrote.

export function diagnosticError(_event: string, _error: unknown, _details?: Record<string, unknown>): void {}

/** Returns the function that removes the handlers again. */
export const installGlobalDiagnosticHandlers = (): (() => void) => () => {};
