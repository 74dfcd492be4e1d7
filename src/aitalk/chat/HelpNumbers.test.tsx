/*
 * Checks which phone numbers are taken from a reply's text and which number a text message to the
 * police goes to. Both read the number from the accessible name of a button, as a screen reader
 * would get it.
 */
import { fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { draw } from '@/testing/render';
import { HelpNumbers } from './HelpNumbers';
import { TextPoliceCard } from './TextPoliceCard';

// A number named twice gives one button, at its first place. The last case expects none at all.
it.each([
  ["If anybody is hurt, 120. If you aren't safe, 110. Really, 120.", ['120', '110']],
  ["Can't phone? Text the police at 12110 and the last three digits. To talk, 12356.", ['12110', '12356']],
  ['12110 加区号后三位（北京 12110010，深圳 12110755），有人受伤打120。', ['12110', '120']],
  ['Outside China, call +86 10 12308.', []],
])('finds in “%s” whom it names, in its order', (text, numbers) => {
  draw(<HelpNumbers text={text} />);
  const names = screen.queryAllByRole('button').map((button) => button.getAttribute('aria-label'));
  // Takes the first run of digits in each name; a button without any would fail here.
  expect(names.map((name) => /\d+/.exec(name!)![0])).toEqual(numbers);
});

// Four digits lose the leading zero, so 0755 adds 755, while 010 is added whole. Empty, incomplete
// or unsuitable input leaves the plain number.
it.each([
  ['', '12110'],
  ['075', '12110'],
  ['1380', '12110'],
  ['0755', '12110755'],
  ['010', '12110010'],
])('sends a message from where the area code is “%s” to %s', (areaCode, number) => {
  const onWrite = vi.fn();
  draw(<TextPoliceCard number="12110" name="短信报警" onWrite={onWrite} onClose={vi.fn()} />);
  fireEvent.change(screen.getByRole('textbox'), { target: { value: areaCode } });
  fireEvent.click(screen.getByRole('button', { name: `发短信到 ${number}` }));
  expect(onWrite).toHaveBeenCalledWith(number);
});
