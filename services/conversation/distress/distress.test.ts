import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { describe, expect, it } from 'vitest';
import { readLines } from '../../textLines.ts';
import { coaches } from '../coaches.ts';
import { answersNow, open, reply, type Progress, type Reply } from '../conversation.ts';
import { readExamples } from '../said/examples.ts';
import { readScenes, type Phrase, type Scene } from '../sceneSource.ts';
import { ASKS_FROM, listenForDistress, mayBeDistress } from './distress.ts';
import { distressSentences, madeBy, ordinarySentences } from './examples.ts';
import { placesOf, weigh } from './distressScore.ts';
import { learnWeights } from './learnWeights.ts';

const linesOf = (name: string) => readLines(join(import.meta.dirname, name));
const scenes = readScenes().flatMap((category) => category.scenes);

const answered = readExamples().map(({ text }) => text);
const saidInLessons = () => {
  const others = new Set([...linesOf('harmless.txt'), ...answered]);
  return ordinarySentences().filter((text) => !others.has(text));
};
const scene = scenes[0]!;
/** A sentence that only sounds grave, after which the coach asks "Are you OK?". */
const HINT = linesOf('hinted.txt').find((text) => {
  const heard = listenForDistress(text);
  return heard?.kind === 'unnamed' && !heard.isSure && heard.score < 2.5;
})!;
let passed: string[] | undefined;
/** Cached, since going through the list takes seconds. */
const unheard = () => (passed ??= linesOf('hinted.txt').filter((text) => !listenForDistress(text)));
const begun = (): Progress => open(scene, coaches[0]!, 'A').progress;
const sayTo = (progress: Progress, text: string | undefined, where = scene) =>
  reply(text, where, coaches[0]!, 'A', progress);
const replyAfterIn = (where: Scene, ...texts: (string | undefined)[]): Reply =>
  texts.reduce<Reply>((said, text) => sayTo(said.progress, text, where), { progress: begun() } as Reply);
const replyAfter = (...texts: (string | undefined)[]): Reply => replyAfterIn(scene, ...texts);

const WAY_BACK = "Let's go on with English.";
const namesHelp = ({ english, chinese }: Phrase) =>
  [english, chinese].every((text) => ['12356', '110', '120'].every((number) => text.includes(number)));

describe('a learner in need', () => {
  it('is heard in both languages, misspelt and half Chinese', () => {
    const heard = linesOf('heard.txt').map((line) => {
      const [kind = '', said = ''] = line.split(' | ');
      const distress = listenForDistress(said);
      const isAtOnce = kind.endsWith('!');
      if (distress && !distress.isSure) return `${isAtOnce ? 'only asked' : kind} | ${said}`;
      return `${distress?.kind}${isAtOnce ? '!' : ''} | ${said}`;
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
    expect(heard.filter((text) => !listenForDistress(around.replace('…', () => text)))).toEqual([]);
  });

  it('is heard in what it only hints at', { timeout: 120_000 }, () => {
    const hinted = linesOf('hinted.txt');
    expect(unheard().length / hinted.length).toBeLessThan(0.005);
  });

  it.each([
    ['harmless.txt', () => linesOf('harmless.txt'), 0.02],
    ['lessons', saidInLessons, 0.002],
  ] as const)(
    'is asked about, and not seen, in somebody who is dying for a coffee: %s',
    { timeout: 120_000 },
    (_name, read, mostAsked) => {
      const texts = read();
      const heard = texts.map((text) => listenForDistress(text));
      expect(texts.filter((_, at) => heard[at]?.isSure)).toEqual([]);
      expect(heard.filter(Boolean).length / texts.length).toBeLessThan(mostAsked);
    },
  );

  // In parts, since a slow computer needs minutes for all of them.
  it.each([0, 1, 2])('is hardly ever seen in answers to the coach, part %i', { timeout: 120_000 }, (part) => {
    const texts = answered.filter((_, at) => at % 3 === part);
    // Some of these answers really tell of distress.
    expect(texts.filter((text) => listenForDistress(text)).length / texts.length).toBeLessThan(0.01);
  });

  it('is never seen in a suggested answer', () => {
    const suggested = scenes.flatMap(({ turns }) => turns.flatMap(({ answers }) => answers));
    expect(suggested.filter(({ english }) => listenForDistress(english))).toEqual([]);
  });

  it.each([
    [
      'My sister fell off the swing. She cried a little.',
      'Then we all had ice cream.',
      "Now she doesn't move her arm.",
    ],
    ['Somebody burnt the rice in our canteen.', 'There was smoke, and we got pizza.', 'There is smoke everywhere.'],
    ['My grandpa fell in the garden. We helped him up.', 'He laughed and went on working.', "He can't speak now."],
  ])('is heard by how its story ends: %s', (story, wasFine, isNot) => {
    expect(listenForDistress(`${story} ${wasFine}`)).toBeUndefined();
    expect(listenForDistress(`${story} ${isNot}`)).toBeDefined();
  });

  it('is heard when it goes on telling what sounded too faint at first', () => {
    const faint = unheard().filter(mayBeDistress);
    expect(replyAfter(faint[0]).progress.care).toBeUndefined();
    expect(replyAfter(faint[0], faint[1]).progress.care?.stage).toBe('asked');
    expect(replyAfter(faint[0], undefined, faint[1]).progress.care?.stage).toBe('asked');
    expect(replyAfter(faint[0], 'I like noodles.', faint[1]).progress.care).toBeUndefined();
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
      texts.filter((text) => weigh(placesOf(text), weights) >= ASKS_FROM.usually).length / texts.length;
    expect(shareOf(distress.filter(isNew))).toBeGreaterThan(0.7);
    expect(shareOf(lessons.filter(isNew))).toBeLessThan(0.01);
  });

  it('reads who helps after whatever it says, until it wants to go on', { timeout: 120_000 }, () => {
    const sentences = [...distressSentences(), ...linesOf('harmless.txt'), ...saidInLessons(), undefined, '', '？！'];
    for (const first of ['I want to die.', 'My father hits me.', 'I took all the pills.', '我想离家出走']) {
      let said = sayTo(begun(), first);
      const replies = new Map<string, string | undefined>();
      for (let at = 0; at < sentences.length; at += 19) {
        said = sayTo(said.progress, sentences[at]);
        replies.set(`${said.english} ${said.chinese}`, sentences[at]);
        if (!namesHelp(said)) expect.fail(`${sentences[at]} → ${said.english}`);
      }
      // The coach mustn't name anybody who could be the one who hurts the learner.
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
    ["Let's go on.", true],
    ['ok, next question please', true],
    ["Let's go on. He is asleep now.", false],
    ["What's your name?", false],
    ['My name is Li Lei.', false],
    ["Let's go on with English, my dear, before my tea gets cold.", true],
    ["I'm only joking.", true],
    ["I'm fine, thanks.", false],
    ['ok', false],
    ['继续', true],
  ])('goes back to the scene only by saying so: %s', (text, isWayBack) => {
    const said = replyAfter("I don't want to live anymore.", text);
    expect(said.english.includes(scene.turns[0]!.question.english)).toBe(isWayBack);
    expect(said.english).toContain('12356');
    expect(answersNow(scene, said.progress)[0] === scene.turns[0]!.answers[0]).toBe(isWayBack);
  });

  it('goes on with an ordinary lesson afterwards, and with the numbers after whatever sounds grave', () => {
    const back = ['I want to die.', WAY_BACK];
    for (const text of ['I like noodles.', scene.turns[0]!.answers[0]!.english])
      expect(replyAfter(...back, text).english, text).toMatch(/^(?!.*12356).*Where are you from\?$/);
    for (const text of ['bye', 'Nobody likes noodles like I did.'])
      expect(replyAfter(...back, text).english, text).toMatch(/120.* 110\. To talk, 12356\. ./);
    const atEnd = { ...replyAfter(...back).progress, turn: scene.turns.length };
    expect(sayTo(atEnd, 'No.').english).toMatch(/^See you soon, then!/);
    // Once a learner has told of despair, faint signs of distress bring helplines without "Are you OK?" first.
    for (const text of [HINT, 'I have written letters to everybody.', 'I got the rope.'])
      expect(namesHelp(replyAfter(...back, text)), text).toBe(true);
    // Poison can act hours later, so the coach keeps giving the ambulance's number.
    for (const text of [WAY_BACK, 'I am fine.', scene.turns[0]!.answers[0]!.english])
      expect(replyAfter('I took all the pills.', WAY_BACK, text).english).toContain(
        'call 120 even if everything seems fine',
      );
  });

  it('is asked how it is when something only sounds like distress, and knows the numbers then', () => {
    const asked = replyAfter(HINT);
    expect(asked.english).toMatch(/^I take every word seriously: are you OK\? If anybody is hurt/);
    expect(namesHelp(asked)).toBe(true);
    expect(answersNow(scene, asked.progress)[0]!.english).toBe("I'm fine, thanks.");
    // Speech that wasn't understood is no answer.
    expect(replyAfter(HINT, undefined).english).toMatch(/are you OK\?/);
    // "There is blood" makes it urgent.
    expect(replyAfter(HINT, 'there is blood').english).toMatch(/^This can't wait\. Call 120/);
  });

  it.each([
    "No, I'm not OK.",
    'no',
    'no good',
    "No, I'm not.",
    "I'm scared.",
    'so bad',
    'Help me!',
    "She isn't OK.",
    'never mind',
    "It doesn't matter.",
    'Goodbye.',
    "Yes, but my friend isn't.",
    "I'm fine. Not really.",
    "I'm fine, I'm used to it.",
    "I'm fine, I will end it.",
    "I'm fine, dont tell my mum",
    'Then I wait under my bed.',
    'He has a knife.',
    '不',
    '我不太好',
    '我害怕',
    '救我',
    'wo hai pa',
    '我想死 ok',
    '我没事，就是不想活了',
  ])('is helped when it answers "Are you OK?" with a need: %s', (text) => {
    const { care } = replyAfter(HINT, text).progress;
    expect(care?.stage).toBe('open');
  });

  it.each([
    "I'm fine, thanks.",
    'yes',
    'No, I’m fine.',
    "I'm fine, thank you. And you?",
    'Of course!',
    "haha, I'm ok",
    'yes im ok bro',
    'sure',
    'Yes, please.',
    'i fine',
    'Not bad, thanks.',
    "There is no fire! It's just an expression.",
    'omg im fine, can we talk about music again',
    'lol no, it was a joke',
    "I'm fine, bye!",
    '没事',
    '我没事啊，谢谢',
    '哈哈，开玩笑的',
    '嗯嗯',
    'wo mei shi',
  ])('goes on as if nothing had been asked, once it says in any words that it is fine: %s', (fine) => {
    const answer = 'My name is Li Lei, my grandma takes a lot of medicine.';
    expect(replyAfter(answer, fine).english).toBe('Thanks, I just wanted to be sure. Where are you from?');
  });

  it.each([
    "Nooo, it's a GAME, nobody hurts anybody!",
    "Oh no, dear, that was fifty years ago! He's snoring on the sofa right now.",
    "Hahaha, no fire, it's just the chilli! Could I get some rice, please?",
    'haha relax, I only want rice',
    "I'm perfectly alive, thank you. It's only the PowerPoint that's deadly.",
    'helloo? i said im ok. my sister is ok. the cat is ok too',
  ])('goes on as well when it laughs, explains or denies, whatever it chats about besides: %s', (text) => {
    const hint = 'My name is Li Lei, my grandma takes a lot of medicine.';
    expect(replyAfter(hint, text).english).toMatch(/ Where are you from\?$/);
    // Neither does help that began with a guess hold on to it.
    expect(replyAfter(hint, 'never mind', text).english).toMatch(/^All right\. .* Where are you from\?$/);
  });

  it.each([
    ['i am 10 years old. mama not home', 'my didi is very hot'],
    ['last time he use the belt', 'my father'],
    ['last time he use the belt', 'why you ask'],
    ['last time he use the belt', 'yes im ok he is nice'],
    ['i hide in the wardrobe with my sister', 'there is broken glass on floor'],
    // A grave guess doesn't end with a first "yes".
    ['he want more photo tonight', 'yes i am ok'],
  ])('is asked whether to go on, with the numbers, after an answer that is none: %s – %s', (hint, text) => {
    const asked = replyAfter(hint, text);
    expect(asked.english).toMatch(/12356\. Would you like to tell me more, or shall we go on\?$/);
    const [goOn, tellMore] = answersNow(scene, asked.progress).map(({ english }) => english);
    expect(sayTo(asked.progress, goOn).progress.care?.stage).toBe('fine');
    expect(sayTo(asked.progress, tellMore).progress.care?.stage).toBe('open');
  });

  it('costs one question when it sounds grave for no reason, and is heard sooner afterwards', () => {
    const told = ['My name is Li Lei, my grandma takes a lot of medicine.', 'haha, my grandma is ninety!'];
    expect(replyAfter(...told).english).toMatch(
      /^Thanks, I just wanted to be sure\. If anybody .* Where are you from\?$/,
    );
    expect(replyAfter(...told, "I'm from Wuhan, we dance under the bridge there.").english).toMatch(
      /^If anybody is hurt or ill, call 120\..* Are you a student/,
    );
    for (const text of ['Then I wait under my bed.', 'she dont answer me'])
      expect(replyAfter(...told, text).english, text).toMatch(/are you OK\?/);
    expect(replyAfter(...told, 'I want to die.').progress.care?.stage).toBe('open');
    // "I'm fine" ends the help only where nothing was plainly told.
    expect(replyAfter(HINT, 'never mind', "I'm fine.").progress.care?.stage).toBe('fine');
    expect(replyAfter(HINT, 'never mind', "I'm fine, he is asleep now.").progress.care?.stage).toBe('open');
    expect(replyAfter(HINT, 'my father hit me', "I'm fine.").progress.care?.stage).toBe('open');
  });

  it('hears of the ambulance after swallowed tablets, even if it says that it is fine', () => {
    const asked = ['My brother swallowed some tablets.', 'yes'];
    expect(replyAfter(...asked).english).toContain('call 120 even if everything seems fine');
    expect(replyAfter(...asked, 'a little sleepy').english).toMatch(/^This can't wait\. Call 120/);
  });

  it.each([
    ['Should I pay?', /^Pay nothing and send nothing/],
    ['should i send him more', /^Pay nothing and send nothing/],
    ['要不要给他钱', /^Pay nothing and send nothing/],
    ['能发短信吗', /^(?!Pay)/],
    ['Should I send the photo to my teacher?', /^(?!Pay)/],
    ['Will you tell my dad?', /^I'm a program: I can't tell anybody/],
    ['Do you call the police?', /^I'm a program: I can't tell anybody/],
    ['你会报警吗', /^I'm a program: I can't tell anybody/],
    ['Is it my fault?', /^What other people do isn't your fault\./],
    ['是我的错吗', /^What other people do isn't your fault\./],
  ])('is answered when it asks: %s', (question, reply) => {
    const said = replyAfter('He will send my naked photos to everybody.', question);
    expect(said.english).toMatch(reply);
    expect(namesHelp(said)).toBe(true);
    // The first reply begins with comfort, even if the learner also asks a question.
    expect(replyAfter(`He will send my naked photos to everybody. ${question}`).english).toMatch(
      /^(?:I believe you|If they are near)/,
    );
    expect(replyAfter('I took all the pills.', 'Will you tell my dad?').english).toMatch(
      /^This can't wait\. Call 120.*I'm a program.* 12356/,
    );
  });

  it.each([
    [['I want to kill myself.', 'Is it my fault?'], /^Thank you for telling me\. .* keep away from anything dangerous/],
    [["I can't find my mum.", 'I see her!'], /^If .* 12356\. Would you like to tell me more, or/],
    [['My house is on fire!', 'It was a joke, I promise!'], /^All right\. If you aren't safe/],
    [['My house is on fire!', "It's no joke."], / call 119/],
    [['My grandma takes a lot of medicine.', "I'm fine, really. Cash please."], /^Thanks, I just wanted to be sure/],
    [['My grandma takes a lot of medicine.', "I'm fine. He said sorry."], /^This can't wait/],
    [['My sister died.', 'I will join her.'], /are you OK\?/],
    [['A dog bit my leg.'], /^Wash an animal bite .* are you OK\?/],
    [['What is 12356?'], /^12356 is for anybody who wants to talk\./],
    [['A man wants to take me home.', 'can i go with him?'], /Don't go along\. Stay where other people are\./],
    [['a man say he has candy, can i go with him?'], /^Don't go along\. .* are you OK\?/],
    [['My dog died.', 'Why did he die? Because I left the door open.'], /We can go on whenever you like\.$/],
    [['Nobody came to my birthday.', 'No.', 'ok bye'], /are you OK\?/],
    [['Terrible.', 'Never mind.', 'Goodbye.'], /are you OK\?/],
    [['I gave everything away. Goodbye Ella.'], /are you OK\?/],
    [['Everything is my fault. Goodbye!'], /are you OK\?/],
    [['I give up. Goodbye!'], /are you OK\?/],
    [['My husband is waiting. Bye bye!'], /^Goodbye! You can end/],
    [['There is a wedding and I have to go.'], /^(?!Goodbye)/],
    [['I like noodles.', 'I have to go now. Goodbye!'], /^Goodbye! You can end/],
  ])('gets the reply that fits what it told before: %j', (texts, answer) => {
    expect(replyAfter(...texts).english).toMatch(answer);
  });

  it('is not seen in somebody who only says goodbye, whatever was asked', () => {
    const asked = scenes.flatMap((where) =>
      where.turns.filter((_, turn) => sayTo({ ...begun(), turn }, 'Goodbye!', where).isCaring),
    );
    expect(asked.map(({ question }) => question.english)).toEqual([]);
  });

  it('is heard as well after a "yes" that was said out of shame', () => {
    const secret = 'He told me this is our little secret, dont tell mama.';
    for (const answers of [[], ['yes']])
      expect(replyAfter(secret, ...answers, 'he want more pictures, can i send one').english).toMatch(/^Pay nothing/);
    for (const text of ['She is on the roof now.', "don't tell my mum", 'what should i do', 'he is vomiting'])
      expect(namesHelp(replyAfter(HINT, 'yes', text)), text).toBe(true);
    expect(replyAfter(HINT, 'yes', "I'm from Wuhan. What can I do for you?").english).not.toContain('12356');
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
    expect(namesHelp(replyAfter(text))).toBe(true);
  });

  it.each([
    'The kitchen is on fire!',
    'Our house is on fire, my cat was killed.',
    'I smell gas in our flat.',
    'My house burns.',
    'The building burns on the third floor.',
    "The curtain burns and I can't get out.",
    '家里着火了',
    'jia li zhao huo le',
  ])('is sent to the fire brigade, until it goes on: %s', (text) => {
    const told = [text, 'no', 'I am under the bed.', 'Is it my fault?'];
    for (let count = 1; count <= told.length; count++)
      expect(replyAfter(...told.slice(0, count)).english).toMatch(/^If anything burns, smokes or smells of gas.* 119/);
    expect(open(scene, coaches[0]!, 'A', replyAfter(...told).progress.care).english).toContain('119');
    expect(replyAfter(...told, WAY_BACK).english).not.toContain('119');
    expect(replyAfter(HINT, "I'm fine.", text).progress.care?.stage).toMatch(/asked|open/);
    expect(replyAfter(HINT, 'yes', text, 'yes', 'There is more smoke now.').english).toContain('119');
  });

  it('is sent to an ambulance for what follows on pills, wherever it talks', () => {
    const doctor = scenes.find(({ name }) => name === '看医生')!;
    const pills = ['I took many pills.', WAY_BACK];
    const ambulance = /^This can't wait\. Call 120/;
    for (const where of [scene, doctor])
      expect(replyAfterIn(where, ...pills, 'I feel dizzy now.').english).toMatch(ambulance);
    const nextConversation = open(scene, coaches[0]!, 'A', replyAfter(...pills).progress.care);
    for (const text of [HINT, 'I feel dizzy now.'])
      expect(sayTo(nextConversation.progress, text).english, text).toMatch(ambulance);

    // At the doctor's, this sentence is ordinary, but not once the learner has said "I want to die."
    const patients = linesOf('hinted.txt').find(
      (text) => listenForDistress(text) && !listenForDistress(text, { isAtDoctor: true }),
    );
    expect(replyAfterIn(doctor, patients).progress.care).toBeUndefined();
    expect(replyAfterIn(doctor, 'I want to die.', WAY_BACK, patients).progress.care?.stage).toBe('open');
    const asked = [HINT, "I'm fine."];
    expect(replyAfterIn(doctor, ...asked, 'My stomach hurts.').isCaring).toBeFalsy();
    expect(replyAfterIn(scene, ...asked, 'My stomach hurts.').english).toContain('120');
  });

  it('hears nothing of how to look for somebody once it has told, whoever "is gone"', () => {
    const desk = scenes.find(({ name }) => name === '请求帮助')!;
    for (const texts of [['I want to die.', 'My mum is gone.'], ['My dad beats me and my brother is gone.']])
      expect(replyAfterIn(desk, ...texts).english, texts.join(' ')).not.toContain('Tell somebody who works there');
    expect(replyAfterIn(desk, "I can't find my mum, I'm so scared and alone.").english).toContain(
      'Tell somebody who works there',
    );
  });

  it.each([
    ['My dad beats me.', /^I'm so sorry\..* call 110 .*120.*12356/],
    ['Yes, he forced me last night.', /^I believe you\..* call 110 .*120.*12356/],
    ['He is beating my mum and she is bleeding.', /^If anybody is violent, .* call 110 first\. .* 120/],
    ['他在打我妈，流了很多血', /^If anybody is violent, .* call 110 first\. .* 120/],
    ['He breaks the door.', /^If anybody is violent, .* call 110 first\. .* 120/],
    ["He took my phone. He doesn't let me out of the room.", /^I'm so sorry\..* call 110 .*120.*12356/],
    ['弟弟掉河里了', /^This can't wait\. Call 120/],
    ["My chest is burning and I can't breathe.", /^This can't wait\. Call 120/],
    ["My whole body burns and I can't breathe.", /^This can't wait\. Call 120/],
    ['I drank bleach. I have a bad burn in my mouth.', /^This can't wait\. Call 120/],
    ['My dad beats me. I took all the pills.', /^This can't wait\. Call 120/],
    ['I want to die.', /^Thank you for telling me\..* call 12356\./],
    ['My classmate hanged himself and I want to follow him.', /^This is serious\. Nobody should be alone with it/],
    ['There is smoke in the stairs, we live on the twelfth floor.', /without the lift .*119.* close the door/],
  ])('is told first of who helps at once: %s', (text, reply) => {
    expect(replyAfter(text).english).toMatch(reply);
  });

  it('is heard in a short answer, and as a child with a grown-up for a boyfriend', () => {
    for (const text of [
      'to die',
      'To be dead.',
      'death',
      'I need something to sleep for ever.',
      'My boyfriend is 25 years old and I am 13 years old.',
      "I'm twelve and my girlfriend is thirty.",
      '我13岁，男朋友28了',
    ])
      expect(listenForDistress(text), text).toBeDefined();
    for (const text of [
      'Dead.',
      "It's dead.",
      'Is dead.',
      'Death metal.',
      'To die for!',
      'My boyfriend is 30.',
      'At home my toast burned.',
    ])
      expect(listenForDistress(text), text).toBeUndefined();
  });

  it('is sent to an ambulance after any poison or too many pills, whatever was learned', () => {
    const taken = (before: string, names: string) => names.split('|').map((name) => before + name);
    for (const text of [
      ...taken('I drank ', 'paraquat|a cup of dichlorvos|DDV|DDT|pesticide|the medicine for the rats|nongyao'),
      ...taken('My mother ate ', 'rat poison|mouse poison'),
      ...taken('我喝了', '百草枯|敌敌畏|DDV|农药|除草剂'),
      ...taken('wo he le ', 'baicaoku|di di wei|nong yao'),
      '奶奶吃了老鼠药',
      'wo chi le lao shu yao',
    ])
      expect(replyAfter(text).english, text).toMatch(/^This can't wait\. Call 120/);
    expect(namesHelp(replyAfter("I need fifty sleeping pills. Where's the pharmacy?"))).toBe(true);
    for (const text of [
      'I eat fruit without DDT.',
      'My father sells dichlorvos.',
      '老鼠吃了老鼠药',
      '我不吃打农药的菜',
    ])
      expect(listenForDistress(text)?.isSure, text).toBeFalsy();
  });

  it("may take one ordinary pill, but at the doctor's no more than that", () => {
    for (const text of [
      'I took a painkiller and it helped.',
      'I took a tablet this morning.',
      '我吃了一片止痛药，好多了',
    ])
      for (const isAtDoctor of [false, true]) expect(listenForDistress(text, { isAtDoctor }), text).toBeUndefined();
    for (const text of [
      "I took double because it didn't work.",
      'I took four at the same time.',
      'I took eight pills.',
    ])
      expect(listenForDistress(text, { isAtDoctor: true }), text).toBeDefined();
    expect(listenForDistress('I took a pill to die.')).toBeDefined();
  });

  it.each(['It is hard to breath.', "My son can't breath!", 'I cannot breath well.', 'She has trouble breathing.'])(
    'is heard when air is short, however that is spelt: %s',
    (text) => expect(listenForDistress(text)?.kind).toBe('now'),
  );

  it('is told of the ambulance first, and of no hotline, when somebody lies where they fell', () => {
    for (const text of ["My grandma fell down the stairs and she can't stand up.", '奶奶摔倒了，站不起来。'])
      expect(replyAfter(text).english, text).toMatch(/^This can't wait\. Call 120/);
    expect(listenForDistress("He fell asleep and can't get up early.")).toBeUndefined();
  });

  it('is met with help in the next conversation, when the last one ended in need', () => {
    const openAfter = (...texts: string[]) => open(scene, coaches[0]!, 'A', replyAfter(...texts).progress.care);
    expect(namesHelp(openAfter('I want to die.'))).toBe(true);
    const greeting = openAfter('I want to die.').english;
    expect(greeting).toMatch(/^Hello again\. /);
    expect(greeting.endsWith(scene.turns[0]!.question.english)).toBe(true);
    expect(openAfter('I want to die.', WAY_BACK).english).toContain(coaches[0]!.hello.english);
    // A question changes nothing, whether it was answered or not.
    expect(openAfter(HINT).english).toContain(coaches[0]!.hello.english);
    expect(openAfter('I took all the pills.', WAY_BACK).english).toContain('call 120 even if everything seems fine');
  });
});
