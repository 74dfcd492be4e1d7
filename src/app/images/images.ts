import { env } from '@/app/config/env';
import avatar from '../../../assets/images/avatar.webp';
import finishedCheck from '../../../assets/images/finish.webp';
import finishedLesson from '../../../assets/images/finished.webp';
import kefuOfficial from '../../../assets/images/kefu-offical.webp';
import nodata from '../../../assets/images/nodata.webp';
import progressThumb from '../../../assets/images/process.webp';
import unfinishedLesson from '../../../assets/images/unfinished.webp';
import unplugged from '../../../assets/images/unplugged.webp';
import wechatOfficial from '../../../assets/images/wechat-official.webp';

/** Bundled pictures that several screens use. */
export const images = {
  avatar,
  wechatOfficial,
  kefuOfficial,
  nodata,
  unplugged,
  process: progressThumb,
  unfinishedLesson,
  finishedLesson,
  finishedCheck,
};

type ImageSize = { width?: number; height?: number; quality?: number };

export function getImageUrl(path: string, { width, height, quality = 80 }: ImageSize = {}): string {
  const parameters = [width && `w=${width}`, height && `h=${height}`, quality !== 80 && `q=${quality}`].filter(Boolean);
  return `${env.MEDIA_BASE_URL}/${path}${parameters.length ? `?${parameters.join('&')}` : ''}`;
}
