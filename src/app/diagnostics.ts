/** The app reports its failures here. Nothing is recorded, since an event may hold what a learner wrote. */
export function diagnosticError(_event: string, _error: unknown, _details?: Record<string, unknown>): void {}

/** A placeholder that installs no handlers, and returns a function that does nothing. */
export const installGlobalDiagnosticHandlers = (): (() => void) => () => {};
