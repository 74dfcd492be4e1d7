import { isSound } from './isSound.ts';
import { type Rule, rules } from './rules.ts';
import { findIn, tag } from './sentence.ts';

export type Mistake = { said: string; better: string; reason: string };

/** Where a mistake stands in the learner's sentence (`from`, `to`), and in the corrected one (`start`, `end`). */
type Change = { from: number; to: number; start: number; end: number; reasons: string[] };

/** Corrects the mistakes that Chinese speakers typically make, by the rules in `rules/`. */
export function findMistakes(text: string): { corrected: string; mistakes: Mistake[] } {
  let changes: Change[] = [];
  let tagged = tag(text);
  let isAllSound: boolean | undefined;
  const apply = ({ pattern, needs, better, reason, isOfStructure }: Rule) => {
    if (needs && !needs.some((word) => tagged.words.has(word))) return;
    if (isOfStructure && tagged.tags.search(pattern) >= 0 && (isAllSound ??= isSound(tagged.text))) return;
    for (const { start, end, better: fixed } of findIn(tagged, pattern, better).toReversed()) {
      const { text: before } = tagged;
      changes = withChange(changes, start, end, fixed.length, reason);
      tagged = tag(before.slice(0, start) + fixed + before.slice(end));
      isAllSound = undefined;
    }
  };
  rules.forEach(apply);
  // The rules run again: "There is a lot of car" lacks its "are" only once "car" is corrected to "cars".
  if (changes.length) rules.forEach(apply);
  const corrected = tagged.text;
  const mistakes = changes
    .map((change) => withNextWord(change, changes, text, corrected))
    .map(({ from, to, start, end, reasons }) => ({
      said: text.slice(from, to),
      better: corrected.slice(start, end),
      reason: reasons.join('；'),
    }))
    .filter(({ said, better }) => said !== better);
  return { corrected, mistakes };
}

/**
 * Merges corrections of the same words: "I am work since" became "I work since" and then "I have worked since", which
 * is one change for the learner.
 */
function withChange(changes: Change[], start: number, end: number, length: number, reason: string): Change[] {
  const before = changes.filter((change) => change.end <= start);
  const after = changes.filter((change) => change.start >= end);
  const inside = changes.slice(before.length, changes.length - after.length);
  const longer = length - (end - start);
  const last = before.at(-1);
  const first = inside[0];
  const final = inside.at(-1);
  const saidBefore = last ? last.to - last.end : 0;
  const saidInside = final ? final.to - final.end : saidBefore;
  const merged: Change = {
    start: Math.min(start, first?.start ?? start),
    end: Math.max(end, final?.end ?? end) + longer,
    from: Math.min(start + saidBefore, first?.from ?? Infinity),
    to: Math.max(end + saidInside, final?.to ?? 0),
    reasons: [...new Set([...inside.flatMap(({ reasons }) => reasons), reason])],
  };
  const moved = after.map((change) => ({ ...change, start: change.start + longer, end: change.end + longer }));
  return [...before, merged, ...moved];
}

/**
 * Adds the next word to a correction: "want" → "want to" doesn't tell where the "to" belongs, "want order" → "want to
 * order" does.
 */
function withNextWord(change: Change, changes: readonly Change[], text: string, corrected: string): Change {
  const said = text.slice(change.from, change.to);
  const better = corrected.slice(change.start, change.end);
  const next = /^ [\w'’-]+/.exec(text.slice(change.to))?.[0];
  const isOpen = `${better} `.startsWith(`${said} `) || `${said} `.startsWith(`${better} `);
  if (!isOpen || !next || changes.some(({ from }) => from >= change.to && from < change.to + next.length))
    return change;
  return { ...change, to: change.to + next.length, end: change.end + next.length };
}
