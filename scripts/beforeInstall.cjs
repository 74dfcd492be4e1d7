// Before the commands of package.json install what they need. It ends before npm begins: what still runs can't be replaced
// on Windows. Some systems come with Node 12, which has to understand it: that knows neither `??` nor 'node:fs'.
const {
  existsSync,
  lstatSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  rmSync,
  unlinkSync,
  writeFileSync,
} = require('fs');
const { join, relative } = require('path');

function stop(advice) {
  console.error(advice);
  process.exit(1);
}

const [major, minor] = process.versions.node.split('.').map(Number);
// npm leaves out a package that needs a newer Node, and doesn't say so.
const isEnough = major > 22 || (major === 22 && minor >= 13) || (major === 20 && minor >= 19);
if (!isEnough)
  stop(
    `Lexivo needs Node.js 20.19 or 22.13 or later, and this is ${process.versions.node}. Get a newer one from https://nodejs.org, then try again.`,
  );
// The package `node` has no program for other processors, and npm would only say that something can't be found.
if (process.platform === 'win32' && process.arch !== 'x64')
  stop(
    `On Windows Lexivo needs the Node.js for x64, and this is one for ${process.arch}. Get it from https://nodejs.org.`,
  );

const packages = join(__dirname, '../node_modules');
const installer = join(packages, '.installer');

/** Whether the shell that began an installation still runs: it starts npm after this program, and ends with it. */
function isInstalling() {
  try {
    const id = Number(readFileSync(installer, 'utf8'));
    return id > 0 && process.kill(id, 0); // a power cut may leave the file empty
  } catch {
    return false;
  }
}

// npm writes this file last. Where an installation was cut off it would take half a package for a whole one.
if (!existsSync(join(packages, '.package-lock.json'))) {
  if (isInstalling())
    stop(
      'Another command is installing the packages: try again when it has. If there is none, delete node_modules first.',
    );
  // A link leads to the packages of another folder, which stay. npm would replace the link by a folder, too.
  const present = lstatSync(packages, { throwIfNoEntry: false });
  if (present && !present.isDirectory()) unlinkSync(packages);
  mkdirSync(packages, { recursive: true });
  // The Node that runs this may be one of the packages. It's whole then, and Windows can't remove what runs. `relative`
  // takes c: and C: for the same there.
  const running = relative(packages, process.execPath).startsWith('node') ? ['node', '.bin'] : [];
  for (const name of readdirSync(packages).filter((one) => !running.includes(one)))
    rmSync(join(packages, name), { recursive: true, force: true, maxRetries: 5 });
  writeFileSync(installer, String(process.ppid));
}
