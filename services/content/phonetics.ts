// These tables list the letters that can spell each sound, the most usual spelling first.

type Accent = 'us' | 'uk';
/**
 * The key is a sound and the value its spellings, separated by blanks. Their order matters:
 * alignSounds charges more for a later one.
 */
type Spellings = Record<string, string>;

/**
 * countVowels takes a sound without a key here for a vowel, so a consonant missing from this table
 * would be counted as one.
 */
const consonants: Spellings = {
  p: 'p pp ph',
  b: 'b bb bu pb',
  t: 't tt ed th bt pt ct',
  d: 'd dd ed ld',
  k: 'c k ck ch cc qu que q lk kh cqu',
  g: 'g gg gu gh gue',
  f: 'f ff ph gh lf ft',
  v: 'v f lv vv ph',
  θ: 'th',
  ð: 'th',
  s: 's ss c sc st ps sw sth',
  z: 'z zz s ss x',
  ʃ: 'sh s ss t c ch ti ci si ce ssi sci sch',
  ʒ: 's si g z ti',
  h: 'h wh',
  tʃ: 'ch tch t ti c',
  dʒ: 'j g dg gg d dj di',
  m: 'm mm mb mn lm',
  n: 'n nn kn gn mn pn nd dn',
  ŋ: 'n ng nd ngue',
  l: 'l ll',
  r: 'r rr wr rh',
  j: 'y i j',
  w: 'w wh u',
};

const plainVowels: Spellings = {
  iː: 'e ee ea ie ei ey i eo y ae oe',
  i: 'i y ey ie e ee ay',
  ɪ: 'i e y a ee ui u ie o ei ai ey ia ay',
  e: 'e ea a ai ay ie ei eo u',
  æ: 'a ai au',
  ɔː: 'aw au al a augh ough o oa ou',
  ʊ: 'oo u ou o oul',
  uː: 'oo u ue ew o ou ui oe ough wo eu',
  u: 'u ou o ue',
  ʌ: 'u o ou oo oe a au',
  ə: 'a e i o u y ou ai ia io ea eo ie au iou ua ah eou',
  eɪ: 'a ai ay ea ei eigh ey aigh e ee et au',
  aɪ: 'i igh ie y ye ei eigh uy ui eye ai is ais',
  ɔɪ: 'oi oy uoy aw',
  aʊ: 'ou ow ough',
};
const openO = 'o oa ow oe ough ou ew eau oh ol au';
const shortO = 'o a au ou ow ho e';

/** Vowels before a written r, which only Americans pronounce. */
const rVowels = [
  { us: 'ɑːr', uk: 'ɑː', letters: 'ar are ear uar arr er', ukOnly: 'a al au ah aar' },
  { us: 'ɔːr', uk: 'ɔː', letters: 'or ore oor our oar ar orr aur arre', ukOnly: plainVowels.ɔː },
  { us: 'ɜːr', uk: 'ɜː', letters: 'er ir ur or ear our err urr orr yr ere eur olo', ukOnly: 'eu' },
  { us: 'ər', uk: 'ə', letters: 'er or ar ur our re ir ure yr oar eur oor ear r yer', ukOnly: plainVowels.ə },
  { us: 'ɪr', uk: 'ɪə', letters: 'ear eer er ere ier eir ir err yr', ukOnly: 'ea eo ia e io iu' },
  { us: 'er', uk: 'eə', letters: 'air are ear ere eir ar aer ayer er arr err', ukOnly: 'a ai ea e' },
  { us: 'ʊr', uk: 'ʊə', letters: 'ure our oor ur eur', ukOnly: 'ua ue u ou' },
];

const american: Spellings = {
  ...consonants,
  ...plainVowels,
  ɑː: `${shortO} al ah ea`,
  oʊ: openO,
  ...Object.fromEntries(rVowels.map(({ us, letters }) => [us, letters])),
};
/**
 * The rows of rVowels come last and replace the plain ɔː and ə; `ukOnly` puts their plain
 * spellings back, behind those with an r.
 */
const british: Spellings = {
  ...consonants,
  ...plainVowels,
  ɒ: shortO,
  əʊ: openO,
  ...Object.fromEntries(rVowels.map(({ uk, letters, ukOnly }) => [uk, `${letters} ${ukOnly}`])),
};
const spellings = { us: american, uk: british };

/** Letters that spell two sounds at once, such as the x of "box". */
const blends: Spellings = {
  'k s': 'x xc cc',
  'g z': 'x xh',
  'k ʃ': 'x xi',
  'g ʒ': 'x',
  'k w': 'qu cqu',
  't s': 'z zz',
  'j uː': 'u ue ew eu iew eau ui ueue',
  'j u': 'u',
  'j ʊ': 'u',
  'j ə': 'u io',
  'j ər': 'ure',
  'j ʊr': 'ure ur eur',
  'j ʊə': 'ure ur eur u',
  'w ʌ': 'o',
  'w ɑː': 'oi',
  'w ɑːr': 'oir',
  'w aɪ': 'oi',
  'aɪ ə': 'i y',
  'ə l': 'le',
  'ə m': 'm',
};

/**
 * Matches at the start of the remaining letters. The lookaheads let t be silent before "en" or
 * "le", b before t, and a vowel other than e only before r, l, n, m or c.
 */
const silentLetters = /^(?:e|h|gh|t(?=en|le)|b(?=t)|[aeiou](?=[rlnmc]))/;

/**
 * The longest signs come first, because soundsOfSyllable takes the first that fits: "tʃ" must be
 * tried before "t", and "ɑːr" before "ɑː".
 */
const signs = {
  us: Object.keys(american).sort((a, b) => b.length - a.length),
  uk: Object.keys(british).sort((a, b) => b.length - a.length),
};

/** Counts /aɪə/ and /aʊə/ as one vowel, since words such as "fire" and "our" have one syllable. */
export function countVowels(syllable: string, accent: Accent): number {
  const vowels = soundsOfSyllable(syllable, accent).filter((sound) => !(sound in consonants));
  // "faɪər" gives f, aɪ and ər; its two vowels join to "aɪ ər" and count as 1.
  return /^a[ɪʊ] ər?$/.test(vowels.join(' ')) ? 1 : vowels.length;
}

/** A sign that the accent doesn't have is returned with a question mark: "?x". */
export function soundsOf(phonetic: string, accent: Accent): string[] {
  // No sign is read across a hyphen or blank: "t-ʃ" stays two sounds, while "tʃ" is one.
  return phonetic.split(/[-\s]/).flatMap((syllable) => soundsOfSyllable(syllable, accent));
}

export function soundsOfSyllable(syllable: string, accent: Accent): string[] {
  const sounds: string[] = [];
  let rest = syllable.replace(/[ˈˌ]/g, '');
  while (rest) {
    const sound = signs[accent].find((sign) => rest.startsWith(sign)) ?? `?${rest[0]}`;
    sounds.push(sound);
    // The question mark isn't part of the text, so an unknown sign takes one character off, not
    // two.
    rest = rest.slice(sound.startsWith('?') ? 1 : sound.length);
  }
  return sounds;
}

/** The letters from `start` to `end` (exclusive) spell these sounds; silent letters spell none. */
export type Unit = { start: number; end: number; sounds: string[] };

type Way = { cost: number; units: Unit[] };

/** Matches letters with the sounds that they spell. Returns undefined if that is impossible. */
export function alignSounds(letters: string, sounds: string[], accent: Accent): Unit[] | undefined {
  const text = letters.toLowerCase();
  // Keeps failures as undefined too, so bestFrom asks `has` before `get`; otherwise dead ends
  // would be searched again.
  const known = new Map<number, Way | undefined>();

  function bestFrom(letter: number, sound: number): Way | undefined {
    // Letters and sounds must run out together; sounds left over make this way impossible.
    if (letter === text.length) return sound === sounds.length ? { cost: 0, units: [] } : undefined;
    // Distinct as long as a word has fewer than 100 sounds.
    const key = letter * 100 + sound;
    if (known.has(key)) return known.get(key);
    let best: Way | undefined;
    for (const { length, count, cost } of stepsFrom(letter, sound)) {
      const rest = bestFrom(letter + length, sound + count);
      if (!rest || (best && best.cost <= rest.cost + cost)) continue;
      const unit = { start: letter, end: letter + length, sounds: sounds.slice(sound, sound + count) };
      best = { cost: rest.cost + cost, units: [unit, ...rest.units] };
    }
    known.set(key, best);
    return best;
  }

  function stepsFrom(letter: number, sound: number): { length: number; count: number; cost: number }[] {
    const rest = text.slice(letter);
    const steps: { length: number; count: number; cost: number }[] = [];
    // One sound is looked up in the accent's table, two in `blends`. An unknown sign such as "?x"
    // has no spellings there and so gives no step.
    for (const count of [1, 2]) {
      if (sound + count > sounds.length) continue;
      const wanted = sounds.slice(sound, sound + count).join(' ');
      const usual = (count === 1 ? spellings[accent] : blends)[wanted];
      for (const [rank, spelling] of (usual?.split(' ') ?? []).entries()) {
        // "ck" stands third for k, at rank 2, and costs 1 + 2 / 20 = 1.1. A blend is charged like
        // a single sound, so "x" spells "k s" for 1.
        if (rest.startsWith(spelling)) steps.push({ length: spelling.length, count, cost: 1 + rank / 20 });
      }
    }
    const silent = silentLetters.exec(rest)?.[0];
    // A word can't begin with a silent letter other than h, as in "hour". "make" costs 1 + 1 +
    // 1.05 for its sounds and 1.5 for the silent e, 4.55 in all.
    if (silent && (letter > 0 || silent === 'h')) steps.push({ length: silent.length, count: 0, cost: 1.5 });
    // Apostrophes, hyphens and blanks have no sound and cost nothing.
    if (!/[a-z]/.test(rest[0] ?? '')) steps.push({ length: 1, count: 0, cost: 0 });
    return steps;
  }

  return bestFrom(0, 0)?.units;
}
