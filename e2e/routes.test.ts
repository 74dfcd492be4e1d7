/*
 * Makes one test for each address in the app's route table, so a new route of these kinds is
 * tested without a change here. Each page must open for a signed-in learner with its title, a
 * heading and no accessibility fault, and must keep its address.
 */
import { routeEntry, routesAt } from '../src/app/routeTable.ts';
import { addressOf } from './addresses.ts';
import { expectAccessible } from './accessibility.ts';
import { expect, test } from './session.ts';

const pages = routesAt('main', 'signedIn', 'always', 'overlay').flatMap((name) => {
  const { path, title } = routeEntry(name);
  // A conversation has no address before it begins, so another test opens the page of a conversation.
  return path === undefined || name === 'AiTalkSession' ? [] : [{ name, title, address: addressOf(path) }];
});

test.use({ contextOptions: { reducedMotion: 'reduce' } });

for (const { name, title, address } of pages) {
  test(`${address} opens ${name}, for everybody`, async ({ page, openSignedIn }) => {
    await openSignedIn(address);
    // The settings have no page of their own: their address ends at /home, under the title of the
    // home page.
    await expect(page).toHaveTitle(name === 'Settings' ? '首页 - Lexivo' : `${title} - Lexivo`);
    await expect(page.getByRole('heading').first()).toBeVisible();
    await expectAccessible(page);
    await expect(page.getByRole('heading').first()).toBeVisible();
    await expect(page).toHaveURL(name === 'Settings' ? '/home' : address);
  });
}
