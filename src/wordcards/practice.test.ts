/*
 * Plays whole practices against a test clock and checks the state and what would have been saved.
 * `open` builds a practice with ports that write a log, sends the events that lead to the first
 * card, and returns helpers to type, to advance the clock and to read the log. A test then types
 * letters and advances by the transition times, often to 1 ms before a change and then over it.
 * The tests follow letters, single words, and finally modes, focus, dialogs and the way to the
 * first word.
 */
import { SHORTER_SPELLING_MS } from '@/app/values/spellings';
import { describe, expect, it, vi } from 'vitest';
import { isLatePress, LATE_PRESS_MS } from '@/platform/latePresses';
import { extractWordsFromStatements } from '@/study/content/wordLesson';
import { createTestClock } from '@/study/testClock';
import type { Answers } from '@/study/records';
import { createPractice, type PracticePorts } from './createPractice';
import { lettersToType } from './letters';
import { type CardMode, DECK_ARRIVES_MS, DECK_LEAVES_MS, type Practice } from './practice';
import { WORD_TRANSITION_TIMING } from './timing';

/**
 * Short names for the waits. After the last letter comes VERDICT. A right answer that ends the
 * word adds DONE and then NEXT_WORD, and a change of task within a word takes NEXT_TASK, of which
 * EXIT is the first part.
 */
const {
  answerCompletionDelayMs: VERDICT,
  checkmarkCardDelayMs: DONE,
  totalDurationMs: NEXT_WORD,
  exitDurationMs: EXIT,
  promoteDurationMs: NEXT_TASK,
} = WORD_TRANSITION_TIMING;

const wordsOf = (...words: string[]) => extractWordsFromStatements(words.map((english) => ({ english })));

type Options = {
  words?: string[];
  mode?: CardMode;
  index?: number;
  answers?: Answers;
  /**
   * How long the fake storage takes. With 0 it answers within the same call.
   */
  writeMs?: number;
  /**
   * False leaves the deck of cards lying before the first word.
   */
  isStarted?: boolean;
  isWalkman?: boolean;
};

/** Starts a practice with fake sound and storage, which write a log. */
function open({
  words = ['cat', 'dog'],
  mode = 'recall',
  index = 0,
  answers = {},
  writeMs = 0,
  isStarted = true,
  isWalkman = false,
}: Options = {}) {
  const clock = createTestClock();
  const log: string[] = [];
  // A slow answer is put on the test clock, so it arrives only when a test advances far enough.
  const later = (work?: () => void) => work && (writeMs ? void clock.after(writeMs, work) : work());
  const ports: PracticePorts = {
    sound: (name) => log.push(name),
    mistake: ({ word }) => log.push(`mistake ${word}`),
    record(word, { accuracyRate }, onWritten) {
      log.push(`record ${word.word} ${accuracyRate}`);
      later(onWritten);
    },
    complete(onSaved) {
      log.push('complete');
      later(onSaved);
    },
    // A call without a word to say is logged as silence, which lets tests see that speech was
    // stopped.
    say: (speech) => log.push(speech ? `say ${speech.word.word}` : 'silence'),
    prepare: () => {},
    setStudying: () => {},
  };
  const practice = createPractice({
    words: wordsOf(...words),
    initialWordIndex: index,
    answers,
    mode,
    isWalkmanMode: isWalkman,
    ports,
    clock,
  });
  // Waits stand still while the page is out of focus, so the focus comes before the start.
  practice.send({ type: 'focusChanged', isFocused: true });
  if (isStarted) practice.send({ type: 'started' });
  // Lets the deck leave, so that a test begins where letters are taken.
  if (isStarted) clock.advance(DECK_LEAVES_MS);
  // Drops what the way to the first card has logged. The array itself stays, since the ports hold
  // on to it.
  log.length = 0;
  const now = () => practice.getState();
  return {
    ...practice,
    clock,
    now,
    // Sends one event per letter, each with the whole text of the field, as an input does. It
    // builds on `nativeInputText`, so letters that wait for the next card are kept: 'do' and then
    // 'g' sends 'dog'.
    type(text: string) {
      for (const letter of text) practice.send({ type: 'typed', text: now().nativeInputText + letter });
    },
    /** What the practice has saved since the last call. */
    deeds: () => log.splice(0).filter((line) => /^(mistake|record|complete)/.test(line)),
    log,
  };
}

const tasksOf = ({ taskQueue }: Practice) => taskQueue.map(({ mode }) => mode).join(' ');

describe('letters', () => {
  // Upper and lower case don't matter, so only the x in place of Y is wrong: 4 of 5 keystrokes are
  // right.
  it('are right in either case, and stay as they were typed', () => {
    const { type, now } = open({ words: ['New York'] });
    type('nEw x');
    expect(now()).toMatchObject({ typedText: 'nEw x', letterErrors: [{ index: 4, expected: 'Y', actual: 'x' }] });
    expect(now()).toMatchObject({ keystrokeCount: 5, correctKeystrokeCount: 4 });
  });

  // Each row holds a name, the letters typed first, the field's new text, and the typed text and
  // number of errors that must follow. The pasted 'apple pie' is cut at the length of the word.
  it.each([
    ['a suggestion that replaces letters in the middle', 'aple', 'apple', 'apple', 0],
    ['a paste', '', 'apple pie', 'apple', 0],
    ['several deleted letters, with their errors', 'axxx', 'a', 'a', 0],
    ['an emptied field', 'ax', '', '', 0],
  ])('%s', (_name, before, text, typed, errors) => {
    const { type, now, send } = open({ words: ['apple'] });
    type(before);
    send({ type: 'typed', text });
    expect([now().typedText, now().letterErrors.length]).toEqual([typed, errors]);
  });

  it.each([
    ["o'clock", 'o’clock'],
    ['résumé', 'resume'],
    ['fiancée', 'fiancee'],
    ['U.S.', 'U.S.'],
    ['so ... that', 'so ... that'],
    ['colour', "co'lou'r"],
    ['colour', 'color'],
    ['grey', 'Gray'],
    ['theatre', 'theater'],
    ['skilful', 'skillful'],
    ['favourite programme', 'favorite programme'],
    ['maths programme', 'math programme'],
  ])('%s may be typed as %s, and no letter is red on the way', (word, typed) => {
    const { type, now } = open({ words: [word] });
    type(typed);
    // Equal counts prove that no keystroke was taken as wrong, even one that was replaced later
    // on.
    expect(now()).toMatchObject({ phase: 'checking', letterErrors: [], correctKeystrokeCount: now().keystrokeCount });
    // Whatever spelling was typed, the text ends up as the word's own letters: 'color' is turned
    // into 'colour'. The case stays as typed, as with 'Gray', so both sides are lowered.
    expect(now().typedText.toLowerCase()).toBe(lettersToType(word).toLowerCase());
  });

  // 'math' could be the whole answer or the beginning of 'maths', so it is accepted only after a
  // pause.
  it('of "math" are whole after a pause, in which those of "maths" may follow', () => {
    const { type, now, clock, deeds } = open({ words: ['maths', 'programme'] });
    type('math');
    clock.advance(SHORTER_SPELLING_MS - 1);
    expect(now()).toMatchObject({ phase: 'typing', typedText: 'math' });
    // The last millisecond of the pause accepts the word, and the verdict's wait starts only then.
    clock.advance(1 + VERDICT);
    expect(deeds()).toEqual(['record maths 1']);
    clock.advance(DONE + NEXT_WORD);
    type('program');
    clock.advance(500);
    // A wrong letter within the pause calls off the acceptance. Even 2000 ms later the word is
    // open and shows its error.
    type('x');
    clock.advance(2000);
    expect(now()).toMatchObject({ phase: 'typing', letterErrors: [{ actual: 'x' }] });
  });

  // Copying asks for the spelling on the card, so the shorter one is wrong from the first letter
  // that differs.
  it('are copied as they stand there', () => {
    const { type, now } = open({ words: ['colour'], mode: 'copy' });
    type('color');
    expect(now().letterErrors).toEqual([{ index: 4, expected: 'u', actual: 'r' }]);
  });

  it('leave out what no keyboard has at hand', () => {
    expect(["don't", 'café', 'ice cream!', '“well-known” ', '3D', 'so ... that'].map(lettersToType)).toEqual([
      'dont',
      'caf',
      'ice cream',
      'well-known',
      'D',
      'so that',
    ]);
  });
});

describe('a word', () => {
  it('from memory: one attempt, whatever comes of it', () => {
    const { type, now, clock, deeds } = open();
    type('cut');
    expect(now().phase).toBe('checking');
    // Comes while the answer is being checked and must change nothing.
    type('x');
    clock.advance(VERDICT);
    expect(deeds()).toEqual(['mistake cat', 'record cat 0']);
    // After a miss the next word enters right after the verdict, without the wait for the
    // checkmark.
    expect(now()).toMatchObject({ index: 1, typedText: '', phase: 'enteringAfterMiss' });
    clock.advance(NEXT_WORD - 1);
    type('at'); // meant to correct the last word, which is gone
    clock.advance(1);
    type('dog');
    clock.advance(VERDICT);
    expect(deeds()).toEqual(['record dog 1']);
    // After the last word the same wait leads to the end of the lesson and not to another card.
    clock.advance(DONE);
    expect(deeds()).toEqual(['complete']);
    expect(now().phase).toBe('finished');
  });

  it('that is typed before its card stands loses no letter', () => {
    const { type, now, clock, deeds } = open();
    type('cat');
    // One millisecond before the cards change, letters still belong to the old word and are
    // dropped. From the change on they are held for the new one.
    clock.advance(VERDICT + DONE - 1);
    type('x'); // the old card is still in sight
    clock.advance(1);
    type('do');
    // The letters wait in `nativeInputText` while the card is entering and move to `typedText`
    // when it stands.
    expect(now()).toMatchObject({ index: 1, typedText: '', nativeInputText: 'do' });
    clock.advance(NEXT_WORD);
    expect(now()).toMatchObject({ typedText: 'do', letterErrors: [] });
    type('g');
    clock.advance(VERDICT);
    expect(deeds()).toEqual(['record cat 1', 'record dog 1']);
  });

  it('that is typed after a blank is right, whenever that comes', () => {
    const { type, now, clock, deeds } = open({ mode: 'both', words: ['ice cream', 'dog'] });
    // The first nine characters finish the copying. The rest is kept for the attempt from memory,
    // without the blank that leads it.
    type('ice cream ice');
    clock.advance(VERDICT + NEXT_TASK);
    expect(now()).toMatchObject({ phase: 'typing', typedText: 'ice', letterErrors: [] });
    type(' cream ');
    clock.advance(VERDICT + DONE);
    type(' ');
    clock.advance(NEXT_WORD);
    // Several blanks have come in by now, and none may count as the first letter of 'dog'.
    type(' dog');
    expect(now()).toMatchObject({ typedText: 'dog', letterErrors: [] });
    expect(deeds()).toEqual(['record ice cream 1']);
  });

  it('that is copied and at once typed from memory loses no letter', () => {
    const { type, now, clock, deeds } = open({ mode: 'both' });
    type('cut');
    type('x'); // must not appear in the next attempt
    clock.advance(VERDICT);
    expect(now()).toMatchObject({ typedText: '', nativeInputText: '' });
    // The fourth letter arrives when the copy is already complete. It opens the next attempt, and
    // the 'a' below follows it, which makes 'ca'.
    type('catc');
    expect(now()).toMatchObject({ phase: 'checking', typedText: 'cat' });
    clock.advance(VERDICT);
    type('a');
    clock.advance(NEXT_TASK);
    expect(now()).toMatchObject({ phase: 'typing', typedText: 'ca', letterErrors: [] });
    type('t');
    clock.advance(VERDICT + DONE + NEXT_WORD);
    expect(deeds()).toEqual(['record cat 1']);
    type('dogg'); // a key that was hit twice
    clock.advance(VERDICT + NEXT_TASK);
    // Unlike the c above, a repeated last letter isn't carried over into the next attempt.
    expect(now()).toMatchObject({ index: 1, phase: 'typing', typedText: '' });
  });

  it('copied: again until it is right, which costs the first try and no mistake', () => {
    const { type, now, clock, deeds } = open({ mode: 'copy' });
    type('cut');
    clock.advance(VERDICT);
    // The word stays and is typed again, with the hint hidden after the miss.
    expect(now()).toMatchObject({ index: 0, phase: 'typing', hideDictationHint: true });
    type('cat');
    clock.advance(VERDICT);
    // The rate is 0 because the first try failed, yet no mistake is filed for an error in copying.
    expect(deeds()).toEqual(['record cat 0']);
  });

  it('copied, then from memory: erring while copying costs nothing', () => {
    const { type, now, clock, deeds } = open({ mode: 'both' });
    type('cut');
    clock.advance(VERDICT);
    type('cat');
    // The finished task leaves the queue when its card has gone, at EXIT, and not with the
    // verdict. The next lines check the millisecond before and the one after.
    clock.advance(VERDICT + EXIT - 1);
    expect(tasksOf(now())).toBe('copy dictation');
    clock.advance(1);
    expect(tasksOf(now())).toBe('dictation');
    clock.advance(NEXT_TASK - EXIT);
    type('cat');
    clock.advance(VERDICT);
    expect(deeds()).toEqual(['record cat 1']);
  });

  it('missed from memory: copied and asked again, with one mistake', () => {
    const { type, now, clock, deeds } = open({ mode: 'both' });
    // One right attempt, with the wait that leads to the next task.
    const pass = () => {
      type('cat');
      clock.advance(VERDICT + NEXT_TASK);
    };
    pass();
    for (let miss = 0; miss < 2; miss += 1) {
      type('cut');
      // Each miss from memory puts a copying task before the dictation again, and the way there
      // takes as long as that to a new word.
      clock.advance(VERDICT + NEXT_WORD);
      expect(now()).toMatchObject({ phase: 'typing', hideDictationHint: true });
      expect(tasksOf(now())).toBe('copy dictation');
      pass();
      expect(now().hideDictationHint).toBe(false);
    }
    pass();
    // Two misses make one entry among the mistakes and one answer.
    expect(deeds()).toEqual(['mistake cat', 'record cat 0']);
  });

  it('gives way to the next one only when it is written down', () => {
    const { type, now, clock } = open({ writeMs: 500 });
    type('cat');
    clock.advance(VERDICT + 499);
    // Saving lasts 500 ms, and the checkmark's wait begins only when it is over. That is why DONE
    // alone falls one millisecond short below.
    expect(now().phase).toBe('saving');
    clock.advance(DONE);
    expect(now()).toMatchObject({ index: 0, phase: 'celebrating' });
    clock.advance(1);
    expect(now().index).toBe(1);
    clock.advance(NEXT_WORD);
    expect(now().phase).toBe('typing');
  });
});

it('a change of mode begins the word anew, and an old wait does nothing to it', () => {
  const { type, now, send, clock } = open({ mode: 'copy' });
  type('ca');
  // Choosing the mode that is already on must not throw away the letters.
  send({ type: 'modeChosen', mode: 'copy' });
  expect(now().typedText).toBe('ca');
  type('t');
  // Chosen while 'cat' is being checked. The 5000 ms below would let the old verdict take effect
  // if its wait were still alive.
  send({ type: 'modeChosen', mode: 'both' });
  expect([now().typedText, tasksOf(now()), now().phase]).toEqual(['', 'copy dictation', 'typing']);
  clock.advance(5000);
  expect([now().index, tasksOf(now())]).toEqual([0, 'copy dictation']);
  send({ type: 'modeChosen', mode: 'walkman' });
  // In walkman mode letters aren't taken.
  type('cat');
  expect(now()).toMatchObject({ typedText: '', isWalkmanMode: true });
  send({ type: 'modeChosen', mode: 'recall' });
  expect([now().index, tasksOf(now())]).toEqual([0, 'dictation']);
});

it('what was under way when the page lost the focus is done when it is seen again', () => {
  const { type, now, send, clock, log } = open();
  type('cat');
  send({ type: 'focusChanged', isFocused: false });
  expect(log.at(-1)).toBe('silence');
  clock.advance(60_000);
  expect(now().phase).toBe('checking');
  send({ type: 'focusChanged', isFocused: true });
  // The wait ran out while the page was out of focus. It was held back then, and is done on the
  // clock's next turn without any more time passing.
  clock.advance(0);
  expect(now().phase).toBe('celebrating');
  clock.advance(DONE + NEXT_WORD);
  expect(now()).toMatchObject({ index: 1, phase: 'typing' });
});

it('nothing is typed or said under an open dialog', () => {
  const { type, now, send, log } = open();
  send({ type: 'covered', isCovered: true });
  type('cat');
  expect([now().typedText, log.at(-1)]).toEqual(['', 'silence']);
  send({ type: 'covered', isCovered: false });
  // Uncovering the card says its word again, as the dialog had silenced it.
  expect(log.at(-1)).toBe('say cat');
});

it('whoever types after a walkman that began by itself has studied from then on', () => {
  const { now, send, clock } = open({ isWalkman: true, isStarted: false });
  clock.advance(60_000);
  // Listening alone doesn't start a session, however long it lasts. It starts with the choice of a
  // mode for typing.
  expect(now().sessionStartedAt).toBeNull();
  send({ type: 'modeChosen', mode: 'recall' });
  expect(now()).toMatchObject({ sessionStartedAt: clock.now(), introPhase: 'done', isWalkmanMode: false });
});

it('the way to the first word: one choice, one start, and the deck may be skipped', () => {
  const clock = createTestClock();
  const nothing = () => {};
  const ports = { sound: nothing, mistake: nothing, say: nothing, prepare: nothing, setStudying: nothing };
  const writing = { record: nothing, complete: nothing };
  const { send, getState } = createPractice({
    words: wordsOf('cat'),
    initialWordIndex: 0,
    answers: {},
    ports: { ...ports, ...writing },
    clock,
  });
  send({ type: 'focusChanged', isFocused: true });
  // Without a mode there is nothing to start yet, so this leaves the choice of mode on screen.
  send({ type: 'started' });
  expect(getState().introPhase).toBe('mode-selection');
  send({ type: 'modeChosen', mode: 'copy' });
  // The second choice comes while the deck is arriving and is ignored, so the mode remains 'copy'.
  send({ type: 'modeChosen', mode: 'both' });
  expect(getState()).toMatchObject({ introPhase: 'in', mode: 'copy' });
  clock.advance(DECK_ARRIVES_MS);
  expect(getState().introPhase).toBe('waiting');
  const sessionStartedAt = clock.now();
  send({ type: 'started' });
  clock.advance(DECK_LEAVES_MS - 1);
  // A second start while the deck leaves neither sets the session's time again nor prolongs the
  // leaving.
  send({ type: 'started' });
  expect(getState()).toMatchObject({ introPhase: 'out', sessionStartedAt });
  clock.advance(1);
  expect(getState().introPhase).toBe('done');
});

it('the deck waits for the learner, however long they look the words over', () => {
  const { send, now, clock } = open({ isStarted: false });
  clock.advance(60_000);
  expect(now()).toMatchObject({ introPhase: 'waiting', sessionStartedAt: null });
  send({ type: 'started' });
  clock.advance(DECK_LEAVES_MS);
  expect(now().introPhase).toBe('done');
});

it('a press that was meant for the last word does nothing to the next one', () => {
  // Late presses are measured with `performance.now`, which the test clock doesn't move, so it is
  // held at a fixed time here.
  const passed = vi.spyOn(performance, 'now').mockReturnValue(1e9);
  const { type, now, clock } = open();
  type('cat');
  clock.advance(VERDICT);
  expect(isLatePress()).toBe(false);
  clock.advance(DONE);
  // The change of cards is what makes a press late, and the mark lasts until LATE_PRESS_MS have
  // passed.
  expect([now().index, isLatePress()]).toEqual([1, true]);
  passed.mockReturnValue(1e9 + LATE_PRESS_MS);
  expect(isLatePress()).toBe(false);
  passed.mockRestore();
});
