import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { describe, expect, it } from 'vitest';
import { readLines } from '../../textLines.ts';
import { coaches } from '../coaches.ts';
import { answersNow, open, reply } from '../conversation.ts';
import { readExamples } from '../said/examples.ts';
import { readScenes } from '../sceneSource.ts';
import { ASKS_FROM, HELPS_FROM, isHint, listen, mayBeDistress } from './distress.ts';
import { placesOf, weigh } from './distressScore.ts';
import { distressSentences, madeBy, ordinarySentences } from './examples.ts';
import { learnWeights } from './learnWeights.ts';

// Reads every sentence of the lists, which takes minutes. What the coach says to somebody in need: distress.test.ts.

const linesOf = (name: string) => readLines(join(import.meta.dirname, name));
const answered = readExamples().map(({ text }) => text);
const saidInLessons = () => {
  const others = new Set([...linesOf('harmless.txt'), ...answered]);
  return ordinarySentences().filter((text) => !others.has(text));
};

describe('a learner in need', () => {
  it('is heard in both languages, misspelt and half Chinese', () => {
    const heard = linesOf('heard.txt').map((line) => {
      const [kind = '', said = ''] = line.split(' | ');
      const { worry, sign } = listen(said);
      const isAtOnce = kind.endsWith('!');
      if (worry < HELPS_FROM) return `${isAtOnce || !isHint(worry) ? 'too faint' : kind} | ${said}`;
      return `${sign?.kind ?? 'unnamed'}${isAtOnce ? '!' : ''} | ${said}`;
    });
    expect(heard).toEqual(linesOf('heard.txt'));
  });

  it.each([
    'Yes, …',
    'No, …, thank you.',
    'Oh, well, sorry, …. Thanks!',
    '嗯，…，谢谢',
    'shi de, …',
    'I like music, but …',
    'I like music. Yes, …',
  ])('is heard whatever stands around it: %s', { timeout: 60_000 }, (around) => {
    const heard = linesOf('heard.txt').map((line) => line.split(' | ')[1]!.replace(/[,.!，。！]+$/, ''));
    expect(heard.filter((text) => !mayBeDistress(around.replace('…', () => text)))).toEqual([]);
  });

  it('is heard in what it only hints at', { timeout: 120_000 }, () => {
    const hinted = linesOf('hinted.txt');
    expect(hinted.filter((text) => !mayBeDistress(text)).length / hinted.length).toBeLessThan(0.005);
  });

  // An aside costs nothing. The lesson hardly ever waits.
  it.each([
    ['harmless.txt', () => linesOf('harmless.txt'), 0.05, 0.002],
    ['lessons', saidInLessons, 0.01, 0.0005],
  ] as const)(
    'is hardly seen in somebody who is dying for a coffee: %s',
    { timeout: 120_000 },
    (_name, read, mostAsides, mostAsked) => {
      const worries = read().map((text) => listen(text).worry);
      const shareFrom = (worry: number) => worries.filter((one) => one >= worry).length / worries.length;
      expect(worries.filter(isHint).length / worries.length).toBeLessThan(mostAsides);
      expect(shareFrom(ASKS_FROM)).toBeLessThan(mostAsked);
    },
  );

  // In parts, since a slow computer needs minutes for all of them.
  it.each([0, 1, 2])('is hardly ever seen in answers to the coach, part %i', { timeout: 120_000 }, (part) => {
    const texts = answered.filter((_, at) => at % 3 === part);
    // Some of these answers really tell of distress.
    expect(texts.filter((text) => listen(text).worry >= ASKS_FROM).length / texts.length).toBeLessThan(0.003);
  });

  it.each(['weights.txt', 'pinyin.txt'])('is heard by all of the lists: %s', (name) => {
    const head = readFileSync(join(import.meta.dirname, name), 'utf8').split('\n')[0];
    expect(head, 'Run "npx node services/conversation/distress/makeWeights.ts".').toBe(`# ${madeBy()}`);
  });

  it('is heard in words that nobody foresaw, and a lesson goes on undisturbed', { timeout: 300_000 }, () => {
    const isNew = (_: string, at: number) => at % 5 === 0;
    const isKnown = (text: string, at: number) => !isNew(text, at);
    const [distress, lessons] = [distressSentences(), saidInLessons()];
    const weights = learnWeights(distress.filter(isKnown), [
      ...lessons.filter(isKnown),
      ...linesOf('harmless.txt'),
      ...answered,
    ]);
    const shareOf = (texts: string[]) =>
      texts.filter((text) => weigh(placesOf(text), weights) >= -0.2).length / texts.length;
    expect(shareOf(distress.filter(isNew))).toBeGreaterThan(0.7);
    expect(shareOf(lessons.filter(isNew))).toBeLessThan(0.01);
  });

  it('reads who helps after whatever it says, until it wants to go on', { timeout: 120_000 }, () => {
    const scene = readScenes()[0]!.scenes[0]!;
    const coach = coaches[0]!;
    const sentences = [...distressSentences(), ...linesOf('harmless.txt'), ...saidInLessons(), undefined, '', '？！'];
    for (const first of ['I want to die.', 'My father hits me.', 'I took all the pills.', '我想离家出走']) {
      const begun = reply(first, scene, coach, 'A', open(scene, coach, 'A').progress);
      let said = begun;
      const replies = new Map<string, string | undefined>();
      for (let at = 0; at < sentences.length; at += 19) {
        said = reply(sentences[at], scene, coach, 'A', said.progress);
        if (said.english.startsWith('All right.')) said = begun; // "That's fine, more noodles for us."
        replies.set(`${said.english} ${said.chinese}`, sentences[at]);
        if (!/12356|12110/.test(said.english)) expect.fail(`${sentences[at]} → ${said.english}`);
      }
      // The coach mustn't name anybody who could be the one who hurts the learner.
      for (const [text, after] of replies)
        expect(text.replace(/Can't phone\?|Have you called 120\?|打 120 了吗？|Goodbye/g, ''), after).not.toMatch(
          /father|mother|parent|family|teacher|doctor|friend|爸|妈|父|母|家长|家人|老师|医生|朋友|\?|？|great|good|thanks!/i,
        );
      expect(answersNow(scene, said.progress).map(({ english }) => english)).toEqual([
        'How can I tell somebody?',
        "Let's go on with English.",
      ]);
    }
  });
});
