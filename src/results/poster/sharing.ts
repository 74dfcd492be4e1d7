/*
 * The steps meet through a file address: capturePosterImage yields it, and saving or sharing takes
 * it. Failures of permission or setup are thrown as errors with a string code, which
 * toShareFriendlyMessage looks up in MESSAGES. A code that has no entry there shows the caller's
 * fallback.
 */
import { env } from '@/app/config/env';
import { asRecord, toText } from '@/app/values/values';
import { photoAlbum } from '@/platform/photoAlbum';
import { takeViewPicture, type ViewRef } from '@/platform/viewPicture';
import { type WechatShareResult, wechatShareBridge } from '@/platform/wechatShare';

// Turns the poster into a picture file, and saves or shares it.

const POSTER_PICTURE = { width: 1080, height: 1920, quality: 0.92 };

const shareError = (code: string, message: string) => Object.assign(new Error(message), { code });

/** Resolves to the address of the picture file. */
export async function capturePosterImage(poster: ViewRef): Promise<string> {
  // This error has no code, so toShareFriendlyMessage answers it with the fallback, not with this
  // text.
  if (!poster.current) throw new Error('海报尚未渲染完成，请稍后重试');
  return takeViewPicture(poster, POSTER_PICTURE);
}

export async function savePosterImageToGallery(file: string): Promise<unknown> {
  const { granted, canAskAgain } = await photoAlbum.requestPermission();
  if (granted) return photoAlbum.add(file);
  // Both cases reject; the code tells whether asking again can help or only the system settings
  // can.
  throw canAskAgain
    ? shareError('E_MEDIA_LIBRARY_PERMISSION_DENIED', '需要允许保存图片，才能将海报存到相册')
    : shareError('E_MEDIA_LIBRARY_PERMISSION_BLOCKED', '相册权限未开启，请前往系统设置后再试');
}

export const isWechatShareConfigured = (): boolean =>
  Boolean(env.WECHAT_OPEN_APP_ID && wechatShareBridge?.shareImageToTimeline);

export async function shareImageToTimeline(imagePath: string): Promise<WechatShareResult> {
  const appId = env.WECHAT_OPEN_APP_ID;
  // Checked before the bridge, so with both absent the code is E_INVALID_APP_ID.
  if (!appId) throw shareError('E_INVALID_APP_ID', '微信分享未配置 AppID');
  if (wechatShareBridge?.shareImageToTimeline) return wechatShareBridge.shareImageToTimeline({ appId, imagePath });
  throw shareError('E_NATIVE_BRIDGE_UNAVAILABLE', 'WechatShareBridge 未接入');
}

const WECHAT_CLOSED = '微信分享暂时不可用，你可以先保存海报，稍后再试';
const NO_PICTURE = '海报生成未完成，请稍后重试';

const MESSAGES = new Map([
  ['E_SHARE_IN_PROGRESS', '正在为你打开微信，请稍候'],
  ['E_INVALID_APP_ID', WECHAT_CLOSED],
  ['E_INVALID_UNIVERSAL_LINK', WECHAT_CLOSED],
  ['E_APP_ID_MISMATCH', WECHAT_CLOSED],
  ['E_NATIVE_BRIDGE_UNAVAILABLE', WECHAT_CLOSED],
  ['E_INVALID_IMAGE_PATH', NO_PICTURE],
  ['E_IMAGE_NOT_FOUND', NO_PICTURE],
  ['E_IMAGE_READ_FAILED', NO_PICTURE],
  ['E_IMAGE_DECODE_FAILED', NO_PICTURE],
  ['E_IMAGE_COMPRESS_FAILED', NO_PICTURE],
  ['E_WECHAT_NOT_INSTALLED', '未检测到微信，你可以先保存海报，安装微信后再分享'],
  ['E_WECHAT_SEND_FAILED', '暂时无法打开微信，请先保存海报，稍后再试'],
  ['E_MEDIA_LIBRARY_PERMISSION_DENIED', '需要允许保存图片，才能将海报存到相册'],
  ['E_MEDIA_LIBRARY_PERMISSION_BLOCKED', '相册权限未开启，请前往系统设置，允许“Lexivo”添加照片后再试'],
]);

/** The message for the learner when saving or sharing fails. */
export function toShareFriendlyMessage(error: unknown, fallback = '操作未完成，请稍后重试'): string {
  // Destructuring null or undefined would throw, hence the empty object.
  const { code, userInfo } = (error ?? {}) as { code?: unknown; userInfo?: unknown };
  // The outer code wins, then the one in userInfo. An unlisted outer code with E_IMAGE_NOT_FOUND
  // inside still gives NO_PICTURE.
  return MESSAGES.get(toText(code)) ?? MESSAGES.get(toText(asRecord(userInfo).code)) ?? fallback;
}
