/*
 * Checks that study time follows the clock's `passed()` and not its `now()`, and that a long gap
 * between two counts is capped.
 */
import { expect, test } from 'vitest';
import { createTestClock } from './testClock';
import { createVisit } from './visit';

test("a device's clock that is put right in the middle of a lesson adds no time, and takes none", () => {
  const clock = createTestClock();
  let ahead = 0;
  const visit = createVisit({ clock: { ...clock, now: () => clock.now() + ahead }, save() {} });
  visit.setStudying(true);
  // The date ends up 10 hours behind, yet the two advances of 20 s still count as 40.
  for (const hours of [30, -40]) {
    clock.advance(20_000);
    ahead += hours * 3_600_000;
  }
  expect(visit.consumeSessionDurationDelta()).toBe(40);
});

test('a computer that slept through the night in the middle of a lesson has not studied', () => {
  const clock = createTestClock();
  let slept = 0;
  const visit = createVisit({ clock: { ...clock, passed: () => clock.passed() + slept }, save() {} });
  visit.setStudying(true);
  clock.advance(60_000);
  // The 8 hours fall into one stretch between two counts, which is cut to MAX_MISSED_SECONDS.
  slept = 8 * 3_600_000;
  clock.advance(60_000);
  expect(visit.seconds()).toBeLessThan(300);
});
