import { alignSounds, soundsOf, type Unit } from './phonetics.ts';

/** `sound` is the key by which the app finds the recording and colour of these letters. */
export type PhonicsUnit = { sound: string; position: number[] };

/** The app colours letters by these types. */
const letterTypes = {
  100: 'æ e ɪ i ɒ ʌ ʊ u ə a',
  101: 'iː ɑː ɔː uː ɜː eɪ aɪ ɔɪ aʊ əʊ',
  102: 'ju juː jə jʊə wʌn wɑː waɪ waɪə ear əl_back ʃn ʒn ɪgz ɪks ɪŋ ʒə ʃə tʃə tʃər əs dʌbljuː',
  103: 'ər ɪə eə ʊə aɪə aʊə',
  200: 'b d f g h j k l_back l_front m_back m_front n_back n_front p r s t v w z ð ŋ ʃ ʒ θ tʃ dʒ',
  201: `bl br dn dr dz fl_back fl_front fn fr ft gl gr gw kl kr ks kt kw kʃ lb ld lf lk lm lp lt mp nd nt ŋk pl pr pt
    sk_back sk_front skr sl sm sn_back sn_front sp_back sp_front spr st_back st_front str sw tn tr ts tw vn zn`,
} satisfies Record<number, string>;

export function phonicsTable(): { phonetic: string; letter_type: number }[] {
  return Object.entries(letterTypes).flatMap(([type, sounds]) =>
    sounds.split(/\s+/).map((phonetic) => ({ phonetic, letter_type: Number(type) })),
  );
}

/** Turns American phonetic signs into the app's keys for sounds, where they differ: "oʊ" into "əʊ". */
const keys: Record<string, string> = {
  oʊ: 'əʊ',
  ɑːr: 'ɑː',
  ɔːr: 'ɔː',
  ɜːr: 'ɜː',
  ɪr: 'ɪə',
  er: 'eə',
  ʊr: 'ʊə',
  'g z': 'ɪgz',
  'j uː': 'juː',
  'j u': 'ju',
  'j ʊ': 'ju',
  'j ə': 'jə',
  'j ər': 'jə',
  'j ʊr': 'jʊə',
  'w ʌ': 'wʌn',
  'aɪ ə': 'aɪə',
  'ə l': 'əl_back',
  'w ɑː': 'wɑː',
  'w aɪ': 'waɪ',
  'k s': 'ks',
  'k w': 'kw',
  'k ʃ': 'kʃ',
  't s': 'ts',
  'ə m': 'm_back',
};

/** Consonants that are taught as one sound at the beginning of a syllable, such as "bl". */
const openings: Record<string, string> = {
  ...ownNames('bl br dr fr gl gr kl kr pl pr skr sl sm spr str sw tr tw'),
  fl: 'fl_front',
  sk: 'sk_front',
  sn: 'sn_front',
  sp: 'sp_front',
  st: 'st_front',
};
const closings: Record<string, string> = {
  ...ownNames('ft kt ld lf lk lm lp lt mp nd nt pt ŋk ɪŋ ʃn ʒn tʃər əs'),
  sk: 'sk_back',
  sp: 'sp_back',
  st: 'st_back',
  ʃən: 'ʃn',
  ʒən: 'ʒn',
};

function ownNames(keys: string): Record<string, string> {
  return Object.fromEntries(keys.split(' ').map((key) => [key, key]));
}

export function phonicsOf(word: string, us: string, syllables: string): PhonicsUnit[] {
  // The app counts letters without blanks, so positions in phrases would be wrong.
  if (/[^a-z']/i.test(word)) return [];
  const units: SpelledSound[] = [];
  for (const unit of alignSounds(word, soundsOf(us, 'us'), 'us') ?? []) {
    const position = Array.from({ length: unit.end - unit.start }, (_, i) => unit.start + i);
    const letters = word.slice(unit.start, unit.end).toLowerCase();
    if (/^[^a-z]+$/.test(letters)) continue;
    const vowel = units.at(-2);
    const makesLong =
      !unit.sounds.length && letters === 'e' && vowel && /^(?:iː|eɪ|aɪ|oʊ|uː|j uː)$/.test(vowel.sounds.join(' '));
    // A silent e belongs to the vowel that it makes long, as in "make".
    if (makesLong && vowel.position.length === 1) vowel.position.push(...position);
    else units.push({ ...unit, position, sound: keyOf(unit, units.at(-1), letters) });
  }
  let end = 0;
  return syllables.split('-').flatMap((syllable) => {
    const start = end;
    end += syllable.length;
    return joinGroups(units.filter((unit) => unit.start >= start && unit.start < end));
  });
}

type SpelledSound = Unit & PhonicsUnit;

/** Joins letters that are taught as one sound: s-t-r-ee-t → str-ee-t. */
function joinGroups(units: SpelledSound[]): PhonicsUnit[] {
  for (const [groups, isOpening] of [
    [openings, true],
    [closings, false],
  ] as const) {
    for (const length of [3, 2]) {
      const first = isOpening ? 0 : units.length - length;
      const group = first < 0 ? [] : units.slice(first, first + length);
      const sounds = group.flatMap((unit) => unit.sounds).join('');
      const sound = groups[sounds];
      const isWhole = group.every(({ position }, i) => !i || position[0] === (group[i - 1]?.position.at(-1) ?? 0) + 1);
      if (!sound || !isWhole || group.some(({ sounds }) => sounds.length !== 1)) continue;
      const position = group.flatMap((unit) => unit.position);
      units = units.toSpliced(first, length, { ...group[0]!, end: group.at(-1)!.end, sounds: [], position, sound });
      break;
    }
  }
  return units.map(({ sound, position }) => ({ sound, position }));
}

function keyOf({ sounds }: Unit, before: Unit | undefined, letters: string): string {
  const sound = sounds.join(' ');
  if (!sound) return 'null';
  // The vowel of "hot" has its own recording, different from that of "father".
  if (sound === 'ɑː' && /^(?:o|ow|ho)$/.test(letters)) return 'ɒ';
  if (/^[lmn]$/.test(sound))
    return `${sound}_${!before || !/[aeiouæɑɒɔəɜɪʊʌː]/.test(before.sounds.at(-1) ?? '') ? 'front' : 'back'}`;
  return keys[sound] ?? sound;
}
