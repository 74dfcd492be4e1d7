/*
 * Checks the order and uniqueness of the real release data, and how items are counted.
 */
import { expect, test } from 'vitest';
import { changelogData } from './changelogData';
import { countItems } from './ChangelogScreen';

test('releases are told once each, the newest first', () => {
  const { updates } = changelogData;
  const byVersion = updates.map(({ version }) => version);
  // Numeric comparison ranks 1.10.0 above 1.9.0.
  const newestFirst = (a: string, b: string) => b.localeCompare(a, 'en', { numeric: true });
  // The Set drops repeats, so a duplicate version fails here too.
  expect(byVersion).toEqual([...new Set(byVersion)].sort(newestFirst));
  expect(updates.map(({ date }) => date)).toEqual(updates.map(({ date }) => date).sort(newestFirst));
  const items = [{ title: '', detail: '' }];
  expect(
    countItems({
      sections: [
        { type: 'fix', items: [...items, ...items] },
        { type: 'feature', items },
      ],
    }),
  ).toBe(3);
  expect(countItems({})).toBe(0);
});
