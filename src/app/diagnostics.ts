// One place through which failures are reported. Diagnostics are switched off: nothing is recorded, for an event may
// hold what a learner wrote.

export function diagnosticError(_event: string, _error: unknown, _details?: Record<string, unknown>): void {}

/** Gives the way to take the handlers away again. */
export const installGlobalDiagnosticHandlers = (): (() => void) => () => {};
