// Makes phonetics for words that have no handwritten one. American phonetics come from CMUdict or eSpeak NG; British
// ones are made from them with the vowels of eSpeak's British voice.

import openEspeak from '@echogarden/espeak-ng-emscripten';
import { alignSounds, countVowels, soundsOf, soundsOfSyllable } from './phonetics.ts';

type Phonetics = { us: string; uk: string };
/** The part of speech of a word's first meaning. */
export type Kind = 'noun' | 'verb' | 'other';

/** Vowels have a stress, as in CMUdict: "1" is the main one. Consonants have none. */
type Sound = { sign: string; stress?: string };

const isVowel = (sign: string): boolean => /^j?[aeiouæɑɒɔəɜɪʊʌ]/.test(sign);
const isWeak = (sign: string): boolean => /^[əɪʊiu]$/.test(sign);

const arpabetSigns: Record<string, string> = {
  AA: 'ɑː',
  AE: 'æ',
  AH: 'ʌ',
  AO: 'ɔː',
  AW: 'aʊ',
  AY: 'aɪ',
  EH: 'e',
  ER: 'ɜːr',
  EY: 'eɪ',
  IH: 'ɪ',
  IY: 'iː',
  OW: 'oʊ',
  OY: 'ɔɪ',
  UH: 'ʊ',
  UW: 'uː',
  B: 'b',
  CH: 'tʃ',
  D: 'd',
  DH: 'ð',
  F: 'f',
  G: 'g',
  HH: 'h',
  JH: 'dʒ',
  K: 'k',
  L: 'l',
  M: 'm',
  N: 'n',
  NG: 'ŋ',
  P: 'p',
  R: 'r',
  S: 's',
  SH: 'ʃ',
  T: 't',
  TH: 'θ',
  V: 'v',
  W: 'w',
  Y: 'j',
  Z: 'z',
  ZH: 'ʒ',
};
const weakArpabetSigns: Record<string, string> = { AH: 'ə', ER: 'ər', IY: 'i' };

function readArpabet(arpabet: string): Sound[] {
  // Splits ER, CMUdict's sign for the vowel of "her", if it's unstressed and before another vowel: its r begins the
  // next syllable.
  return arpabet
    .replace(/ER[02](?= [A-Z]+\d)/g, 'AH0 R')
    .split(' ')
    .map((code) => {
      const name = code.replace(/\d/, '');
      const stress = /\d/.exec(code)?.[0];
      return { sign: (stress === '0' && weakArpabetSigns[name]) || (arpabetSigns[name] ?? ''), stress };
    });
}

/** The signs of eSpeak NG that we write differently. A blank separates two sounds. */
const espeakSigns: [RegExp, string][] = [
  [/[_\s]+/g, ' '],
  [/ɹ/g, ' r'],
  [/ɛ/g, 'e'],
  [/ɡ/g, 'g'],
  [/x/g, 'k'],
  [/o(?!ʊ)/g, 'ɒ'],
  [/[ɾʔ]/g, 't'],
  [/ᵻ/g, 'ɪ'],
  [/ɔ(?![ːɪ])/g, 'ɔː'],
  [/ɑ\u0303/g, 'ɑː n'],
  [/ɔː\u0303/g, 'ɔː n'],
  [/n\u0329/g, 'ə n'],
  [/ʲ/g, ' j'],
  [/ɐ/g, 'ə'],
  [/əl/g, 'ə l'],
  [/ɚ/g, ' ər'],
  [/aɪə/g, 'aɪ ə'],
  [/(?<=[ˈˌ])iə/g, 'iː ə'],
  [/iə/g, 'i ə'],
  [/(?<![aeɔ])ɪ(?= [ˈˌ]?[aeiouæɑɒɔəɜɪʊʌ])/g, 'i'],
];

function readEspeak(ipa: string): Sound[] {
  return espeakSigns
    .reduce((text, [sign, ours]) => text.replace(sign, ours), ipa)
    .split(' ')
    .filter(Boolean)
    .map((phone) => {
      const sign = phone.replace(/[ˈˌ]/g, '');
      return isVowel(sign) ? { sign, stress: phone.includes('ˈ') ? '1' : phone.includes('ˌ') ? '2' : '0' } : { sign };
    });
}

/**
 * Chooses the sounds that fit the part of speech: "record" and "detail" are stressed differently as nouns and verbs,
 * and CMUdict may have either first.
 */
function chooseReading([usual, ...others]: Sound[][], kind: Kind): Sound[] {
  const stressOf = (sounds: Sound[]) => {
    const vowels = sounds.flatMap(({ stress }) => stress ?? []);
    return vowels.length === 2 ? vowels.lastIndexOf('1') : -1;
  };
  const wanted = { noun: 0, verb: 1, other: -1 }[kind];
  const isOther = wanted >= 0 && stressOf(usual!) === 1 - wanted;
  return (isOther && others.find((sounds) => stressOf(sounds) === wanted)) || usual!;
}

const VERB_PREFIX = /^(?:out|over|under|counter)(?=...)/;

/** "Undermine" and "overrule" are stressed on the verb, though CMUdict may have the stress on the prefix. */
function stressVerb(word: string, sounds: Sound[]): Sound[] {
  const prefix = VERB_PREFIX.exec(word)?.[0];
  const vowels = sounds.filter(({ stress }) => stress);
  const verb = vowels[prefix === 'out' ? 1 : 2];
  if (!prefix || vowels[0]?.stress !== '1' || verb?.stress !== '2') return sounds;
  return sounds.map((sound) =>
    sound === verb ? { ...sound, stress: '1' } : sound === vowels[0] ? { ...sound, stress: '2' } : sound,
  );
}

/**
 * Writes sounds as a phonetic with syllables. `halfway` is the first sound of a compound's second half, where a new
 * syllable must begin: house-work.
 */
function writePhonetic(sounds: Sound[], halfway: number): string {
  const syllables: { text: string; mark: string }[] = [];
  let onset: string[] = [];
  for (const [place, { sign, stress }] of sounds.entries()) {
    const last = syllables.at(-1);
    if (place === halfway && last) {
      last.text += onset.join('');
      onset = [];
    }
    if (stress === undefined) {
      onset.push(sign);
      continue;
    }
    const keep = syllables.length ? codaLength(onset, stress !== '0') : 0;
    if (last) last.text += onset.slice(0, keep).join('');
    syllables.push({ text: onset.slice(keep).join('') + sign, mark: stress === '1' ? 'ˈ' : stress === '2' ? 'ˌ' : '' });
    onset = [];
  }
  const last = syllables.at(-1);
  if (last) last.text += onset.join('');
  if (syllables.length === 1) return last?.text ?? '';
  // Endings such as -ation decide which syllable has the main stress. Otherwise it's the last syllable that `sounds`
  // marks with a main stress.
  const marks = syllables.map(({ mark }) => mark);
  const plain = syllables.map(({ text }) => text).join('-');
  const fromEnd = halfway ? 0 : plain.endsWith('eɪ-ʃən') ? 2 : /.-bɪ-lə-ti$/.test(plain) ? 3 : 0;
  const anyMain = Math.max(marks.lastIndexOf('ˈ'), marks.includes('ˈ') ? 0 : marks.indexOf('ˌ'), 0);
  const main = fromEnd ? syllables.length - fromEnd : anyMain;
  const second = syllables.findIndex(({ mark, text }, i) => mark && !(i === main - 1 && /ɪ|^e[nmk]$/.test(text)));
  return syllables.map(({ text }, i) => (i === main ? 'ˈ' : i === second && i < main ? 'ˌ' : '') + text).join('-');
}

/**
 * How many of the consonants between two vowels belong to the first syllable. The second syllable gets as many as an
 * English syllable can begin with.
 */
function codaLength(consonants: string[], stressFollows: boolean): number {
  const pair = consonants.slice(-2).join(' ');
  if (consonants.at(-1) === 'ŋ') return consonants.length;
  const opening = stressFollows && /(?:^| )(s [ptk](?: [rlwj])?)$/.exec(consonants.join(' '))?.[1];
  if (opening) return consonants.length - opening.split(' ').length;
  if (/^(?:[pbtdkgfθʃ] r|[pbkgfs] l|[tdkgs] w|[pbtdkgfvmhn] j)$/.test(pair)) return consonants.length - 2;
  return Math.max(0, consonants.length - 1);
}

/**
 * Finds for each sound the one that another speaker has in its place. A /j/ before a vowel, as in the British "new", is
 * part of the vowel.
 */
function partnersOf(sounds: Sound[], others: Sound[]): (Sound | undefined)[] {
  const known = new Map<number, { cost: number; partners: (Sound | undefined)[] }>();
  const costOf = (one: Sound, other: Sound) =>
    one.sign === other.sign ? 0 : isVowel(one.sign) !== isVowel(other.sign) ? 9 : isVowel(one.sign) ? 0.4 : 1;
  function best(i: number, j: number): { cost: number; partners: (Sound | undefined)[] } {
    const [one, other] = [sounds[i], others[j]];
    if (!one) return { cost: others.length - j, partners: [] };
    const key = i * 100 + j;
    const earlier = known.get(key);
    if (earlier) return earlier;
    const alone = best(i + 1, j);
    const ways = [{ cost: alone.cost + 1, partners: [undefined, ...alone.partners] }];
    if (other) {
      const both = best(i + 1, j + 1);
      ways.push({ cost: both.cost + costOf(one, other), partners: [other, ...both.partners] });
      const skipped = best(i, j + 1);
      ways.push({ cost: skipped.cost + 0.9, partners: skipped.partners });
    }
    const found = ways.reduce((a, b) => (b.cost < a.cost ? b : a));
    known.set(key, found);
    return found;
  }
  return best(0, 0).partners;
}

/**
 * Corrects American vowels: CMUdict writes many weak ones alike, and has some accents that learners shouldn't copy. The
 * spelling and the British vowels show the right ones.
 */
function mendAmerican(word: string, phonetic: string, british: (string | undefined)[]): string {
  const units = alignSounds(word, soundsOf(phonetic, 'us'), 'us')?.filter(({ sounds }) =>
    sounds.some((sound) => countVowels(sound, 'us')),
  );
  const syllables = phonetic.split('-');
  return (
    syllables
      .map((syllable, i) => {
        const letters =
          units?.length === syllables.length ? word.slice(units[i]?.start) : i ? '' : word.replace(/^[^aeiou]+/, '');
        const other = british[i] ?? '';
        const isLast = i === syllables.length - 1 && i > 0;
        const isWeak = !/[ˈˌ]/.test(syllable) && syllables.length > 1;
        if (/^(?:au|aw)/.test(letters)) return syllable.replace(/ɑː(?!r)/, 'ɔː');
        if (syllables.length === 1 && /o(?:ss|st|ff?|ft|ugh)$/.test(word)) return syllable.replace('ɑː', 'ɔː');
        if (letters.startsWith('a') && other === 'æ') return syllable.replace(/e$/, 'æ');
        if (!isWeak) return syllable;
        if (i === 0 && /^e[nmx]/.test(word)) return syllable.replace(/^e/, 'ɪ');
        if (i === 0 && /^(?:[bdr]|pr)e/.test(word) && /^(?:[bdr]|pr)ə$/.test(syllable))
          return syllable.replace('ə', 'ɪ');
        if (i === 0 && /^u[np]/.test(word)) return syllable.replace(/^ə/, 'ʌ');
        if (other === 'ʌ' && letters.startsWith('u') && !/^(?:su(?!bcon|bter|bstan|bcu)|cr?u|fru)/.test(word))
          return syllable.replace('ə', 'ʌ');
        if (!isLast && other === 'uː' && letters.startsWith('u')) return syllable.replace('ə', 'u');
        if (other === 'ɜː') return syllable.replace('ər', 'ɜːr');
        if (/^i(?:t[iy]|bl)/.test(letters)) return syllable.replace(/(?<![aeɔ])ɪ/, 'ə');
        if (other === 'ə') {
          if (isLast) return syllable.replace(/e(?=nt$)/, 'ə');
          if (i === 0) return syllable.replace(/æ|oʊ/, 'ə');
        }
        if (isLast) {
          const isClear =
            other === 'ɪ' &&
            !/(?:ness|less|th)$/.test(word) &&
            (/^in|^a[ng]+e/.test(letters) || !/ə[rlnm]/.test(syllable));
          const full = /ie[sd]$/.test(word) ? syllable : syllable.replace(/i(?=[^aeɔɪː]+$)/, 'iː');
          return full.replace(/iː$/, letters.startsWith('ee') ? 'iː' : 'i').replace('ə', isClear ? 'ɪ' : 'ə');
        }
        if (other === 'ɪ' && /^[ei](?!l)|^age/.test(letters)) {
          const isBeforeVowel = isVowel(syllables[i + 1]?.replace(/[ˈˌ]/, '') ?? '');
          return syllable.replace(isBeforeVowel ? /ə(?!r)/ : /ə(?!r)|iː?$/, 'ɪ');
        }
        return syllable;
      })
      .join('-')
      .replace(/n-tʃən/, 'n-ʃən')
      // Removes the ə before l where the spelling has no vowel, as in "cycling" and "subtly".
      .replace(/-([^-ə]+)ə-l(?=ɪŋ$|ɪst$|i$)/, (both, onset) =>
        /[bcdfgkptz]l(?:ing|ist|y)$/.test(word) ? `-${onset}l` : both,
      )
      .replace(/ə-wə/, 'u-ə')
      .replace(/(?<![ˈˌ][^-]*)([ui])ː-(?=[əɪe])/, '$1-')
      .replace(/^([^ˈ-]*j)uː-ˈ/, '$1u-ˈ')
      // Removes a doubled r, as in Jurassic, deterrent and savoury.
      .replace(/ʊr-(ˈ?)r/, 'ʊ-$1r')
      .replace(/(ˈ[^-]*ɜːr)-r/, '$1-')
      .replace(/ɜːr-r/, 'ə-r')
      .replace(/([ui])ːr/, (_, vowel) => (vowel === 'u' ? 'ʊr' : 'ɪr'))
      // Shortens iː before r, as in "hearing", but not in the prefixes de-, re- and pre-, as in "rerun".
      .replace(/(?<!^[ˈˌ]?(?:d|p?r))iː-r/, 'ɪ-r')
      // "Fire" and "our" have one syllable, as in our lessons; "flower" has two.
      .replace(/a([ɪʊ])(?:-ə)?r/, (both, glide) => (/[iy]re|our/.test(word) ? `a${glide}ər` : both))
      .replace(/^[ˈˌ](?=[^-]+$)/, '')
  );
}

/**
 * Words in which Britons say the a as in "father", before n, m or s and another consonant. eSpeak NG also does so in
 * pants, fantasy and plastic, which is wrong.
 */
const LONG_A = anyOf(`
  advan vantage answer aunt ^ranch branch blanch lanche chanc chant danc france francis$ glanc lance lancing pranc tranc
  stanc enhanc plant grant slant can't shan't command demand remand reprimand slander alexand example sample
  ask rascal master disaster plaster past last fast vast cast blast mast contrast ghast gasted nasty
  pass class glass grass brass gasp clasp grasp rasp aft alf alv ath augh aph`);
/** Words that match `LONG_A`, but have a short a. */
const SHORT_A = anyOf(`
  alask gasket pasta$ pastel pastich pasty pastille passi[vo] passe$ passen passag iconocl elast plastic lastic [ct]astic astig
  fastid castra mastec mastic mastif classi brasser lancas sanct`);

function anyOf(parts: string): RegExp {
  return new RegExp(parts.trim().replace(/\s+/g, '|'));
}

/** Turns an American phonetic into the British one: without an r before consonants, and with British vowels. */
function toBritish(word: string, american: string, others: Sound[], stressed?: number): string {
  const syllables = american.split('-').map((syllable, i) => ({
    mark: stressed === undefined ? /^[ˈˌ]?/.exec(syllable)![0] : i === stressed ? 'ˈ' : '',
    signs: soundsOfSyllable(syllable, 'us').flatMap((sign) => (/.r$/.test(sign) ? [sign.slice(0, -1), 'r'] : [sign])),
  }));
  const all = syllables.flatMap(({ signs }) => signs);
  const partners = partnersOf(
    all.map((sign) => ({ sign })),
    others,
  );
  let place = 0;
  return syllables
    .map(({ mark, signs }) => {
      const written = signs.map((sign) => {
        const [before = '', next = ''] = [all[place - 1], all[place + 1]];
        const other = partners[place++]?.sign;
        if (sign === 'r') return isVowel(next) ? 'r' : '';
        if (!isVowel(sign)) return sign;
        const isBeforeR = next === 'r';
        const isDropped = isBeforeR && !isVowel(all[place + 1] ?? '');
        const vowel = britishVowel(sign, other, {
          word,
          isStressed: mark !== '' || syllables.length === 1,
          isBeforeR,
          isDropped,
        });
        return other?.startsWith('j') && /^[tdnszθ]$/.test(before) && /^[uʊ]/.test(vowel) ? `j${vowel}` : vowel;
      });
      return mark + written.join('');
    })
    .join('-')
    .replace(/r-(?=[aeiouæɑɒɔəɜɪʊʌ])/g, '-r');
}

/**
 * The vowel that Britons stress where Americans stress another one, such as the first of "ballet". Both phonetics must
 * come from eSpeak NG, as two sources differ for other reasons, too.
 */
function stressOfBritons(count: number, american: Sound[], british: Sound[]): number | undefined {
  const [ours, others] = [american, british].map((sounds) => {
    const vowels = sounds.flatMap(({ stress }) => stress ?? []);
    return vowels.length === count ? vowels.lastIndexOf('1') : -1;
  });
  return ours === others || ours === -1 || others === -1 ? undefined : others;
}

type VowelPlace = { word: string; isStressed: boolean; isBeforeR: boolean; isDropped: boolean };

function britishVowel(
  us: string,
  other: string | undefined,
  { word, isStressed, isBeforeR, isDropped }: VowelPlace,
): string {
  const plain = { oʊ: 'əʊ', ɑː: isBeforeR ? 'ɑː' : 'ɒ' }[us] ?? us;
  const uk = other?.replace('j', '');
  if (/^[ɪeʊ]$/.test(us) && (isDropped || (isBeforeR && /^(?:iː|eə|ɔː|ʊə)$/.test(uk ?? '')))) return `${us}ə`;
  if (!uk) return isStressed || !/^(?:e|ɔː|oʊ)$/.test(us) ? plain : 'ə';
  if (uk === 'aɪ' && /ile|[iy][sz]a|^d[iy]/.test(word)) return uk;
  if (us === 'ə' && uk === 'ɔː' && isDropped) return uk;
  if (isWeak(us) ? isWeak(uk) || !isStressed : isWeak(uk) && isStressed) return plain;
  const isKept =
    (us === 'æ' && /a[nms][^aeiouyh]/.test(word) && (!LONG_A.test(word) || SHORT_A.test(word))) ||
    (us === 'ʌ' && word.includes('one')) ||
    (us === 'ɔː' && /al[^o]/.test(word)) ||
    (us === 'ɜː' && uk === 'ɔː') ||
    (us === 'e' && uk === 'ɜː') ||
    (us === 'eɪ' && uk === 'ə' && /at(?:ed?|ing)$/.test(word)) ||
    (us === 'oʊ' && uk === 'ɒ' && !isStressed);
  return isKept ? plain : uk;
}

export type Questions = {
  /** The phonetics of a word in CMUdict, the most usual one first. */
  arpabetOf(word: string): string[];
  /** Whether a word is usual enough to be half of a compound. */
  isCommon(word: string): boolean;
};

export type Pronounce = (word: string, kind: Kind) => Phonetics;

export async function openPhonetics({ arpabetOf, isCommon }: Questions): Promise<Pronounce> {
  const speaker = await new (await openEspeak()).eSpeakNGWorker();
  const voices = { us: 'en-us', uk: 'en-gb-x-rp' };
  const ipaOf = (word: string, accent: keyof typeof voices) => {
    speaker.set_voice(voices[accent], '', 0, 0, 0);
    return speaker.synthesize_ipa(word).ipa;
  };
  const fromCmu = (word: string) => arpabetOf(word).map(readArpabet);
  const fromEspeak = (word: string) =>
    readEspeak(
      ipaOf(word, 'us')
        .replace(/ɜː/g, 'ɜːr')
        .replace(/iə(?=_ɹ)/g, 'ɪ')
        // An r before another vowel begins the next syllable.
        .replace(/ɚ_(?:ɹ_)?(?=[ˈˌ]?[aeiouæɑɔəɜɪʊʌɛɐɚᵻ])/g, 'ə_ɹ_')
        // "Encourage" begins with the prefix en-, whose n isn't /ŋ/.
        .replace(/ŋ(?=_[kɡ](?:_[ɹlw])?_ˈ)/g, 'n'),
    );

  /** How many sounds the first half of a compound has, so that no syllable has sounds of both halves: house-work. */
  function halfwayOf(word: string, sounds: Sound[], read: (word: string) => Sound[] | undefined): number {
    const textOf = (parts: Sound[] | undefined) => parts?.map(({ sign }) => sign).join(' ') ?? '';
    // Tries the longest first half first: sports-wear, not sport-swear.
    for (let cut = word.length - 2; cut >= 2; cut--) {
      const [first, second] = [word.slice(0, cut), word.slice(cut).replace('-', '')];
      if (!word.includes('-') && (cut < 3 || second.length < 3)) continue;
      if (!isCommon(first) || !(isCommon(second) || first === VERB_PREFIX.exec(word)?.[0])) continue;
      const half = read(first);
      if (half && `${textOf(half)} ${textOf(read(second))}` === textOf(sounds)) return half.length;
    }
    return 0;
  }

  return (word, kind) => {
    const ours = fromCmu(word);
    const reading = ours.length ? chooseReading(ours, kind) : fromEspeak(word);
    const sounds = kind === 'verb' ? stressVerb(word, reading) : reading;
    const halfway = halfwayOf(word, sounds, ours.length ? (half) => fromCmu(half)[0] : fromEspeak);
    // The British "new" has a /j/, which is counted as part of the vowel.
    const others = readEspeak(ipaOf(word, 'uk').replace(/j_(?=[ˈˌ]?[uʊɔ])/g, 'j'));
    const partners = partnersOf(sounds, others);
    const british = sounds.flatMap(({ stress }, i) => (stress ? [partners[i]?.sign] : []));
    const us = mendAmerican(word, writePhonetic(sounds, halfway), british);
    return { us, uk: toBritish(word, us, others, stressOfBritons(us.split('-').length, fromEspeak(word), others)) };
  };
}
