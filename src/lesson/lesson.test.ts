import { describe, expect, it } from 'vitest';
import { DEFAULT_BOOK_SETTINGS } from '@/app/settings/learnSettings';
import { isSameSentence } from './engine/answerText';
import { buildAutoPunctuatedCopyText, copyAccuracy, copyMark, copyMetrics, typeCopy } from './modes/copy/copyTyping';
import { buildItems, buildQuestionKey, preparedItems, resolveSentenceSplitCourseId } from '@/study/content/items';
import {
  type Lesson,
  type LessonEffect,
  type LessonEvent,
  type LessonSettings,
  startLesson,
  stepLesson,
} from './engine/lesson';
import { findPreviousItem } from './engine/goToItem';
import type { PracticeMode } from '@/data/courses/practiceTypes';
import { modes } from './modes';
import { beginQuestion, type Question } from './engine/question';
import { buildSkipWordMask } from './engine/skipRules';

const place = {
  courseId: 'Text1',
  coursePackId: '1',
  courseMode: 'sentenceMode',
  courseTitle: '',
  coursePackName: '',
  courseContent: '',
  isReview: false,
} as const;

/** A lesson in which a test does what a learner does. */
function openLesson(
  sentences: readonly string[],
  mode: PracticeMode = 'dictation',
  changed: Partial<LessonSettings> = {},
) {
  const settings = { ...DEFAULT_BOOK_SETTINGS, ...changed };
  let now = 1_000_000;
  let lesson: Lesson = startLesson({ place, mode: modes[mode], now });
  let effects: LessonEffect[] = [];
  const learner = {
    get lesson() {
      return lesson;
    },
    get question() {
      return lesson.question;
    },
    send(event: LessonEvent) {
      lesson = stepLesson(lesson, event, { now, random: () => 0, effects, settings, isMastered: () => false });
      return learner;
    },
    type(...texts: string[]) {
      texts.forEach((text, word) => text && learner.send({ type: 'typed', word, text }));
      return learner;
    },
    change(chosen: Partial<LessonSettings>) {
      Object.assign(settings, chosen);
      return learner;
    },
    wait(ms: number) {
      now += ms;
      const { due } = lesson;
      if (due && due.at <= now) learner.send(due.event);
      return learner;
    },
    take: (): string[] => {
      const names = effects.map((effect) => ('name' in effect ? effect.name : effect.type));
      effects = [];
      return names;
    },
  };
  const items = preparedItems(
    sentences.map((english) => ({ english, chinese: '某', id: english })),
    place.courseId,
  );
  return learner.send({ type: 'itemsArrived', items }).send({ type: 'answersRestored', answers: {} });
}

describe('a dictated sentence', () => {
  it('is right without its punctuation, in any case, and is filed with the first try', () => {
    const learner = openLesson(['Hello, world.', 'Bye']);
    learner.type('hello', '', 'word').send({ type: 'submitted' });
    expect(learner.take()).toEqual(['error', 'mistake']);
    expect(learner.question).toMatchObject({ texts: ['hello', '', '', ''], activeWord: 2, misses: 1 });
    expect(learner.question.wrongWords).toEqual([{ word: 2, text: 'word' }]);
    learner.wait(500).type('', '', 'world').send({ type: 'submitted' });
    expect(learner.take()).toEqual(['record', 'learned', 'right']);
    expect(Object.values(learner.lesson.answers)[0]).toMatchObject({ accuracyRate: 0.5, time: 0.5 });
    expect(learner.question).toMatchObject({ phase: 'answer', isDone: true });
  });

  it('takes no longer for a pause, nor for another app in front', () => {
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
    expect(learner.question.misses).toBe(1);
    expect(learner.type('appel').send({ type: 'submitted' }).question.misses).toBe(2);
  });

  it('shows the answer after as many misses as the learner allows, and leaves there what was typed', () => {
    const learner = openLesson(['apple'], 'dictation', { autoShowAnswerCount: 2 });
    learner.type('a').send({ type: 'submitted' });
    expect(learner.question).toMatchObject({ texts: [''], showsMeaning: false });
    learner.type('b').send({ type: 'submitted' });
    expect(learner.question).toMatchObject({ texts: ['b'], showsMeaning: true });
  });

  it('counts Enter without a word as not knowing it, but not the Enter that led there', () => {
    const enter = { type: 'wordLeft', word: 0, key: 'Enter' } as const;
    const learner = openLesson(['apple'], 'dictation', { autoShowAnswerCount: 2 }).wait(300).send(enter);
    expect(learner.question.misses).toBe(0);
    learner.wait(500).send(enter).wait(300).send(enter);
    expect(learner.take()).toEqual(['error', 'mistake']);
    expect(learner.question).toMatchObject({ misses: 1, wrongWords: [{ word: 0, text: '' }], showsMeaning: false });
    expect(learner.wait(500).send(enter).question.showsMeaning).toBe(true);
    expect(learner.wait(500).send({ type: 'submitted' }).question.misses).toBe(2);
  });

  it('goes on by itself once the sound has ended, and never past a question that the learner has reached', () => {
    const learner = openLesson(['one', 'two', 'three'], 'dictation', { autoNextQuestion: true }).wait(1000);
    learner.type('one').send({ type: 'submitted' });
    const { number } = learner.question;
    learner.send({ type: 'rightSoundEnded', question: number }).wait(80);
    expect(learner.lesson.index).toBe(1);
    learner.wait(1000).type('two').send({ type: 'submitted' }).send({ type: 'next' });
    learner.send({ type: 'rightSoundEnded', question: number + 1 }).wait(1000);
    expect(learner.lesson).toMatchObject({ index: 2, stage: 'working' });
  });

  it.each([
    ['a space goes to the next word', { word: 0, key: 'Space' }, ['an', '', ''], 1],
    ['… and back to an empty one', { word: 2, key: 'Space' }, ['an', '', 'tree'], 1],
    ['Enter goes to the first empty word', { word: 2, key: 'Enter' }, ['', 'apple', 'tree'], 0],
    ['Backspace in an empty word goes back', { word: 2, key: 'Backspace' }, ['an', 'apple', ''], 1],
  ] as const)('%s', (_, left, texts, activeWord) => {
    const learner = openLesson(['an apple tree']).type(...texts);
    expect(learner.send({ type: 'wordLeft', ...left }).question).toMatchObject({ activeWord, misses: 0 });
  });

  it.each([
    ['Turn to page 6.', ['turn', 'to', 'page', '6']],
    ['Gate 12 is open.', ['gate', '12', 'is', 'open']],
    ['6 pages', ['6', 'pages']],
    ['Call 555 0199 now.', ['call', '555', '0199', 'now']],
  ])('takes the numbers that are given in "%s" from whoever types them too', (sentence, typed) => {
    const learner = openLesson([sentence]);
    for (const [place, text] of typed.entries()) {
      const { activeWord: word, texts } = learner.question;
      learner.send({ type: 'typed', word, text: `${texts[word]}${text}` }).wait(200);
      if (place < typed.length - 1) learner.send({ type: 'wordLeft', word, key: 'Space' }).wait(200);
    }
    expect(learner.send({ type: 'submitted' }).question.result).toBe('right');
  });

  it('knows a word behind given numbers that a slow phone still had in its field', () => {
    const learner = openLesson(['Call 555 0199 now.']).type('call');
    for (const text of ['555', '555 0199']) {
      learner.send({ type: 'typed', word: 3, text }).wait(200).send({ type: 'wordLeft', word: 3, key: 'Space' });
      expect(learner.question).toMatchObject({ activeWord: 3, texts: ['call', '555', '0199', '', ''] });
    }
    learner.send({ type: 'typed', word: 3, text: '0199 now' }).send({ type: 'submitted' });
    expect(learner.question.result).toBe('right');
  });

  it('takes a blank that a soft keyboard sends as text, but not the same one twice', () => {
    const learner = openLesson(['an apple tree']).type('an');
    expect(learner.send({ type: 'typed', word: 0, text: 'an ' }).question).toMatchObject({
      activeWord: 1,
      texts: ['an', '', ''],
    });
    learner.send({ type: 'wordLeft', word: 1, key: 'Space' }).send({ type: 'typed', word: 1, text: ' ' });
    expect(learner.question.activeWord).toBe(2);
    // A Backspace that comes as text alone.
    expect(learner.send({ type: 'typed', word: 2, text: '' }).question.activeWord).toBe(2);
    expect(learner.wait(120).send({ type: 'typed', word: 2, text: '' }).question.activeWord).toBe(1);
  });

  it('gives letters that are quicker than the focus to the word that they belong to', () => {
    const learner = openLesson(['an apple tree']).type('an').send({ type: 'wordLeft', word: 0, key: 'Space' });
    for (const text of ['an ', 'an a', 'an ap', 'anp']) learner.send({ type: 'typed', word: 0, text });
    expect(learner.question).toMatchObject({ activeWord: 1, texts: ['an', 'app', ''] });
    learner.send({ type: 'wordChosen', word: 0 }).send({ type: 'typed', word: 0, text: 'any' });
    expect(learner.question.texts).toEqual(['any', 'app', '']);
  });

  it('tells the words apart that a busy phone has taken into one field', () => {
    const learner = openLesson(['an apple tree']).type('an');
    for (const text of ['an ', 'an apple', 'an apple ', 'an apple tree']) {
      if (text.endsWith(' ')) learner.send({ type: 'wordLeft', word: 0, key: 'Space' });
      learner.send({ type: 'typed', word: 0, text });
    }
    expect(learner.question).toMatchObject({ activeWord: 2, texts: ['an', 'apple', 'tree'] });
  });

  it('keeps those letters when their own field has them a moment later than the next one', () => {
    const learner = openLesson(['an apple tree'])
      .type('an')
      .send({ type: 'wordLeft', word: 0, key: 'Space' })
      .wait(200);
    const hear = (word: number, ...texts: string[]) => {
      for (const text of texts) learner.wait(150).send({ type: 'typed', word, text });
      return learner.question.texts[1];
    };
    expect([hear(0, 'an a'), hear(1, 'p'), hear(1, 'pp'), hear(1, 'appl')]).toEqual(['a', 'ap', 'app', 'appl']);
    expect(hear(1, 'b')).toBe('b'); // in place of all that stood there
    hear(1, '');
    hear(0, 'an a');
    learner.wait(500);
    expect(hear(1, 'b')).toBe('b');
  });
});

describe('a copied text', () => {
  const copying = (english: string): Question =>
    beginQuestion({
      item: preparedItems([{ english, chinese: '某' }], 'Text1')[0],
      mode: modes.copy,
      number: 1,
      now: 0,
      settings: undefined,
    });
  const type = (question: Question, ...texts: string[]) =>
    texts.reduce((state, text) => typeCopy(state, { text, matchMode: 'ignoreCase' }), question);

  it.each([
    ['hello', true, 'hello,'],
    ['hello', false, 'hello'],
    ['hello w', true, 'hello, w'],
    ['hellow', true, 'hello, w'],
    ['hello world', true, 'hello, world.'],
    ['hello worlds', true, null],
    ['', true, ''],
  ])('%s laid over "Hello, world." (forward: %s) is %s', (typed, isForward, text) => {
    expect(buildAutoPunctuatedCopyText(typed, 'Hello, world.', isForward)).toBe(text);
  });

  it('remembers a wrong letter that was corrected', () => {
    const question = type(copying('Hello, world.'), 'j', '', 'h', 'hello');
    expect([0, 1, 5, 6, 7].map((place) => copyMark(question, place, 'ignoreCase'))).toEqual([
      'corrected',
      'right',
      'right',
      'caret',
      'pending',
    ]);
    expect(copyAccuracy(question)).toBe(0.9);
    expect(copyMetrics(question, 30_000)).toEqual({ speedCpm: 10, accuracy: 90 });
  });

  it('goes on under a keyboard that has not heard of the punctuation yet', () => {
    expect(type(copying('Oh, no!'), 'oh', 'ohn', 'ohno').texts).toEqual(['oh, no!']);
    expect(type(copying('Oh, no!'), 'oh', 'oh').texts).toEqual(['oh']);
  });

  it('takes the letter that is on the keyboard for one with an accent', () => {
    const question = type(copying('The cafe\u0301 is open.'), 'the cafe is');
    expect(question.texts).toEqual(['the cafe is']);
    expect(copyAccuracy(question)).toBe(1);
  });

  it('refuses what no longer fits in, and says so until the typing goes on', () => {
    const question = type(copying('ab'), 'ab', 'abc');
    expect(question.texts).toEqual(['ab']);
    expect(question.copied).toMatchObject({ refusedAt: 2, refusals: 1 });
  });

  it('is judged by itself when it is complete, and shows the answer to a wrong one only when asked to', () => {
    const learner = openLesson(['Hi there.', 'Bye'], 'copy').type('hi there');
    learner.wait(199);
    expect(learner.question.isDone).toBe(false);
    expect(learner.wait(1).question).toMatchObject({ isDone: true, result: 'right' });
    learner.wait(500).send({ type: 'next' }).type('byx').send({ type: 'submitted', reveals: true });
    expect(learner.question).toMatchObject({ isDone: true, result: 'wrong', phase: 'answer' });
  });

  it('is judged once capitals no longer count, when nothing else was wrong', () => {
    const learner = openLesson(['Hi there.'], 'copy', { matchMode: 'exactCase' }).type('hi there').wait(200);
    expect(learner.question.isDone).toBe(false);
    learner.change({ matchMode: 'ignoreCase' }).send({ type: 'mistypesForgiven' }).wait(200);
    expect(Object.values(learner.lesson.answers)).toMatchObject([{ accuracyRate: 1 }]);
  });
});

describe('moving on', () => {
  it.each([
    ['a copied text that is complete', 'copy', 'left', ['hi there'], 1],
    ['a right answer that was not submitted', 'dictation', 'left', ['hi', 'there'], 1],
    ['nothing of a wrong one, which comes again', 'dictation', 'left', ['hi', 'their'], 0],
    ['nothing of a sentence that was skipped by its shortcut', 'dictation', 'next', ['hi', 'there'], 0],
  ] as const)('keeps %s, however quickly the learner goes on', (_, mode, type, typed, kept) => {
    const learner = openLesson(['Hi there.', 'Bye'], mode)
      .wait(1000)
      .type(...typed)
      .send({ type });
    expect(learner.lesson.index).toBe(1);
    expect(Object.keys(learner.lesson.answers)).toHaveLength(kept);
  });

  it('goes one step for a burst of taps, and files none that was only just seen', () => {
    const learner = openLesson(['one', 'two', 'three'], 'choose').wait(1000);
    learner.send({ type: 'left' }).wait(100).send({ type: 'left' });
    expect(learner.lesson.index).toBe(1);
    expect(Object.keys(learner.lesson.answers)).toHaveLength(1);
  });

  it('ends once, also when the learner goes on tapping, and records nothing after that', () => {
    const learner = openLesson(['one']).type('one').send({ type: 'submitted' }).wait(500);
    learner.take();
    learner.send({ type: 'next' }).wait(500).send({ type: 'next' }).send({ type: 'submitted' });
    expect(learner.take()).toEqual(['complete']);
    expect(learner.send({ type: 'completionSaved' }).lesson.stage).toBe('completed');
  });

  it('keeps the first verdict on a sentence that was read aloud twice', () => {
    const learner = openLesson(['one', 'two'], 'speaking');
    learner.send({ type: 'judged', rate: 0.4, counts: false }).send({ type: 'judged', rate: 0.8, counts: true });
    expect(Object.values(learner.lesson.answers)).toMatchObject([{ accuracyRate: 0.4 }]);
  });

  it('stays with its item when the content comes again in another form, and when none comes', () => {
    const learner = openLesson(['one', 'two', 'three']).wait(1000).send({ type: 'next' });
    const items = learner.lesson.items.slice(1);
    expect(learner.send({ type: 'itemsArrived', items }).lesson).toMatchObject({ index: 0, items });
    expect(learner.send({ type: 'itemsArrived', items: [] }).lesson.items).toEqual(items);
  });

  it('begins with the first step of a sentence that was asked whole', () => {
    const asked = (...parts: string[]) =>
      preparedItems(
        parts.map((english) => ({ id: english, english, chinese: '某', parentSentence: { english: 'Tom runs.' } })),
        place.courseId,
      );
    const learner = openLesson(['one']).send({ type: 'itemsArrived', items: asked('Tom runs.') });
    learner.send({ type: 'itemsArrived', items: asked('Tom', 'runs', 'Tom runs.') });
    expect(learner.lesson).toMatchObject({ index: 0, question: { words: ['Tom'] } });
    learner.send({ type: 'itemsArrived', items: asked('Tom runs.') });
    expect(learner.question.words).toEqual(['Tom', 'runs', '.']);
  });

  it('leads back to the parts of a sentence that was marked as mastered, and past a whole one', () => {
    const parts = ['Tom runs.', 'Tom', 'runs'].map((english) => ({
      english,
      parentSentence: { english: 'Tom runs.' },
    }));
    const items = preparedItems([{ english: 'Hi' }, ...parts], place.courseId);
    const previousOf = (index: number) => findPreviousItem({ items, index }, ({ english }) => english !== 'Hi');
    expect([0, 1, 2, 3].map(previousOf)).toEqual([-1, 0, 0, 2]);
  });

  it("goes on though the device's clock was set back", () => {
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
    const inParts = itemsOf((sentence) => sentence.split(' '));
    const open = () =>
      openLesson([]).send({ type: 'itemsArrived', items: inParts }).send({ type: 'answersRestored', answers: {} });
    const newItems = { type: 'itemsArrived', items: whole } as const;

    it('leads past what was done there, though its answers come before its items', () => {
      const answers = { [whole[0]!.key]: { accuracyRate: 1 } };
      const learner = open().send({ type: 'modeChosen', mode: modes.copy }).send({ type: 'answersRestored', answers });
      expect(learner.send(newItems).lesson.index).toBe(1);
    });

    it('stays with the sentence that is asked whole now, and begins with the first one otherwise', () => {
      const noAnswers = { type: 'answersRestored', answers: {} } as const;
      const copying = () => open().send({ type: 'jumped', index: 5 }).send({ type: 'modeChosen', mode: modes.copy });
      expect(copying().send(newItems).send(noAnswers).lesson.index).toBe(2);
      const learner = copying().send(noAnswers).send(newItems);
      expect(learner.lesson.index).toBe(2);
      expect(learner.send({ type: 'modeChosen', mode: modes.choose }).send(noAnswers).lesson.index).toBe(0);
    });
  });

  it('does nothing while it is paused', () => {
    const learner = openLesson(['one', 'two']).wait(1000).send({ type: 'paused' }).type('one').send({ type: 'next' });
    expect(learner.lesson).toMatchObject({ index: 0, question: { texts: [''] } });
  });
});

it.each([
  ['café', 'cafe', 'exact', true],
  ["Don't!", 'dont', 'ignoreCase', true],
  ['English', 'english', 'exactCase', false],
  ['an apple', 'anapple', 'ignoreCase', false],
  ['No.1 Middle School', 'no.1 middle school', 'ignoreCase', true],
  ['8 P.M.', '8 PM', 'exactCase', true],
])('%s typed as %s is the same answer (%s): %s', (answer, typed, matchMode, isSame) => {
  expect(isSameSentence(answer, typed, matchMode)).toBe(isSame);
});

describe('items', () => {
  const part = (english: string, type = 'phrase') => ({ english, chinese: '某', type });
  const sentence = {
    type: 'sent',
    english: 'Tom runs.',
    chinese: '汤姆跑。',
    senId: 's1',
    list: [part('Tom', 'word'), part('runs'), part('Runs,'), part('Tom runs.', 'sent')],
  };
  const build = (mode: string, difficulty = 'easy', entries: object[] = [sentence, sentence]) =>
    buildItems({
      entries: entries as never,
      courseId: 'Text1',
      courseMode: 'sentenceMode',
      sentences: { mode, difficulty },
    }).map(({ english }) => english);

  it('are the parts of each sentence once, or whole sentences', () => {
    expect(build('progressive')).toEqual(['Tom', 'runs', 'Tom runs.']);
    expect(build('progressive', 'medium')).toEqual(['runs', 'Tom runs.']);
    expect(build('whole')).toEqual(['Tom runs.']);
    expect(build('whole', 'easy', [part('Tom', 'word')])).toEqual(['Tom']);
  });

  it('have a key that every practice agrees on', () => {
    expect(buildQuestionKey({ type: 'word', wid: 123, english: 'apple' }, 'unit1')).toBe('word:123:apple');
    expect(buildQuestionKey({ wid: 0, english: 'apple' }, 'unit1')).toBe('word:apple:apple');
    expect(buildQuestionKey({ wid: 5, english: 'I run.' }, 'Text1')).toBe('sentence:I run.:I run.');
  });

  it('come from the file of the chosen split method', () => {
    const fileOf = (sentenceSplitMethod: string) =>
      resolveSentenceSplitCourseId({ courseId: 'a_Text_Text', courseMode: 'sentenceMode', sentenceSplitMethod });
    expect(['progressive', 'skeleton', 'chunking', 'constructor'].map(fileOf)).toEqual([
      'a_Gradual_Text',
      'a_Gugan_Text',
      'a_Text_Text',
      'a_Text_Text',
    ]);
  });
});

it('names, places and numbers are filled in, and the words around them are still asked', () => {
  const token = (word: string, meaning = '', pos = '') => ({ word, meaning, pos });
  const tokens = [
    token('Li', '李（中文人名）'),
    token('Ming', '（中文人名）'),
    token('do'),
    token("n't"),
    token('live'),
    token('in'),
    token('Beijing', '北京（中文地名）'),
    token('.', '', '标点'),
  ];
  const words = ['Li', 'Ming', "don't", 'live', 'in', 'Beijing', '.'];
  const on = { skipInput: true, skipChineseName: true, skipChinesePlaceName: true, skipArabicNumeral: true };
  expect(buildSkipWordMask(words, tokens, on)).toEqual([true, true, false, false, false, true, false]);
  expect(buildSkipWordMask(words, tokens, { ...on, skipInput: false })).not.toContain(true);
  expect(
    buildSkipWordMask(['In', '1,000', '3rd', 'Beijing'], [token('In'), token('1,000'), token('3rd'), tokens[6]], on),
  ).toEqual([false, true, false, true]);
});
