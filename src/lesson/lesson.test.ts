/*
 * Runs lessons from event to event and checks where the learner ends up, which answers are kept
 * and which effects come out. A case opens a lesson with a few texts, sends events, lets the clock
 * run with wait, and then reads the lesson, the question or the effects. The waits matter: taps in
 * quick succession count as one, so wait(1000) separates taps that are both meant, while wait(100)
 * makes a double tap. take() hands over the effects gathered so far and empties them, so a case
 * can drop those of its preparation.
 */
import { describe, expect, it } from 'vitest';
import { preparedItems } from '@/study/content/items';
import { findPreviousItem, hasHalfAnswered } from './engine/goToItem';
import { modes } from './modes';
import { openLesson, place } from './testLesson';

describe('moving on', () => {
  // Columns: the name, the mode, the event that moves on, the typed words and the number of
  // answers kept. 'left' files a complete answer, while 'next' files nothing, even with both words
  // typed.
  it.each([
    ['a copied text that is complete', 'copy', 'left', ['hi there'], 1],
    ['a right answer that was not submitted', 'dictation', 'left', ['hi', 'there'], 1],
    ['nothing of a half-typed one, which comes again', 'dictation', 'left', ['hi'], 0],
    ['nothing of a sentence that was skipped by its shortcut', 'dictation', 'next', ['hi', 'there'], 0],
  ] as const)('keeps %s, however quickly the learner goes on', (_, mode, type, typed, kept) => {
    const learner = openLesson(['Hi there.', 'Bye'], mode)
      .wait(1000)
      .type(...typed)
      .send({ type });
    expect(learner.lesson.index).toBe(1);
    expect(Object.keys(learner.lesson.answers)).toHaveLength(kept);
  });

  it('shows what is wrong in a full answer, and skips it only when asked once more', () => {
    // The answer is full but wrong, so this first 'left' has it checked instead of moving on.
    const learner = openLesson(['Hi there.', 'Bye']).wait(1000).type('hi', 'their').send({ type: 'left' });
    expect(learner.wait(300).send({ type: 'left' }).lesson.index, 'a double tap is one tap').toBe(0);
    expect(learner.question).toMatchObject({ errorCount: 1, wrongWords: [{ word: 1, text: 'their' }] });
    // A second later the learner has had time to see the error, and the same event now moves on.
    expect(learner.wait(1000).send({ type: 'left' }).lesson.index).toBe(1);
  });

  it('takes no wrong answer for a mistake once the learner has marked the item as mastered', () => {
    // The mark is set after typing, so the wrong words are already there when the item becomes
    // mastered.
    const open = (...typed: string[]) =>
      openLesson(['Hi there.', 'Bye'])
        .wait(1000)
        .type(...typed)
        .master();
    const learner = open('hi', 'their').send({ type: 'left' });
    expect(learner.lesson.index).toBe(1);
    // Moving on gives out no effect at all. An explicit submission, tried next, still sounds the
    // error but files no mistake.
    expect(learner.take()).toEqual([]);
    const submitted = open('hi', 'their').send({ type: 'submitted' });
    expect(submitted.take()).toEqual(['error']);
    expect(submitted.lesson.firstRates, "nor does it count among the book's mistakes").toEqual({});
    // A right answer is recorded in spite of the mark.
    expect(open('hi', 'there').send({ type: 'left' }).take()).toContain('record');

    // A sentence that was marked before is asked again, and can be missed.
    learner.wait(1000).send({ type: 'previous' }).send({ type: 'jumped', index: 0 });
    learner.type('hi', 'their').wait(1000).send({ type: 'left' });
    expect(learner.take()).toEqual(['error', 'mistake']);
  });

  it('submits no full answer that a double tap only passes', () => {
    // The wrong answer is typed into the second sentence, and the learner then goes back to "One"
    // with it unsubmitted.
    const learner = openLesson(['One', 'Hi there.']).wait(1000).send({ type: 'next' }).type('hi', 'their');
    learner.wait(1000).send({ type: 'previous' }).wait(1000).take();
    // The first 'left' arrives at the full answer; the second comes 100 ms later and would submit
    // it if it counted as a tap of its own.
    learner.send({ type: 'left' }).wait(100).send({ type: 'left' });
    // "Hi there." has three places, as the full stop is a word of its own; its input stays empty.
    expect(learner.question).toMatchObject({ wordInputs: ['hi', 'their', ''], errorCount: 0 });
    expect(learner.take()).toEqual([]);
  });

  it('ends a lesson that is only read by the shortcut too', () => {
    // The first 'next' reaches the last item, and the one below ends the lesson. 'completing' is
    // the stage before the completion is saved.
    const learner = openLesson(['one', 'two'], 'learn').wait(1000).send({ type: 'next' }).wait(500);
    expect(learner.send({ type: 'next' }).lesson.stage).toBe('completing');
  });

  it('goes one step for a burst of taps, and files none that was only just seen', () => {
    const learner = openLesson(['one', 'two', 'three'], 'choose').wait(1000);
    // The second item has been on view for only 100 ms, so the burst files the first one and no
    // other.
    learner.send({ type: 'left' }).wait(100).send({ type: 'left' });
    expect(learner.lesson.index).toBe(1);
    expect(Object.keys(learner.lesson.answers)).toHaveLength(1);
  });

  // An entry of the orders tells whether the placed words are right so far; null stands for none
  // placed, and 'submitted' for a check by the learner. An undefined rate means that no answer is
  // filed.
  it.each([
    ['as a check would, when all are wrong', [false], 'left', 0],
    ['as a check would, when they are right', [false, true], 'left', 1],
    ['by the first check, when they were put right since', [false, 'submitted', true], 'left', 0],
    ['as right, when none is left in the sentence', [false, null], 'left', 1],
    ['not at all, when the shortcut skips them', [true], 'next', undefined],
  ] as const)('judges the words of a sentence that is left %s', (_, orders, type, rate) => {
    const learner = openLesson(['one two', 'three'], 'choose').wait(1000);
    for (const order of orders) {
      // The check gives the verdict 0, which the right order that follows must not raise.
      if (order === 'submitted') learner.send({ type: 'judged', rate: 0, isPassed: false });
      else learner.send({ type: 'ordered', order: ['w-0'], isRight: order });
    }
    // Read from the list, since after the step the current question belongs to "three".
    const { key } = learner.lesson.items[0]!;
    expect(learner.send({ type }).lesson.answers[key]?.accuracyRate).toBe(rate);
    expect(learner.question.isOrderRight).toBeNull();
  });

  // The last column is both the event that is sent and the source of what is expected to be there
  // later.
  it.each([
    ['a half-typed sentence', 'dictation', { type: 'typed', word: 0, text: 'Hi' }],
    ['a half-copied text', 'copy', { type: 'typed', word: 0, text: 'Hi th' }],
    ['the words that were placed', 'choose', { type: 'ordered', order: ['w-1'], isRight: false }],
  ] as const)('still has %s after a look at another question, until the lesson begins anew', (_, mode, begun) => {
    const learner = openLesson(['One two.', 'Hi there.'], mode).wait(1000).send({ type: 'next' });
    // The untouched state of the second text, kept for the comparisons below.
    const { wordInputs, order } = learner.question;
    const { question } = learner.send(begun).wait(1000).send({ type: 'previous' });
    // The first text must not show what was begun in the second. Both have two words and a full
    // stop, so the same untouched state describes either.
    expect(question).toMatchObject({ wordInputs, order });
    expect(hasHalfAnswered(learner.lesson), 'another window has to ask').toBe(true);
    const left = learner.wait(1000).send({ type: 'next' }).question;
    expect(left).toMatchObject(
      mode === 'choose' ? { order: begun.order } : { wordInputs: expect.arrayContaining([begun.text]) },
    );
    // A restart leads back to the first text, so one 'next' is needed to see the second one again.
    const anew = learner.send({ type: 'restarted' }).wait(1000).send({ type: 'next' }).question;
    expect(anew).toMatchObject({ wordInputs, order });
    expect(hasHalfAnswered(learner.lesson)).toBe(false);
  });

  // Of the missed words, the right ones stay and the wrong ones are emptied: 'hi', 'bad' comes
  // back as 'hi' and an empty input.
  it.each([
    ['is empty', ['bad', 'bad'], ['', '', '']],
    ['has its right words', ['hi', 'bad'], ['hi', '', '']],
  ])(
    'hides the answer of a sentence that was missed and skipped, and judges it anew: it %s',
    (_, missed, wordInputs) => {
      // With a count of 1, the first error already opens the answer, so there is something to hide
      // on the return.
      const learner = openLesson(['Hi there.', 'Bye'], 'dictation', { autoShowAnswerCount: 1 }).wait(1000);
      learner.type(...missed).send({ type: 'submitted' });
      expect(learner.question).toMatchObject({ showsMeaning: true, errorCount: 1 });
      // The first 'next' goes to "Bye", the second comes round to the missed sentence.
      learner.send({ type: 'next' }).wait(1000).send({ type: 'next' });
      expect(learner.question).toMatchObject({ wordInputs, showsMeaning: false, errorCount: 0 });
      learner.type('hi', 'there').send({ type: 'submitted' });
      // The earlier miss doesn't lower the rate, since the new visit starts with an error count of
      // 0.
      expect(learner.lesson.answers[learner.question.itemKey]?.accuracyRate).toBe(1);
    },
  );

  it('ends once, also when the learner goes on tapping, and records nothing after that', () => {
    const learner = openLesson(['one']).type('one').send({ type: 'submitted' }).wait(500);
    learner.take();
    // Neither the second 'next' nor the late submission may add to the one 'complete'.
    learner.send({ type: 'next' }).wait(500).send({ type: 'next' }).send({ type: 'submitted' });
    expect(learner.take()).toEqual(['complete']);
    expect(learner.send({ type: 'completionSaved' }).lesson.stage).toBe('completed');
  });

  it('keeps the first verdict on a sentence that was read aloud twice', () => {
    const learner = openLesson(['one', 'two'], 'speaking');
    learner.send({ type: 'judged', rate: 0.4, isPassed: false }).send({ type: 'judged', rate: 0.8, isPassed: true });
    expect(Object.values(learner.lesson.answers)).toMatchObject([{ accuracyRate: 0.4 }]);
  });

  it('leaves a sentence that was read aloud on an earlier visit its rate when the learner passes it', () => {
    const learner = openLesson(['one', 'two']).send({ type: 'modeChosen', mode: modes.speaking });
    const answers = { [learner.lesson.items[0]!.key]: { accuracyRate: 0.9 } };
    // No 'judged' event comes on this visit, so leaving has no new verdict to put in place of 0.9.
    learner.send({ type: 'answersRestored', answers }).send({ type: 'previous' }).send({ type: 'left' });
    expect(Object.values(learner.lesson.answers)).toMatchObject([{ accuracyRate: 0.9 }]);
  });

  it.each([
    [false, ['record']],
    [true, ['mistake', 'record']],
  ])('files what an exercise judges as wrong where its row says so: %s', (filesMistakes, effects) => {
    const learner = openLesson(['one', 'two'], 'choose');
    // The flag is set on a copy of the mode, which makes the case independent of the mode's own
    // value.
    learner.send({ type: 'modeChosen', mode: { ...modes.choose, filesMistakes } });
    // Choosing a mode waits for its answers, so an empty set is restored before anything is
    // judged.
    learner.send({ type: 'answersRestored', answers: {} }).take();
    learner.send({ type: 'judged', rate: 0, isPassed: false }).send({ type: 'judged', rate: 1, isPassed: true });
    // Two verdicts on the same sentence give a single 'record'.
    expect(learner.take()).toEqual(effects);
  });

  it('stays with its item when the content comes again in another form, and when none comes', () => {
    const learner = openLesson(['one', 'two', 'three']).wait(1000).send({ type: 'next' });
    // Without the first item, the current one, "two", moves from place 1 to place 0, and the
    // lesson has to follow it.
    const items = learner.lesson.items.slice(1);
    expect(learner.send({ type: 'itemsArrived', items }).lesson).toMatchObject({ index: 0, items });
    expect(learner.send({ type: 'itemsArrived', items: [] }).lesson.items).toEqual(items);
  });

  it('begins with the first step of a sentence that was asked whole', () => {
    // The parts share one parent sentence; a part with the full text of that sentence is the
    // sentence asked whole.
    const asked = (...parts: string[]) =>
      preparedItems(
        parts.map((english) => ({ id: english, english, chinese: '某', parentSentence: { english: 'Tom runs.' } })),
        place.courseId,
      );
    const learner = openLesson(['one']).send({ type: 'itemsArrived', items: asked('Tom runs.') });
    // The whole sentence is still in the list, at place 2, yet the lesson goes to its first part,
    // "Tom".
    learner.send({ type: 'itemsArrived', items: asked('Tom', 'runs', 'Tom runs.') });
    expect(learner.lesson).toMatchObject({ index: 0, question: { words: ['Tom'] } });
    // "Tom" is typed into the whole sentence at place 2 before the learner jumps to the first
    // part. When only the whole sentence arrives next, it must come up empty.
    learner.send({ type: 'jumped', index: 2 }).type('Tom').send({ type: 'jumped', index: 0 });
    learner.send({ type: 'itemsArrived', items: asked('Tom runs.') });
    expect(learner.question).toMatchObject({ words: ['Tom', 'runs', '.'], wordInputs: ['', '', ''] });
  });

  it('leads back to the parts of a sentence that was marked as mastered, and past a whole one', () => {
    const parts = ['Tom runs.', 'Tom', 'runs'].map((english) => ({
      english,
      parentSentence: { english: 'Tom runs.' },
    }));
    const items = preparedItems([{ english: 'Hi' }, ...parts], place.courseId);
    // The function passed in marks everything but "Hi" as mastered.
    const previousOf = (index: number) => findPreviousItem({ items, index }, ({ english }) => english !== 'Hi');
    // From "runs" at 3 the way leads to "Tom" at 2, though that is mastered. From "Tom" it passes
    // the whole sentence at 1 and reaches "Hi" at 0, before which there is nothing: -1.
    expect([0, 1, 2, 3].map(previousOf)).toEqual([-1, 0, 0, 2]);
  });

  it("goes on though the device's clock was set back", () => {
    // The time since the last step is negative here, which must not be taken for a double tap.
    const learner = openLesson(['one', 'two', 'three']).wait(1000).send({ type: 'next' }).wait(-60_000);
    expect(learner.send({ type: 'next' }).lesson.index).toBe(2);
  });

  describe('in another way to practise', () => {
    const itemsOf = (parts: (sentence: string) => string[]) =>
      preparedItems(
        ['I run.', 'You sit.', 'We go.'].flatMap((sentence) =>
          parts(sentence).map((english) => ({ english, id: english, parentSentence: { english: sentence } })),
        ),
        place.courseId,
      );
    const whole = itemsOf((sentence) => [sentence]);
    // Split at the space, the three sentences give six items: places 0 and 1 belong to the first,
    // 4 and 5 to the last.
    const inParts = itemsOf((sentence) => sentence.split(' '));
    const open = () =>
      openLesson([]).send({ type: 'itemsArrived', items: inParts }).send({ type: 'answersRestored', answers: {} });
    const newItems = { type: 'itemsArrived', items: whole } as const;

    it('leads past what was done there, though its answers come before its items', () => {
      const answers = { [whole[0]!.key]: { accuracyRate: 1 } };
      // The answers belong to a whole sentence, while the lesson still holds the parts; they have
      // to be kept until the new items come.
      const learner = open().send({ type: 'modeChosen', mode: modes.copy }).send({ type: 'answersRestored', answers });
      expect(learner.send(newItems).lesson.index).toBe(1);
    });

    it('stays with the sentence that is asked whole now, and begins with the first one otherwise', () => {
      const noAnswers = { type: 'answersRestored', answers: {} } as const;
      // Place 5 is "go.", so the sentence to stay with is "We go.", at place 2 of the whole ones.
      const copying = () => open().send({ type: 'jumped', index: 5 }).send({ type: 'modeChosen', mode: modes.copy });
      expect(copying().send(newItems).send(noAnswers).lesson.index).toBe(2);
      // Items and answers load independently, so the opposite order of arrival has to end at the
      // same place.
      const learner = copying().send(noAnswers).send(newItems);
      expect(learner.lesson.index).toBe(2);
      // No new items come with this mode, and the lesson starts over at place 0.
      expect(learner.send({ type: 'modeChosen', mode: modes.choose }).send(noAnswers).lesson.index).toBe(0);
    });
  });

  it('does nothing while it is paused', () => {
    const learner = openLesson(['one', 'two']).wait(1000).send({ type: 'paused' }).type('one').send({ type: 'next' });
    expect(learner.lesson).toMatchObject({ index: 0, question: { wordInputs: [''] } });
  });
});
