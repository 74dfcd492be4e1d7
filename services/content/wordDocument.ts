import { formNames, type FormName } from './forms.ts';
import { wordId, type Entry } from './lexicon.ts';
import { phonicsOf } from './phonics.ts';
import { wordsOf, type Meaning, type Pair } from './source.ts';

export type SpokenExample = Pair & { id: string };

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

/** What a lesson says of a word: its first meaning, as a learner is asked for it. */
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

/** The dictionary document of a word. Most of its members are JSON texts inside the JSON. */
export function wordDocument(entry: Entry, spoken: SpokenExample[]) {
  const { headword, us, uk, meanings, forms = {}, example, phrases = [] } = entry;
  const wid = wordId(headword);
  const [first] = meanings;
  return {
    wid,
    word: headword,
    chinese: first?.senses.join('；') ?? '',
    us: plain(us),
    uk: plain(uk),
    wordInfo: {
      wid,
      word: headword,
      us: plain(us),
      uk: plain(uk),
      new_tran: JSON.stringify(first ? [meaningLine({ ...first, senses: first.senses.slice(0, 1) })] : []),
      tran_memo: JSON.stringify(first ? [meaningLine(first)] : []),
      whole_tran: JSON.stringify([meanings.map(meaningLine).join('  ')]),
      meaning: JSON.stringify(meanings.flatMap(({ senses }) => senses)),
      // Recordings come by the old voice's names; there are no pictures yet.
      v_status: JSON.stringify({ us: 0, uk: 0, img: 0 }),
      audio_file_name: JSON.stringify({ word: '', old_word: `${wid}.mp3`, split: '', old_split: `${wid}.mp3` }),
      my_syllable: JSON.stringify({
        us: us.replaceAll(' ', '-'),
        uk: uk.replaceAll(' ', '-'),
        ws: entry.syllables.replaceAll(' ', '-'),
      }),
      y_phonics: JSON.stringify(phonicsOf(headword, us)),
      s_exchange: JSON.stringify(formLines(forms)),
      y_phrases: JSON.stringify(
        phrases.map(({ english, chinese }) => ({ phrase: english, meanings: chinese.split('；') })),
      ),
      y_sentences: JSON.stringify(
        example
          ? [{ sentence: highlight(example.english, entry), meaning: example.chinese, audioName: `${wid}.mp3` }]
          : [],
      ),
    },
    syllables: {},
    spoken: {
      spoken: JSON.stringify([
        {
          wordMean: { character: first?.pos ?? '' },
          examples: spoken.map(({ id, english, chinese }) => ({
            exampleId: id,
            exampleEn: english,
            exampleEnLabel: highlight(english, entry),
            exampleCn: chinese,
          })),
        },
      ]),
    },
  };
}

function plain(phonetic: string): string {
  return phonetic.replaceAll('-', '');
}

function meaningLine({ pos, senses }: Meaning): string {
  return `${pos} ${senses.join('；')}`.trim();
}

function formLines(forms: Partial<Record<FormName, string[]>>): string[] {
  return (Object.keys(formNames) as FormName[]).flatMap((name) =>
    (forms[name] ?? []).map((form) => `${formNames[name]}：${form}`),
  );
}

/** Sets the word, in the form that the sentence uses, between <b> and </b>. */
export function highlight(sentence: string, { headword, forms = {} }: Entry): string {
  const spellings = [headword, ...Object.values(forms).flat()].sort((a, b) => b.length - a.length);
  const pattern = spellings
    .map((spelling) => spelling.replace(/[.*+?^${}()|[\]\\]/g, '\\$&').replace(/'/g, "['’]"))
    .join('|');
  return sentence.replace(new RegExp(`(?<![\\p{L}\\p{N}])(?:${pattern})(?![\\p{L}\\p{N}])`, 'iu'), '<b>$&</b>');
}

/** Under which words a sentence can be found. */
export function searchWords(sentence: string): string[] {
  return [...new Set(wordsOf(sentence).map((word) => word.toLowerCase()))];
}
