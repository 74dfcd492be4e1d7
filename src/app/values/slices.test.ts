/*
 * Checks that `parseInSlices` gives the same value as `JSON.parse`, and rejects with a SyntaxError
 * where a text is broken. The samples are longer than 32,000 characters, since shorter texts go to
 * `JSON.parse` in one piece. The last test checks that other events get their turn during the
 * parsing.
 */
import { expect, test, vi } from 'vitest';
import { parseInSlices } from './slices';

/**
 * The texts hold quotes, brackets and `},{`, so a cut sign such as `,{"` also turns up inside an
 * entry, where a piece must not end.
 */
const entries = Array.from({ length: 5000 }, (_, index) => ({
  word: `"${index}"], {\\`,
  parts: [{ of: [index, null] }, '},{'],
}));
const list = JSON.stringify(entries);
const long = JSON.stringify('字'.repeat(40_000));

test.each([
  ['a list', list],
  ['a list laid out for people', ` ${JSON.stringify(entries, null, 2)}\n`],
  ['a reply', `{"success":true,"message":"好","data":${list},"more":[1]}`],
  ['a reply whose message looks like a list', `{"message":"\\"data\\":[","data":${list}}`],
  ['a reply with an empty list', `{"data":[],"message":${long}}`],
  ['a list further down', `{"data":{"books":${list}}}`],
  ['a list of one', `[${long}]`],
  ['a list of texts', JSON.stringify(entries.map(({ word }) => `${word},`))],
  ['a list whose first entry was made by another version', `[{"id":0},${list.slice(1)}`],
  ['a list in whose entries others begin alike', JSON.stringify(entries.map((entry) => ({ word: [entry, entry] })))],
  ['a reply with a second list', `{"data":${list},"more":${list}}`],
])('%s is read as it would be at one go', async (_kind, text) => {
  expect(await parseInSlices(text)).toEqual(JSON.parse(text));
});

test.each([
  ['in the middle', list.slice(0, list.length / 2)],
  ['after an entry', list.slice(0, -1)],
  ['after a comma', `[${long},`],
  ['after its list', `{"data":${list}`],
  ['with a comma', `[${long},]`],
  ['with the wrong bracket', `[${long}}`],
  ['with more than its list', `${list}[]`],
])('a text that ends %s is not taken for whole', async (_where, text) => {
  await expect(parseInSlices(text)).rejects.toThrow(SyntaxError);
});

test('a slow device draws and answers while a long list is read', async () => {
  let now = 0;
  // Each reading adds 5 ms, more than the slice of 4 ms, so a pause follows each piece.
  vi.spyOn(performance, 'now').mockImplementation(() => (now += 5));
  const events: string[] = [];
  setTimeout(() => events.push('tap'));
  await parseInSlices(list);
  expect([...events, 'read']).toEqual(['tap', 'read']);
});
