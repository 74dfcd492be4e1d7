/*
 * Puts together the learner's profile page and decides what each press opens. One `useProfile`
 * call supplies the data and the account actions for the cards, the logout button and
 * AccountDialogs. The page's own dialogs depend on the local `dialog` state, while editing,
 * signing out and deleting the account depend on flags from `useProfile`. The dialogs stay in the
 * tree and are switched through their `visible` props. Other presses leave for another screen or
 * open an overlay.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { withAsyncContent } from '@/app/components/withAsyncContent';
import { env } from '@/app/config/env';
import type { RouteProps } from '@/app/navigation';
import { PAGE_MAX_CONTENT_WIDTH } from '@/app/screen/screen';
import { useIsMobile } from '@/app/screen/useWindow';
import { useThemeStore } from '@/app/theme/useThemeStore';
import { maskPhone, toText } from '@/app/values/values';
import { IdentityDialog } from '@/dialogs/IdentityDialog';
import { PrivacyPolicyDialog, ServiceTermsDialog } from '@/dialogs/LegalPages';
import { openOverlay } from '@/dialogs/overlays';
import { identityLabel } from '@/dialogs/UserInfoDialog';
import { deviceIdentity } from '@/platform/deviceIdentity';
import { ChangePasswordModal } from '../dialogs/ChangePasswordModal';
import { ComplaintPageModal } from '../dialogs/ComplaintPageModal';
import { DeleteAccountDoneModal, DeleteAccountVerifyModal } from '../dialogs/DeleteAccountModals';
import { EditProfileModal } from '../dialogs/EditProfileModal';
import { LogoutModal } from '../dialogs/LogoutModal';
import { useProfileStyles } from '../styles';
import { AccountInfo } from './AccountInfo';
import { CardRow } from './CardRow';
import { LogoutButton } from './LogoutButton';
import { ProfileCard } from './ProfileCard';
import { type MenuItem, SECTION_TITLES } from './profileTexts';
import { QuickMenu } from './QuickMenu';
import { useProfile } from './useProfile';

/**
 * The dynamic import keeps this dialog out of the page's static imports. The inner function has to
 * resolve to the component itself, so it picks the named export out of the loaded module.
 */
const LicencesDialog = withAsyncContent(async () => (await import('@/dialogs/LicencesDialog')).LicencesDialog);

/**
 * The state holds one name, so two of these dialogs can't be open together. A new name also needs
 * a dialog below that compares `dialog` with it, or opening it shows nothing.
 */
type OwnDialog = 'terms' | 'privacy' | 'licences' | 'identity' | 'password' | 'complaint';

/** The page 我的: the learner's profile and account, and signing out. */
export function ProfileScreen({ navigation }: RouteProps<'Profile'>) {
  // This one result goes to the cards and to AccountDialogs, so the buttons that call its handlers
  // and the dialogs that read its flags work on the same values.
  const profile = useProfile();
  const { user } = profile;
  // `dark` is the mode in use, and the switch in AccountInfo asks for its opposite: with `dark`
  // true a press hands over false, which the theme store gets as 'light'.
  const { styles, look, dark } = useProfileStyles();
  // Besides the sizes, this decides what is there: phones get the feedback row and the password
  // dialog as a page, while wider layouts get section titles and the password dialog as a modal.
  const isMobile = useIsMobile();
  const [dialog, setDialog] = useState<OwnDialog | null>(null);
  // Returns a handler instead of opening at once. `onPress={open('terms')}` runs during rendering,
  // and setting the state there rather than in the press would open the dialog unasked.
  const open = (name: OwnDialog) => () => setDialog(name);
  // Null equals none of the names, so every `dialog === …` comparison below becomes false.
  const close = () => setDialog(null);
  // Contact opens as an overlay, and the other three routes go to the navigator. The comparison
  // also narrows the type, so `navigate` is given only those three.
  const handleNavigate = (route: MenuItem['route']) =>
    route === 'Contact' ? openOverlay('Contact') : navigation.navigate(route);
  // This is the unmasked number. AccountInfo masks it for display and ChangePasswordModal gets it
  // whole, while AccountDialogs works out its own masked text.
  const phone = toText(user?.phone);
  // Only whether the field is empty counts. Without a password the row reads 设置密码 and the dialog
  // gets `isFirst` as true; with one the row reads 修改密码 and `isFirst` is false.
  const hasPassword = toText(user?.ferrolin_password) !== '';
  // On phones this gives null, which takes no place in the column, so the column's `gap` leaves no
  // extra space where a title would be.
  const sectionTitle = (title: string) => (isMobile ? null : <Label style={styles.sectionTitle}>{title}</Label>);

  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      style={{ backgroundColor: look.pageBg }}
      contentContainerStyle={[layout.page, { paddingHorizontal: isMobile ? 16 : 48 }]}
    >
      <View style={layout.column}>
        <ProfileCard {...profile} onEdit={profile.handleOpenEditModal} isMobile={isMobile} />
        {sectionTitle(SECTION_TITLES.QUICK_ACTIONS)}
        <QuickMenu isMobile={isMobile} onNavigate={handleNavigate} />
        {sectionTitle(SECTION_TITLES.ACCOUNT_INFO)}
        <AccountInfo
          phone={phone}
          showSensitiveInfo={profile.showSensitiveInfo}
          onToggleSensitiveInfo={profile.toggleSensitiveInfo}
          identityLabel={identityLabel(user?.identity) || '未设置'}
          passwordActionLabel={hasPassword ? '修改密码' : '设置密码'}
          onOpenChangePassword={open('password')}
          onOpenDeviceManagement={() => navigation.navigate('DeviceManagement')}
          onOpenIdentityDialog={open('identity')}
          isDarkModeEnabled={dark}
          onToggleDarkMode={(isDark) => void useThemeStore.getState().setThemeMode(isDark ? 'dark' : 'light')}
        />
        {sectionTitle(SECTION_TITLES.AGREEMENTS)}
        <View style={styles.card}>
          <CardRow
            isFirst
            icon="file-document-outline"
            value="服务条款"
            hint="查看平台服务条款"
            onPress={open('terms')}
          />
          <CardRow icon="shield-lock-outline" value="隐私条款" hint="查看平台隐私政策" onPress={open('privacy')} />
          {isMobile ? (
            <CardRow
              icon="message-text-outline"
              value="意见反馈"
              hint="提交使用建议或问题反馈"
              onPress={() => openOverlay('Feedback')}
            />
          ) : null}
          <CardRow icon="alert-circle-outline" value="投诉" hint="查看投诉举报联系方式" onPress={open('complaint')} />
          <CardRow
            icon="update"
            value="更新日志"
            hint="查看版本更新记录"
            onPress={() => navigation.navigate('Changelog')}
          />
          <CardRow
            icon="information-outline"
            value="开源许可"
            hint="查看词典、字体和软件的来源"
            onPress={open('licences')}
          />
        </View>
        <LogoutButton onPress={profile.handleLogout} onDeletePress={profile.handleDeleteAccount} />
        <Footer />
      </View>

      <ServiceTermsDialog visible={dialog === 'terms'} onClose={close} />
      <PrivacyPolicyDialog visible={dialog === 'privacy'} onClose={close} />
      <LicencesDialog visible={dialog === 'licences'} onClose={close} />
      <IdentityDialog visible={dialog === 'identity'} onClose={close} />
      <ComplaintPageModal visible={dialog === 'complaint'} onDismiss={close} />
      <ChangePasswordModal
        visible={dialog === 'password'}
        presentation={isMobile ? 'page' : 'modal'}
        phone={phone}
        isFirst={!hasPassword}
        onDismiss={close}
      />
      <AccountDialogs profile={profile} />
    </ScrollView>
  );
}

/**
 * Each value is optional, so the footer may have two lines, one or none.
 */
function Footer() {
  const { styles } = useProfileStyles();
  const version = toText(deviceIdentity.appVersion);
  // An empty value makes its `&&` falsy and `filter(Boolean)` drops it, so no blank line or bare
  // "version" is left. With no record number and version 1.2.0, the text is just "version 1.2.0".
  const lines = [env.SITE_RECORD && `ICP备案号：${env.SITE_RECORD}`, version && `version ${version}`].filter(Boolean);
  return <Label style={styles.footer}>{lines.join('\n')}</Label>;
}

/** The dialogs that `useProfile` opens. */
function AccountDialogs({ profile }: { profile: ReturnType<typeof useProfile> }) {
  // `user` goes whole to the edit dialog, but the deletion dialog gets the phone number already
  // masked. Sending and checking the code are left to the callbacks from `profile`.
  const { user } = profile;
  return (
    <>
      <EditProfileModal
        visible={profile.showEditModal}
        onDismiss={profile.closeEditModal}
        user={user}
        editNickname={profile.editNickname}
        setEditNickname={profile.setEditNickname}
        editSignature={profile.editSignature}
        setEditSignature={profile.setEditSignature}
        editAvatarPreview={profile.editAvatarPreview}
        selectedAvatarName={profile.selectedAvatarFile?.name ?? ''}
        onPickAvatar={profile.handleSelectAvatar}
        isSaving={profile.isSaving}
        onSave={profile.handleSaveProfile}
        fieldErrors={profile.profileFieldErrors}
      />
      <LogoutModal
        visible={profile.showLogoutModal}
        problem={profile.logoutProblem}
        onDismiss={profile.setShowLogoutModal}
        onConfirm={profile.confirmLogout}
        isLoggingOut={profile.isLoggingOut}
      />
      <DeleteAccountVerifyModal
        visible={profile.showDeleteVerifyModal}
        onDismiss={profile.handleDismissDeleteVerifyModal}
        phone={maskPhone(toText(user?.phone))}
        code={profile.deleteCode}
        codeError={profile.deleteCodeError}
        countdown={profile.deleteCodeCountdown}
        isSendingCode={profile.isSendingDeleteCode}
        isVerifying={profile.isVerifyingDeleteCode}
        onChangeCode={profile.handleDeleteCodeChange}
        onSendCode={profile.sendDeleteCode}
        onConfirm={profile.verifyDeleteAndRequest}
      />
      <DeleteAccountDoneModal
        visible={profile.showDeleteDoneModal}
        onConfirm={profile.confirmDeleteDoneAndLogoutLocal}
        isConfirming={profile.isClearingDeletedAccount}
      />
    </>
  );
}

/**
 * These sizes don't depend on the theme, so they are created once outside the component. The
 * column fills a narrow window and, once it reaches its greatest width, stays centred in a wider
 * one.
 */
const layout = StyleSheet.create({
  page: { paddingTop: 24, paddingBottom: 40 },
  column: { width: '100%', maxWidth: PAGE_MAX_CONTENT_WIDTH, alignSelf: 'center', gap: 14 },
});
