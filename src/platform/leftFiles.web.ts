import type * as contract from './leftFiles';

/** A browser forgets what was picked or recorded with the page. */
export const removeLeftFiles = (async () => {}) satisfies typeof contract.removeLeftFiles;
