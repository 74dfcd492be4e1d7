import { chownSync, statSync } from 'node:fs';
import { dirname } from 'node:path';

/** Call this for what was just created: if root did so, the services could otherwise not open it under their own account. */
export function giveToFolderOwner(path: string): void {
  if (process.getuid?.() !== 0) return;
  const { uid, gid } = statSync(dirname(path));
  try {
    chownSync(path, uid, gid);
  } catch {
    // In a rootless container, root can't give files to accounts outside it.
  }
}
