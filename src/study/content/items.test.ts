/*
 * Checks which items a lesson gets from course content, under which keys their answers are stored,
 * and from which file split sentences come. The build cases compare only the English texts, in
 * order, and mostly use one sample sentence given twice, so they also show that repeats drop out.
 */
import { describe, expect, it } from 'vitest';
import { buildItems, buildQuestionKey, resolveSentenceSplitCourseId } from './items';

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
    // "Runs," is left out because it differs from "runs" only in case and punctuation.
    expect(build('progressive')).toEqual(['Tom', 'runs', 'Tom runs.']);
    // Medium difficulty skips the parts of type "word", here "Tom".
    expect(build('progressive', 'medium')).toEqual(['runs', 'Tom runs.']);
    // Ignoring case has an exception: "us" and "US" are different words and both stay.
    expect(build('progressive', 'easy', [{ ...sentence, list: [part('us'), part('US')] }])).toEqual(['us', 'US']);
    expect(build('whole')).toEqual(['Tom runs.']);
    // Without an entry of type "sent", the entries themselves become the items, even in the mode
    // "whole".
    expect(build('whole', 'easy', [part('Tom', 'word')])).toEqual(['Tom']);
  });

  it('have a key that every practice agrees on', () => {
    expect(buildQuestionKey({ type: 'word', wid: 123, english: 'apple' }, 'unit1')).toBe('word:123:apple');
    // A `wid` of 0 counts as none, so the English text takes its place.
    expect(buildQuestionKey({ wid: 0, english: 'apple' }, 'unit1')).toBe('word:apple:apple');
    // "Text" in the course id marks a sentence course, where `wid` is ignored.
    expect(buildQuestionKey({ wid: 5, english: 'I run.' }, 'Text1')).toBe('sentence:I run.:I run.');
  });

  it('come from the file of the chosen split method', () => {
    const fileOf = (sentenceSplitMethod: string) =>
      resolveSentenceSplitCourseId({ courseId: 'a_Text_Text', courseMode: 'sentenceMode', sentenceSplitMethod });
    // "constructor" is a name that every plain object inherits. It must be treated like any method
    // without a file of its own.
    expect(['progressive', 'skeleton', 'chunking', 'constructor'].map(fileOf)).toEqual([
      'a_Gradual_Text',
      'a_Gugan_Text',
      'a_Text_Text',
      'a_Text_Text',
    ]);
  });
});
