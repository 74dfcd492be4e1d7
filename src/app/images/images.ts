import { env } from '@/app/config/env';

/** Packaged pictures that several screens show. */
export const images = {
  avatar: require('../../../assets/images/avatar.png'),
  wechatOfficial: require('../../../assets/images/wechat-official.png'),
  kefuOfficial: require('../../../assets/images/kefu-offical.png'),
  nodata: require('../../../assets/images/nodata.png'),
  process: require('../../../assets/images/process.png'),
  unfinishedLesson: require('../../../assets/images/unfinished.png'),
  finishedLesson: require('../../../assets/images/finished.png'),
  finishedCheck: require('../../../assets/images/finish.png'),
} as const;

export const icons = {};
export const animations = {};

type ImageSize = { width?: number; height?: number; quality?: number };

/** The address of a picture on the image host, in the size asked for. */
export function getImageUrl(path: string, { width, height, quality = 80 }: ImageSize = {}): string {
  const parameters = [width && `w=${width}`, height && `h=${height}`, quality !== 80 && `q=${quality}`].filter(Boolean);
  return `${env.MEDIA_BASE_URL}/${path}${parameters.length ? `?${parameters.join('&')}` : ''}`;
}

const AVATAR_WIDTHS = new Map([
  ['small', 50],
  ['medium', 100],
  ['large', 200],
]);

export function getAvatarUrl(path?: string | null, size = 'medium'): string {
  const width = AVATAR_WIDTHS.get(size) ?? 100;
  return path
    ? getImageUrl(path, { width, height: width })
    : `${env.MEDIA_BASE_URL}/avatar/placeholder.png?size=${width}&background=6200EE&color=fff`;
}

export default { images, icons, animations, getImageUrl, getAvatarUrl };
