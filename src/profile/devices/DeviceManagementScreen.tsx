/*
 * Shows the devices on which the account is signed in, grouped by kind, and lets the learner sign
 * out the others. The screen calls useDevices once and hands the result to the list and to the
 * dialogs, so both work on the same state. Pressing a row's button sets the target and the
 * question there; the question then opens one of two dialogs, and the dialog's buttons call back
 * into the same object. The parts below the screen keep no state of their own.
 */
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Empty } from '@/app/components/Empty';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { LoadFailure } from '@/app/components/LoadFailure';
import { Loading } from '@/app/components/Loading';
import { whenPressed } from '@/app/components/whenPressed';
import type { RouteProps } from '@/app/navigation';
import { useIsMobile } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { maskPhone } from '@/app/values/values';
import { ConfirmCard } from '../dialogs/ConfirmCard';
import { DeleteAccountVerifyModal } from '../dialogs/DeleteAccountModals';
import { DeviceIcon } from './DeviceIcon';
import type { DeviceGroupKey, DeviceItem } from './deviceList';
import { useDevices } from './useDevices';

/**
 * The Record type demands a title for each group key, so a new kind of device can't be added
 * without one. The key "desktop" is titled as other devices, because it takes whatever is neither
 * a browser nor a phone.
 */
const GROUP_TITLES: Record<DeviceGroupKey, string> = {
  mobile: '手机 / 平板设备',
  browser: '网页设备',
  desktop: '其他设备',
};

/**
 * Derived from the hook, so the parts below follow its returned members without a second list of
 * them.
 */
type Devices = ReturnType<typeof useDevices>;

export function DeviceManagementScreen({ navigation }: RouteProps<'DeviceManagement'>) {
  // Call this only here. A second call in DeviceSection or SignOutDialogs would create separate
  // state, and a press in the list would no longer open the dialog.
  const devices = useDevices();
  const { colors } = useAppTheme();
  // Chooses the page's padding and whether the back button is drawn. That button goes to the
  // Profile page by name, not to whichever page came before.
  const isMobile = useIsMobile();
  return (
    <ScrollView
      style={{ backgroundColor: colors.background }}
      contentContainerStyle={isMobile ? styles.phonePage : styles.widePage}
    >
      {isMobile ? null : (
        <Pressable role="button" onPress={() => navigation.navigate('Profile')} style={whenPressed(styles.back)}>
          <Icon name="chevron-left" size={24} color={colors.onSurface} />
          <Label style={[styles.backText, { color: colors.onSurface }]}>返回</Label>
        </Pressable>
      )}
      <View style={[styles.card, { backgroundColor: colors.surface }]}>
        <View style={styles.header}>
          <Label role="heading" style={[styles.heading, { color: colors.onSurface }]}>
            已登录设备
          </Label>
          {devices.count ? <Label style={{ color: colors.onSurfaceVariant }}>{`${devices.count}台`}</Label> : null}
        </View>
        <DeviceSection devices={devices} />
      </View>
      <SignOutDialogs devices={devices} />
    </ScrollView>
  );
}

/**
 * Shows exactly one of four things: the spinner, the failure, the empty notice or the groups. The
 * order of the checks matters, since the list is also empty during the first load and after a
 * failure.
 */
function DeviceSection({ devices }: { devices: Devices }) {
  const { colors } = useAppTheme();
  const { loading, error, groups, retry, askToSignOut } = devices;
  // Comes first because a reload keeps the former devices in the state. They are hidden behind the
  // spinner until the new reply arrives, though the count in the header can still show.
  if (loading) return <Loading text="正在加载设备列表..." style={styles.loading} />;
  if (error) return <LoadFailure isPart title={error} onRetry={retry} />;
  // Reached only after a successful load, so this notice really means that the reply held no
  // devices. Signing out the last listed device leads here, too.
  if (!groups.length) return <Empty isPart icon="cellphone-off" title="暂无设备记录" />;
  // The groups arrive sorted, with the current device's group in front and empty groups left out,
  // so they are drawn as they come.
  return groups.map(({ key, items, count }) => (
    <View key={key} style={styles.group}>
      <Label
        style={[styles.groupTitle, { color: colors.onSurfaceVariant }]}
      >{`${GROUP_TITLES[key]}（${count}）`}</Label>
      {items.map((item) => (
        <DeviceRow key={item.id} device={item} onSignOut={() => askToSignOut(item)} />
      ))}
    </View>
  ));
}

/**
 * The current device gets a badge in place of the sign-out button, so this page offers no way to
 * sign itself out. The spoken label of the button includes the device's title, because the visible
 * words are the same in each row.
 */
function DeviceRow({ device, onSignOut }: { device: DeviceItem; onSignOut: () => void }) {
  const { colors } = useAppTheme();
  const { title, subtitle, isCurrent } = device;
  return (
    <View style={[styles.row, { backgroundColor: colors.surfaceVariant }]}>
      <DeviceIcon device={device} />
      <View style={styles.texts}>
        <View style={styles.titleRow}>
          <Label numberOfLines={1} style={[styles.title, { color: colors.onSurface }]}>
            {title}
          </Label>
          {isCurrent ? (
            <Label
              style={[styles.badge, { backgroundColor: colors.primaryContainer, color: colors.onPrimaryContainer }]}
            >
              当前设备
            </Label>
          ) : null}
        </View>
        {subtitle ? (
          <Label numberOfLines={2} style={[styles.subtitle, { color: colors.onSurfaceVariant }]}>
            {subtitle}
          </Label>
        ) : null}
      </View>
      {isCurrent ? null : (
        <Pressable
          role="button"
          aria-label={`退出登录：${title}`}
          hitSlop={8}
          onPress={onSignOut}
          style={whenPressed([styles.signOut, { borderColor: colors.error }])}
        >
          <Label style={[styles.signOutText, { color: colors.error }]}>退出登录</Label>
        </Pressable>
      )}
    </View>
  );
}

/**
 * Both dialogs are always rendered, and the question decides which one is visible: "code" asks for
 * an SMS code, "confirm" only for a yes, and null hides both. As the question has a single value,
 * they can't be open together.
 */
function SignOutDialogs({ devices }: { devices: Devices }) {
  const { sms, target, question, isSigningOut, dismiss } = devices;
  // The target is kept when a dialog closes, so its text still names the same device. The general
  // wording serves before the first choice or for an empty title.
  const name = target?.title || '该设备';
  return (
    <>
      <DeleteAccountVerifyModal
        visible={question === 'code'}
        onDismiss={dismiss}
        phone={maskPhone(devices.phone)}
        code={sms.code}
        codeError={sms.codeError}
        countdown={sms.countdown}
        isSendingCode={sms.isSendingCode}
        isVerifying={isSigningOut}
        onChangeCode={sms.changeCode}
        onSendCode={devices.sendCode}
        onConfirm={devices.confirmCode}
        title="退出设备安全验证"
        description={`请先完成验证码校验，验证通过后将退出「${name}」的登录状态。`}
        confirmText="验证并退出"
        iconName="shield-check-outline"
      />
      <ConfirmCard
        visible={question === 'confirm'}
        title="退出登录"
        description={`您确定要退出「${name}」吗？`}
        onDismiss={dismiss}
        confirm={{ label: '确认退出', onPress: devices.confirm }}
        isConfirming={isSigningOut}
      />
    </>
  );
}

/**
 * The texts take the space left between the icon and the button, and may shrink below their
 * natural width (flex 1 with minWidth 0). A long title is therefore cut off instead of pushing the
 * button out of the row, and the title itself shrinks to leave room for the badge.
 */
const styles = StyleSheet.create({
  phonePage: { paddingTop: 16, paddingHorizontal: 16, paddingBottom: 104 },
  widePage: {
    width: '100%',
    maxWidth: 1196,
    alignSelf: 'center',
    paddingTop: 24,
    paddingHorizontal: 48,
    paddingBottom: 48,
  },
  back: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', minHeight: 40, marginBottom: 8 },
  backText: { fontSize: 15, lineHeight: 22, fontWeight: '600' },
  card: { padding: 16, borderRadius: 16 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  heading: { fontSize: 18, lineHeight: 26, fontWeight: '700' },
  group: { gap: 8, marginTop: 16 },
  groupTitle: { fontSize: 13, lineHeight: 18, fontWeight: '600' },
  loading: { minHeight: 140 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 64, padding: 10, borderRadius: 14 },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flexShrink: 1, fontSize: 15, lineHeight: 22, fontWeight: '600' },
  badge: { paddingHorizontal: 8, borderRadius: 9, fontSize: 12, lineHeight: 18, fontWeight: '600' },
  subtitle: { fontSize: 12, lineHeight: 17 },
  signOut: {
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 56,
    minHeight: 32,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 10,
  },
  signOutText: { fontSize: 12, lineHeight: 18, fontWeight: '600' },
});
