/*
 * Tests the scripts that find the Android tools, generate the Android project and build a signed
 * package, without a real SDK. Each test gets a temporary home folder with a project in it, and
 * small shell scripts play adb, Java, keytool, Expo and Gradle. These leave their arguments and
 * environment in files or print files that the test has written, so a test steers them and reads
 * their traces through the disk. `beforeEach` prepares valid services and a valid password, and a
 * test then changes what it is about.
 */
import { chmodSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { makeKey, makePackage } from './androidPackage.ts';
import { refreshAndroidProject } from './androidProject.ts';
import { findAndroidTools, requireDevice } from './androidTools.ts';

// Shell scripts replace the programs of Android Studio, and Windows can't run them.
const test = it.skipIf(process.platform === 'win32');

/**
 * Both paths are set anew by `beforeEach`. The helpers below read them when called, so they work
 * only within a test or a hook.
 */
let home = '';
let project = '';

/**
 * Returns the path, so that a call can stand where the file's path is needed.
 */
function write(path: string, text: string): string {
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(path, text);
  return path;
}

function program(path: string, script: string): void {
  chmodSync(write(path, `#!/bin/sh\n${script}\n`), 0o755);
}

/**
 * The SDK comes first and Java second, and the tests take the pairs apart in that order. All paths
 * are relative to `home`, even the one for macOS applications.
 */
const STUDIO = {
  linux: ['Android/Sdk', 'android-studio/jbr'],
  darwin: ['Library/Android/sdk', 'Applications/Android Studio.app/Contents/jbr/Contents/Home'],
  win32: ['AppData/Local/Android/Sdk', 'AppData/Local/Programs/Android Studio/jbr'],
} as const;

/**
 * adb prints the file `devices`, which a test has to write before it asks for a device. keytool
 * succeeds only with the password `secret`, and expects the key file as its fourth argument: a
 * changed order of arguments in the real call has to be followed here.
 */
function installStudio(platform: keyof typeof STUDIO = 'linux'): void {
  const [sdk, java] = STUDIO[platform];
  const ending = platform === 'win32' ? '.exe' : '';
  program(join(home, sdk, `platform-tools/adb${ending}`), 'cat "$HOME_OF_TEST/devices"');
  program(join(home, java, `bin/java${ending}`), '');
  // The simulated `keytool` prints the content of the key file.
  program(join(home, java, 'bin/keytool'), '[ "$LEXIVO_KEY_PASSWORD" = secret ] && cat "$4"');
}

/**
 * The empty `env` keeps the developer's own Android and Java settings out of the search.
 */
const findTools = (platform: keyof typeof STUDIO = 'linux') => findAndroidTools(home, { env: {}, platform });

const SERVICES = { appEnv: 'prod', apiBaseUrl: 'https://lexivo.example/api' };

beforeEach(() => {
  // The spaces in the name are part of the test: a path that isn't quoted in a command would break
  // here.
  home = mkdtempSync(join(tmpdir(), 'home of a developer-'));
  project = join(home, 'lexivo');
  vi.stubEnv('HOME_OF_TEST', home);
  vi.stubEnv('LEXIVO_KEY_PASSWORD', 'secret');
  vi.stubEnv('LEXIVO_CONFIG', write(join(home, 'services.json'), JSON.stringify(SERVICES)));
  write(join(project, 'app.config.ts'), "version: '2.3.0'");
  // Works from the project's `android` folder, so `../asked` and `../environment` land in the
  // project, where the tests read them. It also leaves a package and the metadata that names it,
  // as a release build does.
  const gradle = `
    printf '%s\\n' "$@" > ../asked
    env > ../environment
    mkdir -p app/build/outputs/apk/release && cd app/build/outputs/apk/release
    echo '{"elements":[{"versionName":"2.3.0","outputFile":"app-release.apk"}]}' > output-metadata.json
    echo app > app-release.apk`;
  program(join(home, 'gradlew'), gradle);
  // Each run adds one line to `generated`, which is how the tests count runs. `mkdir` fails if an
  // old `android` folder is still there, and then no `gradlew` is copied.
  program(
    join(project, 'node_modules/.bin/expo'),
    'echo "$@" >> generated; mkdir android && cp "$HOME_OF_TEST/gradlew" android',
  );
});

afterEach(() => {
  vi.unstubAllEnvs();
  rmSync(home, { recursive: true });
});

test.each(['linux', 'darwin', 'win32'] as const)(
  'nothing but Android Studio has to be installed (%s)',
  async (platform) => {
    vi.stubEnv('PATH', '');
    await expect(findTools(platform)).rejects.toThrow('install Android Studio');
    installStudio(platform);
    const [sdk, java] = STUDIO[platform].map((folder) => join(home, folder));
    expect((await findTools(platform)).env).toEqual({ ANDROID_HOME: sdk, JAVA_HOME: java });
    // With the SDK left in place, the search gets further and has to name Java as the missing
    // part.
    rmSync(java!, { recursive: true });
    await expect(findTools(platform)).rejects.toThrow('Java is missing');
  },
);

test.each([
  ['', 'Connect one by cable'],
  ['0123\tunauthorized\n', 'allow USB debugging'],
  ['0123\tdevice\n', ''],
])('with these devices, one line says what is missing: "%s"', async (devices, advice) => {
  installStudio();
  write(join(home, 'devices'), `List of devices attached\n${devices}\n`);
  const said = await requireDevice(await findTools()).then(
    () => '',
    (error: Error) => error.message,
  );
  expect(said).toContain(advice);
  // Checks the other direction too: a device that is ready must bring no message at all.
  expect(said === '').toBe(advice === '');
});

test('the Android project is made anew when its configuration has changed, and only then', async () => {
  // Counts all runs of Expo so far, not those of this call. So the second call with the same
  // configuration must leave the number at 1, and after the new version it goes to 2 and stays
  // there.
  const timesMade = async () => {
    await refreshAndroidProject('http://127.0.0.1:8082', project);
    return readFileSync(join(project, 'generated'), 'utf8').trim().split('\n').length;
  };
  expect([await timesMade(), await timesMade()]).toEqual([1, 1]);
  write(join(project, 'app.config.ts'), "version: '2.3.1'");
  expect([await timesMade(), await timesMade()]).toEqual([2, 2]);
});

const OWN_KEY = 'Your keystore contains 1 entry\n\nlexivo, Dec 28, 2026, PrivateKeyEntry, \n';

test('learners get a package for phones, signed with a key of its maker, whose password nobody sees', async () => {
  installStudio();
  const key = write(join(home, 'keys/lexivo.p12'), OWN_KEY);
  // Without the variable, the password can come only from `askPassword`. It must reach Gradle
  // through the environment and not through the arguments, which other programs on the computer
  // can list.
  vi.stubEnv('LEXIVO_KEY_PASSWORD', undefined);
  const file = await makePackage({ key, askPassword: async () => 'secret' }, findTools, project);
  expect(file).toBe(join(project, 'dist/lexivo-2.3.0.apk'));
  expect(readFileSync(file, 'utf8')).toBe('app\n');
  const asked = readFileSync(join(project, 'asked'), 'utf8').split('\n');
  expect(asked).toContain('app:assembleRelease');
  expect(asked).toContain('-PreactNativeArchitectures=armeabi-v7a,arm64-v8a');
  expect(asked.join()).not.toContain('secret');
  const environment = readFileSync(join(project, 'environment'), 'utf8').split('\n');
  expect(environment).toEqual(
    expect.arrayContaining([`LEXIVO_KEY=${key}`, 'LEXIVO_KEY_ALIAS=lexivo', 'LEXIVO_KEY_PASSWORD=secret']),
  );
});

/**
 * What a case changes. Fields left out get the valid defaults in the test below, so a rejection
 * comes from the one thing that the case names.
 */
type Given = { listed?: string; password?: string; place?: string; services?: object | string };

test.each([
  ['a key that everybody has', { listed: OWN_KEY.replace('lexivo', 'androiddebugkey') }, 'everybody has it'],
  ['a wrong password', { password: 'sesame' }, 'is the password right'],
  ['a key that could be published', { place: 'lexivo/lexivo.p12' }, 'outside this folder'],
  ['no services of its own', { services: '' }, 'LEXIVO_CONFIG'],
  ['services that talk in the open', { services: { ...SERVICES, apiBaseUrl: 'http://here' } }, 'https: apiBaseUrl'],
  ['services that only a site can reach', { services: { ...SERVICES, apiBaseUrl: '/api' } }, 'https: apiBaseUrl'],
  ['services for trying things out', { services: { ...SERVICES, appEnv: 'dev' } }, 'appEnv'],
])('no package is built with %s', async (_what, given: Given, advice) => {
  installStudio();
  const { listed = OWN_KEY, password = 'secret', place = 'lexivo.p12', services = SERVICES } = given;
  vi.stubEnv('LEXIVO_KEY_PASSWORD', password);
  vi.stubEnv('LEXIVO_CONFIG', services && write(join(home, 'services.json'), JSON.stringify(services)));
  // `place` is relative to `home`, and the project is `home/lexivo`: so 'lexivo/lexivo.p12' lies
  // inside the project, and the default lies beside it.
  const key = write(join(home, place), listed);
  const making = makePackage({ key, askPassword: async () => password }, findTools, project);
  await expect(making).rejects.toThrow(advice);
});

test('a key is never replaced', async () => {
  installStudio();
  const key = write(join(home, 'lexivo.p12'), OWN_KEY);
  await expect(makeKey(key, await findTools(), project)).rejects.toThrow('is there already');
  // The error alone wouldn't show that the file was left as it was.
  expect(readFileSync(key, 'utf8')).toBe(OWN_KEY);
});
