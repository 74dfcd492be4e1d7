/*
 * Draws the inside of the popup for one tapped word. The word is cleaned for the lookup, its
 * document is loaded by a hook, and `popupTexts` merges the lesson's data with that document on
 * each render, so texts can change when it arrives. A spinner takes the place of the details until
 * there is a document or a failure. The speaker and the buttons at the foot need a usable
 * dictionary record, and the picture appears only once it has loaded.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { Spinner } from '@/app/components/Spinner';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { readableOn } from '@/app/theme/contrast';
import type { FavoriteCandidate } from '@/data/books/favoriteRules';
import { MONOSPACE } from '@/text/lessonStyles/base';
import { type resolveSentenceViewModalTheme, SENTENCE_VIEW_ACCENTS } from '@/text/colors';
import { pronunciationAccent } from '../addresses';
import { oneLineSizeFor } from '../headingSize';
import { LineIcon, type LineIconName } from '../LineIcon';
import { ToolbarButton } from '../ToolbarButton';
import { useWordSound } from '../useWordSound';
import { FavStarButton } from './FavStarButton';
import { Illustration } from './Illustration';
import {
  audioOf,
  illustrationOf,
  lookupWordOf,
  normalizeWordDetailForModal,
  popupTexts,
  type TappedWord,
} from './popupWord';
import { useLoadedPicture } from './useLoadedPicture';
import { NOT_FOUND, useTokenDocument } from './useTokenDocument';

type PopupContentProps = {
  tapped: TappedWord;
  theme: ReturnType<typeof resolveSentenceViewModalTheme>;
  /**
   * The card's full width (px), including its edges; the title's size is worked out from it.
   */
  width: number;
  /**
   * Receives the word that was looked up, which can differ from the title in its capitals.
   */
  onOpenDetail?: (word: string) => void;
  onOpenFavoriteSelector?: (item: FavoriteCandidate) => void;
};

/** Shows at once what the lesson knows of a word, and later the dictionary's details. */
export function PopupContent({ tapped, theme, width, ...open }: PopupContentProps) {
  const accent = useLearnSettings(({ bookSettings }) => pronunciationAccent(bookSettings.pronunciation));
  // Not the same as the title: "Monday," as a noun is looked up as "Monday", but its title is
  // "monday" until a document with that headword confirms the capital.
  const word = lookupWordOf(tapped);
  const { document, failure } = useTokenDocument(word);
  // Null while loading, and also for a document with neither a numeric id nor any word info.
  const record = normalizeWordDetailForModal(document);
  // The default replaces only undefined, which means that there is no record. A record whose
  // meanings are all shown already gives an empty string, and that stays empty.
  const { title, phonetic, meaning, details = failure ?? NOT_FOUND, badge, badgeLook } = popupTexts(tapped, record);
  // In a popup 384 px wide, 384 - 160 = 224 px are left for the title.
  const titleSize = oneLineSizeFor(title, TITLE_SIZE, width - BESIDE_TITLE);
  // Takes the raw document, because the record doesn't keep the list of senses that the picture's
  // number comes from.
  const picture = useLoadedPicture(record && illustrationOf(word, meaning, document));
  // Only undefined counts as loading. A document of null ends the spinner and shows the text for a
  // word that wasn't found.
  const isLoading = document === undefined && failure === undefined;

  return (
    <>
      {picture.loaded ? <Illustration address={picture.loaded} onError={picture.drop} /> : null}
      <View style={[styles.titleRow, !picture.loaded && styles.besideClose]}>
        <Label role="heading" numberOfLines={1} style={[styles.title, { fontSize: titleSize, color: theme.wordTitle }]}>
          {title}
        </Label>
        <SpeakerButton address={audioOf(title, record, accent)} />
      </View>
      {phonetic ? <Label style={[styles.phonetic, { color: theme.phonetic }]}>{phonetic}</Label> : null}
      {badge || meaning ? (
        <View style={styles.meaningRow}>
          {badge ? (
            <Label
              style={[
                styles.badge,
                { color: readableOn(theme.badgeGround, badgeLook.color), backgroundColor: badgeLook.bgLight },
              ]}
            >
              {badge}
            </Label>
          ) : null}
          <Label numberOfLines={2} style={[styles.meaning, { color: theme.translation }]}>
            {badge ? meaning.replace(/^[a-z]+\.\s*/i, '') : meaning}
          </Label>
        </View>
      ) : null}
      <View style={[styles.divider, { backgroundColor: theme.divider }]} />
      {isLoading ? (
        <View style={styles.loading}>
          <Spinner size="large" color={SENTENCE_VIEW_ACCENTS.volumeIcon} />
          <Label style={{ color: theme.details }}>加载中...</Label>
        </View>
      ) : (
        <View style={styles.foot}>
          <Label style={[styles.details, { color: theme.details }]}>{details}</Label>
          {record ? (
            <View style={styles.actions}>
              <FavStarButton word={title} meaning={meaning} onOpenSelector={open.onOpenFavoriteSelector} />
              <ToolbarButton
                label="查看详情"
                icon="info"
                iconComponent={LineIcon}
                iconColor={theme.infoIcon}
                onPress={() => open.onOpenDetail?.(word)}
                style={[styles.square, { backgroundColor: theme.infoBg, borderColor: theme.infoBorder }]}
              />
            </View>
          ) : null}
        </View>
      )}
    </>
  );
}

/**
 * Declared below the component that uses it, which works because the component first runs after
 * the whole module has been evaluated.
 */
const TITLE_SIZE = 36;
/** Width (px) that the speaker, the close button and the popup's edges take from the title. */
const BESIDE_TITLE = 48 + 12 + 40 + 60;

/**
 * Shown in this order and then from the start again. `satisfies` makes a misspelt icon name a type
 * error and still keeps the exact names.
 */
const VOLUMES = ['volume', 'volume-1', 'volume-2'] as const satisfies LineIconName[];
/**
 * One round of the three icons takes 3 × 250 = 750 ms.
 */
const STEP_MS = 250;

/** The speaker icon, animated while the word is read aloud. */
function RunningWaves() {
  const [step, setStep] = useState(0);
  useEffect(() => {
    // The update works from the previous step, so one interval can run on without being restarted
    // at each step. The remainder keeps the step between 0 and 2: after 2 comes (2 + 1) % 3 = 0.
    const waves = setInterval(() => setStep((shown) => (shown + 1) % VOLUMES.length), STEP_MS);
    // The waves are unmounted as soon as the sound ends, and without this the interval would go
    // on.
    return () => clearInterval(waves);
  }, []);
  return <LineIcon name={VOLUMES[step]!} size={22} color={SENTENCE_VIEW_ACCENTS.volumeIcon} />;
}

/**
 * Has no address until the dictionary record is there, and then draws nothing. The hooks must stay
 * above that early return, since React needs the same hooks in each render.
 */
function SpeakerButton({ address }: { address: string | null }) {
  const { playing, play, prepare } = useWordSound();
  useEffect(() => {
    // Hands over the recording as soon as its address is known, before the speaker is pressed.
    if (address) prepare([address]);
  }, [address, prepare]);
  if (!address) return null;
  return (
    <ToolbarButton
      label={playing ? '停止播放' : '播放发音'}
      icon="volume-2"
      iconComponent={LineIcon}
      iconSize={22}
      iconColor={SENTENCE_VIEW_ACCENTS.volumeIcon}
      isActive={playing !== null}
      onPress={() => void play('word', { spans: [{ address }] })}
      style={[styles.square, styles.speaker]}
      activeStyle={styles.speaking}
    >
      {playing ? <RunningWaves /> : null}
    </ToolbarButton>
  );
}

/**
 * `besideClose` is used only without a picture, when the title is the top row and would run under
 * the close button. That button reaches 16 + 36 = 52 px in from the card's right side, 28 px more
 * than the content's padding of 24, so 40 px leave a gap of 12.
 */
const styles = StyleSheet.create({
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48 },
  besideClose: { paddingRight: 40 },
  title: { flexShrink: 1, lineHeight: 52, fontWeight: '800' },
  phonetic: { marginTop: 4, fontFamily: MONOSPACE, fontSize: 18, lineHeight: 26, fontStyle: 'italic' },
  meaningRow: { flexDirection: 'row', alignItems: 'center', gap: 10, marginTop: 14 },
  badge: {
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 6,
    fontSize: 12,
    lineHeight: 18,
    fontWeight: '700',
    overflow: 'hidden',
  },
  meaning: { flex: 1, fontSize: 20, lineHeight: 28, fontWeight: '600' },
  divider: { height: 1, marginVertical: 18 },
  loading: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 12, paddingVertical: 24 },
  foot: { flexGrow: 1, justifyContent: 'space-between', gap: 16 },
  details: { fontSize: 13, lineHeight: 21 },
  actions: { flexDirection: 'row', justifyContent: 'flex-end', gap: 12 },
  square: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 14,
  },
  speaker: { backgroundColor: SENTENCE_VIEW_ACCENTS.volumeBg, borderColor: SENTENCE_VIEW_ACCENTS.volumeBorder },
  speaking: { backgroundColor: SENTENCE_VIEW_ACCENTS.volumeBgHover },
});
