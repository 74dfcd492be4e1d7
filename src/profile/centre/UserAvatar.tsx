/*
 * Draws a round avatar, and puts the app's own picture in its place when there is no address or
 * the address failed to load.
 */
import { useState } from 'react';
import { Image, View } from 'react-native';
import { images } from '@/app/images/images';
import { useReturn } from '@/app/screen/useReturn';
import { useProfileStyles } from '../styles';

type UserAvatarProps = { avatar: string | null; size?: number };

export function UserAvatar({ avatar, size = 72 }: UserAvatarProps) {
  const { styles } = useProfileStyles();
  // Keeps the address that failed rather than a flag, so a newly chosen avatar has a different
  // address and is tried at once.
  const [failedAddress, setFailedAddress] = useState('');
  useReturn(() => setFailedAddress('')); // try again, since there may have been no network
  const circle = { width: size, height: size, borderRadius: size / 2 };
  return (
    <View style={styles.avatarFrame}>
      <View style={[styles.avatar, circle]}>
        <Image
          source={avatar && avatar !== failedAddress ? { uri: avatar } : images.avatar}
          alt=""
          onError={() => setFailedAddress(avatar ?? '')}
          style={circle}
        />
      </View>
    </View>
  );
}
