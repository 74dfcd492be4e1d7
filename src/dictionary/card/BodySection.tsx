/*
 * Turns a word's record into the titled sections of its card. `SECTIONS` sets their order and says
 * for each when it has content and which component draws it; `BodySection` filters that table and
 * wraps what is left in cards. The sections share one `audioState`: a speaker starts a recording
 * under an id, and the same id, read back from `playing`, marks the speaker that is active.
 * Syllables and phonics also read from it which pieces to light up.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { ON_MAIN } from '@/app/theme/roles';
import { type Accent, buildFixedPhraseAudioUrl, buildTransformAudioUrl } from '../addresses';
import type { LineIconName } from '../LineIcon';
import type { WordSound } from '../useWordSound';
import type { WordDetailRecord } from '../wordDocument';
import { ACCENT_SCHEMES, useWordDetailTheme } from './cardTheme';
import {
  HighlightedSentence,
  PhonicsBlock,
  Pill,
  SectionCard,
  SectionHeader,
  Speaker,
  SyllableChip,
  TranslationLine,
} from './cardElements';
import { phonicsPlan, syllableKey, syllableLights } from './readAloud';

type SectionProps = { data: WordDetailRecord; audioState: WordSound };

/**
 * One row of the table below. `isFilled` sees the same record as `Content`, so a component can
 * count on the content tested there, but has to handle its other fields being empty.
 */
type Section = {
  icon: LineIconName;
  title: string;
  /** Sections without content are left out. */
  isFilled: (data: WordDetailRecord) => boolean;
  Content: (props: SectionProps) => ReactNode;
};

/**
 * The names are used as keys into the phonetics, syllables, recordings and color tokens, so they
 * must stay equal to the keys there. The second item is the label on screen.
 */
const ACCENTS = [
  ['american', '美'],
  ['british', '英'],
] as const satisfies [Accent, string][];

/**
 * True if at least one value has content. Arrays are judged by length because an empty array is
 * truthy: `some([], '')` is false, `some([], ['cats'])` is true.
 */
const some = (...values: unknown[]) => values.some((value) => (Array.isArray(value) ? value.length > 0 : value));

/**
 * The order here is the order on the card. The components are named before their definitions,
 * which works because function declarations are hoisted; as `const` arrow functions they would
 * throw when this array is built.
 */
const SECTIONS: readonly Section[] = [
  {
    icon: 'pronunciation',
    title: '发音',
    isFilled: ({ phonetics }) => some(phonetics.american, phonetics.british),
    Content: Pronunciations,
  },
  {
    icon: 'translation',
    title: '翻译',
    // The detailed level alone decides about the section; the simple and common ones are shown
    // only along with it.
    isFilled: ({ translations }) => some(translations.detailed),
    Content: Translations,
  },
  {
    icon: 'syllable',
    title: '音节拆分',
    isFilled: ({ syllables }) => some(syllables?.american, syllables?.british),
    Content: Syllables,
  },
  { icon: 'phonics', title: '自然拼读', isFilled: ({ phonics }) => some(phonics), Content: Phonics },
  { icon: 'affix', title: '词缀', isFilled: ({ affixes }) => some(affixes), Content: Affixes },
  {
    icon: 'forms',
    title: '变形',
    // One filled list is enough, so `Forms` has to cope with the other two being empty.
    isFilled: ({ forms }) => some(forms.nouns, forms.synonyms, forms.antonyms),
    Content: Forms,
  },
  {
    icon: 'collocation',
    title: '固定搭配',
    isFilled: ({ collocations }) => some(collocations),
    Content: Collocations,
  },
  { icon: 'example', title: '例句', isFilled: ({ exampleSentences }) => some(exampleSentences), Content: Examples },
  {
    icon: 'practical',
    title: '实用口语',
    isFilled: ({ practicalSentences }) => some(practicalSentences),
    Content: SpokenUsage,
  },
  {
    icon: 'etymology',
    title: '词源',
    isFilled: ({ etymology }) => some(etymology),
    Content: ({ data }) => <Paragraph>{data.etymology}</Paragraph>,
  },
  {
    icon: 'mnemonic',
    title: '谐音',
    isFilled: ({ mnemonic }) => some(mnemonic),
    Content: ({ data }) => <Paragraph>{data.mnemonic}</Paragraph>,
  },
];

/**
 * `Content` is rendered as an element and not called as a function, so the hooks inside belong to
 * that section. Called directly, they would run as hooks of `BodySection`, and their number would
 * change with the sections that are filled. The icon is also the React key and must be unique in
 * the table.
 */
export const BodySection = (props: SectionProps) =>
  SECTIONS.filter(({ isFilled }) => isFilled(props.data)).map(({ icon, title, Content }) => (
    <SectionCard key={icon} style={icon === 'collocation' && styles.tableCard}>
      <SectionHeader icon={icon} label={title} style={icon === 'collocation' && styles.tableTitle} />
      <Content {...props} />
    </SectionCard>
  ));

/**
 * `id` must be unique within the card, since `playing` holds a single id: two buttons sharing one
 * would both look active.
 */
type PlayButtonProps = { audioState: WordSound; id: string; address: string | null; label: string; size?: number };

/**
 * Without an address there is no button at all, so callers can pass the result of an address
 * builder unchecked.
 */
const PlayButton = ({ audioState, id, address, label, size }: PlayButtonProps) =>
  address ? (
    <Speaker
      label={label}
      size={size}
      isPlaying={audioState.playing === id}
      onPress={() => void audioState.play(id, { spans: [{ address }] })}
    />
  ) : null;

/**
 * An accent without phonetics loses its whole row, including the speaker, even if it has a
 * recording.
 */
function Pronunciations({ data, audioState }: SectionProps) {
  const { tokens } = useWordDetailTheme();
  return (
    <View style={styles.pronunciations}>
      {ACCENTS.map(([accent, label]) =>
        data.phonetics[accent] ? (
          <View key={accent} style={styles.row}>
            <Label style={[styles.accent, { color: tokens.textMuted }]}>{label}</Label>
            <Label style={[styles.phonetic, { color: tokens[accent] }]}>{data.phonetics[accent]}</Label>
            <PlayButton audioState={audioState} id={accent} address={data.audioUrls[accent]} label={`${label}音`} />
          </View>
        ) : null,
      )}
    </View>
  );
}

/**
 * Each level's name is both the field in `translations` and the color token of its badge; the
 * order is that on the card.
 */
const LEVELS = [
  ['simple', '简'],
  ['common', '常'],
  ['detailed', '详'],
] as const;

function Translations({ data: { translations } }: SectionProps) {
  const { tokens } = useWordDetailTheme();
  return LEVELS.map(([level, label]) =>
    translations[level] ? (
      <View key={level} style={styles.translation}>
        <View style={[styles.level, { backgroundColor: tokens[level] }]}>
          <Label style={styles.levelText}>{label}</Label>
        </View>
        <TranslationLine text={translations[level]} />
      </View>
    ) : null,
  );
}

/**
 * Draws a row per accent, and none for an accent without syllables. The theme hook stands outside
 * the `map` callback, so the early return in there can't change the order of hooks.
 */
function Syllables({ data, audioState }: SectionProps) {
  const { textMuted, dot } = useWordDetailTheme().tokens;
  return ACCENTS.map(([accent, label]) => {
    const syllables = data.syllables?.[accent] ?? [];
    if (!syllables.length) return null;
    // One recording serves the whole row: the first address found on a syllable, or else the
    // recording of the whole word. If the first syllable has none and the second has one, the
    // second's is taken.
    const address = syllables.find(({ audioUrl }) => audioUrl)?.audioUrl ?? data.audioUrls[accent];
    const id = `${accent}-syllables`;
    // The third argument gives the player the lights that go with this recording. The test of
    // `address` narrows its type; the speaker is drawn only when there is one.
    const play = () => address && void audioState.play(id, { spans: [{ address }] }, syllableLights(accent, syllables));
    return (
      <View key={accent} style={styles.syllables}>
        <Label style={[styles.accent, { color: textMuted }]}>{label}</Label>
        {syllables.map(({ text }, index) => {
          // The accent is part of the key because both rows count their syllables from 0. With the
          // index alone, the first syllable would light up in both rows.
          const isActive = audioState.litKey === syllableKey(accent, index);
          return (
            <View key={index} style={styles.syllable}>
              <SyllableChip text={text} scheme={isActive ? ACCENT_SCHEMES[accent] : 'gray'} isActive={isActive} />
              {index < syllables.length - 1 ? <Label style={{ color: dot }}>·</Label> : null}
            </View>
          );
        })}
        {address ? (
          <Speaker label={`${label}音音节`} size={20} isPlaying={audioState.playing === id} onPress={play} />
        ) : null}
      </View>
    );
  });
}

/**
 * `letters` holds indexes into `phonics`, so several blocks can be lit at once and the order of
 * the units matters. The speaker depends on the playback queue instead: blocks without a queue are
 * shown, but can't be played.
 */
function Phonics({ data: { phonics, phonicsPlaybackQueue }, audioState }: SectionProps) {
  return (
    <View style={styles.blocks}>
      {phonics.map((unit, index) => (
        <PhonicsBlock key={index} {...unit} isActive={audioState.letters.includes(index)} />
      ))}
      {phonicsPlaybackQueue.length ? (
        <Speaker
          label="自然拼读"
          size={20}
          isPlaying={audioState.playing === 'phonics'}
          onPress={() => void audioState.play('phonics', phonicsPlan(phonicsPlaybackQueue))}
        />
      ) : null}
    </View>
  );
}

/**
 * The type is the React key, so the types within one list have to differ.
 */
function Affixes({ data: { affixes } }: SectionProps) {
  const { textPrimary, textMuted } = useWordDetailTheme().tokens;
  return affixes.map(({ type, scheme, text, meaning }) => (
    <View key={type} style={styles.affix}>
      <Pill text={type} scheme={scheme} />
      <View style={styles.texts}>
        <Label style={[styles.strong, { color: textPrimary }]}>{text}</Label>
        {meaning ? <Label style={[styles.small, { color: textMuted }]}>{meaning}</Label> : null}
      </View>
    </View>
  ));
}

/**
 * The capsule shows the whole form, but its recording is looked up by the part after the colon. If
 * nothing is left there, the address is null and the capsule has no speaker.
 */
function Forms({ data: { forms }, audioState }: SectionProps) {
  const { textPrimary, bgMuted: backgroundColor, innerBorder: borderColor } = useWordDetailTheme().tokens;
  // An empty list joins to '', which leaves a line ending in the wide colon and a blank; the `map`
  // below drops lines by that ending. With synonyms "big" and "large" the line ends in "big ;
  // large" and stays. Change the punctuation here and there together, or bare labels will appear.
  const relations = [`同义词： ${forms.synonyms.join(' ; ')}`, `反义词： ${forms.antonyms.join(' ; ')}`];
  const capsule = [styles.capsule, { backgroundColor, borderColor }];
  return (
    <View style={styles.blocks}>
      {forms.nouns.map((form, index) => (
        <View key={index} style={capsule}>
          <Label style={[styles.formText, { color: textPrimary }]}>{form}</Label>
          <PlayButton
            audioState={audioState}
            id={`form-exchange-${index}`}
            address={buildTransformAudioUrl(form)}
            label={form}
            size={16}
          />
        </View>
      ))}
      {relations.map((line) =>
        line.endsWith('： ') ? null : (
          <View key={line} style={capsule}>
            <Label style={[styles.formText, { color: textPrimary }]}>{line}</Label>
          </View>
        ),
      )}
    </View>
  );
}

/**
 * A table made of flex rows: heading and body cells use the same `phrase` and `meaning` shares,
 * 1.3 to 1, which keeps the columns in line. Rows with an odd index are tinted, and the last one
 * has no line below. The recording is found by the phrase itself: "look at" becomes
 * "look%2520at.mp3", while a phrase with a slash, such as "tell sb/sth", gets no address and so no
 * speaker.
 */
function Collocations({ data: { collocations }, audioState }: SectionProps) {
  const { textPrimary, bgMuted, innerBorder } = useWordDetailTheme().tokens;
  const cell = [styles.cellText, { color: textPrimary }];
  return (
    <View style={{ borderTopWidth: 1, borderColor: innerBorder }}>
      <View style={[styles.tableRow, { backgroundColor: bgMuted, borderBottomWidth: 1, borderColor: innerBorder }]}>
        <Label style={[cell, styles.phrase, styles.tableHead]}>搭配</Label>
        <Label style={[cell, styles.meaning, styles.tableHead]}>释义</Label>
      </View>
      {collocations.map(({ phrase, meaning }, index) => (
        <View
          key={index}
          style={[
            styles.tableRow,
            index % 2 === 1 && { backgroundColor: bgMuted },
            index < collocations.length - 1 && { borderBottomWidth: 1, borderColor: innerBorder },
          ]}
        >
          <View style={[styles.row, styles.phrase]}>
            <Label style={[cell, styles.shrinks]}>{phrase}</Label>
            <PlayButton
              audioState={audioState}
              id={`collocation-${index}`}
              address={buildFixedPhraseAudioUrl(phrase)}
              label={phrase}
              size={16}
            />
          </View>
          <Label style={[cell, styles.meaning]}>{meaning}</Label>
        </View>
      ))}
    </View>
  );
}

/**
 * The parts are joined without a separator for the speaker's label, so they must carry their own
 * blanks and punctuation.
 */
function Examples({ data: { exampleSentences }, audioState }: SectionProps) {
  const { textMuted } = useWordDetailTheme().tokens;
  return exampleSentences.map(({ parts, highlightIndex, chinese, audioUrl }, index) => (
    <View key={index} style={styles.example}>
      <View style={styles.row}>
        <HighlightedSentence parts={parts} highlightIndex={highlightIndex} />
        <PlayButton
          audioState={audioState}
          id={`example-${index}`}
          address={audioUrl}
          label={parts.join('')}
          size={16}
        />
      </View>
      {chinese ? <Label style={[styles.small, { color: textMuted }]}>{chinese}</Label> : null}
    </View>
  ));
}

/**
 * The playing id prefers `exampleId` and falls back to the position: 812 gives "practical-812",
 * while a missing or empty id in the third row gives "practical-2".
 */
function SpokenUsage({ data: { practicalSentences }, audioState }: SectionProps) {
  const { bgMuted: backgroundColor, innerBorder: borderColor, textPrimary, textMuted } = useWordDetailTheme().tokens;
  return practicalSentences.map(({ english, chinese, exampleId, audioUrl }, index) => (
    <View key={index} style={[styles.box, { backgroundColor, borderColor }]}>
      <View style={styles.row}>
        <Label style={[styles.sentence, { color: textPrimary }]}>{english}</Label>
        <PlayButton
          audioState={audioState}
          id={`practical-${String(exampleId || index)}`}
          address={audioUrl}
          label={english}
          size={16}
        />
      </View>
      {chinese ? <Label style={[styles.small, { color: textMuted }]}>{chinese}</Label> : null}
    </View>
  ));
}

function Paragraph({ children }: { children: ReactNode }) {
  const { textPrimary } = useWordDetailTheme().tokens;
  return <Label style={[styles.paragraph, { color: textPrimary }]}>{children}</Label>;
}

/**
 * `tableCard` drops the side and bottom padding so that the tints and lines of the collocation
 * table reach the card's edges. `tableTitle` then sets 16 for the heading, the same as `tableRow`,
 * which keeps their texts in line.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  shrinks: { flexShrink: 1 },
  accent: { fontSize: 13, lineHeight: 20, fontWeight: '600' },

  pronunciations: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 24, rowGap: 8 },
  phonetic: { flexShrink: 1, fontSize: 15, lineHeight: 22 },

  translation: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
  level: { width: 24, height: 24, alignItems: 'center', justifyContent: 'center', borderRadius: 6 },
  levelText: { fontSize: 12, lineHeight: 16, fontWeight: '700', color: ON_MAIN },

  syllables: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6, rowGap: 6 },
  syllable: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  blocks: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },

  affix: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  texts: { flex: 1, gap: 2 },
  strong: { fontSize: 14, lineHeight: 22, fontWeight: '600' },
  small: { fontSize: 12, lineHeight: 19 },

  capsule: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    maxWidth: '100%',
    minHeight: 32,
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderWidth: 1,
    borderRadius: 16,
  },
  formText: { flexShrink: 1, fontSize: 13, lineHeight: 20 },

  tableCard: { paddingHorizontal: 0, paddingBottom: 0, overflow: 'hidden' },
  tableTitle: { paddingHorizontal: 16 },
  tableRow: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingVertical: 9 },
  tableHead: { fontWeight: '700' },
  phrase: { flex: 1.3 },
  meaning: { flex: 1 },
  cellText: { fontSize: 13, lineHeight: 20 },

  example: { gap: 4 },
  box: { gap: 4, padding: 12, borderWidth: 1, borderRadius: 8 },
  sentence: { flexShrink: 1, fontSize: 13, lineHeight: 21 },
  paragraph: { fontSize: 14, lineHeight: 23 },
});
