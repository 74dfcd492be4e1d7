import { mediaAddress } from './addresses';

// The recording of a sound is named by its position in this list, from 1.

const SOUNDS = `
  a aɪ aʊ aɪə aʊə b biː bl br d
  diː dn dr dz dʒ dʌbljuː dʒeɪ dʒiː e ear
  ef eks el em en es eə eɪ eɪtʃ f
  fl_back fl_front fn fr ft g gl gr gw h
  i iː j ju juː jə jʊə k keɪ kjuː
  kl kr ks kt kw kʃ l_back l_front lb ld
  lf lk lm lp lt m_back m_front mp n_back n_front
  nd nt p piː pl pr pt r s siː
  sk_back sk_front skr sl sm sn_back sn_front sp_back sp_front spr
  st_back st_front str sw t tiː tn tr ts tw
  tʃ u uː v viː vn w waɪ waɪə wʌn
  wɑː z zed zn æ ð ŋ ɒ ə ɪ
  ʃ ʊ ʌ ʒ θ ɪgz ŋk ɪks əl_back ʃn
  ʒn ər ɑː ɔɪ ɔː əʊ ɜː ɪŋ ɪə ʊə
  ʒə ʃə tʃə`;

export const PHONICS_MP3_MAP: ReadonlyMap<string, string> = new Map([
  ...SOUNDS.trim()
    .split(/\s+/)
    .map((sound, index): [string, string] => [sound, `${index + 1}.mp3`]),
  ['tʃər', '143.mp3'],
  ['əs', '144.mp3'],
  // Stands for silent letters.
  ['null', 'null.mp3'],
]);

const PHONICS_BASE_URL = mediaAddress('app_media/phonic_audio/');

export function getPhonicsAudioUrl(sound?: string | null, variant = 'american'): string | null {
  const file = PHONICS_MP3_MAP.get(sound ?? '');
  return file ? `${PHONICS_BASE_URL}${variant === 'american' ? 'woman' : 'man'}/${file}` : null;
}

/** In the dictionary, a sound has a list of letter positions or a single number, which becomes a list here. */
export function normalizePhonicsPositions(value: unknown): readonly unknown[] {
  if (Array.isArray(value)) return value;
  return value === null || value === undefined ? [] : [value];
}
