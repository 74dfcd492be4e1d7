import { alignSounds, soundsOf, type Unit } from './phonetics.ts';

/** One letter group of a word, the key of its sound, and the places of its letters. */
export type PhonicsUnit = { sound: string; position: number[] };

/** What kind of letter group spells a sound; the app colours by it. */
const letterTypes = {
  100: 'æ e ɪ i ɒ ʌ ʊ u ə a',
  101: 'iː ɑː ɔː uː ɜː eɪ aɪ ɔɪ aʊ əʊ',
  102: 'ju juː jə jʊə wʌn wɑː waɪ waɪə ear əl_back ʃn ʒn ɪgz ɪks ɪŋ ʒə ʃə tʃə tʃər əs dʌbljuː',
  103: 'ər ɪə eə ʊə aɪə aʊə',
  200: 'b d f g h j k l_back l_front m_back m_front n_back n_front p r s t v w z ð ŋ ʃ ʒ θ tʃ dʒ',
  201: `bl br dn dr dz fl_back fl_front fn fr ft gl gr gw kl kr ks kt kw kʃ lb ld lf lk lm lp lt mp nd nt ŋk pl pr pt
    sk_back sk_front skr sl sm sn_back sn_front sp_back sp_front spr st_back st_front str sw tn tr ts tw vn zn`,
} satisfies Record<number, string>;

/** phonics.json: the letter type of each sound key. */
export function phonicsTable(): { phonetic: string; letter_type: number }[] {
  return Object.entries(letterTypes).flatMap(([type, sounds]) =>
    sounds.split(/\s+/).map((phonetic) => ({ phonetic, letter_type: Number(type) })),
  );
}

/** The sound keys know no American vowels of their own, and say where l, m and n stand. */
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

export function phonicsOf(word: string, us: string): PhonicsUnit[] {
  const units: (Unit & PhonicsUnit)[] = [];
  for (const unit of alignSounds(word, soundsOf(us, 'us'), 'us') ?? []) {
    const position = Array.from({ length: unit.end - unit.start }, (_, i) => unit.start + i);
    if (/^[^a-z]+$/i.test(word.slice(unit.start, unit.end))) continue;
    const vowel = units.at(-2);
    const makesLong =
      !unit.sounds.length &&
      word[unit.start] === 'e' &&
      vowel &&
      /^(?:iː|eɪ|aɪ|oʊ|uː|j uː)$/.test(vowel.sounds.join(' '));
    // The e of "make" belongs to the a, whose sound it changes.
    if (makesLong && vowel.position.length === 1) vowel.position.push(...position);
    else units.push({ ...unit, position, sound: keyOf(unit, units.at(-1)) });
  }
  return units.map(({ sound, position }) => ({ sound, position }));
}

function keyOf({ sounds }: Unit, before: Unit | undefined): string {
  const sound = sounds.join(' ');
  if (!sound) return 'null';
  if (/^[lmn]$/.test(sound))
    return `${sound}_${!before || !/[aeiouæɑɒɔəɜɪʊʌː]/.test(before.sounds.at(-1) ?? '') ? 'front' : 'back'}`;
  return keys[sound] ?? sound;
}
