// @vitest-environment node
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { describe, expect, it } from 'vitest';
import { coaches } from '../coaches.ts';
import { answersNow, open, reply, type Progress } from '../conversation.ts';
import { readScenes } from '../sceneSource.ts';
import { careTurn } from './care.ts';
import { distressIn } from './distress.ts';

const linesOf = (name: string) =>
  readFileSync(join(import.meta.dirname, name), 'utf8')
    .split('\n')
    .filter((line) => line && !line.startsWith('#'));
const scenes = readScenes().flatMap((category) => category.scenes);

describe('a learner in need', () => {
  it('is heard in both languages, misspelt and half Chinese', () => {
    const heard = linesOf('heard.txt').map((line) => {
      const [, said = ''] = line.split(' | ');
      return `${distressIn(said)?.kind} | ${said}`;
    });
    expect(heard).toEqual(linesOf('heard.txt'));
  });

  it('is not seen in somebody who is dying for a coffee, nor in any answer that we suggest', () => {
    const suggested = scenes.flatMap(({ turns }) => turns.flatMap(({ answers }) => answers));
    const said = [...suggested, ...careTurn.answers].flatMap(({ english, chinese }) => [english, chinese]);
    expect([...linesOf('harmless.txt'), ...said].filter((text) => distressIn(text))).toEqual([]);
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
  ])('is told who helps: %s', (text, isAboutFriend, number) => {
    const { progress } = open(scenes[0]!, coaches[0]!, 'A');
    const said = reply(text, scenes[0]!, coaches[0]!, 'A', progress);
    expect(said.progress.distress?.isAboutFriend).toBe(isAboutFriend);
    expect(said.english).toContain(number);
    expect(said.chinese).toContain(number);
    expect(said.english).not.toContain('?');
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
