/*
 * Offers the two ways to leave an account, signing out and deleting it, as two separate buttons.
 * Each press only calls its callback, so asking the learner to confirm is up to the parent.
 */
import { Pressable, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { touchRoom } from '@/app/components/touchRoom';
import { whenPressed } from '@/app/components/whenPressed';
import { useProfileStyles } from '../styles';
import { BUTTON_TEXTS } from './profileTexts';

/**
 * Both callbacks have the same type, so the compiler won't notice if a caller swaps them.
 */
type LogoutButtonProps = { onPress: () => void; onDeletePress: () => void };

export function LogoutButton({ onPress, onDeletePress }: LogoutButtonProps) {
  const { styles, look } = useProfileStyles();
  return (
    <View style={styles.leave}>
      <Pressable role="button" onPress={onPress} style={whenPressed(styles.logout)}>
        <Icon name="logout" size={20} color={look.logoutIcon} />
        <Label style={styles.logoutText}>{BUTTON_TEXTS.LOGOUT}</Label>
      </Pressable>
      <Pressable role="button" onPress={onDeletePress} style={whenPressed(touchRoom(12))}>
        <Label style={styles.deleteAccount}>{BUTTON_TEXTS.DELETE_ACCOUNT}</Label>
      </Pressable>
    </View>
  );
}
