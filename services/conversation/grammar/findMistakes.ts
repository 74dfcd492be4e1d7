import { isGrammatical } from './syntax.ts';
import { type Rule, rules } from './rules.ts';
import { findIn, tag } from './sentence.ts';

export type Mistake = { said: string; better: string; reason: string };

type Change = {
  saidStart: number;
  saidEnd: number;
  betterStart: number;
  betterEnd: number;
  reasons: string[];
};

export function findMistakes(text: string): { corrected: string; mistakes: Mistake[] } {
  let changes: Change[] = [];
  let tagged = tag(text);
  let isAllGrammatical: boolean | undefined;
  const apply = ({ pattern, needs, better, reason, skipsGrammatical }: Rule) => {
    if (needs && !needs.some((word) => tagged.words.has(word))) return;
    if (skipsGrammatical && tagged.tags.search(pattern) >= 0 && (isAllGrammatical ??= isGrammatical(tagged.text)))
      return;
    for (const { start, end, better: fixed } of findIn(tagged, pattern, better).toReversed()) {
      const { text: before } = tagged;
      changes = withChange(changes, start, end, fixed.length, reason);
      tagged = tag(before.slice(0, start) + fixed + before.slice(end));
      isAllGrammatical = undefined;
    }
  };
  rules.forEach(apply);
  // One correction can make another one necessary.
  if (changes.length) rules.forEach(apply);
  const corrected = tagged.text;
  const mistakes = changes
    .map((change) => withNextWord(change, changes, text, corrected))
    .map(({ saidStart, saidEnd, betterStart, betterEnd, reasons }) => ({
      said: text.slice(saidStart, saidEnd),
      better: corrected.slice(betterStart, betterEnd),
      reason: reasons.join('；'),
    }))
    .filter(({ said, better }) => said !== better);
  return { corrected, mistakes };
}

/** Merges corrections of the same words, so that learners see only one. */
function withChange(changes: Change[], start: number, end: number, length: number, reason: string): Change[] {
  const before = changes.filter(({ betterEnd }) => betterEnd <= start);
  const after = changes.filter(({ betterStart }) => betterStart >= end);
  const inside = changes.slice(before.length, changes.length - after.length);
  const longer = length - (end - start);
  const last = before.at(-1);
  const first = inside[0];
  const final = inside.at(-1);
  const shiftBefore = last ? last.saidEnd - last.betterEnd : 0;
  const shiftInside = final ? final.saidEnd - final.betterEnd : shiftBefore;
  const merged: Change = {
    betterStart: Math.min(start, first?.betterStart ?? start),
    betterEnd: Math.max(end, final?.betterEnd ?? end) + longer,
    saidStart: Math.min(start + shiftBefore, first?.saidStart ?? Infinity),
    saidEnd: Math.max(end + shiftInside, final?.saidEnd ?? 0),
    reasons: [...new Set([...inside.flatMap(({ reasons }) => reasons), reason])],
  };
  const moved = after.map((change) => ({
    ...change,
    betterStart: change.betterStart + longer,
    betterEnd: change.betterEnd + longer,
  }));
  return [...before, merged, ...moved];
}

/** Shows where a missing word belongs: "want order → want to order", not "want → want to". */
function withNextWord(change: Change, changes: readonly Change[], text: string, corrected: string): Change {
  const { saidStart, saidEnd, betterStart, betterEnd } = change;
  const said = text.slice(saidStart, saidEnd);
  const better = corrected.slice(betterStart, betterEnd);
  const next = /^ [\w'’-]+/.exec(text.slice(saidEnd))?.[0];
  const isOpen = `${better} `.startsWith(`${said} `) || `${said} `.startsWith(`${better} `);
  if (!isOpen || !next) return change;
  if (changes.some((other) => other.saidStart >= saidEnd && other.saidStart < saidEnd + next.length)) return change;
  return { ...change, saidEnd: saidEnd + next.length, betterEnd: betterEnd + next.length };
}
