/** Nothing is recorded, since an error can contain what a learner wrote. */
export function diagnosticError(_event: string, _error: unknown, _details?: Record<string, unknown>): void {}

/** The place to record errors that nothing else catches. The app records none, since they can contain private texts. */
export const installGlobalDiagnosticHandlers = (): (() => void) => () => {};
