import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { decodeFully, type Library } from './content/library.ts';
import { isWritten } from './conversation/writtenLines.ts';
import { findFilm } from './films/films.ts';
import { openPictures } from './pictures/pictures.ts';
import { readFolder, type StaticFile } from './staticFiles.ts';
import { openRecordings, withoutMark } from './voices/recordings.ts';
import { openSpokenFiles } from './voices/spokenFiles.ts';
import type { Caller } from './workerPool.ts';

/** The app loads the knowledge base from the media host, unlike other documents. */
const KNOWLEDGE_FOLDER = 'web/json/knowLedge/';

const SAID_BY_COACH = /^app_media\/conversation\/[^/]+\/(.+)\.mp3$/s;

const DEFAULT_AVATAR = '/web/user/avatar/user_0.png';

function readOwnFiles(): Map<string, StaticFile> {
  const folder = join(import.meta.dirname, 'media');
  const avatar = readFileSync(join(import.meta.dirname, '../assets/images/avatar.webp'));
  const own = existsSync(folder) ? readFolder(folder) : [];
  return new Map([[DEFAULT_AVATAR, { type: 'image/webp', body: avatar }], ...own]);
}

export type Media = {
  file(path: string, caller: Caller): Promise<StaticFile | undefined>;
  warmUp(): Promise<void>;
  close(): void;
};

/** Files in the folder `media/` take precedence over generated ones. */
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
      // A coach can repeat what the learner has said: such a recording is never stored.
      const [, said] = SAID_BY_COACH.exec(path) ?? [];
      const isPrivate = said !== undefined && !isWritten(decodeFully(said));
      const body = await recordings.get(wish, caller, isPrivate);
      return { type: wish.kind === 'film' ? 'video/mp4' : 'audio/mpeg', body, isPrivate };
    },
    // Only tests have no folder for recordings, and they mostly need no voices.
    warmUp: async () => void (recordingsFolder && (await recordings.warmUp())),
    close: recordings.close,
  };
}
