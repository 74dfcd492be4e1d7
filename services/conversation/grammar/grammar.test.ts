// @vitest-environment node
import { beforeAll, expect, test, vi } from 'vitest';
import { review, warmUpReview } from '../review.ts';
import { asModel, isDoubtful } from './asModel.ts';
import { findMistakes } from './findMistakes.ts';
import { isKnownRight } from './isKnownRight.ts';
import { isGrammatical } from './syntax.ts';
import { readProof, taughtSentences } from './taught.ts';

// Checking 6,000 sentences takes 15 s, and much longer on a busy machine.
vi.setConfig({ testTimeout: 180_000, hookTimeout: 60_000 });
beforeAll(() => warmUpReview());

test.each(['right', 'lookalikes'] as const)('leaves the sentences of %s.txt alone', async (name) => {
  const touched: string[] = [];
  for (const text of readProof(name)) {
    const { corrected, mistakes } = await review(text);
    if (mistakes.length) touched.push(`${text} → ${corrected}`);
  }
  expect(touched).toEqual([]);
});

test('finds nothing wrong with what the app itself teaches', () => {
  const taught = taughtSentences();
  expect(taught.length).toBeGreaterThan(2500);
  expect(taught.filter((text) => findMistakes(text).mistakes.length)).toEqual([]);
});

test('mends what learners get wrong, and says why', async () => {
  const lines = readProof('wrong');
  const mended: string[] = [];
  for (const line of lines) {
    const [said = ''] = line.split(' → ');
    const { corrected, mistakes } = await review(said);
    const isShown = mistakes.length && mistakes.every((one) => one.reason && said.includes(one.said));
    mended.push(isShown ? `${said} → ${corrected}` : `${said}: shown as ${JSON.stringify(mistakes)}`);
  }
  expect(mended).toEqual(lines);
  const models = lines.map((line) => line.split(' → ')[1]!);
  expect(models.filter((text) => findMistakes(text).mistakes.length)).toEqual([]);
});

test('knows how most sentences are built', () => {
  const shareOf = (lines: string[]) => lines.filter(isGrammatical).length / lines.length;
  expect(shareOf(readProof('right'))).toBeGreaterThan(0.8);
  expect(shareOf(readProof('wrong').map((line) => line.split(' → ')[1]!))).toBeGreaterThan(0.9);
});

test('makes no example of a sentence that is only half mended', () => {
  const half = [
    'My name are Wang Fang, I am a teacher.',
    'I have good news and one dogs.',
    'My father a driver and he has a car.',
    'My brother and I are a student.',
    'My hometown has a lot of mountain and river.',
    'The apples are red, they are taste good.',
    'There are two banks, a post office and park in my street.',
    'There is a tall building which have 30 floors.',
    'The price of the shoes are too high for me.',
    'She is good at singing and dance.',
    'Thank you for inviting me to you house.',
    'This is the book what I borrowed it from the library.',
    'The boy is standing over there is my cousin.',
    'We were happy and we go home.',
    'The children were playing in the park when it starts to rain.',
    'My uncle makes a suit for me last month.',
    'I must go home now. My mother waits for me.',
    'When my father was young, he likes football.',
    'If it rains tomorrow, we stay at home.',
    'I live here since I was born.',
    'He said that he will come.',
    'She prefers tea than coffee.',
    'We must pay attention on our spelling.',
    'My cousin is a famous basketball play.',
    'I like to write English composition.',
    'My mother bought me many new cloths.',
  ];
  expect(half.filter(asModel)).toEqual([]);
});

test.each([
  ['what time is it', 'What time is it?'],
  ['I like dogs, do you like dogs', 'I like dogs. Do you like dogs?'],
  ['how many people are there in your family', 'How many people are there in your family?'],
  ['what a nice day', 'What a nice day.'],
  ['how old he is', 'How old he is.'],
  ['have a nice day', 'Have a nice day.'],
  ['do your homework', 'Do your homework.'],
])('ends the example with the right mark: "%s"', (text, model) => {
  expect(asModel(text)).toBe(model);
});

test.each(['go, and ', 'clear, '])('keeps nobody waiting for whoever types "%s" over and over', (text) => {
  asModel('I am fine.'); // loads the lists
  const start = performance.now();
  expect(asModel(text.repeat(50))).toBeUndefined();
  expect(performance.now() - start).toBeLessThan(500); // takes 15 ms alone
});

test('praises no sentence in which something is one too many', () => {
  const wrong = [
    'I like the basketball.',
    'The life is beautiful.',
    'The time is money.',
    'The English is difficult.',
    'I like the dogs.',
    'The children need the love.',
    'We have the lunch at school.',
    'My sister is a university student in the Fudan.',
    'This is a book it is about space.',
    'My phone stole yesterday.',
    'She hardly can’t walk.',
    'I had lunch already yet.',
    'My salary is expensive.',
  ];
  expect(wrong.filter(asModel)).toEqual([]);
  const right = ['The children need love.', 'We have lunch at school.', 'The life of a farmer is hard.'];
  expect(right.map(asModel)).toEqual(right);
});

test('calls nothing right whose mistake no rule finds', () => {
  const wrong = [
    'I paid fifty yuan to the book.',
    'My brother is higher than me.',
    'My work is very busy.',
    'I put on a coat all day.',
    'The rain is very big.',
    'He is very high.',
    'He has big eyes and a high nose.',
    'I make friends to him.',
    'He stopped to smoke last year because of his health.',
    'I like to drink the hot water.',
    'I had a dinner with my family.',
    'There are many people like this song.',
    'I have fourteen years.',
    'I have a sister. His name is Tom.',
    'I have a brother. She is ten.',
    'i dont know',
    'Im happy',
    'lets go',
  ];
  expect(wrong.filter((text) => findMistakes(text).mistakes.length || isKnownRight(text))).toEqual([]);
  const right = [
    'We have two cats and a dog.',
    'My brother is taller than me.',
    'I was born in Chengdu. What about you?',
  ];
  expect(right.filter(isKnownRight)).toEqual(right);
});

test('doubts hardly any right sentence', () => {
  const lines = readProof('right');
  expect(lines.filter(isDoubtful).length / lines.length).toBeLessThan(0.025);
});

test.each([
  ['Yes, I want order the beef noodles.', ['want order → want to order']],
  ['I have been to Beijing last year.', ['I have been to → I went to']],
  ['She have many advices for I.', ['She have → She has', 'many advices → a lot of advice', 'for I → for me']],
  ['We are go to the park last Sunday.', ['We are go → We went']],
  ['I favorite color is red.', ['I favorite color → My favorite color']],
  ['no i full', ['i full → i am full']],
  ['I am ashamed for my behavior.', ['ashamed for → ashamed of']],
])('shows of "%s" what was said, and where', (text, shown) => {
  expect(findMistakes(text).mistakes.map(({ said, better }) => `${said} → ${better}`)).toEqual(shown);
});
