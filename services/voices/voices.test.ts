/*
 * Checks speech from the samples up to the answers over HTTP. The first tests call the synthesis
 * directly and measure loudness and times, and one speaks Chinese in a process of its own. The
 * tests of recordings share a temporary folder and one running set of services, while those that
 * need special limits or prepared files open their own store.
 */
import { spawnSync } from 'node:child_process';
import {
  cpSync,
  existsSync,
  globSync,
  mkdirSync,
  mkdtempSync,
  rmSync,
  statSync,
  truncateSync,
  utimesSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { startServices, type Services } from '../main.ts';
import { openRecordings } from './recordings.ts';
import { activeLevel, type Sound } from './sound.ts';
import { syllablesWish, syllableTimes, textWish, type TextWish, voices, type VoiceName } from './speech.ts';
import { synthesise, synthesiseTimed, wordTimes } from './synthesis.ts';

/**
 * Syllable times refer to the mp3, which starts with this much silence. The samples measured here
 * don't have it yet, so it is subtracted.
 */
const MP3_SILENCE_MS = 69;
const decibels = (level: number) => 20 * Math.log10(level);
/**
 * `from` and `to` are milliseconds: at 16,000 samples a second, 100 means sample 1600. The result
 * is a view of the same samples, not a copy.
 */
const between = ({ samples, sampleRate }: Sound, from: number, to: number): Sound => ({
  sampleRate,
  samples: samples.subarray(Math.round((from * sampleRate) / 1000), Math.round((to * sampleRate) / 1000)),
});

describe('a voice', () => {
  const banana = { us: 'bə-ˈnæ-nə', uk: 'bə-ˈnɑː-nə' };

  it.each<VoiceName>(['alysa', 'ryan'])('%s says each slow syllable at its time, as loud as a word', async (voice) => {
    const { accent } = voices[voice];
    const word = await synthesise(textWish(voice, [{ text: 'banana', phonetic: banana[accent] }]));
    const slow = await synthesise(syllablesWish(voice, banana[accent]));
    // With 0 digits, `toBeCloseTo` allows less than 0.5 either way: -18.4 passes, -18.6 doesn't.
    expect(decibels(activeLevel(word))).toBeCloseTo(-18, 0);
    expect(decibels(activeLevel(slow))).toBeCloseTo(-18, 0);

    const times = syllableTimes(banana, accent).map(({ s, d, t }) => ({
      from: s - MP3_SILENCE_MS,
      to: s + d - MP3_SILENCE_MS,
      t,
    }));
    // The first and last entries have no text. They stand for the silence before and after the
    // syllables.
    expect(times.map(({ t }) => t)).toEqual(['', ...banana[accent].replace('ˈ', '').split('-'), '']);
    for (const [i, { from, to }] of times.slice(1, -1).entries()) {
      expect(activeLevel(between(slow, from, to))).toBeGreaterThan(0.05);
      // `i` counts from the first syllable, which is entry 1, so the following entry is `i + 2`.
      // For the last syllable, that is the closing silence.
      const next = times[i + 2]!.from;
      // 30 ms at both ends are left out, as a syllable may fade in or out there. `|| 0` turns NaN
      // into silence, since NaN would fail the comparison.
      expect(activeLevel(between(slow, to + 30, next - 30)) || 0).toBeLessThan(0.002);
    }
  });
});

it('Chinese is spoken from a folder with "#" in its name, too', () => {
  // In a URL, "#" begins the fragment, so a path that is put into one without escaping would end
  // there.
  const folder = mkdtempSync(join(tmpdir(), 'C#'));
  const speaker = 'node_modules/@echogarden/espeak-ng-emscripten';
  // These are copied one by one, so whatever else `mandarin.ts` comes to import must be added
  // here, or the child process can't load it.
  for (const path of ['services/voices/mandarin.ts', 'services/voices/sound.ts', 'services/loadOnce.ts', speaker])
    cpSync(join(import.meta.dirname, '../..', path), join(folder, path), { recursive: true });
  const address = pathToFileURL(join(folder, 'services/voices/mandarin.ts')).href;
  const program = `const { speakMandarin } = await import('${address}'); console.log(await speakMandarin('苹果'))`;
  // An error in the child goes to stderr, so `stdout` would lack the sample rate and the test
  // would fail.
  const { stdout } = spawnSync(process.execPath, ['--input-type=module', '-e', program], { encoding: 'utf8' });
  rmSync(folder, { recursive: true });
  expect(stdout).toContain('sampleRate: 22050');
});

it('two neighbours that sound alike are both said: "a table for four"', async () => {
  const phonetic = 'fɔːr';
  const wish = textWish('aria', [
    { text: 'for', phonetic },
    { text: 'four', phonetic },
  ]) as TextWish;
  const { phonemes } = await synthesiseTimed(wish);
  // Three phonemes for each of the two words. If equal neighbours were merged, only three would be
  // left.
  expect(phonemes.map(({ name }) => name).join(' ')).toBe('f ao r f ao r');
  expect(await wordTimes(wish)).toHaveLength(2);
});

describe('recordings', () => {
  const folder = mkdtempSync(join(tmpdir(), 'voices-'));
  let services: Services;
  beforeAll(async () => void (services = await startServices({ dataFile: join(folder, 'services.db') })));
  afterAll(async () => {
    await services.close();
    rmSync(folder, { recursive: true });
  });
  const ask = (path: string, headers = {}) => fetch(`${services.url}/media/${path}`, { headers });
  // Base64 makes recordings comparable as strings, also within a `Set`.
  const load = async (path: string) => Buffer.from(await (await ask(path)).arrayBuffer()).toString('base64');
  const text = 'web/mp3/english-mp3/normal';

  it("leave the disk in the order in which they came, and somebody's own files stay", async () => {
    const kept = join(folder, 'old');
    mkdirSync(join(kept, 'ab'), { recursive: true });
    // 62 + 2 characters make 64 hexadecimal digits, unlike "holidays.mp3", which must survive
    // although it is the oldest.
    const names = [1, 2, 3].map((day) => `${'ab'.repeat(31)}0${day}.mp3`);
    const files = ['holidays.mp3', ...names].map((name, day) => {
      const file = join(kept, 'ab', name);
      writeFileSync(file, '');
      truncateSync(file, 200_000_000); // a sparse file, which takes no room on the disk
      // The index serves as the time in seconds, so the files get older towards the front of the
      // list.
      utimesSync(file, day, day);
      return file;
    });
    openRecordings(kept).close();
    // Removal goes on after `openRecordings` has returned, hence the polling. Of the three
    // numbered files, the oldest goes and 400 MB stay.
    await expect.poll(() => files.map((file) => existsSync(file))).toEqual([true, false, true, true]);
  });

  it('take no more room than they may, while new ones are made', async () => {
    const kept = join(folder, 'small');
    const recordings = openRecordings(kept, 50_000);
    for (const word of 'one two three four five six seven eight nine ten eleven twelve'.split(' '))
      await recordings.get(textWish('aria', [{ text: word, phonetic: undefined }]));
    const bytes = () => globSync('*/*', { cwd: kept }).reduce((sum, name) => sum + statSync(join(kept, name)).size, 0);
    await expect.poll(bytes).toBeLessThan(56_000);
    // The lower bound shows that old recordings make room bit by bit, instead of all being deleted
    // at once.
    expect(bytes()).toBeGreaterThan(30_000);
    recordings.close();
  });

  it('of a word come while somebody has long nonsense read letter by letter', async () => {
    const recordings = openRecordings();
    const say = (text: string, id: string) => recordings.get(textWish('aria', [{ text, phonetic: undefined }]), { id });
    await say('hello', 'ann');
    // Different lengths and ids make these six separate tasks of six callers, so none can share
    // another's result.
    const nonsense = Array.from({ length: 6 }, (_, at) => say('w'.repeat(380 + at), `ben ${at}`));
    // Success and failure both count as false: whichever way a nonsense task ends first, the race
    // below is lost.
    const isFirst = Promise.race(nonsense).then(
      () => false,
      () => false,
    );
    expect(await Promise.race([isFirst, say('word', 'ann')])).toBeInstanceOf(Uint8Array);
    recordings.close();
    // Closing may reject tasks that are still open. Waiting for them here keeps those rejections
    // from going unhandled.
    await Promise.allSettled(nonsense);
  });

  it('come to whoever left and is back at once', async () => {
    const recordings = openRecordings(join(folder, 'left'));
    const word = textWish('aria', [{ text: 'back', phonetic: undefined }]);
    const first = new AbortController();
    // The caller leaves before anything is awaited, so the second request comes while the first is
    // being called off. The `catch` keeps that rejection from failing the test.
    const left = recordings.get(word, { id: 'ann', signal: first.signal }).catch(({ status }) => status);
    first.abort();
    expect((await recordings.get(word, { id: 'ann' })).length).toBeGreaterThan(1000);
    await left;
    recordings.close();
  });

  it('are kept, but for what a coach says to one learner', async () => {
    const kept = () => globSync('voices/*/*', { cwd: folder }).length;
    await load(`${text}/where%20do%20you%20live.mp3`);
    const before = kept();
    expect(before).toBeGreaterThan(0);
    // Tells how the answer may be cached, and how many files have been added since `before`. The
    // body is read to its end first.
    const coachSays = async (line: string) => {
      const reply = await ask(`app_media/conversation/aria_100/${encodeURIComponent(line)}.mp3`);
      await reply.arrayBuffer();
      return [reply.headers.get('cache-control'), kept() - before];
    };
    expect(await coachSays('You live in Beijing Road. Do you like music?')).toEqual(['private, no-store', 0]);
    // The same question alone is public and stored, though it was part of the private line above.
    expect(await coachSays('Do you like music?')).toEqual([expect.stringMatching('public'), 1]);
  });

  it('answer for every address that a lesson makes', { timeout: 30_000 }, async () => {
    const read = async (name: string) => (await fetch(`${services.url}/static/json/words/${name}.json`)).json();
    const { wid, wordInfo, syllables, spoken } = await read('go');
    // `toMatchObject` also compares the length of arrays, so there must be exactly three entries:
    // silence, the one syllable and the end.
    expect(JSON.parse(syllables.oldSpeech_us_aria_split)).toMatchObject([{ s: 0 }, { s: 100, t: 'goʊ' }, { t: '' }]);
    const [example] = JSON.parse(wordInfo.y_sentences);
    const [sentence] = JSON.parse(spoken.spoken)[0].examples;
    // One point for each word or punctuation mark: "Let's go!" has three.
    expect(JSON.parse(sentence.speech_point)).toHaveLength(sentence.exampleEn.match(/[\w']+|[^\w\s]/g).length);
    const spokenPaths = [
      ...['us/alysa_word', 'us/aria_word', 'gb/scott_word', 'gb/ryan_word', 'us/aria_split', 'gb/ryan_split'].map(
        (voice) => `app_media/words_mp3_v2/${voice}/${wid}.mp3`,
      ),
      `app_media/words_mp3_v2/zg/zg_${wid}.mp3`,
      `app_media/ex_sentence/en_v1/${example.audioName}`,
      `app_media/spoken_v1/us_jane/${sentence.exampleId}.mp3`,
      'app_media/transform_v1/went.mp3',
      'app_media/fixed_phrase/go%2520home.mp3',
      ...[144, 'null'].map((sound) => `app_media/phonic_audio/man/${sound}.mp3`),
      `${text}/good%2520morning.mp3`,
    ];
    const answers = await Promise.all(spokenPaths.map(load));
    // An mp3 frame starts with twelve set bits, which are "//" in base64. An error in JSON starts
    // differently.
    expect(answers.filter((mp3) => !mp3.startsWith('//'))).toEqual([]);
    // All answers differ, so no address got the sound of another.
    expect(new Set(answers).size).toBe(answers.length);
  });

  it('find a text by any form of its name', async () => {
    // Encoded twice, encoded once, with two blanks, with capitals, and with the rest of a cut
    // blank: all lead to the same name.
    const ways = ['ice%2520cream', 'ice%20cream', 'ice%2520%2520cream', 'Ice%20Cream', 'ice%2520cream%2'];
    expect(new Set(await Promise.all(ways.map((name) => load(`${text}/${name}.mp3`)))).size).toBe(1);
    expect(await load(`${text}/dont.mp3`)).toBe(await load(`app_media/transform_v1/don't.mp3`));
    expect(await load(`${text}/were.mp3`)).not.toBe(await load(`app_media/transform_v1/we're.mp3`));
  });

  // Among these are an id that no word has, a voice in the wrong folder, a sound number just above
  // the 144 used before, an empty name and paths that point out of the folder.
  it.each([
    'app_media/words_mp3_v2/us/aria_word/99999999.mp3',
    'app_media/words_mp3_v2/gb/aria_word/99999999.mp3',
    'app_media/phonic_audio/woman/145.mp3',
    'app_media/ex_sentence/en_v1/..%2F..%2Fmain.mp3',
    `${text}/.mp3`,
    '..%2Fmain.ts',
  ])('answer 404 for %s', async (path) => {
    const answer = await ask(path);
    expect(answer.status).toBe(404);
    expect(answer.headers.get('content-type')).toContain('json');
  });

  it('come in parts, and not again while they are the same', async () => {
    const path = `${text}/hello.mp3`;
    const whole = await ask(path);
    const bytes = Buffer.from(await whole.arrayBuffer());
    const etag = whole.headers.get('etag')!;
    expect((await ask(path, { 'if-none-match': etag })).status).toBe(304);
    // Both ends of a range are included, so 0-99 is 100 bytes, and -10 means the last ten. A range
    // that ends before it begins is ignored and the whole file comes, but one that starts at the
    // file's length is refused.
    const cases: [string, number, Buffer][] = [
      ['bytes=0-99', 206, bytes.subarray(0, 100)],
      ['bytes=100-', 206, bytes.subarray(100)],
      ['bytes=-10', 206, bytes.subarray(-10)],
      ['bytes=5-2', 200, bytes],
      [`bytes=${bytes.length}-`, 416, Buffer.of()],
    ];
    for (const [range, status, part] of cases) {
      const answer = await ask(path, { range });
      // The range is compared too, so that a failure shows which case it was.
      expect([range, answer.status]).toEqual([range, status]);
      expect(Buffer.from(await answer.arrayBuffer())).toEqual(part);
    }
  });
});
