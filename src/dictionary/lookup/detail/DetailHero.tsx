/*
 * Draws the top of a word's detail: the heading with its speaker, a chip for each accent, the
 * first definitions and a picture. The heading is measured after layout and shrunk to fit, and the
 * word is announced to screen readers along with its definitions. The buttons only pass an address
 * to `onPlayAudio`; the player belongs to the caller.
 */
import { useEffect, useState } from 'react';
import { Pressable, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useSettingsStore } from '@/app/settings/useSettingsStore';
import { announce } from '@/platform/announce';
import { Picture } from '@/platform/picture';
import { pronunciationAccent } from '../../addresses';
import { headingSizeFor } from '../../headingSize';
import { LineIcon } from '../../LineIcon';
import type { LookupWordDetail } from '../lookupDetail';
import type { WordLookupStyles } from '../styles';

type Play = (address: string | null) => void;
type DetailHeroProps = { detail: LookupWordDetail; onPlayAudio: Play; styles: WordLookupStyles };

/**
 * Applies to the rows and to the announcement alike, so that screen readers hear the same
 * definitions as are shown.
 */
const MOST_DEFINITIONS = 4;

/** Width of the speaker button, with the gap before it. */
const BESIDE_TITLE = 44 + 14;

export function DetailHero({ detail, onPlayAudio, styles }: DetailHeroProps) {
  const { word, phonetic, phonetics, audioUrls, definitions, imageUrl } = detail;
  // The speaker beside the heading follows the accent from the settings, while the chips below
  // have fixed accents.
  const accent = useSettingsStore((settings) => pronunciationAccent(settings.pronunciation));
  // Until the row has been laid out, the infinite width makes `headingSizeFor` return the full
  // size of the style.
  const [width, setWidth] = useState(Infinity);
  // A row of 358 points leaves 300 for the text. The longest piece between blanks or hyphens has
  // to fit there, so "ice-cream" is sized by "cream" and may still break at the hyphen.
  const fontSize = headingSizeFor(word, styles.detailWordTitle.fontSize, width - BESIDE_TITLE);
  // A string is compared by its content, so a new `detail` object with the same text isn't
  // announced again.
  const told = [word, ...definitions.slice(0, MOST_DEFINITIONS).map(({ text }) => text)].join('，');
  useEffect(() => announce(told), [told]); // for screen readers, since the search field that had the focus is gone
  // The key gives a new address a fresh `HeroPicture`; otherwise the failure of one word's picture
  // would also hide the next one. The element is built once here and placed before the text in the
  // narrow layout, after it in the wide one.
  const picture = imageUrl ? <HeroPicture key={imageUrl} address={imageUrl} styles={styles} /> : null;
  return (
    <View style={styles.detailHeroCard}>
      {styles.isNarrowDetail ? picture : null}
      <View style={styles.detailHeroInfo}>
        <View style={styles.wordTitleRow} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
          <Label role="heading" style={[styles.detailWordTitle, { fontSize }]}>
            {word}
          </Label>
          <Pressable
            role="button"
            aria-label="播放发音"
            onPress={() => onPlayAudio(audioUrls[accent])}
            style={styles.soundCircle}
          >
            <LineIcon name="volume-2" size={22} color={styles.colors.brandText} strokeWidth={1.3} />
          </Pressable>
        </View>
        <View style={styles.pronunciationRow}>
          <PronunciationChip
            label="英"
            phonetic={phonetics.british || phonetic}
            audioUrl={audioUrls.british}
            onPlayAudio={onPlayAudio}
            styles={styles}
          />
          <PronunciationChip
            label="美"
            phonetic={phonetics.american || phonetic}
            audioUrl={audioUrls.american}
            onPlayAudio={onPlayAudio}
            styles={styles}
          />
        </View>
        <View style={styles.definitionRows}>
          {definitions.slice(0, MOST_DEFINITIONS).map(({ pos, text }) => (
            <View key={pos + text} style={styles.definitionRow}>
              {pos ? (
                <Label numberOfLines={1} style={styles.definitionPos}>
                  {pos}
                </Label>
              ) : null}
              <Label style={styles.definitionDetail}>{text}</Label>
            </View>
          ))}
        </View>
      </View>
      {styles.isNarrowDetail ? null : picture}
    </View>
  );
}

/**
 * When loading fails, the frame disappears together with the picture, so no empty box is left. It
 * isn't tried again until the component is mounted anew.
 */
function HeroPicture({ address, styles }: { address: string; styles: WordLookupStyles }) {
  const [hasFailed, setHasFailed] = useState(false);
  return hasFailed ? null : (
    <View style={styles.detailImageFrame}>
      <Picture source={{ uri: address }} fit="cover" onError={() => setHasFailed(true)} />
    </View>
  );
}

type PronunciationChipProps = {
  label: string;
  phonetic: string;
  audioUrl: string | null;
  onPlayAudio: Play;
  styles: WordLookupStyles;
};

/**
 * Needs a transcription or a recording, and without both draws nothing. With only a recording it
 * shows "/ - /" as a placeholder; with only a transcription it is still drawn, and a press passes
 * null to `onPlayAudio`, which has to accept that.
 */
function PronunciationChip({ label, phonetic, audioUrl, onPlayAudio, styles }: PronunciationChipProps) {
  if (!phonetic && !audioUrl) return null;
  return (
    <Pressable
      role="button"
      aria-label={`播放${label}音`}
      onPress={() => onPlayAudio(audioUrl)}
      style={styles.pronunciationChip}
    >
      <Label style={styles.pronunciationChipLabel}>{label}</Label>
      <Label numberOfLines={1} style={styles.pronunciationChipPhonetic}>
        {phonetic || '/ - /'}
      </Label>
      <LineIcon name="volume-2" size={16} color={styles.colors.pronunciationIcon} strokeWidth={1.3} />
    </Pressable>
  );
}
