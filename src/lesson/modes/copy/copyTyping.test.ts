/*
 * Checks how typed text is laid over the text to copy, how slips are remembered and when a copy is
 * submitted. The first tests pass a question through the pure functions. The later ones drive a
 * whole lesson and move its time on with `wait`. Slips gather in the question, so the order of the
 * typed texts matters.
 */
import { describe, expect, it } from 'vitest';
import { preparedItems } from '@/study/content/items';
import { beginQuestion, type Question } from '../../engine/question';
import { openLesson } from '../../testLesson';
import { modes } from '..';
import {
  applyCommittedTextChange,
  buildAutoPunctuatedCopyText,
  buildMetrics,
  copyAccuracy,
  copyMark,
} from './copyTyping';
import { SUBMIT_DELAY_MS } from './overText';

describe('a copied text', () => {
  // The question starts at time 0, so `now` in a test equals the milliseconds that have passed.
  const copying = (english: string): Question =>
    beginQuestion({
      item: preparedItems([{ english, chinese: '某' }], 'Text1')[0],
      mode: modes.copy,
      number: 1,
      now: 0,
      settings: undefined,
    });
  // Each text is the full content of the field after a change, and is applied to the result of the
  // one before.
  const type = (question: Question, ...texts: string[]) =>
    texts.reduce((state, text) => applyCommittedTextChange(state, { text, matchMode: 'ignoreCase' }), question);

  // In "hellow" the "w" brings both the comma and the space before it. "hello worlds" has an "s"
  // left over when the target ends, hence null, while a space left over is ignored.
  it.each([
    ['hello', true, 'hello,'],
    ['hello', false, 'hello'],
    ['hello w', true, 'hello, w'],
    ['hellow', true, 'hello, w'],
    ['hello world', true, 'hello, world.'],
    ['hello worlds', true, null],
    ['hello world ', true, 'hello, world.'], // from a phone's word list
    ['', true, ''],
  ])('%s laid over "Hello, world." (forward: %s) is %s', (typed, isForward, text) => {
    expect(buildAutoPunctuatedCopyText(typed, 'Hello, world.', isForward)).toBe(text);
  });

  it('remembers a wrong letter that was corrected', () => {
    // The last text becomes "hello,", 6 characters long, so the caret is at 6 and 7 is pending.
    // Index 0 remembers the "j".
    const question = type(copying('Hello, world.'), 'j', '', 'h', 'hello');
    expect([0, 1, 5, 6, 7].map((place) => copyMark(question, place, 'ignoreCase'))).toEqual([
      'corrected',
      'right',
      'right',
      'caret',
      'pending',
    ]);
    // One of 10 letters was wrong. The speed counts 5 characters, without the comma, in half a
    // minute: 10 a minute.
    expect(copyAccuracy(question)).toBe(0.9);
    expect(buildMetrics(question, 30_000)).toEqual({ speedCpm: 10, accuracy: 90 });
  });

  it('goes on under a keyboard that has not heard of the punctuation yet', () => {
    expect(type(copying('Oh, no!'), 'oh', 'ohn', 'ohno').wordInputs).toEqual(['oh, no!']);
    // The field already holds "oh,". Two letters again are a shorter text with no letter added,
    // which counts as deleting, so the comma goes.
    expect(type(copying('Oh, no!'), 'oh', 'oh').wordInputs).toEqual(['oh']);
  });

  it('gives up a wrong letter at the first Backspace, before a comma too', () => {
    const slip = type(copying('Oh, no!'), 'o', 'oj');
    expect(slip.wordInputs).toEqual(['oj']);
    expect(type(slip, 'o', 'oh').wordInputs).toEqual(['oh,']);
    // The "n" is right at index 4, so the text is no longer taken for a fresh slip, and the comma
    // and space are filled in before it.
    expect(type(slip, 'ojn').wordInputs, 'typed on').toEqual(['oj, n']);
  });

  it('takes the letter that is on the keyboard for one with an accent', () => {
    // Here the accent is a character of its own. `copyTarget` joins it to the "e", or each later
    // letter would be off by one.
    const question = type(copying('The cafe\u0301 is open.'), 'the cafe is');
    expect(question.wordInputs).toEqual(['the cafe is']);
    expect(copyAccuracy(question)).toBe(1);
  });

  it('is right when all of it comes at once, with spaces that nobody typed', () => {
    // The space at the start is trimmed and the double one becomes single. The space typed in
    // "check in" is skipped, because the hyphen from the target takes its place.
    const question = type(copying('He asked, "Where is the check-in desk?"'), ' he asked  where is the check in desk ');
    expect(question.wordInputs).toEqual(['he asked, "where is the check-in desk?"']);
    expect(copyAccuracy(question)).toBe(1);
  });

  it('refuses what no longer fits in, and says so until the typing goes on', () => {
    // The "c" has no place left, so the text stays as it was and index 2, its length, is marked as
    // refused.
    const question = type(copying('ab'), 'ab', 'abc');
    expect(question.wordInputs).toEqual(['ab']);
    expect(question.copied).toMatchObject({ refusedAt: 2, refusals: 1 });
  });

  it('is judged by itself when it is complete, and shows the answer to a wrong one only when asked to', () => {
    const learner = openLesson(['Hi there.', 'Bye'], 'copy').type('hi there');
    learner.wait(SUBMIT_DELAY_MS - 1);
    expect(learner.question.isDone).toBe(false);
    expect(learner.wait(1).question).toMatchObject({ isDone: true, result: 'right' });
    // "byx" is as long as "Bye" and so can be handed in, but it never submits itself.
    learner.wait(500).send({ type: 'next' }).type('byx').send({ type: 'submitted', revealAnswerOnIncorrect: true });
    expect(learner.question).toMatchObject({ isDone: true, result: 'wrong', phase: 'answer' });
  });

  it('is submitted at once by the space bar, if that submits answers', () => {
    const learner = openLesson(['Hi there.', 'Bye'], 'copy', { useSpaceSubmit: true })
      .type('hi there')
      .type('Hi there. ');
    expect(learner.question.phase).toBe('answer');
  });

  it('is copied as it stands: the spelling of another country is wrong here', () => {
    const learner = openLesson(['grey'], 'copy')
      .type('gray')
      .send({ type: 'submitted', revealAnswerOnIncorrect: false });
    expect(learner.question).toMatchObject({ isDone: false, result: 'wrong' });
  });

  it('is judged once capitals no longer count, when nothing else was wrong', () => {
    const learner = openLesson(['Hi there.'], 'copy', { matchMode: 'exactCase' })
      .type('hi there')
      .wait(SUBMIT_DELAY_MS);
    expect(learner.question.isDone).toBe(false);
    // Only the small "h" was wrong. Forgiving it makes the copy complete, which starts the delay
    // anew and leaves no slip in the rate.
    learner.change({ matchMode: 'ignoreCase' }).send({ type: 'matchModeChanged' }).wait(SUBMIT_DELAY_MS);
    expect(Object.values(learner.lesson.answers)).toMatchObject([{ accuracyRate: 1 }]);
  });
});
