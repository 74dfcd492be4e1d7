import { mkdirSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createContext, runInContext, type Script } from 'node:vm';
import { EventEmitter, NativeModule, SharedObject, SharedRef } from './expo.ts';
import { createExpoModules } from './expoModules.ts';
import { createReactNativeModules } from './reactNativeModules.ts';
import { createScheduler } from './scheduler.ts';
import { createViews, isWindow, type Name, type View } from './views.ts';

/** What stays on the phone when the app ends. */
class Storage {
  readonly folder = mkdtempSync(join(tmpdir(), 'phone-'));
  /** Android backs this folder up. */
  readonly files = join(this.folder, 'files');
  /** Android leaves this folder out of backups, and may empty it. */
  readonly cache = join(this.folder, 'cache');
  readonly permissions = new Set<string>();
  /** A broken key store neither saves a secret nor gives one back. */
  readonly keyStore = { secrets: new Map<string, string>(), isBroken: false };
  /** Android may end the app while the learner picks a picture: the app gets the picture after its next start. */
  pickedLate: Picture | undefined;

  constructor() {
    for (const folder of [this.files, this.cache]) mkdirSync(folder);
  }
}

type Picture = { uri: string; mimeType: string };

/** The simulated phone: what the app reads there, and what it has changed. */
export class PhoneState {
  readonly storage: Storage;
  readonly manifest: Manifest;
  /** Whether Android has ended the app, which gets no notice of it. */
  hasEnded = false;
  readonly keys = new NativeModule();
  /** Addresses of sounds, in the order in which they were heard. */
  readonly played: string[] = [];
  /** Addresses of sounds that no player understands. */
  readonly unplayable = new Set<string>();
  /** Addresses opened outside the app. */
  readonly opened: string[] = [];
  /** Announcements that the app has given to the screen reader. */
  readonly told: string[] = [];
  /** What the lock screen says of the sound that plays. */
  lockScreen: { title: string } | null = null;
  playlist: { pressNext(): void } | undefined;
  /** The reasons for which the app keeps the screen on, such as 'learner-speaks'. */
  readonly keepsScreenOn = new Set<string>();
  /** What the microphone hears next. */
  voice: Int16Array = new Int16Array();
  /** The picture that the learner picks next. */
  picture: Picture | undefined;
  clipboard = '';
  /** The buttons of an open system dialog, and what they do. */
  alert: Map<string, () => void> | undefined;
  dismissAlert = () => {};
  hasLeft = false;
  isInFront = true;
  /** 'gone': requests fail. 'hanging': they wait until the network is back. */
  network: 'there' | 'gone' | 'hanging' = 'there';
  /** The link that has opened the app. */
  link: string | null;
  /** Lets the learner answer a system dialog or use another app. Meanwhile the app is in the background. */
  ask: <Answer>(answer: () => Answer) => Promise<Answer> = async (answer) => answer();

  constructor(manifest: Manifest, link: string | null, storage = new Storage()) {
    this.manifest = manifest;
    this.link = link;
    this.storage = storage;
  }

  get permissions() {
    return this.storage.permissions;
  }

  /** Simulated Android modules await this promise before they act. After the app's end it stays pending for ever. */
  alive = (): Promise<void> => (this.hasEnded ? new Promise(() => {}) : Promise.resolve());
}

type Manifest = { name: string; version: string; extra: { webOrigin: string } };

const WAIT_MS = 20_000;

/** Waits until `look` finds something. `wanted` names it in the error after a timeout. */
export async function until<Found>(look: () => Found | undefined | null | false, wanted: () => string): Promise<Found> {
  const end = Date.now() + WAIT_MS;
  for (;;) {
    const found = look();
    if (found) return found;
    if (Date.now() > end) throw new Error(`Waited in vain for ${wanted()}`);
    await new Promise((resolve) => setTimeout(resolve, 5));
  }
}

/** Timers that pause while the app is in the background. Overdue ones run when it's back. */
function createTimers() {
  let isStill = false;
  const overdue = new Map<unknown, () => void>();
  const clear = (timer: NodeJS.Timeout | undefined) => {
    overdue.delete(timer);
    clearTimeout(timer);
  };
  const start =
    (begin: typeof setTimeout | typeof setInterval) =>
    (work: (...values: unknown[]) => void, ms?: number, ...values: unknown[]) => {
      const run = () => (isStill ? void overdue.set(timer, run) : work(...values));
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
    setStill(value: boolean) {
      isStill = value;
      const late = [...overdue.values()];
      overdue.clear();
      for (const run of late) run();
    },
  };
}

/** What Android's JavaScript engine provides in addition to the language itself. */
const engine = { ArrayBuffer, DataView, Uint8Array, Int16Array, Float32Array, TextEncoder, TextDecoder, atob, btoa };

/** What Node's JavaScript engine has and Android's lacks: it's deleted before the app starts. */
const missingInEngine = [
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

/** How long a learner takes to answer the system's question. */
const ANSWER_MS = 100;

type Callable = Record<string, (...values: unknown[]) => unknown>;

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
  const complaints: string[] = [];
  const complain = (...words: unknown[]) => {
    const text = words.map((word) => (word instanceof Object && 'stack' in word ? word.stack : word)).join(' ');
    // Ignores harmless messages: about the missing development server, timeouts on a busy machine, and data that will
    // be uploaded later.
    if (!/devtools websocket|request timed out|仍有本地数据待上传/.test(text)) complaints.push(text);
  };

  const callable = new Map<string, () => Callable>();
  const emit = (event: string, details?: unknown) => callable.get('RCTDeviceEventEmitter')?.().emit!(event, details);

  const { timers, setStill } = createTimers();
  function switchScreen(isOn: boolean): void {
    state.isInFront = isOn;
    emit('appStateDidChange', { app_state: isOn ? 'active' : 'background' });
    setStill(!isOn);
  }
  state.ask = async (answer) => {
    switchScreen(false);
    await new Promise((resolve) => setTimeout(resolve, ANSWER_MS));
    setImmediate(switchScreen, true); // the app has the answer a moment before it is in front again
    return answer();
  };
  const context = createContext({
    ...engine,
    ...timers,
    console: { log() {}, info() {}, debug() {}, warn: complain, error: complain },
    requestAnimationFrame: (draw: (now: number) => void) => timers.setTimeout(() => draw(performance.now()), 16),
    cancelAnimationFrame: timers.clearTimeout,
    HermesInternal: { hasPromise: () => true, enablePromiseRejectionTracker() {}, getRuntimeProperties: () => ({}) },
    RN$Bridgeless: true,
    RN$registerCallableModule: (name: string, get: () => Callable) => void callable.set(name, get),
    nativeRuntimeScheduler: scheduler,
    nativeFabricUIManager: views.manager,
    nativeModuleProxy: { ...createReactNativeModules(state, emit), NativeDOMCxx: views.elements },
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
  runInContext(missingInEngine.map((name) => `delete globalThis.${name};`).join('\n'), context);
  script.runInContext(context);
  let rootTag = 1;
  const draw = () => context.RN$AppRegistry.runApplication('main', { rootTag, initialProps: {} });
  draw();

  const texts = new Map<number, { text: string; count: number }>();
  const describe = (name: Name) => () =>
    [`"${name}", with this on the screen:`, ...views.texts(), ...complaints].join('\n');
  const rest = () =>
    until(
      () => !isBusy(),
      () => 'a moment of rest',
    );

  return {
    state,
    views,
    /** Warnings and errors on the console since the last call. */
    complaints: () => complaints.splice(0),
    see: (name: Name): Promise<View> => until(() => views.findNamed(name), describe(name)),
    async press(name: Name) {
      await until(() => {
        if (isBusy()) return false;
        const answer = state.alert?.get(String(name));
        const view = views.findNamed(name);
        if (answer) {
          state.alert = undefined;
          answer();
        } else if (view && views.isOn(view)) views.touch(view);
        else return false;
        return true;
      }, describe(name));
    },
    /** Taps a view that the test has found itself. False when the view has gone meanwhile. */
    async touch(view: View): Promise<boolean> {
      await rest();
      const isThere = views.isShown(view) && views.isOn(view);
      if (isThere) views.touch(view);
      return isThere;
    },
    /** Moves a finger on the view so many dp to the right and down. */
    async drag(name: Name, right: number, down: number) {
      const view = await until(() => !isBusy() && views.findNamed(name), describe(name));
      views.touch(view, [right, down]);
    },
    /** Types letter by letter into the field that has the focus, as the keyboard on the screen does. */
    async type(text: string) {
      for (const letter of text) {
        const field = await until(views.focused, describe('A field with the focus'));
        const { text: held, count } = texts.get(field.tag) ?? { text: String(field.props.text ?? ''), count: 0 };
        const typed = { text: held + letter, count: count + 1 };
        texts.set(field.tag, typed);
        views.emit(field, 'topKeyPress', { key: letter });
        views.emit(field, 'topChange', { text: typed.text, eventCount: typed.count });
        await new Promise((resolve) => setTimeout(resolve)); // nobody types two letters before the first is drawn
      }
    },
    /** Presses the key "done" of the keyboard on the screen. */
    submit() {
      const field = views.focused()!;
      views.emit(field, 'topSubmitEditing', { text: texts.get(field.tag)?.text ?? '' });
    },
    /** Presses a key of a connected keyboard. While a `Modal` is open, the app's listener doesn't get it. */
    pressKey(key: string) {
      if (views.find(isWindow)) return;
      const modifiers = { ctrlKey: false, metaKey: false, altKey: false, shiftKey: false };
      state.keys.emit('press', { key, code: '', isRepeat: false, ...modifiers });
    },
    /** Presses Android's back key. A system dialog or an open `Modal` gets it before the app. */
    async back() {
      await rest();
      if (state.alert) {
        state.alert = undefined;
        return state.dismissAlert();
      }
      const modal = views.find(isWindow);
      if (modal) views.emit(modal, 'topRequestClose');
      else emit('hardwareBackPress');
    },
    open: (link: string) => emit('url', { url: link }),
    /** Draws the app again without restarting its script, as Android does when the learner changes the font size. */
    async drawAnew() {
      const [page] = views.visible();
      state.link = null;
      const formerTag = rootTag;
      rootTag += 10;
      draw();
      context.RN$stopSurface(formerTag);
      await until(
        () => !views.isShown(page!),
        () => 'the former views to go',
      );
    },
    /** Turns the screen off or on. The app goes to the background with it. */
    switchScreen,
    /** Ends the app, and gives what stays on the phone. */
    end(): Storage {
      state.hasEnded = true;
      setStill(true);
      return state.storage;
    },
    close: () => rmSync(state.storage.folder, { recursive: true }),
  };
}
