import { findIn, tag } from './sentence.ts';
import { rules } from './rules.ts';

export type Mistake = { said: string; better: string; reason: string };

/** What Chinese speakers carry over into English. */
export function findMistakes(text: string): { corrected: string; mistakes: Mistake[] } {
  const mistakes: Mistake[] = [];
  let tagged = tag(text);
  for (const { pattern, better, reason } of rules) {
    for (const { start, end, better: fixed } of findIn(tagged, pattern, better).toReversed()) {
      const { text: before } = tagged;
      mistakes.push({ said: before.slice(start, end), better: fixed, reason });
      tagged = tag(before.slice(0, start) + fixed + before.slice(end));
    }
  }
  return { corrected: tagged.text, mistakes };
}
