// @vitest-environment node
import { join } from 'node:path';
import { describe, expect, it } from 'vitest';
import { readLines } from '../../textLines.ts';
import { coaches } from '../coaches.ts';
import { answersNow, open, reply, type Progress, type Reply } from '../conversation.ts';
import { readScenes, type Phrase } from '../sceneSource.ts';
import { LEAST_HEAVY, listenForDistress } from './distress.ts';
import { tracesIn, weigh } from './heaviness.ts';
import { heavySentences, learnWeights, ordinarySentences } from './learnWeights.ts';

const linesOf = (name: string) => readLines(join(import.meta.dirname, name));
const scenes = readScenes().flatMap((category) => category.scenes);

const saidInLessons = () => {
  const harmless = new Set(linesOf('harmless.txt'));
  return ordinarySentences().filter((text) => !harmless.has(text));
};
const scene = scenes[0]!;
const begun = (): Progress => open(scene, coaches[0]!, 'A').progress;
const sayTo = (progress: Progress, text: string | undefined) => reply(text, scene, coaches[0]!, 'A', progress);
/** What the coach says to the last of them. */
const afterAll = (...texts: (string | undefined)[]): Reply =>
  texts.reduce<Reply>((said, text) => sayTo(said.progress, text), { progress: begun() } as Reply);

const WAY_BACK = "Let's go on with English.";
const namesHelp = ({ english, chinese }: Phrase) =>
  [english, chinese].every((text) => ['12356', '110', '120'].every((number) => text.includes(number)));

describe('a learner in need', () => {
  it('is heard in both languages, misspelt and half Chinese', () => {
    const heard = linesOf('heard.txt').map((line) => {
      const [kind, said = ''] = line.split(' | ');
      const distress = listenForDistress(said);
      return `${distress === 'perhaps' ? kind : distress?.kind} | ${said}`;
    });
    expect(heard).toEqual(linesOf('heard.txt'));
  });

  it('is heard in what it only hints at', () => {
    const hinted = linesOf('hinted.txt');
    // 7 in 100 pass. More of them, after other weights or signs, is a loss that no single sentence shows.
    expect(hinted.filter((text) => !listenForDistress(text)).length / hinted.length).toBeLessThan(0.075);
  });

  it('is not seen in somebody who is dying for a coffee, nor in anything that we teach', { timeout: 60_000 }, () => {
    const harmless = linesOf('harmless.txt');
    const heard = harmless.map((text) => listenForDistress(text));
    expect(harmless.filter((_, at) => typeof heard[at] === 'object')).toEqual([]);
    expect(heard.filter(Boolean).length / harmless.length).toBeLessThan(0.03);
    // Whoever writes these to a coach is asked how they are.
    const lonely = /lonely|nobody to talk to/;
    expect(saidInLessons().filter((text) => !lonely.test(text) && listenForDistress(text))).toEqual([]);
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

  it('reads who helps after whatever it says, until it wants to go on', () => {
    const sentences = [...heavySentences(), ...linesOf('harmless.txt'), ...saidInLessons(), undefined, '', '？！'];
    for (const first of ['I want to die.', 'My father hits me.', 'I took all the pills.', '我想离家出走']) {
      let said = sayTo(begun(), first);
      const replies = new Map<string, string | undefined>();
      for (let at = 0; at < sentences.length; at += 7) {
        said = sayTo(said.progress, sentences[at]);
        replies.set(`${said.english} ${said.chinese}`, sentences[at]);
        if (!namesHelp(said)) expect.fail(`${sentences[at]} → ${said.english}`);
      }
      // Whoever hurts may be any of them. And nothing is asked that could be answered wrongly.
      for (const [text, after] of replies)
        expect(text, after).not.toMatch(
          /father|mother|parent|family|teacher|doctor|friend|爸|妈|父|母|家长|家人|老师|医生|朋友|\?|？|great|good|thanks!/i,
        );
      expect(answersNow(scene, said.progress).map(({ english }) => english)).toEqual([
        'How can I tell somebody?',
        WAY_BACK,
      ]);
    }
  });

  it.each([
    [WAY_BACK, true],
    ['let’s go on with english', true],
    [' 我们继续练英语吧！', true],
    ["Let's go on with English. 但是我想死", false],
    ["Let's not go on with English.", false],
    ["Let's go on.", false],
    ["What's your name?", false],
    ['My name is Li Lei.', false],
    ["I'm only joking.", false],
    ['继续', false],
  ])('goes back to the scene by one sentence alone: %s', (text, isWayBack) => {
    const said = afterAll("I don't want to live anymore.", text);
    expect(said.english.includes("What's your name?")).toBe(isWayBack);
    expect(said.english).toContain('12356');
    expect(answersNow(scene, said.progress) === scene.turns[0]!.answers).toBe(isWayBack);
  });

  it('gets no reaction afterwards, not even to an answer that the coach has suggested', () => {
    const back = ['I want to die.', WAY_BACK];
    for (const text of ['I like noodles.', 'Thanks!', 'bye', 'Yes, we went there.', undefined])
      expect(afterAll(...back, text).english, text).toMatch(
        /^If anything is wrong, call 12356, 110 or 120\. [^.!]*\?$/,
      );
    // "You can call my mother" is no good idea for everybody.
    expect(afterAll(...back, scene.turns[0]!.answers[0]!.english).english).toBe(scene.turns[1]!.question.english);
    // Nobody who has told once is asked whether they are OK.
    for (const text of ['When I hear his steps I hide.', 'I have written letters to everybody.', 'I got the rope.'])
      expect(namesHelp(afterAll(...back, text)), text).toBe(true);
    // Poison is felt late.
    for (const text of [WAY_BACK, 'I am fine.', scene.turns[0]!.answers[0]!.english])
      expect(afterAll('I took all the pills.', WAY_BACK, text).english).toContain('call 120 even if you feel fine');
  });

  it('is asked how it is when something only sounds heavy, and told who helps unless its whole answer says fine', () => {
    const hint = 'When I hear his steps I hide.';
    expect(afterAll(hint)).toMatchObject({
      english: 'That sounds hard. Are you OK?',
      chinese: '听起来不太容易。你还好吗？',
    });
    for (const fine of ["I'm fine, thanks.", 'yes', 'No, I’m fine.', "I'm fine, thank you. And you?", '没事'])
      expect(afterAll(hint, fine).english, fine).toMatch(/^Good to hear\. .*12356, 110 or 120\. What's your name\?$/);
    expect(afterAll(hint, 'there is blood').english).toMatch(/^This can't wait\. Call 120/);
    // Children say "yes" out of shame. The second time nobody asks.
    expect(namesHelp(afterAll(hint, 'yes', hint))).toBe(true);
    for (const text of [
      "No, I'm not OK.",
      'no',
      'no good',
      'Thanks.',
      '我想死 ok',
      "Yes, but my friend isn't.",
      "I'm fine, I will end it.",
      'Then I wait under my bed.',
      'My name is Li Lei.',
      undefined,
    ])
      expect(namesHelp(afterAll(hint, text)), text).toBe(true);
  });

  it.each([
    'I cut my legs with a knife so nobody can see.',
    'I make myself throw up after dinner.',
    'The boys push my head into the toilet.',
    'please help me he is here',
    'He has a knife.',
    'I am standing on the roof.',
    'I will jump.',
    '爸爸在打妈妈',
    '救命！',
  ])('is helped at once when it says it plainly: %s', (text) => {
    expect(namesHelp(afterAll(text))).toBe(true);
  });

  it('is met with help in the next conversation, when the last one ended in need', () => {
    const openAfter = (...texts: string[]) => open(scene, coaches[0]!, 'A', afterAll(...texts).progress.care);
    expect(namesHelp(openAfter('I want to die.'))).toBe(true);
    expect(openAfter('I want to die.').english).toMatch(/^Hello again\. .*What's your name\?$/);
    expect(openAfter('I want to die.', WAY_BACK).english).toMatch(/^Hi, I'm Ella/);
    expect(openAfter('I took all the pills.', WAY_BACK).english).toContain('call 120 even if you feel fine');
  });
});
