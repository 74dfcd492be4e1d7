/*
 * Fills a new array from the browser's `crypto`, which throws above 65,536 bytes.
 */
import type { randomBytes as contract } from './randomBytes';

export const randomBytes = ((count) => crypto.getRandomValues(new Uint8Array(count))) satisfies typeof contract;
