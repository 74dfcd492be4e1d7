import { createHash } from 'node:crypto';
import { setTimeout } from 'node:timers/promises';
import { type Copies, merge, mergeFields, type MergeOptions, type Rule, RULES } from '../src/data/collections/merge.ts';
import { joinSpans, nearestDays, secondsIn } from '../src/data/collections/spans.ts';
import { findSignIn, type SignIn } from './accounts.ts';
import {
  findUpload,
  forgetOldDevices,
  LARGEST_COLLECTION_BYTES,
  OLD_COPY_HOURS,
  pack,
  readFile,
  saveFile,
  type StoredFile,
  textOfBody,
  TOO_LARGE,
} from './files.ts';
import { hasTexts, mendBooks, type MendedTexts } from './mendedBooks.ts';
import { Refusal } from './refusal.ts';
import type { Store } from './store.ts';
import { countOf, isDay, isFields, isHeavy, isKeepable, parseJson, type Fields } from './values.ts';

/**
 * How one kind of learner data is stored and merged. `list` names the field of the uploaded file that contains the
 * data; without `list`, the data is the whole file.
 */
interface Collection<Content = never> {
  list?: string;
  /**
   * `mine` is the device's upload, `theirs` the cloud's copy, `base` the copy that this device last uploaded or
   * downloaded.
   */
  merge(copies: Copies<Content>): unknown;
  /**
   * Merges every upload into the cloud's copy. Without `onlyGrows`, an upload replaces the cloud's copy if no other
   * device has changed that copy.
   */
  onlyGrows?: boolean;
}

const listMerge =
  (rule: Rule, options?: MergeOptions) =>
  (copies: Copies<unknown[]>): unknown[] =>
    merge(rule, copies, options).entries;

const UNREADABLE = '上传的学习数据无法识别，请重新同步';

const SECONDS_OF_A_DAY = 86_400;

/** How many days of study a learner can have. Without a limit, one learner could make the leaderboard slow. */
export const MOST_DAYS = 4000;

const secondsOf = (value: unknown): number =>
  typeof value === 'number' ? Math.min(SECONDS_OF_A_DAY, Math.max(0, value)) : 0;

/**
 * Merges study seconds by day. The largest number wins: the device's, the cloud's, or the total length of all known
 * spans of time (`learningTimeSpans`).
 */
function mergeLearningTime({ mine, theirs }: Copies<Fields>): Fields {
  const learningTimeSpans = joinSpans(mine.learningTimeSpans, theirs.learningTimeSpans);
  const largerOfEachDay = (field: string, together: Fields = {}) => {
    const [here, there] = [mine[field], theirs[field]].map((days) => (isFields(days) ? days : {})) as [Fields, Fields];
    return Object.fromEntries(
      nearestDays(Object.keys({ ...there, ...here }).filter(isDay), MOST_DAYS)
        .toSorted()
        .map((day) => [day, Math.max(...[here, there, together].map((days) => secondsOf(days[day])))]),
    );
  };
  return {
    learningTimeHistory: largerOfEachDay('learningTimeHistory', secondsIn(learningTimeSpans)),
    aiTalkTimeHistory: largerOfEachDay('aiTalkTimeHistory'),
    learningTimeSpans,
  };
}

export const collections = {
  mistakeBook: { list: 'books', merge: listMerge(RULES.mistakes) },
  // With `keepsMine`, every review that the device uploads stays in the cloud, even if another device has removed the
  // review.
  reviewBook: { list: 'books', merge: listMerge(RULES.reviews, { keepsMine: true }) },
  favoriteBook: { list: 'books', merge: listMerge(RULES.favorites) },
  masteredWord: { list: 'masteredElements', merge: listMerge(RULES.mastered) },
  courseProgress: { list: 'courseProgress', merge: listMerge(RULES.progress) },
  learningTime: { merge: mergeLearningTime, onlyGrows: true },
  settings: { merge: mergeFields },
} satisfies Record<string, Collection>;

export type CollectionName = keyof typeof collections;

/** The cast is safe: `contentOf` has checked the content's type. */
const ruleOf = (name: CollectionName) => collections[name] as Collection<unknown>;

const nameOf = (name: CollectionName, phone: string, timestamp: number | '*') =>
  `web/user/${name}/${phone}_${timestamp}.json`;

/**
 * What a device sends with each upload or download of a collection. `timestamp` is the time by the device's clock;
 * later it identifies the copy that was exchanged.
 */
export interface Exchange {
  timestamp?: unknown;
  /**
   * Timestamps of the exchanges that the device remembers. If the latest exchange is missing, the device's disk was
   * restored to an older state.
   */
  builtOn?: unknown;
  /**
   * Timestamp of the last exchange that surely succeeded. If we don't know that exchange, our own data file was
   * restored from a backup.
   */
  agreedOn?: unknown;
  /** True when the device doesn't know which copy it last exchanged: then nothing counts as removed. */
  isFirstMeeting?: unknown;
}

const isBuiltOn = (builtOn: unknown, held: HeldCopy | undefined): boolean =>
  Array.isArray(builtOn) && held !== undefined && builtOn.includes(held.heldSince);

/**
 * Whether our data file was restored from a backup that is older than the last exchange with this device. The device
 * then knows that entries missing here weren't removed by anybody.
 */
const hasForgotten = (agreedOn: unknown, held: HeldCopy | undefined): boolean =>
  typeof agreedOn === 'number' && held?.heldSince !== agreedOn && !held?.earlierMarks.includes(agreedOn);

/**
 * Gives a device the cloud's copy. Call `taken` once the reply has gone out: from then on, entries missing in the
 * device's next upload count as removed there. A request without `timestamp` only reads, and nothing is remembered.
 */
export async function sendDown(
  store: Store,
  signIn: SignIn,
  name: CollectionName,
  { timestamp, builtOn, agreedOn }: Exchange,
  work: BodyWork,
): Promise<{ reply: Fields; taken: () => void }> {
  const held = heldCopy(store, signIn, name);
  const cloud = cloudCopyId(store, signIn.phone, name) ?? null;
  const { heldSince = 0, sentSince = 0 } = held ?? {};
  if (cloud !== null && cloud === held?.id && isBuiltOn(builtOn, held))
    return { reply: { data: null, isUnchanged: true, mark: heldSince, sentSince }, taken() {} };

  const time = timeOf(timestamp, held);
  const body = bodyIn(store, cloud);
  const sentAt = Date.now();
  return {
    reply: {
      data: body === null ? null : await work('contentOnly', { name, body }),
      mark: isOvertaken(time, held) ? heldSince : time,
      sentSince,
      ...(hasForgotten(agreedOn, held) && { hasForgotten: true }),
    },
    taken() {
      if (time && !isOvertaken(time, heldCopy(store, signIn, name))) hold(store, signIn, name, cloud, time, { sentAt });
    },
  };
}

/**
 * Slow work on large collections, which a worker thread calls by name. Collections are passed as bytes, because
 * decoding a large one in this thread would block all requests.
 */
const bodyWorks = {
  /** The collection in an uploaded file, as JSON. */
  contentOnly: ({ name, body }: { name: CollectionName; body: Uint8Array }): Uint8Array =>
    Buffer.from(JSON.stringify(contentOf(name, body))),

  /** Merges an upload (`mine`) into the cloud's copy (`theirs`). Without `theirs`, returns the upload as it is. */
  join({ name, mine, base, theirs }: { name: CollectionName; mine: Uint8Array } & Partial<Others>): Uint8Array {
    const sent = contentOf(name, mine);
    if (!isKeepable(sent)) throw new Refusal(UNREADABLE);
    if (theirs === undefined) return mine;
    const copies = {
      base: base === undefined ? undefined : contentOf(name, base),
      mine: sent,
      theirs: contentOf(name, theirs),
    };
    const text = fileText(name, ruleOf(name).merge(copies));
    const joined = Buffer.from(text);
    // The merged list may be too large even if each upload is not: nobody could download it any more.
    if (isHeavy(text) || joined.length > LARGEST_COLLECTION_BYTES) throw new Refusal(TOO_LARGE, 413);
    return joined;
  },

  /**
   * Corrects the copies of lesson texts that a learner's collection contains. Returns the same body if there is nothing
   * to correct.
   */
  mend({ name, body, texts }: { name: CollectionName; body: Uint8Array; texts: MendedTexts }): Uint8Array {
    const old = texts.map(([text]) => RegExp.escape(JSON.stringify(text).slice(1, -1)));
    if (!new RegExp(old.join('|'), 'i').test(textOfBody(body))) return body; // as in most
    const content = contentOf(name, body);
    const mended = mendBooks(name, content, texts);
    return mended === content ? body : Buffer.from(fileText(name, mended));
  },
};

type Others = { base: Uint8Array | null | undefined; theirs: Uint8Array | null };

type BodyWorks = typeof bodyWorks;

export type BodyWork = <Name extends keyof BodyWorks>(
  name: Name,
  given: Parameters<BodyWorks[Name]>[0],
) => Uint8Array | Promise<Uint8Array>;

export const workHere: BodyWork = (name, given) => bodyWorks[name](given as never);

/**
 * Merges a device's collection into the cloud's copy: `inline`, or else the file that the device has uploaded. If
 * another request changes the cloud's copy meanwhile, the merge starts again.
 */
export async function takeUp(
  store: Store,
  signIn: SignIn,
  name: CollectionName,
  { timestamp, builtOn, isFirstMeeting }: Exchange,
  inline: unknown,
  work: BodyWork,
): Promise<void> {
  const { phone } = signIn;
  const fileName = nameOf(name, phone, countOf(timestamp)); // a text with a million zeros is a number, too
  const inlineBody = inline === undefined ? undefined : Buffer.from(fileText(name, inline));

  function read() {
    const base = heldCopy(store, signIn, name);
    const time = timeOf(timestamp, base);
    const uploaded = findUpload(store, signIn, fileName);
    // Refuses the upload of a device whose disk was restored to an older state: it lacks entries that nobody removed.
    // Earlier versions of the app send no `builtOn`, so their uploads aren't checked.
    const isOutdated = builtOn !== undefined && !isBuiltOn(builtOn, base);
    if (isOutdated || isOvertaken(time, base, uploaded?.savedAt))
      throw new Refusal('学习数据已有更新的版本，请重新同步', 409);
    if (inlineBody === undefined && !uploaded) throw new Refusal('没有找到上传的学习数据，请重新同步');
    return { base, time, uploaded, cloud: cloudCopyId(store, phone, name) };
  }

  /**
   * The copies with which the upload is merged. Undefined if no other device has changed the cloud's copy: then the
   * upload replaces that copy.
   */
  function othersOf({ base, cloud }: ReturnType<typeof read>): Others | undefined {
    if (!ruleOf(name).onlyGrows && (cloud === undefined || cloud === base?.id)) return undefined;
    return {
      base: isFirstMeeting === true || !base ? undefined : bodyIn(store, base.id),
      theirs: bodyIn(store, cloud ?? null),
    };
  }

  for (let isSaved = false; !isSaved;) {
    const [before, mine, others] = store.together(() => {
      const copies = read();
      return [copies, inlineBody ?? bodyIn(store, copies.uploaded!.id)!, othersOf(copies)];
    });
    const joined = await work('join', { name, mine, ...others });
    isSaved = store.together(() => {
      findSignIn(store, signIn.id); // refuses when the account has been deleted meanwhile
      const { base, time, uploaded, cloud } = read();
      if (base?.id !== before.base?.id || cloud !== before.cloud || uploaded?.id !== before.uploaded?.id) return false;
      const save = (body: Uint8Array) => saveFile(store, phone, { name: fileName }, body).id;
      const sent = inlineBody === undefined ? uploaded!.id : save(inlineBody);
      hold(store, signIn, name, sent, time, { isSent: builtOn !== undefined }); // first: `save` drops what nobody holds
      const shared = others && !isSame(joined, mine) ? save(joined) : sent; // the same copy needn't be joined with itself next time
      store.sql.run`INSERT OR REPLACE INTO cloudCopies VALUES (${phone}, ${name}, ${shared})`;
      dropOldCopies(store, phone, name);
      return true;
    });
  }
  void packOldCopies(store, phone, name).catch(() => {}); // the services are closing: the next upload does it
}

/** The id of the file with the cloud's copy. Undefined if no device has uploaded this collection yet. */
const cloudCopyId = (store: Store, phone: string, name: CollectionName): number | undefined =>
  (
    store.sql.get`SELECT file FROM cloudCopies WHERE phone = ${phone} AND collection = ${name}` as
      { file: number } | undefined
  )?.file;

const bodyIn = (store: Store, id: number | null): Uint8Array | null =>
  id === null
    ? null
    : (store.sql.get`SELECT CAST(body AS BLOB) AS body FROM files WHERE id = ${id}`!.body as Uint8Array);

const isSame = (one: Uint8Array, other: Uint8Array): boolean => Buffer.compare(one, other) === 0;

interface HeldCopy {
  id: number | null;
  heldSince: number;
  heldAt: number;
  sentSince: number;
  earlierMarks: readonly number[];
}

function heldCopy(store: Store, { phone, device }: SignIn, name: CollectionName): HeldCopy | undefined {
  const held = store.sql.get`SELECT file AS id, heldSince, heldAt, sentSince, earlierMarks FROM heldCopies
    WHERE phone = ${phone} AND device = ${device} AND collection = ${name}` as
    (Omit<HeldCopy, 'earlierMarks'> & { earlierMarks: string }) | undefined;
  return held && { ...held, earlierMarks: JSON.parse(held.earlierMarks) };
}

/**
 * How many timestamps of earlier uploads and downloads are kept for each device. If a device names an unknown one
 * (`agreedOn`), our data file was restored from a backup.
 */
const MARKS_KEPT = 50;

function hold(
  store: Store,
  signIn: SignIn,
  name: CollectionName,
  file: number | null,
  heldSince: number,
  { isSent = false, sentAt = Date.now() },
): void {
  const { phone, device } = signIn;
  const before = heldCopy(store, signIn, name);
  const earlierMarks = JSON.stringify(before ? [...before.earlierMarks, before.heldSince].slice(-MARKS_KEPT) : []);
  store.sql.run`INSERT INTO heldCopies (phone, device, collection, file, heldSince, heldAt, sentSince, earlierMarks)
    VALUES (${phone}, ${device}, ${name}, ${file}, ${heldSince}, ${sentAt}, ${isSent ? heldSince : 0}, ${earlierMarks})
    ON CONFLICT DO UPDATE SET file = excluded.file, heldSince = excluded.heldSince, heldAt = excluded.heldAt,
      earlierMarks = excluded.earlierMarks,
      sentSince = CASE WHEN ${isSent ? 1 : 0} THEN excluded.sentSince ELSE sentSince END`;
  forgetOldDevices(store, phone);
}

/** The latest time that `Date` can represent, in the year 275760. */
const LAST_MOMENT = 8.64e15;
/**
 * A time after `LAST_MOMENT` may be this much larger than the time of the device's last exchange: the device adds 1 for
 * each upload, even if the upload never reaches us.
 */
const MOST_LOST_UPLOADS = 1000;

/**
 * The time of an exchange by the device's clock, which may be wrong by years. Only impossible numbers are refused: each
 * upload needs a larger one than the last, so after the largest number the device could never upload again.
 */
function timeOf(timestamp: unknown, held: HeldCopy | undefined): number {
  const time = countOf(timestamp);
  const known = Math.max(held?.heldSince ?? 0, held?.sentSince ?? 0);
  if (time > Math.max(LAST_MOMENT, known + MOST_LOST_UPLOADS)) throw new Refusal('设备的时间不正确，请校准后重试', 400);
  return time;
}

/** The longest time that a request can be delayed on its way. */
const LONGEST_DELAY_MS = 10 * 60_000;

/** Whether a request was delayed on its way, and the device has uploaded or downloaded a newer copy since. */
function isOvertaken(time: number, held: HeldCopy | undefined, askedAt?: number): boolean {
  if (!held || time >= held.heldSince) return false;
  // The request has an earlier time than the device's last exchange, because of a delay or a clock that was set back.
  // `askedAt` (when the device asked to upload a file) tells which. Without it, only a small difference is a delay.
  return askedAt === undefined ? held.heldSince - time < LONGEST_DELAY_MS : askedAt < held.heldAt;
}

/** Deletes old copies of a learner's collection that neither the cloud nor a device refers to. */
function dropOldCopies(store: Store, phone: string, name: CollectionName): void {
  store.sql
    .run`DELETE FROM files WHERE phone = ${phone} AND name GLOB ${nameOf(name, phone, '*')} AND savedAt < ${Date.now() - OLD_COPY_HOURS * 3_600_000}
    AND NOT EXISTS (SELECT 1 FROM cloudCopies WHERE file = files.id)
    AND NOT EXISTS (SELECT 1 FROM heldCopies WHERE file = files.id)`;
}

/** Compresses copies that the cloud has replaced and only devices still refer to. Most are never read again. */
async function packOldCopies(store: Store, phone: string, name: CollectionName): Promise<void> {
  const old = store.sql.all`SELECT secret FROM files WHERE phone = ${phone} AND name GLOB ${nameOf(name, phone, '*')}
    AND typeof(body) = 'text' AND EXISTS (SELECT 1 FROM heldCopies WHERE file = files.id)
    AND NOT EXISTS (SELECT 1 FROM cloudCopies WHERE file = files.id)`;
  // Finds a file by the secret part of its address, not by its id: if a backup is restored meanwhile, the id may belong
  // to another file.
  for (const { secret } of old as { secret: string }[])
    store.sql.run`UPDATE files SET body = ${await pack(readFile(store, secret)!.body)} WHERE secret = ${secret}`;
}

function fileText(name: CollectionName, content: unknown): string {
  const { list } = ruleOf(name);
  return JSON.stringify(list ? { [list]: content } : content);
}

/** Reads the collection in an uploaded file. `null` means that nothing was uploaded yet, and gives an empty one. */
function contentOf(name: CollectionName, body: Uint8Array | null): unknown {
  const { list } = ruleOf(name);
  if (body === null) return list ? [] : {};
  const document = parseJson(textOfBody(body));
  const content = list && isFields(document) ? document[list] : document;
  if (list ? !Array.isArray(content) : !isFields(content)) throw new Refusal(UNREADABLE);
  return content;
}

/**
 * Corrects lesson texts in the cloud's copy. If a device uploads at the same moment, its upload wins, and the texts are
 * corrected after it.
 */
export async function mendCopy(
  store: Store,
  phone: string,
  name: CollectionName,
  texts: MendedTexts,
  work: BodyWork,
): Promise<void> {
  const id = texts.length && hasTexts(name) ? cloudCopyId(store, phone, name) : undefined;
  if (id === undefined) return;
  const body = bodyIn(store, id)!;
  const mended = await work('mend', { name, body, texts });
  if (isSame(mended, body)) return;
  store.together(() => {
    if (cloudCopyId(store, phone, name) !== id) return;
    const file = saveFile(store, phone, { name: nameOf(name, phone, Date.now()) }, mended).id;
    store.sql.run`INSERT OR REPLACE INTO cloudCopies VALUES (${phone}, ${name}, ${file})`;
  });
}

/** How long `mendCopies` pauses after each collection, so that other requests are answered. */
const MENDING_PAUSE_MS = 20;

/** Corrects lesson texts in the collections of all learners, unless an earlier start has corrected the same `texts`. */
export async function mendCopies(store: Store, texts: MendedTexts, workFor: (phone: string) => BodyWork) {
  const { sql } = store;
  const mark = createHash('sha256').update(JSON.stringify(texts)).digest('hex');
  if (!texts.length || sql.get`SELECT 1 FROM keys WHERE name = 'mendedTexts' AND value = ${mark}`) return;
  let isWhole = true;
  const copies = sql.all`SELECT phone, collection AS name FROM cloudCopies`;
  for (const { phone, name } of copies as { phone: string; name: CollectionName }[]) {
    // If one copy fails, the others are corrected all the same.
    await mendCopy(store, phone, name, texts, workFor(phone)).catch(() => (isWhole = false));
    await setTimeout(MENDING_PAUSE_MS, undefined, { ref: false });
  }
  if (isWhole) sql.run`INSERT OR REPLACE INTO keys VALUES ('mendedTexts', ${mark})`;
}

/**
 * The address of the file with a learner's study times. Creates an empty file if there is none, because the app can
 * read study times only from a file.
 */
export function learningTimeFile(store: Store, phone: string): Pick<StoredFile, 'secret'> {
  return store.together(() => {
    const file = store.sql.get`SELECT secret FROM cloudCopies JOIN files ON id = file
      WHERE cloudCopies.phone = ${phone} AND collection = 'learningTime'`;
    if (file) return { secret: String(file.secret) };
    const empty: Fields = { learningTimeHistory: {}, aiTalkTimeHistory: {} };
    const created = saveFile(store, phone, { name: nameOf('learningTime', phone, 0) }, fileText('learningTime', empty));
    store.sql.run`INSERT INTO cloudCopies VALUES (${phone}, 'learningTime', ${created.id})`;
    return created;
  });
}
