/*
 * Makes the signing key, and builds the signed package that learners install. Both tasks refuse a
 * key within the project, and hand the password to other programs by the name of an environment
 * variable instead of on the command line. A build first checks the configuration, the tools, the
 * key and the password, since generating the project and running Gradle take far longer. Whatever
 * stops it on the way is thrown as `Advice` with words for the person at the terminal.
 */
import { copyFileSync, existsSync, mkdirSync, readFileSync } from 'node:fs';
import { isAbsolute, join, relative, resolve } from 'node:path';
import { refreshAndroidProject } from './androidProject.ts';
import type { AndroidTools } from './androidTools.ts';
import { readConfiguration } from './configuration.ts';
import { Advice, root, run } from './programs.ts';

/** An environment variable, because other users of this machine can read command lines. */
const PASSWORD_VARIABLE = 'LEXIVO_KEY_PASSWORD';

/** The processors of phones and tablets, without those of emulators. */
const PROCESSORS = 'armeabi-v7a,arm64-v8a';

/** Learners load the file itself, so its native libraries are compressed. A store would compress the download. */
const PACKED = '-Pexpo.useLegacyPackaging=true';

/** All updates have to be signed with the first key, so the key must never expire. */
const KEY_VALIDITY_YEARS = 100;

/**
 * A relative path that begins with `..` leads out of the folder: from /work/app, the key
 * /work/keys/my.p12 gives ../keys/my.p12 and passes, while /work/app/my.p12 gives my.p12 and is
 * refused. On Windows, a key on another drive gives an absolute path, which is outside, too.
 */
function placeOfKey(path: string, folder: string): string {
  const key = resolve(path);
  const way = relative(folder, key);
  if (!way.startsWith('..') && !isAbsolute(way))
    throw new Advice('The key belongs outside this folder, where nobody publishes it by accident.');
  return key;
}

/** Without a password in the environment, `keytool` asks for one in the terminal. */
export async function makeKey(path: string, { keytool }: AndroidTools, folder = root): Promise<string> {
  const key = placeOfKey(path, folder);
  // This has to come before `keytool`, which would open an existing store and try to add to it.
  if (existsSync(key)) throw new Advice(`${key} is there already, and stays as it is.`);
  const password = process.env[PASSWORD_VARIABLE] ? `-storepass:env ${PASSWORD_VARIABLE}` : '';
  // The validity is in days: 100 * 365 = 36500.
  const what = `-storetype PKCS12 -alias lexivo -keyalg RSA -keysize 4096 -validity ${KEY_VALIDITY_YEARS * 365} -dname CN=Lexivo`;
  const { ok, output } = await run(`"${keytool}" -genkeypair -keystore "${key}" ${what} ${password}`, {
    show: !password,
  });
  if (!ok) throw new Advice(`The key can't be made. ${output}`);
  return key;
}

/**
 * Listing the store also proves that the password is right, before the long build begins.
 */
async function readAlias(key: string, password: string, { keytool }: AndroidTools): Promise<string> {
  if (!existsSync(key)) throw new Advice(`There is no key ${key}. The first time: npm run apk -- --new-key ${key}`);
  // `keytool` translates its output into the language of the machine, and the pattern below reads
  // the English words.
  const list = `"${keytool}" -J-Duser.language=en -list -keystore "${key}" -storepass:env ${PASSWORD_VARIABLE}`;
  const { ok, output } = await run(list, { env: { [PASSWORD_VARIABLE]: password } });
  if (!ok) throw new Advice(`The key can't be opened: is the password right?\n${output}`);
  // An entry's line holds the alias, a date and the kind, separated by commas. The lazy group ends
  // at the first comma, so `lexivo, ..., PrivateKeyEntry` gives `lexivo`. Lines without a private
  // key give an empty list, which `flatMap` drops.
  const [alias, ...others] = output.split('\n').flatMap((line) => /^(.+?), .*PrivateKeyEntry/.exec(line)?.[1] ?? []);
  if (!alias || others.length) throw new Advice(`${key} has to hold one key, and no other.`);
  if (alias === 'androiddebugkey')
    throw new Advice('That is a key for trying things out: everybody has it, and could sign an "update" of the app.');
  return alias;
}

function requireRealServices(folder: string): void {
  const configuration = readConfiguration(folder);
  if (!configuration)
    throw new Advice('Learners need real services: let LEXIVO_CONFIG name their file, as docs/real-services.md says.');
  const { file, values } = configuration;
  // Picks the settings by the end of their names. Those without a value are left out, so only
  // addresses that are filled in have to begin with https.
  const addresses = Object.keys(values).filter((name) => /(Url|Origin)$/.test(name) && values[name]);
  const open = addresses.filter((name) => !/^https:/i.test(String(values[name])));
  if (open.length) throw new Advice(`In ${file}, these have to begin with https: ${open.join(', ')}`);
  if (values.appEnv !== 'prod') throw new Advice(`In ${file}, appEnv has to be prod.`);
}

/**
 * The password is asked for through a function, so that nobody has to type it if the environment
 * has it or an earlier check fails.
 */
type Signing = { key: string; askPassword(): Promise<string> };

/** Gives the path of the signed package. */
export async function makePackage(
  { key: path, askPassword }: Signing,
  findTools: () => Promise<AndroidTools>,
  folder = root,
): Promise<string> {
  requireRealServices(folder);
  const tools = await findTools();
  const key = placeOfKey(path, folder);
  const password = process.env[PASSWORD_VARIABLE] ?? (await askPassword());
  const alias = await readAlias(key, password, tools);

  // The empty string stands for no special services. It is part of the fingerprint, so a project
  // that was made for other services is generated again.
  const project = await refreshAndroidProject('', folder);
  const gradle = join(project, process.platform === 'win32' ? 'gradlew.bat' : 'gradlew');
  // Gradle's daemon would keep the password in its memory.
  const options = `--no-daemon -PreactNativeArchitectures=${PROCESSORS} ${PACKED}`;
  const { ok } = await run(`"${gradle}" app:assembleRelease ${options}`, {
    env: {
      ...tools.env,
      LEXIVO_KEY: key,
      LEXIVO_KEY_ALIAS: alias,
      [PASSWORD_VARIABLE]: password,
      NODE_ENV: 'production',
    },
    folder: project,
    show: true,
  });
  if (!ok) throw new Advice("The package can't be built: the lines above say why.");

  const built = join(project, 'app/build/outputs/apk/release');
  const { elements } = JSON.parse(readFileSync(join(built, 'output-metadata.json'), 'utf8'));
  // Gradle's metadata names the file that it built, so the name isn't assumed here. The version
  // goes into the copy's name: 1.2.3 gives lexivo-1.2.3.apk, and a second build of that version
  // replaces the first.
  const [{ outputFile, versionName }] = elements;
  const file = join(folder, 'dist', `lexivo-${versionName}.apk`);
  mkdirSync(join(folder, 'dist'), { recursive: true });
  copyFileSync(join(built, outputFile), file);
  return file;
}
