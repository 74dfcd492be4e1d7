/*
 * Builds the table of native modules that React Native's JavaScript asks for by name, so that the
 * app can run in Node without Android. Many entries only hold constants or do nothing; others read
 * and change the shared `phone` state, such as its announcements, permissions and open alert.
 * Whatever a native side would report later goes out through `emit`, with an event name and its
 * details: opened links, animated values and socket messages. Animations and sockets keep maps of
 * their own, so each call of `createReactNativeModules` starts with none running or connected.
 */
import { PHONE } from '../../e2e/phoneSize.ts';
import { appLinks } from '../../src/app/appLinks.ts';
import type { PhoneState } from './phone.ts';

// Simulated native modules of React Native itself.

const emptyFunctions = (...names: string[]) => Object.fromEntries(names.map((name) => [name, () => {}]));

/** Follows the rules of Android's intent filters. */
function opensThisApp({ manifest }: PhoneState, address: string): boolean {
  // `URL` throws on an address that it can't parse, and `openURL` then rejects. The query isn't
  // part of `pathname`, so it has no influence on the match.
  const { host, pathname } = new URL(address);
  // The pattern has to match the whole path: `/word/.*` would accept `/word/1`, but not
  // `/my/word/1`. The scheme isn't compared, only host and path.
  return appLinks(manifest.extra.webOrigin).some(
    (link) => link.host === host && new RegExp(`^${link.pathPattern}$`).test(pathname),
  );
}

/**
 * The keys are those under which a question carries its labels, and the numbers are what its
 * answer gives back. The app gets the same numbers as constants, so both sides agree on which
 * button it was.
 */
const BUTTONS = { buttonPositive: -1, buttonNegative: -2, buttonNeutral: -3 };

/**
 * `NativeEventEmitter` calls `addListener` and `removeListeners` on its module, so they must
 * exist, though events here come through `emit`.
 */
const constants = (values: object) => ({ getConstants: () => values, addListener() {}, removeListeners() {} });

export function createReactNativeModules(
  phone: PhoneState,
  emit: (event: string, details?: unknown) => void,
): Record<string, object> {
  // The window is as large as the screen, since `DeviceInfo` gives these same metrics for both.
  const metrics = { ...PHONE, scale: 2, fontScale: 1 };
  return {
    PlatformConstants: constants({
      isTesting: false,
      reactNativeVersion: { major: 0, minor: 88, patch: 2 },
      Version: 35,
      Release: '15',
      Model: 'Phone',
      Brand: 'Lexivo',
      Manufacturer: 'Lexivo',
      uiMode: 'normal',
    }),
    DeviceInfo: constants({ Dimensions: { window: metrics, screen: metrics }, isEdgeToEdge: true }),
    SourceCode: constants({ scriptURL: 'assets://index.android.bundle' }),
    NativeMicrotasksCxx: { queueMicrotask },
    NativeIdleCallbacksCxx: {
      // The work runs as a timer after 1 ms and is told that it has 10 ms left, however long it
      // has run. The timer returned is what `cancelIdleCallback` clears.
      requestIdleCallback: (work: (deadline: object) => void) =>
        setTimeout(() => work({ didTimeout: false, timeRemaining: () => 10 }), 1),
      cancelIdleCallback: clearTimeout,
    },
    NativeReactNativeFeatureFlagsCxx: {},
    DevSettings: { ...constants({}), ...emptyFunctions('addMenuItem', 'setIsDebuggingRemotely') },
    // These functions do nothing, since the app sends its requests with Expo's module.
    Networking: { ...constants({}), ...emptyFunctions('sendRequest', 'abortRequest', 'clearCookies') },
    BlobModule: {
      ...constants({ BLOB_URI_SCHEME: 'content', BLOB_URI_HOST: 'app.lexivo.blobs' }),
      ...emptyFunctions('addNetworkingHandler', 'createFromParts', 'release'),
    },
    ImageLoader: { getSize: async () => [100, 100], prefetchImage: async () => true, queryCache: async () => ({}) },
    I18nManager: constants({ isRTL: false, doLeftAndRightSwapInRTL: true, localeIdentifier: 'zh_CN' }),
    Vibration: emptyFunctions('vibrate', 'vibrateByPattern', 'cancel'),
    SoundManager: emptyFunctions('playTouchSound'),
    KeyboardObserver: constants({}),
    ToastAndroid: { ...constants({}), ...emptyFunctions('show') },
    AccessibilityInfo: {
      ...emptyFunctions('setAccessibilityFocus'),
      // `void` drops the new length that `push` returns.
      announceForAccessibility: (text: string) => void phone.announcements.push(text),
      isReduceMotionEnabled: (answer: (isOn: boolean) => void) => answer(false),
      isTouchExplorationEnabled: (answer: (isOn: boolean) => void) => answer(false),
    },
    IntentAndroid: {
      getInitialURL: async () => phone.startLink,
      // A link of the app's own comes back to it as a `url` event. Any other address is only noted
      // in `openedOutside`, and nothing opens.
      async openURL(address: string) {
        if (opensThisApp(phone, address)) emit('url', { url: address });
        else phone.openedOutside.push(address);
      },
      canOpenURL: async () => true,
    },
    PermissionsAndroid: {
      checkPermission: async (name: string) => phone.permissions.has(name),
      // The permission is added within the callback, so `checkPermission` says yes only after
      // `phone.ask` has run it.
      requestPermission: (name: string) =>
        phone.ask(() => {
          phone.permissions.add(name);
          return 'granted';
        }),
      shouldShowRequestPermissionRationale: async () => false,
    },
    DeviceEventManager: { invokeDefaultBackPressHandler: () => (phone.hasLeft = true) },
    RNCSafeAreaContext: constants({
      initialWindowMetrics: { frame: { x: 0, y: 0, ...PHONE }, insets: { top: 24, right: 0, bottom: 48, left: 0 } },
    }),
    RNSVGSvgViewModule: {},
    RNSVGRenderableModule: {},
    RNCWebViewModule: {},
    RNGestureHandlerModule: emptyFunctions(
      'attachGestureHandler',
      'createGestureHandler',
      'dropGestureHandler',
      'install',
      'flushOperations',
      'handleSetJSResponder',
      'handleClearJSResponder',
      'updateGestureHandler',
      'setGestureHandlerConfig',
      'updateGestureHandlerConfig',
      'configureRelations',
    ),
    RNViewShot: {},
    FileReaderModule: {},
    WebSocketModule: createSockets(emit),
    NativeAnimatedModule: createAnimations(emit),
    NativePerformanceCxx: {
      ...emptyFunctions('clearMarks', 'clearMeasures', 'reportMark', 'reportMeasure', 'getMarkTime'),
      now: () => performance.now(),
      timeOrigin: () => performance.timeOrigin,
      getSupportedPerformanceEntryTypes: () => [],
    },
    ExceptionsManager: emptyFunctions('reportException'), // errors are on the console, too
    DialogManagerAndroid: {
      ...constants({ buttonClicked: 'clicked', dismissed: 'dismissed', ...BUTTONS }),
      showAlert(
        question: Record<string, string>,
        _fail: () => void,
        answer: (action: string, button?: number) => void,
      ) {
        if (!phone.isInFront) return; // Android never shows this question
        // This still calls the former question's function, so that question is answered with
        // `dismissed` before the lines below replace its buttons.
        if (phone.alert) phone.dismissAlert(); // only one can be open
        // Maps each label to its answer: a question with `buttonPositive: 'OK'` gets the entry
        // `OK`, which answers `clicked` with -1. A place without a label gives no entry, and of
        // two equal labels the later one stays.
        phone.alert = new Map(
          Object.entries(BUTTONS).flatMap(([place, button]) => {
            const name = question[place];
            return name ? [[name, () => answer('clicked', button)]] : [];
          }),
        );
        phone.dismissAlert = () => answer('dismissed');
      },
    },
    AppState: {
      ...constants({ initialAppState: 'active' }),
      getCurrentAppState: (answer: (state: object) => void) => answer({ app_state: 'active' }),
    },
    Appearance: { ...constants({}), getColorScheme: () => 'light', setColorScheme() {} },
    StatusBarManager: { ...constants({ HEIGHT: 24 }), setStyle() {}, setHidden() {} },
  };
}

/**
 * About 16.7 ms, for 60 frames a second.
 */
const FRAME_MS = 1000 / 60;

/**
 * Only the number of `frames` counts here, not their values. Negative `iterations` mean a motion
 * without an end, and missing ones mean 1.
 */
type Motion = { type: 'frames' | 'spring' | 'decay'; frames?: number[]; toValue?: number; iterations?: number };

/** Simulated animations only report their end. */
function createAnimations(emit: (event: string, details?: unknown) => void) {
  // Keyed by the animation's id, whereas `values` and `listened` are keyed by the node's tag. An
  // endless animation has no `timer`.
  const running = new Map<number, { timer?: NodeJS.Timeout; end: (isFinished: boolean) => void }>();
  const values = new Map<number, number>();
  const listened = new Set<number>();
  // Each new value is kept, but only nodes that the app listens to report it.
  function setValue(tag: number, value: number): void {
    values.set(tag, value);
    if (listened.has(tag)) emit('onAnimatedValueUpdate', { tag, value });
  }
  return {
    ...constants({}),
    ...emptyFunctions('startOperationBatch', 'finishOperationBatch', 'connectAnimatedNodes', 'disconnectAnimatedNodes'),
    ...emptyFunctions(
      'connectAnimatedNodeToView',
      'connectAnimatedNodeToShadowNodeFamily',
      'disconnectAnimatedNodeFromView',
    ),
    ...emptyFunctions(
      'restoreDefaultValues',
      'dropAnimatedNode',
      'addAnimatedEventToView',
      'removeAnimatedEventFromView',
    ),
    ...emptyFunctions(
      'setAnimatedNodeOffset',
      'flattenAnimatedNodeOffset',
      'extractAnimatedNodeOffset',
      'updateAnimatedNodeConfig',
    ),
    createAnimatedNode: (tag: number, { value }: { value?: number }) => void values.set(tag, value ?? 0),
    setAnimatedNodeValue: setValue,
    getValue: (tag: number, answer: (value: number) => void) => answer(values.get(tag) ?? 0),
    startListeningToAnimatedNodeValue: (tag: number) => void listened.add(tag),
    stopListeningToAnimatedNodeValue: (tag: number) => void listened.delete(tag),
    // The value stays as it was during the motion and jumps to `toValue` at its end. With 60
    // frames and 2 iterations that is after 60 × 16.7 × 2, so about 2000 ms; without frames the
    // wait is 0.
    startAnimatingNode(id: number, tag: number, motion: Motion, answer: (end: object) => void) {
      const end = (finished: boolean) => {
        // Comes before `answer`, so that a callback which stops the same animation finds nothing
        // and can't cause a second answer.
        running.delete(id);
        // A stopped animation keeps the value it had, and so does a motion without `toValue`.
        if (finished && motion.toValue !== undefined) setValue(tag, motion.toValue);
        answer({ finished, value: values.get(tag) ?? 0 });
      };
      const { frames = [], iterations = 1 } = motion;
      // `true` is passed on to `end` as `finished`. Without a timer, only `stopAnimation` can end
      // the motion.
      const timer = iterations < 0 ? undefined : setTimeout(end, frames.length * FRAME_MS * iterations, true);
      running.set(id, { timer, end });
    },
    stopAnimation(id: number) {
      // The timer has to go first, or it would call `end` again later. For an id that is unknown
      // or has ended, both lines do nothing.
      clearTimeout(running.get(id)?.timer);
      running.get(id)?.end(false);
    },
  };
}

const REACT_NATIVE_DEVTOOLS_PORT = '8081';

function createSockets(emit: (event: string, details?: unknown) => void) {
  const sockets = new Map<number, WebSocket>();
  return {
    ...constants({}),
    connect(address: string, _protocols: string[] | null, _options: object, id: number) {
      // No socket is kept and no event is sent, so a later `send` or `close` with this id does
      // nothing.
      if (new URL(address).port === REACT_NATIVE_DEVTOOLS_PORT) return;
      const socket = new WebSocket(address);
      sockets.set(id, socket);
      // The handlers are set in the same turn in which the socket is made, so none of its events
      // can come before them.
      socket.onopen = () => emit('websocketOpen', { id, protocol: '' });
      socket.onmessage = ({ data }) => emit('websocketMessage', { id, type: 'text', data });
      socket.onclose = ({ code, reason }) => emit('websocketClosed', { id, code, reason });
      socket.onerror = () => emit('websocketFailed', { id, message: 'Failed to connect' });
    },
    send: (text: string, id: number) => sockets.get(id)?.send(text),
    // The app passes bytes as base64 text; they are decoded here, so that the socket sends a
    // binary message.
    sendBinary: (base64: string, id: number) => sockets.get(id)?.send(Buffer.from(base64, 'base64')),
    close: (code: number, reason: string, id: number) => sockets.get(id)?.close(code, reason),
  };
}
