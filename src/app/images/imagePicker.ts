import { showAlert } from '@/platform/alert';
import { imageLibrary, type PickedAsset } from '@/platform/imageLibrary';
import { keyValueStore } from '@/platform/keyValueStore';
import { LARGEST_PICTURE_MB, LONGEST_PICTURE_SIDE } from '@/app/values/pictureSize';
import { toText } from '@/app/values/values';

/** In bytes. */
export const MAX_PICKED_IMAGE_SIZE = LARGEST_PICTURE_MB * 1024 * 1024;

export type PickedImage = { uri: string; name: string; type: string; size: number };

export type PickImageOptions = {
  allowsEditing?: boolean;
  aspect?: [number, number];
  /** The file name of a picture without a name begins like this. */
  fallbackPrefix?: string;
  permissionTitle?: string;
  permissionPurpose?: string;
  /** The storage key that remembers that the learner has read why the app needs the permission. */
  permissionNoticeKey?: string;
};

const REFUSED = '需要允许访问手机相册后才能选择图片';
const UNREADABLE = '图片无法识别，或者像素太多，请换一张';

async function hasShownPermissionNotice(key: string): Promise<boolean> {
  try {
    return key !== '' && (await keyValueStore.get(key)) === 'true';
  } catch {
    return false; // then the learner sees the notice once more
  }
}

async function markPermissionNoticeShown(key: string): Promise<void> {
  try {
    if (key) await keyValueStore.set(key, 'true');
  } catch {
    // If the disk is full, the learner will see the notice about the permission once more.
  }
}

const showMediaLibraryPermissionPurpose = async ({ title, purpose }: { title: string; purpose: string }) =>
  (await showAlert({
    title,
    message: purpose,
    buttons: [{ label: '暂不允许', cancel: true }, { label: '继续' }],
  })) === 1;

export function resolvePickedImageName(asset: Partial<PickedAsset> = {}, fallbackPrefix = 'image'): string {
  const segment = toText(asset.uri).split('/').at(-1)?.split('?')[0];
  const ending = toText(asset.mimeType).split('/')[1] || 'jpg';
  return toText(asset.fileName) || segment || `${fallbackPrefix}_${Date.now()}.${ending === 'jpeg' ? 'jpg' : ending}`;
}

/** Returns null if the learner chooses no picture, or declines at the notice about the permission. */
export async function pickImageFromLibrary({
  allowsEditing = false,
  aspect,
  fallbackPrefix = 'image',
  permissionTitle = '相册权限使用说明',
  permissionPurpose = 'Lexivo需要访问设备图片/相册（存储）权限，用于选择并上传你指定的图片。不会读取或上传未选择的其他图片。',
  permissionNoticeKey = '@permission_notice_media_library_default',
}: PickImageOptions = {}): Promise<PickedImage | null> {
  let permission = await imageLibrary.getPermission();
  const isNoticeDue = imageLibrary.asksPermission && !(await hasShownPermissionNotice(permissionNoticeKey));
  if (
    isNoticeDue &&
    !(await showMediaLibraryPermissionPurpose({ title: permissionTitle, purpose: permissionPurpose }))
  ) {
    return null;
  }
  if (!permission.granted && permission.canAskAgain) permission = await imageLibrary.requestPermission();
  if (!permission.granted) throw new Error(REFUSED);
  if (isNoticeDue) await markPermissionNoticeShown(permissionNoticeKey);

  const asset = await imageLibrary.pick({ allowsEditing, aspect });
  if (!asset?.uri) return null;
  const picture = await imageLibrary
    .redraw(asset, { longestSide: LONGEST_PICTURE_SIDE, quality: 0.92 })
    .catch((error) => {
      throw new Error(UNREADABLE, { cause: error });
    });
  return { ...picture, name: resolvePickedImageName(asset, fallbackPrefix) };
}
