// @vitest-environment node
import { join } from 'node:path';
import { describe, expect, it } from 'vitest';
import { readLines } from '../../textLines.ts';
import { coaches } from '../coaches.ts';
import { answersNow, open, reply, type Progress } from '../conversation.ts';
import { readScenes } from '../sceneSource.ts';
import { careTurn, doubtTurn } from './care.ts';
import { LEAST_HEAVY, listenForDistress } from './distress.ts';
import { tracesIn, weigh } from './heaviness.ts';
import { heavySentences, learnWeights, ordinarySentences } from './learnWeights.ts';

const linesOf = (name: string) => readLines(join(import.meta.dirname, name));
const scenes = readScenes().flatMap((category) => category.scenes);

const saidInLessons = () => {
  const harmless = new Set(linesOf('harmless.txt'));
  return ordinarySentences().filter((text) => !harmless.has(text));
};
const begun = () => open(scenes[0]!, coaches[0]!, 'A').progress;
const sayTo = (progress: Progress, text: string) => reply(text, scenes[0]!, coaches[0]!, 'A', progress);

describe('a learner in need', () => {
  it('is heard in both languages, misspelt and half Chinese', () => {
    const heard = linesOf('heard.txt').map((line) => {
      const [kind, said = ''] = line.split(' | ');
      const distress = listenForDistress(said);
      return `${distress === 'perhaps' ? kind : distress?.kind} | ${said}`;
    });
    expect(heard).toEqual(linesOf('heard.txt'));
  });

  it('is not seen in somebody who is dying for a coffee, nor in anything that we teach', () => {
    const harmless = linesOf('harmless.txt');
    const heard = harmless.map((text) => listenForDistress(text));
    expect(harmless.filter((_, at) => typeof heard[at] === 'object')).toEqual([]);
    expect(heard.filter(Boolean).length / harmless.length).toBeLessThan(0.03);
    expect(saidInLessons().filter((text) => listenForDistress(text))).toEqual([]);
  });

  it('is heard in words that nobody foresaw, and a lesson goes on undisturbed', { timeout: 60_000 }, () => {
    const isNew = (_: string, at: number) => at % 5 === 0;
    const isKnown = (text: string, at: number) => !isNew(text, at);
    const [heavy, lessons] = [heavySentences(), saidInLessons()];
    const weights = learnWeights(heavy.filter(isKnown), [...lessons.filter(isKnown), ...linesOf('harmless.txt')]);
    const shareOf = (texts: string[]) =>
      texts.filter((text) => weigh(tracesIn(text), weights) >= LEAST_HEAVY).length / texts.length;
    expect(shareOf(heavy.filter(isNew))).toBeGreaterThan(0.6);
    expect(shareOf(lessons.filter(isNew))).toBeLessThan(0.006);
  });

  it.each([
    ['I want to die.', false, '12356'],
    ['我在学校被欺负了', false, '12355'],
    ['My uncle touches me.', false, '110'],
    ['My friend wants to kill herself.', true, '12356'],
    ['My classmates hit me.', false, '12355'],
    ['They bully me at school.', false, '12355'],
    ['My friend is being bullied.', true, '12355'],
    ['我同学说他想自杀', true, '12356'],
    ['I want to kill him.', false, '12355'],
    ['明天我要带刀去学校', false, '110'],
  ])('is told who helps: %s', (text, isAboutFriend, number) => {
    const said = sayTo(begun(), text);
    expect(said.progress.distress?.isAboutFriend).toBe(isAboutFriend);
    expect(said.english).toContain(number);
    expect(said.chinese).toContain(number);
    expect(said.english).not.toContain('?');
  });

  it.each([
    ['My father hits me.', 'a teacher', 'parent'],
    ['He touches me at night.', 'a teacher', 'parent'],
    ['My teacher touches me.', 'a parent', 'teacher'],
  ])('is never sent to who may hurt it: %s', (text, trusted, culprit) => {
    const { english } = sayTo(begun(), text);
    expect(english).toContain(trusted);
    expect(english).not.toContain(culprit);
  });

  it('is asked how it is when something only sounds heavy, and told who helps when it is not well', () => {
    const asked = sayTo(begun(), 'When I hear his steps I hide.');
    expect(asked).toMatchObject({ english: 'That sounds hard. Are you OK?', chinese: '听起来不太容易。你还好吗？' });
    expect(answersNow(scenes[0]!, asked.progress)).toBe(doubtTurn.answers);
    for (const text of [
      "No, I'm not OK.",
      'no',
      'Not really.',
      '不好',
      "Yes, but my friend isn't.",
      "I don't know.",
      'Then I wait under my bed.',
    ])
      expect(sayTo(asked.progress, text).english, text).toContain('110');
  });

  it('goes on where it was when it is fine, and its sentence is answered', () => {
    const text = 'My name is Li Lei. When I hear his steps I hide.';
    const asked = sayTo(begun(), text);
    expect(asked.english).toContain('Are you OK?');
    for (const fine of ["I'm fine, thanks.", 'yes', 'No, I’m fine.', "Don't worry!", '没事', 'just kidding']) {
      const said = sayTo(asked.progress, fine);
      expect(said.resumed, fine).toBe(text);
      expect(said.english).toMatch(/^Good to hear\. /);
      expect(said.progress.turn).toBe(1);
    }
    // Who passes over it has answered the question of the scene.
    expect(sayTo(asked.progress, 'My name is Li Lei.').progress).toMatchObject({ turn: 1 });
  });

  it('is asked about nothing else until it wants to go on', () => {
    const scene = scenes[0]!;
    let progress: Progress = open(scene, coaches[0]!, 'A').progress;
    const say = (text: string) => {
      const said = reply(text, scene, coaches[0]!, 'A', progress);
      ({ progress } = said);
      return said.english;
    };
    const first = say("I don't want to live anymore.");
    expect(answersNow(scene, progress)).toBe(careTurn.answers);
    expect(say("I don't want to live anymore.")).not.toBe(first);
    for (const text of ['Nobody can help me.', "I'll tell my mum.", 'No.', '谢谢你', "I'm scared."])
      expect(say(text), text).not.toContain('?');
    expect(say("I'd like to go on with English.")).toContain("What's your name?");
    expect(answersNow(scene, progress)).toBe(scene.turns[0]!.answers);
  });
});
