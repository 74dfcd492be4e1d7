import { wordsToLearn } from './lessons.ts';
import type { Lexicon } from './lexicon.ts';
import type { Meaning, Problem, Sources } from './source.ts';

/** Finds cards whose Chinese isn't a meaning of the English word that learners must type. */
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
    .filter((meaning) => !isMeaningOfBase(meaning))
    .flatMap(({ senses }) => senses.map((sense) => sense.replace(/（.*?）/g, '')));

/** A form can have meanings of its base form, such as "生活（life 的复数）" for "lives". */
const isMeaningOfBase = ({ senses }: Meaning): boolean => /（\w+ 的/.test(senses.join(''));
