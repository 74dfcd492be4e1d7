/*
 * Pairs a lesson with a second browser that shows the answer to the current question. The lesson
 * page creates a session with a short code, which the test picks out of the responses and types
 * into the other device. Then the pairing has to outlast a lost network and a reload, and end when
 * the device unbinds, after which the lesson gets a new code that can be bound in turn.
 */
import { expect, test } from './session.ts';

test('a second device shows the answers of a lesson', async ({ page, openSignedIn, learner, browser, services }) => {
  // Short codes in the order of their creation, so the length also tells how often the lesson has
  // asked for a new one.
  const sessions: string[] = [];
  page.on('response', async (response) => {
    if (response.request().postData()?.includes('"createSession"'))
      sessions.push((await response.json()).data.shortCode);
  });
  await openSignedIn();
  const streamer = { phone: learner.phone, roles: 'user,streamer' };
  await expect(await page.request.put('/dev/roles', { data: streamer })).toBeOK();
  await page.goto('/lesson/unit_airport?coursePackId=lexivo_book1012&courseTitle=机场');
  await page.getByRole('button', { name: '显示答题助手二维码' }).tap();
  await expect(page.getByRole('button', { name: '立即刷新' })).toBeInViewport();
  await expect.poll(() => sessions.length).toBe(1);

  // A separate context shares no cookies or storage with the learner's page, so the device knows
  // nothing but the code.
  const context = await browser.newContext({ baseURL: services.url, serviceWorkers: 'block' });
  const device = await context.newPage();
  await device.goto('/assistant');
  await device.getByRole('button', { name: '同意', exact: true }).click();
  await device.getByRole('textbox', { name: '主播短码' }).fill(sessions[0]!);
  await device.getByRole('button', { name: '绑定助手' }).click();
  await expect(device.getByText('已连接')).toBeVisible();
  const answer = device.getByLabel(/^答案：/);
  await expect(answer).not.toHaveText('-');
  const first = await answer.innerText();

  await context.setOffline(true);
  await expect(device.getByRole('alert')).toContainText('网络连接失败');
  await expect(answer).toHaveText(first);
  await page.getByRole('button', { name: '收起答题助手二维码' }).tap();
  // The question changes while the device is offline, so the new answer below proves that it
  // catches up after reconnecting.
  await page.getByRole('button', { name: '下一题' }).first().tap();
  await context.setOffline(false);
  await expect(answer).not.toHaveText(first);
  await expect(device.getByRole('alert')).toBeHidden();

  const second = await answer.innerText();
  await device.reload();
  await expect(answer).toHaveText(second);

  await device.getByRole('button', { name: '解绑' }).click();
  await expect(page.getByText('主播助手绑定已过期，短码已刷新，请重新扫码')).toBeVisible({ timeout: 10_000 });
  await expect.poll(() => sessions.length).toBe(2);

  // The address of the lesson's QR code fills in the short code, but connects only after a tap.
  await device.goto(`/assistant?shortCode=${sessions[1]}&autoBind=1`);
  await device.getByRole('button', { name: '绑定助手' }).click();
  // The lesson hasn't moved on since, so the new session has to show the same answer.
  await expect(answer).toHaveText(second);
  await context.close();
});
