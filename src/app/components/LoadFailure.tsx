import { NavigationContext } from '@react-navigation/native';
import { useContext } from 'react';
import { images } from '@/app/images/images';
import { isGone } from '@/app/requests/errorWording';
import { Message, type MessageButton, type MessageLook } from './Message';

type LoadFailureProps = Omit<MessageLook, 'icon'> & {
  title: string;
  description?: string;
  /** After a 403, 404 or 410 there is no retry button, since retrying can't help. */
  error?: unknown;
  onRetry?: () => void;
  isLoading?: boolean;
  /** By default, there is a back button only where retrying can't help. */
  back?: { label: string; onPress: () => void };
};

export function LoadFailure({ title, description, error, onRetry, isLoading, back, ...look }: LoadFailureProps) {
  const goBack = useWayBack();
  const canRetry = onRetry && !isGone(error);
  const wayBack = back ?? (canRetry || !goBack ? undefined : { label: '返回', onPress: goBack });
  const buttons: MessageButton[] = [];
  if (wayBack) buttons.push({ ...wayBack, isSecondary: canRetry });
  if (canRetry) buttons.push({ label: '重新加载', onPress: onRetry, isBusy: isLoading });
  return (
    <Message
      {...look}
      role="alert"
      drawing={canRetry ? images.unplugged : images.nodata}
      title={title}
      description={description}
      buttons={buttons}
    />
  );
}

/** Returns undefined outside of the app's navigation. */
function useWayBack(): (() => void) | undefined {
  const navigation = useContext(NavigationContext);
  return navigation && (() => (navigation.canGoBack() ? navigation.goBack() : navigation.navigate('Main')));
}
