/*
 * Shows one film in the box around it, and lays a cover over it that fits its phase. Reports from
 * Film, a loading timer and the cover's buttons all go as steps to the stepFilm reducer, whose
 * state decides which cover is drawn and which reloadKey and replays reach Film.
 */
import { useEffect, useMemo, useReducer } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { Spinner } from '@/app/components/Spinner';
import { whenPressed } from '@/app/components/whenPressed';
import { ON_MAIN } from '@/app/theme/roles';
import { Film } from '@/platform/film';
import { FILM } from '../colors';
import { newFilm, stepFilm, VIDEO_LOAD_TIMEOUT_MS } from './filmState';

/**
 * The key gives each address a Player of its own, so a failure, phase or running timer of the last
 * film can't carry over to the next.
 */
export function InlineVideo({ uri }: { uri: string }) {
  return <Player key={uri} uri={uri} />;
}

function Player({ uri }: { uri: string }) {
  const [{ phase, reloadKey, replays }, step] = useReducer(stepFilm, newFilm);

  // Made once per Player, so that Film gets the same functions at each render. The empty list is
  // right because React keeps `step` the same.
  const reports = useMemo(
    () => ({
      onPlaying: () => step('playing'),
      onEnded: () => step('ended'),
      onFailed: () => step('failed'),
      onPaused: () => step('paused'),
    }),
    [],
  );

  // A film that leaves the loading phase in time clears its timer, so it can't be declared failed
  // later. reloadKey is listed, so that a new attempt gets the full time even if the phase has
  // stayed "loading".
  useEffect(() => {
    if (phase !== 'loading') return;
    const timer = setTimeout(() => step('failed'), VIDEO_LOAD_TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, [phase, reloadKey]);

  // Film stays mounted under every cover. A changed reloadKey replaces it with a new one, while
  // changed replays reach the same one as a property.
  return (
    <View style={StyleSheet.absoluteFill}>
      <Film key={reloadKey} address={uri} replays={replays} {...reports} />
      {phase === 'loading' ? (
        <View role="status" style={styles.cover}>
          <Spinner size="large" color={FILM.ink} />
          <Label style={[styles.text, styles.onGround]}>正在加载视频</Label>
        </View>
      ) : null}
      {phase === 'failed' ? (
        <View role="alert" style={styles.cover}>
          <Label style={[styles.text, styles.onGround]}>视频加载失败</Label>
          <PlayerButton icon="refresh" text="重新加载" name="重新加载视频" onPress={() => step('reload')} />
        </View>
      ) : null}
      {phase === 'ended' ? (
        <View style={[styles.cover, styles.passive]}>
          <PlayerButton icon="replay" text="重新播放" name="重新播放视频" onPress={() => step('replay')} />
        </View>
      ) : null}
      {phase === 'paused' || phase === 'blocked' ? (
        <View style={[styles.cover, styles.passive]}>
          <PlayerButton icon="play" text="播放" name="播放视频" onPress={() => step('replay')} />
        </View>
      ) : null}
    </View>
  );
}

type PlayerButtonProps = { icon: 'refresh' | 'replay' | 'play'; text: string; name: string; onPress: () => void };

/**
 * The spoken name contains the visible text and adds what it applies to, such as "播放视频" for "播放".
 */
function PlayerButton({ icon, text, name, onPress }: PlayerButtonProps) {
  return (
    <Pressable role="button" aria-label={name} onPress={onPress} style={whenPressed(styles.button)}>
      <Icon name={icon} size={20} color={ON_MAIN} />
      <Label style={styles.text}>{text}</Label>
    </Pressable>
  );
}

/**
 * "passive" lets touches beside the button through to the film. The covers for loading and failure
 * lack it and catch them.
 */
const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', gap: 12 },
  passive: { pointerEvents: 'box-none' },
  text: { color: ON_MAIN, fontSize: 15, lineHeight: 22, fontWeight: '600' },
  onGround: { color: FILM.ink },
  button: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 18,
    borderRadius: 22,
    backgroundColor: FILM.button,
  },
});
