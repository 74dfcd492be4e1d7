import type { ComponentRef, RefObject } from 'react';
import type { View } from 'react-native';
import { captureRef } from 'react-native-view-shot';

export type ViewRef = RefObject<ComponentRef<typeof View> | null>;
type PictureSize = { width: number; height: number; quality: number };

export type TakeViewPicture = (view: ViewRef, size: PictureSize) => Promise<string>;

export const takeViewPicture: TakeViewPicture = async (view, size) => {
  const file = await captureRef(view, { ...size, format: 'jpg', result: 'tmpfile' });
  return file.startsWith('file://') ? file : `file://${file}`;
};
