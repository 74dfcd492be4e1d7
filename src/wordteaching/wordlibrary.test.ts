/*
 * Checks the logic behind word teaching without rendering a screen. The lesson, the puzzle and the
 * spelling run as real machines: a test sends events, moves the clock by hand and then reads the
 * state and the list of effects. The other tests call plain functions with small pieces of lesson
 * or dictionary data, many of them odd or incomplete, and compare what comes out.
 */
import { SHORTER_SPELLING_MS } from '@/app/values/spellings';
import { describe, expect, test } from 'vitest';
import { extractWordsFromStatements } from '@/study/content/wordLesson';
import { createMachine, type Due, type Turn } from '@/study/machine';
import { createTestClock } from '@/study/testClock';
import { getPhonicsParts } from './phonicsParts';
import { getPracticalExamples, getPracticalSentenceTokens, normalizePracticalSpeechPoints } from './practicalExamples';
import { JUDGE_DELAY_MS, startSpelling, stepSpelling } from './spelling';
import { teachWord } from './taughtWord';
import { SLIDE_MS, startTeaching, stepTeaching, WRONG_SHOWN_MS } from './teaching';
import { openSlot, promptedSlot, startPuzzle, stepPuzzle, WRONG_ROW_MS } from './tilePuzzle';
import { prepareTranslateQuestion, WRONG_OPTIONS } from './translateQuestion';
import { getSplitAudioPlaybackData, resolveSplitAudioUrl, resolveWordAudioUrl } from './wordAudio';

/** Runs a state machine with a clock that only the test moves. */
function run<State extends { due: Due<Event> | null }, Event, Effect>(
  start: State,
  step: (state: State, event: Event, turn: Turn<Effect>) => State,
) {
  const clock = createTestClock();
  const effects: Effect[] = [];
  const machine = createMachine<State, Event, Effect, object>({
    start,
    step,
    context: () => ({}),
    // Effects are collected instead of carried out, so a test can check their number and order.
    perform: (effect) => void effects.push(effect),
    isAwake: () => true,
    clock,
  });
  return { ...machine, clock, effects };
}

describe('a lesson', () => {
  const open = (...texts: string[]) => {
    const lesson = run(startTeaching(), stepTeaching);
    // The words come from the same extraction that lessons use, so they have all the fields that
    // the machine reads.
    const words = extractWordsFromStatements(texts.map((english) => ({ english, chinese: `${english}的意思` })));
    lesson.send({ type: 'wordsArrived', words });
    const place = () => {
      const { index, step } = lesson.getState();
      return `${index} ${step}`;
    };
    return { ...lesson, place };
  };

  test('leads each word through its steps, and ends with the last word', () => {
    const lesson = open('apple', 'ice cream');
    const places = [lesson.place()];
    const solve = (isHeard?: boolean) => {
      lesson.send({ type: 'solved', isHeard });
      // Ignored in both cases: after a plain answer `isAnswered` is set, and after a heard one the
      // old step is still sliding out.
      lesson.send({ type: 'solved' }); // a second tap
      // Long enough for both waits in a row: the answer is shown for 520 ms, and the slide that
      // follows takes 260 ms.
      lesson.clock.advance(5000);
      places.push(lesson.place());
    };
    const goOn = () => {
      lesson.send({ type: 'nextStep' });
      lesson.clock.advance(5000);
      places.push(lesson.place());
    };
    goOn();
    solve();
    // The step has played its own sound, so it moves on without `rightSound`. That leaves four of
    // those sounds for the five solved steps.
    solve(true);
    solve();
    solve();
    goOn();
    // "ice cream" has a space and so only two steps: solving the second ends the lesson, and the
    // place stays "1 translate".
    solve();
    expect(places).toEqual([
      '0 learn',
      '0 translate',
      '0 split',
      '0 phonics',
      '0 spell',
      '1 learn',
      '1 translate',
      '1 translate',
    ]);
    expect(lesson.effects).toEqual(['rightSound', 'rightSound', 'rightSound', 'rightSound', 'complete']);
    lesson.send({ type: 'completionFailed' });
    expect(lesson.place(), 'a record that failed is tried again').toBe('1 learn');
  });

  test('any step can be chosen, but none in the middle of a move', () => {
    const lesson = open('apple', 'pear', 'ice cream');
    lesson.send({ type: 'stepChosen', step: 'spell' });
    // Comes while "learn" is still sliding out, so it changes nothing.
    lesson.send({ type: 'stepChosen', step: 'split' });
    expect(lesson.getState()).toMatchObject({ step: 'spell', leaving: 'learn', learned: ['learn'], direction: 1 });
    lesson.clock.advance(SLIDE_MS);
    lesson.send({ type: 'stepChosen', step: 'split' });
    expect(lesson.getState()).toMatchObject({ step: 'split', leaving: 'spell', direction: -1 });
    lesson.clock.advance(SLIDE_MS);

    lesson.send({ type: 'solved' });
    // Choosing a word builds a fresh state with no `due`. If the wait for the shown answer
    // survived, it would move the new word on to "translate".
    lesson.send({ type: 'wordChosen', index: 2 });
    lesson.clock.advance(5000);
    expect(lesson.getState(), 'the answer belongs to the word before').toMatchObject({ index: 2, step: 'learn' });
    lesson.send({ type: 'stepChosen', step: 'spell' });
    expect(lesson.place(), 'a phrase is not spelt').toBe('2 learn');
  });
});

describe('a puzzle', () => {
  test.each([true, false])(
    'of equal pieces takes either, and a wrong row clears itself (judged when full: %s)',
    (full) => {
      // The tiles are the parts with the first one moved to the end, so tile 2 is "ba" and tiles 0
      // and 1 are both "na".
      const puzzle = run(startPuzzle(['ba', 'na', 'na'], full), stepPuzzle);
      expect(puzzle.getState().tiles).toEqual(['na', 'na', 'ba']);
      const place = (...tiles: number[]) => {
        for (const tile of tiles) puzzle.send({ type: 'placed', tile });
        if (!full) puzzle.send({ type: 'confirmed' });
      };
      // The second 0 is ignored, as that tile already lies in a slot. The row then reads "na ba
      // na", which is wrong.
      place(0, 0, 2, 1);
      expect(puzzle.getState()).toMatchObject({ isWrong: true, slots: [0, 2, 1] });
      // A wrong row is locked until it clears, so this takes nothing out, and all slots are still
      // full 1 ms before the end.
      puzzle.send({ type: 'taken', slot: 0 });
      puzzle.clock.advance(WRONG_ROW_MS - 1);
      expect(openSlot(puzzle.getState())).toBe(-1);
      puzzle.clock.advance(1);
      expect(puzzle.getState()).toMatchObject({ isWrong: false, slots: [null, null, null] });
      // Tile 1 comes before tile 0 here. The row is right all the same, since texts are compared
      // and not tile numbers.
      place(2, 1, 0);
      expect(puzzle.getState()).toMatchObject({ isSolved: true, due: null });
      expect(puzzle.effects).toEqual(['wrong', 'right']);
    },
  );

  test('stays solved when a piece is taken out and put back, but not when two are exchanged', () => {
    const puzzle = run(startPuzzle(['m', 'a', 'k', 'e'], true), stepPuzzle);
    expect(promptedSlot(puzzle.getState())).toBe(0);
    // The tiles are a, k, e, m, so this order spells "make".
    for (const tile of [3, 0, 1, 2]) puzzle.send({ type: 'placed', tile });
    puzzle.send({ type: 'taken', slot: 1 });
    expect(promptedSlot(puzzle.getState()), 'who knows the word needs no sound to put it together').toBe(-1);
    puzzle.send({ type: 'placed', tile: 0 });
    expect([puzzle.getState().isSolved, puzzle.effects]).toEqual([true, ['right']]);
    puzzle.send({ type: 'taken', slot: 0 });
    puzzle.send({ type: 'taken', slot: 1 });
    // A tile goes into the first empty slot, so "a" lands in slot 0 and "m" in slot 1. "amke" is
    // full and wrong, which takes the solved state away.
    puzzle.send({ type: 'placed', tile: 0 });
    puzzle.send({ type: 'placed', tile: 3 });
    expect(puzzle.getState()).toMatchObject({ isSolved: false, isWrong: true });
  });
});

// Each row has the word, the typed text and the verdict after the delay; null means that there is
// none yet. Case, spaces, accents and the kind of apostrophe don't count, and some other spellings
// are accepted. "theate" doesn't begin "theatre" but does begin "theater", so it isn't wrong yet.
test.each([
  ['apple', 'Apple', 'right'],
  ['apple', 'applw', 'wrong'],
  ["don't", 'don’t', 'right'],
  ['café', 'cafe', 'right'],
  ['apple', ' appl', null],
  ['apple', ' app le', 'right'],
  ['apple', 'apples', 'right'],
  ['colour', 'color', 'right'],
  ['grey', 'gray', 'right'],
  ['theatre', 'theate', null],
  ['skilful', 'skillful', 'right'],
  ['practice', 'practise', 'wrong'],
  ['exercise', 'exercize', 'wrong'],
  ['maths', 'math', null],
])('%s, spelt "%s", is %s', (target, text, result) => {
  const spelling = run(startSpelling(target), stepSpelling);
  spelling.send({ type: 'typed', text });
  // One millisecond early there must be no verdict, not even for a right text.
  spelling.clock.advance(JUDGE_DELAY_MS - 1);
  expect(spelling.getState().result).toBeNull();
  spelling.clock.advance(1);
  expect(spelling.getState().result).toBe(result);
  // Typed while a wrong answer is still shown, the "x" must not survive: the field is empty when
  // the learner can try again.
  spelling.send({ type: 'typed', text: 'x' });
  spelling.clock.advance(WRONG_SHOWN_MS);
  if (result === 'wrong') expect(spelling.getState()).toMatchObject({ text: '', result: null });
});

test('math is as right as maths, but for a pause in which an s may follow', () => {
  const spelling = run(startSpelling('maths'), stepSpelling);
  spelling.send({ type: 'typed', text: 'math' });
  // The table above shows that "math" has no verdict after the usual delay. After this longer
  // pause it's accepted, and the text is completed to "maths".
  spelling.clock.advance(SHORTER_SPELLING_MS);
  expect(spelling.getState()).toMatchObject({ text: 'maths', result: 'right' });
});

test('a question has some wrong answers, none of them right', () => {
  const texts = (own: string, ...others: string[]) => {
    const words = [own, ...others].map((chinese) => ({ chinese }));
    const { options } = prepareTranslateQuestion(words[0]!, words);
    expect(options.filter(({ isCorrect }) => isCorrect).map(({ text }) => text)).toEqual([own]);
    // The options come in random order, so they are sorted before they are compared.
    return options.map(({ text }) => text).sort();
  };
  // Fillers make up for missing words: a lesson of one word gets two, of two words one, and of
  // three or more none. That's why four words with only one meaning between them leave just the
  // right answer.
  expect(texts('猫')).toEqual(['n. 苹果', 'n.书;账簿;v.预订', '猫'].sort());
  expect(texts('猫', '狗')).toHaveLength(1 + WRONG_OPTIONS);
  expect(texts('猫', '猫')).toContain('n. 苹果');
  expect(texts('猫', '猫', '', '猫')).toEqual(['猫']);
  // The word's own meaning is itself a filler here. It's taken out of the wrong options, so only
  // one of them is left.
  expect(texts('n. 苹果')).toEqual(['n. 苹果', 'n.书;账簿;v.预订'].sort());
  expect(texts('猫', '狗', '狗', '鱼', '鸟')).toHaveLength(1 + WRONG_OPTIONS);
  // "含有物" contains "含有", so the two meanings share a sense. In the next case the notes in brackets
  // and the dots are dropped first, which leaves "在里" and "在里面".
  expect(texts('含有；容纳', 'v. 包含；含有物')).not.toContain('v. 包含；含有物');
  expect(texts('在……里（位置）', '（在某物的）在……里面')).not.toContain('（在某物的）在……里面');
  expect(texts('n. 父亲；爸爸', '爸爸', 'n. 妈妈', '爸爸、老爸'), 'what the word means as well is not wrong').toEqual(
    ['n. 父亲；爸爸', 'n. 妈妈'].sort(),
  );
});

test('letters that make one sound stay together, and a divided one sounds once', () => {
  // Of the second sound's positions only "3" and 1 point at a letter of "make"; the others are
  // negative, past the end or not whole. The last sound has no position and is left out.
  const make = [
    { sound: 'm', position: 0 },
    { sound: 'eɪ', position: ['3', 1, -1, 9, 1.5] },
    { sound: 'k', position: [2] },
    { sound: 'x' },
  ];
  const parts = getPhonicsParts('make', JSON.stringify(make));
  // The divided sound goes with "a", its first letter, and the "e" at the end gets an empty one.
  expect(parts.map(({ text, sound }) => text + sound)).toEqual(['mm', 'aeɪ', 'kk', 'e']);
  expect([getPhonicsParts('make', 'no list'), getPhonicsParts('', make)]).toEqual([[], []]);
});

describe('recordings', () => {
  const files = { word: 'new.mp3', old_word: 'old.mp3', split: 'new-s.mp3', old_split: 'old-s.mp3' };
  const info = (v_status: object, audio_file_name: object = files) => ({
    v_status: JSON.stringify(v_status),
    audio_file_name,
  });
  // Gives the part after the common folder. Null stands for no address, but also for an address
  // outside that folder.
  const folder = (address: string | null) => address?.split('words_mp3_v2/')[1] ?? null;

  // A flag of 1 or "1" for the chosen accent selects the new voice, while `true` doesn't. The old
  // voice falls back to `word` when `old_word` is empty, but the new voice has no fallback to old
  // files. "NULL.mp3" isn't empty, so it blocks the fallback and gives no address.
  test.each([
    [info({ us: 1 }), 'american', 'us/alysa_word/new.mp3', 'us/alysa_split/new-s.mp3'],
    [info({ us: 1 }), 'british', 'gb/ryan_word/old.mp3', 'gb/ryan_split/old-s.mp3'],
    [info({ uk: '1' }), 'british', 'gb/scott_word/new.mp3', 'gb/scott_split/new-s.mp3'],
    [info({ us: true }), undefined, 'us/aria_word/old.mp3', 'us/aria_split/old-s.mp3'],
    [info({}, { word: 'new.mp3', old_word: '' }), 'american', 'us/aria_word/new.mp3', null],
    [info({}, { word: 'new.mp3', old_word: 'NULL.mp3' }), 'american', null, null],
    [info({ us: 1 }, { old_word: 'old.mp3', old_split: 'old.mp3' }), 'american', null, null],
    [info({}, { old_word: '../secret.mp3' }), 'american', null, null],
    [{}, 'american', null, null],
  ])('%j in %s', (wordInfo, accent, whole, split) => {
    expect([folder(resolveWordAudioUrl(wordInfo, accent)), folder(resolveSplitAudioUrl(wordInfo, accent))]).toEqual([
      whole,
      split,
    ]);
  });

  // The slices are numbered from 0, and the last column has the numbers that must be kept. Four
  // slices for "ba-by" fit two patterns, the word said first and last or each syllable said twice.
  // The first is tried first, so 1 and 2 are kept and not 2 and 3.
  test.each([
    ['cat', 1, [0]],
    ['cat', 2, [1]],
    ['cat', 3, [1]],
    ['cat', 4, []],
    ['ba-by', 4, [1, 2]],
    ['ba-na-na', 6, [3, 4, 5]],
    ['ba-na-na', 5, [1, 2, 3]],
    ['ba-na-na', 4, []],
    ['', 2, []],
  ])('the syllables of "%s" among %i slices', (ws, count, expected) => {
    const slices = Array.from({ length: count }, (_slice, s) => ({ s, d: 100, t: '' }));
    // The added slice has no duration and must not be counted: with it, a single slice for "cat"
    // would look like a syllable said twice.
    const syllable = { oldSpeech_us_aria_split: JSON.stringify([...slices, { s: 9, d: 0 }]) };
    const { segments } = getSplitAudioPlaybackData({ wordInfo: { my_syllable: { ws } }, syllable });
    expect(segments.map(({ startMs }) => startMs)).toEqual(expected);
  });
});

describe('example sentences', () => {
  test('fall into words with their apostrophes, and single signs', () => {
    const text = "Don't stop, well-known café.";
    const tokens = getPracticalSentenceTokens(text);
    // Spaces are tokens too, so the sentence can be put together again without loss.
    expect(tokens.join('')).toBe(text);
    expect(tokens.filter((token) => token.trim())).toEqual([
      "Don't",
      'stop',
      ',',
      'well',
      '-',
      'known',
      'caf',
      'é',
      '.',
    ]);
  });

  // Each expected point has an index, a start and an end in milliseconds. A point without an end
  // lasts 500 ms, or less if the next one starts sooner. Three bare numbers for two words give two
  // points, and entries that can't be read are left out without changing the index of later ones.
  test.each([
    [
      'seconds',
      [{ s: 0, d: 0.3 }, { s: 0.5 }],
      [
        [0, 0, 300],
        [1, 500, 1000],
      ],
    ],
    [
      'milliseconds',
      { points: [{ s: 0, d: 300 }, { start: 500 }] },
      [
        [0, 0, 300],
        [1, 500, 1000],
      ],
    ],
    [
      'bare numbers, one too many',
      [0, 200, 900],
      [
        [0, 0, 200],
        [1, 200, 700],
      ],
    ],
    [
      'lists with their words',
      [
        ['Hi', 0, 100],
        ['you', 100, 400],
      ],
      [
        [0, 0, 100],
        [1, 100, 400],
      ],
    ],
    ['a hole', [null, 'x', [100, 200]], [[2, 100, 200]]],
    ['nothing', 'no JSON', []],
  ])('know when which word is said, in %s', (_case, source, expected) => {
    const points = normalizePracticalSpeechPoints(source, 'Hi you');
    expect(points.map(({ index, startMs, endMs }) => [index, startMs, endMs])).toEqual(expected);
  });

  test('come without markup, each with its own times', () => {
    const examples = [
      { exampleId: 7, exampleEnLabel: 'I <b>eat</b>.', exampleCn: '我吃。' },
      { exampleId: 8 },
      { exampleEn: 'You eat.' },
    ];
    // The times are found by the example's id, or by its place in the list if it has none. The
    // third example has place 2, because the empty one before it is counted although it isn't
    // shown.
    const spoken = { spoken: JSON.stringify([{ examples }]), speech_point: { 7: [100], 2: [200] } };
    const read = getPracticalExamples({ data: { spoken } });
    expect(read.map(({ english, audioUrl, speechPoints }) => [english, !!audioUrl, speechPoints[0]?.startMs])).toEqual([
      ['I eat.', true, 100],
      ['You eat.', false, 200],
    ]);
    expect(getPracticalExamples(null)).toEqual([]);
  });
});

test('without a document of its own a word is taught from the lesson itself', () => {
  const [word] = extractWordsFromStatements([{ english: "don't", chinese: '不要', us: 'dəʊnt' }]);
  const bare = { text: "don't", phonetic: 'dəʊnt', meaning: '不要', wholeUrl: null, syllables: [], phonics: [] };
  expect(teachWord(word!, null, 'american')).toMatchObject(bare);
  // The curly apostrophe doesn't matter when headwords are compared, so this document belongs to
  // "don't". Its list of meanings is JSON in a string, and the empty entry is dropped before the
  // rest is joined.
  const wordInfo = { word: 'Don’t', uk: 'x', tran_memo: '["v. 不要", "", "别"]', my_syllable: { uk: 'a-b|c' } };
  const full = { text: 'Don’t', phonetic: 'x', meaning: 'v. 不要；别', syllablePhonetics: 'a　　b　　c' };
  expect(teachWord(word!, { data: { wordInfo } }, 'british')).toMatchObject(full);
  // The headword "do" is another word, so the whole document is ignored and the result is the same
  // as with none.
  expect(teachWord(word!, { data: { wordInfo: { ...wordInfo, word: 'do' } } }, 'american')).toMatchObject(bare);
});
