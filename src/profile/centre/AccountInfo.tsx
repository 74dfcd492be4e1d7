/*
 * Draws the account card of the profile page: phone number, devices, password, learning identity
 * and display mode, each as a CardRow. It keeps no state: values come in through props and presses
 * go out through callbacks, so the eye icon, the phone text and the switch change only when the
 * parent renders again. Rows that open something give CardRow an `onPress`. The phone and display
 * mode rows pass a control as children instead, because CardRow shows its children only when it
 * has no `onPress`.
 */
import { Pressable, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { whenPressed } from '@/app/components/whenPressed';
import { maskPhone } from '@/app/values/values';
import { useProfileStyles } from '../styles';
import { CardRow } from './CardRow';

type AccountInfoProps = {
  /**
   * The full number. An empty string shows as '---', and anything else goes through `maskPhone`
   * unless `showSensitiveInfo` is true.
   */
  phone: string;
  showSensitiveInfo: boolean;
  onToggleSensitiveInfo: () => void;
  identityLabel: string;
  passwordActionLabel: string;
  onOpenChangePassword: () => void;
  onOpenDeviceManagement: () => void;
  onOpenIdentityDialog: () => void;
  isDarkModeEnabled: boolean;
  /**
   * Receives the mode to change to, not the current one: a press while dark mode is on calls it
   * with false.
   */
  onToggleDarkMode: (isDark: boolean) => void;
};

export function AccountInfo(props: AccountInfoProps) {
  const { phone, showSensitiveInfo, isDarkModeEnabled, onToggleDarkMode } = props;
  const { styles, look } = useProfileStyles();
  return (
    <View style={styles.card}>
      <CardRow
        isFirst
        icon="cellphone"
        label="手机号"
        value={!phone ? '---' : showSensitiveInfo ? phone : maskPhone(phone)}
      >
        <Pressable
          role="button"
          aria-label={showSensitiveInfo ? '隐藏手机号' : '显示手机号'}
          onPress={props.onToggleSensitiveInfo}
          style={whenPressed(styles.eyeButton)}
        >
          <Icon name={showSensitiveInfo ? 'eye' : 'eye-off'} size={20} color={look.eyeBtnIcon} />
        </Pressable>
      </CardRow>
      <CardRow icon="devices" label="设备管理" value="管理已登录设备" onPress={props.onOpenDeviceManagement} />
      <CardRow
        icon="lock-reset"
        label="登录密码"
        value={props.passwordActionLabel}
        onPress={props.onOpenChangePassword}
      />
      <CardRow
        icon="account-group-outline"
        label="学习身份"
        value={props.identityLabel}
        onPress={props.onOpenIdentityDialog}
      />
      <CardRow
        icon={isDarkModeEnabled ? 'weather-night' : 'white-balance-sunny'}
        label="显示模式"
        value={isDarkModeEnabled ? '深色模式' : '浅色模式'}
      >
        <Pressable
          role="switch"
          aria-label="切换深浅色模式"
          aria-checked={isDarkModeEnabled}
          onPress={() => onToggleDarkMode(!isDarkModeEnabled)}
          style={whenPressed([styles.track, isDarkModeEnabled && styles.trackOn])}
        >
          <View style={styles.thumb} />
        </Pressable>
      </CardRow>
    </View>
  );
}
