/*
 * Finds the programs that an Android build needs, and checks that a device can take the app. A
 * folder counts only if the wanted tool exists in it, so an outdated variable doesn't hide a good
 * default folder. What is missing ends in `Advice` that says how to get it.
 */
import { existsSync } from 'node:fs';
import { homedir } from 'node:os';
import { join } from 'node:path';
import { Advice, run } from './programs.ts';

type Places = { sdk: readonly string[]; java: readonly string[] };

/**
 * On macOS, the empty string and `~` give the Applications folders of the machine and of the user.
 * A platform that isn't listed has only the environment variables.
 */
const ANDROID_STUDIO_FOLDERS: Partial<Record<NodeJS.Platform, Places>> = {
  darwin: {
    sdk: ['~/Library/Android/sdk'],
    java: ['', '~'].map((home) => `${home}/Applications/Android Studio.app/Contents/jbr/Contents/Home`),
  },
  linux: {
    sdk: ['~/Android/Sdk'],
    java: [
      '/opt/android-studio/jbr',
      '/usr/local/android-studio/jbr',
      '/snap/android-studio/current/jbr',
      '~/android-studio/jbr',
      '~/.local/share/JetBrains/Toolbox/apps/android-studio/jbr',
    ],
  },
  win32: {
    sdk: ['~/AppData/Local/Android/Sdk'],
    java: ['C:/Program Files/Android/Android Studio/jbr', '~/AppData/Local/Programs/Android Studio/jbr'],
  },
};

export type AndroidTools = {
  adb: string;
  emulator: string;
  keytool: string;
  /** Environment variables for Gradle. */
  env: { ANDROID_HOME: string; JAVA_HOME: string };
};

/** Environment variables come first, then the default folders of Android Studio. */
export async function findAndroidTools(
  home = homedir(),
  { env, platform }: { env: Record<string, string | undefined>; platform: NodeJS.Platform } = process,
): Promise<AndroidTools> {
  const ending = platform === 'win32' ? '.exe' : '';
  const places = ANDROID_STUDIO_FOLDERS[platform] ?? { sdk: [], java: [] };
  // Gives the first folder that holds the tool, not the path of the tool. Variables that are unset
  // or empty are passed over.
  const find = (tool: string, folders: readonly (string | undefined)[]) =>
    folders.map((folder) => folder?.replace(/^~/, home)).find((folder) => folder && existsSync(join(folder, tool)));

  const adb = `platform-tools/adb${ending}`;
  const sdk = find(adb, [env.ANDROID_HOME, env.ANDROID_SDK_ROOT, ...places.sdk]);
  if (!sdk) {
    throw new Advice(
      "Android's SDK is missing: install Android Studio, and open it once. If the SDK lies elsewhere, ANDROID_HOME names its folder.",
    );
  }
  const java = find(`bin/java${ending}`, [env.JAVA_HOME, ...places.java]);
  // A Java that only the search path knows is enough, too. Its folder stays unknown then, so
  // `keytool` is called by its bare name and JAVA_HOME is empty.
  if (!java && !(await run('java -version')).ok) {
    throw new Advice("Java is missing. Android Studio has one: let JAVA_HOME name the folder jbr within Studio's own.");
  }
  return {
    adb: join(sdk, adb),
    emulator: join(sdk, `emulator/emulator${ending}`),
    keytool: java ? join(java, `bin/keytool${ending}`) : 'keytool',
    env: { ANDROID_HOME: sdk, JAVA_HOME: java ?? '' },
  };
}

export async function requireDevice({ adb, emulator }: AndroidTools): Promise<void> {
  const { output } = await run(`"${adb}" devices`);
  // `adb` separates a device's id and its state by a tab, which its heading lacks, although that
  // contains the word devices. One ready device is enough, even if another is still unauthorized.
  if (/\tdevice\s*$/m.test(output)) return;
  if (/\tunauthorized\s*$/m.test(output)) throw new Advice('Unlock the phone and allow USB debugging, then try again.');
  // An emulator needn't run yet, since Expo starts it.
  const emulators = await run(`"${emulator}" -list-avds`);
  if (emulators.ok && emulators.output) return;
  throw new Advice(
    "No phone is there. Connect one by cable, with USB debugging switched on in its developers' options.",
  );
}
