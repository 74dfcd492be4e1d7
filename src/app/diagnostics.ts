// One place through which events and failures are reported. Diagnostics are switched off: nothing is recorded.

export const DIAGNOSTIC_LOGGING_ENABLED = false;

type Details = Record<string, unknown>;

/** Whatever a learner wrote or may not be known stays out, whoever switches this on. */
const PRIVATE = /answer|chinese|content|english|inputtext|password|secret|text|token|translation/i;

const withoutPrivate = (details: Details): Details =>
  Object.fromEntries(Object.entries(details).filter(([key]) => !PRIVATE.test(key)));

export type DiagnosticLogger = {
  setContext(details: Details): void;
  log(event: string, details?: Details): void;
  error(event: string, error: unknown, details?: Details): void;
};

export function createDiagnosticLogger(
  sink: (...words: unknown[]) => void = console.log,
  errorSink: (...words: unknown[]) => void = console.error,
  clock: () => number = Date.now,
): DiagnosticLogger {
  let context: Details = {};
  return {
    setContext(details) {
      if (DIAGNOSTIC_LOGGING_ENABLED) context = withoutPrivate(details);
    },
    log(event, details = {}) {
      if (DIAGNOSTIC_LOGGING_ENABLED) sink(clock(), event, { ...context, ...withoutPrivate(details) });
    },
    error(event, error, details = {}) {
      if (DIAGNOSTIC_LOGGING_ENABLED) errorSink(clock(), event, error, { ...context, ...withoutPrivate(details) });
    },
  };
}

const logger = createDiagnosticLogger();

export const diagnosticLog = logger.log;
export const diagnosticError = logger.error;
export const setDiagnosticContext = logger.setContext;

/** Gives the way to take the handlers away again. */
export const installGlobalDiagnosticHandlers = (): (() => void) => () => {};
