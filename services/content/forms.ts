// Regular forms are made by rules. The word lists name irregular ones, such as "past=went".

export const formNames = {
  pl: '复数',
  '3s': '第三人称单数',
  ing: '现在分词',
  past: '过去式',
  pp: '过去分词',
  cmp: '比较级',
  sup: '最高级',
} as const;

export type FormName = keyof typeof formNames;
export type Forms = Partial<Record<FormName, string[]>>;

const verbs = ['v.', 'aux.'];
const adjectives = ['adj.', 'adv.'];
export const partsOfSpeechByForm: Record<FormName, string[]> = {
  pl: ['n.'],
  '3s': verbs,
  ing: verbs,
  past: verbs,
  pp: verbs,
  cmp: adjectives,
  sup: adjectives,
};

/** Returns several names if forms are spelt alike, such as the past tense and participle "put". */
export function namesOfForm(forms: Forms, spelling: string): FormName[] {
  return (Object.keys(formNames) as FormName[]).filter((name) =>
    forms[name]?.some((form) => form.toLowerCase() === spelling.toLowerCase()),
  );
}

/**
 * The sets that a word list can name by a short sign. Each one makes its forms by rule from a
 * single word; `inflect` finds that word in a phrase.
 */
const regularSets = {
  s: { pl: plural },
  v: { '3s': thirdPerson, ing: presentParticiple, past: pastTense, pp: pastTense },
  er: { cmp: (word: string) => comparison(word, 'er'), sup: (word: string) => comparison(word, 'est') },
} satisfies Record<string, Partial<Record<FormName, (word: string) => string>>>;

/** Reads a list of forms, such as "v past=went pp=gone". */
export function readForms(headword: string, field: string, complain: (problem: string) => void): Forms {
  const forms: Forms = {};
  // Named forms are kept apart and applied after the sets, so they win over the rules wherever
  // they stand in the field.
  const named = new Map<FormName, string[]>();
  const sets: (keyof typeof regularSets)[] = [];
  for (const part of field.split(/\s+/).filter(Boolean)) {
    const [name = '', value] = part.split('=');
    if (value === undefined && name in regularSets) sets.push(name as keyof typeof regularSets);
    else if (value && name in formNames) named.set(name as FormName, value.replaceAll('_', ' ').split('/'));
    else
      complain(
        `form "${part}" is none of ${[...Object.keys(regularSets), ...Object.keys(formNames).map((n) => `${n}=…`)].join(' ')}`,
      );
  }
  for (const set of sets) {
    for (const [name, make] of Object.entries(regularSets[set]) as [FormName, (word: string) => string][]) {
      forms[name] = [inflect(headword, set, make)];
    }
    // The rules don't double letters, so "stop" would become "stoping". One form of each set shows
    // whether the author of the list has dealt with that: "stop v" is reported, but "stop v
    // ing=stopping past=stopped" isn't.
    const doubled = { s: undefined, v: 'ing', er: 'cmp' } as const;
    const witness = doubled[set];
    if (witness && !named.has(witness) && endsInShortSyllable(headword)) {
      complain(
        `"${headword}" doubles its last letter: name the forms (${Object.keys(regularSets[set])
          .map((n) => `${n}=…`)
          .join(' ')})`,
      );
    }
  }
  // A value without a space replaces just the word that changes: for "wake up", "past=woke" gives
  // "woke up". A value with a space is taken as the whole form.
  for (const [name, values] of named)
    forms[name] = values.map((value) =>
      value.includes(' ') ? value : inflect(headword, name === 'pl' ? 's' : 'v', () => value),
    );
  // Verbs without a third person, such as "can", are modal: they have a past tense, but no participle.
  const isModal = !forms['3s'];
  // For "buy v past=bought", the rule has already made the participle "buyed", which "bought"
  // replaces here. A participle named with "pp=" stays.
  if (forms.past && !isModal && !named.has('pp')) forms.pp = forms.past;
  return forms;
}

/** In phrases, verbs change their first word (woke up), nouns their last (bus stops). */
function inflect(headword: string, set: string, make: (word: string) => string): string {
  const words = headword.split(' ');
  const place = set === 's' ? words.length - 1 : 0;
  return words.map((word, i) => (i === place ? make(word) : word)).join(' ');
}

/**
 * Tells whether the first word is one syllable with a single vowel and a final consonant that
 * doubles. "stop" is, but "rain" has two vowels together, "visit" has two syllables, and the x of
 * "fix" isn't in the list.
 */
function endsInShortSyllable(headword: string): boolean {
  return /^[^aeiou]*[aeiou][bdgklmnprtvz]$/.test(headword.split(' ')[0] ?? '') && !/^(?:y|.*w)$/.test(headword);
}

function plural(word: string): string {
  if (/(?:s|x|z|ch|sh)$/.test(word)) return `${word}es`;
  // A y after a consonant changes, as in cities, but one after a vowel stays, as in days.
  if (/[^aeiou]y$/.test(word)) return `${word.slice(0, -1)}ies`;
  return `${word}s`;
}

function thirdPerson(word: string): string {
  return /[^aeiou]o$/.test(word) ? `${word}es` : plural(word);
}

function presentParticiple(word: string): string {
  // This has to come before the next rule, which would turn "lie" into "liing". That rule spares
  // words such as "see" and "dye", which keep their e.
  if (word.endsWith('ie')) return `${word.slice(0, -2)}ying`;
  if (/[^eoy]e$/.test(word)) return `${word.slice(0, -1)}ing`;
  return `${word}ing`;
}

/**
 * Doubles no letters itself. `partsOfSpeechWithForm` passes in stems that are doubled already,
 * such as "rapp" for "rapped".
 */
function pastTense(word: string): string {
  if (word.endsWith('e')) return `${word}d`;
  if (/[^aeiou]y$/.test(word)) return `${word.slice(0, -1)}ied`;
  return `${word}ed`;
}

function comparison(word: string, ending: string): string {
  if (word.endsWith('e')) return word + ending.slice(1);
  if (/[^aeiou]y$/.test(word)) return word.slice(0, -1) + 'i' + ending;
  return word + ending;
}

/**
 * Guesses which words a form could come from, without knowing whether they exist, so the results
 * still need checking. "stopped" gives "stop", "stopp" and "stoppe".
 */
export function possibleBases(form: string): string[] {
  const endings: [RegExp, string[]][] = [
    [/ies$/, ['y', 'ie']],
    [/s$/, ['']],
    [/es$/, ['']],
    [/ied$/, ['y', 'ie']],
    [/ying$/, ['y', 'ie']],
    [/i(?:er|est)$/, ['y']],
    [/(?:ed|ing|er|est)$/, ['', 'e']],
  ];
  return endings
    .filter(([ending]) => ending.test(form) && form.replace(ending, '').length > 1)
    .flatMap(([ending, bases]) => bases.map((base) => form.replace(ending, base)))
    .flatMap((base) => (/([bdgklmnprtvz])\1$/.test(base) ? [base.slice(0, -1), base] : [base]));
}

/** The parts of speech in which `form` is a regular form of `base`. */
export function partsOfSpeechWithForm(form: string, base: string): string[] {
  const doubled = /[aeiou][bdgklmnprtvz]$/.test(base) ? [base + base.at(-1)] : [];
  // Short words must double their last letter (rapped), longer ones can (travelled).
  const stems = endsInShortSyllable(base) ? doubled : [base, ...doubled];
  if (stems.some((stem) => [presentParticiple(stem), pastTense(stem)].includes(form))) return ['v.', 'n.'];
  if (stems.some((stem) => [comparison(stem, 'er'), comparison(stem, 'est')].includes(form))) return ['adj.', 'adv.'];
  // The ending -s fits many parts of speech, so the answer is wide here. An empty list means that
  // no rule makes this form from the base.
  return [plural(base), thirdPerson(base)].includes(form) ? ['n.', 'v.', 'adj.', 'adv.', 'num.'] : [];
}
