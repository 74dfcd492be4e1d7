import { Directory, File, Paths } from 'expo-file-system';

/** Cache folders where Android's picture picker and recorder leave files that nothing else deletes. */
const FOLDERS = ['ImagePicker', 'ImageManipulator', 'Audio'];

/** Deletes files from earlier runs of the app; `before` is when this one started. */
export async function removeLeftFiles(before: number): Promise<void> {
  const folders = FOLDERS.map((name) => new Directory(Paths.cache, name)).filter(({ exists }) => exists);
  for (const file of folders.flatMap((folder) => folder.list()))
    if (file instanceof File && (file.info().modificationTime ?? 0) < before) file.delete();
}
