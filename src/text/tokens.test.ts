/*
 * Checks how lesson sentences are cleaned for display, split into tokens for typing, and matched
 * with Chinese hints. Each sentence in the first table goes through both the display and the token
 * path, which share their cleaning steps but space punctuation differently. The later tables start
 * from finished tokens and check which of them get a hint.
 */
import { describe, expect, it } from 'vitest';
import {
  alignHintPartsToWordTokens,
  isPunctuationOnlyWordToken,
  normalizeLearnSentenceDisplayText,
  resolveDictationFitMeanings,
  splitLearnSentenceToWordTokens,
} from './tokens';

describe('a sentence as it is shown and as it is typed', () => {
  // Each row holds the raw text, the text as shown, and the tokens joined by "|". In "9:30am" no
  // word boundary follows the 30, so it is not protected as a time and gets a space after its
  // colon. In "p.m.,then" the protected "p.m." hides its last letter from the spacing rule, so the
  // shown text stays as it is, while the tokens still separate the comma.
  it.each([
    ['Hello,world.How are you?', 'Hello, world. How are you?', 'Hello|,|world|.|How|are|you|?'],
    ['a,b,c', 'a, b, c', 'a|,|b|,|c'],
    ['Wait...what?!', 'Wait... what?!', 'Wait|...|what|?!'],
    ['"Stop"he said', '"Stop" he said', '"Stop"|he|said'],
    ['你好，world，again', '你好，world， again', '你好|，|world|，|again'],
    ['  so\u00ADft  \u200Bsp\uFEFFace\u00A0\u00A0here ', 'soft space here', 'soft|space|here'],
    ['well - known – but -- self-made', 'well known but self-made', 'well|known|but|self-made'],
    ['one -two three- four', 'one two three four', 'one|two|three|four'],
    [' -first', 'first', 'first'],
    ["It's -5 - and cold", "It's -5 and cold", "It's|-5|and|cold"],
    ['now—or never', 'now—or never', 'now—or|never'],
    ["It's 9 : 30 A. M. now", "It's 9:30 a.m. now", "It's|9:30|a.m.|now"],
    ['at 10:30:15 p .m', 'at 10:30:15 p.m.', 'at|10:30:15|p.m.'],
    ['by 5 p.m.,then', 'by 5 p.m.,then', 'by|5|p.m.|,|then'],
    ['9:30am', '9: 30am', '9|:|30am'],
    ['Plan A. My plan', 'Plan A. My plan', 'Plan|A|.|My|plan'],
    ['Take 3.14, 1,000.50 and 2,000.', 'Take 3.14, 1,000.50 and 2,000.', 'Take|3.14|,|1,000.50|and|2,000|.'],
    [
      'See https://a.example/v/2.10/b,c?d=1. Then go.',
      'See https://a.example/v/2.10/b,c?d=1. Then go.',
      'See|https://a.example/v/2.10/b,c?d=1|.|Then|go|.',
    ],
    ['Mail li.ming+1@mail.example.com!', 'Mail li.ming+1@mail.example.com!', 'Mail|li.ming+1@mail.example.com|!'],
    // A full stop belongs to an abbreviation ("Sun."), but not to a word ("sun.").
    [
      'The U.S. has cats, e.g. mine, etc.',
      'The U.S. has cats, e.g. mine, etc.',
      'The|U.S.|has|cats|,|e.g.|mine|,|etc.',
    ],
    ['MR.Smith met Dr. Li', 'MR.Smith met Dr. Li', 'MR.Smith|met|Dr.|Li'],
    ['On Sun. in the sun.', 'On Sun. in the sun.', 'On|Sun.|in|the|sun|.'],
    ['Fig. 2 and No.5 say no. 6', 'Fig. 2 and No.5 say no. 6', 'Fig.|2|and|No.5|say|no|.|6'],
  ])('%j', (text, shown, typed) => {
    expect(normalizeLearnSentenceDisplayText(text)).toBe(shown);
    expect(splitLearnSentenceToWordTokens(text).join('|')).toBe(typed);
  });

  it.each([undefined, null, '', '  ', 0, false])('%j is an empty sentence', (text) => {
    expect(normalizeLearnSentenceDisplayText(text)).toBe('');
    // Splitting an empty string gives one empty piece, which has to be filtered out to get an
    // empty list.
    expect(splitLearnSentenceToWordTokens(text)).toEqual([]);
  });
});

it('asks nobody to type punctuation', () => {
  // Only a to z and digits make a token a word, so "你好" counts as punctuation here. Empty and
  // missing tokens do not.
  const tokens = [',', ' ?! ', '你好', 'a', '7', "'s", '', undefined];
  expect(tokens.map(isPunctuationOnlyWordToken)).toEqual([true, true, true, false, false, false, false, false]);
});

// Hints pass unchanged if there is one per token. If there is one per word, punctuation gets an
// empty hint: two hints for "Hello", "," and "world" become three entries. Four hints match
// neither count, so none are given.
it.each([
  [
    ['你好', '世界'],
    ['Hello', ',', 'world'],
    ['你好', '', '世界'],
  ],
  [
    ['你好', '，', '世界'],
    ['Hello', ',', 'world'],
    ['你好', '，', '世界'],
  ],
  [['你好'], ['Hello', ',', 'world'], []],
  [['你好', '逗', '世', '界'], ['Hello', ',', 'world'], []],
  [[], ['?!', '.'], []],
  [['你好'], [], []],
])('gives the hints %j to the tokens %j', (hints, tokens, aligned) =>
  expect(alignHintPartsToWordTokens(hints, tokens)).toEqual(aligned),
);

// "你好,，" splits into three parts, two of them blank, which leaves one meaning for two words and so
// none. The full `chinese` is not tried instead, because `chinese_split` has text.
it.each([
  [{ chinese_split: '你好， 世界' }, ['你好', '', '世界']],
  [{ chinese_split: '你好,，', chinese: '你好，世界' }, []],
  [{ chinese: '你好' }, []],
])('%j tells the meanings %j', (item, meanings) =>
  expect(resolveDictationFitMeanings(item, ['Hello', ',', 'world'])).toEqual(meanings),
);
