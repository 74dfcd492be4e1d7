/*
 * Runs the start script in child processes and reads what they print, to check the address, a
 * taken port and the shutdown. `start` returns at once, and its `output` grows while the child
 * runs. Children are kept in `programs`, so that they are killed after each test, even a failed
 * one.
 */
import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { root } from '../scripts/programs.ts';
import { expect, test } from './journey.ts';

const programs: ChildProcess[] = [];
test.afterEach(() => programs.forEach((program) => program.kill()));

/** Runs the script itself, since `npm start` would also install packages. */
function start(port: number) {
  const program = spawn(process.execPath, ['scripts/start.ts', '--port', String(port)], {
    cwd: root,
    env: { ...process.env, FORCE_COLOR: '0' },
  });
  programs.push(program);
  // `once` listens from the start, as a `close` that came earlier would never be seen.
  const run = { program, output: '', ended: once(program, 'close') };
  for (const stream of [program.stdout, program.stderr]) stream.on('data', (text) => (run.output += text));
  return run;
}

test('npm start gives an address, says when its port is taken, and ends whole', async ({ page }) => {
  const port = 20_000 + Math.floor(Math.random() * 10_000);
  const address = `http://127.0.0.1:${port}`;
  const first = start(port);
  await expect.poll(() => first.output).toContain(`Lexivo is ready: ${address}`);
  expect(first.output).not.toContain('backup'); // a first start has lost nothing
  await page.goto(address);
  await expect(page.getByRole('dialog')).toBeVisible();

  const second = start(port);
  // `close` passes the exit code and the signal: 1 and null mean that the program gave up by
  // itself.
  expect(await second.ended).toEqual([1, null]);
  expect(second.output.trim()).toMatch(/^Port \d+ is taken.*-- --port \d+$/);

  first.program.kill('SIGINT');
  await first.ended;
  // A refused connection shows that nothing listens on the port any more.
  await expect(page.request.get(address)).rejects.toThrow('ECONNREFUSED');
});
