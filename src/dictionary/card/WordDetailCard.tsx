/*
 * Shows everything known about a word, either in a dialog or as a panel within the page.
 * `WordDetailCard` picks the theme and the surroundings, `CardFrame` gives the dialog its size and
 * close button, and `CardContent` gets the record and draws header and sections. The sound player
 * lives in `CardContent`, so one player serves all sections and is stopped from there.
 */
import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { Spinner } from '@/app/components/Spinner';
import { whenPressed } from '@/app/components/whenPressed';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { useWordSound } from '../useWordSound';
import type { WordDetailRecord } from '../wordDocument';
import { BodySection } from './BodySection';
import { cardThemes, useWordDetailTheme, WordDetailTheme } from './cardTheme';
import { HeaderSection } from './HeaderSection';
import { SectionCard } from './cardElements';
import { useWordRecord } from './useWordRecord';

type WordDetailCardProps = {
  /** The word to look up, unless `wid` or `wordData` is given. */
  word?: string;
  wid?: number | string;
  wordData?: WordDetailRecord | null;
  /** True for a dialog over the page, false for a panel that fills its parent. */
  asModal?: boolean;
  visible?: boolean;
  onClose?: () => void;
};

/**
 * `asked` collects `word`, `wid` and `wordData` and is handed on untouched. `visible` and
 * `onClose` matter only for the dialog; a panel is open as long as it is mounted.
 */
export default function WordDetailCard({ asModal = true, visible = true, onClose, ...asked }: WordDetailCardProps) {
  const { dark } = useAppTheme();
  const theme = cardThemes[dark ? 'dark' : 'light'];
  const close = () => onClose?.();
  return (
    <WordDetailTheme value={theme}>
      {asModal ? (
        <DialogWindow visible={visible} title={asked.word || '单词详情'} onClose={close}>
          <CardFrame onClose={close}>
            <CardContent {...asked} isOpen={visible} hasScrollBar />
          </CardFrame>
        </DialogWindow>
      ) : (
        <CardContent {...asked} />
      )}
    </WordDetailTheme>
  );
}

const LARGEST_WIDTH = 768;
/**
 * Serves as the lower bound of the wanted height and as the fallback when no room can be computed.
 */
const LEAST_HEIGHT = 360;

/** The height is fixed, so that nothing jumps when the word is loaded. */
function CardFrame({ onClose, children }: { onClose: () => void; children: ReactNode }) {
  const { tokens } = useWordDetailTheme();
  const { height } = useWindow();
  const { top, bottom } = useResolvedSafeAreaInsets({ minimumTopInset: 12, minimumBottomInset: 12 });
  // The card takes 80% of the window, at least 360, but never more than `room`. With insets of 12
  // each, a height of 800 leaves 752 and the card gets 640; a height of 400 leaves 352, which wins
  // over the 360. If the window reports 0, `room` becomes 360 instead of 0, so the card doesn't
  // collapse.
  const room = Math.max(0, height - top - bottom - 24) || LEAST_HEIGHT;
  return (
    <DialogCard
      onVeilPress={onClose}
      veil={tokens.backdrop}
      sideMargin={16}
      style={[styles.card, { height: Math.min(room, Math.max(LEAST_HEIGHT, height * 0.8)) }]}
    >
      {children}
      <Pressable
        role="button"
        aria-label="关闭"
        hitSlop={6}
        onPress={onClose}
        style={whenPressed([styles.close, { backgroundColor: tokens.closeBg, borderColor: tokens.closeBorder }])}
      >
        <Icon name="close" size={22} color={tokens.closeIcon} />
      </Pressable>
    </DialogCard>
  );
}

type CardContentProps = Pick<WordDetailCardProps, 'word' | 'wid' | 'wordData'> & {
  /** False while the card fades out. */
  isOpen?: boolean;
  hasScrollBar?: boolean;
};

function CardContent({ isOpen = true, hasScrollBar = false, ...asked }: CardContentProps) {
  const { tokens } = useWordDetailTheme();
  // A record wins over the other two: the spinner shows only without one, and `failure` only when
  // nothing is loading either. The header doesn't wait and shows the asked word meanwhile.
  const { record, isLoading, failure } = useWordRecord(asked);
  const sound = useWordSound();
  // Reads the current `sound` without making it a dependency of the effect, where a change of it
  // would run the cleanup and stop the playback.
  const stopCardPlayback = useEffectEvent(() => sound.stop());
  // Only the cleanup does something: it stops the sound when another word is asked for, on
  // unmounting, and as soon as `isOpen` turns false, so nothing plays on while the card fades out.
  // `wordData` is compared by identity, so a caller that builds a new object on each render would
  // cut the sound off each time.
  useEffect(() => () => stopCardPlayback(), [isOpen, asked.word, asked.wid, asked.wordData]);
  return (
    <View style={[styles.page, { backgroundColor: tokens.bgPage }]}>
      <HeaderSection data={record ?? { word: asked.word ?? '', partsOfSpeech: [] }} />
      <ScrollView
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={hasScrollBar}
        contentContainerStyle={styles.sections}
      >
        {record ? (
          <BodySection data={record} audioState={sound} />
        ) : isLoading ? (
          <View style={styles.loading}>
            <Spinner size="large" color={tokens.textAccent} />
            <Label style={{ color: tokens.textMuted }}>加载中…</Label>
          </View>
        ) : (
          <SectionCard>
            <Label style={[styles.failure, { color: tokens.textMuted }]}>{failure}</Label>
          </SectionCard>
        )}
      </ScrollView>
    </View>
  );
}

/**
 * The close button lies over the header: `right` 24 plus `width` 36 make the 60 that the header
 * keeps free as right padding. Change them together.
 */
const styles = StyleSheet.create({
  card: { maxWidth: LARGEST_WIDTH, borderRadius: 16, boxShadow: '0 24px 60px rgba(0, 0, 0, 0.35)' },
  close: {
    position: 'absolute',
    top: 22,
    right: 24,
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 18,
  },
  page: { flex: 1 },
  sections: { gap: 12, padding: 16 },
  loading: { alignItems: 'center', gap: 12, paddingVertical: 64 },
  failure: { fontSize: 15, lineHeight: 24, textAlign: 'center', paddingVertical: 24 },
});
