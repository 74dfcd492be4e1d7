/*
 * Runs the app's script in a Node `vm` context whose globals imitate Android's JavaScript engine
 * and native modules, and offers gestures with which a test can use the app. Native modules and
 * gestures share one `PhoneState`: a gesture changes it or sends an event through `emit`, and the
 * test reads from it what the app did. Most gestures first poll until the app is at rest or a view
 * is there. `Storage` can outlive a phone: `end` returns it, and another `startPhone` can take it
 * over. Its folder stays on the disk until `close` deletes it.
 */
import { mkdirSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createContext, runInContext, type Script } from 'node:vm';
import { PHONE } from '../../e2e/phoneSize.ts';
import { EventEmitter, NativeModule, SharedObject, SharedRef } from './expo.ts';
import { createExpoModules } from './expoModules.ts';
import { createReactNativeModules } from './reactNativeModules.ts';
import { createScheduler } from './scheduler.ts';
import { createViews, isWindow, type Name, type View } from './views.ts';

/** Everything that stays when the app ends. */
class Storage {
  /**
   * `mkdtempSync` adds random characters to the prefix, so phones that run at the same time don't
   * share a folder.
   */
  readonly folder = mkdtempSync(join(tmpdir(), 'phone-'));
  readonly files = join(this.folder, 'files');
  /** Android can empty this folder. */
  readonly cache = join(this.folder, 'cache');
  readonly permissions = new Set<string>();
  readonly keyStore = { secrets: new Map<string, string>(), isBroken: false };
  /** Android sometimes ends the app while the learner picks a picture. The next start gets the picture. */
  pendingPicture: Picture | undefined;

  /**
   * Fields are set before the constructor's body runs, so the parent folder exists by now. Without
   * it, `mkdirSync` would throw.
   */
  constructor() {
    for (const folder of [this.files, this.cache]) mkdirSync(folder);
  }
}

type Picture = { uri: string; mimeType: string };

export class PhoneState {
  readonly storage: Storage;
  readonly manifest: Manifest;
  hasEnded = false;
  readonly keys = new NativeModule();
  readonly playedSounds: string[] = [];
  readonly unplayableSounds = new Set<string>();
  readonly openedOutside: string[] = [];
  readonly announcements: string[] = [];
  lockScreen: { title: string } | null = null;
  playlist: { pressNext(): void } | undefined;
  readonly reasonsToKeepScreenOn = new Set<string>();
  microphoneInput: Int16Array = new Int16Array();
  nextPicture: Picture | undefined;
  clipboard = '';
  /** The buttons of an open system dialog. */
  alert: Map<string, () => void> | undefined;
  dismissAlert = () => {};
  hasLeft = false;
  isInFront = true;
  /** With 'hanging', requests wait until the network is back. */
  network: 'there' | 'gone' | 'hanging' = 'there';
  startLink: string | null;
  /** Simulates a system dialog, such as for a permission. The app is in the background until the learner answers. */
  ask: <Answer>(answer: () => Answer) => Promise<Answer> = async (answer) => answer();

  /**
   * The default makes a new folder on the disk, but only if no storage is given. A phone that gets
   * the storage of a former one keeps its files, permissions and secrets.
   */
  constructor(manifest: Manifest, link: string | null, storage = new Storage()) {
    this.manifest = manifest;
    this.startLink = link;
    this.storage = storage;
  }

  get permissions() {
    return this.storage.permissions;
  }

  /** After the app's end this promise never resolves, so that native modules stop, too. */
  stopIfEnded = (): Promise<void> => (this.hasEnded ? new Promise(() => {}) : Promise.resolve());
}

type Manifest = { name: string; version: string; extra: { webOrigin: string } };

/**
 * The limit for one wait, not for a whole test.
 */
const WAIT_MS = 20_000;

/**
 * Polls `look` about every 5 ms and gives its first truthy value, so 0 and '' count as not found.
 * `describeWanted` runs only on failure and can therefore describe the screen as it is then. An
 * error in `look` ends the wait at once.
 */
export async function until<Found>(
  look: () => Found | undefined | null | false,
  describeWanted: () => string,
): Promise<Found> {
  const end = Date.now() + WAIT_MS;
  for (;;) {
    // Looking comes before the check of the time, so even after a long delay there is one last
    // look before the wait fails.
    const found = look();
    if (found) return found;
    if (Date.now() > end) throw new Error(`Waited in vain for ${describeWanted()}`);
    // This is Node's own timer, not a pausable one of the app, so a test can wait while the screen
    // is off.
    await new Promise((resolve) => setTimeout(resolve, 5));
  }
}

/**
 * Timers that go on counting during a pause but hold back their work until it ends. `overdue` has
 * one entry for each timer, so an interval of 1 s that is paused for 5 s does its work once on
 * return, not five times.
 */
function createPausableTimers() {
  let isPaused = false;
  const overdue = new Map<unknown, () => void>();
  // A timeout that came due during the pause has already fired for Node, so only its removal from
  // `overdue` still cancels it. Node's `clearTimeout` stops intervals as well, so one function
  // serves both.
  const clear = (timer: NodeJS.Timeout | undefined) => {
    overdue.delete(timer);
    clearTimeout(timer);
  };
  const start =
    (begin: typeof setTimeout | typeof setInterval) =>
    (work: (...values: unknown[]) => void, ms?: number, ...values: unknown[]) => {
      // `timer` is read only when the work is due, and by then it has its value. `run` stores
      // itself rather than `work`, so the pause is checked again when it is called later.
      const run = () => (isPaused ? void overdue.set(timer, run) : work(...values));
      const timer = begin(run, ms);
      return timer;
    };
  return {
    timers: {
      setTimeout: start(setTimeout),
      clearTimeout: clear,
      setInterval: start(setInterval),
      clearInterval: clear,
    },
    setPaused(value: boolean) {
      isPaused = value;
      // Copied and cleared first, because a `run` can add entries again: with `value` true, each
      // one finds the pause still on and goes back into `overdue`, so pausing twice loses nothing.
      const late = [...overdue.values()];
      overdue.clear();
      for (const run of late) run();
    },
  };
}

/** The globals of Android's JavaScript engine, without those of the language itself. */
const engineGlobals = {
  ArrayBuffer,
  DataView,
  Uint8Array,
  Int16Array,
  Float32Array,
  TextEncoder,
  TextDecoder,
  atob,
  btoa,
};

/** Android's JavaScript engine lacks these functions and classes, which Node has. */
const missingOnAndroid = [
  'Array.fromAsync',
  'Array.prototype.toSorted',
  'ArrayBuffer.prototype.transfer',
  'ArrayBuffer.prototype.transferToFixedLength',
  'AsyncDisposableStack',
  'DisposableStack',
  'Intl.DisplayNames',
  'Intl.DurationFormat',
  'Intl.ListFormat',
  'Intl.Locale',
  'Intl.PluralRules',
  'Intl.RelativeTimeFormat',
  'Intl.Segmenter',
  'SharedArrayBuffer',
  'SuppressedError',
  'WebAssembly',
];

const KEYBOARD_HEIGHT = 300;

/**
 * How long `ask` keeps the app in the background before the answer.
 */
const SYSTEM_DIALOG_MS = 100;

type Callable = Record<string, (...values: unknown[]) => unknown>;

/**
 * Starts the app and draws it once. The order matters: the context needs its globals before the
 * script runs, and `draw` needs the `RN$AppRegistry` that is there only after the script has run.
 */
export function startPhone(script: Script, manifest: Manifest, link: string | null = null, storage?: Storage) {
  const state = new PhoneState(manifest, link, storage);
  const views = createViews({
    onKeyboard(isOpen) {
      const endCoordinates = { screenX: 0, screenY: 0, width: 0, height: isOpen ? KEYBOARD_HEIGHT : 0 };
      emit(isOpen ? 'keyboardDidShow' : 'keyboardDidHide', { duration: 0, easing: 'keyboard', endCoordinates });
    },
    onPageFocus: (hasFocus) => emit('appStateFocusChange', hasFocus),
  });
  const { scheduler, isBusy } = createScheduler();
  const consoleErrors: string[] = [];
  const reportError = (...words: unknown[]) => {
    const text = words.map((word) => (word instanceof Object && 'stack' in word ? word.stack : word)).join(' ');
    // Harmless: no development server, timeouts on a busy machine, and data that will be uploaded later.
    if (!/devtools websocket|request timed out|仍有本地数据待上传/.test(text)) consoleErrors.push(text);
  };

  // Holds functions that give a module, not the modules themselves, as the app registers them
  // through `RN$registerCallableModule`.
  const callable = new Map<string, () => Callable>();
  // Until the app has registered its emitter, events are dropped without an error.
  const emit = (event: string, details?: unknown) => callable.get('RCTDeviceEventEmitter')?.().emit!(event, details);

  const { timers, setPaused } = createPausableTimers();
  // `isInFront` changes first, so that a listener of the event already finds the new value. On
  // return the app hears that it is active before its overdue timers run.
  function switchScreen(isOn: boolean): void {
    state.isInFront = isOn;
    emit('appStateDidChange', { app_state: isOn ? 'active' : 'background' });
    setPaused(!isOn);
  }
  // Takes the place of the default, which answers at once. The wait needs Node's `setTimeout`,
  // since the app's timers stand still by then. `setImmediate` lets promise callbacks that wait
  // for the answer run before the app is active again.
  state.ask = async (answer) => {
    switchScreen(false);
    await new Promise((resolve) => setTimeout(resolve, SYSTEM_DIALOG_MS));
    setImmediate(switchScreen, true); // Android delivers the answer before it shows the app again
    return answer();
  };
  // The typed arrays are Node's own, so that a `Uint8Array` made by a native module passes
  // `instanceof` in the app, too. A context's own classes would be different ones.
  const context = createContext({
    ...engineGlobals,
    ...timers,
    console: { log() {}, info() {}, debug() {}, warn: reportError, error: reportError },
    // About 60 frames a second. As the timers are the pausable ones, no frame is drawn while the
    // screen is off.
    requestAnimationFrame: (draw: (now: number) => void) => timers.setTimeout(() => draw(performance.now()), 16),
    cancelAnimationFrame: timers.clearTimeout,
    HermesInternal: { hasPromise: () => true, enablePromiseRejectionTracker() {}, getRuntimeProperties: () => ({}) },
    RN$Bridgeless: true,
    RN$registerCallableModule: (name: string, get: () => Callable) => void callable.set(name, get),
    nativeRuntimeScheduler: scheduler,
    nativeFabricUIManager: views.manager,
    nativeModuleProxy: { ...createReactNativeModules(state, emit), NativeDOMCxx: views.domModule },
    __nativeComponentRegistry__hasComponent: () => true,
    expo: {
      EventEmitter,
      NativeModule,
      SharedObject,
      SharedRef,
      modules: createExpoModules(state),
      getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
    },
  });
  runInContext('globalThis.global = globalThis.window = globalThis.self = globalThis', context);
  // Runs before the script, so that code which checks for a function while it loads already finds
  // it missing.
  runInContext(missingOnAndroid.map((name) => `delete globalThis.${name};`).join('\n'), context);
  script.runInContext(context);
  // The number of the drawn surface. It grows by 10 with each `drawAgain`: 1, 11, 21.
  let rootTag = 1;
  const draw = () => context.RN$AppRegistry.runApplication('main', { rootTag, initialProps: {} });
  draw();

  // What each field holds, by its tag, as `type` has to send the whole text each time. Typing "ab"
  // into an empty field sends "a" with count 1, then "ab" with count 2.
  const texts = new Map<number, { text: string; count: number }>();
  // Gives a function, so that the texts and errors are gathered when a wait fails, not when it
  // begins. The errors stay in the list for `consoleErrors`.
  const describe = (name: Name) => () =>
    [`"${name}", with this on the screen:`, ...views.texts(), ...consoleErrors].join('\n');
  const rest = () =>
    until(
      () => !isBusy(),
      () => 'a moment of rest',
    );

  return {
    state,
    views,
    /** Warnings count, too. Each call gives only the new ones. */
    consoleErrors: () => consoleErrors.splice(0),
    see: (name: Name): Promise<View> => until(() => views.findNamed(name), describe(name)),
    async press(name: Name) {
      // The search and the tap happen in the same look, with nothing awaited in between, so the
      // view can't go away before it is touched. A disabled view is waited for like a missing one.
      await until(() => {
        if (isBusy()) return false;
        const answer = state.alert?.get(String(name));
        const view = views.findNamed(name);
        if (answer) {
          // Cleared before the answer runs, because the answer may open the next dialog, which
          // would otherwise be lost.
          state.alert = undefined;
          answer();
        } else if (view && views.isOn(view)) views.touch(view);
        else return false;
        return true;
      }, describe(name));
    },
    /** Gives false if the view has gone or is disabled. */
    async touch(view: View): Promise<boolean> {
      await rest();
      const isThere = views.isShown(view) && views.isOn(view);
      if (isThere) views.touch(view);
      return isThere;
    },
    async drag(name: Name, dpRight: number, dpDown: number) {
      const view = await until(() => !isBusy() && views.findNamed(name), describe(name));
      views.touch(view, [dpRight, dpDown]);
    },
    // `for…of` goes by whole characters, not by UTF-16 halves. The field is looked up for each
    // letter, since the focus can move while typing.
    async type(text: string) {
      for (const letter of text) {
        const field = await until(views.focused, describe('A field with the focus'));
        const { text: held, count } = texts.get(field.tag) ?? { text: String(field.props.text ?? ''), count: 0 };
        const typed = { text: held + letter, count: count + 1 };
        texts.set(field.tag, typed);
        views.emit(field, 'topKeyPress', { key: letter });
        views.emit(field, 'topChange', { text: typed.text, eventCount: typed.count });
        await new Promise((resolve) => setTimeout(resolve)); // until the letter is drawn
      }
    },
    // Needs a field with the focus and throws without one. It sends only what `type` has recorded,
    // otherwise an empty text.
    pressDone() {
      const field = views.focused()!;
      views.emit(field, 'topSubmitEditing', { text: texts.get(field.tag)?.text ?? '' });
    },
    /** The app doesn't get keys of a connected keyboard while a `Modal` is open. */
    pressKey(key: string) {
      if (views.findTopmost(isWindow)) return;
      const modifiers = { ctrlKey: false, metaKey: false, altKey: false, shiftKey: false };
      state.keys.emit('press', { key, code: '', isRepeat: false, ...modifiers });
    },
    /** A system dialog or an open `Modal` gets the back key before the app. */
    async back() {
      await rest();
      if (state.alert) {
        state.alert = undefined;
        return state.dismissAlert();
      }
      const modal = views.findTopmost(isWindow);
      if (modal) views.emit(modal, 'topRequestClose');
      else emit('hardwareBackPress');
    },
    open: (link: string) => emit('url', { url: link }),
    turn(isWide: boolean) {
      const [width, height] = isWide ? [PHONE.height, PHONE.width] : [PHONE.width, PHONE.height];
      const window = { width, height, scale: 2, fontScale: 1 };
      emit('didUpdateDimensions', { window, screen: window });
    },
    /** Android draws the app again when the learner changes the font size. */
    async drawAgain() {
      // Any view of the former surface will do to notice later that it has gone.
      const [page] = views.visible();
      state.startLink = null;
      const formerTag = rootTag;
      rootTag += 10;
      // The new surface is drawn under its own tag before the former one stops, so both exist for
      // a moment.
      draw();
      context.RN$stopSurface(formerTag);
      await until(
        () => !views.isShown(page!),
        () => 'the former views to go',
      );
    },
    switchScreen,
    // From now on `stopIfEnded` never resolves and the app's timers hold back their work. The
    // folder is kept for the next phone.
    end(): Storage {
      state.hasEnded = true;
      setPaused(true);
      return state.storage;
    },
    // Without `force`, `rmSync` throws if the folder has gone, so close only once for each
    // storage.
    close: () => rmSync(state.storage.folder, { recursive: true }),
  };
}
