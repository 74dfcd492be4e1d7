import { otherSpelling, taughtSpelling } from '../../../src/app/values/spellings.ts';
import { partsOfSpeechWithForm, possibleBases, type FormName } from '../../content/forms.ts';
import { readDictionaryWords, taughtLexicon, type Entry } from '../../content/lexicon.ts';
import { taughtSources } from '../../content/source.ts';

/** Parts of speech, each with its letter in a tagged sentence (`tag`). */
export const KINDS = {
  do: 'v',
  does: 'z',
  did: 'd',
  done: 'n',
  doing: 'g',
  thing: 't',
  things: 's',
  /** Uncountable noun. */
  stuff: 'm',
  adj: 'a',
  adv: 'r',
  better: 'c',
  best: 'x',
  name: 'N',
  number: '0',
  ordinal: 'o',
  year: 'y',
  /** Begins with a vowel sound: "hour", but not "university". */
  vowel: 'V',
  consonant: 'C',
  /** A wrong regular form, such as "buyed". */
  madeup: 'X',
} as const;
export type Kind = keyof typeof KINDS;

const FORM_KINDS: Record<FormName, Kind> = {
  '3s': 'does',
  ing: 'doing',
  past: 'did',
  pp: 'done',
  pl: 'things',
  cmp: 'better',
  sup: 'best',
};

/** Never nouns or verbs, even if the dictionary lists them as such, for example "can". */
const FUNCTION_WORDS = new Set(
  `a an the this that these those something nothing everything anything someone nobody everyone somebody everybody anybody anyone
  i you he she it we they me him her us them my your his its our their mine yours hers
  ours theirs myself yourself himself herself itself ourselves themselves am is are was were be been being will would
  can could shall should may might must and or but so if because when while than as at by for from in into of off on
  onto out over to up with without about after before since until under between through during not no yes oh ok okay
  please who whom whose which what where why how there here then too very just also only even ever never always
  unless every each all both any some many much more most other another such own well back down away one`.split(/\s+/),
);
const NUMBERS = new Set(
  'two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen sixteen seventeen eighteen nineteen twenty thirty forty fifty sixty seventy eighty ninety hundred thousand'.split(
    ' ',
  ),
);

type Word = {
  kinds: string;
  bases: readonly string[];
  /** The correction of a wrong regular form: "bought" for "buyed". */
  right?: string;
};

const { words: taught } = taughtSources();
const lexicon = taughtLexicon();
export const allWords: ReadonlySet<string> = new Set(readDictionaryWords());
const taughtForms = Map.groupBy(
  taught.flatMap((word) => Object.values(word.forms).flatMap((forms) => forms.map((form) => ({ form, word })))),
  ({ form }) => form,
);

/** True for misspelt forms such as "openning", which the lexicon accepts as a form of "open". */
const isWrongForm = (word: string) =>
  /(?:ing|ed)$/.test(word) && !/(?:is|ys|ll|our)(?:ing|ed)$/.test(word) && !/[^VC]/.test(wordOf(word).kinds);

/** Words of two letters don't count, since they can be Chinese names, such as "He". */
export const isFunctionWord = (word: string): boolean =>
  word.length > 2 && !/^(?:May|Will|You)$/.test(word) && FUNCTION_WORDS.has(word.toLowerCase());

export const isKnown = (word: string): boolean =>
  allWords.has(word) || word in OTHER_PASTS || (lexicon.find(word) !== undefined && !isWrongForm(word));

/** Misspelt words are corrected only to taught words and to this many of the most frequent words. */
const COMMON_WORDS = 6000;
export const usualWords: ReadonlySet<string> = new Set(
  [...taught.map(({ headword }) => headword), ...taughtForms.keys(), ...[...allWords].slice(0, COMMON_WORDS)].filter(
    (word) => /^[a-z]+$/.test(word),
  ),
);

/** Taught words that need a capital, by their spelling in lower case: "february" leads to "February". */
export const usualNames: ReadonlyMap<string, string> = new Map(
  taught.flatMap(({ headword }) => (/^[A-Z][a-z]{5,}$/.test(headword) ? [[headword.toLowerCase(), headword]] : [])),
);

const known = new Map<string, Word>();
/** The cache is emptied at this size, or made-up words would fill the memory. */
const MOST_KNOWN = 100_000;

export function wordOf(written: string): Word {
  const found = known.get(written);
  if (found) return found;
  const word = describe(written);
  if (known.size >= MOST_KNOWN) known.clear();
  known.set(written, word);
  return word;
}

function describe(written: string): Word {
  const small = written.toLowerCase();
  const text = taughtSpelling(small) ?? small;
  if (FUNCTION_WORDS.has(text)) return { kinds: '', bases: [text] };
  if (/^(?:19|20)\d\d$/.test(text)) return { kinds: KINDS.year, bases: [text] };
  if (text === '1') return { kinds: '', bases: [text] };
  if (/^\d+(?:st|nd|rd|th)$/.test(text)) return { kinds: KINDS.ordinal, bases: [text] };
  if (/^[\d.,:]+$/.test(text) || text.split('-').every((part) => NUMBERS.has(part)))
    return { kinds: KINDS.number, bases: [text] };
  const pastOf = OTHER_PASTS[text];
  if (pastOf) return { kinds: KINDS.did + KINDS.done + KINDS.consonant, bases: [text, pastOf] };
  const singular = OTHER_PLURALS[text];
  if (singular) return { kinds: KINDS.things + KINDS.consonant, bases: [text, singular] };
  const found = [written, text, ...possibleBases(text)].map((one) => lexicon.find(one));
  const entries = [
    ...(taughtForms.get(text) ?? []).map(({ word }): Entry => word),
    ...found,
    ...found.flatMap((entry) => entry?.meanings.map((meaning) => lexicon.find(formOf(meaning)?.[1] ?? ''))),
  ].filter((entry) => entry !== undefined);
  const kinds = new Set<string>();
  const bases = new Set<string>([text]);
  for (const entry of entries) {
    const { headword, forms = {} } = entry;
    if (headword.toLowerCase() === text) for (const kind of kindsOf(entry)) kinds.add(kind);
    for (const [name, values] of Object.entries(forms) as [FormName, string[]][]) {
      if (!values.includes(text)) continue;
      kinds.add(KINDS[FORM_KINDS[name]]);
      bases.add(headword.toLowerCase());
    }
  }
  if (kinds.has(KINDS.thing) && SAME_PLURAL.test(text)) kinds.add(KINDS.things);
  const isAlsoPastOf = ALSO_PASTS[text];
  if (isAlsoPastOf) {
    kinds.add(KINDS.did).add(KINDS.done);
    bases.add(isAlsoPastOf);
  }
  if (/-(?:year|month|week|day|hour|minute|metre|page)(?:-old)?$/.test(text)) kinds.add(KINDS.adj);
  // Some past participles in -t are also past forms: "burnt".
  if (kinds.has(KINDS.done) && !kinds.has(KINDS.do) && /[lmnp]t$/.test(text)) kinds.add(KINDS.did);
  const right = kinds.size || allWords.has(text) ? undefined : rightFormOf(text);
  if (right) return { kinds: KINDS.madeup, bases: [text], right };
  // Unknown words with a capital are names, unless they end in -s or -ly.
  if (!entries.length && /^[A-Z]/.test(written) && !/(?:[^s]s|ly)$/.test(written)) kinds.add(KINDS.name);
  // Abbreviations such as "USB" begin like "you".
  const sound = /^U[A-Z]/.test(written) ? 'j' : lexicon.pronounce(text, 'us')[0]?.replace(/^[ˈˌ]/, '');
  if (sound && !text.startsWith('hist')) kinds.add(/^[aeiouæɑɒɔəɜɪʊʌ]/.test(sound) ? KINDS.vowel : KINDS.consonant);
  return { kinds: [...kinds].join(''), bases: [...bases] };
}

/** Finds the base form in the entry of an inflected form: "given" has the meaning （give 的过去分词）. */
const formOf = ({ senses }: Entry['meanings'][number]): RegExpExecArray | null =>
  /（([a-z]+) 的(过去式|过去分词|现在分词|第三人称单数|复数)）/.exec(senses.join('；'));
const isFormOfOtherVerb = (meaning: Entry['meanings'][number]): boolean =>
  meaning.pos === 'v.' && /分词|单数/.test(formOf(meaning)?.[2] ?? '');

function kindsOf({ headword, meanings, forms = {} }: Entry): string[] {
  const noun = /^[A-Z]/.test(headword)
    ? KINDS.name
    : WITHOUT_SINGULAR.has(headword)
      ? KINDS.things
      : forms.pl
        ? KINDS.thing
        : KINDS.stuff;
  const kinds: Partial<Record<string, string>> = { 'n.': noun, 'v.': KINDS.do, 'adj.': KINDS.adj, 'adv.': KINDS.adv };
  if (headword.endsWith('ing') && meanings.some(isFormOfOtherVerb)) return [];
  return meanings.flatMap((meaning) => (isFormOfOtherVerb(meaning) ? [] : (kinds[meaning.pos] ?? [])));
}

/** Right past forms that the dictionary doesn't list, such as "hanged". */
const OTHER_PASTS = pairs(`lied lie, hanged hang, shined shine, leaped leap, kneeled kneel, broadcasted broadcast,
  weaved weave, felled fell, forecasted forecast, spilt spill, leant lean, focussed focus, benefitted benefit, sawed saw,
  strived strive, ringed ring, burned burn, spoiled spoil, spoilt spoil, awoke awake, awoken awake, lighted light,
  speeded speed, primed prime, knitted knit, dwelled dwell, willed will, raped rape, e-mailed e-mail`);

const OTHER_PLURALS = pairs('persons person, tsunamis tsunami, thais thai');

const SAME_PLURAL = /(?:fish|craft)$|^(?:sheep|deer|salmon|series|species)$/;

const WITHOUT_SINGULAR = new Set('cattle clothes jeans police scissors shorts trousers'.split(' '));

/** Past forms that the dictionary lists only as nouns or adjectives. */
const ALSO_PASTS =
  pairs(`stuck stick, laid lay, fined fine, ground grind, rose rise, shot shoot, sprung spring, wound wind,
  lit light, masked mask, armed arm, detailed detail, bitten bite, frozen freeze, forbidden forbid`);

const REGULAR_ENDINGS: readonly [string, FormName][] = [
  ['ed', 'past'],
  ['s', 'pl'],
  ['s', '3s'],
];

function rightFormOf(text: string): string | undefined {
  // Doesn't correct "waged" to "wagged", since it's also the regular past tense of "wage".
  const isRegular = (base: string) => {
    const word = lexicon.find(base);
    // Nouns count as verbs, too, since the dictionary lacks the verbs of many nouns, such as "wage".
    const canBeVerb = word?.meanings.some(({ pos }) => pos === 'v.' || pos === 'n.');
    return canBeVerb && !word?.forms?.past && partsOfSpeechWithForm(text, base).includes('v.');
  };
  if (text.endsWith('ed') && possibleBases(text).some(isRegular)) return undefined;
  for (const base of possibleBases(text)) {
    const forms = lexicon.find(base)?.forms;
    for (const [ending, name] of REGULAR_ENDINGS) {
      const right = text.endsWith(ending) ? forms?.[name]?.[0] : undefined;
      // Some words have two right forms, such as "formulas" and "formulae".
      const isOtherSpelling =
        (right?.endsWith('s') && !text.endsWith('ys')) ||
        /(?:ae|ata)$/.test(right ?? '') ||
        (/(?:um|us|au|o)s$/.test(text) && /[aix]$/.test(right ?? '')) ||
        (right && otherSpelling(right) === text);
      if (right && right.toLowerCase() !== text && !isOtherSpelling) return right;
    }
  }
  return undefined;
}

/** Forms that the dictionary doesn't list with their verb. */
const IRREGULAR: Record<string, Partial<Record<FormName, string>>> = {
  have: { '3s': 'has', past: 'had', pp: 'had', ing: 'having' },
  be: { '3s': 'is', past: 'was', pp: 'been', ing: 'being' },
};

/** Without a prototype, or the table would seem to contain the word "constructor". */
function pairs(text: string): Partial<Record<string, string>> {
  const entries = text.split(/,\s*/).map((pair) => pair.split(/\s+/));
  return Object.assign(Object.create(null), Object.fromEntries(entries));
}

const OBJECTS = pairs('i me, he him, she her, we us, they them, my me, your you, our us, their them');

const OWNERS = pairs('i my, he his, she her, we our, they their, you your, it its');

const OWN = pairs('my mine, your yours, our ours, their theirs, her hers');

/** Learners use these nouns and verbs as adjectives: "I am worry". */
const ADJECTIVES = pairs(`crowd crowded, danger dangerous, noise noisy, health healthy, kindness kind, beauty beautiful,
  difficulty difficult, success successful, happiness happy, luck lucky, anger angry, comfort comfortable, worry worried,
  surprise surprised, relax relaxed, excite excited, bore bored, disappoint disappointed, rain rainy, wind windy,
  snow snowy, patience patient, confidence confident, cloud cloudy, sun sunny, salt salty, oil oily, spice spicy, hunger hungry, honesty honest, humor humorous, humour humorous,
  interest interesting, convenience convenient, sleep sleepy, thirst thirsty, fog foggy, mess messy, importance important, difference different,
  energy energetic, wisdom wise, strength strong, tire tired,
  china Chinese, japan Japanese, korea Korean, thailand Thai, india Indian, russia Russian, germany German, france French,
  italy Italian, spain Spanish, england English, britain British, america American, canada Canadian, australia Australian`);

const ORDINALS = pairs(
  'one first, two second, three third, five fifth, eight eighth, nine ninth, twelve twelfth, twenty twentieth',
);

const ORDINAL_ENDINGS: Partial<Record<Intl.LDMLPluralRule, string>> = { one: 'st', two: 'nd', few: 'rd', other: 'th' };
const ordinal = new Intl.PluralRules('en', { type: 'ordinal' });

/** Puts a word into the form that `wish` names: `inflect('ate', 'doing')` is "eating". */
export function inflect(written: string, wish: string): string {
  const { bases, right = written } = wordOf(written);
  if (wish === 'right') return right;
  if (wish === 'object') return OBJECTS[written.toLowerCase()] ?? written;
  if (wish === 'owner') return OWNERS[written.toLowerCase()] ?? written;
  if (wish === 'own') return OWN[written.toLowerCase()] ?? written;
  if (wish === 'adj') return ADJECTIVES[written.toLowerCase()] ?? written;
  if (wish === 'ly') return written === 'good' ? 'well' : `${written.replace(/y$/, 'i').replace(/le$/, '')}ly`;
  if (wish === 'notly') return written.replace(/ily$/, 'y').replace(/ly$/, '');
  if (wish === 'ordinal')
    return ORDINALS[written] ?? `${written.replace(/y$/, 'ie')}${ORDINAL_ENDINGS[ordinal.select(Number(written))]}`;
  if (wish === 'small') return written.toLowerCase();
  if (wish === 'ed') return written.replace(/ing$/, 'ed');
  if (wish === 'ing') return written.replace(/ed$/, 'ing');
  if (wish === 'uncounted') return written.replace(/s$/, '');
  const baseWith = (kind: Kind) => bases.find((base) => wordOf(base).kinds.includes(KINDS[kind]));
  if (wish === 'do') {
    const verbs = bases.filter((base) => base === 'have' || wordOf(base).kinds.includes(KINDS.do));
    // Prefers common verbs: "putting" is a form of "put", not of "putt".
    return verbs.findLast((verb) => usualWords.has(verb)) ?? verbs.at(-1) ?? written;
  }
  if (wish === 'thing') return baseWith('thing') ?? written;
  if (wish === 'plain') return bases.findLast((base) => wordOf(base).kinds.includes(KINDS.adj)) ?? written;
  const form = (Object.keys(FORM_KINDS) as FormName[]).find((name) => FORM_KINDS[name] === wish);
  if (!form) throw new Error(`No word has a form named "${wish}".`);
  const isVerb = ['3s', 'ing', 'past', 'pp'].includes(form);
  const base = inflect(written, isVerb ? 'do' : form === 'pl' ? 'thing' : 'plain');
  const made = IRREGULAR[base]?.[form] ?? formsOf(base)?.[form]?.[0];
  return made ?? (form === 'cmp' ? `more ${base}` : written);
}

const formsOf = (base: string) => taught.find(({ headword }) => headword === base)?.forms ?? lexicon.find(base)?.forms;

/** Puts `verb` into the form that `written` has: `inflectLike('ate', 'take')` is "took". */
export function inflectLike(written: string, verb: string): string {
  const text = written.toLowerCase();
  for (const base of wordOf(text).bases) {
    const forms = IRREGULAR[base] ?? formsOf(base) ?? {};
    const name = (['3s', 'past', 'pp', 'ing'] as const).find((form) => [forms[form]].flat().includes(text));
    if (name) return inflect(verb, FORM_KINDS[name]);
  }
  return verb;
}
