/*
 * Checks the guide's helpers without drawing anything: who hears of a return from the guide, how
 * styled text is split, and how wide the cards are in a given window.
 */
import { describe, expect, it } from 'vitest';
import { guideLayout } from './guideLayout';
import { emitPracticeGuideReturn, subscribePracticeGuideReturn } from './guideReturn';
import { expandSegments, type StyledPiece } from './styledPieces';

describe('the way back from the guide', () => {
  it('tells whoever listens for the page, in turn and with one time', () => {
    const heard: [string, number][] = [];
    // Each listener records its own name with the time it receives, so order and time can be
    // compared afterwards.
    const listen = (name: string) => (now: number) => void heard.push([name, now]);
    const leave = [
      subscribePracticeGuideReturn('pack', listen('first')),
      subscribePracticeGuideReturn('pack', listen('second')),
      subscribePracticeGuideReturn('lesson', listen('other')),
    ];
    emitPracticeGuideReturn('pack');
    emitPracticeGuideReturn('');
    emitPracticeGuideReturn(undefined);
    expect(heard.map(([name]) => name)).toEqual(['first', 'second']);
    expect(heard[0]![1]).toBe(heard[1]![1]);
    for (const end of leave) end();
    emitPracticeGuideReturn('pack');
    expect(heard).toHaveLength(2);
  });

  it('calls nobody twice, nobody who has left, and ends one subscription only once', () => {
    const heard: string[] = [];
    const second = () => void heard.push('second');
    let leaveSecond = () => {};
    // Ends the other subscription while the listeners are still being called, so `second` must be
    // passed over in that same round.
    const first = () => {
      heard.push('first');
      leaveSecond();
    };
    const leave = subscribePracticeGuideReturn('page', first);
    // Subscribing the same listener again mustn't make it heard twice.
    subscribePracticeGuideReturn('page', first);
    leaveSecond = subscribePracticeGuideReturn('page', second);
    emitPracticeGuideReturn('page');
    expect(heard).toEqual(['first']);

    leave();
    const leaveNewer = subscribePracticeGuideReturn('page', second);
    // Both functions are spent by now, so calling them again mustn't end the newer subscription of
    // `second`, which still has to hear the next call.
    leave();
    leaveSecond();
    emitPracticeGuideReturn('page');
    expect(heard).toEqual(['first', 'second']);
    leaveNewer();
  });
});

// The two spaces inside `book  is ` become two normal pieces of one space each, and the last space
// a third. The modifier isn't split at its spaces.
it('underlines each highlighted word by itself, and loses no space', () => {
  const normal = (text: string): StyledPiece => ({ text, style: 'normal' });
  const highlight = (text: string): StyledPiece => ({ text, style: 'highlight' });
  const pieces = [normal('The '), highlight('book  is '), { text: 'on the desk', style: 'modifier' as const }];
  const expanded = expandSegments(pieces);
  expect(expanded).toEqual([
    normal('The '),
    highlight('book'),
    normal(' '),
    normal(' '),
    highlight('is'),
    normal(' '),
    pieces[2],
  ]);
});

// The rows stand on both sides of the steps at 760 and 980. The last two show that growth ends:
// 400 more points of window add only 2 to a card.
it.each([
  [759, '100%'],
  [760, 349],
  [979, 458],
  [980, 222],
  [1000, 227],
  [1400, 229],
])('in a window of %d its cards are %s wide', (width, cardWidth) =>
  expect(guideLayout(width).cardWidth).toBe(cardWidth),
);
