import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useProfileStyles } from '../styles';
import { UserAvatar } from './UserAvatar';

type ProfileCardProps = {
  nickname: string;
  signature: string;
  avatar: string | null;
  avatarError: boolean;
  setAvatarError: (failed: boolean) => void;
  onEdit: () => void;
  isMobile: boolean;
};

export function ProfileCard({ nickname, signature, onEdit, isMobile, ...picture }: ProfileCardProps) {
  const { styles, look } = useProfileStyles();
  return (
    <LinearGradient
      colors={[look.profileFrom, look.profileMid, look.profileTo]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 1 }}
      style={[styles.profileCard, isMobile && styles.profileCardPhone]}
    >
      <UserAvatar {...picture} {...(isMobile && { size: 58, iconSize: 36 })} />
      <View style={styles.profileTexts}>
        <Label role="heading" numberOfLines={1} style={[styles.nickname, isMobile && styles.nicknamePhone]}>
          {nickname}
        </Label>
        <Label numberOfLines={isMobile ? 2 : 1} style={styles.signature}>
          {signature}
        </Label>
      </View>
      <Pressable
        role="button"
        aria-label="编辑资料"
        hitSlop={4}
        onPress={onEdit}
        style={whenPressed(styles.editButton)}
      >
        <Icon name="pencil-outline" size={16} color={look.editBtnIcon} />
        <Label style={styles.editButtonText}>编辑</Label>
      </Pressable>
    </LinearGradient>
  );
}
