/*
 * Plays whole dictation lessons through the events that keyboards, phones and voice input cause,
 * and checks fields, misses and records. The `learner` carries the lesson's state from step to
 * step, so the order of calls matters, and no test uses another's lesson. `wait` moves the
 * lesson's clock, on which the rules for double presses, echoed spaces and late letters depend.
 * `take` hands over the effects since it was last called, so an empty list proves that nothing was
 * filed or played in between.
 */
import { describe, expect, it } from 'vitest';
import { AUTO_NEXT_DELAY_MS } from '../../engine/answering';
import { openLesson } from '../../testLesson';

describe('a dictated sentence', () => {
  it('is right without its punctuation, in any case, and is filed with the first try', () => {
    const learner = openLesson(['Hello, world.', 'Bye']);
    learner.type('hello', '', 'word').send({ type: 'submitted' });
    expect(learner.take()).toEqual(['error', 'mistake']);
    // The comma and the full stop have places of their own, so "world" is word 2. A miss empties
    // the wrong word's field, and only `wrongWords` still knows what stood there.
    expect(learner.question).toMatchObject({ wordInputs: ['hello', '', '', ''], activeWordIndex: 2, errorCount: 1 });
    expect(learner.question.wrongWords).toEqual([{ word: 2, text: 'word' }]);
    learner.wait(500).type('', '', 'world').send({ type: 'submitted' });
    expect(learner.take()).toEqual(['record', 'learned', 'right']);
    // The accuracy stays that of the first try, with one of two words right, although the record
    // is written after the second. The time is in seconds: the 500 ms between the tries.
    expect(Object.values(learner.lesson.answers)[0]).toMatchObject({ accuracyRate: 0.5, time: 0.5 });
    expect(learner.question).toMatchObject({ phase: 'answer', isDone: true });
  });

  it('takes no longer for a pause, nor for another app in front', () => {
    // Only the first 2000 ms and the last 1000 ms count. The three minutes between them are spent
    // paused, then paused and out of focus, then resumed but still out of focus, so either state
    // alone has to stop the clock.
    const learner = openLesson(['apple']).wait(2000).send({ type: 'paused' }).wait(60_000);
    learner.send({ type: 'focusChanged', isFocused: false }).wait(60_000).send({ type: 'resumed' }).wait(60_000);
    learner.send({ type: 'focusChanged', isFocused: true }).wait(1000).type('apple').send({ type: 'submitted' });
    expect(Object.values(learner.lesson.answers)[0]).toMatchObject({ time: 3 });
  });

  it('counts one press of Enter once, and another answer at once', () => {
    const learner = openLesson(['apple'])
      .type('aple')
      .send({ type: 'submitted' })
      .type('aple')
      .send({ type: 'submitted' });
    // No time passes between the two tries, so the same text handed in again is the same press. A
    // different text is a new answer even without a wait.
    expect(learner.question.errorCount).toBe(1);
    expect(learner.type('appel').send({ type: 'submitted' }).question.errorCount).toBe(2);
  });

  it('is filed once, however often Enter is pressed while its sound lasts', () => {
    const learner = openLesson(['apple', 'pear'], 'dictation', { autoNextQuestion: true }).type('apple');
    learner.send({ type: 'submitted' }).wait(450).send({ type: 'submitted' });
    expect(learner.take()).toEqual(['record', 'learned', 'right']);
  });

  it('is no answer while its first word is missing: that one is asked for', () => {
    // With word 0 empty, handing in only moves the focus there. It must not become a miss, since
    // the learner hasn't finished answering.
    const learner = openLesson(['an apple']).type('', 'apple').send({ type: 'submitted' });
    expect(learner.question).toMatchObject({ activeWordIndex: 0, errorCount: 0 });
    expect(learner.take()).toEqual([]);
  });

  it('shows the answer after as many misses as the learner allows, and what is read there can be typed', () => {
    const learner = openLesson(['apple'], 'dictation', { autoShowAnswerCount: 2 });
    learner.type('a').send({ type: 'submitted' });
    expect(learner.question).toMatchObject({ wordInputs: [''], showsMeaning: false });
    learner.type('b').send({ type: 'submitted' });
    // The second miss reaches the limit of 2 and reveals the answer. The field is empty again and
    // still open, so the word can be typed from what is shown.
    expect(learner.question).toMatchObject({
      wordInputs: [''],
      wrongWords: [{ word: 0, text: 'b' }],
      showsMeaning: true,
    });
    expect(learner.type('apple').send({ type: 'submitted' }).question.result).toBe('right');
  });

  it('never files an Enter without a word: pressed again, it shows the answer', () => {
    const enter = { type: 'wordLeft', word: 0, key: 'Enter' } as const;
    // Enter in the last filled word hands the answer in, because `leaveTypedWord` finds no empty
    // word to go to. The effects of this first question are thrown away below, so that the last
    // check sees only the second one.
    const learner = openLesson(['pear', 'apple']).type('pear').send(enter).wait(500).send({ type: 'next' });
    learner.take();
    // The second Enter, 100 ms later, counts as an accidental double press.
    expect(learner.wait(700).send(enter).wait(100).send(enter).question.showsMeaning).toBe(false);
    expect(learner.wait(500).send(enter).question.showsMeaning).toBe(true);
    // Once the learner has hidden the answer again, a single Enter brings it back, still without a
    // miss.
    expect(learner.send({ type: 'meaningToggled' }).wait(500).send(enter).question).toMatchObject({
      errorCount: 0,
      wrongWords: [],
      showsMeaning: true,
    });
    expect(learner.take()).toEqual([]);
  });

  it('goes on by itself once the sound has ended, and never past a question that the learner has reached', () => {
    const learner = openLesson(['one', 'two', 'three'], 'dictation', { autoNextQuestion: true }).wait(1000);
    learner.type('one').send({ type: 'submitted' });
    const { number } = learner.question;
    learner.send({ type: 'rightSoundEnded', question: number }).wait(AUTO_NEXT_DELAY_MS);
    expect(learner.lesson.index).toBe(1);
    learner.wait(1000).type('two').send({ type: 'submitted' }).send({ type: 'next' });
    // This sound belongs to the second question, which the learner has already left by hand. If
    // its number were ignored, the lesson would skip the third question.
    learner.send({ type: 'rightSoundEnded', question: number + 1 }).wait(1000);
    expect(learner.lesson).toMatchObject({ index: 2, stage: 'working' });
  });

  it.each([
    ['a space goes to the next word', { word: 0, key: 'Space' }, ['an', '', ''], 1],
    ['… and back to an empty one', { word: 2, key: 'Space' }, ['an', '', 'tree'], 1],
    ['Enter goes to the first empty word', { word: 2, key: 'Enter' }, ['', 'apple', 'tree'], 0],
    ['Backspace in an empty word goes back', { word: 2, key: 'Backspace' }, ['an', 'apple', ''], 1],
  ] as const)('%s', (_, left, texts, activeWordIndex) => {
    // The texts are what stands in the fields before the key is pressed. Space looks ahead first
    // and then returns to the first empty word, Enter goes straight to the first empty word, and
    // Backspace steps back even to a filled one.
    const learner = openLesson(['an apple tree']).type(...texts);
    expect(learner.send({ type: 'wordLeft', ...left }).question).toMatchObject({ activeWordIndex, errorCount: 0 });
  });

  it.each([
    ['Turn to page 6.', ['turn', 'to', 'page', '6']],
    ['Gate 12 is open.', ['gate', '12', 'is', 'open']],
    ['6 pages', ['6', 'pages']],
    ['Call 555 0199 now.', ['call', '555', '0199', 'now']],
    ['She sleeps 16 hours a day.', ['she', 'sleeps', 'sixteen', 'hours', 'a', 'day']],
    ['It has 1,600 rooms.', ['it', 'has', 'one', 'thousand', 'six', 'hundred', 'rooms']],
    ['We get up at 6:30.', ['we', 'get', 'up', 'at', 'six', 'thirty']],
    ['Where is the check-in desk?', ['where', 'is', 'the', 'check', 'in', 'desk']],
    ["It's nine o'clock.", ["it's", 'nine', 'o', 'clock']],
    ['Open from 7:00 to 10:00', ['open', 'from', 'seven', "o'clock", 'to', 'ten', "o'clock"]],
    ['Gate 12 at 9:30', ['gate', 'twelve', 'at', 'half', 'past', 'nine']],
    ['Be here by 8:45.', ['be', 'here', 'by', 'a', 'quarter', 'to', 'nine']],
    ['She was born on 1 June 1998.', 'she was born on the first of june nineteen ninety eight'.split(' ')],
    ['It costs $120 or 7%.', 'it costs a hundred and twenty dollars or 7 percent'.split(' ')],
    ['Call 110 at once.', ['call', 'one', 'one', 'oh', 'at', 'once']],
  ])('takes "%s" from whoever types what they hear', (sentence, typed) => {
    // Both settings have to accept the same typing, whatever the app fills in by itself.
    for (const skipInput of [true, false]) expect(resultOf(sentence, typed, skipInput)).toBe('right');
  });

  function resultOf(sentence: string, typed: readonly string[], skipInput: boolean) {
    const learner = openLesson([sentence], 'dictation', { skipInput });
    for (const [place, text] of typed.entries()) {
      const { activeWordIndex: word, wordInputs } = learner.question;
      // Adds to the field instead of replacing it, because Space can leave a begun word standing:
      // "six" becomes "six " for "6:30", and "check" becomes "check-" for "check-in". The active
      // word is read anew each time, since Space doesn't always move on.
      learner.send({ type: 'typed', word, text: `${wordInputs[word]}${text}` }).wait(200);
      if (place < typed.length - 1) learner.send({ type: 'wordLeft', word, key: 'Space' }).wait(200);
    }
    return learner.send({ type: 'submitted' }).question.result;
  }

  it.each([
    ['a pasted sentence', ['Excuse me, where is the check-in desk?'], ['Excuse', 'me', '', 'where', 'is', 'the']],
    ['a spoken one', ['excuse me where', 'where is the check in desk '], ['excuse', 'me', '', 'where', 'is', 'the']],
    ['a space before each word', ['excuse', 'excuse me', 'me where', 'where is'], ['excuse', 'me', '', 'where', 'is']],
  ])('gives words that arrive together their own fields: %s', (_, texts, expected) => {
    const learner = openLesson(['Excuse me, where is the check-in desk?']);
    // Each text goes to the field that is active by then. In the spoken case the second text
    // starts with "where" again, because that word already stands in its field.
    for (const text of texts) learner.send({ type: 'typed', word: learner.question.activeWordIndex, text }).wait(200);
    expect(learner.question.wordInputs.slice(0, expected.length)).toEqual(expected);
    // The last case stops after "is", so there is no whole answer to hand in.
    if (texts.join().includes('desk')) expect(learner.send({ type: 'submitted' }).question.result).toBe('right');
  });

  // A space counts as a slip if the letters are unchanged and the next open field isn't empty, or
  // there is none. "excuseme" is split because the field after it is still empty and can take
  // "me".
  it.each([
    ['ignored', ['excuse', 'me', 'please'], 0, 'ex cuse', ['excuse', 'me', 'please']],
    ['ignored in the last word too', ['excuse', '', 'please'], 2, 'plea se', ['excuse', '', 'please']],
    ['the end of a word if the next one is empty', ['excuseme', '', ''], 0, 'excuse me', ['excuse', 'me', '']],
  ])('a space that a phone types between letters is %s', (_, before, word, text, after) => {
    const learner = openLesson(['excuse me please']).type(...before);
    expect(learner.wait(500).send({ type: 'typed', word, text }).question.wordInputs).toEqual(after);
  });

  it('follows a voice that is still writing into the field of its first word', () => {
    const learner = openLesson(['an apple tree']);
    // The voice sends its whole text again each time, always to word 0. "an apple tree" adds two
    // words to "an", so it isn't taken for the next word's letters but is spread over the fields
    // once more.
    for (const text of ['an', 'an apple', 'an apple tree']) learner.send({ type: 'typed', word: 0, text }).wait(150);
    expect(learner.question.wordInputs).toEqual(['an', 'apple', 'tree']);
  });

  it.each([
    ['the first word', ['excuze', 'me', 'where', 'is', 'the', 'desk']],
    ['the last word', ['excuse', 'me', 'where', 'is', 'the', 'dask']],
    ['words between right ones', ['excuse', 'my', 'where', 'is', 'a', 'desk']],
  ])('takes the whole sentence from whoever types it once more after missing %s', (_, missed) => {
    const learner = openLesson(['Excuse me where is the desk?'])
      .type(...missed)
      .send({ type: 'submitted' });
    expect(learner.question.errorCount).toBe(1);
    // Only the missed words are asked for now. With "my" and "a" missed, "excuse" is typed into
    // the field of "me" and is cleared at Space as a neighbour that was right. At the end
    // "thedesk" stands in the field of "the" and still counts, as the word plus the one after it.
    for (const text of ['excuse', 'me', 'where', 'is', 'the', 'desk']) {
      const { activeWordIndex: word, wordInputs } = learner.wait(200).question;
      learner.send({ type: 'typed', word, text: `${wordInputs[word]}${text}` }).wait(200);
      if (text !== 'desk') learner.send({ type: 'wordLeft', word, key: 'Space' });
    }
    expect(learner.send({ type: 'submitted' }).question).toMatchObject({ result: 'right' });
  });

  it.each([
    ['the same slip', ['this', 'is', 'the', 'wrng', 'good'], 'wrng'],
    ['a second space', ['this', 'is', 'the', 'wrng', '', 'good'], 'wrng'],
    ['the slip and half of the next word', ['this', 'is', 'the', 'wrng', 'go'], 'wrng go'],
    ['a slip in a word that stands there', ['this', 'iss', 'the', 'wrng', 'good'], 'wrng'],
  ])('tells apart what was typed anew with %s', (_, typed, shown) => {
    const learner = openLesson(['This is the wrong good.'])
      .type('this', 'is', 'the', 'wrng', 'good')
      .send({ type: 'submitted' })
      .wait(500);
    learner.typeSentence(...typed).send({ type: 'submitted' });
    // The retyped sentence collects in the field of word 3, and the remembered spaces cut it up
    // again. "iss", "the", "wrng", "good" gives "wrng": the part after the last known word before
    // it and ahead of the next known one. "go" isn't "good", so it stays with the slip.
    expect(learner.question).toMatchObject({ errorCount: 2, wrongWords: [{ word: 3, text: shown }] });
    // "wrong" is found between "the" and "good", so the slip in "iss" doesn't matter: that word
    // was right before and isn't asked for.
    learner.wait(500).typeSentence('this', 'iss', 'the', 'wrong', 'good').send({ type: 'submitted' });
    expect(learner.question.result).toBe('right');
  });

  it('keeps a word right that was typed before a time, while another one is typed anew', () => {
    const learner = openLesson(['We get up at 6:30.']).typeSentence('he', 'get', 'up', 'at', 'six', 'thirty');
    learner.send({ type: 'submitted' }).wait(500);
    // The time is already filled in, so "six" and "thirty" landed in the field of "at", the last
    // open word. Its spaces split "atsixthirty" into "at", "six" and "thirty", and "at" is kept
    // because a part of the time follows it.
    expect(learner.question).toMatchObject({ wordInputs: ['', 'get', 'up', 'at', '6:30', ''], activeWordIndex: 0 });
    learner.typeSentence('we', 'get', 'up', 'at', 'six', 'thirty').send({ type: 'submitted' });
    expect(learner.question.result).toBe('right');
  });

  it('takes one space for a number that stands there, and leaves the next word out at a second one', () => {
    const sentence = 'They cost 180 yuan now.';
    // The empty text stands for an extra space where the learner heard "180". The focus is already
    // on "yuan", so that first space is ignored there.
    const learner = openLesson([sentence]).typeSentence('they', 'cost', '', 'yuan', 'now').send({ type: 'submitted' });
    expect(learner.question.result).toBe('right');
    const { wordInputs } = openLesson([sentence]).typeSentence('they', 'cost', '', '', 'now').question;
    expect(wordInputs.slice(3, 5)).toEqual(['', 'now']);
  });

  it('forgets a space with the letter before it', () => {
    const learner = openLesson(['the end']).type('the', 'ent').send({ type: 'submitted' }).wait(500);
    // "enn" was ended by a space at position 3. Shortening the text to "en" has to drop that
    // position, or "enough" would be shown as "eno ugh".
    learner.typeSentence('the', 'enn', '').type('', 'en').wait(500).type('', 'enough').send({ type: 'submitted' });
    expect(learner.question.wrongWords).toEqual([{ word: 1, text: 'enough' }]);
  });

  it('counts one miss for a sentence that is typed on after the space bar has handed it in', () => {
    const learner = openLesson(['This is the wrong good.'], 'dictation', { useSpaceSubmit: true });
    learner.typeSentence('this', 'is', 'the', 'wrng', 'good', '').wait(500);
    expect(learner.question.errorCount).toBe(1);
    // The space after "wrng" already hands the answer in, as no other word is asked for. The
    // "good" that follows is a right neighbour, so its space clears the field instead of causing a
    // third miss.
    learner.typeSentence('this', 'is', 'the', 'wrng', 'good', '');
    expect(learner.question).toMatchObject({ errorCount: 2, wordInputs: ['this', 'is', 'the', '', 'good', ''] });
  });

  it('knows a word behind given numbers that a slow phone still had in its field', () => {
    const learner = openLesson(['Call 555 0199 now.']).type('call');
    for (const text of ['555', '555 0199']) {
      // The focus is on "now", as the app filled in both numbers. Each number typed there is
      // cleared at Space, even when the phone sends "555" once more in front of "0199".
      learner.send({ type: 'typed', word: 3, text }).wait(200).send({ type: 'wordLeft', word: 3, key: 'Space' });
      expect(learner.question).toMatchObject({ activeWordIndex: 3, wordInputs: ['call', '555', '0199', '', ''] });
    }
    learner.send({ type: 'typed', word: 3, text: '0199 now' }).send({ type: 'submitted' });
    expect(learner.question.result).toBe('right');
  });

  it('takes a space that a soft keyboard sends as text, but not the same one twice', () => {
    const learner = openLesson(['an apple tree']).type('an');
    expect(learner.send({ type: 'typed', word: 0, text: 'an ' }).question).toMatchObject({
      activeWordIndex: 1,
      wordInputs: ['an', '', ''],
    });
    learner.send({ type: 'wordLeft', word: 1, key: 'Space' }).send({ type: 'typed', word: 1, text: ' ' });
    expect(learner.question.activeWordIndex).toBe(2);
    // Right after a space, an empty text isn't a Backspace: the keyboard sends it by itself.
    expect(learner.send({ type: 'typed', word: 2, text: '' }).question.activeWordIndex).toBe(2);
    // After 120 ms the space no longer explains an empty text, so it is a Backspace in an empty
    // field and goes back one word.
    expect(learner.wait(120).send({ type: 'typed', word: 2, text: '' }).question.activeWordIndex).toBe(1);
  });

  it('gives letters that are quicker than the focus to the word that they belong to', () => {
    const learner = openLesson(['an apple tree']).type('an').send({ type: 'wordLeft', word: 0, key: 'Space' });
    // The focus is on word 1, but the phone still writes into word 0. What follows "an" goes to
    // word 1: "a", then "ap". "anp" adds only "p", which doesn't start with "ap" and is therefore
    // appended, giving "app".
    for (const text of ['an ', 'an a', 'an ap', 'anp']) learner.send({ type: 'typed', word: 0, text });
    expect(learner.question).toMatchObject({ activeWordIndex: 1, wordInputs: ['an', 'app', ''] });
    // The key is reported for word 0, but letters have been typed ahead into word 1, so that is
    // the word it ends.
    expect(learner.send({ type: 'wordLeft', word: 0, key: 'Space' }).question.activeWordIndex).toBe(2);
    // Once the learner has chosen word 0 themselves, "any" is a change to that word and its "y"
    // must not move to the next one.
    learner.send({ type: 'wordChosen', word: 0 }).send({ type: 'typed', word: 0, text: 'any' });
    expect(learner.question.wordInputs).toEqual(['any', 'app', '']);
  });

  it('tells the words apart that a busy phone has taken into one field', () => {
    const learner = openLesson(['an apple tree']).type('an');
    for (const text of ['an ', 'an apple', 'an apple ', 'an apple tree']) {
      if (text.endsWith(' ')) learner.send({ type: 'wordLeft', word: 0, key: 'Space' });
      learner.send({ type: 'typed', word: 0, text });
    }
    expect(learner.question).toMatchObject({ activeWordIndex: 2, wordInputs: ['an', 'apple', 'tree'] });
  });

  it('keeps those letters when their own field has them a moment later than the next one', () => {
    const learner = openLesson(['an apple tree'])
      .type('an')
      .send({ type: 'wordLeft', word: 0, key: 'Space' })
      .wait(200);
    // Sends the texts 150 ms apart and returns the field of word 1, whichever field reported them.
    const hear = (word: number, ...texts: string[]) => {
      for (const text of texts) learner.wait(150).send({ type: 'typed', word, text });
      return learner.question.wordInputs[1];
    };
    // The field of word 1 doesn't know the early "a" yet and reports "p", then "pp"; the "a" is
    // put back in front each time. "appl" contains it, so the early letter is forgotten from then
    // on.
    expect([hear(0, 'an a'), hear(1, 'p'), hear(1, 'pp'), hear(1, 'appl')]).toEqual(['a', 'ap', 'app', 'appl']);
    expect(hear(1, 'b')).toBe('b'); // in place of all that stood there
    hear(1, '');
    hear(0, 'an a');
    // With the 150 ms in `hear`, the early "a" is now older than 500 ms, so "b" replaces it
    // instead of becoming "ab".
    learner.wait(500);
    expect(hear(1, 'b')).toBe('b');
  });
});
