/*
 * Renders `RuledField` into a test DOM, fires the event sequences that browsers and keyboards
 * produce, and compares what the callbacks heard with what the field shows. Callbacks push into
 * one array per test, so the expectations also fix the order of the calls. The tests for Chinese
 * keyboards share `openField`, which holds the text as the app would.
 */
import { cleanup, createEvent, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { hardwareKeys } from './hardwareKeys';
import { RuledField } from './ruledField';

afterEach(cleanup);

const subscribe = () => () => {};
const onChinese = () => {};

it('shortcuts come before typing, whoever began to listen first, and what they take is not typed', () => {
  const heard: string[] = [];
  render(
    <RuledField
      aria-label="answer"
      textFor={(held) => held}
      subscribe={subscribe}
      onChinese={onChinese}
      onText={() => {}}
      onKey={({ key }) => heard.push(`field ${key}`) > 0}
    />,
  );
  const field = screen.getByLabelText('answer');
  field.focus();
  // Begins to listen after the field has been drawn and focused, yet is expected first. It returns
  // true only with Ctrl, so Enter goes on to the field while Ctrl+M stops here. `push` returns the
  // new length, so `> 0` is true whenever something was recorded.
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
      onChinese={onChinese}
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
  // The new width forces a render in the middle of the word. `textFor` would turn "ai r" into
  // "air", but that correction has to wait for `compositionEnd`, or it would change the text under
  // the keyboard.
  rerender(wordField(60));
  expect(field).toHaveProperty('value', 'ai r');
  fireEvent.compositionEnd(field);
  expect(field).toHaveProperty('value', 'air');
});

// Each row has the pieces of one composition and the texts expected from them. On "Macintosh",
// "air bus" is first told as "airbus", because the blank may only separate syllables, and as "air
// bus" once the composition has ended. On "Android" the blank counts at once. A piece that changes
// nothing, such as "air" after "ai r", isn't told again.
it.each([
  ['a Chinese keyboard puts a word together', 'Macintosh', ['ai', 'ai r', 'air'], ['so ai', 'so air']],
  ['a voice puts words together', 'Macintosh', ['air', 'air bus'], ['so air', 'so airbus', 'so air bus']],
  ['a voice does so elsewhere', 'Android', ['air', 'air bus'], ['so air', 'so air bus']],
])('blanks count only once they stay: %s', (name, device, pieces, expected) => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(device);
  const heard: string[] = [];
  render(
    <RuledField
      aria-label={name}
      textFor={(held) => held}
      subscribe={subscribe}
      onChinese={onChinese}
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

it('tells wide letters as others, and of an emoji nothing: no text after no text would be a Backspace', () => {
  const told: string[] = [];
  render(
    <RuledField
      aria-label="wide"
      textFor={() => told.at(-1) ?? ''}
      subscribe={subscribe}
      onChinese={onChinese}
      onText={(text) => told.push(text)}
      onKey={() => false}
    />,
  );
  const field = screen.getByLabelText<HTMLInputElement>('wide');
  field.focus();
  for (const letter of ['🍎', 'ｃ', 'ｏ', '👍🏽', '　', '７']) {
    // Adds to what the field shows by now, so each letter builds on the corrected text.
    fireEvent.input(field, { target: { value: field.value + letter } });
  }
  // The wide letters, blank and digit arrive in their ASCII forms. The apple comes first and
  // leaves no entry, so the list starts with "c" and not with an empty text.
  expect(told).toEqual(['c', 'co', 'co ', 'co 7']);
  expect(field.value).toBe('co 7');
});

describe('a keyboard that is set to Chinese', () => {
  /** Collects what the field reports: typed texts, "_" for the space bar, "请" for `onChinese`. */
  function openField() {
    const told: string[] = [];
    const listeners = new Set<() => void>();
    let text = '';
    const { getByRole } = render(
      <RuledField
        textFor={() => text}
        subscribe={(listener) => {
          listeners.add(listener);
          return () => listeners.delete(listener);
        }}
        onText={(typed) => told.push((text = typed))}
        onKey={({ key }) => key === ' ' && told.push('_') > 0}
        onChinese={() => told.push('请')}
      />,
    );
    const field = getByRole('textbox') as HTMLInputElement;
    field.focus();
    // While a keyboard composes, `key` and `keyCode` don't tell which key was pressed; only `code`
    // does.
    const key = (code: string) => fireEvent.keyDown(field, { key: 'Process', code, keyCode: 229 });
    const show = (word: string, inputType = 'insertCompositionText') =>
      fireEvent.input(field, { target: { value: before + word }, data: word, isComposing: true, inputType });
    // What the field held when the composition began. An input event carries the field's whole
    // value, so after "so " the word "ai" has to give "so ai".
    let before = '';
    return {
      told,
      field,
      key,
      show,
      begin() {
        before = field.value;
        fireEvent.compositionStart(field);
      },
      end: (data: string) => fireEvent(field, Object.assign(createEvent.compositionEnd(field), { data })),
      // Empties the app's text as after a finished card, even while a word is being composed. The
      // text changes before the listeners are called, since they make the field ask `textFor`
      // again.
      clear() {
        text = '';
        for (const listen of listeners) listen();
      },
    };
  }
  type Field = ReturnType<typeof openField>;

  // Plays Chromium's order: the key comes before its text, and the composition begins after the
  // first key. The last character of a piece names the key, so "ai'r" presses `KeyR`.
  function typeInChromium({ key, begin, show }: Field, ...pieces: string[]) {
    for (const [place, piece] of pieces.entries()) {
      key(`Key${piece.at(-1)!.toUpperCase()}`);
      if (!place) begin();
      show(piece);
    }
  }

  it.each<[string, (field: Field) => void, string[]]>([
    [
      'the space bar that takes a Chinese word is a space bar',
      (field) => {
        typeInChromium(field, 'a', 'ai', "ai'r");
        field.key('Space');
        field.show('爱人');
        field.end('爱人');
      },
      ['a', 'ai', 'air', '_'],
    ],
    [
      'Safari names that key last, and takes the letters out before',
      (field) => {
        field.begin();
        for (const piece of ['a', 'ai', 'ai r']) {
          field.show(piece);
          field.key(`Key${piece.at(-1)!.toUpperCase()}`);
        }
        // The letters vanish and the word appears before `Space` is named. Neither step may be
        // told as a deletion by the learner.
        field.show('', 'deleteCompositionText');
        field.show('爱人', 'insertFromComposition');
        field.end('爱人');
        field.key('Space');
      },
      ['a', 'ai', 'air', '_'],
    ],
    [
      'the first word of the list may be English',
      (field) => {
        typeInChromium(field, 'a', 'ai', "ai'r");
        field.key('Space');
        field.show('air');
        field.end('air');
      },
      ['a', 'ai', 'air', '_'],
    ],
    [
      'Enter takes the letters, and hands in nothing',
      (field) => {
        typeInChromium(field, 'a', 'ai', "ai'r");
        field.key('Enter');
        field.show('air');
        field.end('air');
      },
      ['a', 'ai', 'air'],
    ],
    [
      'a digit takes half of the letters, and is lost; the other half goes on',
      (field) => {
        typeInChromium(field, 'a', 'ai', "ai'r");
        // The digit turns "ai" into 爱 and leaves "r". The field reports the loss with "请" but
        // keeps "air", so the next letter gives "airs".
        field.key('Digit2');
        field.show('爱r');
        field.key('KeyS');
        field.begin();
        field.show("r's");
      },
      ['a', 'ai', 'air', '请', 'airs'],
    ],
    [
      "an apostrophe of the learner's own stays",
      (field) => {
        typeInChromium(field, 'i');
        // The sign in "ai'r" comes from the keyboard and is dropped; a pressed `Quote` key shows
        // that this one was typed.
        field.key('Quote');
        field.show("i'");
        field.key('KeyM');
        field.show("i'm");
      },
      ['i', "i'", "i'm"],
    ],
    [
      'after a finished card it goes on with the old letters',
      (field) => {
        typeInChromium(field, 'a', 'ai', "ai'r");
        field.clear();
        // The keyboard still holds the old word. Of "ai'r'b" only the "b" was typed since the text
        // was cleared, so "b" is expected and not "airb".
        typeInChromium(field, "ai'r'b", "ai'r'b'u");
        field.key('Space');
        field.show('爱人不');
        field.end('爱人不');
      },
      ['a', 'ai', 'air', 'b', 'bu', '_'],
    ],
    [
      '… whose Chinese word is none of the new card',
      (field) => {
        typeInChromium(field, 'a', 'ai');
        // From here the keyboard's word consists of old letters only, so its Chinese form must
        // cause neither "_" nor "请".
        field.clear();
        field.key('Space');
        field.show('爱');
      },
      ['a', 'ai'],
    ],
    ['a phone may show nothing but the Chinese word', (field) => field.show('爱人'), ['请']],
  ])('%s', (_, play, told) => {
    const field = openField();
    play(field);
    expect(field.told).toEqual(told);
    // Holds for every row: no Chinese character may stay in the field, whatever was reported.
    expect(field.field.value).not.toMatch(/\p{Script=Han}/u);
  });
});

it.each([
  [true, 5],
  [false, 0],
])('a tap puts the caret before the text, unless the field lies over another one: %s', (keepsFocus, expected) => {
  render(
    <RuledField
      aria-label="copied"
      keepsFocus={keepsFocus}
      textFor={(held) => held}
      subscribe={subscribe}
      onChinese={onChinese}
      onText={() => {}}
      onKey={() => false}
    />,
  );
  const field = screen.getByLabelText<HTMLInputElement>('copied');
  field.focus();
  fireEvent.input(field, { target: { value: 'Excus' } });
  // Puts the caret before the text, as a tap can. With `keepsFocus` it is expected back at 5, the
  // end of "Excus"; otherwise it stays at 0.
  field.setSelectionRange(0, 0);
  document.dispatchEvent(new Event('selectionchange'));
  expect(field.selectionStart).toBe(expected);
});
