/*
 * Draws the pictures of the two speakers, with the first character of a name in place of a missing
 * one. The coach's picture is looked up by `getRoleAvatar`; the learner's is loaded from an
 * address, so it can also fail and fall back later.
 */
import { useState } from 'react';
import { Image, View } from 'react-native';
import { Label } from '@/app/components/Label';
import type { User } from '@/data/learner/learner';
import type { Coach } from '../aiTalkApi';
import { getRoleAvatar } from '../coachPictures';
import { useAiTalkStyles } from '../theme';

export function CoachAvatar({ coach }: { coach?: Coach | null }) {
  const s = useAiTalkStyles();
  const picture = getRoleAvatar(coach);
  return (
    <View accessible role="img" aria-label={coach?.name ?? 'AI 助教'} style={s.talkAvatar}>
      {picture ? (
        <Image source={picture} style={s.talkAvatarImage} resizeMode="contain" />
      ) : (
        <Label style={s.talkAvatarText}>{coach?.name?.[0] ?? 'A'}</Label>
      )}
    </View>
  );
}

export function LearnerAvatar({ user }: { user: User | null }) {
  const s = useAiTalkStyles();
  const address = String(user?.avatar ?? '').trim();
  // Keeps the address that failed instead of a flag: when the user gets a new avatar, the two
  // differ and the new picture is tried without any reset.
  const [failedAddress, setFailedAddress] = useState('');
  return (
    <View accessible role="img" aria-label="我" style={[s.talkAvatar, s.userTalkAvatar]}>
      {address && address !== failedAddress ? (
        <Image
          source={{ uri: address }}
          onError={() => setFailedAddress(address)}
          style={[s.talkAvatarImage, s.userTalkAvatarImage]}
          resizeMode="cover"
        />
      ) : (
        <Label style={[s.talkAvatarText, s.userTalkAvatarText]}>{(user?.nickname || user?.username || '我')[0]}</Label>
      )}
    </View>
  );
}
