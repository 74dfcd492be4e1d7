import { wordsToLearn } from './lessons.ts';
import type { Lexicon } from './lexicon.ts';
import type { Meaning, Problem, Sources } from './source.ts';

/**
 * A word's meaning in its sentence is a card of its own, too, and stands there above an empty field. Written for "leave them
 * out", 去 would ask for "go" and take nothing but "leave". 修理 may ask for "fix", though "repair" has it, too: the card tells
 * how its word sounds.
 */
export const misleadingCards = ({ sentences }: Pick<Sources, 'sentences'>, lexicon: Lexicon): Problem[] =>
  sentences.flatMap((sentence) =>
    wordsToLearn(sentence, lexicon)
      .filter(({ english, chinese, isFair }) => !isFair && !sensesOf(english, lexicon).includes(chinese))
      .map(({ english, chinese }) => ({
        file: sentence.file,
        line: sentence.line + 1,
        message: `"${chinese}" asks for "${english}", but is no meaning of it in the dictionary: write ${chinese}- for no card, or ${chinese}+ if it is fair`,
        severity: 'error',
      })),
  );

const sensesOf = (word: string, lexicon: Lexicon): string[] =>
  (lexicon.find(word)?.meanings ?? [])
    .filter((meaning) => !isOfForm(meaning))
    .flatMap(({ senses }) => senses.map((sense) => sense.replace(/（.*?）/g, '')));

/** "生活；生命（life 的复数）" explains a form: its Chinese asks for "life". */
const isOfForm = ({ senses }: Meaning): boolean => /（\w+ 的/.test(senses.join(''));
