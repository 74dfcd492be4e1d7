import { wordsToLearn } from './lessons.ts';
import type { Lexicon } from './lexicon.ts';
import type { Meaning, Problem, Sources } from './source.ts';

/**
 * Finds cards that ask for the wrong word. A card shows only Chinese, such as 去, and must not expect "leave" when
 * learners would type "go".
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

/**
 * Whether a meaning is that of the word's base form, as "生活（life 的复数）" is for "lives". Learners who see 生活 on
 * a card would type "life".
 */
const isOfForm = ({ senses }: Meaning): boolean => /（\w+ 的/.test(senses.join(''));
