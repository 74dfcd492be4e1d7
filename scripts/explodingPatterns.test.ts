/*
 * Holds explodes() to patterns of both kinds: loops that can split the same text in several ways,
 * and similar loops where a separator, border or fixed length prevents that.
 */
import { expect, it } from 'vitest';
import { explodes } from './explodingPatterns.ts';

// oxlint-disable house/no-exploding-pattern

it.each([
  /^(?=(?:[A-Z]\w* ?){2,}\W*$)/,
  /(?:\w+\s*)+!/,
  /^(?:di|e|die)+$/,
  /(?:a|[a-c])*d/,
  /(?:a?b?)+c/,
  /(?:"[^"]*"|[^,])+$/,
  /(?:k|[A-Z])+$/i,
])('%s may take for ever', (pattern) => expect(explodes(pattern)).toBe(true));

it.each([
  /^(?=(?:[A-Z]\w*\b ?){2,}\W*$)/,
  /(?:\w+ )+!/,
  /(?:\w{4})+$/,
  /(?:a{1,3}b)+$/,
  /(?:a{9,}b)*$/,
  /(?:, *\w+)*$/,
  /\w*\w*!/,
])('%s comes to an end', (pattern) => expect(explodes(pattern)).toBe(false));
