import { expect, test } from 'vitest';
import { writtenText } from './writtenText';

test.each([
  [' 小明 ', '小明'],
  ['\u202Eniltreb\u202C', 'niltreb'],
  ['小\u200B明\u2066', '小明'],
  ['\u3164\u3164', ''],
  ['\u200D\uFE0F \u2800', ''],
  ['👨‍👩‍👧 ❤️ 🏴󠁧󠁢󠁥󠁮󠁧󠁿', '👨‍👩‍👧 ❤️ 🏴󠁧󠁢󠁥󠁮󠁧󠁿'],
  ['a\u0000b\nc', 'ab\nc'],
])('of %j others read %j', (written, read) => {
  expect(writtenText(written)).toBe(read);
});
