/*
 * Reads the settings file that LEXIVO_CONFIG names, and turns each mistake it looks for into an
 * Advice that says what to change. The path is resolved against the folder, the JSON is parsed,
 * and then the shape and the values are checked in that order. Without the variable the result is
 * undefined, which isn't an error.
 */
import { existsSync, readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { Advice, root } from './programs.ts';

export function readConfiguration(folder = root): { file: string; values: Record<string, unknown> } | undefined {
  const file = process.env.LEXIVO_CONFIG;
  if (file === undefined) return undefined;
  if (!file)
    throw new Advice('LEXIVO_CONFIG is empty. It has to name the file of your services, or not to be set at all.');
  const path = resolve(folder, file);
  if (!existsSync(path)) throw new Advice(`There is no file ${file}, which LEXIVO_CONFIG names.`);
  const values = readJson(path, file);
  const isRecord = typeof values === 'object' && values !== null && !Array.isArray(values);
  if (!isRecord || Object.values(values).some((value) => typeof value === 'object' && value !== null))
    throw new Advice(
      `${file}, which LEXIVO_CONFIG names, has to be a list of names and texts like config/local-services.json.`,
    );
  // Collects names rather than values for the message. String() lets null, numbers and booleans
  // pass through the same test.
  const unfilled = Object.entries(values).flatMap(([name, value]) =>
    String(value).includes('{services}') ? [name] : [],
  );
  if (unfilled.length)
    throw new Advice(
      `In ${file}, these still need the address of your services in place of {services}: ${unfilled.join(', ')}`,
    );
  // `file` stays as it was written in the variable, so a caller has to resolve it against the same
  // folder.
  return { file, values: values as Record<string, unknown> };
}

function readJson(path: string, file: string): unknown {
  try {
    return JSON.parse(readFileSync(path, 'utf8').replace(/^\uFEFF/, '')); // some editors add this byte order mark
  } catch (error) {
    throw new Advice(`${file}, which LEXIVO_CONFIG names, is no JSON: ${(error as Error).message}`);
  }
}
