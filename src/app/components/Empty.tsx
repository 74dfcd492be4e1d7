/*
 * Fills in `Message` with the drawing and default title for missing content.
 */
import { images } from '@/app/images/images';
import { Message, type MessageLook } from './Message';

type EmptyProps = MessageLook & {
  title?: string;
  description?: string;
  buttonText?: string;
  /**
   * The button appears only if both this and `buttonText` are given.
   */
  onButtonPress?: () => void;
};

/** Shown in place of a list or page without content. */
export function Empty({ title = '暂无数据', description, buttonText, onButtonPress, ...look }: EmptyProps) {
  // `look` is spread first, so the props after it win.
  return (
    <Message
      {...look}
      role="status"
      drawing={images.nodata}
      title={title}
      description={description}
      buttons={buttonText && onButtonPress ? [{ label: buttonText, onPress: onButtonPress }] : []}
    />
  );
}
