/*
 * Draws the bar above a conversation: who it is with, whether it still runs, and the buttons for
 * focus mode and for ending it. What it shows follows from `talk`: without a session there is a
 * loading text and no buttons, and `isActive` then tells a running conversation from an ended one.
 * The button that ends or begins a conversation is exported, with a bare form that shows just its
 * icon.
 */
import { View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useWindow } from '@/app/screen/useWindow';
import { HeaderMark } from '../HeaderMark';
import { Press } from '../Press';
import { RESTING } from '../styles/colors';
import { useAiTalkStyles } from '../theme';
import type { Talk } from './useTalk';

type TalkHeaderProps = {
  talk: Talk;
  /**
   * The header doesn't keep this state; it picks the toggle's icon and wording, and a tap goes to
   * the caller.
   */
  isFocusMode: boolean;
  /** Absent in narrow windows: they have no side panels that focus mode could hide. */
  onToggleFocus?(): void;
};

export function TalkHeader({ talk, isFocusMode, onToggleFocus }: TalkHeaderProps) {
  const s = useAiTalkStyles();
  const { session, isActive } = talk;
  // The empty object lets the defaults apply when there is no session or its role is missing.
  const { name = 'AI 助教', accentLabel = '英语', genderLabel = 'AI 助教' } = session?.role ?? {};
  // At a width of 400, for example, the state pill replaces the subtitle once the session is
  // there. Until then the subtitle stays, as it holds the loading text.
  const isNarrow = useWindow().width < 480;
  return (
    <View style={s.header}>
      <View style={s.headerBrand}>
        <HeaderMark session={session} />
        <View style={s.headerText}>
          <Label style={s.title} numberOfLines={1}>
            {!session ? 'AI 对话' : isActive ? `与 ${name} 对话中` : `与 ${name} 的对话`}
          </Label>
          <View style={s.headerMeta}>
            {!(isNarrow && session) && (
              <Label style={s.subtitle} numberOfLines={1}>
                {session ? `${accentLabel} · ${genderLabel}` : '加载会话中'}
              </Label>
            )}
            {session && (
              <View style={[s.conversationStatePill, !isActive && s.conversationStatePillEnded]}>
                <Label style={[s.conversationStateText, !isActive && s.conversationStateTextEnded]}>
                  {isActive ? '对话进行中' : '本次对话已结束'}
                </Label>
              </View>
            )}
          </View>
        </View>
      </View>
      {session && (
        <View style={s.headerActions}>
          {onToggleFocus && (
            <Press
              label={isFocusMode ? '退出专注模式' : '进入专注模式'}
              styles={s.focusModeButton}
              hovered={s.focusModeButtonHovered}
              onPress={onToggleFocus}
            >
              <Icon name={isFocusMode ? 'fullscreen-exit' : 'fullscreen'} size={17} color={RESTING} />
              <Label style={s.focusModeButtonText}>{isFocusMode ? '退出专注' : '专注模式'}</Label>
            </Press>
          )}
          <EndOrBegin talk={talk} />
        </View>
      )}
    </View>
  );
}

/** The button that ends the conversation, and then offers a new one. */
export function EndOrBegin({ talk, isBare = false }: { talk: Talk; isBare?: boolean }) {
  const s = useAiTalkStyles();
  const { isActive, isSending, isEnding } = talk;
  // A message on its way blocks the button as well, so a conversation can't be ended from here in
  // the middle of sending.
  const isLocked = isSending || isEnding;
  // The bare form has no visible title, so it must keep its icon at any width. In the other form
  // the title remains when the icon goes, and the button is never empty.
  const hasIcon = useWindow().width >= 360 || isBare; // else the title needs the room
  // `isActive` is asked first, so the ending text appears just while the conversation still counts
  // as active. The same label is given to `Press`, which names the bare button for screen readers.
  const label = !isActive ? '新建对话' : isEnding ? '正在结束…' : '结束会话';
  return (
    <Press
      label={label}
      styles={[isBare ? s.sessionToolbarAction : s.headerAction, isLocked && s.headerActionDisabled]}
      hovered={isBare ? undefined : s.headerActionHovered}
      disabled={isLocked}
      hitSlop={isBare ? 4 : 7}
      onPress={isActive ? talk.endConversation : talk.openLobby}
    >
      {hasIcon && <Icon name={isActive ? 'power' : 'plus'} size={isBare ? 20 : 16} color={RESTING} />}
      {!isBare && <Label style={s.headerActionText}>{label}</Label>}
    </Press>
  );
}
