import { createSecretKey, type KeyObject, randomBytes } from 'node:crypto';
import { chmodSync, closeSync, existsSync, mkdirSync, openSync, rmSync, statSync } from 'node:fs';
import { dirname, join, relative, resolve, sep } from 'node:path';
import { DatabaseSync, type SQLTagStore } from 'node:sqlite';
import { giveToFolderOwner } from './folderOwner.ts';

// A column that refers to a table needs an index: else deleting a row of that table searches all rows that may refer to it.
const schema = `
CREATE TABLE IF NOT EXISTS keys (name TEXT PRIMARY KEY, value TEXT NOT NULL) STRICT;

CREATE TABLE IF NOT EXISTS learners (
  phone TEXT PRIMARY KEY,
  id TEXT NOT NULL UNIQUE,
  nickname TEXT NOT NULL DEFAULT '',
  signature TEXT NOT NULL DEFAULT '',
  avatar TEXT,      -- the secret part of the picture's address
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

-- Counts attempts, see limits.ts. In memory, since the privacy pages promise to write no IP addresses to the disk.
CREATE TEMP TABLE tries (
  who TEXT PRIMARY KEY,
  number INTEGER NOT NULL,
  forgottenAt INTEGER NOT NULL
) STRICT;
CREATE INDEX temp.triesInTime ON tries (forgottenAt);

-- The code that deleted an account, in case the app repeats the request. In memory, so that nothing of it is stored.
CREATE TEMP TABLE deletions (phone TEXT PRIMARY KEY, code TEXT NOT NULL, expiresAt INTEGER NOT NULL) STRICT;

CREATE TABLE IF NOT EXISTS signIns (
  id TEXT PRIMARY KEY,
  phone TEXT NOT NULL REFERENCES learners ON DELETE CASCADE,
  device TEXT NOT NULL,
  signedInAt INTEGER NOT NULL
) STRICT;
CREATE INDEX IF NOT EXISTS signInsOfLearner ON signIns (phone);

-- Devices on which the learner has signed in with an SMS code, not only with a password.
CREATE TABLE IF NOT EXISTS provenDevices (
  phone TEXT NOT NULL REFERENCES learners ON DELETE CASCADE,
  device TEXT NOT NULL,
  PRIMARY KEY (phone, device)
) STRICT;

-- Sign-ins of deleted accounts: their devices still have to delete the learner's data.
CREATE TABLE IF NOT EXISTS deletedSignIns (id TEXT PRIMARY KEY) STRICT;

-- The phone number is stored as an HMAC, so that nobody can read it.
CREATE TABLE IF NOT EXISTS deletedAccounts (id TEXT PRIMARY KEY, phone TEXT NOT NULL) STRICT;
CREATE INDEX IF NOT EXISTS deletedAccountsOfPhone ON deletedAccounts (phone);

-- Uploaded files, and merged copies of collections.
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
CREATE INDEX IF NOT EXISTS cloudCopiesOfFile ON cloudCopies (file);

-- The copy that a device last uploaded or downloaded: the base of its next merge, also after signing out.
CREATE TABLE IF NOT EXISTS lastSyncs (
  phone TEXT NOT NULL REFERENCES learners ON DELETE CASCADE,
  device TEXT NOT NULL,
  collection TEXT NOT NULL,
  file INTEGER REFERENCES files,
  version INTEGER NOT NULL, -- a time by the device's clock
  syncedAt INTEGER NOT NULL, -- by our clock
  lastUploadVersion INTEGER NOT NULL DEFAULT 0,
  earlierVersions TEXT NOT NULL DEFAULT '[]',
  PRIMARY KEY (phone, device, collection)
) STRICT;
CREATE INDEX IF NOT EXISTS lastSyncsOfFile ON lastSyncs (file);

CREATE TABLE IF NOT EXISTS messages (
  id INTEGER PRIMARY KEY,
  phone TEXT NOT NULL REFERENCES learners ON DELETE CASCADE,
  kind TEXT NOT NULL,
  content TEXT NOT NULL,
  sentAt INTEGER NOT NULL
) STRICT;
CREATE INDEX IF NOT EXISTS messagesOfLearner ON messages (phone);

CREATE TABLE IF NOT EXISTS packLearners (
  libraryType TEXT NOT NULL,
  packId TEXT NOT NULL,
  phone TEXT NOT NULL REFERENCES learners ON DELETE CASCADE,
  PRIMARY KEY (libraryType, packId, phone)
) STRICT;
CREATE INDEX IF NOT EXISTS packsOfLearner ON packLearners (phone);

CREATE TABLE IF NOT EXISTS packBaseCounts (
  libraryType TEXT NOT NULL,
  packId TEXT NOT NULL,
  learnerCount INTEGER NOT NULL,
  PRIMARY KEY (libraryType, packId)
) STRICT;

-- A streamer's lesson, and the second device that shows its answers.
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
  requestKey TEXT,     -- idempotency key of the request that began the conversation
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

export interface Store {
  sql: SQLTagStore;
  /** The list of deleted accounts, so that a restored backup doesn't bring them back. */
  deletedAccountsFile: string | undefined;
  /** Signs tokens and upload addresses. */
  key: KeyObject;
  transaction<Result>(work: () => Result): Result;
  /** Call this after deleting data, which the write-ahead log still contains. */
  emptyLog(): void;
  close(): void;
}

/** Besides ":memory:", SQLite has named databases in memory, which several connections can share. */
export const isInMemory = (file: string): boolean => file === ':memory:' || file.endsWith('?mode=memory&cache=shared');

const deletedAccountsBeside = (file: string): string => join(dirname(file), 'deletedAccounts.json');

const filesOf = (file: string): string[] => ['', '-wal', '-shm'].map((suffix) => file + suffix);

/** Only the owner may read the data file: it also contains the key that signs all session tokens. */
function keepPrivate(file: string): void {
  const isFolder = existsSync(file) && statSync(file).isDirectory();
  if (isFolder)
    throw new Error(`${file} is a folder. Name the data file in it, for example ${join(file, 'services.db')}`);
  const folder = resolve(dirname(file));
  const created = mkdirSync(folder, { recursive: true });
  if (created) {
    let path = created;
    for (const name of ['', ...relative(created, folder).split(sep)]) {
      path = join(path, name);
      giveToFolderOwner(path);
    }
  }
  // Never opens an existing file, because closing it would release SQLite's locks.
  if (!existsSync(file)) {
    closeSync(openSync(file, 'a', 0o600));
    giveToFolderOwner(file);
  }
  for (const known of filesOf(file)) if (existsSync(known)) chmodSync(known, 0o600);
}

const BUSY_TIMEOUT_MS = 5000;

/** After this time, tries again to empty SQLite's log, which fails while another program reads the data file. */
const EMPTY_LOG_RETRY_MS = 10_000;

function isLogEmptied(database: DatabaseSync): boolean {
  try {
    return !database.prepare('PRAGMA wal_checkpoint(TRUNCATE)').get()!.busy;
  } catch {
    return false; // the disk is full
  }
}

/** The `user_version` of a data file. Lower ones are from before the first release. */
const FORMAT = 4;

/** A file without a version is new, or was put together from the text that sqlite3's `.dump` has written. */
function refuseEarlierFormat(database: DatabaseSync, file: string): void {
  const { user_version: format } = database.prepare('PRAGMA user_version').get() as { user_version: number };
  if (!format) database.exec(`PRAGMA user_version = ${FORMAT}`);
  else if (format < FORMAT) {
    database.close();
    const error = new Error(`${resolve(file)} is from before the first release. To begin anew: npm start -- --reset`);
    error.stack = error.message; // the start prints one line
    throw error;
  }
}

export function openStore(file: string): Store {
  if (!isInMemory(file)) keepPrivate(file);
  const database = new DatabaseSync(file, { timeout: BUSY_TIMEOUT_MS, enableForeignKeyConstraints: true });

  let retry: NodeJS.Timeout | undefined;
  function emptyLog(): void {
    clearTimeout(retry);
    if (!database.isOpen) return;
    database.exec('PRAGMA busy_timeout = 0'); // waiting for the file would block all requests
    if (!isLogEmptied(database)) retry = setTimeout(emptyLog, EMPTY_LOG_RETRY_MS).unref();
    database.exec(`PRAGMA busy_timeout = ${BUSY_TIMEOUT_MS}`);
  }

  refuseEarlierFormat(database, file);
  database.exec('PRAGMA secure_delete = ON; PRAGMA temp_store = MEMORY; PRAGMA journal_mode = WAL');
  // Only with `synchronous = FULL` does saved data survive a power failure.
  database.exec(`PRAGMA synchronous = FULL; ${schema}`);
  const sql = database.createTagStore();
  sql.run`INSERT OR IGNORE INTO keys VALUES ('signing', ${randomBytes(32).toString('hex')})`;
  const signing = sql.get`SELECT value FROM keys WHERE name = 'signing'` as { value: string };

  return {
    sql,
    deletedAccountsFile: isInMemory(file) ? undefined : deletedAccountsBeside(file),
    emptyLog,
    key: createSecretKey(signing.value, 'hex'), // five times as fast as signing with bytes
    transaction(work) {
      if (database.isTransaction) return work();
      database.exec('BEGIN IMMEDIATE');
      try {
        const result = work();
        database.exec('COMMIT');
        return result;
      } catch (error) {
        // A failed COMMIT can have ended the transaction already.
        if (database.isTransaction) database.exec('ROLLBACK');
        throw error;
      }
    },
    close: () => database.close(),
  };
}

export function removeStore(file: string): void {
  for (const known of [...filesOf(file), deletedAccountsBeside(file)]) rmSync(known, { force: true });
}
