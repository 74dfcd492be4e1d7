import { phonesOf, type Accent } from './phones.ts';

/** The sounds that letters stand for in lessons. Their order is that of the recordings: the first one is 1.mp3. */
const keys = `a aɪ aʊ aɪə aʊə b biː bl br d diː dn dr dz dʒ dʌbljuː dʒeɪ dʒiː e ear ef eks el em en es eə eɪ eɪtʃ f
  fl_back fl_front fn fr ft g gl gr gw h i iː j ju juː jə jʊə k keɪ kjuː kl kr ks kt kw kʃ l_back l_front lb ld
  lf lk lm lp lt m_back m_front mp n_back n_front nd nt p piː pl pr pt r s siː sk_back sk_front skr sl sm sn_back
  sn_front sp_back sp_front spr st_back st_front str sw t tiː tn tr ts tw tʃ u uː v viː vn w waɪ waɪə wʌn wɑː z zed
  zn æ ð ŋ ɒ ə ɪ ʃ ʊ ʌ ʒ θ ɪgz ŋk ɪks əl_back ʃn ʒn ər ɑː ɔɪ ɔː əʊ ɜː ɪŋ ɪə ʊə ʒə ʃə tʃə əs`.split(/\s+/);

/** How to say the sounds whose key isn't their phonetic, or that Americans and Britons say differently. */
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

/** The phones of the recording with this number. Undefined if there is none. */
export function phonesOfSound(number: number, accent: Accent): string[] | undefined {
  const key = keys[number - 1];
  return key === undefined ? undefined : phonesOfKey(key, accent);
}

/** The phones to speak for one of the `keys`: for "bl" these are b, l and a short vowel. */
export function phonesOfKey(key: string, accent: Accent): string[] {
  const phonetic = special[key]?.both ?? special[key]?.[accent] ?? key.replace(/_(?:front|back)$/, '');
  const phones = phonesOf(`ˈ${phonetic}`, accent).flat();
  // The weak vowel ə is too short to be heard alone, so it's spoken as a stressed one.
  if (phones.join() === 'ax0') return ['ax1'];
  if (phones.some((phone) => /\d/.test(phone))) return phones;
  // At the end of a word, dn, sn and ʃn have a short vowel before the n.
  if (/^(?:[dfstvz]|ʃ|ʒ)n$|^sn_back$/.test(key)) return [...phones.slice(0, -1), 'ax0', 'n'];
  // Sounds such as "s" can be heard alone. Others, such as "b" and "br", get a short vowel after them.
  const isFull = key.endsWith('_back')
    ? !/[pbtdkg]$/.test(phones.at(-1)!)
    : /^(?:s|z|f|v|θ|ð|ʃ|ʒ|ŋ|ks|ts|dz|lf|lm|fn)$/.test(key);
  return isFull ? phones : [...phones, 'ax0'];
}
