import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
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
