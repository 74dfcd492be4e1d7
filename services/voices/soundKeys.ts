import { phonemesOf, type Accent } from './phonemes.ts';

/** The sounds of letters, in the order of their recordings: the first one is 1.mp3. */
const keys = `a aɪ aʊ aɪə aʊə b biː bl br d diː dn dr dz dʒ dʌbljuː dʒeɪ dʒiː e ear ef eks el em en es eə eɪ eɪtʃ f
  fl_back fl_front fn fr ft g gl gr gw h i iː j ju juː jə jʊə k keɪ kjuː kl kr ks kt kw kʃ l_back l_front lb ld
  lf lk lm lp lt m_back m_front mp n_back n_front nd nt p piː pl pr pt r s siː sk_back sk_front skr sl sm sn_back
  sn_front sp_back sp_front spr st_back st_front str sw t tiː tn tr ts tw tʃ u uː v viː vn w waɪ waɪə wʌn wɑː z zed
  zn æ ð ŋ ɒ ə ɪ ʃ ʊ ʌ ʒ θ ɪgz ŋk ɪks əl_back ʃn ʒn ər ɑː ɔɪ ɔː əʊ ɜː ɪŋ ɪə ʊə ʒə ʃə tʃə əs`.split(/\s+/);

/** The phonetic symbols of sounds that differ by accent, or whose key is no symbol itself ("ear"). */
const special: Record<string, Partial<Record<Accent | 'both', string>>> = {
  a: { both: 'ʌ' },
  ear: { us: 'ɪr', uk: 'ɪə' },
  zed: { us: 'ziː' },
  əʊ: { us: 'oʊ' },
  ɒ: { us: 'ɑː' },
  ɜː: { us: 'ɜːr' },
  ər: { uk: 'ə' },
  ɪə: { us: 'ɪr' },
  eə: { us: 'er' },
  ʊə: { us: 'ʊr' },
  jʊə: { us: 'jʊr' },
};

export function phonemesOfSound(number: number, accent: Accent): string[] | undefined {
  const key = keys[number - 1];
  return key === undefined ? undefined : phonemesOfKey(key, accent);
}

export function phonemesOfKey(key: string, accent: Accent): string[] {
  const phonetic = special[key]?.both ?? special[key]?.[accent] ?? key.replace(/_(?:front|back)$/, '');
  const phonemes = phonemesOf(`ˈ${phonetic}`, accent).flat();
  // Stressed, since a weak vowel is too short to be heard alone.
  if (phonemes.join() === 'ax0') return ['ax1'];
  if (phonemes.some((phoneme) => /\d/.test(phoneme))) return phonemes;
  // Endings such as ʃn have a short vowel before the n, as in "nation".
  if (/^(?:[dfstvz]|ʃ|ʒ)n$|^sn_back$/.test(key)) return [...phonemes.slice(0, -1), 'ax0', 'n'];
  // A consonant such as b can't be heard alone, so it gets a short vowel.
  const isHeardAlone = key.endsWith('_back')
    ? !/[pbtdkg]$/.test(phonemes.at(-1)!)
    : /^(?:s|z|f|v|θ|ð|ʃ|ʒ|ŋ|ks|ts|dz|lf|lm|fn)$/.test(key);
  return isHeardAlone ? phonemes : [...phonemes, 'ax0'];
}
