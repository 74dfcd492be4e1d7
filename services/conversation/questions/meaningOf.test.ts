import { expect, it } from 'vitest';
import { meaningOf } from './meaningOf.ts';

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
])('%s is "%s" in English', (chinese, english) => {
  expect(meaningOf(`How do you say ${chinese}?`)?.coachAnswer.english).toBe(`It's “${english}”.`);
  expect(meaningOf(`${chinese}用英语怎么说？`)?.coachAnswer.english).toBe(`It's “${english}”.`);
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
  expect(meaningOf(`What does ${form} mean?`)?.coachAnswer.chinese.split('意思是')[1]).toMatch(chinese);
});

it('leaves a whole sentence to the coach', () => {
  expect(meaningOf("How do I say that it's foggy?")).toBeUndefined();
});
