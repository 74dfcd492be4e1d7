/*
 * Looks up the native module that shares pictures to WeChat, and gives null in apps built without
 * it.
 */
import { type NativeModule, requireOptionalNativeModule } from 'expo';

export type WechatShareResult = { success?: boolean; cancelled?: boolean };

/** Only in apps whose makers are registered with WeChat. Errors have a `code`. */
export type WechatShareBridge = {
  /**
   * The methods marked with `?` may be absent even if the module exists, so callers check for each
   * before calling it.
   */
  shareImageToTimeline?(picture: { appId: string; imagePath: string }): Promise<WechatShareResult>;
  isWechatInstalled?(): Promise<boolean>;
  consumeLastShareResult?(): Promise<WechatShareResult | null>;
  addListener(event: 'WechatShareResult', listener: (result: WechatShareResult) => void): { remove(): void };
};

type Events = { WechatShareResult(result: WechatShareResult): void };

export const wechatShareBridge: WechatShareBridge | null = requireOptionalNativeModule<
  NativeModule<Events> & WechatShareBridge
>('WechatShareBridge');
