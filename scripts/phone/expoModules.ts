/*
 * Does the native work of Expo's packages with Node: SQLite, files, sounds, pictures and requests.
 * createExpoModules builds one set of modules around a PhoneState. What the app does can be read
 * from that state, such as played sounds or the lock screen, and switches in it, such as the
 * network or a broken key store, change how the modules answer. What has to outlast a restart lies
 * in `phone.storage`, while open databases and the owner of the lock screen belong to one set.
 * Players and streams run on timers and report through `emit`.
 */
import { randomFillSync, randomUUID } from 'node:crypto';
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statfsSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { dirname, join } from 'node:path';
import { DatabaseSync, type SQLInputValue, type StatementSync } from 'node:sqlite';
import { setTimeout as wait } from 'node:timers/promises';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { gzipSync } from 'node:zlib';
import sharp, { type Sharp } from 'sharp';
import { makeWav } from '../../src/sound/wav.ts';
import { SharedObject } from './expo.ts';
import type { PhoneState } from './phone.ts';

// Simulated native modules of Expo's packages. Each accepts only what the real module accepts.

/** Refuses plain texts and whatever else isn't an object, as Expo's Kotlin code does. */
function requireRecord(value: unknown): asserts value is { uri?: string } {
  // `null` has the type "object" too, hence the second check.
  if (typeof value !== 'object' || !value) throw new TypeError(`Cannot cast ${typeof value} to a record`);
}

/**
 * Takes both forms of address; whatever doesn't start with "file:" goes through unchanged.
 */
const pathOf = (address: string) => (address.startsWith('file:') ? fileURLToPath(address) : address);

function databases(phone: PhoneState) {
  // Databases with the same address share one connection, which closes with its last user. Two
  // openings count 1, then 2; the first closing leaves 1 and keeps the file open, the second
  // closes it. The key is the address as given, so a path and its "file:" form are two
  // connections.
  const openByPath = new Map<string, { file: DatabaseSync; users: number }>();
  class NativeDatabase extends SharedObject {
    readonly path: string;
    readonly file: DatabaseSync;
    constructor(path: string) {
      super();
      const connection = openByPath.get(path) ?? { file: new DatabaseSync(pathOf(path)), users: 0 };
      openByPath.set(path, connection);
      connection.users += 1;
      this.path = path;
      this.file = connection.file;
    }
    async initAsync() {}
    async execAsync(sql: string) {
      // Awaited before the file is touched: as long as this doesn't resolve, the SQL doesn't run.
      await phone.stopIfEnded();
      this.file.exec(sql);
    }
    async closeAsync() {
      const connection = openByPath.get(this.path);
      // After the last closing, the map has no entry for the path, or one of a later connection
      // with another file. Both count as closed.
      if (connection?.file !== this.file) throw new Error('Access to closed resource');
      connection.users -= 1;
      if (connection.users) return;
      openByPath.delete(this.path);
      this.file.close();
    }
    async prepareAsync(statement: NativeStatement, sql: string) {
      await phone.stopIfEnded();
      statement.prepared = this.file.prepare(sql);
    }
  }
  class NativeStatement extends SharedObject {
    /**
     * Set by prepareAsync of the database, which has to come before all other calls.
     */
    prepared!: StatementSync;
    #rows: SQLInputValue[][] = [];
    async runAsync(_database: NativeDatabase, values: Record<string, SQLInputValue>) {
      await phone.stopIfEnded();
      // Rows become arrays of values, so two columns with the same name both survive.
      this.prepared.setReturnArrays(true);
      // Only statements that return rows have columns. An INSERT with RETURNING therefore takes
      // this way too.
      if (this.prepared.columns().length) {
        this.#rows = this.prepared.all(...Object.values(values)) as unknown as SQLInputValue[][];
        // The first row leaves with this answer and is removed from the rest. Of the rows a, b and
        // c, getAllAsync then returns b and c; for no rows the answer is an empty array.
        return { lastInsertRowId: 0, changes: 0, firstRowValues: this.#rows.shift() ?? [] };
      }
      // Values are bound by their position in the record; its keys aren't looked at.
      const { lastInsertRowid, changes } = this.prepared.run(...Object.values(values));
      return { lastInsertRowId: Number(lastInsertRowid), changes: Number(changes), firstRowValues: [] };
    }
    async getColumnNamesAsync() {
      return this.prepared.columns().map(({ name }) => name);
    }
    async getAllAsync() {
      // Empties the list while returning it, so a second call gets no rows.
      return this.#rows.splice(0);
    }
    async resetAsync() {}
    async finalizeAsync() {}
  }
  return {
    defaultDatabaseDirectory: join(phone.storage.files, 'SQLite'),
    async ensureDatabasePathExistsAsync(path: string) {
      mkdirSync(dirname(pathOf(path)), { recursive: true });
    },
    NativeDatabase,
    NativeStatement,
  };
}

function secrets(phone: PhoneState) {
  // The key store is part of the storage, so a callback of `reopen` can break, repair or clear it
  // between two runs of the app.
  const { keyStore } = phone.storage;
  const requireKey = () => {
    if (keyStore.isBroken) throw new Error('Could not encrypt or decrypt the value: Keystore operation failed');
  };
  return {
    /** A broken key store causes no error where no value is stored. */
    async getValueWithKeyAsync(name: string) {
      await phone.stopIfEnded();
      if (!keyStore.secrets.has(name)) return null;
      requireKey();
      return keyStore.secrets.get(name);
    },
    async setValueWithKeyAsync(text: string, name: string) {
      await phone.stopIfEnded();
      // Comes before the change, so a failed write leaves the old value in place.
      requireKey();
      keyStore.secrets.set(name, text);
    },
    // Needs no key, so a value can be removed even while the key store is broken.
    async deleteValueWithKeyAsync(name: string) {
      await phone.stopIfEnded();
      keyStore.secrets.delete(name);
    },
  };
}

function files(phone: PhoneState) {
  const inside = (address: string) => fileURLToPath(address).startsWith(phone.storage.folder);
  class Entry extends SharedObject {
    uri: string;
    constructor(uri: string) {
      super();
      this.uri = uri;
    }
    get path() {
      return fileURLToPath(this.uri);
    }
    get exists() {
      return existsSync(this.path);
    }
    validatePath() {
      if (!inside(this.uri)) throw new Error(`Missing 'WRITE' permission for accessing ${this.uri}`);
    }
    delete() {
      // Takes a folder with all it contains, but throws if nothing is there, since `force` isn't
      // set.
      rmSync(this.path, { recursive: true });
    }
    async move(to: Entry, { overwrite = false } = {}) {
      if (to.exists && !overwrite) throw new Error('Destination already exists');
      renameSync(this.path, to.path);
      // The moved entry follows its file, so later calls on it use the new place. The folder of
      // the destination has to exist already.
      this.uri = to.uri;
    }
  }
  class FileSystemFile extends Entry {
    get size() {
      // A missing file has the size 0 here, while `info` throws for it.
      return this.exists ? statSync(this.path).size : 0;
    }
    info() {
      const { size, mtimeMs } = statSync(this.path);
      return { exists: true, uri: this.uri, size, modificationTime: mtimeMs };
    }
    async bytes() {
      return new Uint8Array(readFileSync(this.path));
    }
    async text() {
      return readFileSync(this.path, 'utf8');
    }
    async write(content: string | Uint8Array) {
      writeFileSync(this.path, content);
    }
  }
  class FileSystemDirectory extends Entry {
    create({ intermediates = false, idempotent = false } = {}) {
      if (this.exists && !idempotent) throw new Error('The folder already exists');
      // Missing parent folders are created only with `intermediates`; without it mkdirSync throws.
      mkdirSync(this.path, { recursive: intermediates });
    }
    listAsRecords() {
      return readdirSync(this.path, { withFileTypes: true }).map((entry) => ({
        isDirectory: entry.isDirectory(),
        uri: pathToFileURL(join(this.path, entry.name)).href,
      }));
    }
  }
  const addressOf = (folder: string) => `${pathToFileURL(folder).href}/`;
  return {
    FileSystemFile,
    FileSystemDirectory,
    cacheDirectory: addressOf(phone.storage.cache),
    documentDirectory: addressOf(phone.storage.files),
    bundleDirectory: 'asset:///',
    // A getter, so each access asks the disk again. Free blocks times their size gives bytes: 1000
    // blocks of 4096 are 4,096,000.
    get availableDiskSpace() {
      const { bavail, bsize } = statfsSync(phone.storage.folder);
      return bavail * bsize;
    },
  };
}

/** All sounds are short, to make the tests fast. */
const SOUND_MS = 20;
/** Films last long enough for their page to be drawn before they end, even on a busy machine. */
const FILM_MS = 200;

const SAMPLE_RATE = 16_000;
/**
 * 16,000 / 10 = 1600 samples, a tenth of a second of sound.
 */
const BLOCK_SAMPLES = SAMPLE_RATE / 10;

type PlayingInfo = { title: string; artworkUrl?: string };

/** `new URL` refuses incomplete addresses, as Android does. */
const readInfo = ({ title, artworkUrl }: PlayingInfo) => ({ title, picture: artworkUrl && new URL(artworkUrl).href });

function audio(phone: PhoneState) {
  // Recorder and stream call this before they touch a file or start a timer, so a missing
  // permission leaves nothing behind.
  const requireMicrophone = () => {
    if (!phone.permissions.has('android.permission.RECORD_AUDIO')) throw new Error('Missing permission RECORD_AUDIO');
  };

  class AudioPlayer extends SharedObject {
    volume = 1;
    currentTime = 0;
    /**
     * In seconds, unlike SOUND_MS: 20 / 1000 = 0.02.
     */
    duration = SOUND_MS / 1000;
    source: { uri?: string };
    #timer: NodeJS.Timeout | undefined;
    constructor(source: unknown) {
      super();
      requireRecord(source);
      this.source = source;
    }
    #report(changes: object) {
      this.emit('playbackStatusUpdate', { currentTime: 0, duration: this.duration, isBuffering: false, ...changes });
    }
    play() {
      // Noted at the start of playing, so a sound that is paused at once is in the list as well.
      phone.playedSounds.push(this.source.uri ?? '');
      this.#report({ playing: true });
      this.#timer = setTimeout(() => this.#report({ playing: false, didJustFinish: true }), SOUND_MS);
    }
    pause() {
      // Drops the timer, so a paused sound never reports that it finished. The pause itself isn't
      // reported.
      clearTimeout(this.#timer);
    }
    replace(source: unknown) {
      requireRecord(source);
      this.source = source;
    }
    setPlaybackRate() {}
    async seekTo() {}
    remove() {
      this.pause();
    }
  }

  // Shared by all playlists of this phone, since the lock screen shows one at a time.
  const lockScreenButtons: { owner?: AudioPlaylist } = {};

  class AudioPlaylist extends SharedObject {
    constructor() {
      super();
      // Leaves the newest playlist within reach of the phone, which can then use its buttons, such
      // as pressNext.
      phone.playlist = this;
    }
    volume = 1;
    playbackRate = 1;
    loop = 'none';
    #tracks: { uri?: string }[] = [];
    #index = 0;
    #isPlaying = false;
    /**
     * Nothing sets this back, not even `clear` or a skip: after an error only a new playlist can
     * play.
     */
    #hasFailed = false;
    #timer: NodeJS.Timeout | undefined;
    #report(changes: object = {}) {
      this.emit('playlistStatusUpdate', {
        currentIndex: this.#index,
        trackCount: this.#tracks.length,
        playing: this.#isPlaying,
        isBuffering: false,
        didJustFinish: false,
        ...changes,
      });
    }
    /** After a skip (`isJump`), sends a `playlistStatusUpdate` also before `trackChanged`, as Android does. */
    #goTo(index: number, isJump = true) {
      const previousIndex = this.#index;
      // Set before any event, so listeners already read the new index. A skip from 0 to 2 sends a
      // status with 2, then `trackChanged` from 0 to 2, then a status with 2 again.
      this.#index = index;
      if (isJump) this.#report();
      if (index !== previousIndex) this.emit('trackChanged', { previousIndex, currentIndex: index });
      this.#report();
      // A paused playlist changes its track without starting it.
      if (this.#isPlaying) this.play();
    }
    /**
     * Runs when a track is over. After the last of three tracks, `loop` "all" goes back to index
     * 0; any other value ends the playlist. A single track that loops starts again without
     * `trackChanged`, as its index stays the same.
     */
    #next() {
      if (this.#index + 1 < this.#tracks.length) return this.#goTo(this.#index + 1, false);
      if (this.loop === 'all') return this.#goTo(0, false);
      this.#isPlaying = false;
      this.#report({ didJustFinish: true });
    }
    /** Android opens the first track at once, so an error can come before `play`. */
    add(source: unknown) {
      requireRecord(source);
      this.#tracks.push(source);
      this.#report();
      // Only the first track is opened here; the others are checked when their turn to play comes.
      if (this.#tracks.length === 1) this.#open();
    }
    /** If the sound can't be played, the playlist reports an error and stays silent, as on Android. */
    #open() {
      const { uri } = this.#tracks[this.#index] ?? {};
      // No error is reported if there is no track, if one was reported before, or if the file
      // exists and isn't marked as unplayable. Addresses must be "file:" ones, since fileURLToPath
      // throws for others.
      if (!uri || this.#hasFailed || (existsSync(fileURLToPath(uri)) && !phone.unplayableSounds.has(uri))) return;
      this.#hasFailed = true;
      this.#isPlaying = false;
      this.#report({ error: { message: 'Source error' } });
    }
    clear() {
      // Pausing first stops the timer, which would otherwise go on to a next track in the emptied
      // list.
      this.pause();
      this.#tracks = [];
      this.#index = 0;
      this.#report();
    }
    play() {
      // `play` is also called while playing, for the next track. A timer left over from before
      // would move the playlist on a second time.
      clearTimeout(this.#timer);
      const track = this.#tracks[this.#index];
      // Has to come before the check below, because it may set #hasFailed.
      this.#open();
      if (!track || this.#hasFailed) return;
      phone.playedSounds.push(track.uri ?? '');
      // Between two tracks #isPlaying stays true and #goTo has reported already, so only a start
      // from silence sends a status here.
      const isNew = !this.#isPlaying;
      this.#isPlaying = true;
      if (isNew) this.#report();
      this.#timer = setTimeout(() => this.#next(), SOUND_MS);
    }
    pause() {
      clearTimeout(this.#timer);
      // Pausing twice reports once.
      if (!this.#isPlaying) return;
      this.#isPlaying = false;
      this.#report();
    }
    pressNext() {
      // Wraps round at the end: with three tracks, index 2 leads to 3 % 3 = 0. In an empty
      // playlist the result is NaN, which skipTo ignores.
      this.skipTo((this.#index + 1) % this.#tracks.length);
    }
    skipTo(index: number) {
      // Ignores indexes below 0 or past the end.
      if (index in this.#tracks) this.#goTo(index);
    }
    async seekTo() {}
    setActiveForLockScreen(_isActive: boolean, info: PlayingInfo) {
      // A playlist has to give its buttons back before it may ask for them again; to change the
      // title there is updateLockScreenMetadata.
      if (lockScreenButtons.owner === this) throw new Error('The lock screen has its buttons already.');
      // Like Android, refuses new buttons on the lock screen while the app is in the background.
      if (!phone.isInFront && !lockScreenButtons.owner) throw new Error('startForeground() not allowed');
      lockScreenButtons.owner = this;
      phone.lockScreen = readInfo(info);
    }
    updateLockScreenMetadata(info: PlayingInfo) {
      // Only the owner can change the lock screen; calls from other playlists have no effect.
      if (lockScreenButtons.owner === this) phone.lockScreen = readInfo(info);
    }
    clearLockScreenControls() {
      if (lockScreenButtons.owner !== this) return;
      lockScreenButtons.owner = undefined;
      phone.lockScreen = null;
    }
    destroy() {
      this.pause();
      this.clearLockScreenControls();
    }
  }

  class AudioRecorder extends SharedObject {
    uri: string | null = null;
    #startedAt = 0;
    readonly options: { extension: string };
    constructor(options: unknown) {
      super();
      requireRecord(options);
      this.options = options as { extension: string };
    }
    async prepareToRecordAsync() {
      requireMicrophone();
      const folder = join(phone.storage.cache, 'Audio');
      mkdirSync(folder, { recursive: true });
      const file = join(folder, `recording-${randomUUID()}${this.options.extension}`);
      // The empty file exists from here on, even if nothing is ever recorded.
      writeFileSync(file, '');
      this.uri = pathToFileURL(file).href;
    }
    record() {
      if (!this.uri) throw new Error('The recorder is not prepared');
      this.#startedAt = Date.now();
    }
    getStatus() {
      return { isRecording: true, durationMillis: Date.now() - this.#startedAt };
    }
    /** A recording without any sound has no `url`. */
    async stop() {
      const durationMillis = Date.now() - this.#startedAt;
      // Returns before writing, so the empty file from the preparation stays until somebody
      // deletes it.
      if (!phone.microphoneInput.length) return { durationMillis };
      writeFileSync(fileURLToPath(this.uri!), makeWav(phone.microphoneInput, SAMPLE_RATE));
      return { durationMillis, url: this.uri };
    }
  }

  class AudioStream extends SharedObject {
    #timer: NodeJS.Timeout | undefined;
    async start() {
      requireMicrophone();
      // Sends a tenth of a second of sound every 20 ms, five times as fast as a real microphone.
      this.#timer = setInterval(() => {
        // A new array holds zeros, so a short rest is filled up with silence: 2000 samples give a
        // full block, then 400 samples and 1200 zeros. After that, silent blocks follow until
        // `stop`. The copy also makes `data.buffer` exactly one block long instead of the whole
        // input.
        const data = new Int16Array(BLOCK_SAMPLES);
        data.set(phone.microphoneInput.subarray(0, BLOCK_SAMPLES));
        phone.microphoneInput = phone.microphoneInput.subarray(BLOCK_SAMPLES);
        this.emit('audioStreamBuffer', { data: data.buffer, sampleRate: SAMPLE_RATE, channels: 1 });
      }, SOUND_MS);
    }
    stop() {
      clearInterval(this.#timer);
    }
  }

  return {
    AudioPlayer,
    AudioPlaylist,
    AudioRecorder,
    AudioStream,
    async setAudioModeAsync() {},
    requestRecordingPermissionsAsync: async () => {
      const name = 'android.permission.RECORD_AUDIO';
      // Asks only while the permission is missing. The callback adds it, and requireMicrophone
      // looks for it there.
      if (!phone.permissions.has(name)) await phone.ask(() => phone.permissions.add(name));
      return { granted: true, canAskAgain: true };
    },
  };
}

class VideoPlayer extends SharedObject {
  loop = false;
  playing = false;
  status = 'loading';
  play() {
    // Starts in a later turn of the event loop, so listeners added right after `play` still hear
    // of it.
    setTimeout(() => {
      this.playing = true;
      this.status = 'readyToPlay';
      this.emit('playingChange', { isPlaying: true });
      setTimeout(() => this.end(), FILM_MS);
    });
  }
  private end() {
    // Changed before the events, so a listener of `playToEnd` already finds the player stopped.
    this.playing = false;
    this.status = 'idle';
    this.emit('playToEnd');
    this.emit('playingChange', { isPlaying: false });
  }
  replay() {
    this.play();
  }
}

/** Like the real module, it saves pictures without their metadata, such as the place. */
function imageManipulator(phone: PhoneState) {
  // Serves as context and as finished image, because sharp only collects the steps and does the
  // work in toFile.
  class Picture extends SharedObject {
    readonly drawing: Sharp;
    constructor(drawing: Sharp) {
      super();
      this.drawing = drawing;
    }
    async renderAsync() {
      return new Picture(this.drawing);
    }
    async saveAsync({ format, compress }: { format: 'jpeg' | 'png'; compress: number }) {
      const folder = join(phone.storage.cache, 'ImageManipulator');
      mkdirSync(folder, { recursive: true });
      const path = join(folder, `${randomUUID()}.${format}`);
      // `compress` runs up to 1 and sharp's quality up to 100: 0.8 becomes 80. Width and height
      // are those of the written file.
      const { width, height } = await this.drawing.toFormat(format, { quality: compress * 100 }).toFile(path);
      return { uri: pathToFileURL(path).href, width, height };
    }
  }
  return {
    Context: Picture,
    Image: Picture,
    // autoOrient turns the picture as its metadata says, which is needed because saving drops
    // them. A picture of 4000 x 3000 within 1000 x 1000 becomes 1000 x 750; a smaller one keeps
    // its size.
    manipulate: (uri: string, { maxWidth, maxHeight }: { maxWidth: number; maxHeight: number }) =>
      new Picture(
        sharp(fileURLToPath(uri)).autoOrient().resize(maxWidth, maxHeight, { fit: 'inside', withoutEnlargement: true }),
      ),
  };
}

class GzipWriter extends SharedObject {
  readonly pieces: string[] = [];
  async write(piece: string) {
    if (typeof piece !== 'string') throw new TypeError(`Cannot cast ${typeof piece} to a String`);
    // Pieces are only collected, in the order of the calls; `finish` packs them as one text.
    this.pieces.push(piece);
  }
  async finish() {
    return new Uint8Array(gzipSync(this.pieces.join('')));
  }
}

function network(phone: PhoneState) {
  class NativeResponse extends SharedObject {
    reply: Response | undefined;
    get status() {
      // Until `start` has an answer, the status is -1 and the texts are empty.
      return this.reply?.status ?? -1;
    }
    get statusText() {
      return this.reply?.statusText ?? '';
    }
    get url() {
      return this.reply?.url ?? '';
    }
    get _rawHeaders() {
      return [...(this.reply?.headers ?? [])];
    }
    text = () => this.reply!.text();
    arrayBuffer = () => this.reply!.arrayBuffer();
  }
  class NativeRequest extends SharedObject {
    readonly response: NativeResponse;
    readonly abort = new AbortController();
    constructor(response: NativeResponse) {
      super();
      this.response = response;
    }
    async start(url: string, init: RequestInit, body: Uint8Array<ArrayBuffer> | null) {
      // Files on the phone are read whatever the state of the network.
      if (url.startsWith('file:')) this.response.reply = new Response(readFileSync(fileURLToPath(url)));
      else {
        // Looks at the state every 5 ms, so a request that hangs goes on once the network is back,
        // or fails if it is gone by then. `cancel` ends the loop too, and fetch then rejects
        // because of the aborted signal.
        while (phone.network === 'hanging' && !this.abort.signal.aborted) await wait(5);
        if (phone.network === 'gone') throw new Error('Unable to resolve host');
        // What follows `init` overrides its own entries, so credentials are left out whatever the
        // app asks for.
        this.response.reply = await fetch(url, { ...init, credentials: 'omit', body, signal: this.abort.signal });
      }
      // Comes after the answer too, for a phone that ended while the request was under way.
      await phone.stopIfEnded();
    }
    cancel() {
      this.abort.abort();
    }
  }
  return { NativeRequest, NativeResponse };
}

/**
 * Each call makes new modules with state of their own, so two phones share neither connections nor
 * the lock screen.
 */
export const createExpoModules = (phone: PhoneState): Record<string, object> => ({
  ExponentConstants: { manifest: phone.manifest, executionEnvironment: 'bare' },
  ExpoAsset: {
    // A complete address stays as it is; a relative one is resolved inside the cache folder.
    downloadAsync: async (address: string) => new URL(address, `${pathToFileURL(phone.storage.cache).href}/`).href,
  },
  ExpoCrypto: { getRandomValues: (bytes: Uint8Array) => void randomFillSync(bytes), randomUUID },
  ExpoCryptoAES: { EncryptionKey: SharedObject, SealedData: SharedObject },
  ExpoSQLite: databases(phone),
  ExpoSecureStore: secrets(phone),
  FileSystem: files(phone),
  ExpoAudio: audio(phone),
  ExpoFetchModule: network(phone),
  ExpoClipboard: { setStringAsync: async (text: string) => Boolean((phone.clipboard = text)) },
  ExpoApplication: {
    getAndroidId: () => '0123456789abcdef',
    getInstallationTimeAsync: async () => Date.UTC(2026, 0, 1),
    nativeApplicationVersion: '1.0.0',
  },
  ExpoDevice: { brand: 'Lexivo', manufacturer: 'Lexivo', deviceName: 'Phone', modelName: 'Phone' },
  ExpoKeepAwake: {
    // A set of tags: activating one twice still needs only one `deactivate`.
    activate: async (tag: string) => void phone.reasonsToKeepScreenOn.add(tag),
    deactivate: async (tag: string) => void phone.reasonsToKeepScreenOn.delete(tag),
  },
  ExpoVideo: { VideoPlayer },
  ExpoImageManipulator: imageManipulator(phone),
  ExponentImagePicker: {
    getMediaLibraryPermissionsAsync: async () => ({ granted: true, canAskAgain: true }),
    // The picture is read inside the callback, so `nextPicture` can still change until the
    // question is answered.
    launchImageLibraryAsync: () => phone.ask(() => ({ canceled: false, assets: [phone.nextPicture] })),
    async getPendingResultAsync() {
      const { pendingPicture } = phone.storage;
      // Forgotten as soon as it is read, so the same picture isn't handed out twice.
      phone.storage.pendingPicture = undefined;
      return pendingPicture ? { canceled: false, assets: [pendingPicture] } : null;
    },
  },
  ExpoMediaLibraryNext: { Asset: SharedObject, Album: SharedObject, Query: SharedObject },
  Gzip: { GzipWriter },
  HardwareKeys: Object.assign(phone.keys, { hasKeyboard: () => false }),
});
