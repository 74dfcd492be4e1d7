import { env } from '@/app/config/env';
import avatar from '../../../assets/images/avatar.png';
import finishedCheck from '../../../assets/images/finish.png';
import finishedLesson from '../../../assets/images/finished.png';
import kefuOfficial from '../../../assets/images/kefu-offical.png';
import nodata from '../../../assets/images/nodata.png';
import progressThumb from '../../../assets/images/process.png';
import unfinishedLesson from '../../../assets/images/unfinished.png';
import unplugged from '../../../assets/images/unplugged.png';
import wechatOfficial from '../../../assets/images/wechat-official.png';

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
