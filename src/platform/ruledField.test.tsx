import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { hardwareKeys } from './hardwareKeys';
import { RuledField } from './ruledField';

it('a key that the field takes is nobody else’s, whoever began to listen first', () => {
  const taken: string[] = [];
  render(
    <RuledField
      aria-label="answer"
      textFor={(held) => held}
      subscribe={() => () => {}}
      onText={() => {}}
      onKey={({ key }) => key === 'Enter' && taken.push(key) > 0}
    />,
  );
  const field = screen.getByLabelText('answer');
  field.focus();
  const heard = vi.fn((_key: string) => false);
  const stop = hardwareKeys.listen(({ key }) => heard(key));
  for (const key of ['Enter', 'a', 'Escape']) fireEvent.keyDown(field, { key });
  fireEvent.keyDown(field, { key: 'm', ctrlKey: true });
  stop();
  expect(taken).toEqual(['Enter']);
  expect(heard.mock.calls, 'shortcuts are no typing').toEqual([['Escape'], ['m']]);
});
