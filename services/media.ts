import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { decodeFully, type Library } from './content/library.ts';
import { findFilm } from './films/films.ts';
import { openPictures } from './pictures/pictures.ts';
import { readFolder, type StaticFile } from './staticFiles.ts';
import { openRecordings, withoutMark } from './voices/recordings.ts';
import { openSpokenFiles } from './voices/spokenFiles.ts';
import type { Caller } from './workerPool.ts';

/** The knowledge base's files lie on the media host, the other documents on the content host. */
const KNOWLEDGE_FOLDER = 'web/json/knowLedge/';

/** The default picture of learners. The app contains the same file. */
const FIRST_AVATAR = '/web/user/avatar/user_0.png';

function readOwnFiles(): Map<string, StaticFile> {
  const folder = join(import.meta.dirname, 'media');
  const avatar = readFileSync(join(import.meta.dirname, '../assets/images/avatar.png'));
  const own = existsSync(folder) ? readFolder(folder) : [];
  return new Map([[FIRST_AVATAR, { type: 'image/png', body: avatar }], ...own]);
}

export type Media = {
  file(path: string, caller: Caller): Promise<StaticFile | undefined>;
  warmUp(): Promise<void>;
  close(): void;
};

/** Finds or makes recordings, films and pictures by their address. Files in the folder `media/` take precedence. */
export function openMedia(library: Library, recordingsFolder?: string): Media {
  const files = readOwnFiles();
  const recordings = openRecordings(recordingsFolder);
  const findSpeech = openSpokenFiles(library);
  const findPicture = openPictures(library.lexicon);
  return {
    async file(address, caller) {
      const path = withoutMark(address);
      const own = files.get(`/${path}`) ?? files.get(`/${decodeFully(path)}`);
      if (own) return own;
      if (path.startsWith(KNOWLEDGE_FOLDER)) return library.file(path.slice('web/json/'.length));
      const wish = findSpeech(path) ?? findFilm(path);
      if (!wish) return findPicture(path);
      // A coach may repeat the learner's own sentence, so its recording isn't stored: nothing may be left of a deleted
      // account.
      const isOwn = path.startsWith('app_media/conversation/');
      const body = await recordings.get(wish, caller, isOwn);
      return { type: wish.kind === 'film' ? 'video/mp4' : 'audio/mpeg', body };
    },
    // Without a folder for recordings this is a test, which mostly needs no voices.
    warmUp: async () => void (recordingsFolder && (await recordings.warmUp())),
    close: recordings.close,
  };
}
