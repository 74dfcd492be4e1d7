import { Image, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { useProfileStyles } from '../styles';

type UserAvatarProps = {
  avatar: string | null;
  avatarError: boolean;
  setAvatarError: (failed: boolean) => void;
  size?: number;
  iconSize?: number;
};

export function UserAvatar({ avatar, avatarError, setAvatarError, size = 72, iconSize = 46 }: UserAvatarProps) {
  const { styles, look } = useProfileStyles();
  const circle = { width: size, height: size, borderRadius: size / 2 };
  return (
    <View style={styles.avatarFrame}>
      <View style={[styles.avatar, circle]}>
        {avatar && !avatarError ? (
          <Image source={{ uri: avatar }} alt="" onError={() => setAvatarError(true)} style={circle} />
        ) : (
          <Icon name="school" size={iconSize} color={look.avatarIcon} />
        )}
      </View>
    </View>
  );
}
