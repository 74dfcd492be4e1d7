import { Image, View } from 'react-native';
import { images } from '@/app/images/images';
import { useProfileStyles } from '../styles';

type UserAvatarProps = {
  avatar: string | null;
  avatarError: boolean;
  setAvatarError: (failed: boolean) => void;
  size?: number;
};

export function UserAvatar({ avatar, avatarError, setAvatarError, size = 72 }: UserAvatarProps) {
  const { styles } = useProfileStyles();
  const circle = { width: size, height: size, borderRadius: size / 2 };
  return (
    <View style={styles.avatarFrame}>
      <View style={[styles.avatar, circle]}>
        <Image
          source={avatar && !avatarError ? { uri: avatar } : images.avatar}
          alt=""
          onError={() => setAvatarError(true)}
          style={circle}
        />
      </View>
    </View>
  );
}
