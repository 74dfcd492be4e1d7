import { useIsFocused } from '@react-navigation/native';
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { ScrollView, StyleSheet, View, type ViewStyle } from 'react-native';
import { Label } from '@/app/components/Label';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import type { RouteProps } from '@/app/navigation';
import { useIsMobile, useWindow } from '@/app/screen/useWindow';
import { staysInView } from '@/platform/staysInView';
import { FILM } from '../colors';
import { useKnowledgeLook } from '../knowledgeLook';
import { HandbookTabs } from './HandbookTabs';
import {
  AMERICAN_PRONUNCIATION_SECTIONS,
  BRITISH_PRONUNCIATION_SECTIONS,
  PHONICS_GROUPS,
  type PhonicsEntry,
  type PronunciationEntry,
} from './handbookEntries';
import { InlineVideo } from './InlineVideo';
import { PhonicsCards } from './PhonicsCards';
import { SoundCards } from './SoundCards';
import { AMERICAN_VIDEO_BASE_URL, BRITISH_VIDEO_BASE_URL, PHONICS_VIDEO_BASE_URL } from './videoTables';

const accents = {
  british: { sections: BRITISH_PRONUNCIATION_SECTIONS, base: BRITISH_VIDEO_BASE_URL },
  american: { sections: AMERICAN_PRONUNCIATION_SECTIONS, base: AMERICAN_VIDEO_BASE_URL },
};

const WIDEST_STAGE = 900;
/** The film's greatest share of the window's height, to leave room for the cards with sounds below it. */
const HIGHEST_STAGE = 0.45;
/** In a lower window (px), such as a phone held sideways, the film scrolls away: beside it no card would fit. */
const LEAST_HEIGHT_WITH_FILM = 480;

/** An unknown `section` in the address opens American pronunciation. */
export function BasicHandbookScreen({ route }: RouteProps<'KnowledgeHandbook'>) {
  const section = route.params?.section || 'phonics';
  // Kept here, so that the chosen phonics card survives a visit to another section.
  const [tab, setTab] = useState(0);
  const [letters, setLetters] = useState(PHONICS_GROUPS[0]?.entries[0]);
  if (section !== 'phonics')
    return <Pronunciation key={section} accent={section === 'british' ? 'british' : 'american'} />;
  return <Phonics tab={tab} onTab={setTab} selected={letters} onSelect={setLetters} />;
}

type PhonicsProps = {
  tab: number;
  onTab: (tab: number) => void;
  selected: PhonicsEntry | undefined;
  onSelect: (entry: PhonicsEntry) => void;
};

function Phonics({ tab, onTab, selected, onSelect }: PhonicsProps) {
  const { title = '', entries = [] } = PHONICS_GROUPS[tab] ?? {};
  return (
    <HandbookPage
      pattern={selected?.letters ?? ''}
      address={PHONICS_VIDEO_BASE_URL + (selected?.name ?? '')}
      hint="观看口型与字母发音，点击下方卡片切换练习"
    >
      <HandbookTabs labels={PHONICS_GROUPS.map((group) => group.title)} selected={tab} onSelect={onTab} />
      <PhonicsCards title={title} entries={entries} selected={selected} onSelect={onSelect} />
    </HandbookPage>
  );
}

function Pronunciation({ accent }: { accent: keyof typeof accents }) {
  const { sections, base } = accents[accent];
  const [tab, setTab] = useState(0);
  const [selected, setSelected] = useState<PronunciationEntry | undefined>(sections[0]?.groups[0]?.entries[0]);
  const section = sections[tab];
  return (
    <HandbookPage
      pattern={`/${selected?.phonetic ?? ''}/`}
      address={base + (selected?.name ?? '')}
      hint="点击下方音标卡片，切换口型与发音示范"
    >
      <HandbookTabs labels={sections.map(({ title }) => title)} selected={tab} onSelect={setTab} />
      {section ? <SoundCards section={section} selected={selected} onSelect={setSelected} /> : null}
    </HandbookPage>
  );
}

type HandbookPageProps = { pattern: string; address: string; hint: string; children: React.ReactNode };

function HandbookPage({ pattern, address, hint, children }: HandbookPageProps) {
  const isMobile = useIsMobile();
  const isFocused = useIsFocused();
  const { height } = useWindow();
  const stageWidth = Math.min(WIDEST_STAGE, Math.round((height * HIGHEST_STAGE * 16) / 9));
  const { bottom } = useResolvedSafeAreaInsets({ minimumBottomInset: 12 });
  const { card, title, soft, accentInk, handbookStage } = useKnowledgeLook();
  const keepsFilm = height >= LEAST_HEIGHT_WITH_FILM;
  const [filmHeight, setFilmHeight] = useState(0);
  return (
    <ScrollView
      // Without this, Shift+Tab leads to cards under the film.
      style={{ scrollPaddingTop: keepsFilm ? filmHeight : 0 } as ViewStyle}
      showsVerticalScrollIndicator={false}
      // A change of these indices would start the film anew. So in a low window, Android's film scrolls away, but comes
      // back with the first move upwards. Browsers get a style instead.
      stickyHeaderIndices={staysInView ? [] : [0]}
      stickyHeaderHiddenOnScroll={!keepsFilm}
      contentContainerStyle={[styles.page, isMobile ? styles.narrow : styles.wide, { paddingBottom: bottom + 28 }]}
    >
      <View
        style={[keepsFilm && staysInView, styles.top]}
        onLayout={({ nativeEvent }) => setFilmHeight(nativeEvent.layout.height)}
      >
        <LinearGradient colors={handbookStage} style={[card, styles.panel, styles.film]}>
          <View style={styles.practised}>
            <Label style={[styles.small, { color: accentInk }]}>正在练习</Label>
            <Label role="heading" aria-level={1} style={[title, isMobile ? styles.pattern : styles.widePattern]}>
              {pattern}
            </Label>
          </View>
          <View style={[styles.stage, { width: stageWidth }]}>
            <View style={styles.ground} />
            {isFocused ? <InlineVideo uri={address} /> : null}
          </View>
        </LinearGradient>
      </View>
      <View style={[card, styles.panel]}>
        <Label style={[styles.hint, soft]}>{hint}</Label>
        {children}
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { width: '100%', maxWidth: 1080, alignSelf: 'center', gap: 14 },
  narrow: { padding: 12 },
  wide: { padding: 24 },
  panel: { padding: 14, gap: 10, overflow: 'hidden' },
  top: { top: 0, zIndex: 1 },
  // In a wide window, the film stands beside its title, which leaves more height to the cards.
  film: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  practised: { flexGrow: 1, flexBasis: 160, flexDirection: 'row', alignItems: 'baseline', gap: 10 },
  small: { fontSize: 13, lineHeight: 18, fontWeight: '600' },
  pattern: { fontSize: 24, lineHeight: 32 },
  widePattern: { fontSize: 30, lineHeight: 40 },
  stage: { maxWidth: '100%', borderRadius: 14, overflow: 'hidden' },
  // The films' own background, so that the box doesn't flash when a film starts. It has the ratio, since Android would
  // compute the stage's height before `maxWidth` narrows it.
  ground: { aspectRatio: 16 / 9, backgroundColor: FILM.ground },
  hint: { fontSize: 13, lineHeight: 20, textAlign: 'center' },
});
