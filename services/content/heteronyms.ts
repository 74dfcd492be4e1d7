import { possibleBases } from './forms.ts';
import type { Meaning } from './source.ts';

// Words with one spelling and two sounds, such as "read". The dictionary has one sound; here is the other one, with the
// contexts that need it.

/**
 * The whole text in which a word stands, in lower case and with "_" instead of the word: "two hours of _ music". A word
 * that ends in s becomes "_s".
 */
type Place = string;

const anyOf = (...patterns: string[]) => new RegExp(`(?<![\\w'])(?:${patterns.join('|')})(?!\\w)`);

const owner = "(?!(?:let|it|he|she|that|what|there|here|who|where|how)'s)\\w+(?:'s|s')";
const determiner = `(?:an?|the|my|your|his|her|its|our|their|this|these|those|no|any|some|each|every|many|whose|${owner})`;
const adjective =
  '(?:daily|everyday|personal|private|public|external|exclusive|good|bad|own|new|old|great|big|sharp|rough|bank|college|fresh)';
const auxiliary =
  "(?:can|could|will|would|shall|should|may|might|must|do|does|did|cannot|let|let's|help(?:s|ed)?|\\w+(?:n't|'ll|'d))";
/** After these words and "to", the next word is a noun and is pronounced like one: "this led to conflict". */
const towards = '(?:leads?|led|leading|due|thanks|changes|access)';

const noun = anyOf(
  `${determiner} (?:${adjective} )?_s?`,
  'an? \\w+ _',
  `(?:of|for|with|in|by|from|at|on|into|about|without|under|makes?|made|${towards} to|${adjective}) _s?`,
  '_s? of',
);
const verb = anyOf(
  `(?:i|you|we|they|who|please|never|always|often|usually|sometimes|also|${auxiliary}(?: not)?) _`,
  `${auxiliary} (?:i|you|we|they|he|she|it|\\w+ly) _`,
  'to (?:\\w+ly )?_',
  '(?:he|she|it|who|which|that) (?:\\w+ly )?_s',
  '_s? (?:the|an?|my|your|his|her|its|our|their|it|them|me|us|him|this|these|those|each|every|all|some|what|how)',
  '_ \\w+ (?:from|to|into)',
);
const isNoun = (place: Place) => noun.test(place);
const isVerb = (place: Place) => !isNoun(place) && verb.test(place);

/**
 * How these words sound as verbs: in American English, then in British English if that's different. The dictionary only
 * has their sound as a noun or adjective.
 */
const verbs: Record<string, string> = {
  contest: 'kən-ˈtest',
  desert: 'dɪ-ˈzɜːrt dɪ-ˈzɜːt',
  perfect: 'pər-ˈfekt pə-ˈfekt',
  project: 'prə-ˈdʒekt',
  subject: 'səb-ˈdʒekt',
  wind: 'waɪnd',
};
const nouns: Record<string, string> = {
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

/**
 * Finds "used" as a form of the verb "use": "A knife is used to cut bread." In any other "used to", the word is
 * pronounced /juːst/.
 */
const tool = anyOf(
  '(?<!(?:he|she|we|they|you) )(?:is|are|was|were|be) _ to (?!\\w+ing|the|an?|it|this|that|my|his|her)\\w+',
);

const ribbon = anyOf('_ (?:and arrows?|ties?|in (?:my|your|his|her) hair)', '(?:pink|red|blue|yellow|white|hair) _');
const metal = anyOf('_ (?:pipes?|paint|pencils?|poisoning)', '(?:made of|contains?|heavy as) _');
const rubbish = anyOf('_ (?:bins?|bags?|collection|trucks?)');
const wrapped = anyOf('_ (?:up|down|around|round|through|its way)');

const participle = anyOf(
  "(?:have|has|had|haven't|hasn't|hadn't|\\w+'ve)(?: (?!to )\\w+){0,3} _",
  '(?:is|are|was|were|been|being)(?: \\w+ly)? _',
);
const infinitive = anyOf(`(?:${auxiliary}|makes?|made|see|saw|hear|heard|watch(?:ed)?|to)(?: \\w+){0,3} _`);
/** "He read" without an s is the past tense, and sounds like "red". */
const oneReader = anyOf(
  '(?:he|she)(?: \\w+ly| once| never| always)? _',
  '(?:my|your|his|her|our|the|a) (?!people|children|men|women|young|old)\\w*[^s\\W] _',
);
const manyReaders = anyOf('(?:i|we|they|you) _');
const past = anyOf("yesterday|ago|was|were|wasn't|weren't|had|did|didn't|went|last \\w+|during|(?:he|she) read");
const present = anyOf("am|is|are|i'm|you're|every|usually|often|always|sometimes|can|can't|will");
const isPast = (place: Place) =>
  participle.test(place) ||
  (!infinitive.test(place) &&
    (oneReader.test(place) || (manyReaders.test(place) && past.test(place) && !present.test(place))));

const others: Record<string, { sound: string; isHeard: (place: Place) => boolean }> = {
  bow: { sound: 'boʊ bəʊ', isHeard: (place) => ribbon.test(place) },
  close: { sound: 'kloʊs kləʊs', isHeard: (place) => near.test(place) },
  content: { sound: 'kən-ˈtent', isHeard: (place) => /_ (?:with|to)\b/.test(place) },
  elaborate: { sound: 'ɪ-ˈlæ-bə-reɪt', isHeard: (place) => isVerb(place) || /_ on\b/.test(place) },
  lead: { sound: 'led', isHeard: (place) => metal.test(place) },
  live: { sound: 'laɪv', isHeard: (place) => live.test(place) },
  lives: { sound: 'laɪvz', isHeard: (place) => isNoun(place) || livesOfPeople.test(place) },
  read: { sound: 'red', isHeard: isPast },
  refuse: { sound: 'ˈre-fjuːs', isHeard: (place) => rubbish.test(place) },
  separate: { sound: 'ˈse-prət', isHeard: (place) => separate.test(place) },
  tears: { sound: 'terz teəz', isHeard: isVerb },
  used: { sound: 'juːst', isHeard: (place) => /_ to\b/.test(place) && !tool.test(place) },
  wound: { sound: 'waʊnd', isHeard: (place) => wrapped.test(place) },
};

type Sound = { us: string; uk: string };

/**
 * The less usual pronunciation of the word at place `i`, if the sentence needs it, as in "I read it yesterday". For a
 * form such as "records", returns the pronunciation of its base, record.
 */
export function otherSound(
  words: readonly string[],
  i: number,
  meaningsOf: (word: string) => readonly Meaning[],
): (Sound & { base: string }) | undefined {
  const word = words[i]!.toLowerCase();
  const placeOf = (sign: string) => words.with(i, sign).join(' ').toLowerCase();
  // `others['constructor']` would find something, as in every object, and learners use that word, too.
  const other = Object.hasOwn(others, word) ? others[word] : undefined;
  if (other)
    return other.isHeard(placeOf(/^(?:lives|tears)$/.test(word) ? '_s' : '_'))
      ? { base: word, ...accentsOf(other.sound) }
      : undefined;

  for (const base of [word, ...(/(?:ed|ing|s)$/.test(word) ? possibleBases(word) : [])]) {
    const [pos, sound] = otherPart(base, meaningsOf) ?? [];
    if (!sound) continue;
    const isVerbForm = word !== base && !word.endsWith('s');
    const place = placeOf(word === base ? '_' : '_s');
    const isHeard = pos === 'v.' ? isVerbForm || isVerb(place) : !isVerbForm && isNoun(place);
    return isHeard ? { base, ...sound } : undefined;
  }
  return undefined;
}

function otherPart(
  word: string,
  meaningsOf: (word: string) => readonly Meaning[],
): [pos: string, sound: Sound] | undefined {
  if (Object.hasOwn(verbs, word)) return ['v.', accentsOf(verbs[word]!)];
  if (Object.hasOwn(nouns, word)) return ['n.', accentsOf(nouns[word]!)];
  const told = meaningsOf(word).find(({ pos, sound }) => sound && /^[nv]\.$/.test(pos));
  return told?.sound && [told.pos, told.sound];
}

function accentsOf(sound: string): Sound {
  const [us = '', uk = us] = sound.split(' ');
  return { us, uk };
}
