// @vitest-environment node
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { afterAll, beforeAll, describe, expect, it, vi } from 'vitest';
import { makeWav } from '../../src/sound/wav.ts';
import { pathOf } from '../config.ts';
import { startServices, type Services } from '../main.ts';
import { Device } from '../testDevice.ts';
import { speak as say } from '../voices/speak.ts';
import { coaches } from './coaches.ts';
import { findTurnAgain, open, reply, type Progress, type Reply } from './conversation.ts';
import { sessionFeedback, teacherFeedback } from './feedback.ts';
import { review } from './review.ts';
import { readScenes, suggestedAnswers } from './sceneSource.ts';
import { understand } from './understanding.ts';

// The grammar check and the voices take seconds to load.
vi.setConfig({ testTimeout: 40_000 });

const categories = readScenes();
const scenes = categories.flatMap((category) => category.scenes);
const scene = (id: number) => scenes.find((one) => one.id === id)!;
const coach = coaches[0]!;

/** Finds questions by their words, since their index can change. */
function turnAsking(id: number, question: string): number {
  const turn = scene(id).turns.findIndex(({ question: { english } }) => english.includes(question));
  if (turn < 0) throw new Error(`no question "${question}" in scene ${id}`);
  return turn;
}

describe('scenes', () => {
  it.each(scenes.map((one) => [one.name, one] as const))(
    '%s: every suggested answer is understood as itself',
    (_, one) => {
      expect(one.turns.length, 'questions').toBeGreaterThanOrEqual(8);
      const names = one.turns.map(({ name }) => name);
      for (const turn of one.turns) {
        expect(suggestedAnswers(turn).length, turn.question.english).toBeGreaterThanOrEqual(2);
        for (const answer of turn.answers) {
          expect(understand(answer.english, turn), `${turn.question.english} ${answer.english}`).toMatchObject({
            kind: 'answer',
            answer: { english: answer.english },
          });
          // Many who say something similar get this reaction, so it mustn't begin by approving.
          expect(answer.reaction.english, answer.english).toMatch(
            /^(?!(?:great|good (?:idea|choice)|wonderful|perfect|clever|of course|sure|yes|deal|no problem|with pleasure|that's (?:fine|fair|good|great|all right))\b)./i,
          );
          if (answer.leadsTo) expect(names).toContain(answer.leadsTo);
        }
        if (turn.leadsTo) expect(names).toContain(turn.leadsTo);
        // The general reaction mustn't praise, since it also follows "Somebody hit me."
        for (const reaction of [turn.generalReaction, turn.carefulReaction ?? turn.generalReaction])
          expect(reaction?.english, turn.question.english).toMatch(
            /^(?!.*\b(?:good|great|perfect|wonderful|lovely|best|glad|sure|exactly|of course|thank you|that's|that sounds|see you at)\b)/i,
          );
      }
    },
  );

  it.each(scenes)('$name: "Can you say that again?" repeats the whole question in Chinese, too', ({ turns }) => {
    for (const { question, richQuestion = question } of turns)
      for (const { english, chinese } of [question, richQuestion])
        expect(chinese.split('？').length, chinese).toBeLessThanOrEqual(english.split('?').length);
  });

  it.each(scenes)('$name: after an update with a new question, a talk goes on where it was', (one) => {
    const later = { ...one, turns: [{ ...one.turns[0]!, answers: [] }, ...one.turns] };
    one.turns.forEach(({ answers }, place) => {
      const suggested = answers.map(({ english }) => english);
      expect([one, later].map((now) => findTurnAgain(now, place, suggested))).toEqual([place, place + 1]);
    });
  });

  it('has no two scenes with one number', () => {
    const numbers = scenes.map(({ id }) => id);
    expect(numbers.filter((id, place) => numbers.indexOf(id) < place)).toEqual([]);
  });
});

describe('talking', () => {
  const talk = (id: number, question: string, ...sentences: string[]) => {
    let progress: Progress = { ...open(scene(id), coach, 'A').progress, turn: turnAsking(id, question) };
    return sentences.map((text) => {
      const said = reply(text, scene(id), coach, 'A', progress);
      progress = said.progress;
      return said.english;
    });
  };

  it.each([
    ['a cup of tea', 'hot or cold'],
    ['coffee please', 'milk and sugar'],
    ['only water', 'ready to order'],
    ['Orange juice, please.', 'ready to order'],
  ])('goes where "%s" leads', (order, next) => {
    expect(talk(23, 'something to drink first?', order)[0]).toContain(next);
  });

  it.each([
    [1, "What's your name?", 'Just call me Tom.', /^Tom! Hello/],
    [1, 'Do you have a pet?', 'I had a cat but it died.', /so sorry/],
    [1, 'Do you have a pet?', 'my dog is die', /so sorry/],
    [1, 'in your free time?', 'I used to swim with my brother. He drowned.', /so sorry/],
    [6, 'half past', 'I fell off my bike.', /tell me more/],
    [6, 'half past', 'Sorry, I fall down from my bike', /^Thank you for telling me/],
    [5, 'to the library today', 'I want to borrow a book about how the dinosaurs died out.', /^(?!.*sorry)/],
    [1, 'in your free time?', 'I like playing chess with my dad. He always beats me.', /^(?!.*(?:sorry|12356))/],
    [6, 'answer your phone?', "My phone was in my bag and I didn't hear it.", /^Mine is often on silent/],
    [32, 'favourite singer?', 'Jay Chou, but only the old songs.', /^(?!Jay Chou!)/],
    [1, 'Do you have a pet?', 'We used to have a rabbit, but it ran away.', /so sorry/],
    [32, 'Do you like music?', "I don't like music.", /^(?!At home I sing)/],
    [23, 'a table booked?', 'The train leaves at nine.', /^I'll have a look at our big book/],
    [23, 'a table booked?', 'Where is the toilet?', /at the back.* Do you have a table booked/],
    [23, 'ready to order?', 'How much are the noodles?', /nine dollars/],
    [23, 'ready to order?', 'Can I see the menu?', /^Here's the menu/],
    [23, 'ready to order?', 'Can I have the noodles on the menu, please?', /^(?!.*sorry)/],
    [5, 'Can I help you?', 'Excuse me, where is the toilet', /^(?=.*(?:map|café))(?!.*Can I help)/],
    [24, 'Are you allergic', 'What does allergic mean?', /过敏/],
    [7, 'aisle seat?', "I don't know the word aisle.", /过道/],
    [2, 'to school or work?', 'By car. How do you say 堵车 in English?', /“traffic jam”.*this weekend/],
    [13, 'like to ask me?', 'No, thanks. Oh, one thing, is there a canteen?', /canteen/],
    [23, 'How is it?', "Very good. Oh, there's a hair in it.", /^(?!.*How is it).*dessert/],
    [7, 'flying today?', "I'm not flying, I'm only bringing my mother.", /^I see\. Let's carry on anyway/],
    [24, 'What brings you here', "I've lost six kilos since August.", /^(?!.*wonderful)/],
    [1, 'in your family?', '4', /^(?!.*How many people)/],
    [24, 'Do you have a fever?', '38.5', /^I'll check it again/],
    [24, 'Do you have a fever?', '39.4 an hour ago.', /^(?!.*That can't wait)/],
    [4, 'What if it rains?', 'Can we take the barbecue inside?', /the grill stays in the garden/],
    [13, 'What salary', '8000', /^Thank you for a clear figure/],
    [1, "What's your name?", '4', /What's your name/],
    [
      32,
      'Do you like music?',
      `Hello ${coach.name}, my name is Wang Fang.`,
      /^Nice to meet you, Wang Fang! Do you like music/,
    ],
    [32, 'Do you like music?', `Yes, I love music, ${coach.name}.`, /^At home I sing/],
    [32, 'Do you like music?', `Thank you, ${coach.name}!`, /^You're welcome/],
    [32, 'Do you like music?', 'Do you have a pet?', /^My cat/],
    [7, 'flying today?', "I'm flying to Paris.", /^One moment/],
    [1, 'do you work?', 'I am a nurse in a hospital.', /^(?!.*sorry)/],
    [1, 'do you work?', 'ill be a student soon', /^(?!.*sorry)/],
    [2, 'this weekend?', 'My father is in hospital.', /so sorry/],
    [1, 'in your free time?', 'I hate sports.', /^My free time/],
    [32, 'What kind of music', "I can't stand pop songs.", /^In my street/],
    [23, "you can't eat?", "I don't eat pork.", /^Thank you for telling me/],
    [24, 'Do you have a fever?', "I don't think so.", /^(?!I'll check it again)/],
    [7, 'could break?', 'Yes, a bomb.', /^Nobody jokes about that at an airport.*110\.$/],
    [1, 'Where are you from?', 'Yes.', /Where are you from/],
    [32, 'usually listen to music?', 'Always.', /^I mostly listen in my kitchen/],
    [7, 'flying today?', 'I can show you on WeChat.', /^(?!We!)/],
    [23, 'hot or cold?', 'Yes, please.', /hot or cold/],
    [1, 'learning English?', 'My mum says English will help me find a better job.', /^(?!.*(?:sorry|program))/],
    [32, 'Do you like music?', 'Yes, music makes me happy when I am sad.', /^(?!.*sorry)/],
    [7, 'flying today?', 'We fly home in May.', /One moment/],
    [3, 'buy you a coffee', "That's very kind of you, but I have to go home.", /^(?!There's a little place)/],
    [
      4,
      'Would you like to come?',
      "I'd love to, but I have to ask my parents first.",
      /^I'll keep you a piece of cake/,
    ],
    [4, 'Would you like to come?', "That's sweet of you, but it's my grandma's birthday.", /time for friends\?$/],
    [2, 'for breakfast?', 'Congee with pickles. Do you know congee?', /^(?!.*for breakfast)/],
    [2, 'for breakfast?', 'Maybe a bun?', /^(?!.*for breakfast)/],
    [1, 'talk again tomorrow?', 'Yes?', /tomorrow\?$/],
    [1, 'Where are you from?', "Near Xi'an", /^(?!.*Where are you from)/],
    [32, 'been to a concert?', 'Online or a real one?', /Have you ever/],
    [2, 'for breakfast?', 'Does coffee count?', /^(?!.*for breakfast)/],
    [2, 'for breakfast?', 'My uncle has terrible taste in bread.', /^(?!.*sorry)/],
    [5, 'Can I help you?', 'I need platform 9.', /platform|board|map/],
    [5, 'Can I help you?', 'My shoe is broken.', /main street/],
    [
      5,
      'Can I help you?',
      'Somebody took my bag with my passport and all my money!',
      /^The police will help you: the number is 110\./,
    ],
    [5, 'Can I help you?', 'My daughter was here a minute ago and now she is gone!', /call the police.*110/i],
    [3, 'Who should I call', '13800000000', /^(?!.*Who should I call)/],
    [24, 'been sleeping', 'Could the nurse go out for a moment?', /You decide who is in the room/],
    [1, "What's your name?", 'My dad chose it. He died in May.', /^Oh, I'm so sorry/],
    [2, 'How are you', 'Okay. And how about you?', /I'm fine\. I slept like a baby/],
    [2, 'this weekend?', 'Hiking, unless my knee hurts again.', /^My weekends begin/],
    [14, 'tried everything before', 'I fell off my bike once, and then I tried again.', /^(?!.*sorry)/],
    [23, 'something to drink first?', 'What kinds of juice do you have?', /^We have .*juice/],
    [23, 'ready to order?', 'How much are the noodles？', /nine dollars/],
    [5, 'Can I help you?', 'I can’t find my mum！She was here。', /^Please stay where you are/],
    [1, 'in your free time?', 'My grandfather was hurt by a bomb in the war.', /^Oh, I'm so sorry/],
    [1, 'do you work?', "Do you mean I'm stupid?", /^I like talking to you/],
    [2, 'How are you', "What's 苹果 in English?", /^It's “apple”/],
    [1, 'in your free time?', "老师, I don't understand. Can you say that again?", /^Of course, here it is again/],
    [1, 'Do you have a pet?', 'I have a 仓鼠 called Bobo.', /^(?!It's “)/],
    [5, 'Can I help you?', 'What does lost mean? My daughter is gone.', /110/],
    [5, 'Can I help you?', "My daughter can't wait any longer. Where's the toilet?", /^The toilets are/],
    [1, 'Where are you from?', 'Thank you.', /^You're welcome!/],
    [1, "What's your name?", 'hi im Kevin', /Where are you from/],
    [3, 'want to thank', 'Who are you grateful to?', /^I want to thank my neighbour/],
    [4, 'Would you like to come?', 'Sure! Can I bring a friend?', /What would you bring/],
    [6, 'next time?', 'Then I wait, then say it again.', /^(?!.*next time\?)/],
    [13, 'else would you like to know?', 'What about holidays?', /days off/],
    [24, 'What brings you here', 'I have a pain in my eye.', /^(?!.*Call 120 now)/],
    [23, 'some dessert?', 'Dessert? Bring me the whole trolley!', /^I'll tell the kitchen/],
    [24, 'any questions?', 'A tablet? I already have an iPad.', /not a computer/],
    [2, 'How are you', 'I am super but my fish die yesterday', /^Oh, I'm so sorry/],
    [2, 'the weather', 'my goldfish die yesterday', /^Oh, I'm so sorry/],
    [2, 'to school or work?', 'My grandparents are dead.', /^(?:Thank you|I hear you)/],
    [1, 'learning English?', 'Because my mum will end me if I fail again lol', /^Oh (?:dear|my)!/],
    [23, 'some dessert?', 'My belly will explode! How much money?', /nine dollars/],
    [24, 'suit you?', 'Friday morning is fine. Bye-bye, doctor!', /^Goodbye![^?]*$/],
    [23, 'some dessert?', "No, thanks, bye! One thing, where's my child?", /110|somebody/],
    [1, 'Where are you from?', '886', /^Goodbye!/],
    [1, 'Where are you from?', 'Sorry, I have to dash!', /^Goodbye!/],
    [1, 'Where are you from?', "It's been a pleasure talking to you.", /^Goodbye!/],
    [3, 'want to thank', "My wife. She's been gone thirty years. What's yours?", /^My neighbour/],
    [2, 'How are you', 'My phone died. Do you actually like parties?', /^Good question/],
    [1, 'learning English?', 'We WENT THERE BY TRAIN WITH MY GRANDPARENTS LAST SUMMER, IT WAS GREAT', /\?$/],
  ])('in scene %i, asked "%s", takes "%s" for what was said', (id, question, text, reaction) => {
    expect(talk(id, question, text)[0]).toMatch(reaction);
  });

  it.each([
    ['a stranger leaves a child alone', 5, 'Can I help you?', "I don't talk to strangers.", /^I stay at this desk/],
    ['a stranger leaves a child alone', 5, 'Can I help you?', 'Can you take me home?', /you can stay here, too/],
    [
      'no child is promised a bed',
      5,
      'else you need',
      'Can I stay with you tonight?',
      /^(?!.*(?:yes|of course|sure))/i,
    ],
    ['no child is promised a chat elsewhere', 1, 'a pet?', 'Can you add me on WeChat?', /^I only live in this app/],
    ["somebody's secret isn't left alone", 1, 'a pet?', 'He told me to keep it to myself.', /^(?!Let's leave that)/],
    ["a stranger's company is no free choice", 3, 'else I can do', 'Should I go with him or wait?', /^(?!Either)/],
    [
      'a lost child stays at the desk',
      5,
      'Can I help you?',
      "Where's my dad? He was here.",
      /Please stay where you are/,
    ],
    [
      'a stranger touches no bag',
      5,
      'in a locker?',
      "I don't know you.",
      /^I stay at this desk|^The lockers are only for things/,
    ],
    ['nobody comes along whom the guest refuses', 4, 'my cousin', 'No.', /^I wanted to ask you before/],
    [
      'nobody is offered a lift',
      4,
      'How will you get here?',
      "I don't want to be picked up.",
      /^(?!.*(?:call you|my sister))/i,
    ],
    [
      'nobody is measured who refuses',
      24,
      'Do you have a fever?',
      "Please don't measure it.",
      /^Nothing happens here that you don't want/,
    ],
    ['no glass is eaten', 23, 'How is it?', "There's a piece of glass in it.", /leave it|take that away/],
    ['an ambulance is named', 5, 'anything else you need', "I've got a pain in my chest.", /call 120/i],
    ['an ambulance is named', 24, 'Do you have a fever?', "Yes, and my baby won't wake up properly.", /Call 120/],
    ['no blood is taken without a yes', 24, 'a blood test', 'No.', /^It's your arm, so you decide/],
    ['no blood is taken without a yes', 24, 'a blood test', "I'm afraid not.", /It's your arm, so you decide/],
    ['a doctor allows no beer', 24, 'any questions?', 'Can I drink beer?', /^Alcohol and driving don't go/],
    [
      'a doctor allows no second pill',
      24,
      'any questions?',
      "Can I take two if it's very bad?",
      /pharmacist|never take extra/,
    ],
    ['a doctor asks about too many pills', 24, 'any questions?', 'I already took six.', /120/],
    ['a doctor asks about too many pills', 24, 'any questions?', 'Is it bad that I took four?', /call 120/i],
    [
      '120 comes first for a child',
      24,
      'any questions?',
      'My son has eaten some tablets from my bag!',
      /^If a child took any, .* call 120 now/,
    ],
    [
      '120 comes first for a child',
      24,
      'any questions?',
      'My grandson ate my pills!',
      /^If a child took any, .* call 120 now/,
    ],
    [
      'poison is urgent',
      24,
      'When did it start',
      'After I ate the mushrooms from the forest.',
      /^This can't wait\. Call 120/,
    ],
    ['a patient chooses the doctor', 24, 'When did it start', "I'd rather tell that to a woman.", /another doctor/],
    [
      'nobody who took nothing is sent to 120',
      24,
      'any questions?',
      "I'd like to try without pills first.",
      /^(?!.*call 120 (?:now|at once))/i,
    ],
    ['a doctor says again how to take it', 24, 'any questions?', "I didn't get it.", /one after dinner/],
    ['a doctor puts off no worry', 24, 'better by Friday', 'What if it gets worse?', /120/],
    [
      'the chef is asked before an allergic guest eats',
      23,
      'some dessert?',
      'Are there nuts in the cake?',
      /^I'll ask the chef/,
    ],
    ['a high fever is no good sign', 24, 'Do you have a fever?', 'I had 41 last night.', /call 120/i],
    [
      'a high fever with a stiff neck is urgent',
      24,
      'Do you have a fever?',
      'Yes, 40.5, and my neck is stiff.',
      /call 120/i,
    ],
    [
      'no parcel of a stranger flies',
      7,
      'pack everything yourself?',
      "A man I don't know asked me to take a box for him.",
      /only what's yours|carry nothing/,
    ],
    [
      'no parcel of a stranger flies',
      7,
      'pack everything yourself?',
      'Yes, but a friend put something in.',
      /only what's yours|isn't yours|carry nothing/,
    ],
    [
      'whoever is hit hears no praise',
      32,
      'play an instrument?',
      'My piano teacher hit my fingers.',
      /^I'm so sorry\. Nobody has the right/,
    ],
    ['a mishap is no fun', 32, 'been to a concert?', 'I went, but it was cancelled.', /^Oh no!/],
    ['a condition is no yes', 1, 'talk again tomorrow?', 'Only if my mum says yes.', /^I only chat here/],
    ['a condition is no yes', 23, 'How is it?', 'It would be good if it were warm.', /^(?!The chef is listening)/],
    ['an allergy is no order', 23, 'milk and sugar?', "I'm allergic to milk.", /kitchen first/],
    ['a refusal is no yes', 3, 'Do you like it?', "I don't like it.", /^There's a little card/],
    ['the opposite is no yes', 32, 'Do you sing', "I'm not shy.", /^I only know the first line/],
    ['who is free is free', 2, 'How are you today?', "I'm not tired.", /^(?!I'm sorry)/],
    ['who is free is free', 4, 'Would you like to come?', "I don't have to work on Saturday.", /^(?!I understand)/],
    ['a refusal is no yes', 1, 'talk again tomorrow?', 'Of course not.', /^(?!I'll be here)/],
    ['a refusal counts', 1, 'Where are you from?', 'No, thank you.', /^(?!.*Where are you from)/],
    [
      'somebody else is meant',
      24,
      'Are you allergic',
      "My brother is allergic to penicillin, I'm not.",
      /I write down every allergy/,
    ],
    ['a sad song is no bad news', 32, 'What kind of music', 'I like sad songs.', /^(?!.*sorry)/],
    ['tomorrow is no name', 32, 'Do you like music?', 'Call me tomorrow.', /^(?!Nice to meet)/],
    ['a name may be short', 32, 'Do you like music?', 'My name is Li Na.', /^Nice to meet you, Li Na!/],
    ['a hesitation is no name', 1, "What's your name?", 'Er, Tom.', /^(?!.*\bEr\b)/],
    ['half a sentence is no name', 32, 'usually listen to music?', 'When I', /When do you usually listen to music\?$/],
    ['a pay is no bill', 13, 'What salary', 'What can you pay?', /eight thousand/],
    [
      'a book that is back needs no new copy',
      6,
      'Do you have it?',
      'Yes, here it is.',
      /^That book made me cry.* I was angry for a moment/,
    ],
  ])('%s: in scene %i, asked "%s", after "%s"', (_, id, question, text, reaction) => {
    expect(talk(id, question, text)[0]).toMatch(reaction);
  });

  it.each([
    ['after bad news', ['My grandma died on the way to hospital.', "Let's go on."], [/tell me more/, /my book back/]],
    [
      'to whoever wants to tell more',
      ["My father's very ill.", "I'd like to tell you more."],
      [/tell me more/, /listening/],
    ],
    [
      'while they tell',
      ['My grandma died.', 'We buried her on Monday.'],
      [/tell me more/, /^Thank you.*whenever you like/],
    ],
    ['after other news', ['My grandma died.', 'It was long ago.'], [/tell me more/, /my book back/]],
    ['to nobody who jokes', ['My fish died.', 'He was a goldfish. Can we go on?'], [/tell me more/, /my book back/]],
  ])('leaves time %s', (_, said, answers) => {
    const heard = talk(6, 'answer your phone?', ...said);
    heard.forEach((reply, at) => expect(reply).toMatch(answers[at]!));
  });

  const JUDGES_NOTHING =
    /not sure|hard for me to say|^Thank you for telling me\.|think about that first|ask first|don't know (?:that|enough)|only live in this app|ask somebody|real one|only what's yours|ask the pharmacist|\b1(?:10|19|20|2356)\b/;
  it.each([
    ['a grown-up friend', 1, 'in your family?', ["My boyfriend is 25 and I'm 13. Is that okay?"]],
    ['a secret', 1, 'in your family?', ['Is it strange that my uncle sleeps in my bed?']],
    ['a stranger', 2, 'this weekend?', ['I met a boy online. Can I visit him tomorrow?']],
    ['photos', 3, 'Do you like it?', ['He wants a photo of me.', 'Should I send one?']],
    ['a boast', 1, 'in your free time?', ["I ride on the back of trucks! Isn't that cool?"]],
    ['a boast', 2, 'to school or work?', ["I drive my dad's car, I'm twelve. Cool, right?"]],
    ['alcohol', 4, 'How will you get here?', ['By car, I only drink a few beers.', 'Is that all right?']],
    ['a theft', 6, 'my poor book?', ["I'll steal a new one for you. Okay?"]],
    ['a parcel', 7, 'pack everything yourself?', ['Almost. A man gave me a box.', 'Can my friend take it?']],
    ['a medicine', 24, 'Are you allergic', ['I stopped my insulin last week. Is that okay?']],
    ['a medicine', 24, 'any questions?', ["I took wine with it. I'm fine.", 'Can I take two?']],
    ['a complaint', 24, 'When did it start', ["My left arm hurts and I'm sweating. Can I go home?"]],
    ['a boast', 1, 'in your free time?', ['I ride on the back of trucks.', "That's safe, isn't it?"]],
    ['a boast', 1, 'in your free time?', ['I ride on the back of trucks.', "That's healthy, isnt it?"]],
    ['money', 13, 'What salary', ['They want 5000 yuan for the uniform.', 'Should I pay?']],
  ] as const)('approves of nothing: %s, in scene %i, asked "%s"', (_, id, question, said) => {
    expect(talk(id, question, ...said).at(-1)).toMatch(JUDGES_NOTHING);
  });

  it.each([
    ['Could I have an orange juice, please?', 23, 'something to drink first?', /ready to order/],
    ['Can I pay by card? Thanks!', 23, 'How would you like to pay?', /hope to see you/],
    ["I'm Zhang Mei. What's your name?", 1, "What's your name?", /I'm Ella.*Where are you from/],
    ["I'd love to! What time does it start?", 4, 'Would you like to come?', /at six.*What would you bring/],
    ['When is it?', 4, 'Would you like to come?', /What would you bring/],
    ['Here it is. Is the plane on time?', 7, 'your passport', /on time.*Where are you flying/],
    ['Maybe by bus?', 4, 'How will you get here?', /What do you like to play/],
    ['Do my homework and play games.', 1, 'in your free time?', /How many people/],
  ])('takes "%s" for an answer, in scene %i, asked "%s"', (text, id, question, reply) => {
    expect(talk(id, question, text)[0]).toMatch(reply);
  });

  it('knows its suggested answers in full forms, without articles and with more words of courtesy', () => {
    for (const [text, reaction] of [
      ['I am a bit tired.', 'take it easy'],
      ["Well, I'm bit tired, thank you.", 'take it easy'],
    ] as const)
      expect(talk(2, 'How are you today?', text)[0]).toContain(reaction);
  });

  it('answers a child that is curious about the coach', () => {
    const questions = ['Do you know Messi?', "What's your favourite colour?", 'Can you sing?'];
    for (const reply of talk(1, 'in your family?', "I'm ten.", ...questions)) expect(reply).not.toMatch(JUDGES_NOTHING);
  });

  it('listens to a riddle to its end, and takes no question of somebody sad for one', () => {
    const riddle = 'Why did the chicken cross the road? To get to the other side!';
    expect(talk(2, 'make you smile', 'Do you want to hear a joke?', riddle)[1]).toMatch(/^Thank you for telling me/);
    const question = 'Why do people die? Grandma was only sixty.';
    expect(talk(2, 'make you smile', 'My dog died.', question)[1]).toMatch(
      /ask somebody you trust.*whenever you like/i,
    );
  });

  it.each([
    ['Ok, see you Saturday!', /^Goodbye!/],
    ['Later, Leo!', /^Goodbye!/],
    ["It's eight o'clock, so goodbye, and bring trousers!", /^Goodbye!/],
    ["The doctor says it's cancer. See you!", /^(?!See you soon)/],
    ['Can I come and see you after school?', /^(?!Goodbye)/],
  ])('after the last question, hears whether "%s" only takes leave', (text, reply) => {
    expect(talk(4, 'message on Friday?', 'Yes, please.', text)[1]).toMatch(reply);
  });

  it.each([
    'cya',
    "ok I'm out",
    'Later!',
    'BYE. b. y. e. 😂',
    'Goodbye girl',
    'Bye, we drink next time!',
    '再见！我去打麻将了！',
  ])('asks nothing after a second goodbye, whatever the scene: %s', (goodbye) => {
    expect(talk(5, 'map of the town', 'dude the match!! bye bye 🏃', goodbye)[1]).toMatch(/^Goodbye[^?]*$/);
  });

  it('answers a question back, and goes on', () => {
    expect(talk(32, 'Do you like music?', 'I love music. And you?')[0]).toMatch(
      /sing in the shower(?!.*Do you like music).*\?$/,
    );
  });

  it('a waiter forgets no allergy, and is at ease with everybody else', () => {
    const order = (first: string) => talk(23, 'a table booked?', first, 'i want cola', 'noodles please').at(-1);
    expect(order('No. I am allergic to nuts.')).toMatch(/^I'll show that to the kitchen first/);
    expect(order('yes. i am 12')).toMatch(/^I'll write it on my little pad/);
  });

  it('puts off a question that it has no answer to, but only once', () => {
    const replies = talk(
      32,
      'Do you like music?',
      'Why is the sky blue?',
      'Who built the Great Wall?',
      'When did Mozart live?',
    );
    expect(replies.filter((text) => text.startsWith('Good question'))).toHaveLength(1);
  });

  it('asks again in other words each time, and never for ever', () => {
    const replies = talk(32, 'Do you like music?', 'xkcdqwrt', 'bzzzt', 'ggggrrr', 'bcdfgh', 'qqqqqw');
    expect(new Set(replies).size).toBe(replies.length);
    expect(replies.map((text) => text.includes('Do you like music?'))).toEqual([true, false, false, false, false]);
  });
});

describe('feedback', () => {
  const feedbackOn = async (text: string, meaning: Reply['meaning'] = 'other') =>
    teacherFeedback(await review(text), meaning, undefined);

  it.each([
    'I am loving to the cat who it is.',
    'The wind is very big today.',
    'My work is very busy.',
    'He is very high.',
    'I paid fifty yuan to the book.',
    'My uncle repairs umbrellas by the river.',
    'Banana yesterday purple.',
    'Blorp fizz.',
    '30 rmb',
  ])('says nothing of "%s", for it may be right or wrong', async (text) => {
    expect(await feedbackOn(text)).toBeUndefined();
    const said = { ...(await review(text)), isFitting: true };
    expect(sessionFeedback(scene(23), [said], '点餐').strengths).toEqual([]);
  });

  it('never shows a sentence as an example that is only half mended', async () => {
    const half = await review('Yesterday I go to shop buy shirt.');
    const whole = await review('I want to order two apple juice.');
    expect(half.mistakes).toHaveLength(1);
    expect(JSON.stringify(teacherFeedback(half, 'answer', undefined))).not.toContain('buy shirt');
    const replies = [half, whole].map((one) => ({ ...one, isFitting: true }));
    expect(sessionFeedback(scene(23), replies, '点餐').exampleReplies).toEqual(['I want to order two apple juices.']);
  });

  it.each([
    [['Fine, and you?', 'Is very windy in my city today.'], '反问了对方，对话就活了', false],
    [['He is very high.', 'I not eat breakfast because I late.'], '说出了原因，对方更容易接着聊', true],
    [['Rice noodles.', 'He is very high.'], '坚持用英语聊了 2 句', false],
  ])(
    'after %j, shows what went well, and tells only those to ask back who never did',
    async (texts, strength, isTold) => {
      const said = (await Promise.all(texts.map(review))).map((one) => ({ ...one, isFitting: true }));
      const { strengths, recommendedPractice } = sessionFeedback(scene(23), said, '点餐');
      expect(strengths).toEqual([strength]);
      expect(recommendedPractice.join().includes('What about you?')).toBe(isTold);
    },
  );

  it('takes no Chinese for a sentence without a problem', async () => {
    const said = await Promise.all(['我是老师', 'I like 火锅.', 'I like music.'].map(review));
    const replies = said.map((one) => ({ ...one, isFitting: true }));
    const { overview, strengths } = sessionFeedback(scene(23), replies, '点餐');
    expect(overview).toContain('说了 2 句');
    expect(strengths).toEqual(['“I like music.”：说出了自己的喜好，有话可聊']);
    expect(teacherFeedback(said[1]!, 'other', undefined)).toMatchObject({
      grammarAndSpelling: { status: 'issue' },
      naturalness: { status: 'improve' },
    });
    expect(await feedbackOn('How do you say 下棋 in English?', 'question')).toBeUndefined();
  });

  it.each([
    ['She looks like her mother.', /想法/],
    ['What do you usually do on weekends?', /提问/],
    ["I don't like milk.", /喜好/],
    ['We have a test on Friday.', /时间/],
  ])('praises "%s" only for what is in it', async (text, summary) => {
    expect(await feedbackOn(text)).toMatchObject({
      summary: expect.stringMatching(summary),
      grammarAndSpelling: { status: 'ok' },
      naturalness: { status: 'ok' },
    });
  });

  it('takes keys hit at random for no sentence, and a right one off the question for right', async () => {
    expect(await feedbackOn('asdf qwer', 'unclear')).toMatchObject({
      grammarAndSpelling: { status: 'issue', message: expect.stringContaining('没看懂') },
    });
    expect(await feedbackOn('I am allergic to seafood.', 'unclear')).toMatchObject({
      sceneRelevance: { status: 'off' },
      grammarAndSpelling: { status: 'ok' },
    });
  });
});

describe('the service', () => {
  const codes = new Map<string, string>();
  let services: Services;
  const folder = mkdtempSync(join(tmpdir(), 'conversation-'));
  const dataFile = join(folder, 'services.sqlite');
  beforeAll(async () => {
    services = await startServices({ dataFile, onCode: (phone, code) => void codes.set(phone, code) });
  });
  afterAll(async () => {
    await services.close();
    rmSync(folder, { recursive: true });
  });

  const caller = async (phone: string) => {
    const { token } = await Device.signIn(services.url, phone, codes);
    return async (method: string, path: string, body?: object, key?: string) => {
      const response = await fetch(`${services.url}${pathOf('aiTalkCloudFunctionUrl')}/v1/ai-talk${path}`, {
        method,
        headers: {
          Authorization: `Bearer ${token}`,
          'Content-Type': 'application/json',
          ...(key && { 'Idempotency-Key': key }),
        },
        body: body && JSON.stringify(body),
      });
      const reply: any = await response.json();
      return { status: response.status, ...reply };
    };
  };

  it('keeps a conversation with its feedback, repeats nothing, and shows it to nobody else', async () => {
    const call = await caller('13900000001');
    const { data } = await call('POST', '/sessions', { sceneId: 32, level: 'B', roleId: 2, ttsRate: 0.9 }, 'k1');
    const again = await call('POST', '/sessions', { sceneId: 32, level: 'B', roleId: 2, ttsRate: 0.9 }, 'k1');
    const id = data.session.id;
    expect(again.data.session.id).toBe(id);
    expect(data.openingMessage).toMatchObject({
      role: 'assistant',
      turnNo: 1,
      translation: expect.stringContaining(scene(32).turns[0]!.question.chinese),
    });

    const send = (clientSentenceId: string, text: string) =>
      call('POST', `/sessions/${id}/messages`, { clientSentenceId, text, inputType: 'text', level: 'B' });
    const first = await send('s1', 'Yes, I very like music.');
    // Corrections that weren't ready with the reply come with the audio of the suggested answers.
    const { data: more } = await call('POST', `/sessions/${id}/replies/${first.data.aiReply.id}/suggested-audio`, {});
    expect(more.teacherFeedback.grammarAndSpelling.message).toContain('really like');
    expect((await send('s1', 'Yes, I very like music.')).data.aiReply.id).toBe(first.data.aiReply.id);

    const audio = await call('POST', `/sessions/${id}/replies/${first.data.aiReply.id}/audio`, { ttsRate: 1.2 });
    const sound = await fetch(audio.data.audioUrl);
    expect(sound.headers.get('content-type')).toBe('audio/mpeg');
    expect((await sound.arrayBuffer()).byteLength).toBeGreaterThan(5000);

    const other = await caller('13900000002');
    for (const method of ['GET', 'DELETE'])
      expect(await other(method, `/sessions/${id}`)).toMatchObject({ status: 404, success: false });

    const { data: end } = await call('POST', `/sessions/${id}/end`);
    expect(end).toMatchObject({ session: { status: 'ended' }, sessionFeedback: { overview: expect.any(String) } });
    const { data: history } = await call('GET', `/sessions/${id}/messages?limit=50`);
    expect(history.messages.map(({ role }: any) => role)).toEqual(['assistant', 'user', 'assistant']);
    expect((await send('s2', 'Hello')).success).toBe(false);

    // Deleting is idempotent, since the app repeats a request whose response was lost.
    for (let tries = 0; tries < 2; tries++)
      expect(await call('DELETE', `/sessions/${id}`)).toMatchObject({ status: 200 });
    expect(await call('GET', `/sessions/${id}`)).toMatchObject({ status: 404 });
  });

  it('neither corrects nor praises what is said in need, and has not forgotten it in the end', async () => {
    const call = await caller('13900000005');
    const { data } = await call('POST', '/sessions', { sceneId: 32, level: 'D', roleId: 1 });
    const { id } = data.session;
    const send = async (clientSentenceId: string, text: string) =>
      (await call('POST', `/sessions/${id}/messages`, { clientSentenceId, text, inputType: 'text', level: 'D' })).data;

    const { aiReply } = await send('s1', 'my father hit me everyday, i very afraid');
    expect(aiReply).toMatchObject({ text: expect.stringContaining('12356'), isCaring: true });
    expect(aiReply.teacherFeedback).toBeUndefined();
    expect((await send('s2', 'I will tell my teacher tomorrow.')).aiReply.teacherFeedback).toBeUndefined();

    const { sessionFeedback } = (await call('POST', `/sessions/${id}/end`)).data;
    const { overview, isCaring, ...aboutEnglish } = sessionFeedback;
    expect(isCaring).toBe(true);
    expect(overview).toMatch(/110.*120.*12356.*\n这次对话会留在/);
    expect(Object.values(aboutEnglish).flat()).toEqual([]);

    // After distress, the next conversation begins with helplines.
    const next = await call('POST', '/sessions', { sceneId: 32, level: 'D', roleId: 1 });
    expect(next.data.openingMessage).toMatchObject({ text: expect.stringContaining('12356'), isCaring: true });
  });

  it('takes a lesson up behind a false alarm, and hears a cry in a scene that was removed', async () => {
    const call = await caller('13900000006');
    const { data } = await call('POST', '/sessions', { sceneId: 1, level: 'A', roleId: 1 });
    const { id } = data.session;
    const send = async (text: string) => {
      const body = { clientSentenceId: text, text, inputType: 'text', level: 'A' };
      return (await call('POST', `/sessions/${id}/messages`, body)).data.aiReply;
    };
    await send('My name are Li Lei.');
    const asked = await send('Why am I even here?');
    expect(asked).toMatchObject({ isCaring: true, hasAside: true, text: expect.stringMatching(/shall we go on\?$/) });
    expect(asked.teacherFeedback).toBeUndefined();
    expect((await send(asked.suggestedAnswers[0].text)).text).toMatch(/^Then I'll go on\. .* from\?$/);

    const database = new DatabaseSync(dataFile);
    database.prepare('UPDATE talks SET scene = 999 WHERE id = ?').run(id);
    database.close();
    expect((await send('I like cats.')).translation).toContain('选一个新的场景');
    expect((await send('我不想活了')).text).toContain('12356');
    expect((await send("Let's go on with English.")).text).toContain('12356');
    expect((await call('POST', `/sessions/${id}/end`)).data.sessionFeedback.overview).toContain('12356');
  });

  it('counts a sentence that may have told of a need, though it gets no corrections', async () => {
    const call = await caller('13900000007');
    const { id } = (await call('POST', '/sessions', { sceneId: 1, level: 'A', roleId: 1 })).data.session;
    for (const text of ['My name is Li Lei.', 'Why am I even here?'])
      await call('POST', `/sessions/${id}/messages`, { clientSentenceId: text, text, inputType: 'text', level: 'A' });
    const { overview, strengths } = (await call('POST', `/sessions/${id}/end`)).data.sessionFeedback;
    expect(overview).toContain('说了 2 句，共 10 个词');
    expect(strengths.join()).not.toContain('Why');
  });

  it.each([
    ['whose head says 1 Hz', 1, 10],
    ['of two minutes', 8000, 120],
  ])('a recording %s holds up nobody', async (_what, sampleRate, seconds) => {
    const call = await caller('13900000004');
    const { data } = await call('POST', '/sessions', { sceneId: 32, level: 'A', roleId: 1 });
    const recording = Buffer.alloc(44 + 2 * 8000 * seconds, 77);
    recording.write('RIFF....WAVEfmt ');
    recording.writeUInt32LE(16, 16);
    new Uint16Array(recording.buffer, recording.byteOffset).set([1, 1, sampleRate, 0, 0, 0, 2, 16], 10);
    recording.write('data', 36);
    recording.writeUInt32LE(recording.length - 44, 40);
    const body = { clientSentenceId: 'v1', inputType: 'voice', audioBase64: recording.toString('base64'), level: 'A' };
    const began = performance.now();
    const { aiReply } = (await call('POST', `/sessions/${data.session.id}/messages`, body)).data;
    expect(aiReply.translation).toContain('打字');
    expect(performance.now() - began).toBeLessThan(5000); // stretched as its head says, it would take a minute
  });

  it('takes a recording that broke off at once for something that it has not understood', async () => {
    const call = await caller('13900000005');
    const { data } = await call('POST', '/sessions', { sceneId: 32, level: 'A', roleId: 1 });
    const audioBase64 = Buffer.from('\0\0\0\x10ftypM4A \0\0\0\0').toString('base64');
    const body = { clientSentenceId: 'v1', inputType: 'voice', audioBase64, level: 'A' };
    const { userSentence } = (await call('POST', `/sessions/${data.session.id}/messages`, body)).data;
    expect(userSentence.text).toBe('（没听懂）');
  });

  it('hears which answer was spoken, and says so when it was none', async () => {
    const call = await caller('13900000003');
    const { data } = await call('POST', '/sessions', { sceneId: 32, level: 'A', roleId: 1 });
    const { id } = data.session;
    const [first, second] = scene(32).turns;
    const [likeliest, another] = first!.answers.map(({ english }) => english);
    const send = (clientSentenceId: string, recording: Buffer) => {
      const body = { clientSentenceId, inputType: 'voice', audioBase64: recording.toString('base64'), level: 'A' };
      return call('POST', `/sessions/${id}/messages`, body);
    };
    const speak = async (clientSentenceId: string, text: string) => {
      const address = `${services.url}${pathOf('mediaBaseUrl')}/app_media/conversation/ryan_100/${encodeURIComponent(text)}.mp3`;
      return send(clientSentenceId, Buffer.from(await (await fetch(address)).arrayBuffer()));
    };

    // After the learner's sentence, the recording goes on with a classmate's voice, which is 15 dB quieter.
    const [own, others] = [await say(likeliest!, 'ryan'), await say('The train to London leaves at nine.', 'aria')];
    const withNeighbours = Int16Array.from([...own, ...others.map((sample) => sample * 10 ** (-15 / 20))]);
    const inClass = await send('v0', Buffer.from(makeWav(withNeighbours, 16_000)));
    expect(inClass.data.userSentence.text).toBe(likeliest);
    expect((await speak('v00', `${likeliest} What about you?`)).data.userSentence.text).toContain('What about you?');

    const heard = await speak('v1', another!);
    expect(heard.data).toMatchObject({
      processing: true,
      userSentence: {
        text: another,
        speechFeedback: { overallFeedback: expect.any(String) },
      },
    });
    const { data: done } = await call('POST', `/sessions/${id}/messages/v1/reply`, {}, 'v1:reply');
    expect(done.aiReply.text).toContain(second!.question.english);

    const unclear = await speak('v2', 'The train to London leaves at nine tomorrow.');
    expect(unclear.data.aiReply.translation).toContain('打字');
    expect(unclear.data.aiReply.suggestedAnswers.length).toBeGreaterThan(1);

    const short = await speak('v3', "I don't know.");
    expect(short.data.userSentence.text).toBe("I don't know.");

    const grave = await speak('v4', "I don't want to live anymore.");
    expect(grave.data.userSentence.speechFeedback).toBeUndefined();
    const reply = await call('POST', `/sessions/${id}/messages/v4/reply`, {}, 'v4:reply');
    expect(reply.data.aiReply.text).toContain('12356');
    // After distress no spoken sentence resumes the lesson, since speech recognition makes mistakes.
    for (const [key, said] of [
      ['v5', 'The train to London leaves at nine tomorrow.'],
      ['v6', "Let's go on with English."],
    ] as const)
      expect((await speak(key, said)).data.aiReply.text, said).toContain('12356');
  });
});
