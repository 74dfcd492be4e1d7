import { expect, it } from 'vitest';
import { readScenes } from '../sceneSource.ts';
import { meaningOf } from './meaningOf.ts';

const scenes = readScenes().flatMap((category) => category.scenes);
/** What the coach answers after a question of his that has these words. */
function answerTo(text: string, question = "What's your name?") {
  const scene = scenes.find(({ turns }) => turns.some((turn) => turn.question.english.includes(question)))!;
  const turn = scene.turns.find((one) => one.question.english.includes(question))!;
  return meaningOf(text, scene, turn)?.coachAnswer;
}

it.each([
  ['现在', 'now'],
  ['中国', 'China'],
  ['自由', 'freedom'],
  ['税', 'tax'],
  ['目的', 'objective'],
  ['作业', 'homework'],
  ['紧张', 'nervous'],
  ['漂亮', 'beautiful'],
  ['漂亮的', 'beautiful'],
  ['下雪', 'snow'],
  ['堵车', 'traffic jam'],
  ['买单', 'the bill, please'],
  ['肚子疼', 'stomachache'],
])('%s is "%s" in English', (chinese, english) => {
  for (const question of [`How do you say ${chinese}?`, `What's ${chinese} in English?`, `${chinese}用英语怎么说？`])
    expect(answerTo(question)?.english, question).toBe(`It's “${english}”.`);
});

it.each([
  ['booked', /^预订/],
  ['boarding', /^上/],
  ['rang', /打电话/],
  ['closer', /近/],
  ['sweets', /^糖果/],
  ['cost', /^费用/],
  ['children', /^小孩/],
])('explains "%s" as what it is in this form', (form, chinese) => {
  expect(answerTo(`What does ${form} mean?`)?.chinese.split('意思是')[1]).toMatch(chinese);
});

it.each([
  ['You seem stressed', "What does 'stressed' mean?", /压力/],
  ['Do you have a pet?', 'what is pet?', /宠物/],
  ['How is it?', "I don't know salty.", /咸/],
  ['like to pay?', 'How do I say 各付各的?', /AA/],
  ['like to pay?', 'How do I say 龙猫?', /想不起来/],
])('asked "%s", a learner who writes "%s" hears what the word means there', (question, text, chinese) => {
  expect(answerTo(text, question)?.chinese).toMatch(chinese);
});

it('leaves a whole sentence to the coach', () => {
  expect(answerTo("How do I say that it's foggy?")).toBeUndefined();
  expect(answerTo("Can I come on Sunday and eat what's left?")).toBeUndefined();
});
