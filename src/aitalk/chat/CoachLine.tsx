/*
 * Draws one reply of the coach: avatar, bubble, whatever the parent puts below, then the open
 * suggestions. It holds no state of its own; what is shown comes from the display shared by all
 * replies, and the open suggestions come from the list, which also handles the presses. A caring
 * reply gets a plain bubble with both languages in full and helplines, without masking, streaming
 * or switches.
 */
import type { ComponentRef, ReactNode, Ref } from 'react';
import { View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { ON_MAIN } from '@/app/theme/roles';
import { keepFocus } from '@/platform/keepFocus';
import type { Coach, SuggestedAnswer, TalkMessage } from '../aiTalkApi';
import { Press } from '../Press';
import { useIconColors } from '../styles/colors';
import { useAiTalkStyles } from '../theme';
import { AssistantAudioButton, SilentAudio } from './AssistantAudioButton';
import { HelpNumbers } from './HelpNumbers';
import type { Pick } from './messageRules';
import { StreamingText } from './StreamingText';
import { CoachAvatar } from './TalkAvatar';

/**
 * One object serves all the lines, so pressing the eye or the translation button on one reply
 * switches every ordinary reply.
 */
export type Display = {
  isEnglishShown: boolean;
  /**
   * Differs from isEnglishShown only after the learner has switched the text. The line then passes
   * forceImmediate: with false here and true above, for example, a reply has just been uncovered
   * by hand.
   */
  isEnglishShownByDefault: boolean;
  isTranslationShown: boolean;
  toggleEnglish(): void;
  toggleTranslation(): void;
};

type CoachLineProps = {
  /**
   * Goes to the row with the avatar and bubble, so what follows it, such as the suggestions, lies
   * outside the measured view.
   */
  ref?: Ref<ComponentRef<typeof View>>;
  message: TalkMessage;
  coach?: Coach | null;
  display: Display;
  /**
   * Undefined and false both mean closed. An open one is matched by text with the message's
   * current suggestedAnswers, so a translation or recording that arrives later appears in place.
   * An answer that is no longer there is drawn as it was picked.
   */
  pick: Pick | undefined;
  autoPlay: boolean;
  /**
   * Blocks choosing a suggested answer while a sentence is being sent or recorded. The suggestions
   * can still be opened, closed and listened to.
   */
  isLocked: boolean;
  /** What may follow the line before its suggested answers. */
  children?: ReactNode;
  onTogglePick(): void;
  onSelectSuggestion(text: string): void;
  /**
   * Without this and without an audioUrl, the line has no sound button, and autoPlay has no
   * effect.
   */
  onResolveAudio?(): Promise<string | null>;
};

export function CoachLine({
  ref,
  message,
  coach,
  display,
  pick,
  autoPlay,
  isLocked,
  children,
  onTogglePick,
  onSelectSuggestion,
  onResolveAudio,
}: CoachLineProps) {
  const s = useAiTalkStyles();
  const { isEnglishShown, isEnglishShownByDefault, isTranslationShown, toggleEnglish, toggleTranslation } = display;
  // The default covers a missing list only, not null.
  const { text, translation, audioUrl, suggestedAnswers = [], isCaring } = message;
  // Looks at the very end, ignoring trailing spaces: “Are you hurt? ” counts, “Hurt? Call 120.”
  // doesn't. A caring reply uses this to put the numbers below its question instead of above the
  // text. With no text it is undefined, which counts as no.
  const isQuestion = text?.trimEnd().endsWith('?');
  // Passed on to the reply, its translation and the suggestions alike, so they share one streaming
  // state.
  const isStreaming = message.displayStatus === 'streaming';
  // Built once and placed in whichever of the two bubbles is drawn. Only one of them ever is, so
  // there is a single player for the line.
  const sound = (audioUrl || onResolveAudio) && (
    <AssistantAudioButton audioUrl={audioUrl} autoPlay={autoPlay} onResolveAudio={onResolveAudio} />
  );
  return (
    <>
      <View ref={ref} collapsable={false} style={s.messageRow}>
        <CoachAvatar coach={coach} />
        {isCaring ? (
          // For a learner in distress: phone numbers first, then the Chinese text, then the English one.
          // Where the lesson goes on, its question comes before the numbers.
          <View style={[s.bubble, s.assistantBubble]}>
            {!isQuestion && <HelpNumbers text={text} />}
            <Label style={s.assistantText}>{translation}</Label>
            <View style={s.assistantMessageHeader}>
              <Label style={[s.translation, s.assistantMessageText]}>{text}</Label>
              {sound}
            </View>
            {isQuestion && <HelpNumbers text={text} />}
          </View>
        ) : (
          <View style={[s.bubble, s.assistantBubble]}>
            <View style={s.assistantMessageHeader}>
              <StreamingText
                value={text}
                isStreaming={isStreaming}
                forceImmediate={isEnglishShown !== isEnglishShownByDefault}
                mask={!isEnglishShown}
                style={[s.assistantText, s.assistantMessageText, !isEnglishShown && s.maskedAssistantText]}
              />
              {sound}
            </View>
            {isTranslationShown && Boolean(translation) && (
              <StreamingText value={translation} isStreaming={isStreaming} style={s.translation} />
            )}
            <View style={s.assistantPracticeActions}>
              <View style={s.practiceLeadingActions}>
                {Boolean(translation) && (
                  <Toggle
                    icon="translate"
                    label={isTranslationShown ? '隐藏翻译' : '显示翻译'}
                    isOn={isTranslationShown}
                    onPress={toggleTranslation}
                  />
                )}
                <Toggle
                  icon={isEnglishShown ? 'eye-outline' : 'eye-off-outline'}
                  label={isEnglishShown ? '隐藏参考答案' : '显示参考答案'}
                  isOn={isEnglishShown}
                  onPress={toggleEnglish}
                />
              </View>
              {suggestedAnswers.length > 0 && (
                <Press
                  label={pick ? '收起推荐回答' : '展示推荐回答'}
                  state={{ expanded: Boolean(pick) }}
                  styles={[s.hintButton, pick && s.hintButtonActive]}
                  hitSlop={8}
                  onPress={onTogglePick}
                >
                  <Label style={s.hintButtonText}>{pick ? '收起回答' : '推荐回答'}</Label>
                </Press>
              )}
            </View>
          </View>
        )}
      </View>
      {children}
      {pick && pick.length > 0 && (
        <SuggestionCard
          answers={pick.map((picked) => suggestedAnswers.find(({ text: same }) => same === picked.text) ?? picked)}
          isStreaming={isStreaming}
          isLocked={isLocked}
          onSelect={onSelectSuggestion}
        />
      )}
    </>
  );
}

/**
 * An icon button for a setting that is on or off. The label names what a press will do and so
 * changes with the state, while the colour shows the state itself.
 */
function Toggle({ icon, label, isOn, onPress }: { icon: IconName; label: string; isOn: boolean; onPress(): void }) {
  const s = useAiTalkStyles();
  const { muted, active } = useIconColors();
  return (
    <Press
      label={label}
      styles={[s.practiceIconButton, isOn && s.practiceIconButtonActive]}
      hitSlop={8}
      onPress={onPress}
    >
      <Icon name={icon} size={17} color={isOn ? active : muted} />
    </Press>
  );
}

/**
 * The answers arrive already matched with the message. Their texts serve as keys, so no two of
 * them may be the same.
 */
type SuggestionCardProps = {
  answers: SuggestedAnswer[];
  isStreaming: boolean;
  isLocked: boolean;
  onSelect(text: string): void;
};

/**
 * Lists the answers the learner can tap instead of making one up. A tap passes on the English text
 * alone; the translation is only for reading. The sound button is a sibling of the tappable text,
 * not inside it, so listening doesn't choose the answer and works while isLocked is set. An answer
 * without a recording gets the faded icon, which keeps the rows alike.
 */
function SuggestionCard({ answers, isStreaming, isLocked, onSelect }: SuggestionCardProps) {
  const s = useAiTalkStyles();
  const { sound } = useIconColors();
  return (
    <View style={s.hintAnswerCard}>
      <View style={s.hintAnswerHeader}>
        <View style={s.hintCheck}>
          <Icon name="check" size={12} color={ON_MAIN} />
        </View>
        <Label style={s.hintAnswerTitle}>推荐回答</Label>
      </View>
      <View {...keepFocus} style={s.hintAnswerList}>
        {answers.map(({ text, translation, audioUrl }) => (
          <View key={text} style={s.hintAnswerPill}>
            <Press
              label={text}
              styles={s.hintAnswerContent}
              disabled={isLocked}
              hitSlop={6}
              onPress={() => onSelect(text)}
            >
              <StreamingText value={text} isStreaming={isStreaming} style={s.hintAnswerText} />
              {Boolean(translation) && (
                <StreamingText value={translation} isStreaming={isStreaming} style={s.hintAnswerTranslation} />
              )}
            </Press>
            {audioUrl ? <AssistantAudioButton audioUrl={audioUrl} /> : <SilentAudio color={sound} />}
          </View>
        ))}
      </View>
    </View>
  );
}
