/*
 * Changes two shortcuts in the settings dialog, one by pressing keys and one by typing their
 * names, and then runs a full sync. The sync is slowed down so that its state can be watched while
 * the learner moves between tabs.
 */
import { expect, test } from './session.ts';

test('a learner changes a key of lessons and syncs by hand', async ({ page, openSignedIn, setFaults }) => {
  await openSignedIn('/contact');
  await page.getByRole('button', { name: '设置', exact: true }).click();
  const settings = page.getByRole('dialog', { name: '设置', exact: true });
  await expect(settings.getByText('主单词字体')).toBeVisible();

  await settings.getByRole('tab', { name: '快捷键' }).click();
  await settings.getByRole('button', { name: '编辑：播放发音' }).click();
  await page.keyboard.press('Control+KeyL');
  await page.getByRole('button', { name: '保存' }).click();
  // Without `exact`, a single letter would match any text that contains it, in either case.
  await expect(settings.getByText('L', { exact: true })).toBeVisible();

  await expect(page.getByRole('dialog', { name: '编辑快捷键' })).toBeHidden();
  await settings.getByRole('button', { name: '编辑：显示/隐藏答案' }).click();
  // On a touch screen, learners type the names of the keys.
  const typed = page.getByRole('textbox', { name: '新的快捷键' });
  // "Jm" names no single key, so it is refused and the field stays open for another try. Small
  // letters are accepted below, and the key is shown as J.
  await typed.fill('Ctrl+Jm');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toContainText('请换一个');
  await typed.fill('ctrl+j');
  await page.keyboard.press('Enter');
  await expect(settings.getByText('J', { exact: true })).toBeVisible();

  await settings.getByRole('tab', { name: '数据同步' }).click();
  // Must be set before the sync starts. One answer comes 3 seconds late, which leaves time to
  // change tabs while the sync still runs.
  await setFaults({ route: 'getMistakes', delayMs: 3000, times: 1 });
  await settings.getByRole('button', { name: '完整同步' }).click();
  // Leaving the tab and coming back must not lose the running sync: upload stays locked and the
  // button stays busy.
  await settings.getByRole('tab', { name: '界面' }).click();
  await settings.getByRole('tab', { name: '数据同步' }).click();
  await expect(settings.getByRole('button', { name: '上传' })).toBeDisabled();
  await expect(settings.getByRole('button', { name: '完整同步' })).toHaveAttribute('aria-busy', 'true');
  await expect(page.getByText('完整同步成功！')).toBeVisible();
  await page.getByRole('button', { name: '确定' }).click();
  await expect(settings.getByRole('button', { name: '上传' })).toBeEnabled();
  await settings.getByRole('button', { name: '关闭', exact: true }).click();
  await expect(settings).toBeHidden();
});
