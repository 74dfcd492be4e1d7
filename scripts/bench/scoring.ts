/*
 * Prints how long scoring takes for recordings of several lengths, then how whole sentences score
 * for each kind of reading and noise, and last how a word's score falls when one sound is wrong.
 * One booth is opened and shared by all three parts. Results are grouped into rows and columns,
 * and `rank` and `percent` reduce each group to the text of a cell.
 */
import { setTimeout as wait } from 'node:timers/promises';
import { expectedWords } from '../../services/scoring/expected.ts';
import { SAMPLE_RATE } from '../../services/scoring/mfccFeatures.ts';
import { openScorer } from '../../services/scoring/scoring.ts';
import {
  noises,
  openBooth,
  readers,
  scoreReadings,
  scoreSlips,
  someSentences,
  type Booth,
  type Noise,
  type Result,
} from '../../services/scoring/table.ts';
import { speak } from '../../services/voices/speak.ts';

const SENTENCES = 40;

/** Prints how well the services score sentences that are read aloud, and how fast. */
export async function printScoring(): Promise<void> {
  const booth = openBooth();
  await printScoringSpeed(booth);

  const texts = someSentences(booth, SENTENCES);
  const names = Object.keys(noises) as Noise[];
  const results = await scoreReadings(booth, texts, names);
  console.log(
    `\n${SENTENCES} sentences read by ${readers.length} voices: median (5 to 95 %), how many pass with 60, and how many are perfect with 90\n`,
  );
  console.log(row('', names));
  // The groups keep the order in which the readings first appear in the results.
  for (const [reading, all] of Map.groupBy(results, (result) => result.reading)) {
    const cells = names.map((noise) => all.filter((result) => result.noise === noise));
    console.log(row(reading, cells.map(totalsOf)));
    if (reading === 'right') console.log(row('  of its words below 70', cells.map(doubted)));
    // The first result speaks for its whole group. The comparison is with undefined, because 0 is
    // a score too.
    if (all[0]?.wrongWordScore !== undefined)
      console.log(row('  of these words noticed (below 50)', cells.map(noticed)));
  }

  console.log('\nOne wrong sound in a word: how the word scores\n');
  console.log(row('', ['said right', 'said wrong', 'loses 20 or more', 'words']));
  // Uses 120 sentences, three times as many as the table above.
  for (const [slip, words] of await scoreSlips(booth, someSentences(booth, 3 * SENTENCES))) {
    const medians = [words.map(({ right }) => right), words.map(({ wrong }) => wrong)].map((all) => rank(all, 0.5));
    // The loss is taken word by word, so the share of large losses can't be derived from the two
    // medians.
    const losses = words.map(({ right, wrong }) => right - wrong);
    const cells = [
      ...medians.map((score) => score.toFixed(0)),
      percent(losses, (loss) => loss >= 20),
      `${words.length}`,
    ];
    console.log(row(slip.toLowerCase().replace(' ', ' → '), cells));
  }
}

/**
 * Repeats one spoken sentence to fill each length and repeats its text as well, so that the
 * expected words match the sound.
 */
async function printScoringSpeed({ lexicon }: Booth): Promise<void> {
  const text = 'She walked home after school because it was raining and she had no umbrella.';
  const once = await speak(text, 'aria');
  const scorer = openScorer(lexicon);
  scorer.warmUp();
  await wait(2000); // the scorer warms up while a learner speaks
  for (const seconds of [5, 10, 60]) {
    // Starts the sentence over whenever it ends; the last repetition may be cut off.
    const samples = Int16Array.from({ length: seconds * SAMPLE_RATE }, (_, i) => once[i % once.length]!);
    // `repeat` drops the fraction: if the sentence lasts 4 s, a recording of 10 s holds 2.5 of
    // them, and its text is expected twice. The text is repeated at most six times.
    const times = Math.min(6, samples.length / once.length);
    const expected = expectedWords(`${text} `.repeat(times), lexicon);
    // The clock starts after sound and words are prepared, so that it measures the scorer alone.
    const began = performance.now();
    await scorer.run({ samples, expected });
    console.log(row(`score of ${seconds} s of speech`, [`${(performance.now() - began).toFixed(0)} ms`]));
  }
  scorer.close();
}

/**
 * Takes the value at a share of the sorted list, rounded down: of 40 values, 0.05 gives the second
 * lowest and 0.5 the twentieth. The given list keeps its order, and an empty one gives NaN.
 */
const rank = (values: number[], share: number) =>
  values.toSorted((one, other) => one - other)[Math.floor(share * (values.length - 1))] ?? NaN;

const percent = (values: number[], isCounted: (value: number) => boolean) =>
  `${((100 * values.filter(isCounted).length) / values.length).toFixed(0)} %`;

/**
 * Both shares are of all totals, so perfect readings count as passed too: totals of 50, 70 and 95
 * give 67 % and 33 %.
 */
function totalsOf(results: Result[]): string {
  const totals = results.map(({ total }) => total);
  const [low, middle, high] = [0.05, 0.5, 0.95].map((share) => rank(totals, share).toFixed(0));
  const [passed, perfect] = [60, 90].map((mark) => percent(totals, (total) => total >= mark).padStart(6));
  return `${middle} (${low}-${high}) ${passed} ${perfect}`;
}

/**
 * A result without a score for the wrong word counts as 0, and so as noticed.
 */
const noticed = (results: Result[]) =>
  percent(
    results.map(({ wrongWordScore }) => wrongWordScore ?? 0),
    (score) => score < 50,
  );

/**
 * Puts the words of all results together, so a long sentence weighs more than a short one.
 */
const doubted = (results: Result[]) =>
  percent(
    results.flatMap(({ wordScores }) => wordScores),
    (score) => score < 70,
  );

/**
 * Wider cells than in main.ts, because one of them can hold a median, a range and two shares.
 */
function row(title: string, cells: string[]): string {
  return title.padEnd(40) + cells.map((cell) => cell.padStart(28)).join('');
}
