/*
 * Sets up a simulated school for one test and gives helpers to drive devices in it. Each call of
 * `openSchool` creates its own world, whose services close when the test finishes. Devices opened
 * there share that world's clock, so tests advance time through the helpers, then compare what
 * `seenOn` returns for different devices.
 */
import { onTestFinished } from 'vitest';
import { Device } from './device.ts';
import { createWorld } from './world.ts';

export const MINUTE = 60_000;

/** Makes a change of every kind at the same time. */
export const doEverything = ({ app: { deeds } }: Device, what: string): Promise<unknown> =>
  Promise.all([
    deeds.miss(`missed ${what}`),
    deeds.learn(`learned ${what}`),
    deeds.createBook(`book ${what}`),
    deeds.file(`filed ${what}`, `book ${what}`),
    deeds.master(`mastered ${what}`),
    deeds.answer(`course ${what}`, 'question'),
    deeds.practise(`course ${what}`, 60),
    deeds.complete(`course of ${what}`),
    deeds.open(`pack ${what}`, 'course'),
    deeds.setVolume(what.length),
    deeds.addTime(100),
  ]);

export async function openSchool() {
  const world = createWorld();
  world.random = () => 0.5;
  onTestFinished(() => world.services.close());
  // Lets simulated time run while the work is pending, and throws after ten simulated minutes. A
  // plain `await` would hang on work that needs a timer.
  const wait = <Result>(work: Promise<Result>) => world.time.until(work, 10 * MINUTE, 'the app');
  // The code is looked up only when the app asks for it.
  const signIn = (device: Device, phone: string) =>
    wait(device.app.signIn(phone, () => world.smsCodesByPhone.get(phone) ?? '')).then(() => world.time.pass(MINUTE));
  return {
    ...world,
    wait,
    signIn,
    async open(name: string, phone: string): Promise<Device> {
      const device = new Device(world, name);
      device.start();
      await wait(device.app.start());
      await signIn(device, phone);
      return device;
    },
    async learn(device: Device, what: string): Promise<void> {
      await wait(doEverything(device, what));
      await wait(device.app.endLesson());
    },
  };
}

/** Returns the data that the app shows, except days without study time. */
export const seenOn = ({ app }: Device) => {
  const { days, ...seen } = app.look();
  return { ...seen, days: Object.fromEntries(Object.entries(days).filter(([, seconds]) => seconds)) };
};
