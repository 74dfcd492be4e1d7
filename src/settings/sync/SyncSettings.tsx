/*
 * Shows when the data was last synchronised and whether changes are waiting, and offers upload,
 * download and full synchronisation by hand. Each button passes its label and its function to
 * `start`, which comes from the parent together with the status and the running label, so this
 * section keeps no state of its own. Upload and full synchronisation go straight to their
 * handlers, while download may first ask the learner, since it overwrites local changes.
 */
import { useEffect, useEffectEvent } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { Spinner } from '@/app/components/Spinner';
import { whenPressed } from '@/app/components/whenPressed';
import { ON_MAIN } from '@/app/theme/roles';
import { useAppTheme } from '@/app/theme/themes';
import { DailySyncService } from '@/data/collections/DailySyncService';
import { AppSyncService, hasUnsentChanges } from '@/data/sync';
import { showAlert } from '@/platform/alert';
import { SYNC_ACTIONS } from '../colors';
import { SectionTitle, SettingCard } from '../SettingCard';
import { downloadAll, handleFullSync, handleUpload, type SyncResult } from './manualSync';
import type { ManualSync } from './useSyncSettings';

/**
 * The position of "用云端覆盖" among the alert's buttons, counted from 0. If the buttons are reordered
 * without changing this number, choosing to keep the local data would start the download.
 */
const OVERWRITE = 1;

/**
 * Asks only if there is something to lose. The result null means that the learner kept the local
 * data, and then no result is shown.
 */
async function handleDownload(): Promise<SyncResult | null> {
  if (await hasUnsentChanges()) {
    const answer = await showAlert({
      title: '发现未上传的本地修改',
      message: '本地存在未上传的数据修改。选择“用云端覆盖”会丢弃这些本地修改。',
      buttons: [{ label: '保留本地', cancel: true }, { label: '用云端覆盖' }],
    });
    // Any answer but the overwriting button stops here, so an unexpected answer keeps the local
    // changes.
    if (answer !== OVERWRITE) return null;
  }
  return downloadAll();
}

/**
 * The label also identifies the action: it is the React key and is compared with `running` to find
 * the button that shows the spinner. Labels must therefore be unique and not empty, because an
 * empty `running` means that nothing runs.
 */
const ACTIONS: readonly { label: string; icon: IconName; color: string; run(): Promise<SyncResult | null> }[] = [
  { label: '上传', icon: 'upload', color: SYNC_ACTIONS.upload, run: handleUpload },
  { label: '下载', icon: 'download', color: SYNC_ACTIONS.download, run: handleDownload },
  { label: '完整同步', icon: 'sync', color: SYNC_ACTIONS.both, run: handleFullSync },
];

const NOTES = [
  ['上传：', '将本地数据上传到云端'],
  ['下载：', '从云端下载最新数据（覆盖本地）'],
  ['完整同步：', '先上传再下载，确保一致性'],
] as const;

/**
 * While a transfer runs, all three buttons are disabled and dimmed, but only the pressed one
 * changes its content: with `running` at "下载", that button shows the spinner and the other two
 * keep their icons and labels.
 */
export function SyncSettings({ sync }: { sync: ManualSync }) {
  const { colors, custom } = useAppTheme();
  const look = custom.settingsLegacy.screen;
  // The status comes from the parent's state, but the date of the last synchronisation is read
  // from DailySyncService during rendering. It therefore changes on the screen only when something
  // renders this section again, such as a new status.
  const { syncStatus, running, start } = sync;
  // Shows the new status once the daily synchronisation with the learner's other devices has ended.
  const refresh = useEffectEvent(sync.refreshSyncStatus);
  // Runs once, when the section appears. The effect event calls the latest refreshSyncStatus
  // without making it a dependency, which would start the effect again on each render. `void`
  // keeps the promise from being returned, as React expects an effect to return a cleanup function
  // or nothing.
  useEffect(() => void AppSyncService.joinDaily().then(() => refresh()), []);

  return (
    <>
      <SectionTitle>数据同步</SectionTitle>
      <View style={styles.row}>
        <View style={[styles.status, { backgroundColor: look.syncInfoCardBg, borderColor: look.syncInfoCardBorder }]}>
          <Label style={[styles.small, { color: look.syncInfoText }]}>最后同步</Label>
          <Label style={[styles.value, { color: look.syncInfoValue }]}>{DailySyncService.formatLastSyncDate()}</Label>
        </View>
        <View
          style={[styles.status, { backgroundColor: look.syncSuccessCardBg, borderColor: look.syncSuccessCardBorder }]}
        >
          <Label style={[styles.small, { color: look.syncSuccessText }]}>本地数据</Label>
          <Label style={[styles.value, { color: look.syncSuccessValue }]}>
            {syncStatus.hasPendingChanges ? '未同步' : '已同步'}
          </Label>
        </View>
      </View>
      <View style={styles.row}>
        {ACTIONS.map((action) => (
          <Pressable
            key={action.label}
            role="button"
            aria-label={action.label}
            aria-busy={running === action.label}
            disabled={Boolean(running)}
            onPress={() => start(action.label, action.run)}
            style={whenPressed([styles.action, { backgroundColor: action.color }, running && styles.resting])}
          >
            {running === action.label ? (
              <Spinner color={ON_MAIN} />
            ) : (
              <>
                <Icon name={action.icon} size={22} color={ON_MAIN} />
                <Label style={styles.actionText}>{action.label}</Label>
              </>
            )}
          </Pressable>
        ))}
      </View>
      <SettingCard style={styles.notes}>
        <View style={styles.line}>
          <Icon name="information" size={18} color={colors.primary} />
          <Label style={[styles.value, { color: colors.onSurface }]}>说明</Label>
        </View>
        {NOTES.map(([term, text]) => (
          <Label key={term} style={[styles.text, { color: colors.onSurfaceVariant }]}>
            • <Label style={styles.term}>{term}</Label>
            {text}
          </Label>
        ))}
      </SettingCard>
    </>
  );
}

/**
 * The status cards and the buttons have `flex: 1`, so those in the same row share its width
 * equally.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  status: { flex: 1, gap: 4, padding: 14, borderWidth: 1, borderRadius: 14 },
  small: { fontSize: 12, lineHeight: 18 },
  value: { fontSize: 15, lineHeight: 22, fontWeight: '700' },
  action: { flex: 1, minHeight: 68, alignItems: 'center', justifyContent: 'center', gap: 4, borderRadius: 14 },
  resting: { opacity: 0.5 },
  actionText: { color: ON_MAIN, fontSize: 13, lineHeight: 20, fontWeight: '600' },
  notes: { gap: 8 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { fontSize: 13, lineHeight: 20 },
  term: { fontWeight: '700' },
});
