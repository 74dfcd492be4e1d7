// @vitest-environment node
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { taughtLexicon } from './content/lexicon.ts';
import { mendedTexts, readMended } from './content/mendedTexts.ts';
import { taughtSources } from './content/source.ts';
import { collections, mendAllCopies, runHere } from './collections.ts';
import { startServices } from './main.ts';
import { mendBooks, type MendedTexts } from './mendedBooks.ts';
import { openStore } from './store.ts';
import { Device } from './testDevice.ts';

const now = { english: 'I like the panda best.', chinese: '我最喜欢熊猫。', us: 'us', uk: 'uk' };
/**
 * Differs from `now` in each field. The empty `uk` matters: mending replaces only fields that have
 * a value.
 */
const old = { english: 'I like panda best.', chinese: '我最喜欢熊猫', us: 'old', uk: '' };
/**
 * The English is in lower case because `mendBooks` looks entries up by what `wordOf` returns,
 * while the Chinese must match exactly.
 */
const texts: MendedTexts = [[old.english.toLowerCase(), old.chinese, now]];

type Item = Record<string, unknown>;
const missed = (date: string, ...mistakes: Item[]) => ({ id: `book-${date}`, date, mistakes });
const cat = { id: 'm1', english: 'cat', chinese: '猫', wrongCount: 1 };

test('a mended sentence is mended in every book, and keeps all else that is known of it', () => {
  // Without a `courseId` an entry still counts as one from a lesson; only an empty one marks a
  // word from the dictionary.
  const item = { id: 'm2', ...old, wrongCount: 3, addedAt: 'then' };
  const mended = { id: 'm2', ...now, uk: '', wrongCount: 3, addedAt: 'then' };
  expect(mendBooks('mistakeBook', [missed('d2', cat), missed('d1', item)], texts)).toMatchObject([
    missed('d2', cat),
    missed('d1', mended),
  ]);
  const own = { id: 'own', name: '旅行', items: [item, cat], color: 'pink' };
  // The mended entry moves behind `cat`, since `mendBooks` takes it out and merges it with the
  // entries that stayed. The empty book and the colour must survive this.
  expect(mendBooks('favoriteBook', [{ id: 'default', items: [] }, own], texts)).toEqual([
    { id: 'default', items: [] },
    { ...own, items: [cat, mended] },
  ]);
  const content = { english: old.english, meaning: old.chinese };
  // Here the text sits one level deeper, in `content`, and the Chinese is called `meaning`.
  // Mending keeps these names and adds no `us` or `uk`, which the entry never had.
  expect(mendBooks('masteredWord', [{ id: 'x', content, masteredAt: 'then' }], texts)).toEqual([
    { id: 'x', content: { english: now.english, meaning: now.chinese }, masteredAt: 'then' },
  ]);
  const early = [missed('d1', { id: 'm3', word: old.english, meaning: old.chinese })];
  expect(mendBooks('mistakeBook', early, texts)).toMatchObject([
    missed('d1', { id: 'm3', word: now.english, meaning: now.chinese }),
  ]);
});

test('what there is nothing to mend in stays the same list', () => {
  const books = [missed('d1', cat, { id: 'm2', ...now })];
  // Matches the entry's English but not its Chinese, whereas `texts` matches neither. Both parts
  // of the key have to fit before anything is mended.
  const onlyTranslated: MendedTexts = [[now.english.toLowerCase(), old.chinese, now]];
  // `toBe` asks for the very same array, which `toEqual` would not: an equal copy must fail here.
  for (const list of [texts, onlyTranslated]) expect(mendBooks('mistakeBook', books, list)).toBe(books);
});

test.each([
  ['missing', '思念', 'miss 想念；错过'],
  ['missing', '丢失的', 'missing 丢失的'],
  ['hearing', '听力；听觉', 'hearing 听力；听觉'],
  ['fair', '招聘会', 'fair 公平的；合理的'],
  ['fair', '展会', 'fair 展会'],
])('of a word with several meanings only the wrong one is mended: %s %s', (english, chinese, expected) => {
  // Each line names the English and the Chinese to replace, then the word whose dictionary text
  // comes instead. The `hearing` line has another meaning than the table's row, so that row stays
  // as it is.
  const lines = readMended('missing | 思念 | miss\nhearing | 收到消息 | hear\nfair | 招聘会 | fair');
  const mended = mendedTexts(taughtSources(), taughtLexicon(), lines);
  const mend = (fields: Item) =>
    (mendBooks('favoriteBook', [{ id: 'own', items: [{ id: 'f', english, chinese, ...fields }] }], mended) as Item[])
      .flatMap(({ items }) => items as Item[])
      .map((item) => `${item.english} ${item.chinese}`);
  expect(mend({ courseId: 'Text_family' })).toEqual([expected]);
  // The same entry with an empty `courseId` keeps even a meaning that the lines above would
  // replace, because the learner took it from the dictionary.
  expect(mend({ courseId: '' }), 'starred in the dictionary').toEqual([`${english} ${chinese}`]);
});

test('a device that has the old text joins with those that have the new one, and no miss is lost', () => {
  const before = [missed('d1', cat, { id: 'm2', ...old, wrongCount: 3, misses: ['a'] })];
  // The cloud already has the new sentence as `m9` when the old one, `m2`, is mended, so the two
  // have to become one entry.
  const cloud = mendBooks(
    'mistakeBook',
    [missed('d2', { id: 'm9', ...now, wrongCount: 1, misses: ['x'] }), ...before],
    texts,
  );
  // This device has moved the old sentence to a later day and added the miss `b`. Its count of 4
  // with two named misses leaves the same two unnamed ones as 3 with one in `before`.
  const device = [missed('d3', { id: 'm2', ...old, wrongCount: 4, misses: ['a', 'b'] }), missed('d1', cat)];
  const { merge } = collections.mistakeBook;
  // Mended once more after merging, since the device's copy brings the old text back in.
  const shared = mendBooks('mistakeBook', merge({ base: before, mine: device, theirs: cloud as never }) as [], texts);
  const found = (shared as ReturnType<typeof missed>[]).flatMap(({ mistakes }) => mistakes);
  expect(found.filter(({ english }) => english !== 'cat')).toMatchObject([{ english: now.english }]);
  // The wrong answers `a`, `b` and `x`, and two older ones without an id.
  expect(found.find(({ english }) => english === now.english)?.wrongCount).toBe(5);
});

test('after the next start of the services each device hears of it, and nobody else does', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'mended-'));
  const dataFile = join(folder, 'services.db');
  const codes = new Map<string, string>();
  const start = () => startServices({ dataFile, onCode: (phone, code) => void codes.set(phone, code) });
  const first = await start();
  const learner = await Device.signIn(first.url, '13800000001', codes);
  const other = await Device.signIn(first.url, '13800000002', codes);
  await learner.upload('mistakeBook', [missed('2026-01-02', { id: 'm2', ...old, wrongCount: 1 })]);
  const books = [missed('2026-01-02', cat)];
  await other.upload('mistakeBook', books);
  await first.close();

  const store = openStore(dataFile);
  // The services mend with the texts of their own lesson sources, so the test has to pass `texts`
  // itself, between two runs and with the data file closed by the first.
  await mendAllCopies(store, texts, () => runHere);
  store.close();
  const second = await start();
  // The second start may get another port, hence the new `Device`, but the token from before the
  // restart must still be valid.
  const again = ({ phone, token }: Device) => new Device(second.url, phone, token).download('mistakeBook');
  expect((await again(learner))[0].mistakes).toMatchObject([{ id: 'm2', english: now.english }]);
  // Exactly equal, with no field added: a learner without the old sentence keeps the book as it
  // was uploaded.
  expect(await again(other)).toEqual(books);
  await second.close();
  rmSync(folder, { recursive: true });
});
