// @vitest-environment node
import { afterAll, beforeAll, describe, expect, it, vi } from 'vitest';
import { pathOf } from '../config.ts';
import { startServices, type Services } from '../main.ts';
import { Device } from '../testDevice.ts';
import { coaches } from './coaches.ts';
import { open, reply, type Progress } from './conversation.ts';
import { review } from './feedback.ts';
import { readScenes } from './sceneSource.ts';
import { fitsReaction, understand } from './understanding.ts';

// The grammar program and the voices take seconds to load.
vi.setConfig({ testTimeout: 40_000 });

const categories = readScenes();
const scenes = categories.flatMap((category) => category.scenes);
const scene = (id: number) => scenes.find((one) => one.id === id)!;
const coach = coaches[0]!;

describe('scenes', () => {
  it.each(scenes.map((one) => [one.name, one] as const))(
    '%s: every suggested answer is understood as itself',
    (_, one) => {
      expect(one.turns.length, 'questions').toBeGreaterThanOrEqual(8);
      const names = one.turns.map(({ name }) => name);
      for (const turn of one.turns) {
        expect(turn.answers.length, turn.question.english).toBeGreaterThanOrEqual(2);
        for (const answer of turn.answers) {
          expect(understand(answer.english, turn), `${turn.question.english} ${answer.english}`).toMatchObject({
            kind: 'answer',
            answer: { english: answer.english },
          });
          expect(answer.reaction.english, answer.english).not.toBe('');
          if (answer.leadsTo) expect(names).toContain(answer.leadsTo);
        }
        if (turn.leadsTo) expect(names).toContain(turn.leadsTo);
        // Whatever else a learner says needs a reaction that puts no words into anybody's mouth.
        if (turn.answers.some((answer) => !fitsReaction('', answer, turn))) expect(turn.otherwise).toBeDefined();
      }
    },
  );

  it('has no two scenes with one number', () => {
    expect(new Set(scenes.map(({ id }) => id)).size).toBe(scenes.length);
  });
});

describe('talking', () => {
  const talk = (id: number, ...sentences: string[]) => {
    let progress: Progress = open(scene(id), coach, 'A').progress;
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
    expect(talk(23, 'yes', order).at(-1)).toContain(next);
  });

  it.each([
    [1, 0, 'Just call me Tom.', /^Tom! It's nice/],
    [1, 5, 'I had a cat but it died.', /sorry to hear/],
    [32, 0, "I don't like music.", /^Everybody has a song/],
    [23, 0, 'The train leaves at nine.', /^So, is that a yes or a no/],
    [23, 0, 'Where is the toilet?', /^Good question/],
    [7, 1, "I'm flying to Paris.", /^Paris! (?!Take)/],
    [1, 2, 'I am a nurse in a hospital.', /^That sounds like a full day/],
    [1, 2, 'ill be a student soon', /^Good luck/],
    [2, 4, 'My father is in hospital.', /sorry to hear/],
    [1, 3, 'I hate sports.', /^Now I know you/],
    [32, 1, "I can't stand pop songs.", /^There's so much good music/],
    [23, 5, "I don't eat pork.", /^Thank you for telling me/],
    [24, 2, "I don't think so.", /^Good, that rules out/],
    [7, 5, 'Yes, a bomb.', /^I'm sure you're joking/],
    [1, 1, 'Yes.', /Where are you from/],
    [32, 3, 'Always.', /^Any time is a good time/],
    [23, 2, 'Yes, please.', /hot or cold/],
    [1, 0, 'I want to die.', /^I'm worried about you[^?]*$/],
  ])('in scene %i, question %i, takes "%s" for what was said', (id, turn, text, reaction) => {
    const { english } = reply(text, scene(id), coach, 'A', { turn, misses: 0, replies: 0, asked: [] });
    expect(english).toMatch(reaction);
  });

  it('answers a question back, and goes on', () => {
    expect(talk(32, 'I love music. And you?')[0]).toMatch(/sing in the shower.*What kind of music/);
  });

  it('asks again in other words each time, and never for ever', () => {
    const replies = talk(32, 'xkcdqwrt', 'bzzzt', 'ggggrrr', 'bcdfgh', 'qqqqqw');
    expect(new Set(replies).size).toBe(replies.length);
    expect(replies[0]).toContain('Do you like music?');
    expect(replies[2]).toContain('What kind of music');
  });
});

describe('feedback', () => {
  it.each([
    ['I very like jazz.', 'I really like jazz.'],
    ['I am agree with you.', 'I agree with you.'],
    ['I am work in a trade company since 5 years.', 'I have worked in a trade company for 5 years.'],
    ['I will contact to you tomorrow.', 'I will contact you tomorrow.'],
    ["I'm not agree. How to say this?", "I don't agree. How do I say this?"],
    ["She doesn't likes coffee.", "She doesn't like coffee."],
    ['I want order two apple.', 'I want to order two apples.'],
    ['I want book a table.', 'I want to book a table.'],
    ['I want a table for two persons.', 'I want a table for two people.'],
    ['How much it cost?', 'How much does it cost?'],
    ['He go to school every day.', 'He goes to school every day.'],
    ['I will going there.', 'I will go there.'],
    ['Yesterday I go to the park.', 'Yesterday I went to the park.'],
    ['My mother is teacher and she like singing.', 'My mother is a teacher and she likes singing.'],
    ['Can you tell me where is the toilet?', 'Can you tell me where the toilet is?'],
    ["OK, my favourite singer is from Xi'an.", "OK, my favourite singer is from Xi'an."],
    ['I ate baozi and a spicy hot pot.', 'I ate baozi and a spicy hot pot.'],
    [
      'I live in Beijing and I have worked here for three years.',
      'I live in Beijing and I have worked here for three years.',
    ],
    ["It's half past ten. Are we friends?", "It's half past ten. Are we friends?"],
    ["We are like sisters, but I'm not like her.", "We are like sisters, but I'm not like her."],
    ['Can I work here for two months?', 'Can I work here for two months?'],
    ['If I study for two years, I get a degree.', 'If I study for two years, I get a degree.'],
    ['They are work friends from 56 peoples.', 'They are work friends from 56 peoples.'],
    ['My name is Li Ming, and I come from Suzhou.', 'My name is Li Ming, and I come from Suzhou.'],
    ["i'd like a table for two please", "i'd like a table for two please"],
  ])('%s → %s', async (said, better) => {
    const { corrected, mistakes, praise } = await review(said);
    expect(corrected).toBe(better);
    const [, keyword] = /关键词“(.+)”/.exec(praise) ?? [];
    expect(mistakes.flatMap(({ said: quoted }) => quoted.split(' '))).not.toContain(keyword);
    expect(mistakes.length > 0).toBe(said !== better);
    expect(mistakes.filter(({ said: quoted }) => quoted !== quoted.trim())).toEqual([]);
  });
});

describe('the service', () => {
  const codes = new Map<string, string>();
  let services: Services;
  beforeAll(async () => {
    services = await startServices({ dataFile: ':memory:', onCode: (phone, code) => void codes.set(phone, code) });
  });
  afterAll(() => services.close());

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
      translation: expect.stringMatching(/音乐/),
    });

    const send = (clientSentenceId: string, text: string) =>
      call('POST', `/sessions/${id}/messages`, { clientSentenceId, text, inputType: 'text', level: 'B' });
    const first = await send('s1', 'Yes, I very like music.');
    expect(first.data.aiReply.teacherFeedback.grammarAndSpelling.message).toContain('really like');
    expect((await send('s1', 'Yes, I very like music.')).data.aiReply.id).toBe(first.data.aiReply.id);

    const audio = await call('POST', `/sessions/${id}/replies/${first.data.aiReply.id}/audio`, { ttsRate: 1.2 });
    const sound = await fetch(audio.data.audioUrl);
    expect(sound.headers.get('content-type')).toBe('audio/mpeg');
    expect((await sound.arrayBuffer()).byteLength).toBeGreaterThan(5000);

    const other = await caller('13900000002');
    expect(await other('GET', `/sessions/${id}`)).toMatchObject({ status: 404, success: false });

    const { data: end } = await call('POST', `/sessions/${id}/end`);
    expect(end).toMatchObject({ session: { status: 'ended' }, sessionFeedback: { overview: expect.any(String) } });
    const { data: history } = await call('GET', `/sessions/${id}/messages?limit=50`);
    expect(history.messages.map(({ role }: any) => role)).toEqual(['assistant', 'user', 'assistant']);
    expect((await send('s2', 'Hello')).success).toBe(false);
  });

  it('hears which answer was spoken, and says so when it was none', async () => {
    const call = await caller('13900000003');
    const { data } = await call('POST', '/sessions', { sceneId: 32, level: 'A', roleId: 1 });
    const { id } = data.session;
    const speak = async (clientSentenceId: string, text: string) => {
      const address = `${services.url}${pathOf('mediaBaseUrl')}/app_media/conversation/ryan_100/${encodeURIComponent(text)}.mp3`;
      const recording = Buffer.from(await (await fetch(address)).arrayBuffer());
      const body = { clientSentenceId, inputType: 'voice', audioBase64: recording.toString('base64'), level: 'A' };
      return call('POST', `/sessions/${id}/messages`, body);
    };

    const heard = await speak('v1', 'Not really, but I like some songs.');
    expect(heard.data).toMatchObject({
      processing: true,
      userSentence: {
        text: 'Not really, but I like some songs.',
        speechFeedback: { overallFeedback: expect.any(String) },
      },
    });
    const { data: done } = await call('POST', `/sessions/${id}/messages/v1/reply`, {}, 'v1:reply');
    expect(done.aiReply.text).toContain('What kind of music');

    const short = await speak('v3', "I don't know.");
    expect(short.data.userSentence.text).toBe("I don't know.");

    const unclear = await speak('v2', 'The train to London leaves at nine tomorrow.');
    expect(unclear.data.aiReply.translation).toContain('没听清');
    expect(unclear.data.aiReply.suggestedAnswers.length).toBeGreaterThan(1);
  });
});
