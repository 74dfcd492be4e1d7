import { beforeAll, expect, test } from 'vitest';
import { DAY } from '../../src/app/values/days.ts';
import { bundleApps, type Device } from './device.ts';
import { doEverything, MINUTE, openSchool, seenOn } from './testSchool.ts';

// The app is killed a second after the learner did something: all of it must be on the disk by then.

beforeAll(() => bundleApps({}));

const PHONE = '13800000001';

type School = Awaited<ReturnType<typeof openSchool>>;

test.each<[string, (phone: Device, school: School) => unknown]>([
  ['the app has only just started', () => {}],
  // The app doesn't merge data from other devices during a lesson.
  ['the work of other devices waits for a quiet moment', ({ app }, { wait }) => wait(app.study(60))],
  [
    'a synchronisation waits for the network',
    async (phone, { time }) => {
      phone.requestFailures.push({ request: '', outcome: 'is late', times: Infinity });
      void phone.app.synchronise();
      await time.pass(3000);
    },
  ],
])('what a learner does is kept while %s', async (_when, begin) => {
  const school = await openSchool();
  const { time, wait, open, learn } = school;
  const [phone, tablet] = [await open('phone', PHONE), await open('tablet', PHONE)];
  phone.kill();
  await time.pass(DAY);
  await learn(tablet, 'elsewhere');

  phone.start();
  await wait(phone.app.start());
  await begin(phone, school);
  void doEverything(phone, 'here');
  const seen = seenOn(phone);
  expect(Object.entries(seen).filter(([, things]) => !Object.keys(things).length)).toEqual([]);
  await time.pass(1000);
  phone.kill();
  phone.isOnline = false;
  phone.start();
  await wait(phone.app.start());
  await time.pass(MINUTE);
  expect(seenOn(phone)).toMatchObject(seen);
});
