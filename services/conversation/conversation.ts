import type { Coach } from './coaches.ts';
import { answersInCare, careAfterwards, careAtNextHello, careFor, isWeighedDown, type Care } from './distress/care.ts';
import { soundsFaintlyHeavy } from './distress/distress.ts';
import { gravityOf, type Gravity } from './gravity.ts';
import { isNonsense } from './nonsense.ts';
import { answerAnywhere, answerInScene } from './questions.ts';
import { fitsReaction } from './reactions.ts';
import { hasCondition, ONWARD, remarkOn } from './remarks.ts';
import {
  AT_DOCTOR,
  AT_INFORMATION,
  AT_RESTAURANT,
  joinPhrases,
  suggestedAnswers,
  type Answer,
  type Phrase,
  type Scene,
  type Turn,
} from './sceneSource.ts';
import { introducedIn, nameIn, offersHelp, toldBeforeQuestion, understand, type Meaning } from './understanding.ts';
import { isWhole, withPlainSigns, wordsIn } from './words.ts';

/** Where a conversation stands. */
export type Progress = {
  turn: number;
  /** How often the present question wasn't answered. */
  misses: number;
  /** Counts the coach's replies. */
  replies: number;
  /** What was said to ask a question again, so that nobody hears the same words twice. */
  asked: string[];
  /** Where a learner stands who has told of a need, or sounded as if they had one. */
  care?: Care;
  /** The learner's last sentence sounded faintly like a need. */
  isFaintlyHeavy?: boolean;
};

/** What the coach says, and where the conversation stands then. */
export type Spoken = Phrase & {
  progress: Progress;
  /** Asks how the learner is, or names who helps: it's read whatever is hidden. */
  isCaring?: boolean;
};

export type Reply = Spoken & {
  meaning: Meaning['kind'] | 'silence';
  answer?: Answer;
};

/** Nobody is asked a question more often than this; then the coach goes on. */
const MOST_MISSES = 3;
const START = '@start';
const STAY = '@stay';

const answer = (english: string, chinese: string, keys: string, leadsTo: string, reaction: Phrase): Answer => ({
  english,
  chinese,
  keys: keys.split(' '),
  leadsTo,
  reaction,
});

/** Behind the last turn of every scene. */
const LAST: Turn = {
  question: {
    // Also heard after bad news.
    english:
      'That was our last question, and it was good to talk to you. Would you like to go through this scene once more?',
    chinese: '这是最后一个问题了，很高兴和你聊天。你想把这个场景再来一遍吗？',
  },
  answers: [
    answer("Yes, let's do it again.", '好，我们再来一遍。', 'yes sure ok again more', START, {
      english: 'With pleasure! Try some new answers this time.',
      chinese: '乐意之至！这次试试新的回答吧。',
    }),
    answer("No, that's enough for today.", '不了，今天就到这儿。', 'no enough bye stop today', STAY, {
      english: "See you soon, then! End the conversation above, and I'll show you what went well.",
      chinese: '那下次见！点上面的“结束会话”，我告诉你哪里说得好。',
    }),
  ],
};

/** For an old conversation whose scene is gone. Whoever is in need is heard there, too. */
export const REMOVED_SCENE: Scene = { id: 0, name: '英语口语练习', level: 'A', description: '', turns: [] };
const GONE: Turn = {
  question: {
    english: "This scene isn't here any more. End the conversation above, and choose another one.",
    chinese: '这个场景已经下线了。点上面的“结束会话”，再选一个新的场景吧。',
  },
  answers: [],
};

const turnAt = (scene: Scene, index: number): Turn =>
  scene.id === REMOVED_SCENE.id ? GONE : (scene.turns[index] ?? LAST);

const isUpper = (level: string) => level >= 'C';
const questionOf = (turn: Turn, level: string) => (isUpper(level) && turn.richQuestion) || turn.question;

/** `lastCare` is where the learner's last conversation left them. */
export function open(scene: Scene, coach: Coach, level: string, lastCare?: Care): Spoken {
  const cared = careAtNextHello(lastCare);
  const progress = { turn: 0, misses: 0, replies: 0, asked: [], care: cared?.care };
  const hello = cared?.said ?? coach.hello;
  return { ...joinPhrases(hello, questionOf(turnAt(scene, 0), level)), progress, isCaring: cared !== undefined };
}

/** What the learner may say now. */
export const answersNow = (scene: Scene, { turn, care }: Progress): Phrase[] =>
  isWeighedDown(care) ? answersInCare(care) : suggestedAnswers(turnAt(scene, turn));

/** An update may have put new questions before the present one, which is known by the answers that were suggested with it. */
export function findTurnAgain({ turns }: Scene, turn: number, suggested: readonly string[]): number {
  const shared = [...turns, LAST].map(({ answers }) => answers.filter((one) => suggested.includes(one.english)).length);
  const most = Math.max(...shared);
  return shared[turn] === most ? turn : shared.indexOf(most);
}

function indexAfter(scene: Scene, index: number, leadsTo = turnAt(scene, index).leadsTo): number {
  if (leadsTo === START) return 0;
  if (leadsTo === STAY) return index;
  const named = leadsTo === undefined ? -1 : scene.turns.findIndex(({ name }) => name === leadsTo);
  return named < 0 ? Math.min(index + 1, scene.turns.length) : named;
}

const TO_GRAVE_WORDS: Record<Gravity, Phrase> = {
  threat: {
    english: "I'm sure you're joking, but please never say that at an airport.",
    chinese: '你一定在开玩笑，不过在机场可千万别这么说。',
  },
  badNews: { english: "Oh, I'm sorry to hear that.", chinese: '哦，真替你难过。' },
};

const ASKS_NAME_OR_PLACE = /\b(?:name|who|where|which)\b/i;

/** `fitting` is the answer whose reaction is for what was really said: the turn's general one suits everything else. */
function reactionTo(text: string, scene: Scene, turn: Turn, fitting?: Answer, gravity?: Gravity): Phrase | undefined {
  // "My bag was stolen." "Oh, I'm sorry to hear that. I have a phone here."
  if (gravity) return joinPhrases(TO_GRAVE_WORDS[gravity], offersHelp(turn) ? turn.otherwise : undefined);
  if (fitting) return fitting.reaction;
  const remark = remarkOn(text, scene);
  if (remark) return remark;
  const name = ASKS_NAME_OR_PLACE.test(turn.question.english) ? nameIn(text) : undefined;
  return joinPhrases(name ? { english: `${name}!`, chinese: `${name}！` } : undefined, turn.otherwise);
}

/** "Thank you. Thank you, that helps me." */
const beginAlike = (one: Phrase, other: Phrase): boolean => wordsIn(one.english)[0] === wordsIn(other.english)[0];

const ASKS_NAME = /\b(?:name|call you|yourself)\b/i;

/** What is said again, without the "Good evening!" before it. */
const askedIn = ({ english, chinese }: Phrase): Phrase => ({
  english: /[^.!?]*\?[^?]*$/.exec(english)?.[0].trim() ?? english,
  chinese: /[^。！？]*？[^？]*$/.exec(chinese)?.[0] ?? chinese,
});

/** "Hi Ella, my name is Wang Fang." tells one name. */
const withoutCall = (text: string, name: string): string =>
  text
    .replace(new RegExp(`\\b(hi|hello|hey|dear|thanks|thank you|morning|bye|ok|yes|no),? ${name}\\b`, 'i'), '$1')
    .replace(new RegExp(`^${name}, *|, *${name}(?=\\W*$)`, 'i'), '');

/** What the coach says to a sentence, or to a recording that nobody understood. */
export function reply(typed: string | undefined, scene: Scene, coach: Coach, level: string, before: Progress): Reply {
  const text = typed === undefined ? undefined : withPlainSigns(typed);
  const said = replyTo(text, scene, coach, level, before);
  // A recording that nobody understood ends no story.
  const isFaintlyHeavy = text === undefined ? before.isFaintlyHeavy : soundsFaintlyHeavy(text);
  return { ...said, progress: { ...said.progress, isFaintlyHeavy } };
}

const SOMEBODY_CLOSE = `my (?:\\w+ )?(?:m[ou]m(?:my)?|mama|mother|dad(?:dy)?|papa|father|grand[mp]a|son|daughter|boy|girl|child|kids?|baby|brother|sister)`;
const SEARCHES = new RegExp(
  `\\b(?:(?:can['’]?t (?:find|see)|where is|where['’]?s) ${SOMEBODY_CLOSE}|${SOMEBODY_CLOSE} .*\\b(?:gone|missing))\\b`,
  'i',
);

/**
 * A lost child needs the loudspeaker of the information desk as well, and whoever tells of a death a kind word. But only at
 * first: "My mum is gone" from somebody who has told of a need may mean anything. And in a fire 119 comes first.
 */
function beforeCare(text: string, scene: Scene, turn: Turn, before?: Care, care?: Care): Phrase | undefined {
  const isLost = !before && care?.kind === 'away';
  if (care?.isFire || !(care?.isJustAsked || isLost)) return undefined;
  if (scene.id === AT_INFORMATION && SEARCHES.test(text)) return answerInScene(text, scene, true);
  return care.isJustAsked && gravityOf(text, scene, turn) === 'badNews' ? TO_GRAVE_WORDS.badNews : undefined;
}

function replyTo(text: string | undefined, scene: Scene, coach: Coach, level: string, before: Progress): Reply {
  const turn = turnAt(scene, before.turn);
  const caring = (said: Phrase, next: Partial<Progress>): Reply => {
    const progress = { ...before, ...next, replies: before.replies + 1 };
    return { ...said, progress, isCaring: true, meaning: 'other' };
  };
  const cared = careFor(text ?? '', before.care, before.replies, {
    isAtDoctor: scene.id === AT_DOCTOR,
    isAnswer:
      text !== undefined && turn !== GONE && !isWeighedDown(before.care) && understand(text, turn).kind === 'answer',
    isGoingOn: before.isFaintlyHeavy,
  });
  if (cared) {
    // A sentence that only sounded heavy answered the coach's question as well: the next one comes once they say they're fine.
    const isAnswer =
      text !== undefined && !isWeighedDown(before.care) && (cared.goesOn || cared.care?.stage === 'asked');
    const next = isAnswer ? replyInScene(text, scene, coach, level, before).progress : before;
    const question = cared.goesOn ? questionOf(turnAt(scene, next.turn), level) : undefined;
    const opening = beforeCare(text ?? '', scene, turn, before.care, cared.care);
    return caring(joinPhrases(opening, cared.said, question), { ...next, care: cared.care });
  }
  if (before.care?.stage === 'left') {
    // No reaction, not even to a suggested answer: "You can call my mother" isn't a good idea for everybody.
    const suggested = turn.answers.find((answer) => isWhole(text ?? '', answer));
    const index = indexAfter(scene, before.turn, suggested?.leadsTo);
    const isGoodbye = suggested?.leadsTo === STAY;
    const line = suggested && !isGoodbye && !before.care.urgentAt ? undefined : careAfterwards(before.care);
    const said = caring(joinPhrases(line, questionOf(turnAt(scene, index), level)), { turn: index });
    return { ...said, isCaring: line !== undefined };
  }
  if (text === undefined) return replyToUnclearSpeech(scene, before);
  return replyInScene(isNonsense(text) ? '' : text, scene, coach, level, before);
}

/** "I'd prefer a female doctor." A guest who would like something is ordering. */
const WISHES = /^(?:i(?:'d| would) (?:prefer|like)|(?:i|we) (?:only )?(?:want|need))\b/i;
const ROBBED = /\b(?:stole|stolen|robbed|some(?:body|one) took my)\b/i;
/** Whatever has just been asked: "Somebody stole my bag!", and to the information desk "I hurt my back and can hardly stand." */
const needsDesk = (text: string, scene: Scene, turn: Turn): boolean =>
  ROBBED.test(text) || (scene.id === AT_INFORMATION && gravityOf(text, scene, turn) !== undefined);

/** What was understood of a sentence. `fitting` is the chosen answer, if its reaction fits as well. */
type Heard = {
  /** It's nothing but a question. */
  asks: boolean;
  /** It may answer the coach's question. */
  tells: boolean;
  chosen?: Answer;
  fitting?: Answer;
  /** A statement, whatever is asked behind it. */
  hasAnswered: boolean;
  isInNeedOfDesk: boolean;
};

/** What a learner asked out of turn, or on top of an answer. */
function answerToQuestion(text: string, scene: Scene, turn: Turn, heard: Heard): Phrase | undefined {
  const { tells, chosen, fitting, hasAnswered, isInNeedOfDesk } = heard;
  const isSuggested = turn.answers.some((answer) => isWhole(text, answer));
  // "My family name or my first name?" shares its words with a name, and asks all the same.
  const isAnswer = hasAnswered ? chosen?.english.includes('?') : fitting;
  const asks = heard.asks || (tells && (text.includes('?') || /^tell me /i.test(text)) && !isAnswer);
  // "Can I help you?" "Two tickets to the airport." And at any time: "Somebody stole my bag!"
  const mayWish = offersHelp(turn) || (scene.id !== AT_RESTAURANT && WISHES.test(text));
  const isWish = !fitting && (isInNeedOfDesk || (tells && mayWish));
  return (isSuggested ? undefined : answerInScene(text, scene, isWish)) ?? (asks ? answerAnywhere(text) : undefined);
}

function replyInScene(written: string, scene: Scene, coach: Coach, level: string, before: Progress): Reply {
  const text = withoutCall(written, coach.name);
  const turn = turnAt(scene, before.turn);
  if (turn === GONE) return { ...GONE.question, progress: before, meaning: 'other' };
  const meaning = understand(text, turn);
  const progress = { ...before, replies: before.replies + 1 };
  const chosen = meaning.kind === 'answer' ? meaning.answer : undefined;
  const fitting = chosen && (!turn.otherwise || fitsReaction(text, chosen, turn)) ? chosen : undefined;
  const tells = meaning.kind === 'answer' || meaning.kind === 'other';
  const hasAnswered = tells && toldBeforeQuestion(text) !== undefined;
  const isInNeedOfDesk = needsDesk(text, scene, turn);
  const heard = { asks: meaning.kind === 'question', tells, chosen, fitting, hasAnswered, isInNeedOfDesk };
  const told = answerToQuestion(text, scene, turn, heard);
  if (told) {
    // A learner's question answers "Can I help you?" and "Here's your phone!", so the next question follows.
    const goesOn = hasAnswered || isInNeedOfDesk || offersHelp(turn) || !turn.question.english.includes('?');
    const index = goesOn ? indexAfter(scene, before.turn, chosen?.leadsTo) : before.turn;
    const next = index === before.turn ? askedIn(turn.question) : questionOf(turnAt(scene, index), level);
    return { ...joinPhrases(told, next), progress: { ...progress, turn: index }, meaning: 'question' };
  }
  const name = meaning.kind !== 'answer' && !ASKS_NAME.test(turn.question.english) && introducedIn(text);
  if (name) {
    const greeting = { english: `Nice to meet you, ${name}!`, chinese: `很高兴认识你，${name}！` };
    return { ...joinPhrases(greeting, askedIn(turn.question)), progress, meaning: 'hello' };
  }

  if (meaning.kind === 'answer' || meaning.kind === 'other') {
    // "You'll get it if you buy me a tea" doesn't lead to the tea on the book.
    const followed = hasCondition(text) ? fitting : chosen;
    // "My grandfather's funeral is on Saturday." is no yes to a party.
    const gravity = gravityOf(text, scene, turn, chosen);
    const refusal = gravity && turn.answers.find(({ keys }) => keys.includes('no'));
    const index = indexAfter(scene, before.turn, (followed ?? refusal)?.leadsTo);
    const reaction = reactionTo(text, scene, turn, fitting, gravity);
    const hasAside = progress.replies % 3 === 2 && !gravity && !text.includes('?');
    const aside = hasAside ? coach.asides[Math.floor(progress.replies / 3) % coach.asides.length] : undefined;
    const spoken = joinPhrases(
      aside && reaction && beginAlike(aside, reaction) ? undefined : aside,
      reaction,
      meaning.asksBack ? turn.ownAnswer : undefined,
      chosen?.leadsTo === STAY ? undefined : questionOf(turnAt(scene, index), level),
    );
    return { ...spoken, progress: { ...progress, turn: index, misses: 0 }, meaning: meaning.kind, answer: chosen };
  }
  if (meaning.kind === 'asksBack') return { ...joinPhrases(turn.ownAnswer, AND_YOU), progress, meaning: meaning.kind };
  if (meaning.kind === 'bye' && turn === LAST) return { ...LAST.answers[1]!.reaction, progress, meaning: 'bye' };
  const isAskedOften = before.misses + 1 >= MOST_MISSES && turn !== LAST;
  const spoken = isAskedOften ? skipQuestion(scene, level, progress) : askAgain(meaning.kind, turn, coach, progress);
  return { ...spoken, meaning: meaning.kind };
}

/** Speech is only compared with the answers that fit: the coach doesn't guess at anything else, and names typing instead. */
function replyToUnclearSpeech(scene: Scene, before: Progress): Reply {
  const spoken = joinPhrases(
    {
      english: 'When you speak, I know the suggested answers, and “What about you?”. You can type everything else.',
      chinese: '说话时，我听得懂推荐回答，也听得懂 What about you? 想说别的，打字告诉我就行。',
    },
    askedIn(turnAt(scene, before.turn).question),
  );
  return { ...spoken, progress: before, meaning: 'silence' };
}

const AND_YOU: Phrase = { english: 'And you?', chinese: '你呢？' };

const BEFORE_QUESTION: Partial<Record<Meaning['kind'], Phrase>> = {
  help: { english: "No problem, I'll help you.", chinese: '没关系，我来帮你。' },
  question: { english: "I'd have to think about that.", chinese: '这个我得想一想。' },
  waits: { english: 'Take your time.', chinese: '慢慢来。' },
  repeat: { english: 'Of course, here it is again.', chinese: '当然，我再说一遍。' },
  hello: { english: 'Hello! Good to have you here.', chinese: '你好！很高兴你在。' },
  thanks: { english: "You're welcome!", chinese: '不客气！' },
  chinese: {
    english: "I can read a little Chinese, but let's try it in English.",
    chinese: '我懂一点中文，不过我们用英语试试吧。',
  },
  bye: {
    english: 'Goodbye! You can end the conversation above. Or stay for one more question.',
    chinese: '再见！点上面的“结束会话”就行。要不再聊一个问题？',
  },
};

const NO_IDEA: Phrase = { english: "I don't know that, I'm afraid.", chinese: '这个我也不知道。' };

function skipQuestion(scene: Scene, level: string, progress: Progress): Spoken {
  const turn = indexAfter(scene, progress.turn);
  return { ...joinPhrases(ONWARD, questionOf(turnAt(scene, turn), level)), progress: { ...progress, turn, misses: 0 } };
}

/** The same question in a friendly way, never twice in the same words. */
function askAgain(kind: Meaning['kind'], turn: Turn, coach: Coach, progress: Progress): Spoken {
  const name = {
    english: `I'm ${coach.name}, and I'm your partner today.`,
    chinese: `我是 ${coach.name}，今天陪你练习。`,
  };
  const hasAsked =
    kind === 'question' && progress.asked.some((said) => said.startsWith(BEFORE_QUESTION.question!.english));
  const opening = kind === 'name' ? name : hasAsked ? NO_IDEA : BEFORE_QUESTION[kind];
  const tips = suggestedAnswers(turn).map(({ english, chinese }) => ({
    english: `You could say: “${english}”`,
    chinese: `你可以说：“${chinese}”`,
  }));
  // Whoever asks for help hears a suggested answer at once, others only after another miss.
  const hints = kind === 'help' ? tips : [undefined, ...tips];
  const ways = [opening ? [opening] : [], coach.asksAgain].flatMap((openings) =>
    hints.flatMap((tip) => openings.map((words) => joinPhrases(words, askedIn(turn.question), tip))),
  );
  const spoken = ways.find(({ english }) => !progress.asked.includes(english)) ?? ways[0]!;
  return {
    ...spoken,
    progress: { ...progress, misses: progress.misses + 1, asked: [...progress.asked, spoken.english] },
  };
}
