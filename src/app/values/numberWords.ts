// How numbers are said. The server uses this file, too, so it imports nothing from the app.

const ones =
  'zero one two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen sixteen seventeen eighteen nineteen'.split(
    ' ',
  );
const tens = 'twenty thirty forty fifty sixty seventy eighty ninety'.split(' ');
const sizes = [
  [1_000_000_000, 'billion'],
  [1_000_000, 'million'],
  [1000, 'thousand'],
  [100, 'hundred'],
] as const;

const ordinals: Record<string, string> = {
  one: 'first',
  two: 'second',
  three: 'third',
  five: 'fifth',
  eight: 'eighth',
  nine: 'ninth',
  twelve: 'twelfth',
};

const currencies: Record<string, [many: string, one: string]> = {
  $: ['dollars', 'dollar'],
  '£': ['pounds', 'pound'],
  '€': ['euros', 'euro'],
  '¥': ['yuan', 'yuan'],
};

function countWords(value: number): string[] {
  const [size, name] = sizes.find(([size]) => value >= size) ?? [];
  if (size) {
    const rest = value % size;
    return [
      ...countWords(Math.floor(value / size)),
      name!,
      ...(rest && (rest < 100 || size === 100) ? ['and'] : []),
      ...(rest ? countWords(rest) : []),
    ];
  }
  if (value < 20) return [ones[value]!];
  return [tens[Math.floor(value / 10) - 2]!, ...(value % 10 ? [ones[value % 10]!] : [])];
}

const digitWords = (text: string): string[] => [...text].flatMap((digit) => ones[Number(digit)] ?? []);

/** Returns the words for the last two digits of a year, time or price: "05" is said as "oh five". */
const lastTwo = (text: string): string[] =>
  text.startsWith('0') ? ['oh', ...digitWords(text.slice(1))] : countWords(Number(text));

/** The years 2000 to 2009 are said like other numbers. */
function yearWords(text: string): string[] | undefined {
  const [, century = '', rest = ''] = /^(1[1-9]|20(?!0))(\d\d)$/.exec(text) ?? [];
  return century ? [...countWords(Number(century)), ...(rest === '00' ? ['hundred'] : lastTwo(rest))] : undefined;
}

const withLast = (words: string[], change: (word: string) => string): string[] => words.with(-1, change(words.at(-1)!));
const ordinal = (word: string): string => ordinals[word] ?? `${word.replace(/y$/, 'ie')}th`;
const plural = (word: string): string => word.replace(/y$/, 'ie') + (/[sx]$/.test(word) ? 'es' : 's');

/** Returns the words for a number with its sign or ending, such as $3.20, 40% or 21st. */
function plainWords(text: string): string[] {
  const [, hours, minutes = ''] = /^(\d+):(\d\d)$/.exec(text) ?? [];
  if (hours) return [...countWords(Number(hours)), ...(minutes === '00' ? ["o'clock"] : lastTwo(minutes))];
  const [, sign = '', whole = '', part, ending] = /^(\D?)([\d,]*)(?:\.(\d+))?(.*)$/.exec(text)!;
  const value = Number(whole.replaceAll(',', ''));
  const words = countWords(value);
  const [many, one] = currencies[sign] ?? [];
  if (many) return [...words, value === 1 && !part ? one! : many, ...(part ? lastTwo(part.padEnd(2, '0')) : [])];
  if (ending === 's') return withLast(yearWords(whole) ?? words, plural);
  if (/^(?:st|nd|rd|th)$/.test(ending!)) return withLast(words, ordinal);
  return [...words, ...(part ? ['point', ...digitWords(part)] : []), ...(ending === '%' ? ['percent'] : [])];
}

/** Undefined for texts that are no fractions, such as 24/7. */
function fractionWords(text: string): string[] | undefined {
  const [, over = 0, under = 0] = (/^(\d)\/(\d|10)$/.exec(text) ?? []).map(Number);
  if (!over || over >= under) return undefined;
  const part = { 2: 'half', 4: 'quarter' }[under] ?? ordinal(countWords(under)[0]!);
  return [...countWords(over), over === 1 ? part : plural(part)];
}

// In these patterns, "_" stands for the number, as in "call _ at once".
const month =
  '(?:January|February|March|April|May|June|July|August|September|October|November|December|(?:Jan|Feb|Mar|Apr|Aug|Sept?|Oct|Nov|Dec))';
const afterMonth = new RegExp(`\\b${month} _`);
const beforeMonth = new RegExp(`_ ${month}(?![\\w'])`);
/** Amounts such as "120 people", but not "the 2008 Olympics". */
const ofThings =
  /^(?:(?:.* )?(?!the )[^ ]+ )?_ (?!(?:is|was|has)\b)(?:\w*[^\Ws]s|people|yuan|men|women|children|k?[mg])\b/i;
const ofYear = /\b(?:in|since|until|year) _/i;
const whoCalls = /\b(?:call|dial|ring|phone)\b/i;
const ofPhoneRoomOrFlight =
  /\b(?:call|dial|phone|ring|number|hotline|extension|room|flight)(?:s|ed|ing)?(?: (?:is|me on|us on|on|at))?(?: \d+(?: or| and)?)* _/i;
const emergency = /^(?:11[029]|12[02]|911|99[59])$/;

function isSaidByDigits(text: string, place: string): boolean {
  if (!/^\d{3,}$/.test(text)) return false;
  if (text.startsWith('0') || text.length > 7 || (text.length > 4 && !text.endsWith('00'))) return true;
  if (ofThings.test(place)) return false;
  if (/\b\d{3,} _/.test(place)) return true; // 138 0013 8000
  return (emergency.test(text) ? whoCalls : ofPhoneRoomOrFlight).test(place) && !text.endsWith('00');
}

/** Other ways to say a time, such as "half past nine" for 9:30. */
function clockWays(text: string): string[][] {
  const [, hour = '', minute = ''] = /^(\d\d?):(\d\d)$/.exec(text) ?? [];
  const minutes = Number(minute);
  if (!minutes) return [];
  const isLate = minutes > 30;
  const part = isLate ? 60 - minutes : minutes;
  const ofHour = countWords(((Number(hour) + (isLate ? 1 : 0) + 11) % 12) + 1);
  return [
    [...(part === 30 ? ['half'] : part === 15 ? ['quarter'] : countWords(part)), isLate ? 'to' : 'past', ...ofHour],
  ];
}

/** Numbers this long are said digit by digit, since JavaScript would round them. */
const UNCOUNTED = /\d{16}/;

/** The words in which the number `words[i]` is spoken. */
export function numberWords(words: readonly string[], i = 0): string[] {
  const text = words[i]!;
  if (UNCOUNTED.test(text.replaceAll(',', ''))) return digitWords(text);
  const place = words.with(i, '_').join(' ');
  if (isSaidByDigits(text, place)) return digitWords(text);
  if (/^(?:[12]?[1-9]|[123]0|31)$/.test(text)) {
    if (afterMonth.test(place)) return withLast(plainWords(text), ordinal);
    if (beforeMonth.test(place)) return ['the', ...withLast(plainWords(text), ordinal), 'of'];
  }
  const isYear = !ofThings.test(place) && (!text.endsWith('00') || ofYear.test(place));
  const whole = (isYear && yearWords(text)) || fractionWords(text);
  if (whole) return whole;
  // Splits texts such as "2am" and "20-year-old" into numbers and words.
  const pieces = text.match(/[$£€¥]?\d[\d,]*(?::\d\d|\.\d+)?(?:%|(?:st|nd|rd|th|s)(?![a-z]))?|[a-z']+/gi) ?? [];
  return pieces.flatMap((piece, at) => {
    if (/^[A-Z]$/.test(piece)) return ['']; // the voices read 4G correctly anyway
    if (!/\d/.test(piece)) return [/^[ap]m$/.test(piece) ? piece.toUpperCase() : piece];
    const isRange = /^\d+-\d+$/.test(text);
    return [...(isRange && at > 0 ? ['to'] : []), ...((isRange && yearWords(piece)) || plainWords(piece))];
  });
}

/** All ways to say a number, for example as a time or digit by digit. */
export function numberWays(words: readonly string[], i = 0): string[][] {
  const text = words[i]!;
  const isCount = /^[\d,]+$/.test(text) && !UNCOUNTED.test(text);
  return [
    numberWords(words, i),
    ...clockWays(text),
    ...(isCount ? [countWords(Number(text.replaceAll(',', ''))), digitWords(text)] : []),
  ];
}
