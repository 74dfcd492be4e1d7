/*
 * Checks how an item becomes word rows, both with grammar tokens and with plain text only.
 */
import { expect, it } from 'vitest';
import type { Item } from '@/study/content/items';
import { sentenceWordsOf } from './sentenceWords';

/**
 * The cast lets each test name just the fields it's about.
 */
const item = (fields: object) => ({ key: '', id: '', isMastered: false, ...fields }) as Item;
/**
 * Each row becomes one string. An empty phonetic leaves two spaces in the middle, and `trim` drops
 * those at the end.
 */
const rows = (fields: object, accent = 'american') =>
  sentenceWordsOf(item(fields), accent).map(({ text, phonetic, chinese, posColorKey }) =>
    [text, phonetic, chinese, posColorKey].join(' ').trim(),
  );

const struct = {
  tokens: [
    { word: 'Dogs ', pos: '名词', meaning: '名词：狗' },
    { word: 'bark', pos: '实义动词', meaning: '叫' },
    { word: '.', pos: '标点' },
  ],
};

it('a sentence gives each word with its sound, meaning and colour', () => {
  expect(rows({ us: '/dɔːɡz bɑːrk/', uk: 'dɒɡz bɑːk', struct })).toEqual(['Dogs /dɔːɡz/ 狗 n.', 'bark /bɑːrk/ 叫 v.']);
  expect(rows({ us: 'dɔːɡz', uk: 'dɒɡz bɑːk', struct }, 'british')).toEqual(['Dogs /dɒɡz/ 狗 n.', 'bark /bɑːk/ 叫 v.']);
  // One sound for two words: neither word gets it.
  expect(rows({ us: 'dɔːɡz', struct })).toEqual(['Dogs  狗 n.', 'bark  叫 v.']);
});

it('a sentence without grammar gives its words', () => {
  // The parent sentence is shown here, not the item's own 'part'.
  expect(rows({ english: 'part', parentSentence: { english: 'Hi, Tom!', list: [] }, us: 'haɪ tɒm' })).toEqual([
    'Hi, /haɪ/',
    'Tom! /tɒm/',
  ]);
  expect(sentenceWordsOf(undefined, '')).toEqual([]);
});
