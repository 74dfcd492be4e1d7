// Before each command of package.json: brings what it needs. In old words, since it also meets a Node that is too old.
const { spawnSync } = require('node:child_process');

const [major, minor] = process.versions.node.split('.').map(Number);
// npm says nothing of a package that asks for a newer one: it leaves it out.
const isEnough = major > 22 || (major === 22 && minor >= 13) || (major === 20 && minor >= 19);
if (!isEnough) {
  console.error(
    `Lexivo needs Node.js 20.19 or 22.13 or later, and this is ${process.versions.node}. Get a newer one from https://nodejs.org, then try again.`,
  );
  process.exit(1);
}
process.exit(spawnSync('npm install --no-save', { shell: true, stdio: 'inherit' }).status ?? 1);
