/*
 * Puts the services' data file back to an earlier copy and checks that what the learners had done
 * returns from their devices. Most tests follow one pattern: take copies with `backUp`, let
 * devices learn, note what `seenOn` shows, call `restore` with the number of a copy, go on using
 * the devices and compare again. The order of the copies matters, because `restore` picks them by
 * number, starting at 0. The last test instead hands a fixed list of steps to `findFault`, which
 * must find nothing.
 */
import { beforeAll, expect, test } from 'vitest';
import { DAY } from '../../src/app/values/days.ts';
import { bundleApps, type Device } from './device.ts';
import { findFault } from './run.ts';
import { MINUTE, openSchool, seenOn } from './testSchool.ts';
import type { Step } from './steps.ts';

// A school's server fails, and its services go on with yesterday's backup or without any data.

beforeAll(() => bundleApps({}));

/**
 * The learner isn't signed out here, so the app starts again with whatever the disk still holds.
 */
async function restart(device: Device): Promise<void> {
  device.kill();
  device.start();
  await device.app.start();
}

/** The app doesn't get the replies that tell of the restored backup. */
function endLessonWithoutReplies(device: Device): Promise<unknown> {
  device.requestFailures.push({ request: 'get', outcome: 'gets no reply', times: 3 });
  return device.app.endLesson();
}

test.each([
  ['a lesson later', 'yesterday', ({ app }: Device) => app.endLesson()],
  ['a lesson later', 'none', ({ app }: Device) => app.endLesson()],
  ['a lesson later, with lost replies', 'yesterday', endLessonWithoutReplies],
  ['when the learner signs out', 'yesterday', ({ app }: Device) => app.signOut()],
  ['the next morning', 'yesterday', restart],
])('%s, what the services have forgotten is back: the backup is of %s', async (_when, backup, goOn) => {
  const { dataFile, time, wait, signIn, open, learn } = await openSchool();
  // Copy 0 is taken before anybody signs in, so restoring it takes away both learners' accounts.
  dataFile.backUp(0);
  const phone = await open('phone', '13800000001');
  await learn(phone, 'on day 1');
  // Copy 1 lies between the two days and before the newcomer's first sign-in, so restoring it
  // loses day 2 and the newcomer's account.
  dataFile.backUp(time.now);
  await learn(phone, 'on day 2');
  const newcomer = await open('tablet', '13800000002');
  await learn(newcomer, 'by a newcomer');
  const [known, knownOfNewcomer] = [seenOn(phone), seenOn(newcomer)];
  // Makes sure that no kind of data is empty, since comparing empty data later would prove
  // nothing.
  expect(Object.entries(known).filter(([, things]) => !Object.keys(things).length)).toEqual([]);

  dataFile.restore(backup === 'none' ? 0 : 1);
  await time.pass(DAY);
  if (backup === 'none') await wait(restart(phone));
  else await wait(Promise.resolve(goOn(phone)));
  await wait(restart(newcomer)); // the session was made after the backup
  expect(newcomer.app.learner()).toBeNull();
  for (const [device, number, seen] of [
    [phone, '13800000001', known],
    [newcomer, '13800000002', knownOfNewcomer],
  ] as const) {
    await time.pass(MINUTE);
    // A device that was signed out, as the newcomer's was, needs a new sign-in before its data can
    // be compared.
    if (!device.app.learner()) await signIn(device, number);
    expect(seenOn(device)).toEqual(seen);
    // A new device has no data of its own, so it shows whether the lost data have reached the
    // services again.
    const another = await open(`new ${device.name}`, number);
    expect(seenOn(another)).toEqual(seen);
  }
});

test('what the services have forgotten goes up at the next start, when the app was closed on the way', async () => {
  const { dataFile, time, wait, open, learn } = await openSchool();
  const phone = await open('phone', '13800000001');
  dataFile.backUp(time.now);
  await learn(phone, 'since the backup');
  const known = seenOn(phone);
  dataFile.restore(0);
  phone.requestFailures.push({ request: 'syncMistakes', outcome: 'is late', times: 1 });
  expect(await wait(phone.app.endLesson())).toBe(true);
  // Half a minute is less than the other waits, so that the restart comes while work that follows
  // the lesson can still be under way.
  await time.pass(MINUTE / 2);
  await wait(restart(phone));
  await time.pass(MINUTE);
  expect(seenOn(await open('tablet', '13800000001'))).toEqual(known);
});

test('what two devices bring back at the same time counts once', async () => {
  const { dataFile, time, wait, open, learn } = await openSchool();
  const devices = [await open('phone', '13800000001'), await open('tablet', '13800000001')] as const;
  const [phone, tablet] = devices;
  dataFile.backUp(time.now);
  await learn(phone, 'since the backup');
  // Both devices must hold the lesson before the restore, so that both have the same data to bring
  // back.
  await wait(tablet.app.synchronise());
  const known = seenOn(tablet);
  expect(seenOn(phone)).toEqual(known);
  dataFile.restore(0);
  await wait(Promise.all(devices.map(({ app }) => app.synchronise())));
  // One more round in turn lets each device fetch what the other has uploaded; a lesson counted
  // twice would show now.
  for (const { app } of devices) await wait(app.synchronise());
  expect(devices.map(seenOn)).toEqual([known, known]);
});

test('a lesson whose upload got no reply counts once after another device has brought it back', async () => {
  const { dataFile, time, wait, open, learn } = await openSchool();
  const [phone, tablet] = [await open('phone', '13800000001'), await open('tablet', '13800000001')];
  dataFile.backUp(time.now);
  phone.requestFailures.push({ request: 'sync', outcome: 'gets no reply', times: Infinity });
  await learn(phone, 'since the backup');
  phone.recover();
  const known = seenOn(phone);
  await wait(tablet.app.synchronise());
  dataFile.restore(0);
  // The tablet brings the lesson back first, then the phone sends its unconfirmed one, and the
  // tablet's second turn would reveal a double count.
  for (const { app } of [tablet, phone, tablet]) await wait(app.synchronise());
  expect([phone, tablet].map(seenOn)).toEqual([known, known]);
});

test('a storm blames nobody for a word that the services and then its only device have lost', async () => {
  // With `on` as 1, `takeStep` uses the tablet for each step.
  const tablet = (what: Step['what']): Step => ({ on: 1, what, choice: 0, msUntilNextStep: MINUTE, seed: 1 });
  const goOffline = tablet('changeNetwork');
  // The restored backup takes the word from the services, the lesson ends offline, and the
  // snapshot then takes it from the tablet. No copy is left, so `recordDiskReset` must have
  // stopped requiring it.
  const disasters = [tablet('restoreBackup'), tablet('endLesson'), tablet('restoreSnapshot')];
  expect(await findFault([tablet('master'), tablet('endLesson'), goOffline, ...disasters])).toBeUndefined();
});
