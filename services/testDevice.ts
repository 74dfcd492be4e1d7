/*
 * Plays a learner's device against running services over HTTP. Signing in asks for an SMS code,
 * reads it from a map that is filled outside the class, and keeps the token for later calls. An
 * upload takes two steps: the gzipped collection is put at an address that the services hand out,
 * then a sync action refers to it by its timestamp. The counter behind these timestamps is shared
 * by all devices in the same thread. Benchmarks can run the services, or one more waiting learner,
 * in worker threads.
 */
import { createCipheriv, randomUUID } from 'node:crypto';
import { once } from 'node:events';
import { promisify } from 'node:util';
import { Worker } from 'node:worker_threads';
import { gzip } from 'node:zlib';
import { pathOf, settings } from './config.ts';
import type { FunctionName } from './cloudFunctions.ts';
import type { CollectionName } from './collections.ts';
import type { Fields } from './values.ts';

// Sends the same requests as the app, for tests and benchmarks.

type Reply = any;

/**
 * The field name is used both ways: it wraps the list in an uploaded file and finds it again in a
 * downloaded one. `satisfies` keeps the exact keys, so that `keyof typeof syncActions` admits only
 * collections listed here.
 */
const syncActions = {
  mistakeBook: ['mistake', 'getMistakes', 'syncMistakes', 'books'],
  reviewBook: ['review', 'getReviews', 'syncReviews', 'books'],
  favoriteBook: ['favorite', 'getAllFavoriteBooks', 'syncAllFavoriteBooks', 'books'],
  masteredWord: ['userData', 'getMasteredElements', 'syncMasteredElements', 'masteredElements'],
  courseProgress: ['userData', 'getAllCourseProgress', 'syncAllCourseProgress', 'courseProgress'],
} satisfies Partial<Record<CollectionName, [FunctionName, download: string, upload: string, fileField: string]>>;

/** `list` is JSON. */
export const packedText = async (
  collection: keyof typeof syncActions,
  list: string,
): Promise<Uint8Array<ArrayBuffer>> =>
  new Uint8Array(await promisify(gzip)(`{"${syncActions[collection][3]}":${list}}`));

export const packed = (collection: keyof typeof syncActions, list: unknown): Promise<Uint8Array<ArrayBuffer>> =>
  packedText(collection, JSON.stringify(list));

/**
 * The body is a JSON string, quotes included, that holds the encrypted payload in base64. Node's
 * cipher carries incomplete base64 groups over from `update` to `final`, so the two parts can be
 * joined as long as both name the same encoding.
 */
export function sealed(payload: unknown): string {
  const cipher = createCipheriv('aes-256-cbc', settings.envelopeAesKey, settings.envelopeAesIv);
  return JSON.stringify(cipher.update(JSON.stringify(payload), 'utf8', 'base64') + cipher.final('base64'));
}

/**
 * The time is added last, so it replaces a `timestamp` in the payload.
 */
export async function postEnvelope(url: string, path: string, payload: Fields): Promise<Reply> {
  const reply = await fetch(url + path, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: sealed({ ...payload, timestamp: Date.now() }),
  });
  return reply.json();
}

/** In a thread of their own, so that a benchmark doesn't slow the services down. */
export async function startServicesInThread(dataFile: string) {
  const codes = new Map<string, string>();
  // The thread's code is evaluated from text, so a relative import in it wouldn't start from this
  // folder; hence the full address of main.ts. `onCode` gathers its arguments into one array,
  // which becomes key and value of the map.
  const worker = new Worker(
    `
    import { parentPort, workerData } from 'node:worker_threads';
    const { startServices } = await import(workerData.main);
    const onCode = (...code) => parentPort.postMessage({ code });
    parentPort.postMessage({ url: (await startServices({ dataFile: workerData.dataFile, onCode })).url });
  `,
    { eval: true, workerData: { main: new URL('main.ts', import.meta.url).href, dataFile } },
  );
  // The listener stays after the address has arrived, since codes come with every later sign-in. A
  // new code for a number replaces the one before.
  const url = await new Promise<string>((resolve) => {
    worker.on('message', (message: { code?: [string, string]; url?: string }) => {
      if (message.code) codes.set(...message.code);
      if (message.url) resolve(message.url);
    });
  });
  return { url, codes, close: () => worker.terminate() };
}

/** Measures how long one more learner waits for replies while a benchmark keeps the services busy. */
export function watchOther({ url, phone, token }: Device, recordingPath: string) {
  // The thread sends one request at a time, alternating between a call and a recording, with 20 ms
  // between them. A wait counts once its reply is complete, so a request still open when the
  // longest wait is asked for falls into the next period.
  const worker = new Worker(
    `
    import { parentPort, workerData } from 'node:worker_threads';
    const { Device } = await import(workerData.device);
    const other = new Device(workerData.url, workerData.phone, workerData.token);
    let longest = 0;
    parentPort.on('message', () => { parentPort.postMessage(longest); longest = 0; });
    const asks = [() => other.call('userData', 'getUserInfo'), async () => (await fetch(workerData.recording)).arrayBuffer()];
    for (;;) for (const ask of asks) {
      const asked = performance.now();
      await ask();
      longest = Math.max(longest, performance.now() - asked);
      await new Promise((resolve) => setTimeout(resolve, 20));
    }
  `,
    { eval: true, workerData: { device: import.meta.url, url, phone, token, recording: url + recordingPath } },
  );
  return {
    /** Returns the learner's longest wait for a reply since the last call of this function, in ms. */
    async longestWait(): Promise<number> {
      // The content doesn't matter: any message makes the thread answer with its longest wait and
      // begin again at 0. Await one call before the next, or both would take the same answer.
      worker.postMessage('');
      const [longest] = await once(worker, 'message');
      return longest;
    },
    end: () => worker.terminate(),
  };
}

/** Must grow with each upload: the timestamp is the collection's version. */
let lastTimestamp = Date.now();

export class Device {
  readonly url: string;
  readonly phone: string;
  readonly token: string;

  constructor(url: string, phone: string, token: string) {
    this.url = url;
    this.phone = phone;
    this.token = token;
  }

  /** `codes`: the SMS codes that were sent, by phone number. */
  static async signIn(
    url: string,
    phone: string,
    codes: Map<string, string>,
    deviceId: string = randomUUID(),
  ): Promise<Device> {
    // Has to finish before the login below, which looks the code up in `codes`. For a device that
    // comes back, pass its `deviceId` again; the default makes a new one.
    await postEnvelope(url, pathOf('smsCodeApiUrl'), { mobile_no: phone, phone, phoneNumber: phone });
    const { data } = await postEnvelope(url, pathOf('loginWithCodeApiUrl'), {
      phoneNumber: phone,
      code: codes.get(phone),
      deviceId,
      deviceName: 'test',
      platform: 'android',
    });
    return new Device(url, phone, data.token);
  }

  get userId(): string {
    return `user-${this.phone}`;
  }

  /**
   * `payload` and `headers` are spread last, so a test can replace the user id, the secret or the
   * token. In the result, a `status` in the reply's JSON would likewise win over the HTTP status.
   */
  async call(
    name: FunctionName,
    action: string,
    payload: Fields = {},
    headers: Record<string, string> = {},
  ): Promise<Reply> {
    const reply = await fetch(this.url + pathOf(`${name}CloudFunctionUrl`), {
      method: 'POST',
      headers: {
        'Content-Type': 'application/json',
        [name === 'auth' ? 'X-API-Secret' : 'X-Cloud-Secret']: settings[`${name}CloudFunctionSecret`],
        Authorization: `Bearer ${this.token}`,
        ...headers,
      },
      body: JSON.stringify({ action, userId: this.userId, ...payload }),
    });
    return { status: reply.status, ...(await reply.json()) };
  }

  /**
   * Here the token travels inside the encrypted payload, not in a header.
   */
  envelope(path: string, payload: Fields = {}): Promise<Reply> {
    return postEnvelope(this.url, path, { token: this.token, ...payload });
  }

  /**
   * Doesn't compress: with `gzip` as the encoding, the body must be gzipped already. The location
   * returned is the upload address without its query.
   */
  async put(
    key: string,
    body: string | Uint8Array<ArrayBuffer>,
    contentType = 'application/json',
    encoding = 'identity',
  ): Promise<{ status: number; location: string }> {
    const { data } = await this.call('userData', 'cosUploadFile', { key, contentType });
    const headers = { 'Content-Type': contentType, 'Content-Encoding': encoding };
    const reply = await fetch(data, { method: 'PUT', headers, body });
    return { status: reply.status, location: data.split('?')[0] };
  }

  /**
   * The default timestamp is taken when the call begins, before packing, so uploads started
   * together are numbered in the order of their calls. A timestamp passed in leaves the counter as
   * it is.
   */
  async upload(
    collection: keyof typeof syncActions,
    content: unknown,
    timestamp = ++lastTimestamp,
    baseVersions?: readonly number[],
  ): Promise<Reply> {
    return this.uploadPacked(collection, await packed(collection, content), timestamp, baseVersions);
  }

  async uploadPacked(
    collection: keyof typeof syncActions,
    body: Uint8Array<ArrayBuffer>,
    timestamp = ++lastTimestamp,
    baseVersions?: readonly number[],
  ): Promise<Reply> {
    const [name, , sync] = syncActions[collection];
    // The file has to be there before the sync action is called, and both carry the same
    // timestamp. Without `baseVersions` the request has no such field, since `JSON.stringify`
    // drops undefined values.
    await this.put(`web/user/${collection}/${this.phone}_${timestamp}.json`, body, 'application/json', 'gzip');
    return this.call(name, sync, { timestamp, baseVersions });
  }

  /**
   * Takes a new timestamp from the same counter as uploads, so a later upload gets a higher one.
   */
  download(collection: keyof typeof syncActions): Promise<Reply> {
    return this.peek(collection, ++lastTimestamp);
  }

  /** Without a `timestamp`, the cloud doesn't remember that this device has the copy. */
  async peek(collection: keyof typeof syncActions, timestamp?: number): Promise<Reply> {
    const [name, get, , field] = syncActions[collection];
    const { data } = await this.call(name, get, { timestamp });
    // A string is the address of a file, whose list lies under the collection's field; anything
    // else is returned as it came.
    return typeof data === 'string' ? ((await (await fetch(data)).json()) as Reply)[field] : data;
  }
}
