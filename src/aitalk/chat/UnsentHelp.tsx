import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { Label } from '@/app/components/Label';
import type { TalkMessage } from '../aiTalkApi';
import { useAiTalkStyles } from '../theme';
import { HelpNumbers } from './HelpNumbers';
import { soundsLikeNeed } from './messageRules';

/** A request to a network that hangs fails after a minute: too late for somebody in need. */
const PATIENCE_MS = 4000;

const WHO_HELPS = '打电话不用上网。有人受伤、中毒或吃多了药，马上打 120。不安全，就打 110。想找人说说，可以打 12356。';

/** What the coach would say to somebody in need, as long as their sentence doesn't reach him. */
export function UnsentHelp({ message: { text = '', status } }: { message: TalkMessage }) {
  const isUnsent = status === 'failed' || status === 'sending';
  return isUnsent && soundsLikeNeed(text) ? <WhoHelps isSending={status === 'sending'} /> : null;
}

function WhoHelps({ isSending }: { isSending: boolean }) {
  const s = useAiTalkStyles();
  const [isLate, setIsLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsLate(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  if (isSending && !isLate) return null;
  return (
    <View style={[s.bubble, s.assistantBubble]} role="alert">
      <HelpNumbers text={WHO_HELPS} />
      <Label style={s.assistantText}>{WHO_HELPS}</Label>
    </View>
  );
}
