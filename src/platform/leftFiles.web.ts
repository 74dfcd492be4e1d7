import type * as contract from './leftFiles';

/** Browsers delete picked and recorded files when the page is closed. */
export const removeLeftFiles = (async () => {}) satisfies typeof contract.removeLeftFiles;
