/*
 * Decides from the words around it whether a heteronym has its less usual pronunciation. The
 * sentence becomes a context with a sign in place of the word, and regular expressions look for
 * typical neighbours of that sign. Words in `others` have a test of their own; the rest are judged
 * by whether they stand as a noun or a verb, with sounds from the tables here or from the meanings
 * that the caller supplies. `otherSound` ties this together and returns undefined where the usual
 * sound stays.
 */
import { possibleBases } from './forms.ts';
import type { Meaning } from './source.ts';

// Heteronyms are spelt alike but pronounced differently, such as "read". This file has the pronunciations that the
// dictionary lacks, and the contexts that need them.

/** The sentence in lower case, with "_" for the word, or "_s" for a form in -s. */
type Context = string;

/**
 * The bounds keep a pattern from matching inside a longer word or after an apostrophe. They also
 * keep "_" from matching "_s", because the s is a word character, so patterns that allow both say
 * "_s?".
 */
const anyOf = (...patterns: string[]) => new RegExp(`(?<![\\w'])(?:${patterns.join('|')})(?!\\w)`);

/**
 * A possessive such as "tom's" or "parents'" comes before a noun. Words such as "let's" and "it's"
 * are left out, because there the 's is a verb.
 */
const owner = "(?!(?:let|it|he|she|that|what|there|here|who|where|how)'s)\\w+(?:'s|s')";
const determiner = `(?:an?|the|my|your|his|her|its|our|their|this|these|those|no|any|some|each|every|many|whose|${owner})`;
const adjective =
  '(?:daily|everyday|personal|private|public|external|exclusive|good|bad|own|new|old|great|big|sharp|rough|bank|college|fresh)';
const auxiliary =
  "(?:can|could|will|would|shall|should|may|might|must|do|does|did|cannot|let|let's|help(?:s|ed)?|\\w+(?:n't|'ll|'d))";
/** Words whose "to" is followed by a noun: "this led to conflict". */
const wordBeforeTo = '(?:leads?|led|leading|due|thanks|changes|access)';

/**
 * Signs of a noun: a determiner or preposition before it, or "of" after it.
 */
const noun = anyOf(
  `${determiner} (?:${adjective} )?_s?`,
  'an? \\w+ _',
  `(?:of|for|with|in|by|from|at|on|into|about|without|under|makes?|made|${wordBeforeTo} to|${adjective}) _s?`,
  '_s? of',
);
/**
 * Signs of a verb: a subject, an auxiliary or "to" before it, or an object after it.
 */
const verb = anyOf(
  `(?:i|you|we|they|who|please|never|always|often|usually|sometimes|also|${auxiliary}(?: not)?) _`,
  `${auxiliary} (?:i|you|we|they|he|she|it|\\w+ly) _`,
  'to (?:\\w+ly )?_',
  '(?:he|she|it|who|which|that) (?:\\w+ly )?_s',
  '_s? (?:the|an?|my|your|his|her|its|our|their|it|them|me|us|him|this|these|those|each|every|all|some|what|how)',
  '_ \\w+ (?:from|to|into)',
);
const isNoun = (context: Context) => noun.test(context);
/**
 * The noun wins if both match. In "this led to _", the bare "to" looks like an infinitive, but
 * "led to" marks a noun.
 */
const isVerb = (context: Context) => !isNoun(context) && verb.test(context);

/** The American phonetic, then the British one if that is different. */
const soundAsVerb: Record<string, string> = {
  contest: 'kən-ˈtest',
  desert: 'dɪ-ˈzɜːrt dɪ-ˈzɜːt',
  perfect: 'pər-ˈfekt pə-ˈfekt',
  project: 'prə-ˈdʒekt',
  subject: 'səb-ˈdʒekt',
  wind: 'waɪnd',
};
/**
 * These words have the verb's sound as their usual one, so here the noun is the exception.
 */
const soundAsNoun: Record<string, string> = {
  produce: 'ˈproʊ-duːs ˈprɒ-djuːs',
};

const livesOfPeople = anyOf('(?:save[sd]?|saving|changed?|lose|lost|cost|two|three|nine) _s');
const live = anyOf(
  '_ (?:music|shows?|concerts?|broadcasts?|streams?|videos?|tv|performances?|match|matches|games?|animals?)',
  "(?:go|goes|going|went|broadcast|play(?:s|ed|ing)?|perform(?:s|ed|ing)?|sing|sang|it's|we're|watch(?:ed)? (?:it|them|the \\w+)) _",
);
const near = anyOf(
  '_ (?:to|by|friends?|friendships?|relatives?|relations?|relationships?|partnerships?|family|look|attention|enough)',
  "(?:an?|the|so|very|too|how|quite|really|pretty|stay|stand|sit|come|came|get|got|small and|am|is|are|was|were|\\w+'re) _",
  '(?:is|are|was|were) (?:it|they|(?:the|your|his|her|their) \\w+) _',
);
const separate = anyOf('(?:an?|the|their|our|two|three|four|in|into|on|with|have|has|is|are|was|were) _');

/** In "A knife is used to cut", "used" comes from use and isn't pronounced /juːst/. */
const usedAsTool = anyOf(
  '(?<!(?:he|she|we|they|you) )(?:is|are|was|were|be) _ to (?!\\w+ing|the|an?|it|this|that|my|his|her)\\w+',
);

const ribbon = anyOf('_ (?:and arrows?|ties?|in (?:my|your|his|her) hair)', '(?:pink|red|blue|yellow|white|hair) _');
const metal = anyOf('_ (?:pipes?|paint|pencils?|poisoning)', '(?:made of|contains?|heavy as) _');
const rubbish = anyOf('_ (?:bins?|bags?|collection|trucks?)');
const wrapped = anyOf('_ (?:up|down|around|round|through|its way)');

/**
 * Up to three words can stand between "have" and the participle, as in "have you ever _". None of
 * them can be "to", so "have to _" isn't taken for a perfect tense.
 */
const participle = anyOf(
  "(?:have|has|had|haven't|hasn't|hadn't|\\w+'ve)(?: (?!to )\\w+){0,3} _",
  '(?:is|are|was|were|been|being)(?: \\w+ly)? _',
);
const infinitive = anyOf(`(?:${auxiliary}|makes?|made|see|saw|hear|heard|watch(?:ed)?|to)(?: \\w+){0,3} _`);
/** After "he" or "she", "read" without an s is the past tense. */
const afterThirdPerson = anyOf(
  '(?:he|she)(?: \\w+ly| once| never| always)? _',
  '(?:my|your|his|her|our|the|a) (?!people|children|men|women|young|old)\\w*[^s\\W] _',
);
/**
 * After these words, "read" looks the same in the present and the past, so `isPast` also needs a
 * sign of the past and no sign of the present.
 */
const afterOtherPerson = anyOf('(?:i|we|they|you) _');
const past = anyOf("yesterday|ago|was|were|wasn't|weren't|had|did|didn't|went|last \\w+|during|(?:he|she) read");
const present = anyOf("am|is|are|i'm|you're|every|usually|often|always|sometimes|can|can't|will");
/**
 * The order settles conflicts. A participle counts at once, and an infinitive rules out the rest:
 * "did he _ it" has "he" before the word, but "did" keeps the usual sound. "yesterday i _ a book"
 * passes through to the last test and is past.
 */
const isPast = (context: Context) =>
  participle.test(context) ||
  (!infinitive.test(context) &&
    (afterThirdPerson.test(context) ||
      (afterOtherPerson.test(context) && past.test(context) && !present.test(context))));

/**
 * Each word has its less usual sound and the test for it. An entry here keeps `otherSound` from
 * trying the noun and verb tables.
 */
const others: Record<string, { sound: string; isHeard: (context: Context) => boolean }> = {
  bow: { sound: 'boʊ bəʊ', isHeard: (context) => ribbon.test(context) },
  close: { sound: 'kloʊs kləʊs', isHeard: (context) => near.test(context) },
  content: { sound: 'kən-ˈtent', isHeard: (context) => /_ (?:with|to)\b/.test(context) },
  elaborate: { sound: 'ɪ-ˈlæ-bə-reɪt', isHeard: (context) => isVerb(context) || /_ on\b/.test(context) },
  lead: { sound: 'led', isHeard: (context) => metal.test(context) },
  live: { sound: 'laɪv', isHeard: (context) => live.test(context) },
  lives: { sound: 'laɪvz', isHeard: (context) => isNoun(context) || livesOfPeople.test(context) },
  read: { sound: 'red', isHeard: isPast },
  refuse: { sound: 'ˈre-fjuːs', isHeard: (context) => rubbish.test(context) },
  separate: { sound: 'ˈse-prət', isHeard: (context) => separate.test(context) },
  tears: { sound: 'terz teəz', isHeard: isVerb },
  used: { sound: 'juːst', isHeard: (context) => /_ to\b/.test(context) && !usedAsTool.test(context) },
  wound: { sound: 'waʊnd', isHeard: (context) => wrapped.test(context) },
};

type Sound = { us: string; uk: string };
/** For a form such as "records", `us` and `uk` are the sounds of its `base`, record. */
type FormSound = Sound & { base: string };

/** The less usual pronunciation of word `i`, or undefined if the context requires the usual one. */
export function otherSound(
  words: readonly string[],
  i: number,
  meaningsOf: (word: string) => readonly Meaning[],
): FormSound | undefined {
  const word = words[i]!.toLowerCase();
  // `with` copies the list, so the caller's words stay unchanged.
  const contextOf = (sign: string) => words.with(i, sign).join(' ').toLowerCase();
  // The word can be "constructor", which every object has.
  const other = Object.hasOwn(others, word) ? others[word] : undefined;
  if (other)
    return other.isHeard(contextOf(/^(?:lives|tears)$/.test(word) ? '_s' : '_'))
      ? { base: word, ...accentsOf(other.sound) }
      : undefined;

  // The word itself is tried before its possible bases, and the first one that has another sound
  // decides.
  for (const base of [word, ...(/(?:ed|ing|s)$/.test(word) ? possibleBases(word) : [])]) {
    const [pos, sound] = otherPart(base, meaningsOf) ?? [];
    if (!sound) continue;
    // A form in -ed or -ing is a verb whatever the context. "contested" therefore has the verb
    // sound of "contest" at once, while "projects" needs a context such as "she _s".
    const isVerbForm = word !== base && !word.endsWith('s');
    const context = contextOf(word === base ? '_' : '_s');
    const isHeard = pos === 'v.' ? isVerbForm || isVerb(context) : !isVerbForm && isNoun(context);
    // The sound returned belongs to the base, not to the form, so the caller also gets the base.
    return isHeard ? { base, ...sound } : undefined;
  }
  return undefined;
}

/**
 * Tells which part of speech of a word has the other sound, and what that is. The tables here come
 * before the meanings, of which the first noun or verb with a sound of its own counts.
 */
function otherPart(
  word: string,
  meaningsOf: (word: string) => readonly Meaning[],
): [pos: string, sound: Sound] | undefined {
  if (Object.hasOwn(soundAsVerb, word)) return ['v.', accentsOf(soundAsVerb[word]!)];
  if (Object.hasOwn(soundAsNoun, word)) return ['n.', accentsOf(soundAsNoun[word]!)];
  const told = meaningsOf(word).find(({ pos, sound }) => sound && /^[nv]\.$/.test(pos));
  return told?.sound && [told.pos, told.sound];
}

function accentsOf(sound: string): Sound {
  // A space separates the two accents, so a sound can't have one inside. With a single sound, as
  // for "contest", both accents get it.
  const [us = '', uk = us] = sound.split(' ');
  return { us, uk };
}
