/** The app reports its failures here. Nothing is recorded, since an event may hold what a learner wrote. */
export function diagnosticError(_event: string, _error: unknown, _details?: Record<string, unknown>): void {}

/** Installs no handlers for uncaught errors, because nothing is recorded. */
export const installGlobalDiagnosticHandlers = (): (() => void) => () => {};
