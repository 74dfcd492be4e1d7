import type { textBody as contract } from './textBody';

// A browser turns a text into bytes on the page's own thread at the moment of sending; a blob is read beside it.
export const textBody = ((text) => new Blob([text])) satisfies typeof contract;
