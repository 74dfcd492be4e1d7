import { readFile } from 'node:fs/promises';
import type { LocalLinter } from 'harper.js';
import { loadOnce } from '../loadOnce.ts';
import { asModel } from './grammar/asModel.ts';
import { findMistakes, type Mistake } from './grammar/findMistakes.ts';
import { isKnownRight } from './grammar/isKnownRight.ts';
import { isNonsense } from './nonsense.ts';
import { meantWord } from './spelling.ts';

export type Review = {
  text: string;
  corrected: string;
  mistakes: Mistake[];
  /** `corrected` is surely right, so learners can take it as an example. */
  isModel: boolean;
  /** True if `text` is surely right. False only means that it could be wrong. */
  isRight: boolean;
  isNonsense: boolean;
};

/** Loads the spelling checker Harper, which takes seconds. */
export const warmUpReview = loadOnce(async (): Promise<LocalLinter> => {
  const [{ createBinaryModuleFromUrl, LocalLinter }, { binary }] = await Promise.all([
    import('harper.js'),
    import('harper.js/binary'),
  ]);
  // Reads the spelling checker's program here, since its own loader fails on Windows, and with spaces in the path.
  const program = new Blob([await readFile(new URL(binary.url))], { type: 'application/wasm' });
  const address = URL.createObjectURL(program);
  const loaded = new LocalLinter({ binary: createBinaryModuleFromUrl(address, 'full') });
  await loaded.setup();
  URL.revokeObjectURL(address);
  return loaded;
});

export async function review(text: string): Promise<Review> {
  if (isNonsense(text))
    return { text, corrected: text, mistakes: [], isModel: false, isRight: false, isNonsense: true };
  // Corrects words with a capital before the grammar rules run, which would take "Plese" for a name.
  const openings = await misspeltWords(text, /^[A-Z]/);
  const found = findMistakes(withSlips(text.trim(), openings));
  const slips = [...openings, ...(await misspeltWords(found.corrected))];
  const spelt = withSlips(found.corrected, slips);
  // Some grammar mistakes are only found once the spelling is right: "I always writting".
  const more = slips.length ? findMistakes(spelt) : { corrected: spelt, mistakes: [] };
  const asSaid = (mistake: Mistake): Mistake => ({
    ...mistake,
    said: slips.reduce((line, { said, better }) => replaceWord(line, better, said), mistake.said),
  });
  const mistakes = [...found.mistakes.map(asSaid), ...slips, ...more.mistakes.map(asSaid)];
  const model = asModel(more.corrected);
  return {
    text,
    corrected: (mistakes.length && model) || more.corrected,
    mistakes,
    isModel: model !== undefined,
    isRight: !mistakes.length && isKnownRight(text),
    isNonsense: false,
  };
}

const replaceWord = (text: string, word: string, other: string) =>
  text.replace(new RegExp(`\\b${word}\\b`, 'g'), other);

const withSlips = (text: string, slips: readonly Mistake[]) =>
  slips.reduce((line, { said, better }) => replaceWord(line, said, better), text);

const isFirstWord = (word: string, text: string) => new RegExp(`(?:^|[.!?]\\s+)${word}\\b`).test(text);

/** A word counts as misspelt only if the spelling checker Harper agrees, since it knows many names. */
async function misspeltWords(text: string, among = /^/): Promise<Mistake[]> {
  const slips = [...new Set(text.match(/[\w'’-]+/g))].flatMap((said) => {
    const better = among.test(said) && meantWord(said, isFirstWord(said, text));
    return better ? [{ said, better, reason: '拼写有误' }] : [];
  });
  if (!slips.length) return [];
  const lints = await (await warmUpReview()).lint(text);
  const unknown = new Set(
    lints.filter((lint) => /Spelling|Typo/.test(lint.lint_kind())).map((lint) => lint.get_problem_text()),
  );
  return slips.filter(({ said }) => unknown.has(said));
}
