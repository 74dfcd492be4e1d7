import { NavigationContext } from '@react-navigation/native';
import { useContext } from 'react';
import { images } from '@/app/images/images';
import { isGone } from '@/app/requests/errorWording';
import { Message, type MessageButton, type MessageLook } from './Message';

type LoadFailureProps = Omit<MessageLook, 'icon'> & {
  title: string;
  description?: string;
  /** Tells whether another try can help. */
  error?: unknown;
  /** Missing where there is nothing to try. */
  onRetry?: () => void;
  /** Another try is under way. */
  isLoading?: boolean;
  /** A way back, also beside "重新加载". By default there is one only where trying again can't help. */
  back?: { label: string; onPress: () => void };
};

/** Something couldn't be loaded. What is gone isn't asked for again: the one button leads back. */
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

/** Undefined where there are no pages around. */
function useWayBack(): (() => void) | undefined {
  const navigation = useContext(NavigationContext);
  return navigation && (() => (navigation.canGoBack() ? navigation.goBack() : navigation.navigate('Main')));
}
