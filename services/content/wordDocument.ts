import { formNames, type FormName } from './forms.ts';
import { wordId, type Entry } from './lexicon.ts';
import { phonicsOf } from './phonics.ts';
import { speechPoints, type WordTime } from './sentenceTimes.ts';
import type { Meaning, Pair } from './source.ts';
import type { Story } from './stories.ts';
import type { ShownParts } from './wordParts.ts';

export type SpokenExample = Pair & { id: string; times: WordTime[] };

const posNames: Record<string, string> = {
  'n.': '名词',
  'v.': '动词',
  'adj.': '形容词',
  'adv.': '副词',
  'prep.': '介词',
  'pron.': '代词',
  'conj.': '连词',
  'art.': '冠词',
  'num.': '数词',
  'interj.': '感叹词',
  'aux.': '助动词',
};

export function wordItem(entry: Entry) {
  const [first] = entry.meanings;
  return {
    type: 'word',
    wid: wordId(entry.headword),
    english: entry.headword,
    chinese: first?.senses.join('；') ?? '',
    us: plain(entry.us),
    uk: plain(entry.uk),
    pos: posNames[first?.pos ?? ''] ?? '',
  };
}

/** The times of syllables in a slow recording, in ms. The first and last entry are silence. */
export type SyllableTimes = (
  word: Record<'us' | 'uk', string>,
  accent: 'us' | 'uk',
) => { s: number; d: number; t: string }[];

export type WordExtras = {
  /** Set if a form was looked up: "running" opens the document of run. */
  phoneticOfForm: Record<'us' | 'uk', string> | undefined;
  parts: ShownParts;
  story: Story | undefined;
  /** An example for the card, besides those in `spoken`. */
  otherExample: Pair | undefined;
  spoken: SpokenExample[];
  syllableTimes: SyllableTimes;
  hasPicture: boolean;
  recordingName: string;
  exampleRecordingName: string | undefined;
};

/** The app expects many fields as JSON texts within the JSON. */
export function wordDocument(entry: Entry, extras: WordExtras) {
  const { phoneticOfForm: said = entry, parts, story, otherExample, spoken, syllableTimes, hasPicture } = extras;
  const { headword, us, uk, meanings, forms = {}, phrases = [] } = entry;
  const wid = wordId(headword);
  const [first] = meanings;
  const recording = `${extras.recordingName}.mp3`;
  const [americanTimes, britishTimes] = (['us', 'uk'] as const).map((accent) =>
    JSON.stringify(syllableTimes(entry, accent)),
  );
  return {
    wid,
    word: headword,
    chinese: first?.senses.join('；') ?? '',
    us: plain(said.us),
    uk: plain(said.uk),
    soundmark: plain(said.us) && `/${plain(said.us)}/`,
    wordInfo: {
      wid,
      word: headword,
      us: plain(us),
      uk: plain(uk),
      new_tran: JSON.stringify(first ? [meaningLine({ ...first, senses: first.senses.slice(0, 1) })] : []),
      tran_memo: JSON.stringify(first ? [meaningLine(first)] : []),
      whole_tran: JSON.stringify([meanings.map(meaningLine).join('  ')]),
      meaning: JSON.stringify(meanings.flatMap(({ senses }) => senses)),
      // With 0 for `us` and `uk`, the app plays generated voices instead of recordings by people.
      v_status: JSON.stringify({ us: 0, uk: 0, img: Number(hasPicture) }),
      audio_file_name: JSON.stringify({ word: recording, old_word: recording, split: recording, old_split: recording }),
      my_syllable: JSON.stringify({
        us: us.replaceAll(' ', '-'),
        uk: uk.replaceAll(' ', '-'),
        ws: entry.syllables.replaceAll(' ', '-'),
      }),
      y_phonics: JSON.stringify(phonicsOf(headword, us, entry.syllables)),
      s_stemAffix: JSON.stringify(parts),
      s_exchange: JSON.stringify(formLines(forms)),
      y_phrases: JSON.stringify(
        phrases.map(({ english, chinese }) => ({ phrase: english, meanings: chinese.split('；') })),
      ),
      y_sentences: JSON.stringify(
        otherExample
          ? [
              {
                sentence: highlight(otherExample.english, entry),
                meaning: otherExample.chinese,
                audioName: `${extras.exampleRecordingName}.mp3`,
              },
            ]
          : [],
      ),
      y_story: story?.origin ?? '',
      s_shortAssist: story?.soundsLike ?? '',
    },
    syllables: {
      mySpeech_us_aria_split: americanTimes,
      oldSpeech_us_aria_split: americanTimes,
      mySpeech_en_ryan_split: britishTimes,
      oldSpeech_en_ryan_split: britishTimes,
    },
    spoken: {
      spoken: JSON.stringify([
        {
          wordMean: { character: first?.pos ?? '' },
          examples: spoken.map(({ id, english, chinese, times }) => ({
            exampleId: id,
            exampleEn: english,
            exampleEnLabel: highlight(english, entry),
            exampleCn: chinese,
            speech_point: JSON.stringify(speechPoints(english, times)),
          })),
        },
      ]),
    },
  };
}

function plain(phonetic: string): string {
  return phonetic.replaceAll('-', '');
}

function meaningLine({ pos, senses, sound }: Meaning): string {
  return [pos, ...(sound ? [soundText(sound)] : []), senses.join('；')].join(' ').trim();
}

const soundText = ({ us, uk }: NonNullable<Meaning['sound']>): string =>
  us === uk ? `/${plain(us)}/` : `美 /${plain(us)}/ 英 /${plain(uk)}/`;

function formLines(forms: Partial<Record<FormName, string[]>>): string[] {
  return (Object.keys(formNames) as FormName[]).flatMap((name) =>
    (forms[name] ?? []).map((form) => `${formNames[name]}：${form}`),
  );
}

function highlight(sentence: string, { headword, forms = {} }: Entry): string {
  const spellings = [headword, ...Object.values(forms).flat()].sort((a, b) => b.length - a.length);
  const pattern = spellings
    .map((spelling) => spelling.replace(/[.*+?^${}()|[\]\\]/g, '\\$&').replace(/'/g, "['’]"))
    .join('|');
  return sentence.replace(new RegExp(`(?<![\\p{L}\\p{N}])(?:${pattern})(?![\\p{L}\\p{N}])`, 'iu'), '<b>$&</b>');
}
