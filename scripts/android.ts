// Checks the app's bundle and native project for Android, without an Android SDK.
import { cpSync, globSync, mkdtempSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, relative } from 'node:path';
import { root, run } from './programs.ts';

/**
 * The test sees paths relative to the root and is anchored at both ends, so only entries at the
 * top are skipped: `android` stays behind, while an `android` folder inside a module is copied.
 * The root itself gives an empty path, which doesn't match, so the copy can begin.
 */
const notSources = /^(\.data|\.expo|\.git|android|dist|node_modules|test-results)$/;

/**
 * Each pattern is searched for in the generated manifest's text, so it depends on the order of
 * attributes that the generator writes. `[^>]*` keeps a match within one element, whereas `[^]*`
 * may cross lines. With `tools:node="remove"` a permission has to be listed in order to be gone:
 * the marker also drops it where a library asks for it.
 */
const REQUIRED_IN_MANIFEST: readonly [pattern: RegExp, neededFor: string][] = [
  [/permission\.INTERNET"\/>/, 'everything from the cloud'],
  [/permission\.RECORD_AUDIO"\/>/, 'reading aloud'],
  [/permission\.VIBRATE"\/>/, 'the feel of an answer'],
  [/permission\.POST_NOTIFICATIONS"\/>/, 'the controls of hands-free listening'],
  [/permission\.FOREGROUND_SERVICE_MEDIA_PLAYBACK"\/>/, 'listening with the screen off'],
  [/AudioControlsService"[^>]*foregroundServiceType="mediaPlayback"/, 'listening with the screen off'],
  [/permission\.READ_EXTERNAL_STORAGE" android:maxSdkVersion="32"/, 'picking a picture before Android 13'],
  [/permission\.WRITE_EXTERNAL_STORAGE" android:maxSdkVersion="32"/, 'saving a poster before Android 13'],
  [/permission\.CAMERA" tools:node="remove"/, 'the promise that nobody takes photos'],
  [/permission\.READ_MEDIA_IMAGES" tools:node="remove"/, 'the promise that only a picked picture is read'],
  [/<data android:scheme="lexivo"\/>/, 'links into the app'],
  [
    /<action android:name="android\.intent\.action\.VIEW"\/>[^]*<data android:scheme="https"\/>[^]*<\/queries>/,
    'links out',
  ],
  [/windowSoftInputMode="adjustResize"/, 'the field that is typed into'],
  [/screenOrientation="unspecified"/, 'a tablet on its side'],
  [
    /configChanges="[^"]*keyboard\|keyboardHidden\|orientation\|screenSize[^"]*\|navigation"/,
    'the lesson, when a keyboard is plugged in',
  ],
];

export const bundleForAndroid = () =>
  run('expo export --platform android --output-dir dist/android', { onlyErrors: true, hasLowPriority: true });

/** Runs Expo's generator in a copy of the repository, because it changes files in the folder where it runs. */
export async function generateAndroidProject() {
  const folder = mkdtempSync(join(tmpdir(), 'lexivo-'));
  try {
    cpSync(root, folder, { recursive: true, filter: (path) => !notSources.test(relative(root, path)) });
    // The generator resolves packages through this link, which saves copying them. The type
    // 'junction' matters only on Windows, where it needs no special rights.
    symlinkSync(join(root, 'node_modules'), join(folder, 'node_modules'), 'junction');
    const generated = await run('expo prebuild --platform android --no-install', { folder, hasLowPriority: true });
    // The `await` has to stay: without it, `finally` would delete the folder while `checkProject`
    // still waits for a command that runs there.
    return generated.ok ? await checkProject(folder) : generated;
  } finally {
    rmSync(folder, { recursive: true });
  }
}

/**
 * Gathers all gaps before it returns, so one run names them together. The output has its heading
 * even if nothing is missing, so `ok` alone tells the result.
 */
async function checkProject(folder: string) {
  const main = join(folder, 'android/app/src/main');
  const manifest = readFileSync(join(main, 'AndroidManifest.xml'), 'utf8');
  const missing = REQUIRED_IN_MANIFEST.filter(([pattern]) => !pattern.test(manifest)).map(
    ([pattern, neededFor]) => `${neededFor}: ${pattern}`,
  );
  const classOf = (name: string) => readFileSync(join(main, globSync(`java/**/${name}.kt`, { cwd: main })[0]!), 'utf8');
  if (!classOf('MainApplication').includes('addCustomFont(this, "Icons", '))
    missing.push('the signs of all buttons, and bold words in the font that the learner has chosen: addCustomFont');
  // `[^}]*` ends the search at the first closing brace after `onNewIntent`, so the call has to
  // come before that.
  if (!/fun onNewIntent[^}]*setIntent\(intent\)/.test(classOf('MainActivity')))
    missing.push('a link, where Android has ended the app in the background: setIntent');
  const gradle = readFileSync(join(folder, 'android/app/build.gradle'), 'utf8');
  // Five digits without a leading zero are the least that passes: 10203 does, 1 and 9999 don't.
  if (!/versionCode [1-9]\d{4}/.test(gradle)) missing.push('updates, which need a higher number: versionCode');
  if (
    !/ {8}release \{\s+\/\/[^}]*signingConfig signingConfigs\.release/.test(gradle) ||
    !gradle.includes("getenv('LEXIVO_KEY')")
  )
    missing.push("a key of one's own: signingConfigs.release");
  const { output: modules } = await run('expo-modules-autolinking resolve --platform android --json', { folder });
  if (!modules.includes('app.lexivo.keys.HardwareKeysPackage')) missing.push('shortcuts: modules/hardware-keys');
  if (!modules.includes('app.lexivo.gzip.GzipModule')) missing.push('uploads that are small enough: modules/gzip');
  return { ok: !missing.length, output: `The Android project lacks\n${missing.join('\n')}` };
}
