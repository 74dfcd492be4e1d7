/*
 * Feeds strings, errors and plain objects to `getUserFriendlyErrorMessage` and compares the exact
 * sentence that comes back. The rows cover its order of decisions: readable Chinese is kept, then
 * the wording table is searched by status and keyword, then the fallback applies. A second test
 * checks that `createUserFriendlyError` rewords an `Error` in place, so its status and reply body
 * survive.
 */
import { describe, expect, it } from 'vitest';
import { createUserFriendlyError, getUserFriendlyErrorMessage, NETWORK_FAILED, requestError } from './errorWording';

const SIGNED_OUT = '登录状态已失效，请重新登录';
const MISSING = '请求的内容不存在或已失效';
const TIMEOUT = '请求超时，请稍后重试';
const UNAVAILABLE = '服务暂时不可用，请稍后重试';
const WRONG_CODE = '验证码错误，请重新输入';
const OTHERWISE = '操作失败，请稍后重试';

describe('what a learner reads when something fails', () => {
  // An empty message yields the fallback before the status is read, hence the second 401 row.
  // `E_FAIL` is taken before the nested 404 and becomes NaN, which matches no row. "Network error:
  // timeout of 30000ms" fits two rows of the table, and the earlier one, for timeouts, wins.
  it.each([
    ['JWT expired', SIGNED_OUT],
    [requestError('nope', { status: 401 }), SIGNED_OUT],
    [requestError('', { status: 401 }), OTHERWISE],
    [{ message: 'x', code: '403' }, '当前操作未授权，请联系管理员'],
    [{ message: 'x', response: { status: 404 } }, MISSING],
    [{ message: 'x', code: 'E_FAIL', response: { status: 404 } }, OTHERWISE],
    [{ message: 'x', responseBody: { statusCode: 429 } }, '操作过于频繁，请稍后再试'],
    ['Network error: timeout of 30000ms', TIMEOUT],
    [new TypeError('Network request failed'), NETWORK_FAILED],
    [new TypeError('Failed to fetch'), NETWORK_FAILED],
    [requestError('what?', { status: 503 }), UNAVAILABLE],
    [requestError('HTTP错误: 503', { status: 503 }), UNAVAILABLE],
    [requestError('知识点详情加载失败: 404', { status: 404 }), MISSING],
    [requestError('页面加载失败（HTTP 418）', { status: 418 }), OTHERWISE],
    [requestError('上传失败: 403 Forbidden', { status: 403 }), '当前操作未授权，请联系管理员'],
    ['云函数调用失败: Bad Gateway', UNAVAILABLE],
    ['云函数调用失败: ', OTHERWISE], // HTTP/2 sends no status text
    ['连接在收到最终结果前关闭: 1006', OTHERWISE],
    ['保存异常：ECONNRESET', NETWORK_FAILED],
    ['WebSocket 握手超时', OTHERWISE],
    ['仅支持图片（JPG、PNG）', '仅支持图片（JPG、PNG）'],
    ...[
      '客服电话：400-820-0000，工作日有人接听',
      '请拨打客服电话：400-820-0000',
      '有危险时请报警（110）',
      '本月的对话已用完，需要更多请写信：vip@lexivo.cn',
      '请加老师微信：lexivo2026',
      '新版本请到官网下载：https://lexivo.cn/app',
    ].map((said): [string, string] => [said, said]),
    [{ errStr: 'DATABASE_REQUEST_FAILED' }, UNAVAILABLE],
    ['E11000 duplicate key', '数据已存在，请勿重复提交'],
    ['Invalid  code', WRONG_CODE],
    ['SMS code has expired', '验证码已过期，请重新发送'],
    ['smscode', WRONG_CODE],
    ['laptop', OTHERWISE],
    ['hotplate otpX', WRONG_CODE],
    [{ errMsg: 'Invalid phone' }, '手机号格式不正确，请重新输入'],
    [' 余额\n  不足 ', '余额 不足'],
    ['timeout，', TIMEOUT],
    [404, OTHERWISE],
    [null, OTHERWISE],
  ])('%o: %s', (error, sentence) => {
    expect(getUserFriendlyErrorMessage(error)).toBe(sentence);
  });

  it('keeps the error and what came with it', () => {
    const error = requestError('sys_err', { status: 500, responseBody: { a: 1 } });
    expect(createUserFriendlyError(error)).toBe(error);
    // The call above has already replaced "sys_err" with a Chinese sentence, which now counts as
    // readable, so "again" isn't used.
    expect(createUserFriendlyError(error, 'again')).toMatchObject({
      message: UNAVAILABLE,
      status: 500,
      responseBody: { a: 1 },
    });
    // `message` is an inherited getter here, so this fails if the function assigns to it.
    expect(createUserFriendlyError(new DOMException('aborted', 'AbortError'), '已取消').message).toBe('已取消');
    expect(createUserFriendlyError({ msg: 'offline' }).message).toBe(NETWORK_FAILED);
  });
});
