/*
 * Lets the learner answer by voice or by keyboard, one bar at a time. The text itself belongs to
 * the parent and comes in as value; this component keeps only the chosen mode and the text set
 * aside during voice mode. Both bars get the same props, and their switch buttons move the text
 * between the parent and that store. An ended session replaces both bars with a notice.
 */
import { useEffect, useRef, useState } from 'react';
import { TextInput, type TextInputInstance, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useWindow } from '@/app/screen/useWindow';
import { ON_MAIN } from '@/app/theme/roles';
import { LONGEST_SPOKEN_SECONDS, LONGEST_TALK_SENTENCE } from '@/app/values/talkLimits';
import { hardwareKeys } from '@/platform/hardwareKeys';
import { keepFocus } from '@/platform/keepFocus';
import { Press } from '../Press';
import { RECORDING, RESTING, useIconColors } from '../styles/colors';
import { useAiTalkStyles } from '../theme';

type ChatComposerProps = {
  /**
   * Any non-empty value shows the text bar, even in voice mode, so a suggested answer put here by
   * the parent becomes visible and editable.
   */
  value: string;
  onChangeText(text: string): void;
  onSend(): unknown;
  /** Starts a recording, or ends and sends it. */
  onVoicePress(): unknown;
  isRecording?: boolean;
  recordingSeconds?: number;
  /**
   * Blocks the microphone, including its stop button, as well as sending and both mode switches.
   * Typing stays possible.
   */
  disabled: boolean;
  isSessionEnded?: boolean;
  /** Whether the learner is in distress: the placeholder then allows Chinese, too. */
  isCaring?: boolean;
};

export default function ChatComposer({ isSessionEnded = false, ...props }: ChatComposerProps) {
  const s = useAiTalkStyles();
  // A recording doesn't change the mode: somebody who was in text mode gets the text bar back
  // afterwards.
  const [mode, setMode] = useState<'voice' | 'text'>('voice');
  /** Typed text, kept while the microphone replaces the text field. */
  const [keptText, setKeptText] = useState('');
  // Setting state while rendering makes React render again at once. The check for keptText ends
  // that after one round, since the text is empty by then.
  if (props.isRecording && keptText) setKeptText(''); // the recording takes the place of the typed text
  if (isSessionEnded) {
    return (
      <View style={s.composerEnded} accessible accessibilityState={{ disabled: true }} aria-disabled>
        <Label style={s.composerEndedText}>会话已结束</Label>
      </View>
    );
  }
  // While recording, the microphone's bar stays, since it has the stop button.
  return props.isRecording || (mode === 'voice' && !props.value) ? (
    <VoiceBar
      {...props}
      onSwitch={() => {
        // Typing “Hi”, switching to voice and back gives “Hi” again. With a recording in between,
        // keptText is empty, and so is the field.
        props.onChangeText(keptText);
        setMode('text');
      }}
    />
  ) : (
    <TextBar
      {...props}
      hasFocus={mode === 'text'}
      onSwitch={() => {
        // The text is set aside before the parent's value is emptied. Emptying it is necessary:
        // with a value left, the text bar would stay in spite of the voice mode.
        setKeptText(props.value);
        props.onChangeText('');
        setMode('voice');
      }}
      onFocus={() => setMode('text')}
    />
  );
}

/** The second placeholder is for phones that would cut off the first. */
const HINTS = ['输入一句英文，开始练习…', '输入一句英文…'];
/**
 * Same order as in HINTS, long before short, because one index chooses from either list.
 */
const CARING_HINTS = ['中文也可以，想说什么都行', '也可以说中文'];

type BarProps = Omit<ChatComposerProps, 'isSessionEnded'> & { onSwitch(): void };

/**
 * One button both starts and ends the recording; isRecording decides its label, icon and colour.
 * The switch to text is blocked meanwhile, so the stop button can't be swapped away.
 */
function VoiceBar({ onVoicePress, isRecording = false, recordingSeconds = 0, disabled, onSwitch }: BarProps) {
  const s = useAiTalkStyles();
  const { muted, strong } = useIconColors();
  return (
    <View style={[s.composer, s.composerVoice, isRecording && s.composerRecording]}>
      <Press
        label={
          isRecording ? `完成录音并发送，已录制 ${recordingSeconds} 秒，最多 ${LONGEST_SPOKEN_SECONDS} 秒` : '开始录音'
        }
        styles={[s.voiceSpeakButton, isRecording && s.voiceSpeakButtonRecording, disabled && s.voiceButtonDisabled]}
        disabled={disabled}
        onPress={onVoicePress}
      >
        <Icon name={isRecording ? 'stop' : 'microphone'} size={22} color={isRecording ? RECORDING : strong} />
        <Label style={[s.voiceSpeakText, isRecording && s.voiceSpeakTextRecording]}>
          {isRecording ? `点击完成 · ${recordingSeconds}/${LONGEST_SPOKEN_SECONDS}` : '点击说话'}
        </Label>
      </Press>
      <Press
        label="切换到文字输入"
        styles={[s.composerModeButton, (disabled || isRecording) && s.voiceButtonDisabled]}
        disabled={disabled || isRecording}
        onPress={onSwitch}
      >
        <Icon name="message-text-outline" size={22} color={muted} />
      </Press>
    </View>
  );
}

function TextBar({
  value,
  onChangeText,
  onSend,
  isRecording = false,
  disabled,
  isCaring,
  hasFocus,
  onSwitch,
  onFocus,
}: BarProps & { /** Whether the field gets the focus when it appears. */ hasFocus: boolean; onFocus(): void }) {
  const s = useAiTalkStyles();
  const { muted, idleSend } = useIconColors();
  // Only for the look of the frame. It is separate from the mode, which stays “text” when the
  // field loses the focus.
  const [isFocused, setIsFocused] = useState(false);
  // A window of 390 or wider gets the first placeholder, one of 389 the second.
  const hasRoom = useWindow().width >= 390;
  const field = useRef<TextInputInstance>(null);
  // After a click on a suggested answer, Enter sends it. On a phone, the focus would open the keyboard.
  useEffect(() => {
    // Runs after each change of value, typed or not. An empty value never takes the focus, so
    // clearing the field leaves it where it is.
    if (value && hardwareKeys.hasKeyboard()) field.current?.focus();
  }, [value]);
  // Spaces alone don't count as text: “  ” trims to nothing and leaves the send button disabled.
  const hasText = value.trim() !== '';
  // Guards the send button only. The keyboard's send key calls onSend directly, so onSend has to
  // cope with being called in these states, too.
  const cantSend = disabled || isRecording || !hasText;
  return (
    <View style={[s.composer, s.composerText]}>
      <View style={[s.inputShell, isFocused && s.inputShellFocused]}>
        <Press
          label="切换到语音输入"
          styles={[s.inputVoiceToggle, disabled && s.voiceButtonDisabled]}
          disabled={disabled || isRecording}
          onPress={onSwitch}
        >
          <Icon name="microphone-outline" size={22} color={muted} />
        </Press>
        <TextInput
          ref={field}
          accessibilityLabel="输入英文"
          autoFocus={hasFocus}
          value={value}
          onChangeText={onChangeText} // works while the coach is replying, too: the text can be sent after that
          placeholder={(isCaring ? CARING_HINTS : HINTS)[hasRoom ? 0 : 1]}
          placeholderTextColor={RESTING}
          allowFontScaling={false}
          autoCapitalize="sentences"
          autoCorrect={false}
          spellCheck={false}
          maxLength={LONGEST_TALK_SENTENCE}
          returnKeyType="send"
          blurOnSubmit={false}
          onSubmitEditing={() => void onSend()}
          onFocus={() => {
            // Makes text mode explicit once the field is used. A suggestion may have opened this
            // bar in voice mode; without this, deleting its last letter would replace the field
            // with the microphone while the learner is typing.
            onFocus();
            setIsFocused(true);
          }}
          onBlur={() => setIsFocused(false)}
          style={[s.input, hasText && s.inputWithValue]}
        />
        <View {...keepFocus}>
          <Press
            label="发送消息"
            styles={[s.sendIconButton, cantSend && s.sendIconButtonDisabled]}
            hovered={s.sendIconButtonHovered}
            disabled={cantSend}
            hitSlop={6}
            onPress={onSend}
          >
            <Icon name="send" size={18} color={cantSend ? idleSend : ON_MAIN} style={s.sendIcon} />
          </Press>
        </View>
      </View>
    </View>
  );
}
