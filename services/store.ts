import { createSecretKey, type KeyObject, randomBytes } from 'node:crypto';
import { chmodSync, closeSync, existsSync, mkdirSync, openSync, rmSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { DatabaseSync, type SQLTagStore } from 'node:sqlite';
import { withoutPhone } from '../src/data/learner/madeUpId.ts';

const schema = `
CREATE TABLE IF NOT EXISTS keys (name TEXT PRIMARY KEY, value TEXT NOT NULL) STRICT;

CREATE TABLE IF NOT EXISTS learners (
  phone TEXT PRIMARY KEY,
  id TEXT NOT NULL UNIQUE,
  nickname TEXT NOT NULL DEFAULT '',
  signature TEXT NOT NULL DEFAULT '',
  avatar TEXT,      -- the secret of an uploaded picture
  identity TEXT,
  roles TEXT NOT NULL DEFAULT 'user',
  password TEXT,    -- salt and scrypt hash
  inviteCode TEXT NOT NULL UNIQUE,
  createdAt TEXT NOT NULL
) STRICT;

CREATE TABLE IF NOT EXISTS codes (
  phone TEXT NOT NULL,
  purpose TEXT NOT NULL,
  code TEXT NOT NULL,
  expiresAt INTEGER NOT NULL,
  PRIMARY KEY (phone, purpose)
) STRICT;

-- In memory, and so forgotten with a restart: a school that signs in at once would wait for the disk with each try.
CREATE TEMP TABLE tries (
  who TEXT PRIMARY KEY,
  number INTEGER NOT NULL,
  forgottenAt INTEGER NOT NULL
) STRICT;
CREATE INDEX temp.triesInTime ON tries (forgottenAt);
DROP TABLE IF EXISTS wrongTries;

-- With which code an account was deleted, for whoever has lost the reply. Nothing of it may stay in the data file.
CREATE TEMP TABLE deletions (phone TEXT PRIMARY KEY, code TEXT NOT NULL, expiresAt INTEGER NOT NULL) STRICT;
DELETE FROM codes WHERE purpose = 'deletedWith'; -- earlier versions kept that code there

CREATE TABLE IF NOT EXISTS signIns (
  id TEXT PRIMARY KEY,
  phone TEXT NOT NULL REFERENCES learners ON DELETE CASCADE,
  device TEXT NOT NULL,
  signedInAt INTEGER NOT NULL
) STRICT;
CREATE INDEX IF NOT EXISTS signInsOfLearner ON signIns (phone);

-- On which devices a learner has ever signed in with a code. Whoever guesses elsewhere can't use up their tries.
CREATE TABLE IF NOT EXISTS provenDevices (
  phone TEXT NOT NULL REFERENCES learners ON DELETE CASCADE,
  device TEXT NOT NULL,
  PRIMARY KEY (phone, device)
) STRICT;
DROP TABLE IF EXISTS knownDevices; -- earlier versions also listed devices of people who only knew the password

-- The sign-ins of accounts that were deleted. Their devices have yet to hear of it.
CREATE TABLE IF NOT EXISTS deletedSignIns (id TEXT PRIMARY KEY) STRICT;

-- Deleted accounts, for devices that were signed out by then and sign in again with the same number. Here it's signed,
-- so that nobody can read it.
CREATE TABLE IF NOT EXISTS deletedAccounts (id TEXT PRIMARY KEY, phone TEXT NOT NULL) STRICT;
CREATE INDEX IF NOT EXISTS deletedAccountsOfPhone ON deletedAccounts (phone);

-- Everything that was uploaded, and every merged copy of a collection.
CREATE TABLE IF NOT EXISTS files (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  secret TEXT NOT NULL UNIQUE,
  phone TEXT NOT NULL REFERENCES learners ON DELETE CASCADE,
  sender TEXT,      -- the sign-in that uploaded it
  name TEXT NOT NULL,
  type TEXT NOT NULL,
  savedAt INTEGER NOT NULL,
  body ANY NOT NULL
) STRICT;
CREATE INDEX IF NOT EXISTS filesOfLearner ON files (phone, name);

-- The copy of each collection that all devices share.
CREATE TABLE IF NOT EXISTS cloudCopies (
  phone TEXT NOT NULL REFERENCES learners ON DELETE CASCADE,
  collection TEXT NOT NULL,
  file INTEGER NOT NULL REFERENCES files,
  PRIMARY KEY (phone, collection)
) STRICT;

-- The copy that a device last sent or took, and when by its own clock. Without a file it was told that there is none
-- yet. It outlives the sign-in: what the device did since is still told from what others did.
CREATE TABLE IF NOT EXISTS heldCopies (
  phone TEXT NOT NULL REFERENCES learners ON DELETE CASCADE,
  device TEXT NOT NULL,
  collection TEXT NOT NULL,
  file INTEGER REFERENCES files,
  heldSince INTEGER NOT NULL,
  heldAt INTEGER NOT NULL, -- when it had the copy, by our clock
  sentSince INTEGER NOT NULL DEFAULT 0, -- the time of the last copy that it sent itself, if it knows of marks
  earlierMarks TEXT NOT NULL DEFAULT '[]', -- what heldSince was before
  PRIMARY KEY (phone, device, collection)
) STRICT;
DROP TABLE IF EXISTS deviceCopies;

CREATE TABLE IF NOT EXISTS messages (
  id INTEGER PRIMARY KEY,
  phone TEXT NOT NULL REFERENCES learners ON DELETE CASCADE,
  kind TEXT NOT NULL,
  content TEXT NOT NULL,
  sentAt INTEGER NOT NULL
) STRICT;

CREATE TABLE IF NOT EXISTS packLearners (
  libraryType TEXT NOT NULL,
  packId TEXT NOT NULL,
  phone TEXT NOT NULL REFERENCES learners ON DELETE CASCADE,
  PRIMARY KEY (libraryType, packId, phone)
) STRICT;

CREATE TABLE IF NOT EXISTS packBaseCounts (
  libraryType TEXT NOT NULL,
  packId TEXT NOT NULL,
  learnerCount INTEGER NOT NULL,
  PRIMARY KEY (libraryType, packId)
) STRICT;

-- A streamer's lesson and the one device that follows it.
CREATE TABLE IF NOT EXISTS assistants (
  phone TEXT PRIMARY KEY REFERENCES learners ON DELETE CASCADE,
  sessionId TEXT UNIQUE,
  shortCode TEXT UNIQUE,
  expiresAt INTEGER,
  courseTitle TEXT,
  answer TEXT,
  assistantToken TEXT UNIQUE
) STRICT;

-- Conversations with a coach.
CREATE TABLE IF NOT EXISTS talks (
  id TEXT PRIMARY KEY,
  phone TEXT NOT NULL REFERENCES learners ON DELETE CASCADE,
  requestKey TEXT,     -- of the request that began it: sent again it finds the same conversation
  scene INTEGER NOT NULL,
  level TEXT NOT NULL,
  coach INTEGER NOT NULL,
  progress TEXT NOT NULL,
  feedback TEXT,       -- once it has ended
  updatedAt INTEGER NOT NULL,
  UNIQUE (phone, requestKey)
) STRICT;

CREATE TABLE IF NOT EXISTS talkTurns (
  talk TEXT NOT NULL REFERENCES talks ON DELETE CASCADE,
  turnNo INTEGER NOT NULL,
  sentenceId TEXT,     -- the app's id of the learner's sentence
  sentence TEXT,
  reply TEXT,          -- missing while a spoken sentence waits for it
  review TEXT,
  PRIMARY KEY (talk, turnNo),
  UNIQUE (talk, sentenceId)
) STRICT;
`;

/**
 * Deleting a row searches each table that refers to it. Without these indexes, everybody would wait 50 ms for that in a
 * large school.
 */
const indexes = `
CREATE INDEX IF NOT EXISTS cloudCopiesOfFile ON cloudCopies (file);
CREATE INDEX IF NOT EXISTS heldCopiesOfFile ON heldCopies (file);
CREATE INDEX IF NOT EXISTS messagesOfLearner ON messages (phone);
CREATE INDEX IF NOT EXISTS packsOfLearner ON packLearners (phone);
`;

export interface Store {
  sql: SQLTagStore;
  /** Lists deleted accounts, so that a restored backup doesn't bring them back. */
  deletedAccountsFile: string | undefined;
  /** Signs tokens and upload addresses. */
  key: KeyObject;
  /** Runs `work` in a transaction. */
  together<Result>(work: () => Result): Result;
  /** Call this after deleting a learner's data, which the write-ahead log beside the data file still contains. */
  emptyLog(): void;
  close(): void;
}

/** A database in memory may have a name, so that several connections can share it. */
export const isInMemory = (file: string): boolean => file === ':memory:' || file.endsWith('?mode=memory&cache=shared');

const deletedAccountsBeside = (file: string): string => join(dirname(file), 'deletedAccounts.json');

const filesOf = (file: string): string[] => ['', '-wal', '-shm'].map((suffix) => file + suffix);

/**
 * Lets only the system account that runs the services read the data file: with the key in the file, anybody could sign
 * in as any learner.
 */
function keepPrivate(file: string): void {
  mkdirSync(dirname(file), { recursive: true });
  // Creates a missing file with the right permissions. An existing file isn't opened, because closing it would release
  // SQLite's locks.
  if (!existsSync(file)) closeSync(openSync(file, 'a', 0o600));
  for (const known of filesOf(file)) if (existsSync(known)) chmodSync(known, 0o600);
}

const BUSY_TIMEOUT_MS = 5000;
/**
 * Versions of the data file (`user_version`): from 1 on, deleted data is overwritten; from 2 on, photos no longer
 * contain where they were taken.
 */
const OVERWRITES_DELETED = 1;

/**
 * How long to wait before emptying the database's log again, if another program was reading the file or the disk was
 * full.
 */
const LOG_RETRY_MS = 10_000;

function isLogEmptied(database: DatabaseSync): boolean {
  try {
    return !database.prepare('PRAGMA wal_checkpoint(TRUNCATE)').get()!.busy;
  } catch {
    return false; // the disk is full
  }
}

/**
 * Removes phone numbers from devices' ids, where earlier versions of the app put them: on a shared computer, the next
 * learners had the first one's number in their data.
 */
function renameDevices(database: DatabaseSync): void {
  database.function('withoutPhone', { deterministic: true }, (id) => withoutPhone(String(id)));
  database.exec(`
    UPDATE signIns SET device = json_set(device, '$.deviceId', withoutPhone(device ->> 'deviceId'))
      WHERE device ->> 'deviceId' GLOB 'android_*_*';
    UPDATE OR REPLACE provenDevices SET device = withoutPhone(device) WHERE device GLOB 'android_*_*';
    UPDATE OR REPLACE heldCopies SET device = withoutPhone(device) WHERE device GLOB 'android_*_*';`);
}

export function openStore(file: string): Store {
  if (!isInMemory(file)) keepPrivate(file);
  const database = new DatabaseSync(file, { timeout: BUSY_TIMEOUT_MS, enableForeignKeyConstraints: true });

  let retry: NodeJS.Timeout | undefined;
  function emptyLog(): void {
    clearTimeout(retry);
    if (!database.isOpen) return;
    database.exec('PRAGMA busy_timeout = 0'); // this thread answers everybody, and must not wait for the file
    if (!isLogEmptied(database)) retry = setTimeout(emptyLog, LOG_RETRY_MS).unref();
    database.exec(`PRAGMA busy_timeout = ${BUSY_TIMEOUT_MS}`);
  }

  // Earlier versions didn't overwrite deleted data, so VACUUM rewrites the file once. VACUUM has to run before
  // `temp_store = MEMORY` is set: otherwise it would copy the whole file into memory.
  const { user_version: version } = database.prepare('PRAGMA user_version').get() as { user_version: number };
  if (version < OVERWRITES_DELETED) {
    try {
      database.exec(`VACUUM; PRAGMA user_version = ${OVERWRITES_DELETED}`);
      emptyLog();
    } catch {
      // VACUUM needs as much free disk space as the file takes. If there is less, the services start without VACUUM,
      // and try again at their next start.
    }
  }

  // `synchronous = FULL`: what was confirmed to the app is on the disk, even if the power fails a moment later.
  // `secure_delete` overwrites what is deleted, so that backups don't contain it.
  database.exec(`PRAGMA secure_delete = ON; PRAGMA temp_store = MEMORY;
    PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; ${schema}`);
  try {
    database.exec(indexes);
  } catch {
    // The disk is full. Everything works without indexes, and the next start tries once more.
  }
  try {
    renameDevices(database);
  } catch {
    // The disk is full: the next start removes the phone numbers from the devices' ids.
  }
  const sql = database.createTagStore();
  // Data files of earlier versions lack these columns.
  for (const [column, type] of [
    ['heldAt', 'INTEGER NOT NULL DEFAULT 0'],
    ['sentSince', 'INTEGER NOT NULL DEFAULT 0'],
    ['earlierMarks', "TEXT NOT NULL DEFAULT '[]'"],
  ])
    if (!sql.get`SELECT 1 FROM pragma_table_info('heldCopies') WHERE name = ${column!}`)
      database.exec(`ALTER TABLE heldCopies ADD COLUMN ${column} ${type}`);
  sql.run`INSERT OR IGNORE INTO keys VALUES ('signing', ${randomBytes(32).toString('hex')})`;
  const signing = sql.get`SELECT value FROM keys WHERE name = 'signing'` as { value: string };

  return {
    sql,
    deletedAccountsFile: isInMemory(file) ? undefined : deletedAccountsBeside(file),
    emptyLog,
    key: createSecretKey(signing.value, 'hex'), // signs five times as quickly as the bytes would, which each request needs
    together(work) {
      if (database.isTransaction) return work();
      database.exec('BEGIN IMMEDIATE');
      try {
        const result = work();
        database.exec('COMMIT');
        return result;
      } catch (error) {
        // A failed COMMIT may have ended the transaction already.
        if (database.isTransaction) database.exec('ROLLBACK');
        throw error;
      }
    },
    close: () => database.close(),
  };
}

/** Deletes the data file and the files beside it. */
export function removeStore(file: string): void {
  for (const known of [...filesOf(file), deletedAccountsBeside(file)]) rmSync(known, { force: true });
}
