// Makes the phonetics in dictionary.txt. American ones come from CMUdict or eSpeak NG; British ones are made from
// the American ones.

import openEspeak from '@echogarden/espeak-ng-emscripten';
import { alignSounds, countVowels, soundsOf, soundsOfSyllable } from './phonetics.ts';

type Phonetics = { us: string; uk: string };
export type Kind = 'noun' | 'verb' | 'other';

/** The stress of a vowel, as in CMUdict: "1" main, "2" secondary, "0" none. */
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
  // Splits the vowel ER before another vowel, since its r begins the next syllable.
  return arpabet
    .replace(/ER[02](?= [A-Z]+\d)/g, 'AH0 R')
    .split(' ')
    .map((code) => {
      const name = code.replace(/\d/, '');
      const stress = /\d/.exec(code)?.[0];
      return { sign: (stress === '0' && weakArpabetSigns[name]) || (arpabetSigns[name] ?? ''), stress };
    });
}

const espeakToOurSigns: [RegExp, string][] = [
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
  return espeakToOurSigns
    .reduce((text, [sign, ours]) => text.replace(sign, ours), ipa)
    .split(' ')
    .filter(Boolean)
    .map((phone) => {
      const sign = phone.replace(/[ˈˌ]/g, '');
      return isVowel(sign) ? { sign, stress: phone.includes('ˈ') ? '1' : phone.includes('ˌ') ? '2' : '0' } : { sign };
    });
}

/** Chooses by stress: "record" is stressed differently as a noun and as a verb. */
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

/** Moves the main stress from the prefix to the verb, as in "undermine". */
function stressVerb(word: string, sounds: Sound[]): Sound[] {
  const prefix = VERB_PREFIX.exec(word)?.[0];
  const vowels = sounds.filter(({ stress }) => stress);
  const verb = vowels[prefix === 'out' ? 1 : 2];
  if (!prefix || vowels[0]?.stress !== '1' || verb?.stress !== '2') return sounds;
  return sounds.map((sound) =>
    sound === verb ? { ...sound, stress: '1' } : sound === vowels[0] ? { ...sound, stress: '2' } : sound,
  );
}

/** In a compound, a new syllable begins at `secondWordStart`: house-work. */
function writePhonetic(sounds: Sound[], secondWordStart: number): string {
  const syllables: { text: string; mark: string }[] = [];
  let onset: string[] = [];
  for (const [place, { sign, stress }] of sounds.entries()) {
    const last = syllables.at(-1);
    if (place === secondWordStart && last) {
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
  const marks = syllables.map(({ mark }) => mark);
  const plain = syllables.map(({ text }) => text).join('-');
  // Endings such as -ation decide which syllable has the main stress.
  const fromEnd = secondWordStart ? 0 : plain.endsWith('eɪ-ʃən') ? 2 : /.-bɪ-lə-ti$/.test(plain) ? 3 : 0;
  const anyMain = Math.max(marks.lastIndexOf('ˈ'), marks.includes('ˈ') ? 0 : marks.indexOf('ˌ'), 0);
  const main = fromEnd ? syllables.length - fromEnd : anyMain;
  const second = syllables.findIndex(({ mark, text }, i) => mark && !(i === main - 1 && /ɪ|^e[nmk]$/.test(text)));
  return syllables.map(({ text }, i) => (i === main ? 'ˈ' : i === second && i < main ? 'ˌ' : '') + text).join('-');
}

/** Maximal onset principle: the next syllable gets as many consonants as it can begin with. */
function codaLength(consonants: string[], stressFollows: boolean): number {
  const pair = consonants.slice(-2).join(' ');
  if (consonants.at(-1) === 'ŋ') return consonants.length;
  const opening = stressFollows && /(?:^| )(s [ptk](?: [rlwj])?)$/.exec(consonants.join(' '))?.[1];
  if (opening) return consonants.length - opening.split(' ').length;
  if (/^(?:[pbtdkgfθʃ] r|[pbkgfs] l|[tdkgs] w|[pbtdkgfvmhn] j)$/.test(pair)) return consonants.length - 2;
  return Math.max(0, consonants.length - 1);
}

/** Aligns two pronunciations: returns the sound of `others` that corresponds to each of `sounds`. */
function alignPronunciations(sounds: Sound[], others: Sound[]): (Sound | undefined)[] {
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

/** Corrects weak vowels by the spelling and the British vowels, since CMUdict has one sign for several. */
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
      // Removes ə before l if the spelling has no vowel there: "cycling".
      .replace(/-([^-ə]+)ə-l(?=ɪŋ$|ɪst$|i$)/, (both, onset) =>
        /[bcdfgkptz]l(?:ing|ist|y)$/.test(word) ? `-${onset}l` : both,
      )
      .replace(/ə-wə/, 'u-ə')
      .replace(/(?<![ˈˌ][^-]*)([ui])ː-(?=[əɪe])/, '$1-')
      .replace(/^([^ˈ-]*j)uː-ˈ/, '$1u-ˈ')
      // Removes a doubled r, as in "Jurassic".
      .replace(/ʊr-(ˈ?)r/, 'ʊ-$1r')
      .replace(/(ˈ[^-]*ɜːr)-r/, '$1-')
      .replace(/ɜːr-r/, 'ə-r')
      .replace(/([ui])ːr/, (_, vowel) => (vowel === 'u' ? 'ʊr' : 'ɪr'))
      // Shortens iː before r, as in "hearing", but not in prefixes such as re-.
      .replace(/(?<!^[ˈˌ]?(?:d|p?r))iː-r/, 'ɪ-r')
      // Makes "fire" and "our" one syllable, but leaves two to "flower".
      .replace(/a([ɪʊ])(?:-ə)?r/, (both, glide) => (/[iy]re|our/.test(word) ? `a${glide}ər` : both))
      .replace(/^[ˈˌ](?=[^-]+$)/, '')
  );
}

/** Words with the long a of "father" in British English. */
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

function toBritish(word: string, american: string, others: Sound[], stressed?: number): string {
  const syllables = american.split('-').map((syllable, i) => ({
    mark: stressed === undefined ? /^[ˈˌ]?/.exec(syllable)![0] : i === stressed ? 'ˈ' : '',
    signs: soundsOfSyllable(syllable, 'us').flatMap((sign) => (/.r$/.test(sign) ? [sign.slice(0, -1), 'r'] : [sign])),
  }));
  const all = syllables.flatMap(({ signs }) => signs);
  const partners = alignPronunciations(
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

/** Which vowel Britons stress, if Americans stress another one, as in "ballet". */
function differingBritishStress(count: number, american: Sound[], british: Sound[]): number | undefined {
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
  /** All entries of CMUdict for a word, the most usual first. */
  arpabetOf(word: string): string[];
  /** Only common words can be half of a compound. */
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
        // An r before a vowel begins the next syllable.
        .replace(/ɚ_(?:ɹ_)?(?=[ˈˌ]?[aeiouæɑɔəɜɪʊʌɛɐɚᵻ])/g, 'ə_ɹ_')
        // Turns eSpeak NG's /ŋ/ at the end of a prefix into /n/, as in "encourage".
        .replace(/ŋ(?=_[kɡ](?:_[ɹlw])?_ˈ)/g, 'n'),
    );

  /** The index of the first sound of a compound's second word, or 0 for other words. */
  function findSecondWord(word: string, sounds: Sound[], read: (word: string) => Sound[] | undefined): number {
    const textOf = (parts: Sound[] | undefined) => parts?.map(({ sign }) => sign).join(' ') ?? '';
    // The longest first word wins: sports-wear, not sport-swear.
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
    const secondWordStart = findSecondWord(word, sounds, ours.length ? (half) => fromCmu(half)[0] : fromEspeak);
    // Counts the British /juː/ in "new" as one sound, so that it can be matched with the American /uː/.
    const others = readEspeak(ipaOf(word, 'uk').replace(/j_(?=[ˈˌ]?[uʊɔ])/g, 'j'));
    const partners = alignPronunciations(sounds, others);
    const british = sounds.flatMap(({ stress }, i) => (stress ? [partners[i]?.sign] : []));
    const us = mendAmerican(word, writePhonetic(sounds, secondWordStart), british);
    // Compares the stress of eSpeak NG's American and British voices, since CMUdict marks stress by other rules.
    const stressed = differingBritishStress(us.split('-').length, fromEspeak(word), others);
    return { us, uk: toBritish(word, us, others, stressed) };
  };
}
