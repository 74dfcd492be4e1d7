// Asks for a newer Node before `npm install`, so this file has to run on old versions, without `??` and 'node:fs'.
const {
  existsSync,
  lstatSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  rmSync,
  statfsSync,
  unlinkSync,
  writeFileSync,
} = require('fs');
const { join, relative } = require('path');

function stop(advice) {
  console.error(advice);
  process.exit(1);
}

const [major, minor] = process.versions.node.split('.').map(Number);
// npm silently leaves out packages that need a newer Node.
const isEnough = major > 22 || (major === 22 && minor >= 13) || (major === 20 && minor >= 19);
if (!isEnough)
  stop(
    `Lexivo needs Node.js 20.19 or 22.13 or later, and this is ${process.versions.node}. Get a newer one from https://nodejs.org, then try again.`,
  );
// npm runs the commands on the Node that it installs here, Yarn on the one that started it.
if ((process.env.npm_config_user_agent || '').startsWith('yarn') && !process.features.typescript)
  stop(
    `Yarn runs Lexivo only on Node.js 22.18 or later, and this is ${process.versions.node}. Type npm in place of yarn.`,
  );
// On Windows, the package `node` exists only for x64.
if (process.platform === 'win32' && process.arch !== 'x64')
  stop(
    `On Windows Lexivo needs the Node.js for x64, and this is one for ${process.arch}. Get it from https://nodejs.org.`,
  );

const packages = join(__dirname, '../node_modules');
const installer = join(packages, '.installer');

/** The file `.installer` holds the process id of a running npm. A container that starts again gives the same id anew. */
function isInstalling() {
  try {
    const id = Number(readFileSync(installer, 'utf8'));
    return id > 0 && id !== process.ppid && process.kill(id, 0); // after a power failure the file can be empty
  } catch {
    return false;
  }
}

// npm writes this file last: without it, an installation was interrupted.
if (!existsSync(join(packages, '.package-lock.json'))) {
  if (isInstalling())
    stop(
      'Another command is installing the packages: try again when it has. If there is none, delete node_modules first.',
    );
  // If node_modules is a link, only the link is deleted, since another copy of the project may use the linked folder.
  const present = lstatSync(packages, { throwIfNoEntry: false });
  if (present && !present.isDirectory()) unlinkSync(packages);
  mkdirSync(packages, { recursive: true });
  // Deleting takes seconds, in which a second command must not begin, too.
  writeFileSync(installer, String(process.ppid));
  // Windows can't delete a running program, so the package `node` stays if it runs this script.
  const running = relative(packages, process.execPath).startsWith('node') ? ['node', '.bin'] : [];
  for (const name of readdirSync(packages).filter((one) => one !== '.installer' && !running.includes(one)))
    rmSync(join(packages, name), { recursive: true, force: true, maxRetries: 5 });

  // On a full disk, npm fails without a reason. It takes 1200 MB here, and the first time 500 MB where it keeps what it
  // has downloaded: on Windows, that is often another disk.
  const places = [
    { folder: packages, neededMb: 2000, leastMb: 1200 },
    { folder: process.env.npm_config_cache || packages, neededMb: 600, leastMb: 0 },
  ];
  for (const { folder, neededMb, leastMb } of places) {
    if (!existsSync(folder)) continue; // npm's, if it may not write there
    const { bavail, blocks, bsize } = statfsSync(folder);
    const freeMb = Math.floor((bavail * bsize) / 1e6);
    if (!blocks || freeMb >= neededMb) continue; // some network drives say that they have 0 blocks
    const advice = `Lexivo needs up to ${neededMb} MB on the disk of ${folder}, and ${freeMb} are free.`;
    if (freeMb < leastMb) stop(`${advice} Make room, then try again.`);
    console.error(`${advice} If the installation fails, make room.`);
  }
}
