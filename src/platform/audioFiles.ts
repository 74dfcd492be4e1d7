import { Directory, File, Paths } from 'expo-file-system';

/** Recordings stored by name. The system can delete them when it needs space. */
export type AudioFiles = {
  /** The file's address; null if the file is missing. */
  find(name: string): Promise<string | null>;
  keep(name: string, bytes: Uint8Array<ArrayBuffer>): Promise<string>;
  remove(name: string): Promise<void>;
  /** Names of the accepted files, the oldest first. */
  names(isMeant: (name: string) => boolean): Promise<string[]>;
  /** Whether the app itself has stored the file with this address. */
  isOwn(address: string): boolean;
};

const folder = new Directory(Paths.cache, 'sounds');

const sizeOf = (file: File) => (file.exists ? (file.size ?? 0) : 0);

export const audioFiles: AudioFiles = {
  async find(name) {
    const file = new File(folder, name);
    return sizeOf(file) > 0 ? file.uri : null;
  },
  async keep(name, bytes) {
    folder.create({ intermediates: true, idempotent: true });
    // A random name, so that two writes at the same time don't mix.
    const part = new File(folder, `${name}.${Math.random().toString(36).slice(2)}.part`);
    try {
      await part.write(bytes);
      // A full device writes only part of the file, without an error.
      if (sizeOf(part) !== bytes.length) throw new Error('the device is full');
      const file = new File(folder, name);
      // Only a complete file gets its name: the app can be closed while it writes.
      await part.move(file, { overwrite: true });
      return file.uri;
    } catch (error) {
      if (part.exists) part.delete();
      throw error;
    }
  },
  async remove(name) {
    const file = new File(folder, name);
    if (file.exists) file.delete();
  },
  async names(isMeant) {
    if (!folder.exists) return [];
    const files = folder
      .list()
      .filter((entry) => entry instanceof File)
      .filter(({ name }) => isMeant(name));
    const ages = new Map(files.map((file) => [file, file.info().modificationTime ?? 0]));
    return files.sort((one, other) => ages.get(one)! - ages.get(other)!).map(({ name }) => name);
  },
  isOwn: (address) => address.startsWith(Paths.cache.uri) && !address.includes('..'),
};
