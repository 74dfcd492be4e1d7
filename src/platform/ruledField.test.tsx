import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { hardwareKeys } from './hardwareKeys';
import { RuledField } from './ruledField';

it('shortcuts come before typing, whoever began to listen first, and what they take is not typed', () => {
  const heard: string[] = [];
  render(
    <RuledField
      aria-label="answer"
      textFor={(held) => held}
      subscribe={() => () => {}}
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
