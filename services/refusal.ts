/** An error whose message the learner reads. `status` becomes the HTTP status. */
export class Refusal extends Error {
  readonly status: number | undefined;

  constructor(message: string, status?: number) {
    super(message);
    this.status = status;
  }
}

export const signedOut = () => new Refusal('登录状态已失效，请重新登录', 401);

/** Makes the app delete the learner's data from the device, too. */
export class AccountDeleted extends Refusal {
  constructor() {
    super('账号已注销，请重新注册', 401);
  }
}
export const notAllowed = () => new Refusal('当前操作未授权，请联系管理员', 403);

export type Log = (line: string) => void;

/** Uncaught errors are logged and don't end the program: all data is safe in the database. */
export function outliveFailures(log: Log): void {
  process.on('uncaughtException', (error: unknown) =>
    log(`Failed unheard: ${error instanceof Error ? error.stack : String(error)}`),
  );
  // An error of the log itself can't be logged: that would fail again, without end.
  for (const output of [process.stdout, process.stderr]) output.on('error', () => {});
}

export function explain(error: unknown, log: Log): { status?: number; message: string } {
  if (error instanceof Refusal) return { status: error.status, message: error.message };
  const status = Number((error as { statusCode?: unknown }).statusCode ?? 500);
  if (status === 413) return { status, message: '内容过大，无法上传' };
  if (status < 500) return { status, message: '请求内容无法识别' };
  log(String(error instanceof Error ? error.stack : error));
  return { status: 500, message: '服务暂时不可用，请稍后重试' };
}
