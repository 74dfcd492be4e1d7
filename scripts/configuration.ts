import { existsSync, readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { Advice, root } from './programs.ts';

/** The file of a deployment, if LEXIVO_CONFIG names one, and what stands in it. */
export function readConfiguration(folder = root): { file: string; values: Record<string, unknown> } | undefined {
  const file = process.env.LEXIVO_CONFIG;
  if (!file) return undefined;
  const path = resolve(folder, file);
  if (!existsSync(path)) throw new Advice(`There is no file ${file}, which LEXIVO_CONFIG names.`);
  try {
    return { file, values: JSON.parse(readFileSync(path, 'utf8')) };
  } catch (error) {
    throw new Advice(`${file}, which LEXIVO_CONFIG names, is no JSON: ${(error as Error).message}`);
  }
}
