/*
 * Shows the learner's avatar, name and signature on a gradient, with a button for editing them.
 * Two separate measures shape the card: `isMobile` chooses the phone styles, while the window's
 * width alone decides whether the edit button keeps its label.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useWindow } from '@/app/screen/useWindow';
import { useProfileStyles } from '../styles';
import { UserAvatar } from './UserAvatar';

type ProfileCardProps = {
  nickname: string;
  signature: string;
  /**
   * With null, UserAvatar falls back to the picture that comes with the app.
   */
  avatar: string | null;
  onEdit: () => void;
  /**
   * On phones the avatar is 58 wide and the signature may take two lines instead of one. Otherwise
   * no `size` is passed at all, so UserAvatar's default of 72 applies.
   */
  isMobile: boolean;
};

/** In narrower windows, the edit button has no label, so that there is room for the learner's name. */
const LEAST_WIDTH_WITH_LABEL = 360;

export function ProfileCard({ nickname, signature, avatar, onEdit, isMobile }: ProfileCardProps) {
  const { styles, look } = useProfileStyles();
  // At 359 only the pencil is left in the edit button, and at 360 the text returns. The
  // `aria-label` names the button in both cases.
  const { width } = useWindow();
  return (
    <LinearGradient
      colors={[look.profileFrom, look.profileMid, look.profileTo]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 1 }}
      style={[styles.profileCard, isMobile && styles.profileCardPhone]}
    >
      <UserAvatar avatar={avatar} {...(isMobile && { size: 58 })} />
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
        {width >= LEAST_WIDTH_WITH_LABEL && <Label style={styles.editButtonText}>编辑</Label>}
      </Pressable>
    </LinearGradient>
  );
}
