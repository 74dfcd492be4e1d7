import { Directory, File, Paths } from 'expo-file-system';

/** Where Android's picture picker and recorder put their files: nobody else removes them. */
const FOLDERS = ['ImagePicker', 'ImageManipulator', 'Audio'];

/** What the last run of the app has left there. */
export async function removeLeftFiles(before: number): Promise<void> {
  const folders = FOLDERS.map((name) => new Directory(Paths.cache, name)).filter(({ exists }) => exists);
  for (const file of folders.flatMap((folder) => folder.list()))
    if (file instanceof File && (file.info().modificationTime ?? 0) < before) file.delete();
}
