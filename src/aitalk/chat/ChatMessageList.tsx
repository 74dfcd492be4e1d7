/*
 * Draws the conversation as a scrolling column and decides, line by line, what each message may
 * still do. Messages come from the parent and are only read here; the hooks below add the local
 * state: what is shown or masked, which suggestions are open, and how many lines are drawn. The
 * newest message matters most, since it decides where the scroll position goes, who may press the
 * not-OK button and whether help for an unsent sentence appears. Screen readers are told about
 * replies by effects, apart from the drawing.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { Spinner } from '@/app/components/Spinner';
import type { User } from '@/data/learner/learner';
import { announce } from '@/platform/announce';
import type { Coach, SessionFeedback, TalkMessage } from '../aiTalkApi';
import { Press } from '../Press';
import { WAITING } from '../styles/colors';
import { useAiTalkStyles } from '../theme';
import { Aside, asideAnnouncement } from './Aside';
import { CoachLine, type Display } from './CoachLine';
import { LearnerLine } from './LearnerLine';
import {
  feedbackByTurn,
  hasMistake,
  isUnsent,
  pickHintAnswers,
  feedbackAnnouncement,
  repeatsAside,
  replyAnnouncement,
  updatePicks,
  type Pick,
} from './messageRules';
import SessionFeedbackCard from './SessionFeedbackCard';
import { CoachAvatar } from './TalkAvatar';
import { UnsentHelp } from './UnsentHelp';
import { useFollowEnd } from './useFollowEnd';

type ChatMessageListProps = {
  messages: TalkMessage[];
  isSending: boolean;
  isRecording: boolean;
  /**
   * Names the reply that has just arrived. It starts that line's sound and also picks the reply
   * announced to screen readers; null does neither.
   */
  autoPlayMessageId: string | null;
  onRetry(message: TalkMessage): unknown;
  onSelectSuggestion(text: string): void;
  /** The learner has pressed 我不太好. */
  onNotOk(): void;
  /**
   * With this callback, replies get a sound button even when they have no audioUrl.
   */
  onResolveAssistantAudio?(replyId: string): Promise<string | null>;
  assistantRole?: Coach | null;
  roles?: Coach[];
  user: User | null;
  sessionFeedback?: SessionFeedback;
  isSessionEnded?: boolean;
  /**
   * Also holds back the announcement of the correction and the scrolling to it.
   */
  showTeacherFeedback?: boolean;
  showTranslations?: boolean;
  showAssistantText?: boolean;
  autoShowHints?: boolean;
};

/** Long conversations are rendered in steps of this many lines, for speed. */
const LINES_AT_ONCE = 40;

export default function ChatMessageList({
  messages,
  isSending,
  isRecording,
  autoPlayMessageId,
  onRetry,
  onSelectSuggestion,
  onNotOk,
  onResolveAssistantAudio,
  assistantRole,
  roles = [],
  user,
  sessionFeedback,
  isSessionEnded = false,
  showTeacherFeedback = true,
  showTranslations = true,
  showAssistantText = true,
  autoShowHints = true,
}: ChatMessageListProps) {
  const s = useAiTalkStyles();
  const display = useDisplay(showAssistantText, showTranslations);
  const [picks, togglePick] = usePicks(messages, autoShowHints);
  // Looked up by turn number, which is what a learner's sentence shares with the reply to it.
  const feedback = feedbackByTurn(messages);
  useAnnouncements(messages, autoPlayMessageId, display, showTeacherFeedback);
  // Both ids go through Number, so “3” and 3 match. A message without a roleId, or with one that
  // isn't in roles, gets assistantRole.
  const coachOf = ({ roleId }: TalkMessage) =>
    roles.find((role) => roleId !== undefined && Number(role.roleId) === Number(roleId)) ?? assistantRole;

  // Counts from the end. Of 100 messages, the newest 40 are drawn, after one press 80, after two
  // all 100, and the button disappears. The count stays fixed as messages arrive, so an older line
  // drops out for each new one.
  const [shownLines, setShownLines] = useState(LINES_AT_ONCE);
  // Undefined in an empty conversation, hence the optional access further down.
  const newest = messages.at(-1);
  // True only while the newest reply is still streaming and its correction may be shown. The
  // learner's line of the same turn then carries the correction ref.
  const isJustCorrected =
    newest?.displayStatus === 'streaming' && showTeacherFeedback && !isSessionEnded && hasMistake(newest);
  // The string changes when a message arrives, when sending starts or ends, and when the session
  // ends. The question ref sits on the newest line if that is the coach's, or on the feedback card
  // after the end; both conditions test isSessionEnded, so the two never compete for it.
  const { content, question, correction, keepPlace, scrolling } = useFollowEnd(
    `${newest?.id} ${isSending} ${isSessionEnded}`,
    isJustCorrected,
  );

  return (
    <ScrollView {...scrolling} style={s.messageScroll} keyboardShouldPersistTaps="handled">
      <View ref={content} collapsable={false} style={s.messageList}>
        {messages.length === 0 && !isSending && <Label style={s.empty}>等待 AI 开场…</Label>}
        {messages.length > shownLines && (
          <Press
            styles={s.earlierLines}
            hitSlop={8}
            onPress={() => {
              // Has to come before the state change, while the earlier lines aren't in the layout
              // yet.
              keepPlace();
              setShownLines(shownLines + LINES_AT_ONCE);
            }}
          >
            <Label style={s.earlierLinesText}>查看更早的对话</Label>
          </Press>
        )}
        {messages.slice(-shownLines).map((message) =>
          message.role === 'assistant' ? (
            <CoachLine
              key={message.id}
              ref={message === newest && !isSessionEnded ? question : undefined}
              message={message}
              coach={coachOf(message)}
              display={display}
              pick={isSessionEnded && message.isCaring ? undefined : picks[message.id]} // they can't be sent any more
              autoPlay={message.id === autoPlayMessageId && !message.isCaring} // an abuser may be listening
              isLocked={isSending || isRecording}
              onTogglePick={() => togglePick(message)}
              onSelectSuggestion={onSelectSuggestion}
              onResolveAudio={onResolveAssistantAudio && (() => onResolveAssistantAudio(message.id))}
            >
              {message.hasAside && (
                <Aside
                  isRepeated={repeatsAside(messages, message)}
                  onNotOk={message === newest && !isSending && !isSessionEnded ? onNotOk : undefined}
                />
              )}
            </CoachLine>
          ) : (
            <LearnerLine
              key={message.clientSentenceId ?? message.id}
              ref={isJustCorrected && message.turnNo === newest.turnNo ? correction : undefined}
              message={message}
              user={user}
              showTeacherFeedback={showTeacherFeedback}
              teacherFeedback={feedback.get(message.turnNo)}
              isReplyStreaming={
                messages.find(({ role, turnNo }) => role === 'assistant' && turnNo === message.turnNo)
                  ?.displayStatus === 'streaming'
              }
              onRetry={isSessionEnded ? undefined : () => void onRetry(message)}
            />
          ),
        )}
        {isSending && (
          <View style={s.messageRow}>
            <CoachAvatar coach={assistantRole} />
            <View style={s.assistantGeneratingBubble}>
              <Spinner size="small" color={WAITING} />
              <Label style={s.assistantGeneratingText}>{assistantRole?.name ?? 'AI 助教'} 正在输入中…</Label>
            </View>
          </View>
        )}
        {newest && isUnsent(newest) && (
          <UnsentHelp key={newest.clientSentenceId} hasFailed={newest.status === 'failed'} />
        )}
        {isSessionEnded && (
          <View ref={question} collapsable={false}>
            <SessionFeedbackCard
              feedback={sessionFeedback}
              hasUserMessages={messages.some(({ role, status }) => role === 'user' && status !== 'failed')}
            />
          </View>
        )}
      </View>
    </ScrollView>
  );
}

/** Announces the coach's reply to screen readers, and separately the correction of the learner's sentence. */
function useAnnouncements(
  messages: TalkMessage[],
  replyId: string | null,
  display: Display,
  showsFeedback: boolean,
): void {
  // Found by id on each render, so the text follows a reply that is still being filled in.
  const reply = messages.find(({ id }) => id === replyId);
  // An empty string stands for nothing to say, whether feedback is switched off or hasn't come
  // yet.
  const feedback = showsFeedback && reply?.teacherFeedback ? feedbackAnnouncement(reply.teacherFeedback) : '';
  // Depends on the text as well as the id: feedback that comes after its reply is still read, and
  // the same words for another reply are read again.
  useEffect(() => {
    if (feedback) announce(feedback);
  }, [reply?.id, feedback]);
  // Reads the current display settings and messages without making them dependencies. Otherwise,
  // switching the translation on would read the whole reply again.
  const tell = useEffectEvent(() => {
    const text =
      reply &&
      replyAnnouncement(reply, { hasText: display.isEnglishShown, hasTranslation: display.isTranslationShown });
    if (text) announce(text);
    if (reply?.hasAside) announce(asideAnnouncement(repeatsAside(messages, reply)));
  });
  useEffect(() => tell(), [reply?.id]);
}

/** The settings decide what is shown, until the learner switches it in this chat. */
function useDisplay(showAssistantText: boolean, showTranslations: boolean): Display {
  // Keeps the settings last seen beside what is shown now, so that a changed setting can be told
  // from the learner's own switch.
  const [state, setState] = useState({
    showAssistantText,
    showTranslations,
    isEnglishShown: showAssistantText,
    isTranslationShown: showTranslations,
  });
  // A new setting overrides the learner's switch for that part only. If both settings change at
  // once, this render takes the first, and the render that follows at once takes the second.
  if (state.showAssistantText !== showAssistantText)
    setState({ ...state, showAssistantText, isEnglishShown: showAssistantText });
  else if (state.showTranslations !== showTranslations)
    setState({ ...state, showTranslations, isTranslationShown: showTranslations });
  return {
    isEnglishShown: state.isEnglishShown,
    isEnglishShownByDefault: showAssistantText,
    isTranslationShown: state.isTranslationShown,
    toggleEnglish: () => setState({ ...state, isEnglishShown: !state.isEnglishShown }),
    toggleTranslation: () => setState({ ...state, isTranslationShown: !state.isTranslationShown }),
  };
}

/**
 * Keeps the suggestions open under each message, by message id. Picks are stored and not worked
 * out on each render, so the lines on screen stay the same until the messages, the setting or a
 * press changes them.
 */
function usePicks(messages: TalkMessage[], autoShowHints: boolean) {
  const [state, setState] = useState<{
    picks: Record<string, Pick>;
    /**
     * The array the picks were last worked out from. Null at first, so the first render computes
     * them.
     */
    messages: TalkMessage[] | null;
    autoShowHints: boolean;
  }>({
    picks: {},
    messages: null,
    autoShowHints,
  });
  // Compares the array itself, not its contents: the parent must pass a new array for a change to
  // be noticed. Storing it makes the condition false in the render that follows.
  if (state.messages !== messages || state.autoShowHints !== autoShowHints) {
    // Tells updatePicks that the setting has changed, as opposed to the messages.
    const isFresh = state.autoShowHints !== autoShowHints;
    setState({ picks: updatePicks(state.picks, messages, autoShowHints, isFresh), messages, autoShowHints });
  }
  // Closing stores false and keeps the key; opening picks answers anew. The rest of the state is
  // carried over unchanged, so the check above doesn't run updatePicks after a press.
  const toggle = ({ id, suggestedAnswers }: TalkMessage) =>
    setState(({ picks, ...rest }) => ({
      ...rest,
      picks: { ...picks, [id]: !picks[id] && pickHintAnswers(suggestedAnswers) },
    }));
  return [state.picks, toggle] as const;
}
