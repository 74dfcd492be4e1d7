/*
 * Returns an empty object, so spreading it adds no handler.
 */
import type { modalBack as contract } from './modalBack';

export const modalBack = (() => ({})) satisfies typeof contract;
