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
 * The learner's collections. `list` names the field of the uploaded file that holds the collection; without it the
 * whole document is the collection.
 */
interface Collection<Content = never> {
  list?: string;
  /** `mine` is what a device sends, `theirs` what the cloud has, `base` what this device last sent or took. */
  merge(copies: Copies<Content>): unknown;
  /** No upload may lower what is there, not even one from the only device; so each is merged, the first one too. */
  onlyGrows?: boolean;
}

const listMerge =
  (rule: Rule, options?: MergeOptions) =>
  (copies: Copies<unknown[]>): unknown[] =>
    merge(rule, copies, options).entries;

const UNREADABLE = '上传的学习数据无法识别，请重新同步';

const SECONDS_OF_A_DAY = 86_400;

/** All learners' days are read for one leaderboard: somebody who sends 300,000 would hold it up. */
export const MOST_DAYS = 4000;

const secondsOf = (value: unknown): number =>
  typeof value === 'number' ? Math.min(SECONDS_OF_A_DAY, Math.max(0, value)) : 0;

/**
 * Seconds by day. A device sends what it counted or what it took from the cloud, whichever is more: the larger holds, or the
 * time of all devices together where they say when it was.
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
  // The app counts after each upload that nothing it sent is missing.
  reviewBook: { list: 'books', merge: listMerge(RULES.reviews, { keepsMine: true }) },
  favoriteBook: { list: 'books', merge: listMerge(RULES.favorites) },
  masteredWord: { list: 'masteredElements', merge: listMerge(RULES.mastered) },
  courseProgress: { list: 'courseProgress', merge: listMerge(RULES.progress) },
  learningTime: { merge: mergeLearningTime, onlyGrows: true },
  settings: { merge: mergeFields },
} satisfies Record<string, Collection>;

export type CollectionName = keyof typeof collections;

/** `contentOf` has seen to it that the content is of the collection's own kind. */
const ruleOf = (name: CollectionName) => collections[name] as Collection<unknown>;

const nameOf = (name: CollectionName, phone: string, timestamp: number | '*') =>
  `web/user/${name}/${phone}_${timestamp}.json`;

/** What a device says of an exchange. Its time, by the device's clock, marks the copy that both sides have afterwards. */
export interface Exchange {
  timestamp?: unknown;
  /** The marks of the copies that the device may hold. A disk can fall back to an older one without a word. */
  builtOn?: unknown;
  /** The mark of the last copy that the device surely had. Our own file may fall back too, to a backup that doesn't know it. */
  agreedOn?: unknown;
  /** True when the device doesn't know what its list has in common with ours. */
  isFirstMeeting?: unknown;
}

const isBuiltOn = (builtOn: unknown, held: HeldCopy | undefined): boolean =>
  Array.isArray(builtOn) && held !== undefined && builtOn.includes(held.heldSince);

/** Our file is a backup, older than the last exchange with this device: what it lacks wasn't removed by anybody. */
const hasForgotten = (agreedOn: unknown, held: HeldCopy | undefined): boolean =>
  typeof agreedOn === 'number' && held?.heldSince !== agreedOn && !held?.earlierMarks.includes(agreedOn);

/**
 * The cloud's copy for a device. Call `taken` once it has gone out: from then on the device is expected to hold it, and
 * what is missing in its next upload was removed there. Who doesn't say when they ask only looks.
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
 * Work that takes long with long texts, by name: so another thread can be told to do it. Bodies go there and back as bytes: to
 * make texts of two years of work here would hold up everybody.
 */
const bodyWorks = {
  /** The JSON of what stands in a file. */
  contentOnly: ({ name, body }: { name: CollectionName; body: Uint8Array }): Uint8Array =>
    Buffer.from(JSON.stringify(contentOf(name, body))),

  /**
   * What all devices share from now on. `base` and `theirs` are null where nothing had been sent yet; without `theirs`
   * what was sent takes the place of the cloud's copy as it is.
   */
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
    // Each new device could add as much again, until nobody can read it back.
    if (isHeavy(text) || joined.length > LARGEST_COLLECTION_BYTES) throw new Refusal(TOO_LARGE, 413);
    return joined;
  },

  /** The same body when there is nothing to mend in it. */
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
 * Takes what came with the request, or else the file that this device has uploaded under the timestamp. Joining two years
 * takes seconds, in which others want a reply: so the copies are read, joined elsewhere, and saved unless one of them has
 * changed meanwhile; then all begins again.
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
    // A disk that fell back to an older copy lacks what nobody has removed. Earlier versions of the app don't send `builtOn`.
    const isOutdated = builtOn !== undefined && !isBuiltOn(builtOn, base);
    if (isOutdated || isOvertaken(time, base, uploaded?.savedAt))
      throw new Refusal('学习数据已有更新的版本，请重新同步', 409);
    if (inlineBody === undefined && !uploaded) throw new Refusal('没有找到上传的学习数据，请重新同步');
    return { base, time, uploaded, cloud: cloudCopyId(store, phone, name) };
  }

  /** Undefined when what was sent becomes the cloud's copy as it is. */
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

/** What all devices of the learner share, if any has sent something yet. It's large, and mostly only its id is compared. */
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

/** Of each device: it may come back with an old disk, or as one of two copies that are used by turns. */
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

/** The last moment that any clock can tell (see `Date`), in the year 275760. */
const LAST_MOMENT = 8.64e15;
/** A device goes on from a time of which we have heard; each try whose reply was lost takes it one further. */
const MOST_LOST_REPLIES = 1000;

/**
 * When an exchange is, by the device's clock. That may be wrong by years and harms nobody: it's compared with the same
 * device's other times only. But each has to be later than the last, so after one that is as late as numbers go the
 * device could never exchange anything again.
 */
function timeOf(timestamp: unknown, held: HeldCopy | undefined): number {
  const time = countOf(timestamp);
  const known = Math.max(held?.heldSince ?? 0, held?.sentSince ?? 0);
  if (time > Math.max(LAST_MOMENT, known + MOST_LOST_REPLIES)) throw new Refusal('设备的时间不正确，请校准后重试', 400);
  return time;
}

/** No request is on its way for longer. */
const LONGEST_DELAY_MS = 10 * 60_000;

/**
 * The device gave this request up and has exchanged a newer copy since. An older time may also come from a clock that was
 * set back: then the device has asked for the address of its file after that exchange, by our own clock. Without a file,
 * two times that lie far apart tell it.
 */
function isOvertaken(time: number, held: HeldCopy | undefined, askedAt?: number): boolean {
  if (!held || time >= held.heldSince) return false;
  return askedAt === undefined ? held.heldSince - time < LONGEST_DELAY_MS : askedAt < held.heldAt;
}

/** Addresses that were handed out stay good for a while. */
function dropOldCopies(store: Store, phone: string, name: CollectionName): void {
  store.sql
    .run`DELETE FROM files WHERE phone = ${phone} AND name GLOB ${nameOf(name, phone, '*')} AND savedAt < ${Date.now() - OLD_COPY_HOURS * 3_600_000}
    AND NOT EXISTS (SELECT 1 FROM cloudCopies WHERE file = files.id)
    AND NOT EXISTS (SELECT 1 FROM heldCopies WHERE file = files.id)`;
}

/** Compresses copies that only devices hold, and the cloud has replaced: to a tenth, as most are never read again. */
async function packOldCopies(store: Store, phone: string, name: CollectionName): Promise<void> {
  const old = store.sql.all`SELECT secret FROM files WHERE phone = ${phone} AND name GLOB ${nameOf(name, phone, '*')}
    AND typeof(body) = 'text' AND EXISTS (SELECT 1 FROM heldCopies WHERE file = files.id)
    AND NOT EXISTS (SELECT 1 FROM cloudCopies WHERE file = files.id)`;
  // By its secret, not its id: where a backup is put in place meanwhile, the id may be another file's.
  for (const { secret } of old as { secret: string }[])
    store.sql.run`UPDATE files SET body = ${await pack(readFile(store, secret)!.body)} WHERE secret = ${secret}`;
}

function fileText(name: CollectionName, content: unknown): string {
  const { list } = ruleOf(name);
  return JSON.stringify(list ? { [list]: content } : content);
}

/** Without a body nothing had been sent yet. */
function contentOf(name: CollectionName, body: Uint8Array | null): unknown {
  const { list } = ruleOf(name);
  if (body === null) return list ? [] : {};
  const document = parseJson(textOfBody(body));
  const content = list && isFields(document) ? document[list] : document;
  if (list ? !Array.isArray(content) : !isFields(content)) throw new Refusal(UNREADABLE);
  return content;
}

/**
 * Changes texts in the cloud's copy as one more device of the learner would. Another device's upload may overtake this: it's
 * mended after that.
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

/** Reading a copy takes some ms of the thread that answers everybody. */
const MENDING_PAUSE_MS = 20;

/** Mends the copies of all learners, once for each list of texts. A large school takes minutes, and learns on meanwhile. */
export async function mendCopies(store: Store, texts: MendedTexts, workFor: (phone: string) => BodyWork) {
  const { sql } = store;
  const mark = createHash('sha256').update(JSON.stringify(texts)).digest('hex');
  if (!texts.length || sql.get`SELECT 1 FROM keys WHERE name = 'mendedTexts' AND value = ${mark}`) return;
  let isWhole = true;
  const copies = sql.all`SELECT phone, collection AS name FROM cloudCopies`;
  for (const { phone, name } of copies as { phone: string; name: CollectionName }[]) {
    // A copy that takes too long stops no other.
    await mendCopy(store, phone, name, texts, workFor(phone)).catch(() => (isWhole = false));
    await setTimeout(MENDING_PAUSE_MS, undefined, { ref: false });
  }
  if (isWhole) sql.run`INSERT OR REPLACE INTO keys VALUES ('mendedTexts', ${mark})`;
}

/** The address of the learning-time file. The app reads this collection only from a file, so there always is one. */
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
