import { requireOptionalNativeModule, type SharedObject } from 'expo';

/** Joins all parts at once. A browser does it step by step, so that the page stays responsive. */
export const textBody = async (parts: readonly string[]): Promise<BodyInit> => parts.join('');

export const readText = (response: Response): Promise<string> => response.text();

declare class GzipWriter extends SharedObject {
  write(piece: string): Promise<void>;
  finish(): Promise<Uint8Array<ArrayBuffer>>;
}

/** Null in apps that were built without modules/gzip. */
const gzip = requireOptionalNativeModule<{ GzipWriter: typeof GzipWriter }>('Gzip');

const CHARACTERS_AT_ONCE = 100_000;

/** Returns null if the platform can't compress. */
export async function compress(body: BodyInit): Promise<BodyInit | null> {
  if (!gzip || typeof body !== 'string') return null;
  const writer = new gzip.GzipWriter();
  for (let from = 0; from < body.length; from += CHARACTERS_AT_ONCE)
    await writer.write(body.slice(from, from + CHARACTERS_AT_ONCE));
  const compressed = await writer.finish();
  writer.release();
  return compressed;
}
