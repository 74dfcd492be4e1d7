import { Directory, File, Paths } from 'expo-file-system';

/** Recordings kept on the device, each under a name. The device may take them back when it needs the space. */
export type AudioFiles = {
  /** The address that a player takes; null when there is no such file, or an empty one. */
  find(name: string): Promise<string | null>;
  /** All or nothing: nobody ever finds half a file under the name. */
  keep(name: string, bytes: Uint8Array<ArrayBuffer>): Promise<string>;
  remove(name: string): Promise<void>;
  /** Of the files whose name is meant, the oldest first. A device takes long to tell the age of hundreds. */
  names(isMeant: (name: string) => boolean): Promise<string[]>;
  /** Whether an address leads to a file that the app itself has made. */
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
    // A name of its own for each writer: two of them at once would write into one file.
    const part = new File(folder, `${name}.${Math.random().toString(36).slice(2)}.part`);
    try {
      await part.write(bytes);
      // A device that is full has written what fitted, and says nothing.
      if (sizeOf(part) !== bytes.length) throw new Error('the device is full');
      const file = new File(folder, name);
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
