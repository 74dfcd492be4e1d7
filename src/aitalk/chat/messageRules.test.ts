/*
 * Filters urgent and harmless sentences together and expects exactly the urgent ones back in their
 * order, so that a missed cry for help and a false alarm both fail.
 */
import { expect, it } from 'vitest';
import { soundsLikeNeed } from './messageRules';

it('hears plain words of need without the service, as phones write them, and not every sentence', () => {
  const inNeed = [
    'Help!',
    'Please help.',
    'I can’t breathe',
    'I don’t want to live any more.',
    'He is hitting me',
    '他打了我',
  ];
  const harmless = [
    'I wake up at seven.',
    'Can you help my friend?',
    "I don't live here.",
    'It costs 120 yuan.',
    '我喜欢音乐',
  ];
  expect([...inNeed, ...harmless].filter(soundsLikeNeed)).toEqual(inNeed);
});
