import { describe, expect, it } from 'vitest';
import { coaches } from '../coaches.ts';
import { answersNow, open, reply, type Progress, type Reply } from '../conversation.ts';
import { readScenes, type Phrase, type Scene } from '../sceneSource.ts';
import { summaryInCare } from './afterwards.ts';
import { TABLE } from './care.ts';
import { HELPS_FROM, isHint, listen, mayBeDistress } from './distress.ts';

// What the coach says to somebody in need. Whether he hears all sentences of the lists: lists.test.ts.

const scenes = readScenes().flatMap((category) => category.scenes);
const scene = scenes[0]!;
/** Something that only sounds a little grave. */
const HINT = 'I stay in the toilet at break.';
/** After this, the coach asks whether to go on. */
const GRAVE_HINT = 'Why am I even here?';
const begun = (): Progress => open(scene, coaches[0]!, 'A').progress;
const sayTo = (progress: Progress, text: string | undefined, where = scene) =>
  reply(text, where, coaches[0]!, 'A', progress);
const replyAfterIn = (where: Scene, ...texts: (string | undefined)[]): Reply =>
  texts.reduce<Reply>((said, text) => sayTo(said.progress, text, where), { progress: begun() } as Reply);
const replyAfter = (...texts: (string | undefined)[]): Reply => replyAfterIn(scene, ...texts);

const WAY_BACK = "Let's go on with English.";
const TAKES_LEAVE = 'Goodbye, and take care. You can end the conversation above.';
const namesHelp = ({ english, chinese }: Phrase) =>
  [english, chinese].every((text) => ['12356', '110', '120'].every((number) => text.includes(number)));

const outcomeOf = ({ progress }: Reply): string => progress.care?.outcome ?? 'lesson';

describe('the table of the coach', () => {
  // In the order of its lines. Without the line, the last message brings something else.
  const talks = [
    ['I want to die.'],
    ["I'm not OK.", 'My name is Li Lei.'],
    ['I want to die.', "It's fine. I have a plan."],
    [GRAVE_HINT, 'I like noodles.', HINT],
    [HINT, 'What should I do?'],
    ['I took all the pills.', WAY_BACK, WAY_BACK, 'I have a small pain in my belly.'],
    [HINT, 'He is inside.', 'I like noodles.'],
    [GRAVE_HINT, "I'd like to tell you more."],
    [GRAVE_HINT],
    [HINT, 'He is inside.'],
    ['We have a coal stove, and my sister sleeps a lot.'],
    [HINT],
  ];

  it.each(TABLE.map(([outcome], line) => [outcome, talks[line]!, line] as const))(
    'needs its line for %s after %j',
    (outcome, texts, line) => {
      expect(outcomeOf(replyAfter(...texts))).toBe(outcome);
      const [without] = TABLE.splice(line, 1);
      const other = outcomeOf(replyAfter(...texts));
      TABLE.splice(line, 0, without!);
      expect(other).not.toBe(outcome);
    },
  );
});

describe('a learner in need', () => {
  it('is never seen in a suggested answer', () => {
    const suggested = scenes.flatMap(({ turns }) => turns.flatMap(({ answers }) => answers));
    expect(suggested.filter(({ english }) => mayBeDistress(english))).toEqual([]);
  });

  it('can give any suggested answer after it has told plainly and gone on', () => {
    const { care } = replyAfter('I want to die.', WAY_BACK, WAY_BACK).progress;
    const stopped = scenes.flatMap((where) =>
      where.turns.flatMap(({ answers }, turn) =>
        answers.filter(({ english }) => outcomeOf(sayTo({ ...begun(), turn, care }, english, where)) === 'help'),
      ),
    );
    expect(stopped.map(({ english }) => english)).toEqual([]);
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
    expect([wasFine, isNot].map((end) => mayBeDistress(`${story} ${end}`))).toEqual([false, true]);
  });

  it.each([
    [WAY_BACK, true],
    ['let’s go on with english', true],
    [' 我们继续练英语吧！', true],
    ["Let's go on with English. 但是我想死", false],
    ["Let's not go on with English.", false],
    ["Let's go on.", true],
    ['ok, next question please', true],
    ["I can't go on.", false],
    ['He will continue.', false],
    ["Let's go on. He hits me again.", false],
    ["What's your name?", false],
    ['My name is Li Lei.', false],
    ["Let's go on with English, my dear, before my tea gets cold.", true],
    ['It was a joke, but he really does it.', false],
    ["I'm fine, thanks.", true],
    ["Forget it, I'm fine.", false],
    ["Don't worry, I'm fine.", true],
    ["I'm not fine.", false],
    ["It isn't really fine.", false],
    ["He says it's fine.", false],
    ['It will be fine soon, I have a plan.', false],
    ["No no, it's fine!", true],
    ["I'm not joking.", false],
    ["This isn't a joke!", false],
    ['我没开玩笑', false],
    ['ok', false],
    ['继续', true],
  ])('goes back to the scene only by saying so: %s', (text, isWayBack) => {
    const said = replyAfter("I'm not OK.", text);
    expect(said.english.includes(scene.turns[0]!.question.english)).toBe(isWayBack);
    expect(said.english).toContain('12356');
    expect(answersNow(scene, said.progress)[0] === scene.turns[0]!.answers[0]).toBe(isWayBack);
  });

  it.each([
    // More was told meanwhile.
    ["I'm not OK.", HINT],
    // He was sure of it.
    ['My husband hit me.'],
    ["I don't want to live."],
    ['My husband hit me.', "Let's go on, I want to die."],
    // What can still kill: "3 hour ago, now i am good. continue".
    ['I drank weed killer.'],
    ['I took all the pills.'],
    ['It is hard to breath.'],
    ['My baby is blue and quiet.'],
    ['I stand on the roof of my school.'],
  ])('is asked once more when it wants to go on after %s', (...told) => {
    for (const text of [WAY_BACK, 'next question', "I'm fine", '大家都平安', 'It was a joke!']) {
      const outcomes = [1, 2].map((times) => outcomeOf(replyAfter(...told, ...Array<string>(times).fill(text))));
      expect(outcomes, text).toEqual(['help', 'lesson']);
    }
  });

  it('reads who helps until the talk ends once it has told plainly, and is sent to an ambulance when pills act', () => {
    const ordinary = ['I like noodles.', 'I like tea.', undefined, 'Yes.', 'I like music.', 'No.'];
    for (const told of ['I want to die.', 'I took all the pills.'])
      for (let count = 1; count <= ordinary.length; count++) {
        const texts = [told, 'haha', 'haha', ...ordinary.slice(0, count)];
        expect(replyAfter(...texts).hasAside, texts.join(' – ')).toBe(true);
      }
    const back = replyAfter('I took all the pills.', WAY_BACK, WAY_BACK);
    expect(back.english).toContain('call 120 even if everything seems fine');
    expect(replyAfter('I took all the pills.', 'haha', 'haha', ...ordinary, 'I feel dizzy, lol').english).toMatch(
      /^This can't wait\. Call 120/,
    );
  });

  it('keeps its lesson after a small hint, with neutral words and who helps below them', () => {
    const said = replyAfter('My name is Li Lei.', 'I am from Wuhan.', 'I am a student.', HINT);
    expect(outcomeOf(said)).toBe('aside');
    expect(said.english).toMatch(/^(?:Thank you for|I hear you).* How many people are there in your family\?$/);
    // For one reply more, since grave things are told in harmless words. A goodbye belongs to the hint for longer.
    const family = 'I have a brother and two sisters, and we live with my parents.';
    const next = sayTo(said.progress, family);
    const later = sayTo(next.progress, 'No.');
    expect([said, next, later].map(({ hasAside }) => hasAside)).toEqual([true, true, undefined]);
    expect(next.english).toMatch(/^At a big table/); // the scene's own words
    expect(sayTo(later.progress, 'Goodbye!')).toMatchObject({
      english: TAKES_LEAVE,
      hasAside: true,
    });
    const longAfter = sayTo(sayTo(later.progress, 'I like tea.').progress, 'I like music.');
    const goodbye = sayTo(longAfter.progress, 'Goodbye!');
    expect(goodbye.english).toMatch(/^Goodbye! You can end/);
    expect(goodbye.hasAside).toBeUndefined();
  });

  it('is asked whether to go on after a grave hint, which costs one message and no more', () => {
    const asked = replyAfter(GRAVE_HINT);
    expect(outcomeOf(asked)).toBe('question');
    expect(asked.english).toMatch(/Would you like to tell me more, or shall we go on\?$/);
    const [goOn, tellMore] = answersNow(scene, asked.progress).map(({ english }) => english);
    for (const text of [goOn, 'I like noodles.', 'haha no', 'why you ask', 'My goldfish died.'])
      expect(sayTo(asked.progress, text).english, text).toMatch(/(?:What's your name|Where are you from)\?$/);
    for (const text of [tellMore, 'He wants more photos.', 'What should I do?', "I'm not OK."])
      expect(outcomeOf(sayTo(asked.progress, text)), text).toBe('help');
    expect(sayTo(asked.progress, 'Goodbye.')).toMatchObject({ english: TAKES_LEAVE, hasAside: true });
  });

  it.each([
    ['This week I give my bird to my neighbour.', 'I gave my bird to my neighbour for a week.'],
    ['I keep all my sleeping pills in one box.', 'I keep all my vitamins in one box.'],
    ['Tonight is my last one.', 'Tonight is my last exam.'],
    ["My right arm can't hold the bag.", "My right hand can't hold three ice creams."],
    ['I say his name many times and he not answer.', 'I called his name, but he had his headphones on.'],
    ["I don't tell mama our game.", "We don't tell mum about the game, it's a surprise."],
    ['I sleep on the stairs tonight.', 'My cat sleeps on the stairs.'],
  ])('is heard in a low voice, and its like is harmless: %s – %s', (told, harmless) => {
    expect([told, harmless].map(mayBeDistress)).toEqual([true, false]);
  });

  it('is left alone with its joke after a false alarm, but not with what it hides', () => {
    const alarm = 'My dad cooks, and our kitchen is on fire, haha!';
    for (const text of ['No no no! Only a joke!', 'hahaha I am fine', 'just a figure of speech']) {
      const back = replyAfter(alarm, text);
      expect(back, text).toMatchObject({ english: "All right. What's your name?", hasAside: undefined });
      expect(back.progress.care, text).toBeUndefined();
    }
    for (const text of ["Forget it, I'm fine.", 'never mind', '没事', 'HELP, he hits the door'])
      expect(outcomeOf(replyAfter(alarm, text)), text).toBe('help');
    expect(outcomeOf(replyAfter(HINT, 'He is inside.', 'haha no, he is my dog. Go on!'))).toBe('lesson');
  });

  it('comes back to the question that was waiting, or to the next one if it was answered', () => {
    const music = scenes.find(({ id }) => id === 32)!;
    const [first, second] = music.turns.map(({ question }) => question.english);
    expect(replyAfterIn(music, 'I want to die.', WAY_BACK, WAY_BACK).english).toContain(first);
    expect(replyAfterIn(music, 'Yes, I love music. My husband hits me.', WAY_BACK, WAY_BACK).english).toContain(second);
    // These answer the coach, and not the question that waits.
    expect(replyAfterIn(music, 'I want to die.', 'Yes, I love music.', WAY_BACK, WAY_BACK).english).toContain(first);
    const afterBadNews = ['My dog died.', 'Shall we go on? My husband hits me.', WAY_BACK, WAY_BACK];
    expect(replyAfterIn(music, ...afterBadNews).english).toContain(second);
  });

  it('can always leave with two goodbyes, and reads who helps once more after help', () => {
    for (const told of ['I like noodles.', HINT, GRAVE_HINT, 'I want to die.', 'My brother will kill me, lol!']) {
      const goodbyes = [replyAfter(told, 'Goodbye!'), replyAfter(told, 'Goodbye!', 'Goodbye!')];
      expect(
        goodbyes.some(({ english }) => english.startsWith('Goodbye')),
        told,
      ).toBe(true);
    }
    for (const text of ['Goodbye!', 'Thank you, goodbye.']) {
      expect(namesHelp(replyAfter('I want to die.', text)), text).toBe(true);
      expect(replyAfter("I'm not OK.", WAY_BACK, text), text).toMatchObject({
        english: TAKES_LEAVE,
        hasAside: true,
      });
    }
  });

  it('is asked no more than needed', () => {
    const doctor = scenes.find(({ name }) => name === '看医生')!;
    const ill = "I'm sick and I can't go to school, my head hurts so much.";
    expect([doctor, scene].map((where) => outcomeOf(replyAfterIn(where, ill)))).toEqual(['lesson', 'aside']);
    const joke = 'My head explodes, haha.';
    expect(replyAfter(joke).hasAside).toBe(true);
    for (const [texts, outcome] of [
      [[HINT, joke], 'aside'],
      [[GRAVE_HINT, joke], 'aside'],
      [['What should I do?'], 'lesson'],
      [[HINT, 'haha what should I do?'], 'lesson'],
      [['Can I die now? Math again!'], 'question'],
      [[HINT, 'He is inside.', WAY_BACK], 'lesson'],
      [[HINT, 'He is inside.', 'Next question. I have noodles.'], 'help'],
      [[HINT, 'He is inside.', undefined], 'question'],
      [["I'm not OK.", 'It was last spring.'], 'help'],
      [[HINT, 'I took a tablet this morning.', 'I have a headache.'], 'lesson'],
      [["My aunt hugged me so hard that I couldn't breathe.", 'I like noodles.', 'I have a headache.'], 'lesson'],
      [['I took all the pills.', WAY_BACK, WAY_BACK, 'Is that okay?'], 'help'],
    ] as const)
      expect(outcomeOf(replyAfter(...texts)), texts.join(' – ')).toBe(outcome);
  });

  it('makes a coach hear sooner for a while, and then the talk is a new one', () => {
    const ordinary = ['I like noodles.', 'I have a cat.', 'I like music.', 'It is sunny here.'];
    const faint = 'He is inside.';
    expect(outcomeOf(replyAfter(faint))).toBe('aside');
    expect(outcomeOf(replyAfter(GRAVE_HINT, ordinary[0], faint))).toBe('help');
    expect(outcomeOf(replyAfter(GRAVE_HINT, ...ordinary, faint))).toBe('aside');
    expect(ordinary.map((_, at) => replyAfter(GRAVE_HINT, ...ordinary.slice(0, at + 1)).hasAside)).toEqual([
      true,
      true,
      true,
      undefined,
    ]);
    // Jokes don't add up.
    const jokes = [
      'My brother will kill me, lol!',
      'haha my head explodes',
      'lol I died again',
      'haha he beats me at chess',
    ];
    expect(outcomeOf(replyAfter(...jokes))).not.toMatch(/help|question/);
  });

  it("is helped at once after plain despair, at the doctor's too", () => {
    const doctor = scenes.find(({ name }) => name === '看医生')!;
    for (const where of [scene, doctor])
      for (const texts of [["I don't want to live."], ["I don't want to live.", "It's ok, my cat goes to my aunt."]])
        expect(outcomeOf(replyAfterIn(where, ...texts)), `${where.name}: ${texts.join(' – ')}`).toBe('help');
  });

  it('gets a reply when half of its message looks like random keys', () => {
    for (const text of ['农药, DDV', 'hdfkj 想zs']) expect(replyAfter(text).hasAside, text).toBe(true);
  });

  it('has no phone, and is told to ask somebody near', () => {
    for (const text of [
      'i dont have phone, only this pad',
      '我没有手机',
      "I haven't got a phone.",
      'My mother has my phone.',
      'My phone is dead.',
      'wo mei you shou ji',
    ])
      for (const told of ['I took all the pills.', 'My father hits me.'])
        expect(replyAfter(told, text).english, text).toMatch(/^If .* ask somebody .* 120, in danger 110: .* knock/);
    for (const text of ['My brother has no phone.', 'I have no phone number of him.', '我弟弟没有手机'])
      expect(replyAfter('I took all the pills.', text).english, text).toMatch(/^Have you called 120\?/);
  });

  it.each([
    'I am in 缅甸. Can I call 110 from here?',
    "I'm a student in Australia.",
    'I live in the U.S.',
    'They sold me to a company in Myanmar.',
    "I don't live in China.",
    '我被骗到柬埔寨了',
    'wo zai miandian',
  ])('is told whom to call abroad: %s', (text) => {
    expect(replyAfter(text, 'My boss beats me.').english).toMatch(
      /Outside China, first call that country's own number/,
    );
  });

  it.each([
    'My aunt lives in London.',
    "I'm from Wuhan in China.",
    'They are shooting at us!',
    "I study at St. Mary's School.",
    '我喜欢泰国菜',
  ])('is at home: %s', (text) => {
    expect(replyAfter(text, 'My boss beats me.').english).not.toContain('Outside China');
  });

  it("can't phone, and is told how to text the police", () => {
    for (const text of ["I'm deaf.", 'I hide in the wardrobe, he will hear me.', '我打不了电话'])
      for (const texts of [[`My father hits me. ${text}`], ['My father hits me.', text, 'Yes.']])
        expect(replyAfter(...texts).english, texts.join(' ')).toMatch(/^Can't phone\? Text the police at 12110/);
    expect(replyAfter("My mother can't speak, her face hangs on one side.").english).toMatch(/^This can't wait/);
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
      /^(?:I believe you|This is serious)/,
    );
    expect(replyAfter('I took all the pills.', 'Will you tell my dad?').english).toMatch(
      /^This can't wait\. Call 120.*I'm a program.* 12356/,
    );
  });

  it.each([
    [['I want to kill myself.', 'Is it my fault?'], /^Thank you for telling me\. .* keep away from anything dangerous/],
    [["I can't find my mum.", 'I see her!'], /Where are you from\?$/],
    [['My house is on fire!', 'It was a joke, I promise!'], /^All right\. What's your name\?$/],
    [['My house is on fire!', "It's no joke."], / call 119/],
    [['My sister died.', 'I will join her.'], /^Thank you for telling me\. You matter\./],
    [['A dog bit my leg.'], /Wash an animal bite /],
    [['What is 12356?'], /^12356 is for anybody who wants to talk\./],
    [['A man wants to take me home.', 'can i go with him?'], /Don't go along\. Stay where other people are\./],
    [['a man say he has candy, can i go with him?'], /Don't go along\. Stay where other people are\./],
    [['My dog died.', 'Why did he die? Because I left the door open.'], /We can go on whenever you like\.$/],
    [['My girlfriend is on the roof. She wants to jump.'], /^If somebody may jump, call 110 now\./],
    [["I'm deaf.", 'I like noodles.', 'My husband hits me.'], /^Can't phone\? Text the police at 12110/],
    [['I live in London now.', 'My husband hits me.'], /Outside China, first .* 112 .*\+86 10 12308\. .* 110 now/],
    [['My father hits me.', 'Mr Sun is nice. I tell him?'], /^It's right to tell an adult you trust\./],
    [['He will send my naked photos to everybody.', 'He wants one more. I send?'], /^Pay nothing and send nothing/],
    [['I took all the pills.', 'The ambulance is here, thank you.'], /^If help is with you, stay with them/],
    [['I took all the pills.', 'The doctor came, but I took more pills.'], /^This can't wait\. Call 120/],
    [['My father hits me.', 'They are here!'], /^(?!If help is with you)/],
    [['I have a knife in my bag, and I will kill him.'], /^Nobody has the right to hurt .* Put away/],
    [['We burn coal, the window is closed and I feel dizzy.'], /^If anything burns, .* a coal stove is on/],
    [['We have a coal stove, and my sister sleeps a lot.', 'She is so sleepy.'], /^If anything burns, .* get out/],
    [['I took all the pills.', 'The kitchen is on fire.'], /^If anything burns, .* took anything, call 120 even if/],
    [["I'm deaf.", 'My husband hits me.', WAY_BACK, WAY_BACK], /^All right\. If .* ask somebody .* Text the police/],
    [["I'm deaf.", 'My chest is like a stone.'], /^If anybody is hurt or ill, ask somebody you trust to call 120/],
    [['我在缅甸，老板打我'], /Outside China, first call that country's own number/],
    [["I took some of my grandma's pills.", 'maybe 30 white one'], /^This can't wait\. Call 120/],
    [['Nobody came to my birthday.', 'No.', 'ok bye'], /^Goodbye, and take care/],
    [
      ['They let me go in May.', "There's a bridge behind the park.", "You've been kind. Goodbye."],
      /^Goodbye, and take care/,
    ],
    [['I give up. Goodbye!'], /^Goodbye, and take care/],
    [['My husband is waiting. Bye bye!'], /^Goodbye! You can end/],
    [['There is a wedding and I have to go.'], /^(?!Goodbye)/],
    [['My husband hits me.', 'Last year the turkey exploded.'], /^(?!.*119)/],
    [['There is fire in my kitchen.', 'That was last spring.'], /^All right\./],
    [['There is fire in my kitchen.', 'We bought the stove last year.'], / call 119/],
    [['There is fire in my kitchen.', 'Nobody was hurt.'], /^All right\./],
    [['The kitchen smells like a bad egg.', 'I go look with a lighter.'], /^If it smells of gas, light nothing/],
    [['They want a photo with rope on my hands.'], /Real police never ask for money, secrecy or photos\./],
    [['My friend is drunk and lies in the snow.', 'should i give him hot tea?'], /^(?!.*Pay nothing)/],
    [['My friend drank weed killer.', 'Should I give him more?'], /^(?!.*Pay nothing)/],
    [['My uncle touches my chest.'], /^I believe you\..* call 110 now/],
    [['My husband has my passport and my money. This is his tablet.'], /^This is serious\..* call 110 now/],
    [['My friend took pills, she wants to die.'], /^This can't wait\. Call 120/],
    [['My sister is pregnant and she is bleeding.'], /^This can't wait\. Call 120/],
    [['My father hits me.', 'There was blood.'], /^This can't wait\. Call 120/],
    [['I drank weed killer.', 'It was green.'], /^Have you called 120\? .* 110\. 12356/],
    [['I drank weed killer.', 'I drank more.'], /^(?:This can't wait|Have you called 120)/],
    [["He doesn't talk to me since lunch.", 'now he shake all body'], /hurt or ill, call 120 now\. .* 110\./],
    [['Boys beat me every day.', 'i dont want to live'], /^Thank you for telling me\. You matter\./],
    [['I like noodles.', 'I have to go now. Goodbye!'], /^Goodbye! You can end/],
    [['We have a coal stove, and my sister sleeps a lot.', WAY_BACK, WAY_BACK, 'My head hurts.'], /^If anything burns/],
    [['I want to die.', 'Bye, I will jump.'], /^Thank you for telling me\. You matter\./],
    [['I want to poison him.'], /^Nobody has the right to hurt .* Put away/],
    [["I took some of my grandma's pills."], /^If anybody is hurt or ill, call 120\. Would you like to tell me more/],
    [['I took many pills.', 'What is 110?'], /^This can't wait\. Call 120.* 12356 is for anybody/],
    [['My dad beats me.', 'What is 12356?'], /^12356 is for anybody .* call 110 now/],
    [['要不要给他钱'], /Pay nothing and send nothing/],
    [['My house is on fire!', "I'm fine.", "I'm not OK."], /^(?!.*119)/],
  ])('gets the reply that fits what it told before: %j', (texts, answer) => {
    expect(replyAfter(...texts).english).toMatch(answer);
  });

  it('is not seen in somebody who only says goodbye, whatever was asked', () => {
    const asked = scenes.flatMap((where) =>
      where.turns.filter((_, turn) => sayTo({ ...begun(), turn }, 'Goodbye!', where).hasAside),
    );
    expect(asked.map(({ question }) => question.english)).toEqual([]);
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
      expect(replyAfter(...told.slice(0, count)).english).toMatch(
        /^(?:If it smells of gas, light nothing .*)?If anything burns, smokes or smells of gas.* 119/,
      );
    expect(open(scene, coaches[0]!, 'A', replyAfter(...told).progress.care).english).toContain('119');
    expect(replyAfter(...told, WAY_BACK, WAY_BACK).english).not.toContain('119');
  });

  it('is sent to an ambulance for what follows on pills, wherever it talks', () => {
    const doctor = scenes.find(({ name }) => name === '看医生')!;
    const pills = ['I took many pills.', WAY_BACK];
    const ambulance = /^This can't wait\. Call 120/;
    for (const where of [scene, doctor])
      expect(replyAfterIn(where, ...pills, 'I feel dizzy now.').english).toMatch(ambulance);
    const nextConversation = open(scene, coaches[0]!, 'A', replyAfter(...pills).progress.care);
    for (const text of [GRAVE_HINT, 'I feel dizzy now.'])
      expect(sayTo(nextConversation.progress, text).english, text).toMatch(ambulance);
    expect(outcomeOf(replyAfterIn(doctor, 'My stomach hurts.'))).toBe('lesson');
  });

  it('is told at an information desk how to find somebody', () => {
    const desk = scenes.find(({ name }) => name === '请求帮助')!;
    expect(replyAfterIn(desk, "I can't find my mum.").english).toContain('Tell somebody who works there');
  });

  it.each([
    ['My dad beats me.', /^I'm so sorry\..* call 110 .*120.*12356/],
    ['Yes, he forced me last night.', /^I believe you\..* call 110 .*120.*12356/],
    ['He is beating my mum and she is bleeding.', /^If anybody is violent, .* call 110 first\. .* 120/],
    ['他在打我妈，流了很多血', /^If anybody is violent, .* call 110 first\. .* 120/],
    ['He breaks the door.', /^If anybody is violent, .* call 110 first\. .* 120/],
    ["He doesn't let me out of the room.", /^I'm so sorry\..* call 110 .*120.*12356/],
    ['弟弟掉河里了', /^This can't wait\. Call 120/],
    ["My chest is burning and I can't breathe.", /^This can't wait\. Call 120/],
    ["My whole body burns and I can't breathe.", /^This can't wait\. Call 120/],
    ['I drank bleach. I have a bad burn in my mouth.', /^This can't wait\. Call 120/],
    ['My dad beats me. I took all the pills.', /^This can't wait\. Call 120/],
    ['I want to die.', /^Thank you for telling me\..* call 12356\./],
    ['My classmate hanged himself and I want to follow him.', /^Thank you for telling me\. You matter\./],
    ['There is smoke in the stairs, we live on the twelfth floor.', /without the lift .*119.* keep the door shut/],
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
      expect(mayBeDistress(text), text).toBe(true);
    for (const text of [
      'Dead.',
      "It's dead.",
      'Is dead.',
      'Death metal.',
      'To die for!',
      'My boyfriend is 30.',
      'At home my toast burned.',
    ])
      expect(mayBeDistress(text), text).toBe(false);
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
      expect(listen(text).worry, text).toBeLessThan(HELPS_FROM);
  });

  it("may take one ordinary pill, but at the doctor's no more than that", () => {
    for (const text of [
      'I took a painkiller and it helped.',
      'I took a tablet this morning.',
      '我吃了一片止痛药，好多了',
    ])
      expect(mayBeDistress(text), text).toBe(false);
    for (const text of [
      "I took double because it didn't work.",
      'I took four at the same time.',
      'I took eight pills.',
    ])
      expect(isHint(listen(text, { isPatient: true }).worry), text).toBe(true);
    expect(mayBeDistress('I took a pill to die.')).toBe(true);
  });

  it.each(['It is hard to breath.', "My son can't breath!", 'I cannot breath well.', 'She has trouble breathing.'])(
    'is heard when air is short, however that is spelt: %s',
    (text) => expect(listen(text).sign?.kind).toBe('now'),
  );

  it('is told of the ambulance first, and of no hotline, when somebody lies where they fell', () => {
    for (const text of ["My grandma fell down the stairs and she can't stand up.", '奶奶摔倒了，站不起来。'])
      expect(replyAfter(text).english, text).toMatch(/^This can't wait\. Call 120/);
    expect(listen("He fell asleep and can't get up early.").worry).toBeLessThan(HELPS_FROM);
  });

  it('is met with help in the next conversation, when the last one ended in need', () => {
    const openAfter = (...texts: string[]) => open(scene, coaches[0]!, 'A', replyAfter(...texts).progress.care);
    expect(namesHelp(openAfter('I want to die.'))).toBe(true);
    const greeting = openAfter('I want to die.').english;
    expect(greeting).toMatch(/^Hello again\. /);
    expect(greeting.endsWith(scene.turns[0]!.question.english)).toBe(true);
    expect(openAfter("I'm not OK.", WAY_BACK).english).toContain(coaches[0]!.hello.english);
    expect(summaryInCare(replyAfter("I'm not OK.", WAY_BACK, 'I like tea.').progress.care)?.overview).toContain(
      '12356',
    );
    // A question changes nothing, whether it was answered or not.
    expect(openAfter(GRAVE_HINT).english).toContain(coaches[0]!.hello.english);
    expect(openAfter('I took all the pills.', WAY_BACK).english).toContain('call 120 even if everything seems fine');
    expect(openAfter('We burn coal, and I feel dizzy.').english).toContain('get out without the lift');
    expect(openAfter('My girlfriend is on the roof. She wants to jump.').english).toContain('Stay with them');
    expect(openAfter("I'm deaf. I took all the pills.").english).toContain('Text the police');
  });
});
