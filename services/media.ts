import { join } from 'node:path';
import { decodeFully, type Library } from './content/library.ts';
import { openPictures } from './pictures/pictures.ts';
import { readFolder, type StaticFile } from './staticFiles.ts';
import { openRecordings } from './voices/recordings.ts';
import { openSpokenFiles } from './voices/spokenFiles.ts';

export type Media = {
  file(path: string): Promise<StaticFile | undefined>;
  warmUp(): Promise<void>;
  close(): Promise<void>;
};

/** Recordings and pictures by their address. What people put into `media/` goes before what is made here. */
export function openMedia(library: Library, recordingsFolder?: string): Media {
  const files = readFolder(join(import.meta.dirname, 'media'));
  const recordings = openRecordings(recordingsFolder);
  const findSpeech = openSpokenFiles(library);
  const findPicture = openPictures(library.lexicon);
  return {
    async file(path) {
      const own = files.get(`/${path}`) ?? files.get(`/${decodeFully(path)}`);
      if (own) return own;
      const wish = findSpeech(path);
      if (!wish) return findPicture(path);
      return { type: 'audio/mpeg', body: await recordings.get(wish) };
    },
    // Services that forget everything at the end are a test's: most never speak.
    warmUp: async () => void (recordingsFolder && (await recordings.warmUp())),
    close: recordings.close,
  };
}
