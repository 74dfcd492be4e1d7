/*
 * Checks the scoring of sentences read aloud at two levels. The first suite calls the model
 * directly: generated voices speak a text, `hear` processes the samples, `scoreReading` compares
 * the outcome with the expected words, and thresholds separate right readings from wrong ones. The
 * second suite starts the services in this process, signs in a learner and talks to the WebSocket
 * address as an app would. Its tests share those services and that learner, so a connection that
 * one test leaves open counts towards the learner's limit in the next.
 */
import { request } from 'node:http';
import type { Socket } from 'node:net';
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { afterAll, afterEach, beforeAll, describe, expect, it, vi } from 'vitest';
import { LONGEST_READING_SECONDS } from '../../src/app/values/readingTime.ts';
import { startServices, type Services } from '../main.ts';
import { Device } from '../testDevice.ts';
import { speak } from '../voices/speak.ts';
import { textWish } from '../voices/speech.ts';
import { synthesise } from '../voices/synthesis.ts';
import { expectedWords } from './expected.ts';
import { SAMPLE_RATE } from './mfccFeatures.ts';
import { hear, scoreReading } from './score.ts';
import { NO_DATA_TIMEOUT_MS } from './scoring.ts';
import { openBooth, readers, scoreReadings, type Reading } from './table.ts';

/**
 * These limits are on the scale from 0 to 100 that `scoreReading` uses. The WebSocket sends shares
 * from 0 to 1 instead, so the second suite compares with numbers such as 0.8.
 */
const PASS = 60;
const PERFECT = 90;
const OTHER_WORD = 30;

describe('a reading', () => {
  const booth = openBooth();
  const sentences = [
    'I would like a cup of tea and some bread, please.',
    'She walked home after school because it was raining.',
    'My brother plays football with his friends every Sunday.',
  ];

  it('passes when it is right, clean or in a room, and another sentence never does', { timeout: 60_000 }, async () => {
    const results = await scoreReadings(booth, sentences, ['clean', 'in a room (20 dB)']);
    const totals = (reading: Reading) => results.filter((result) => result.reading === reading);
    // 3 sentences, 4 readers and 2 noises make 24 results. The count comes first because the
    // filters below would also give empty lists if nothing had been scored.
    expect(totals('right')).toHaveLength(sentences.length * readers.length * 2);
    expect(totals('right').filter(({ total }) => total < PASS)).toEqual([]);
    expect(totals('another sentence').filter(({ total }) => total >= PASS)).toEqual([]);
    expect(totals('first half only').filter(({ total }) => total >= PASS)).toEqual([]);
    const replaced = totals('one word replaced').map(({ wrongWordScore }) => wrongWordScore!);
    // With 24 readings, at least 17 must give the replaced word less than 50 points: 17 / 24 is
    // 0.708, but 16 / 24 is only 0.667.
    expect(replaced.filter((score) => score < 50).length / replaced.length).toBeGreaterThan(0.7);
  });

  // The keys are pieces of the text as `split(' ')` gives them, so punctuation belongs to them:
  // "sheep" without its comma would match nothing. They follow the order of the sentence, because
  // the losses are compared as a list.
  it.each<[string, Record<string, string>]>([
    [
      'My mother has three very old sheep, and they sleep at night.',
      { very: 'ˈweri', 'sheep,': 'ʃɪp', 'night.': 'laɪt' },
    ],
    ['We thank our village school for three quiet rooms at night.', { thank: 'sæŋk', village: 'ˈwɪlɪdʒ' }],
  ])('costs a word at least 20 points when one of its sounds was another one: %s', async (text, slips) => {
    const phonetics = booth.lexicon.pronounce(text, 'us');
    const words = text.split(' ').map((text, i) => ({ text, phonetic: phonetics[i] }));
    const slipped = words.map(({ text, phonetic }) => ({ text, phonetic: slips[text] ?? phonetic }));
    const expected = booth.expect(text);
    for (const voice of readers) {
      // The same voice speaks both versions and both are scored against the same expected words,
      // so the replaced sounds are the one difference in the input.
      const [right, wrong] = await Promise.all(
        [words, slipped].map(async (words) => {
          const { samples } = await synthesise(textWish(voice, words));
          const speech = Int16Array.from(samples, (sample) => Math.round(sample * 0x7fff));
          return scoreReading(booth.model, hear(booth.model, speech), expected);
        }),
      );
      const losses = words.filter((_, i) => right!.words[i]! - wrong!.words[i]! >= 20).map(({ text }) => text);
      // Equal lists mean that each slipped word loses 20 points or more and that no other word
      // does. The voice leads both lists so that a failure shows whose reading it was.
      expect([voice, ...losses]).toEqual([voice, ...Object.keys(slips)]);
      expect(Math.min(...right!.words)).toBeGreaterThan(80);
      expect(wrong!.total).toBeGreaterThan(PASS);
      // "Sank" for "thank" counts as a wrong sound, not as another word.
      expect(Math.min(...wrong!.words)).toBeGreaterThan(OTHER_WORD);
    }
  });

  // The third column holds the words that may be marked as wrong, separated by spaces.
  it.each([
    ['Excuse me, where is the check-in desk?', 'Excuse me, there is the kitchen disk?', 'where check-in'],
    ['He put the point of the pen on the paper.', 'He put the paint of the pen on the paper.', 'point'],
  ])('is not perfect when other words were said that sound alike: %s', async (text, said, others) => {
    const expected = booth.expect(text);
    for (const voice of readers) {
      const { total, words } = scoreReading(booth.model, hear(booth.model, await speak(said, voice)), expected);
      const found = expected.filter((_, i) => words[i]! <= OTHER_WORD).map(({ text }) => text);
      expect(found, voice).not.toEqual([]);
      // The words found must be a subset of the third column, and the line above wants at least
      // one. For the first sentence, finding only "check-in" is enough, but "desk?" must not be
      // among them.
      expect(others.split(' '), voice).toEqual(expect.arrayContaining(found));
      expect(total, voice).toBeLessThan(PERFECT);
    }
  });

  it('is measured against the sound that a word has in its sentence, as the voices say it', () => {
    // Flattening joins the sounds of all pronunciations and all their alternatives. A result like
    // "L AY V Z" therefore also proves that there is just one pronunciation, with one choice for
    // each sound.
    const soundsOf = (text: string) =>
      expectedWords(text, booth.lexicon).map(({ pronunciations }) => pronunciations.flat(2).join(' '));
    expect(soundsOf("It - changed people's lives.").at(-1)).toBe('L AY V Z');
    expect(soundsOf('I used to swim.')[1]).toBe('Y UW S T');
    expect(soundsOf('He has read it.')[2]).toBe('R EH D');
    expect(soundsOf('constructor')).toHaveLength(1); // a property of every object
  });

  it('is heard word for word, however long the pauses are', async () => {
    const text = 'Here is my passport with my student visa.';
    const words = await Promise.all(text.split(' ').map((word) => speak(word, 'aria')));
    // A new array is filled with zeros, so this is one and a half seconds of silence. It follows
    // each word, including the last.
    const pause = new Int16Array(1.5 * SAMPLE_RATE);
    const slow = Int16Array.from(words.flatMap((word) => [...word, ...pause]));
    expect(Math.min(...scoreReading(booth.model, hear(booth.model, slow), booth.expect(text)).words)).toBeGreaterThan(
      PERFECT,
    );
  });

  it(
    'is fluent in two words as in a sentence, and halting with a pause between them',
    { timeout: 60_000 },
    async () => {
      for (const text of ['ice cream', 'Thank you.', 'How are you?'])
        for (const voice of readers) {
          const read = (samples: Int16Array) =>
            scoreReading(booth.model, hear(booth.model, samples), booth.expect(text));
          // `Promise.all` keeps the order of its input, so the whole text comes first and its
          // single words after it.
          const [whole, ...words] = await Promise.all([text, ...text.split(' ')].map((part) => speak(part, voice)));
          expect(read(whole!).fluency, `${text} ${voice}`).toBeGreaterThan(80);
          const pause = new Int16Array(SAMPLE_RATE);
          const halting = Int16Array.from(words.flatMap((word) => [...word, ...pause]));
          expect(read(halting).fluency, `${text} ${voice}`).toBeLessThan(70);
        }
    },
  );

  // Each function gives the sample at position `i`. The noise stays between -1000 and 999: for `i`
  // = 1, 48,271 % 2000 is 271, which gives -729. It is the same in each run.
  it.each([
    ['silence', () => 0],
    ['a hum', (i: number) => 3000 * Math.sin(i / 20)],
    ['noise', (i: number) => ((i * 48_271) % 2000) - 1000],
  ])('is worth nothing when all there is is %s', (_, wave) => {
    const samples = Int16Array.from({ length: 48_000 }, (_, i) => wave(i));
    const expected = booth.expect('I like tea.');
    const { total, fluency } = scoreReading(booth.model, hear(booth.model, samples), expected);
    expect(Math.max(total, fluency)).toBeLessThan(12);
  });

  it('is heard in both accents, in weak forms, as numbers, and past words that nobody knows', async () => {
    const text = 'Ask Zorbulon for 3 tomatoes - and a bottle of water.';
    for (const voice of readers) {
      const speech = await speak(text.replace('Zorbulon', 'him'), voice);
      const { words } = scoreReading(booth.model, hear(booth.model, speech), booth.expect(text));
      // Splitting the text at its spaces gives 11 pieces, including the unknown name and the lone
      // dash. Both keep a place in the scores, so that a score's index still points to its word.
      expect(words).toHaveLength(11);
      expect(Math.min(...words)).toBeGreaterThan(50);
    }
  });
});

describe('the address of a reading', () => {
  // The services write the sign-in codes into this map through `onCode`, and `signIn` gets the
  // same map. That is why the services have to start before the learner signs in.
  const codes = new Map<string, string>();
  let services: Services;
  let learner: Device;
  beforeAll(async () => {
    services = await startServices({ dataFile: ':memory:', onCode: (phone, code) => void codes.set(phone, code) });
    learner = await Device.signIn(services.url, '13800000001', codes);
  });
  afterAll(() => services.close());
  // Also runs after a failed test, which could otherwise leave its fake timers to the following
  // ones.
  afterEach(() => void vi.useRealTimers());

  const ask = (refText: string) =>
    learner.call('userData', 'createSoeSession', { serverEngineType: '16k_en', evalMode: 1, refText });

  // The handlers are set before anything is awaited, so neither the greeting of the server nor an
  // early close is missed. `waitFor` searches all messages received so far and can therefore be
  // called after the wanted one has come.
  async function open(refText: string) {
    const { data } = await ask(refText);
    const socket = new WebSocket(data.websocketUrl);
    const messages: any[] = [];
    socket.onmessage = ({ data: text }) => void messages.push(JSON.parse(text));
    const closed = new Promise<number>((resolve) => (socket.onclose = ({ code }) => resolve(code)));
    await new Promise((resolve) => (socket.onopen = resolve));
    const waitFor = (isWanted: (message: any) => boolean) =>
      vi.waitFor(() => expect(messages.find(isWanted)).toBeTruthy(), 10_000).then(() => messages.find(isWanted));
    return { socket, closed, waitFor, address: data.websocketUrl as string };
  }

  it('takes the sound in blocks, tells the score so far, and gives one for each word', async () => {
    const { socket, waitFor, address, closed } = await open(' Hello, my name is Tom! ');
    const speech = Buffer.from((await speak('Hello, my name is Tom!', 'aria')).buffer);
    const send = (from: number, to: number) => {
      for (let at = from; at < to; at += 1280) socket.send(speech.subarray(at, Math.min(to, at + 1280)));
    };
    // Half of the bytes, rounded down to an even number so that no 16-bit sample is cut in two: 10
    // bytes give 10 >> 2 = 2, then 2 << 1 = 4.
    const half = (speech.length >> 2) << 1;
    send(0, half);
    socket.send('{"type":"score"}');
    // The greeting has no `final`, so it can't be taken for a score.
    const soFar = await waitFor(({ final }) => final === 0);
    expect(soFar.result.PronAccuracy).toBeLessThan(0.6);
    // With a precision of 0, `closeTo` accepts a difference below 0.5. "Tom" has not been read yet
    // and must stay under 0.5; below, "Hello" must be above it.
    expect(soFar.result.Words.at(-1)).toMatchObject({ Word: 'Tom', PronAccuracy: expect.closeTo(0, 0) });
    send(half, speech.length);
    socket.send('{"type":"end"}');
    const { code, sessionId, result } = await waitFor(({ final }) => final === 1);
    expect([code, typeof sessionId]).toEqual([0, 'string']);
    expect(result.PronAccuracy).toBeGreaterThan(0.8);
    expect(result.PronFluency).toBeGreaterThan(0.5);
    expect(result.PronCompletion).toBe(1);
    expect(result.Words.map(({ ReferenceWord }: any) => ReferenceWord)).toEqual([
      'hello_0',
      'my_1',
      'name_2',
      'is_3',
      'tom_4',
    ]);
    expect(result.Words[0]).toEqual({ ReferenceWord: 'hello_0', Word: 'Hello', PronAccuracy: expect.closeTo(1, 0) });
    socket.close(1000, 'completed');
    await closed;

    const again = new WebSocket(address);
    await new Promise((resolve) => (again.onerror = resolve)); // an address is good for one reading
  });

  it('ends when nothing is sent, and when it is too much', async () => {
    // The timers have to be faked before the connection opens, because `listen` starts its timeout
    // then, in this same process. They become real again before `waitFor`, which needs them for
    // polling.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    const silent = await open('I like tea.');
    vi.advanceTimersByTime(NO_DATA_TIMEOUT_MS);
    vi.useRealTimers();
    expect(await silent.waitFor(({ code }) => code > 0)).toMatchObject({
      message: expect.stringContaining('没有收到声音'),
    });
    expect(await silent.closed).toBe(1000);

    const endless = await open('I like tea.');
    // Because of `<=`, this sends one block more than the number of seconds allowed. Each block
    // stays below the limit for a single message, so it is the total length that ends the reading.
    for (let second = 0; second <= LONGEST_READING_SECONDS; second++) endless.socket.send(new Uint8Array(32_000));
    expect(await endless.waitFor(({ code }) => code > 0)).toMatchObject({
      message: expect.stringContaining(`${LONGEST_READING_SECONDS} 秒`),
    });
  });

  it('holds up nobody and costs no more memory for a flood of tiny blocks; each learner reads five texts at a time', async () => {
    const { data } = await ask('I like tea.');
    const headers = {
      Connection: 'Upgrade',
      Upgrade: 'websocket',
      'Sec-WebSocket-Version': 13,
      'Sec-WebSocket-Key': 'AAAAAAAAAAAAAAAAAAAAAA==',
    };
    // A plain HTTP request does the handshake, since the test needs the bare socket to write
    // prepared frames in bulk, which a `WebSocket` object doesn't allow.
    const flood = await new Promise<Socket>((resolve) =>
      request(data.websocketUrl.replace('ws', 'http'), { headers })
        .on('upgrade', (_, socket) => resolve(socket))
        .end(),
    );
    setFlagsFromString('--expose-gc');
    // V8 gives `gc` only to contexts created after the flag was set, hence the new context.
    // Collecting before each measurement leaves out garbage that merely hasn't been removed yet.
    const collectGarbage = runInNewContext('gc') as () => void;
    const heap = () => (collectGarbage(), process.memoryUsage().heapUsed);
    const before = heap();
    const [tinyBlock, ping, pong] = ['82810000000000', '898000000000', '8a00'];
    let isAnswered = false;
    // The server handles frames in order, so the answer to the ping shows that it has got through
    // the blocks before it. `endsWith` allows for other data in the same chunk.
    flood.on('data', (reply) => (isAnswered ||= reply.toString('hex').endsWith(pong)));
    // A block has 7 bytes, so each write carries 50,000 of them and both together 100,000.
    for (let time = 0; time < 2; time++) flood.write(Buffer.alloc(350_000, tinyBlock, 'hex'));
    flood.write(Buffer.from(ping, 'hex'));
    let replies = 0;
    // Counts the ordinary requests that are answered while the flood is being worked off. If the
    // flood blocked the event loop, hardly one would get through before the pong.
    for (; !isAnswered; replies++) await learner.call('userData', 'getUserInfo');
    expect(replies).toBeGreaterThan(10);
    expect(heap() - before).toBeLessThan(10_000_000);

    const ended = new Promise((resolve) => flood.on('close', resolve));
    const others = [];
    // The flood is this learner's oldest open reading. Together with these five there are six, one
    // above the limit, so the server drops the flood and keeps the five.
    for (let reading = 0; reading < 5; reading++) others.push(await open('I like tea.'));
    await ended;
    expect(others.map(({ socket }) => socket.readyState)).toEqual(Array(5).fill(WebSocket.OPEN));
    for (const { socket } of others) socket.close();
  });

  it('is only for learners, and for texts that can be read aloud in a minute', async () => {
    const stranger = new Device(services.url, '13800000002', 'none');
    expect(await stranger.call('userData', 'createSoeSession', { refText: 'Hi.' })).toMatchObject({ status: 401 });
    for (const text of ['', '你好', 'tea '.repeat(126)])
      expect(await ask(text)).toMatchObject({ success: false, message: expect.stringMatching(/句/) });
  });
});
