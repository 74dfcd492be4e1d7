/*
 * Gives null on the web, cast to the native type so that shared code compiles unchanged.
 */
import type { wechatShareBridge as contract } from './wechatShare';

export const wechatShareBridge = null satisfies typeof contract as typeof contract;
