/*
 * Shows the learner's poster in a dialog and lets them save it or, where WeChat sharing is
 * configured, post it to their timeline. Both ways first turn the mounted poster view into a
 * picture and then hand that to `sharing`. A single status drives the message under the poster and
 * the locking of the buttons. The invite code arrives later than the first render and flows into
 * the poster's address.
 */
import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { DialogButton } from '@/app/components/DialogButton';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogHeader } from '@/app/components/DialogHeader';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';
import { useUserStore } from '@/data/user/useUserStore';
import { fetchMyInviteCode } from './inviteCode';
import { LearningSharePoster } from './LearningSharePoster';
import {
  capturePosterImage,
  isWechatShareConfigured,
  savePosterImageToGallery,
  shareImageToTimeline,
  toShareFriendlyMessage,
} from './sharing';

type SharePosterDialogProps = { visible: boolean; accuracy: number; onClose: () => void };

export const SharePosterDialog = ({ visible, accuracy, onClose }: SharePosterDialogProps) => (
  <DialogWindow visible={visible} title="你的学习海报" onClose={onClose}>
    <DialogCard onVeilPress={onClose} style={styles.card}>
      <DialogHeader title="你的学习海报" closeLabel="关闭学习海报" onClose={onClose} />
      <Poster accuracy={accuracy} onClose={onClose} />
    </DialogCard>
  </DialogWindow>
);

type Status = { type: 'idle' | 'busy' | 'success' | 'error'; message: string };
const IDLE: Status = { type: 'idle', message: '' };
const WECHAT_FAILED = '暂时无法打开微信，请先保存海报，稍后再试';

function Poster({ accuracy, onClose }: Pick<SharePosterDialogProps, 'accuracy' | 'onClose'>) {
  const { colors } = useAppTheme();
  // Read through `getState`, which doesn't subscribe: a new nickname or avatar shows up at the
  // next render that something else causes. `useInviteCode` does subscribe to the user.
  const { getNickname, getAvatar } = useUserStore.getState();
  const inviteCode = useInviteCode();
  // Points to the wrapper around the poster. The wrapper has `collapsable={false}` because Android
  // may otherwise drop a view that only does layout, and there would be nothing to capture.
  const poster = useRef<ComponentRef<typeof View>>(null);
  const [isQrReady, setIsQrReady] = useState(false);
  const [status, setStatus] = useState(IDLE);
  // Before the QR code is ready, the picture could be taken without it. While a job is busy, a
  // second press must not start another.
  const isWaiting = status.type === 'busy' || !isQrReady;
  const canShare = isWechatShareConfigured();

  async function save() {
    setStatus({ type: 'busy', message: '正在生成并保存海报…' });
    try {
      // Capturing and saving share one `try`, so a failure in either replaces the busy status.
      // Otherwise the buttons would stay disabled.
      await savePosterImageToGallery(await capturePosterImage(poster));
      setStatus({ type: 'success', message: '海报已保存到相册，可以去微信分享啦' });
    } catch (error) {
      console.error('学习海报保存失败:', error);
      setStatus({ type: 'error', message: toShareFriendlyMessage(error, '暂时无法保存海报，请稍后重试') });
    }
  }

  async function share() {
    setStatus({ type: 'busy', message: '正在生成海报并打开微信…' });
    try {
      const { cancelled, success } = await shareImageToTimeline(await capturePosterImage(poster));
      // Cancelling is no error: the message disappears and the dialog stays open for another
      // attempt. A success closes the dialog, and a reply with neither flag shows the WeChat
      // message.
      setStatus(cancelled || success ? IDLE : { type: 'error', message: WECHAT_FAILED });
      if (success && !cancelled) onClose();
    } catch (error) {
      setStatus({ type: 'error', message: toShareFriendlyMessage(error, WECHAT_FAILED) });
    }
  }

  // Appears as long as the status has no message of its own, so progress and errors take its
  // place.
  const hint = canShare ? '' : '保存海报后，可在微信中分享';
  return (
    <ScrollView contentContainerStyle={styles.content}>
      <View style={styles.frame}>
        <View ref={poster} collapsable={false}>
          <LearningSharePoster
            accuracyRate={accuracy}
            userName={getNickname()}
            userAvatar={getAvatar()}
            inviteCode={inviteCode}
            onQrReady={() => setIsQrReady(true)}
            style={styles.poster}
          />
        </View>
      </View>
      <Label
        role="status"
        style={[styles.status, { color: status.type === 'error' ? colors.error : colors.onSurfaceVariant }]}
      >
        {status.message || hint}
      </Label>
      <View style={styles.buttons}>
        <DialogButton
          label={status.type === 'success' ? '✓ 保存到相册' : '保存到相册'}
          color={colors.primary}
          disabled={isWaiting}
          onPress={() => void save()}
          style={styles.button}
        />
        {canShare && (
          <DialogButton label="分享到朋友圈" disabled={isWaiting} onPress={() => void share()} style={styles.button} />
        )}
      </View>
    </ScrollView>
  );
}

/**
 * Gives an empty code until the request is answered, and the poster can be drawn with that,
 * because `shareAddress` then leaves the address unchanged.
 */
function useInviteCode(): string {
  const user = useUserStore((state) => state.user);
  const [code, setCode] = useState('');
  useEffect(() => {
    let isOvertaken = false;
    void fetchMyInviteCode(user).then((fetched) => {
      if (!isOvertaken) setCode(fetched);
    });
    // Runs when the user changes or the dialog's content goes away. A reply for the previous user
    // that comes in late is then dropped instead of replacing the new user's code.
    return () => {
      isOvertaken = true;
    };
  }, [user]);
  return code;
}

const styles = StyleSheet.create({
  card: { maxWidth: 380 },
  content: { padding: 16, gap: 12 },
  // The corners are rounded only in this dialog: a saved photo can't have transparent ones.
  frame: { borderRadius: 10, overflow: 'hidden' },
  poster: { borderRadius: 0 },
  status: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 10 },
  button: { flex: 1 },
});
