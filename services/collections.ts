import { createHash } from 'node:crypto';
import { setTimeout } from 'node:timers/promises';
import type { CloudCopy } from '../src/app/values/contract.ts';
import {
  type Copies,
  isEqual,
  merge,
  mergeFields,
  type MergeOptions,
  type Rule,
  RULES,
} from '../src/data/collections/merge.ts';
import { joinSpans, nearestDays, secondsIn } from '../src/data/collections/spans.ts';
import { findSignIn, type SignIn } from './accounts.ts';
import {
  fileAddress,
  findUpload,
  forgetOldDevices,
  LARGEST_UPLOAD_BYTES,
  saveFile,
  type StoredFile,
  UNUSED_COPY_HOURS,
} from './files.ts';
import { hasLessonTexts, mendBooks, type MendedTexts } from './mendedBooks.ts';
import { type KnownEntries, listIn, packList, readList, textLength, TOO_LARGE, unpack, UNREADABLE } from './packing.ts';
import { openQueues } from './queues.ts';
import { Refusal } from './refusal.ts';
import type { Store } from './store.ts';
import { countOf, isDay, isFields, isSlowToParse, canBeStored, parseJson, type Fields } from './values.ts';

interface Collection<Content = never> {
  listField?: string;
  merge(copies: Copies<Content>): unknown;
  isAlwaysMerged?: boolean;
}

const listMerge =
  (rule: Rule, options?: MergeOptions) =>
  (copies: Copies<unknown[]>): unknown[] =>
    merge(rule, copies, options).entries;

const SECONDS_OF_A_DAY = 86_400;

/** Enough for 21 years. Limited, so that one learner can't slow down the leaderboard. */
export const MOST_STUDY_DAYS = 8000;

const secondsOf = (value: unknown): number =>
  typeof value === 'number' ? Math.min(SECONDS_OF_A_DAY, Math.max(0, value)) : 0;

/** For each day, the largest number of seconds wins. */
function mergeLearningTime({ mine, theirs }: Copies<Fields>): Fields {
  const learningTimeSpans = joinSpans(mine.learningTimeSpans, theirs.learningTimeSpans);
  const largestOfEachDay = (field: string, fromSpans: Fields = {}) => {
    const [here, there] = [mine[field], theirs[field]].map((days) => (isFields(days) ? days : {})) as [Fields, Fields];
    return Object.fromEntries(
      nearestDays(Object.keys({ ...there, ...here }).filter(isDay), MOST_STUDY_DAYS)
        .toSorted()
        .map((day) => [day, Math.max(...[here, there, fromSpans].map((days) => secondsOf(days[day])))]),
    );
  };
  return {
    learningTimeHistory: largestOfEachDay('learningTimeHistory', secondsIn(learningTimeSpans)),
    aiTalkTimeHistory: largestOfEachDay('aiTalkTimeHistory'),
    learningTimeSpans,
  };
}

export const collections = {
  mistakeBook: { listField: 'books', merge: listMerge(RULES.mistakeBook) },
  reviewBook: { listField: 'books', merge: listMerge(RULES.reviewBook, { keepsMine: true }) },
  favoriteBook: { listField: 'books', merge: listMerge(RULES.favoriteBook) },
  masteredWord: { listField: 'masteredElements', merge: listMerge(RULES.masteredWord) },
  courseProgress: { listField: 'courseProgress', merge: listMerge(RULES.courseProgress) },
  learningTime: { merge: mergeLearningTime, isAlwaysMerged: true },
  settings: { merge: mergeFields },
} satisfies Record<string, Collection>;

export type CollectionName = keyof typeof collections;

/** The cast is safe, because `contentOf` checks the type. */
const ruleOf = (name: CollectionName) => collections[name] as Collection<unknown>;

const nameOf = (name: CollectionName, phone: string, timestamp: number | '*') =>
  `web/user/${name}/${phone}_${timestamp}.json`;

/** Version numbers for optimistic locking, explained in `src/data/collections/README.md`. */
export interface SyncFields {
  /** The collection's new version: the time by the device's clock. */
  timestamp?: unknown;
  baseVersions?: unknown;
  /** The last version that device and cloud certainly had in common. */
  confirmedVersion?: unknown;
  /** True if device and cloud have no common version: then nothing counts as removed. */
  isFirstSync?: unknown;
}

const isBasedOn = (baseVersions: unknown, last: LastSync | undefined): boolean =>
  Array.isArray(baseVersions) && last !== undefined && baseVersions.includes(last.version);

/** An unknown version mostly means that our data file was restored from an older backup. */
const isUnknownVersion = (confirmedVersion: unknown, last: LastSync | undefined): boolean =>
  typeof confirmedVersion === 'number' &&
  last?.version !== confirmedVersion &&
  !last?.earlierVersions.includes(confirmedVersion);

/** A longer list comes as the address of its file, which is sent as it's stored: unpacking it would take long. */
const LONGEST_LIST_IN_REPLY = 200_000;

/** As JSON, or the address of a file. */
function copyFor(store: Store, name: CollectionName, id: number, origin: string): Uint8Array | string {
  const { listField } = ruleOf(name);
  const { secret, body } = store.sql.get`SELECT secret, CAST(body AS BLOB) AS body FROM files WHERE id = ${id}` as Pick<
    StoredFile,
    'secret' | 'body'
  >;
  if (!listField) return body;
  return textLength(body) > LONGEST_LIST_IN_REPLY ? fileAddress(secret, origin) : listIn(body, listField);
}

/** Call `remember` only after the reply was sent: it notes that the device now has this copy. */
export function answerDownload(
  store: Store,
  signIn: SignIn,
  name: CollectionName,
  { timestamp, baseVersions, confirmedVersion }: SyncFields,
  origin: string,
): { reply: CloudCopy; remember: () => void } {
  const last = lastSync(store, signIn, name);
  const cloud = cloudCopyId(store, signIn.phone, name) ?? null;
  const { version: lastVersion = 0, lastUploadVersion = 0 } = last ?? {};
  if (cloud !== null && cloud === last?.file && isBasedOn(baseVersions, last))
    return { reply: { data: null, isUnchanged: true, version: lastVersion, lastUploadVersion }, remember() {} };

  const version = versionOf(timestamp, last);
  const deviceKeepsCopy = version > 0;
  const syncedAt = Date.now();
  return {
    reply: {
      data: cloud === null ? null : copyFor(store, name, cloud, origin),
      version: isTooLate(version, last) ? lastVersion : version,
      lastUploadVersion,
      wasCloudRestored: isUnknownVersion(confirmedVersion, last) || undefined,
    },
    remember() {
      if (deviceKeepsCopy && !isTooLate(version, lastSync(store, signIn, name)))
        rememberSync(store, signIn, name, { file: cloud, version, syncedAt });
    },
  };
}

/** For worker threads, because parsing large collections here would block all requests. */
const slowTasks = {
  merge({ name, mine, base, theirs }: { name: CollectionName; mine: Uint8Array } & Partial<Others>): Uint8Array {
    const { listField, merge: join } = ruleOf(name);
    if (theirs === undefined) {
      if (listField)
        for (const _ of readList(mine, listField)); // throws if it can't be read
      else contentOf(name, mine);
      return mine;
    }
    const known: KnownEntries = new Map();
    const sent = contentOf(name, mine, known);
    const merged = join({
      base: base === undefined ? undefined : contentOf(name, base, known),
      mine: sent,
      theirs: contentOf(name, theirs, known),
    });
    return listField && isEqual(merged, sent) ? mine : bodyOf(name, merged);
  },

  /** Returns `body` itself if all lesson texts are up to date. */
  mend({ name, body, texts }: { name: CollectionName; body: Uint8Array; texts: MendedTexts }): Uint8Array {
    const old = texts.map(([text]) => RegExp.escape(JSON.stringify(text).slice(1, -1)));
    if (!new RegExp(old.join('|'), 'i').test(unpack(body).toString())) return body;
    const content = contentOf(name, body);
    const mended = mendBooks(name, content, texts);
    return mended === content ? body : bodyOf(name, mended);
  },
};

type Others = { base: Uint8Array | null | undefined; theirs: Uint8Array | null };

type SlowTasks = typeof slowTasks;

export type RunTask = <Name extends keyof SlowTasks>(
  name: Name,
  given: Parameters<SlowTasks[Name]>[0],
) => Uint8Array | Promise<Uint8Array>;

export const runHere: RunTask = (name, given) => slowTasks[name](given as never);

/** Three copies of a long collection take up to 50 MB while they wait to be merged. */
const LARGE_COPIES_BYTES = 3_000_000;
const largeMerges = openQueues();

/** Merges the data in the request (`inline`), or else the file that the device has uploaded. */
export async function mergeUpload(
  store: Store,
  signIn: SignIn,
  name: CollectionName,
  { timestamp, baseVersions, isFirstSync }: SyncFields,
  inline: unknown,
  run: RunTask,
): Promise<void> {
  const { phone } = signIn;
  const fileName = nameOf(name, phone, countOf(timestamp)); // the timestamp itself can be a text of megabytes
  const inlineBody = inline === undefined ? undefined : bodyOf(name, inline);

  function read() {
    const base = lastSync(store, signIn, name);
    const version = versionOf(timestamp, base);
    const uploaded = findUpload(store, signIn, fileName);
    // Study time comes without `baseVersions`, since it's always merged.
    const isOutdated = baseVersions !== undefined && !isBasedOn(baseVersions, base);
    if (isOutdated || isTooLate(version, base, uploaded?.savedAt))
      throw new Refusal('学习数据已有更新的版本，请重新同步', 409);
    if (inlineBody === undefined && !uploaded) throw new Refusal('没有找到上传的学习数据，请重新同步');
    return { base, version, uploaded, cloud: cloudCopyId(store, phone, name) };
  }

  /** Undefined if no other device has changed the cloud's copy: then the upload simply replaces it. */
  function copiesToMerge({ base, cloud }: ReturnType<typeof read>): Others | undefined {
    if (!ruleOf(name).isAlwaysMerged && (cloud === undefined || cloud === base?.file)) return undefined;
    return {
      base: isFirstSync === true || !base ? undefined : bodyIn(store, base.file),
      theirs: bodyIn(store, cloud ?? null),
    };
  }

  async function tryToSave(): Promise<boolean> {
    const [before, mine, others] = store.transaction(() => {
      const copies = read();
      return [copies, inlineBody ?? bodyIn(store, copies.uploaded!.id)!, copiesToMerge(copies)];
    });
    const merged = await run('merge', { name, mine, ...others });
    return store.transaction(() => {
      findSignIn(store, signIn.id); // throws if the account was deleted meanwhile
      const { base, version, uploaded, cloud } = read();
      if (base?.file !== before.base?.file || cloud !== before.cloud || uploaded?.id !== before.uploaded?.id)
        return false;
      const save = (body: Uint8Array) => saveFile(store, phone, { name: fileName }, body).id;
      const sent = inlineBody === undefined ? uploaded!.id : save(inlineBody);
      // Marks the upload as used before the next `save`, which can delete unused files to make room.
      rememberSync(store, signIn, name, { file: sent, version, isUpload: baseVersions !== undefined });
      const shared = others && !isSame(merged, mine) ? save(merged) : sent;
      store.sql.run`INSERT OR REPLACE INTO cloudCopies VALUES (${phone}, ${name}, ${shared})`;
      deleteUnusedCopies(store, phone, name);
      return true;
    });
  }

  function areLarge(): boolean {
    const { base, uploaded, cloud } = read();
    const { bytes } = store.sql.get`SELECT total(octet_length(body)) AS bytes FROM files
      WHERE id IN (${base?.file ?? null}, ${uploaded?.id ?? null}, ${cloud ?? null})` as Fields;
    return Number(bytes) > LARGE_COPIES_BYTES;
  }

  // Only one learner's large copies are in memory: those of a whole school would fill it.
  while (!(await (areLarge() ? largeMerges('', tryToSave) : tryToSave())));
}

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

interface LastSync {
  file: number | null;
  version: number;
  syncedAt: number;
  lastUploadVersion: number;
  earlierVersions: readonly number[];
}

function lastSync(store: Store, { phone, device }: SignIn, name: CollectionName): LastSync | undefined {
  const last = store.sql.get`SELECT file, version, syncedAt, lastUploadVersion, earlierVersions FROM lastSyncs
    WHERE phone = ${phone} AND device = ${device} AND collection = ${name}` as
    (Omit<LastSync, 'earlierVersions'> & { earlierVersions: string }) | undefined;
  return last && { ...last, earlierVersions: JSON.parse(last.earlierVersions) };
}

const EARLIER_VERSIONS_KEPT = 50;

function rememberSync(
  store: Store,
  signIn: SignIn,
  name: CollectionName,
  {
    file,
    version,
    syncedAt = Date.now(),
    isUpload = false,
  }: Pick<LastSync, 'file' | 'version'> & { syncedAt?: number; isUpload?: boolean },
): void {
  const { phone, device } = signIn;
  const last = lastSync(store, signIn, name);
  const earlierVersions = last ? [...last.earlierVersions, last.version].slice(-EARLIER_VERSIONS_KEPT) : [];
  store.sql.run`INSERT INTO lastSyncs (phone, device, collection, file, version, syncedAt, lastUploadVersion,
      earlierVersions)
    VALUES (${phone}, ${device}, ${name}, ${file}, ${version}, ${syncedAt}, ${isUpload ? version : 0},
      ${JSON.stringify(earlierVersions)})
    ON CONFLICT DO UPDATE SET file = excluded.file, version = excluded.version, syncedAt = excluded.syncedAt,
      earlierVersions = excluded.earlierVersions,
      lastUploadVersion = CASE WHEN ${isUpload ? 1 : 0} THEN excluded.lastUploadVersion ELSE lastUploadVersion END`;
  forgetOldDevices(store, phone);
}

const LATEST_DATE_MS = 8.64e15;
const MOST_LOST_UPLOADS = 1000;

/** Refuses a version near the largest number, which would leave none for the next upload. */
function versionOf(timestamp: unknown, last: LastSync | undefined): number {
  const version = countOf(timestamp);
  const known = Math.max(last?.version ?? 0, last?.lastUploadVersion ?? 0);
  if (version > Math.max(LATEST_DATE_MS, known + MOST_LOST_UPLOADS))
    throw new Refusal('设备的时间不正确，请校准后重试', 400);
  return version;
}

const LONGEST_DELAY_MS = 10 * 60_000;

/** Whether the device has synchronised again since it sent this request. */
function isTooLate(version: number, last: LastSync | undefined, askedAt?: number): boolean {
  if (!last || version >= last.version) return false;
  if (askedAt !== undefined) return askedAt < last.syncedAt;
  const wasClockSetBack = last.version - version >= LONGEST_DELAY_MS;
  return !wasClockSetBack;
}

function deleteUnusedCopies(store: Store, phone: string, name: CollectionName): void {
  store.sql
    .run`DELETE FROM files WHERE phone = ${phone} AND name GLOB ${nameOf(name, phone, '*')} AND savedAt < ${Date.now() - UNUSED_COPY_HOURS * 3_600_000}
    AND NOT EXISTS (SELECT 1 FROM cloudCopies WHERE file = files.id)
    AND NOT EXISTS (SELECT 1 FROM lastSyncs WHERE file = files.id)`;
}

/** Lists are packed. Other collections are short, and the leaderboard reads their text. */
function bodyOf(name: CollectionName, content: unknown): Uint8Array {
  const { listField } = ruleOf(name);
  if (listField) return packList(content as unknown[], listField);
  const text = JSON.stringify(content);
  // The merged collection can be too large, although both copies were small enough.
  if (isSlowToParse(text) || text.length > LARGEST_UPLOAD_BYTES) throw new Refusal(TOO_LARGE, 413);
  return Buffer.from(text);
}

function contentOf(name: CollectionName, body: Uint8Array | null, known?: KnownEntries): unknown {
  const { listField } = ruleOf(name);
  if (listField) return body ? [...readList(body, listField, known)] : [];
  const content = body ? parseJson(unpack(body).toString()) : {};
  if (!isFields(content) || !canBeStored(content)) throw new Refusal(UNREADABLE);
  return content;
}

export async function mendCopy(
  store: Store,
  phone: string,
  name: CollectionName,
  texts: MendedTexts,
  run: RunTask,
): Promise<void> {
  const id = texts.length && hasLessonTexts(name) ? cloudCopyId(store, phone, name) : undefined;
  if (id === undefined) return;
  const body = bodyIn(store, id)!;
  const mended = await run('mend', { name, body, texts });
  if (isSame(mended, body)) return;
  store.transaction(() => {
    if (cloudCopyId(store, phone, name) !== id) return;
    const file = saveFile(store, phone, { name: nameOf(name, phone, Date.now()) }, mended).id;
    store.sql.run`INSERT OR REPLACE INTO cloudCopies VALUES (${phone}, ${name}, ${file})`;
  });
}

const PAUSE_FOR_REQUESTS_MS = 20;

/** Updates all learners' lesson texts, once for each version of `texts`. */
export async function mendAllCopies(store: Store, texts: MendedTexts, runnerFor: (phone: string) => RunTask) {
  const { sql } = store;
  const mark = createHash('sha256').update(JSON.stringify(texts)).digest('hex');
  if (!texts.length || sql.get`SELECT 1 FROM keys WHERE name = 'mendedTexts' AND value = ${mark}`) return;
  let isWhole = true;
  const copies = sql.all`SELECT phone, collection AS name FROM cloudCopies`;
  for (const { phone, name } of copies as { phone: string; name: CollectionName }[]) {
    await mendCopy(store, phone, name, texts, runnerFor(phone)).catch(() => (isWhole = false));
    await setTimeout(PAUSE_FOR_REQUESTS_MS, undefined, { ref: false });
  }
  if (isWhole) sql.run`INSERT OR REPLACE INTO keys VALUES ('mendedTexts', ${mark})`;
}

/** Creates an empty file if there is none, because the app needs the file's address. */
export function learningTimeFile(store: Store, phone: string): Pick<StoredFile, 'secret'> {
  return store.transaction(() => {
    const file = store.sql.get`SELECT secret FROM cloudCopies JOIN files ON id = file
      WHERE cloudCopies.phone = ${phone} AND collection = 'learningTime'`;
    if (file) return { secret: String(file.secret) };
    const empty: Fields = { learningTimeHistory: {}, aiTalkTimeHistory: {} };
    const created = saveFile(store, phone, { name: nameOf('learningTime', phone, 0) }, JSON.stringify(empty));
    store.sql.run`INSERT INTO cloudCopies VALUES (${phone}, 'learningTime', ${created.id})`;
    return created;
  });
}
