/*
 * Measures a task of engineTasks.ts in a Node process of its own: rolldown bundles that module
 * into a temporary folder, Node runs it with the task's name as argument, and what it prints
 * becomes the result. The folder is removed even if bundling or the run fails.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { rolldown } from 'rolldown';
import { root, run } from '../programs.ts';
import type { Task } from './engineTasks.ts';

/** Unless `hasCompiler` is true, runs the task without a JIT compiler, as Android does. */
export async function processorMsOf(task: Task, hasCompiler = false): Promise<number> {
  const folder = mkdtempSync(join(tmpdir(), 'engine-'));
  try {
    const bundle = await rolldown({
      cwd: root,
      input: join(import.meta.dirname, 'engineTasks.ts'),
      platform: 'node',
      resolve: { alias: { '@': join(root, 'src'), 'react-native': 'react-native-web' } },
      logLevel: 'silent',
    });
    const file = join(folder, 'tasks.mjs');
    await bundle.write({ file, format: 'esm' });
    // Aliases are resolved in the bundle, so plain Node can run it.
    const { ok, output } = await run(`node ${hasCompiler ? '' : '--jitless'} "${file}" ${task}`);
    if (!ok) throw new Error(output);
    return Number(output);
  } finally {
    rmSync(folder, { recursive: true });
  }
}
