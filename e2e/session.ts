/*
 * Gives tests a learner who is signed in without going through the login page. A device signs in
 * to the test services, its session is written into the browser's IndexedDB, and then the app is
 * opened and finds it there. Other helpers read the same store back, where values lie as JSON text
 * under their keys.
 */
import type { Page } from '@playwright/test';
import { TERMS_EDITION } from '../src/app/config/terms.ts';
import type { LearnSettingsPatch } from '../src/app/settings/learnSettings.ts';
import { Device } from '../services/testDevice.ts';
import { expect, test as journey } from './journey.ts';

export { expect };

type Learner = {
  /**
   * False leaves the identity dialog free to open by itself.
   */
  isIdentityAsked: boolean;
  /**
   * The map is left out because `storeSession` fills it from `isIdentityAsked`.
   */
  settings: Omit<LearnSettingsPatch, 'userInfoDialogAutoShownMap'>;
};

type Session = {
  /** Opens the app, in which the learner is already signed in. */
  openSignedIn(address?: string, learner?: Partial<Learner>): Promise<void>;
};

export const test = journey.extend<Session>({
  async openSignedIn({ page, services, learner, expectedErrors }, use) {
    // Belongs to one test, since the fixture is set up anew for each.
    let hasSession = false;
    await use(async (address = '/', known = {}) => {
      // After a second sign-in, the services refuse uploads with 409 until the app has downloaded all data.
      if (hasSession) expectedErrors.push(/409/);
      hasSession = true;
      // The session must be stored before the app loads, or the app would start signed out.
      await storeSession(page, await Device.signIn(services.url, learner.phone, services.codes), known);
      // The used code is removed, so a later sign-in with this phone can't pick it up again.
      services.codes.delete(learner.phone);
      await page.goto(address);
    });
  },
});

/** A part of Playwright's `Page`, which the benchmark's pages also have. */
export type Tab = {
  goto(url: string): Promise<unknown>;
  evaluate<Result, Argument>(
    work: (argument: Argument) => Result | Promise<Result>,
    argument: Argument,
  ): Promise<Result>;
};

export async function storeSession(
  page: Tab,
  { url, token, userId }: Device,
  { isIdentityAsked = true, settings }: Partial<Learner> = {},
): Promise<void> {
  await page.goto(`${url}/favicon.ico`); // the same site, without the app
  await page.evaluate(store, {
    '@privacy_consent': { accepted: true, edition: TERMS_EDITION },
    '@auth_token': token,
    '@learner_data_owner': userId,
    learn_settings: {
      ...(settings && { isNew: true, ...settings }),
      userInfoDialogAutoShownMap: isIdentityAsked ? { [userId]: true } : {},
    },
  });
}

/** The app stores changes a moment later, so use `expect.poll`. */
export const storedText = (page: Tab, key: string): Promise<string> =>
  page.evaluate(async (name) => {
    // Opened without a version, the database keeps the one it has. The store `values` must exist
    // already, made by `storeSession` or the app, or the transaction throws.
    const request = indexedDB.open('lexivo');
    await new Promise((resolve) => (request.onsuccess = resolve));
    const reading = request.result.transaction('values').objectStore('values').get(name);
    await new Promise((resolve) => (reading.onsuccess = resolve));
    request.result.close();
    // A key that was never stored gives an empty text, so a poll can go on until the value is
    // there.
    return reading.result ?? '';
  }, key);

export const storedKeys = (page: Tab): Promise<string[]> =>
  page.evaluate(async () => {
    const request = indexedDB.open('lexivo');
    await new Promise((resolve) => (request.onsuccess = resolve));
    const reading = request.result.transaction('values').objectStore('values').getAllKeys();
    await new Promise((resolve) => (reading.onsuccess = resolve));
    request.result.close();
    return reading.result.map(String);
  }, undefined);

/** Runs in the page, so it can use nothing else from this file. */
async function store(values: Record<string, unknown>): Promise<void> {
  const request = indexedDB.open('lexivo');
  // Runs just when the database is new. On a second sign-in the store exists and its other values
  // stay.
  request.onupgradeneeded = () => request.result.createObjectStore('values');
  await new Promise((resolve) => (request.onsuccess = resolve));
  const writing = request.result.transaction('values', 'readwrite');
  // Texts are turned into JSON too, so a token lies there with its quotation marks.
  for (const [key, value] of Object.entries(values)) writing.objectStore('values').put(JSON.stringify(value), key);
  // Waits for the whole transaction, not for single values, because the page is left right
  // afterwards.
  await new Promise((resolve) => (writing.oncomplete = resolve));
  request.result.close();
}

export async function startFirstLesson(page: Page): Promise<void> {
  await page
    .getByRole('button', { name: /^开始学习：/ })
    .first()
    .click();
  // Without `exact`, the name would also match the buttons 开始学习：… of the step before.
  await page.getByRole('button', { name: '开始学习', exact: true }).click();
}
