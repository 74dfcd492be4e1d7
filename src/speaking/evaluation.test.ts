/*
 * Runs the whole evaluation against a fake microphone, socket, session service, file store and
 * clock, and checks both the state shown to the learner and what goes through the socket. Each
 * test builds its own booth, begins a recording, speaks tones into it and plays the server's part
 * on the sockets that were opened. The evaluation's time is the test clock's, moved in small steps
 * with promises settled in between, so the order of timers and callbacks is the same on every run.
 */
import { expect, it, vi } from 'vitest';
import type { Microphone } from '@/platform/microphone';
import { namedError } from '@/platform/namedError';
import { createTestClock } from '@/study/testClock';
import { NETWORK_FAILED } from '@/app/requests/errorWording';
import type { Socket } from './connection';
import { createEvaluation, LEAST_SECONDS, MOST_SECONDS, SILENCE_HOLD_MS, TOO_SHORT_HINT_MS } from './evaluation';
import { createReplay } from './replay';

/**
 * The first test expects 'Hello,  world!' as `refText`: blanks at the edges are cut, while the two
 * inside stay.
 */
const task = { userId: 'user-1', englishText: ' Hello,  world! ' };

/** Lets all resolved promises run their callbacks. */
const settle = () => new Promise((resolve) => setImmediate(resolve));

/**
 * Accuracies are given as shares of 1 and come out as points, so 0.7 becomes a total of 70. The
 * number in a word's name is its place in the sentence: `hello_0` fills the first entry of
 * `wordScores`, and a word that isn't mentioned gets 0.
 */
const finalMessage = (accuracy: number) =>
  JSON.stringify({
    code: 0,
    final: 1,
    result: { PronAccuracy: accuracy, Words: [{ ReferenceWord: 'hello_0', PronAccuracy: 0.9 }] },
  });

/** The service's message while the learner is still reading. */
const scoreSoFar = (accuracy: number, lastWord: number) =>
  JSON.stringify({
    code: 0,
    final: 0,
    result: { PronAccuracy: accuracy, Words: [{ ReferenceWord: 'world_1', PronAccuracy: lastWord }] },
  });

/**
 * Has to equal the connection's own text to the letter, since `sent` keeps texts as they were
 * given.
 */
const QUESTION = '{"type":"score"}';

/**
 * The test acts as the server through `open`, `say` and `die`. `sent` keeps texts as they are and
 * a block of sound as its length in bytes, so 640 samples of 2 bytes appear as 1280.
 */
function createSocket(address: string) {
  const socket = {
    address,
    sent: [] as (string | number)[],
    closed: '',
    binaryType: 'blob' as BinaryType,
    readyState: 0 as Socket['readyState'],
    onopen: null as Socket['onopen'],
    onmessage: null as Socket['onmessage'],
    onerror: null as Socket['onerror'],
    onclose: null as Socket['onclose'],
    send: (data: unknown) => void socket.sent.push(ArrayBuffer.isView(data) ? data.byteLength : String(data)),
    close(code = 1000, reason = '') {
      // `||=` keeps the first code and reason, so that a later clean-up can't hide why the socket
      // was closed.
      socket.closed ||= `${code} ${reason}`;
      // Calls `onclose` at once, whereas a real socket reports its closing later.
      socket.die(code);
    },
    open() {
      socket.readyState = 1;
      socket.onopen?.call(socket as never, {} as Event);
    },
    say: (data: string) => socket.onmessage?.call(socket as never, { data } as MessageEvent),
    die(code = 1006) {
      // Without this check `onclose` would run again when the evaluation closes a socket that has
      // died already.
      if (socket.readyState === 3) return;
      socket.readyState = 3;
      socket.onclose?.call(socket as never, { code } as CloseEvent);
    },
  };
  return socket;
}

function openBooth({ microphoneFails = null as Error | null } = {}) {
  const clock = createTestClock();
  const sockets: ReturnType<typeof createSocket>[] = [];
  let hear: (pcm: Int16Array, rate: number) => void = () => {};
  // Counts the microphones that are open now, not those ever opened: 0 means that each one was
  // stopped again.
  const opened = { count: 0 };
  const microphone: Pick<Microphone, 'start'> = {
    async start(onBlock, beforeCapture) {
      if (microphoneFails) throw microphoneFails;
      // Sound can arrive only after this, so a cue that is held back also holds back the
      // recording.
      await beforeCapture?.();
      hear = onBlock;
      opened.count += 1;
      return { stop: () => void (opened.count -= 1) };
    },
  };
  let cue = Promise.resolve();
  // The number of calls becomes part of the address, so each session has its own.
  const createSession = vi.fn(async (_parameters: Record<string, unknown>) => ({
    success: true,
    data: { websocketUrl: `ws://services/${createSession.mock.calls.length}`, tellsScoreSoFar: true } as Record<
      string,
      unknown
    >,
  }));
  const player = { play: async () => true, stop() {}, prepare() {}, release() {} };
  // `keep` and `remove` are spies, so that a test can compare how many recordings were stored and
  // how many were deleted.
  const files = {
    find: async () => null,
    keep: vi.fn(async (name: string, _bytes: Uint8Array) => `blob:${name}`),
    remove: vi.fn(async (_name: string) => {}),
    names: async () => [],
    isOwn: () => true,
  };
  const evaluation = createEvaluation({
    microphone: microphone as Microphone,
    createSession,
    openSocket(address) {
      const socket = createSocket(address);
      sockets.push(socket);
      return socket;
    },
    // Reads `cue` at each call, so one replaced by `holdCue` counts even though the evaluation
    // exists already.
    playRecordingReadyCue: () => cue,
    replay: createReplay({ player, clock, files }),
    clock,
    // A constant fixes the waits between attempts, which lets a test below pass exactly 280 + 560
    // ms.
    random: () => 0,
  });

  // Small steps give callbacks the chance to set new timers before the clock moves past them.
  // `pass(100)` advances by 40, 40 and 20 ms, with a settle after each.
  const pass = async (ms: number) => {
    for (let left = ms; left > 0; left -= 40) {
      clock.advance(Math.min(40, left));
      await settle();
    }
  };
  return {
    clock,
    evaluation,
    state: () => evaluation.getState(),
    sockets,
    createSession,
    files,
    opened,
    pass,
    // Returns the function that ends the cue. It has to be called before `begin`, which would
    // otherwise find a cue that is over.
    holdCue() {
      let end = () => {};
      cue = new Promise((resolve) => (end = resolve));
      return end;
    },
    // Doesn't await `press`, so that a test can act while it is still pending.
    async begin() {
      void evaluation.press(task);
      await settle();
    },
    /** A tone as loud as speech, or softer. */
    async speak(ms: number, loudness = 0.1) {
      // Each round hands over 640 samples, 40 ms at 16 000 a second, and then lets the time pass.
      // 46 000 is about 32 768 times the root of 2, so `loudness` is roughly the tone's RMS as a
      // share of full scale: 0.1 gives a peak of 4600 and an RMS of about 3250. A remainder under
      // 40 ms still gets a whole block; only the clock moves less.
      for (let spoken = 0; spoken < ms; spoken += 40) {
        hear(
          Int16Array.from({ length: 640 }, (_, at) => 46_000 * loudness * Math.sin(at / 5)),
          16_000,
        );
        await pass(Math.min(40, ms - spoken));
      }
    },
    async stop() {
      void evaluation.release();
      await settle();
    },
  };
}

type Booth = ReturnType<typeof openBooth>;

it('is scored at once: the sound goes out while the learner speaks, and ends soon when all was read', async () => {
  const booth = openBooth();
  await booth.begin();
  const socket = booth.sockets[0]!;
  socket.open();
  await booth.speak(1000);
  await booth.speak(600, 0.0001);
  await booth.speak(200);
  // 1000 + 600 + 200 ms have passed, shown as 1 because only whole seconds count. The pause of 600
  // ms was too short for the question.
  expect(booth.state()).toMatchObject({ status: 'recording', isRecording: true, recordingSeconds: 1 });
  expect(socket.sent).not.toContain(QUESTION);
  await booth.speak(760, 0.0001);
  expect(socket.sent).toContain(QUESTION);
  expect(booth.state().isRecording).toBe(true);
  // Both the total and the last word score well, so this answer ends the recording and becomes the
  // result, without any final message.
  socket.say(scoreSoFar(0.86, 0.9));
  await settle();
  expect(booth.opened.count).toBe(0);
  expect(booth.state()).toMatchObject({
    status: 'completed',
    isRecording: false,
    evaluation: { total: 86, wordScores: [0, 90] },
  });
  // A single socket with a normal close shows that no second upload was made.
  expect(booth.sockets.map(({ closed }) => closed)).toEqual(['1000 completed']);
  expect(booth.createSession).toHaveBeenCalledOnce();
  expect(booth.createSession.mock.calls[0]![0]).toMatchObject({ refText: 'Hello,  world!', userId: 'user-1' });
});

it('lets a learner pause between two words, and ends once the silence lasts', async () => {
  const booth = openBooth();
  await booth.begin();
  const socket = booth.sockets[0]!;
  socket.open();
  // Each answer has one weak number, first the total and then the last word. Either is enough to
  // keep the recording going.
  for (const answer of [scoreSoFar(0.4, 0.9), scoreSoFar(0.9, 0.4)]) {
    await booth.speak(400);
    await booth.speak(1000, 0.0001);
    socket.say(answer);
    await booth.speak(800, 0.0001);
    expect(booth.state().isRecording).toBe(true);
  }
  await booth.speak(400);
  // Long enough for the question to be sent; the speech that follows makes its answer outdated.
  await booth.speak(800, 0.0001);
  await booth.speak(400);
  socket.say(scoreSoFar(0.9, 0.9)); // ignored, since the learner has spoken again
  // Stays 80 ms under the limit, and the 160 ms further down go 80 ms beyond it, so the hold is
  // tested from both sides.
  await booth.speak(SILENCE_HOLD_MS - 80, 0.0001);
  expect(booth.state().isRecording).toBe(true);
  await booth.speak(160, 0.0001);
  expect(booth.state()).toMatchObject({ status: 'waiting_final', isRecording: false });
  // The last block has to go out before the marker, or the service would miss the end of the
  // sound.
  expect(socket.sent.slice(-2)).toEqual([1280, '{"type":"end"}']);
  // Neither an error nor final, so it must not settle the result.
  socket.say('{"code":0}');
  socket.say(finalMessage(0.7));
  await settle();
  expect(booth.state()).toMatchObject({ status: 'completed', evaluation: { total: 70, wordScores: [90, 0] } });
});

it('asks no service for the score so far that does not tell it', async () => {
  const booth = openBooth();
  // Only this session lacks `tellsScoreSoFar`. The pause of 1000 ms below would otherwise bring
  // the question, as 760 ms did in the first test.
  booth.createSession.mockResolvedValueOnce({ success: true, data: { websocketUrl: 'ws://services' } });
  await booth.begin();
  booth.sockets[0]!.open();
  await booth.speak(1000);
  await booth.speak(1000, 0.0001);
  expect(booth.sockets[0]!.sent).not.toContain(QUESTION);
});

it('ends by itself in a noisy room, and at the latest before nobody would score it', async () => {
  const room = openBooth();
  await room.begin();
  await room.speak(1000, 0.05);
  await room.speak(SILENCE_HOLD_MS + 40, 0.003); // a room's noise, too loud for silence once amplified
  expect(room.state().isRecording).toBe(false);

  const bus = openBooth();
  await bus.begin();
  await bus.speak(1000, 0.05);
  // The clock jumps in one go and no sound arrives, so a timer has to end this recording, not the
  // check for silence. With the second already spoken this makes `MOST_SECONDS`.
  bus.clock.advance((MOST_SECONDS - 1) * 1000);
  expect(bus.state().isRecording).toBe(false);
});

it('waits for the first word, whatever clicked before it', async () => {
  const booth = openBooth();
  await booth.begin();
  // Two blocks, louder than the speech below but too short to count as a first word. If they
  // counted, the silence after them would end the recording.
  await booth.speak(80, 0.3);
  await booth.speak(SILENCE_HOLD_MS, 0.0005);
  expect(booth.state().isRecording).toBe(true);
  await booth.speak(1000, 0.02); // much softer than the click
  expect(booth.state().isRecording).toBe(true);
  await booth.speak(SILENCE_HOLD_MS + 40, 0.0005);
  expect(booth.state().isRecording).toBe(false);
});

it('sends first what was spoken before the socket was open', async () => {
  const booth = openBooth();
  await booth.begin();
  await booth.speak(1000);
  await booth.stop();
  // The learner has finished, yet the status stays `recording`, because the blocks are still
  // waiting for the socket to open.
  expect(booth.state()).toMatchObject({ status: 'recording', isRecording: false });
  booth.sockets[0]!.open();
  await settle();
  // 1000 ms in blocks of 40 ms make 25, each of 1280 bytes, and the marker follows the last.
  expect(booth.sockets[0]!.sent).toEqual([...Array(25).fill(1280), '{"type":"end"}']);
  expect(booth.createSession).toHaveBeenCalledOnce();
});

it.each<[string, (booth: Booth) => void | Promise<void>]>([
  ['the socket never opens', (booth) => booth.pass(6000)],
  ['the socket dies while the learner speaks', (booth) => booth.sockets[0]!.die()],
  [
    'the service has a moment of weakness',
    async (booth) => {
      booth.sockets[0]!.open();
      await settle();
      booth.sockets[0]!.say('{"code":5000}');
    },
  ],
  [
    'the score takes too long',
    async (booth) => {
      booth.sockets[0]!.open();
      await settle();
      await booth.pass(5000);
    },
  ],
])('uploads the whole recording when %s', async (_, disturb) => {
  // Keeps expected warnings out of the test's output.
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const booth = openBooth();
  await booth.begin();
  await booth.speak(1000);
  await booth.stop();
  await disturb(booth);
  await settle();
  // The second socket is the upload, which has to carry the recording from its first block and not
  // just what the first socket missed.
  expect(booth.sockets).toHaveLength(2);
  const upload = booth.sockets[1]!;
  upload.open();
  await settle();
  expect(booth.state().status).toBe('streaming');
  // Gives the upload time to send all 25 blocks and the marker.
  await booth.pass(1000);
  expect(upload.sent).toEqual([...Array(25).fill(1280), '{"type":"end"}']);
  upload.say(finalMessage(0.7));
  await settle();
  expect(booth.state()).toMatchObject({ status: 'completed', evaluation: { total: 70 } });
});

it('uploads too when the request for an address never comes back', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const booth = openBooth();
  // Never settles, so only a time limit can end the wait. The next call gets the usual answer, but
  // nobody opens its socket, which leaves the status at `connecting`.
  booth.createSession.mockReturnValueOnce(new Promise(() => {}));
  await booth.begin();
  await booth.speak(1000);
  await booth.stop();
  await booth.pass(6000);
  expect(booth.state().status).toBe('connecting');
});

// `requests` counts the attempts made after the recording; the 1 added below is the request made
// when it began. A lost network is tried three times, with waits of 280 and 560 ms in between, and
// status 401 just once.
it.each<[string, () => Error, number, string]>([
  ['no network', () => new Error('Failed to fetch'), 3, NETWORK_FAILED],
  ['a session that is over', () => Object.assign(new Error(''), { status: 401 }), 1, '口语评测失败，请稍后重试'],
])('gives up with a sentence for the learner: %s', async (_, failure, requests, sentence) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const booth = openBooth();
  booth.createSession.mockImplementation(async () => {
    throw failure();
  });
  await booth.begin();
  await booth.speak(1000);
  await booth.stop();
  await booth.pass(280 + 560);
  expect(booth.state()).toMatchObject({ status: 'error', errorMessage: sentence, micCaptureErrorMessage: '' });
  expect(booth.createSession).toHaveBeenCalledTimes(1 + requests);
  // A failed score doesn't stand in the way of the next recording, unlike a microphone error,
  // which has to be dismissed first.
  await booth.begin();
  expect(booth.state().isRecording).toBe(true);
});

it.each<[string, (booth: Booth) => Promise<void>]>([
  [
    'before the microphone is open',
    async (booth) => {
      // The cue never ends in this case, so the reset comes while the microphone's start is still
      // pending.
      booth.holdCue();
      await booth.begin();
    },
  ],
  [
    'while the learner speaks',
    async (booth) => {
      await booth.begin();
      await booth.speak(1000);
    },
  ],
  [
    'while it waits for the score',
    async (booth) => {
      await booth.begin();
      booth.sockets[0]!.open();
      await booth.speak(1000);
      await booth.stop();
    },
  ],
  [
    'while it uploads',
    async (booth) => {
      await booth.begin();
      await booth.speak(1000);
      await booth.stop();
      booth.sockets[0]!.die();
      await settle();
      booth.sockets[1]!.open();
      // Less than the 1000 ms that the upload test allows, so that the reset interrupts the work.
      await booth.pass(400);
    },
  ],
])('leaves nothing open when it is reset %s', async (_, reach) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const booth = openBooth();
  await reach(booth);
  booth.evaluation.reset();
  const atRest = booth.state();
  expect(atRest).toMatchObject({ status: 'idle', isRecording: false, recordingSeconds: 0, evaluation: null });
  // Late scores must not bring a result back after the reset.
  for (const socket of booth.sockets) socket.say(finalMessage(1));
  // Longer than the limits of 5 and 6 seconds that other tests wait for, so a timer left behind
  // would show itself.
  await booth.pass(20_000);
  // `toBe` compares identity: even an update to equal values would fail here.
  expect(booth.state()).toBe(atRest);
  expect(booth.opened.count).toBe(0);
  expect(booth.sockets.every(({ readyState }) => readyState === 3)).toBe(true);
  // Holds as 0 and 0 too, where the reset came before anything was stored.
  expect(booth.files.remove).toHaveBeenCalledTimes(booth.files.keep.mock.calls.length);
});

it('closes a microphone that opens after the learner has changed their mind', async () => {
  const booth = openBooth();
  const endCue = booth.holdCue();
  await booth.begin();
  await booth.stop();
  expect(booth.state().status).toBe('idle');
  // The start goes on only now, after the release, and must not leave a microphone open.
  endCue();
  await settle();
  expect(booth.opened.count).toBe(0);
  expect(booth.state()).toMatchObject({ status: 'idle', isRecording: false });
});

// The limit itself counts as long enough, and 10 ms less doesn't. The last recording is long but
// nearly silent, which is reported as a microphone problem and not as a short reading.
it.each([
  ['is too short', LEAST_SECONDS * 1000 - 10, 0.1, { status: 'idle', showTooShortHint: true, errorMessage: '' }],
  ['is just long enough', LEAST_SECONDS * 1000, 0.1, { status: 'recording', showTooShortHint: false }],
  ['holds no voice', 2000, 0.0001, { status: 'error', micCaptureErrorMessage: expect.stringContaining('没有检测到') }],
])('says when a recording %s', async (_, ms, loudness, expected) => {
  const booth = openBooth();
  await booth.begin();
  await booth.speak(ms, loudness);
  await booth.stop();
  expect(booth.state()).toMatchObject(expected);
  // The hint goes away by itself after this time, with no further press.
  await booth.pass(TOO_SHORT_HINT_MS);
  expect(booth.state().showTooShortHint).toBe(false);
});

it('records nothing more until a learner has read what is wrong with the microphone', async () => {
  const booth = openBooth({ microphoneFails: namedError('NotAllowedError', '') });
  await booth.begin();
  expect(booth.state().micCaptureErrorMessage).toContain('麦克风权限被拒绝');
  await booth.begin();
  // The one call belongs to the first press, which asks for a session even though the microphone
  // fails. The second press is refused before it gets that far.
  expect(booth.createSession).toHaveBeenCalledOnce();
  booth.evaluation.dismiss();
  expect(booth.state()).toMatchObject({ status: 'idle', errorMessage: '' });
});

it('keeps the last score in sight while the next reading is spoken, and one recording at a time', async () => {
  const booth = openBooth();
  await booth.begin();
  booth.sockets[0]!.open();
  await booth.speak(1000);
  await booth.stop();
  await booth.begin(); // does nothing while the last recording is being scored
  expect(booth.opened.count).toBe(0);
  booth.sockets[0]!.say(finalMessage(0.8));
  // Polls, since the result and the replay may need more turns than a single `settle` gives them.
  await vi.waitFor(() => expect(booth.state().status).toBe('completed'));
  await vi.waitFor(() => expect(booth.evaluation.replay.getState().hasRecordedAudio).toBe(true));
  await booth.begin();
  expect(booth.state()).toMatchObject({ isRecording: true, evaluation: { total: 80 } });
  // The old score stays, but the old sound is no longer offered once a new recording has begun.
  expect(booth.evaluation.replay.getState().hasRecordedAudio).toBe(false);
});
