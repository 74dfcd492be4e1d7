/*
 * Holds takesExponentialTime() to pairs of similar patterns: `\w+\s*` in a loop can split a word
 * anywhere, while `\w+ ` needs a blank after each word and so has one way.
 */
import { expect, it } from 'vitest';
import { takesExponentialTime } from './exponentialPatterns.ts';

// oxlint-disable house/no-exponential-pattern

it.each([
  /^(?=(?:[A-Z]\w* ?){2,}\W*$)/,
  /(?:\w+\s*)+!/,
  /^(?:di|e|die)+$/,
  /(?:a|[a-c])*d/,
  /(?:a?b?)+c/,
  /(?:"[^"]*"|[^,])+$/,
  /(?:k|[A-Z])+$/i,
])('%s may take for ever', (pattern) => expect(takesExponentialTime(pattern)).toBe(true));

it.each([
  /^(?=(?:[A-Z]\w*\b ?){2,}\W*$)/,
  /(?:\w+ )+!/,
  /(?:\w{4})+$/,
  /(?:a{1,3}b)+$/,
  /(?:a{9,}b)*$/,
  /(?:, *\w+)*$/,
  /\w*\w*!/,
])('%s comes to an end', (pattern) => expect(takesExponentialTime(pattern)).toBe(false));
