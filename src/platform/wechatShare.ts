import { type NativeModule, requireOptionalNativeModule } from 'expo';

export type WechatShareResult = { success?: boolean; cancelled?: boolean };

/** A deployment that is registered with WeChat adds this module to its app; rejects with a `code` of its own. */
export type WechatShareBridge = {
  shareImageToTimeline?(picture: { appId: string; imagePath: string }): Promise<WechatShareResult>;
  isWechatInstalled?(): Promise<boolean>;
  consumeLastShareResult?(): Promise<WechatShareResult | null>;
  addListener(event: 'WechatShareResult', listener: (result: WechatShareResult) => void): { remove(): void };
};

type Events = { WechatShareResult(result: WechatShareResult): void };

export const wechatShareBridge: WechatShareBridge | null = requireOptionalNativeModule<
  NativeModule<Events> & WechatShareBridge
>('WechatShareBridge');
