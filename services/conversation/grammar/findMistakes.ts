import { rules } from './rules.ts';
import { findIn, tag } from './sentence.ts';

export type Mistake = { said: string; better: string; reason: string };

/** What Chinese speakers carry over into English. */
export function findMistakes(text: string): { corrected: string; mistakes: Mistake[] } {
  const mistakes: Mistake[] = [];
  let tagged = tag(text);
  for (const { pattern, needs, better, reason } of rules) {
    if (needs && !needs.some((word) => tagged.words.has(word))) continue;
    for (const { start, end, better: fixed } of findIn(tagged, pattern, better).toReversed()) {
      const { text: before } = tagged;
      const said = before.slice(start, end);
      // "I am work since" became "I work since" before it became "I have worked since": the learner said only the first.
      const earlier = text.includes(said) ? undefined : mistakes.findLast((mistake) => mistake.better.includes(said));
      if (earlier) {
        earlier.better = earlier.better.replace(said, fixed);
        if (!earlier.reason.includes(reason)) earlier.reason += `；${reason}`;
      } else mistakes.push({ said, better: fixed, reason });
      tagged = tag(before.slice(0, start) + fixed + before.slice(end));
    }
  }
  if (tagged.text === text) return { corrected: text, mistakes: [] };
  mistakes.sort((one, other) => text.indexOf(one.said) - text.indexOf(other.said));
  return { corrected: tagged.text, mistakes };
}
