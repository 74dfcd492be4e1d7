/*
 * Draws the mark of a talk: the picture for the session's role, with a dot that tells whether the
 * talk is still active. Without a session there is an icon and no dot.
 */
import { Image, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import type { TalkSession } from './aiTalkApi';
import { getRoleAvatar } from './coachPictures';
import { useIconColors } from './styles/colors';
import { useAiTalkStyles } from './theme';

/** The coach's picture, or a plain icon while there is no conversation. */
export function HeaderMark({ session }: { session: TalkSession | null }) {
  const s = useAiTalkStyles();
  const { accent } = useIconColors();
  const picture = session && getRoleAvatar(session.role);
  // Only the status "active" gives the plain dot. A session may lack its status, and then looks
  // ended too.
  return (
    <View>
      <View style={[s.aiMark, picture ? s.conversationAvatar : null]}>
        {picture ? (
          <Image source={picture} style={s.conversationAvatarImage} resizeMode="contain" />
        ) : (
          <Icon name="waveform" size={22} color={accent} />
        )}
      </View>
      {session && <View style={[s.conversationPresence, session.status !== 'active' && s.conversationPresenceEnded]} />}
    </View>
  );
}
