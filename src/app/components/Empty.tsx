import { images } from '@/app/images/images';
import { Message, type MessageLook } from './Message';

type EmptyProps = MessageLook & {
  title?: string;
  description?: string;
  buttonText?: string;
  onButtonPress?: () => void;
};

/** There is nothing here, or nothing yet; the button leads to where something is. */
export function Empty({ title = '暂无数据', description, buttonText, onButtonPress, ...look }: EmptyProps) {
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
