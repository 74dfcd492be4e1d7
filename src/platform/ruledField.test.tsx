import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { hardwareKeys } from './hardwareKeys';
import { RuledField } from './ruledField';

const subscribe = () => () => {};

it('shortcuts come before typing, whoever began to listen first, and what they take is not typed', () => {
  const heard: string[] = [];
  render(
    <RuledField
      aria-label="answer"
      textFor={(held) => held}
      subscribe={subscribe}
      onText={() => {}}
      onKey={({ key }) => heard.push(`field ${key}`) > 0}
    />,
  );
  const field = screen.getByLabelText('answer');
  field.focus();
  const stop = hardwareKeys.listen(({ key, ctrlKey }) => heard.push(`page ${key}`) > 0 && ctrlKey);
  fireEvent.keyDown(field, { key: 'Enter' });
  fireEvent.keyDown(field, { key: 'm', ctrlKey: true });
  stop();
  expect(heard).toEqual(['page Enter', 'field Enter', 'page m']);
});

it('a word that a Chinese keyboard puts together stays as it is while the field is drawn again', () => {
  const wordField = (width: number) => (
    <RuledField
      aria-label="word"
      textFor={(held) => held.replaceAll(' ', '')}
      subscribe={subscribe}
      onText={() => {}}
      onKey={() => false}
      style={{ width }}
    />
  );
  const { rerender } = render(wordField(50));
  const field = screen.getByLabelText('word');
  field.focus();
  fireEvent.compositionStart(field);
  fireEvent.input(field, { target: { value: 'ai r' } });
  rerender(wordField(60));
  expect(field).toHaveProperty('value', 'ai r');
  fireEvent.compositionEnd(field);
  expect(field).toHaveProperty('value', 'air');
});

it.each([
  ['a Chinese keyboard puts a word together', ['ai', 'ai r', 'air'], ['so ai', 'so air', 'so air']],
  ['a voice puts words together', ['air', 'air bus'], ['so air', 'so airbus', 'so air bus']],
])('on a Mac, blanks count only once they stay: %s', (name, pieces, expected) => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Macintosh');
  const heard: string[] = [];
  render(
    <RuledField
      aria-label={name}
      textFor={(held) => held}
      subscribe={subscribe}
      onText={(text) => heard.push(text)}
      onKey={() => false}
    />,
  );
  const field = screen.getByLabelText(name);
  field.focus();
  fireEvent.compositionStart(field);
  for (const data of pieces) {
    fireEvent.input(field, { target: { value: `so ${data}` }, data, isComposing: true });
  }
  fireEvent.compositionEnd(field);
  expect(heard).toEqual(expected);
});
