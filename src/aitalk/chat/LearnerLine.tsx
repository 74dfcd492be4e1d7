/*
 * Draws one message of the learner: avatar, bubble and, below them, the feedback on it. The
 * message's `status` steers what is added: a waiting card while a typed message is being sent, a
 * retry line after a failure, the feedback card once it is answered. Spoken messages get a bubble
 * content of their own, which shows a waveform until there is a text.
 */
import type { ComponentRef, Ref } from 'react';
import { View } from 'react-native';
import { Label } from '@/app/components/Label';
import { ON_MAIN } from '@/app/theme/roles';
import type { User } from '@/data/learner/learner';
import type { TalkMessage, TeacherFeedback } from '../aiTalkApi';
import { Press } from '../Press';
import { useAiTalkStyles } from '../theme';
import { AssistantAudioButton, SilentAudio } from './AssistantAudioButton';
import { StreamingText } from './StreamingText';
import { LearnerAvatar } from './TalkAvatar';
import { TeacherFeedbackCard, TeacherFeedbackLoadingCard } from './TeacherFeedbackCard';

type LearnerLineProps = {
  /**
   * Points to the row with avatar and bubble, without the feedback below it. `collapsable={false}`
   * keeps Android from flattening that view away, which would leave the ref without a native view
   * to measure.
   */
  ref?: Ref<ComponentRef<typeof View>>;
  message: TalkMessage;
  user: User | null;
  /**
   * Switches off the teacher's part and its waiting card, but not the feedback on speech.
   */
  showTeacherFeedback: boolean;
  teacherFeedback?: TeacherFeedback;
  isReplyStreaming: boolean;
  /** Undefined when the conversation has ended. */
  onRetry: (() => void) | undefined;
};

export function LearnerLine({
  ref,
  message,
  user,
  showTeacherFeedback,
  teacherFeedback,
  isReplyStreaming,
  onRetry,
}: LearnerLineProps) {
  const s = useAiTalkStyles();
  const { text, audioUrl, status, speechFeedback } = message;
  // A voice message that is being sent gets neither the sending line nor the waiting card.
  const isVoice = message.inputType === 'voice';
  // With the switch off, an answered message that has nothing but teacher feedback gets no card;
  // one with speech feedback still does.
  const teacher = showTeacherFeedback ? teacherFeedback : undefined;
  return (
    <>
      <View ref={ref} collapsable={false} style={[s.messageRow, s.userMessageRow]}>
        <LearnerAvatar user={user} />
        <View style={[s.bubble, s.userBubble, status === 'failed' && s.failedBubble]}>
          {isVoice ? (
            <UserVoiceMessage message={message} />
          ) : (
            <View style={s.assistantMessageHeader}>
              <Label style={s.userText}>{text}</Label>
              {Boolean(audioUrl) && <AssistantAudioButton audioUrl={audioUrl} variant="user" />}
            </View>
          )}
          {status === 'sending' && !isVoice && <Label style={s.sendingText}>发送中…</Label>}
          {status === 'failed' &&
            (onRetry ? (
              <Press styles={null} hitSlop={8} onPress={onRetry}>
                <Label style={s.retryMessageText}>发送失败，点击重试</Label>
              </Press>
            ) : (
              <Label style={s.retryMessageText}>发送失败</Label>
            ))}
        </View>
      </View>
      {showTeacherFeedback && status === 'sending' && !isVoice && <TeacherFeedbackLoadingCard />}
      {status === 'answered' && (speechFeedback || teacher) && (
        <TeacherFeedbackCard teacher={teacher} speech={speechFeedback} isStreaming={isReplyStreaming} />
      )}
    </>
  );
}

/**
 * Bar heights of a fixed picture, not measured from the recording. The list never changes, so the
 * index can serve as key.
 */
const BARS = [7, 13, 20, 12, 17, 9, 15, 7];

/**
 * The typing effect follows `displayStatus`, not the `status` that steers the rest of the line.
 * Text and sound are independent here: the waveform goes as soon as there is a text, and the audio
 * button replaces the silent one as soon as there is an address.
 */
function UserVoiceMessage({ message: { text, audioUrl, displayStatus } }: { message: TalkMessage }) {
  const s = useAiTalkStyles();
  return (
    <View style={s.userVoiceMessage}>
      {text ? (
        <StreamingText value={text} isStreaming={displayStatus === 'streaming'} style={s.userText} />
      ) : (
        <View accessible accessibilityLabel="录音识别中" role="img" style={s.userVoiceWaveform}>
          {BARS.map((height, index) => (
            <View key={index} style={[s.userVoiceWaveBar, { height }]} />
          ))}
        </View>
      )}
      {audioUrl ? <AssistantAudioButton audioUrl={audioUrl} variant="user" /> : <SilentAudio color={ON_MAIN} />}
    </View>
  );
}
