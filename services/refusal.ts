/** An error whose message the learner reads. `status` becomes the HTTP status. */
export class Refusal extends Error {
  readonly status: number | undefined;

  constructor(message: string, status?: number) {
    super(message);
    this.status = status;
  }
}

export const signedOut = () => new Refusal('登录状态已失效，请重新登录', 401);

/**
 * The session has ended because the account was deleted: the app then also deletes the learner's data on the device.
 */
export class AccountDeleted extends Refusal {
  constructor() {
    super('账号已注销，请重新注册', 401);
  }
}
export const notAllowed = () => new Refusal('当前操作未授权，请联系管理员', 403);

export type Log = (line: string) => void;

/**
 * Logs uncaught errors instead of ending the program. That is safe, because lasting data is in a database with
 * transactions.
 */
export function outliveFailures(log: Log): void {
  process.on('uncaughtException', (error: unknown) =>
    log(`Failed unheard: ${error instanceof Error ? error.stack : String(error)}`),
  );
  // When nobody reads the log any more, writing to it fails. Logging that failure would fail, too, again and again.
  for (const output of [process.stdout, process.stderr]) output.on('error', () => {});
}

/** Any error as a message to the learner. Unexpected ones go to the log in full. */
export function explain(error: unknown, log: Log): { status?: number; message: string } {
  if (error instanceof Refusal) return { status: error.status, message: error.message };
  const status = Number((error as { statusCode?: unknown }).statusCode ?? 500);
  if (status === 413) return { status, message: '内容过大，无法上传' };
  if (status < 500) return { status, message: '请求内容无法识别' };
  log(String(error instanceof Error ? error.stack : error));
  return { status: 500, message: '服务暂时不可用，请稍后重试' };
}
