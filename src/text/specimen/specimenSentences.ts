/*
 * Supplies sample English sentences with Chinese translations, already divided into grammatical
 * chunks for code that lays them out. `chunk` expands a compact string into the tokens and text of
 * a `SyntaxChunk` while the array is being built, so importing the module is enough. Chunks stand
 * in the order of the sentence. Nothing compares them with `english`, so a change to one has to be
 * repeated in the other.
 */
import type { SyntaxChunk } from '../syntaxFit';

/** Reads words that are written as "word/part of speech". */
const chunk = (role: string, words: string): SyntaxChunk => {
  // One space separates words, and the first slash ends the word: "up/小品词" becomes the word "up"
  // with the pos "小品词". Text after a second slash would be lost, and a doubled space would add an
  // empty word.
  const tokens = words.split(' ').map((written) => {
    const [word, pos] = written.split('/');
    return { word, pos };
  });
  // The text is rebuilt from the tokens, so both hold the same words: "get up" for the predicate
  // of the first sentence.
  return { role, text: tokens.map(({ word }) => word).join(' '), tokens };
};

/**
 * Punctuation gets a chunk of its own with an empty role, so that no role label is drawn for it.
 */
export const SPECIMEN_SENTENCES = [
  {
    english: 'I get up at 6:30.',
    chinese: '我六点半起床。',
    chunks: [
      chunk('主语', 'I/代词'),
      chunk('谓语', 'get/实义动词 up/小品词'),
      chunk('状语', 'at/介词 6:30/名词'),
      chunk('', './标点'),
    ],
  },
  {
    english: 'Nice to meet you, Tom.',
    chinese: '很高兴认识你，汤姆。',
    chunks: [
      chunk('表语', 'Nice/形容词'),
      chunk('状语', 'to/不定式标记 meet/实义动词 you/代词'),
      chunk('', ',/标点'),
      chunk('呼语', 'Tom/名词'),
      chunk('', './标点'),
    ],
  },
  {
    english: 'Some people argue that students should be free to skip lectures as long as they pass.',
    chinese: '有人主张，学生只要考试及格，就该有不去听课的自由。',
    chunks: [
      chunk('主语', 'Some/限定词 people/名词'),
      chunk('谓语', 'argue/实义动词'),
      chunk('连词', 'that/从属连词'),
      chunk('主语', 'students/名词'),
      chunk('系动词', 'should/情态动词 be/系动词'),
      chunk('表语', 'free/形容词 to/不定式标记 skip/实义动词 lectures/名词'),
      chunk('状语', 'as/副词 long/副词 as/从属连词 they/代词 pass/实义动词'),
      chunk('', './标点'),
    ],
  },
  {
    english: 'Admittedly, there are lectures so dull that even the professor seems close to sleep.',
    chinese: '诚然，有些课沉闷得连教授自己都好像快睡着了。',
    chunks: [
      chunk('状语', 'Admittedly/副词'),
      chunk('', ',/标点'),
      chunk('引导词', 'there/副词'),
      chunk('谓语', 'are/系动词'),
      chunk('主语', 'lectures/名词'),
      chunk('定语', 'so/副词 dull/形容词'),
      chunk('状语', 'that/从属连词 even/副词 the/限定词 professor/名词 seems/系动词 close/形容词 to/介词 sleep/名词'),
      chunk('', './标点'),
    ],
  },
  {
    english: 'Having collected about 2,000 old recipes, her team began testing the most promising ones.',
    chinese: '她的团队收集了大约2000个古方，然后开始试验最有希望的那些。',
    chunks: [
      chunk('状语', 'Having/助动词 collected/实义动词 about/副词 2,000/限定词 old/形容词 recipes/名词'),
      chunk('', ',/标点'),
      chunk('主语', 'her/限定词 team/名词'),
      chunk('谓语', 'began/实义动词'),
      chunk('宾语', 'testing/实义动词 the/限定词 most/副词 promising/形容词 ones/代词'),
      chunk('', './标点'),
    ],
  },
];
