// Checks that the project can be installed on all systems that the README names.
import { execFileSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { Advice, root, run } from './programs.ts';

/**
 * Each pair must keep the keys `platform` and `arch`: programOfNode defines them under these names
 * on `process`.
 */
const SYSTEMS = [
  { platform: 'linux', arch: 'x64' },
  { platform: 'linux', arch: 'arm64' },
  { platform: 'win32', arch: 'x64' },
  { platform: 'darwin', arch: 'x64' },
  { platform: 'darwin', arch: 'arm64' },
];
/**
 * Together with no retries, this bounds how long one request can hold up the check.
 */
const REGISTRY_TIMEOUT_MS = 5000;

/**
 * Gathers the results of all three checks before it throws, so that one Advice names everything
 * there is to mend.
 */
export async function checkOtherSystems(): Promise<void> {
  const faults = [...(await changedByGit()), ...missingInLockFile(), ...(await missingNodePackages())];
  if (faults.length) throw new Advice(faults.join('\n'));
}

/** Git on Windows changes line ends to CRLF, unless .gitattributes forbids it. */
async function changedByGit(): Promise<string[]> {
  const { ok, output } = await run('git ls-files --eol');
  if (!ok) {
    console.log("This is no checkout of Git: what Git on Windows would change wasn't looked for.");
    return [];
  }
  return output.split('\n').flatMap((line) => {
    // The first group matches only where Git finds binary content or no line ends, and such files
    // are skipped. From "i/lf w/lf attr/ (tab) a.ts" come no first group, empty attributes and the
    // path "a.ts", so a.ts is reported. The empty last line of the output doesn't match and has no
    // path.
    const [, isText, attributes = '', path] = /^i\/(-text|none)?\S* +w\/\S* +attr\/(.*?) *\t(.*)$/.exec(line) ?? [];
    return !path || isText || /eol=lf|-text/.test(attributes)
      ? []
      : [`Git on Windows changes the line ends of ${path}.`];
  });
}

type Lock = { packages: Record<string, { optionalDependencies?: Record<string, string> }> };

/** Sometimes npm silently leaves programs for other systems out of package-lock.json. */
function missingInLockFile(): string[] {
  const { packages } = JSON.parse(readFileSync(join(root, 'package-lock.json'), 'utf8')) as Lock;
  const known = new Set(Object.keys(packages).map((path) => path.replace(/^.*node_modules\//, '')));
  return Object.entries(packages).flatMap(([path, { optionalDependencies = {} }]) =>
    Object.keys(optionalDependencies)
      .filter((name) => /(darwin|linux|win32)-(arm64|x64)/.test(name) && !known.has(name))
      .map((name) => `${path} has no program there: ${name} is missing in package-lock.json.`),
  );
}

async function missingNodePackages(): Promise<string[]> {
  const faults: string[] = [];
  const unknown: string[] = [];
  await Promise.all(
    SYSTEMS.map(programOfNode).map(async (program) => {
      const view = `npm view ${program} version --fetch-retries=0 --fetch-timeout=${REGISTRY_TIMEOUT_MS}`;
      const { ok, output } = await run(view);
      // A missing package also makes npm fail, so E404 has to be looked for before `ok`. Other
      // failures prove nothing about the package and only lead to a message.
      if (output.includes('E404')) faults.push(`Some systems have no "node" of this version: there is no ${program}.`);
      else if (!ok) unknown.push(program);
    }),
  );
  if (unknown.length) console.log(`The registry can't be asked now, so nobody looked for ${unknown.join(', ')}.`);
  return faults;
}

function programOfNode(system: (typeof SYSTEMS)[number]): string {
  // Lets the installer of the "node" package choose the program itself, in a process that claims
  // to be the other system. Both replacements come before the `require`, so the installer gets a
  // `spawn` that prints the last argument and starts nothing.
  const played = `
    for (const [name, value] of Object.entries(${JSON.stringify(system)})) Object.defineProperty(process, name, { value });
    require('node:child_process').spawn = (npm, words) => (console.log(words.at(-1)), { on() {} });
    require('./installArchSpecificPackage');`;
  return execFileSync(process.execPath, ['-e', played], {
    cwd: join(root, 'node_modules/node'),
    encoding: 'utf8',
  }).trim();
}
