import { Directory, File, Paths } from 'expo-file-system';

/** Android's picture picker and recorder leave files here. */
const FOLDERS = ['ImagePicker', 'ImageManipulator', 'Audio'];

/** Deletes pictures and recordings last written before this time, which earlier runs of the app have left. */
export async function removeLeftFiles(before: number): Promise<void> {
  const folders = FOLDERS.map((name) => new Directory(Paths.cache, name)).filter(({ exists }) => exists);
  for (const file of folders.flatMap((folder) => folder.list()))
    if (file instanceof File && (file.info().modificationTime ?? 0) < before) file.delete();
}
