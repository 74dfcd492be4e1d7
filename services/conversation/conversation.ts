import type { Coach } from './coaches.ts';
import {
  answersInCare,
  careAfterwards,
  greetingAfterDistress,
  careFor,
  interruptsLesson,
  type Care,
} from './distress/care.ts';
import { mayBeDistress } from './distress/distress.ts';
import { isNonsense } from './nonsense.ts';
import { AFTER_BAD_NEWS, LAST, START, STAY } from './sharedTurns.ts';
import { answerQuestion, asksForFacts, soundsAsking } from './questions/answerQuestion.ts';
import { meaningOf } from './questions/meaningOf.ts';
import type { Told } from './questions/source.ts';
import { ONWARD, plainWordOn, remarkOn, SORRY, warningFor } from './remarks.ts';
import { chooseReply, isNo } from './said/chooseReply.ts';
import {
  AT_CHECK_IN,
  AT_DOCTOR,
  AT_INFORMATION,
  joinPhrases,
  SERVING,
  suggestedAnswers,
  type Answer,
  type Phrase,
  type Scene,
  type Turn,
} from './sceneSource.ts';
import {
  introducedIn,
  invitesQuestions,
  nameIn,
  offersHelp,
  toldBeforeQuestion,
  understand,
  type Meaning,
} from './understanding.ts';
import { isWhole, withPlainSigns, wordsIn } from './words.ts';

/** The state of a conversation, stored after each reply. */
export type Progress = {
  turn: number;
  /** How often the coach has asked the present question without getting an answer. */
  misses: number;
  /** How many replies the coach has given. */
  replies: number;
  /** How the coach has repeated questions so far, so that it never uses the same words twice. */
  asked: string[];
  /** The question of `turn` is put off, since the learner told bad news, or is about to tell something. */
  isPaused?: boolean;
  /** Set once the learner has told of despair, abuse or danger, or sounded like it. */
  care?: Care;
  /** The learner's last sentence sounded a little like distress. */
  isFaintlyHeavy?: boolean;
};

/** What the coach says, and the state of the conversation after it. */
export type Spoken = Phrase & {
  progress: Progress;
  /** Asks "Are you OK?" or names helplines. The app shows such a reply even where the learner has hidden texts. */
  isCaring?: boolean;
};

export type Reply = Spoken & {
  meaning: Meaning['kind'] | 'question' | 'silence';
  answer?: Answer;
};

/** Nobody is asked a question more often than this; then the coach goes on. */
const MOST_MISSES = 3;

/** Replaces a scene that an update has removed, so that the coach still answers in its old conversations. */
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

const turnNow = (scene: Scene, { turn, isPaused }: Progress): Turn =>
  isPaused && scene.id !== REMOVED_SCENE.id ? AFTER_BAD_NEWS : turnAt(scene, turn);

const isUpper = (level: string) => level >= 'C';
const questionOf = (turn: Turn, level: string) => (isUpper(level) && turn.richQuestion) || turn.question;

/** `lastCare` is from the learner's last conversation: if that ended in distress, the coach begins with helplines. */
export function open(scene: Scene, coach: Coach, level: string, lastCare?: Care): Spoken {
  const cared = greetingAfterDistress(lastCare);
  const progress = { turn: 0, misses: 0, replies: 0, asked: [], care: cared?.care };
  const hello = cared?.said ?? coach.hello;
  return { ...joinPhrases(hello, questionOf(turnAt(scene, 0), level)), progress, isCaring: cared !== undefined };
}

/** The answers that the app suggests at this point. */
export const answersNow = (scene: Scene, progress: Progress): Phrase[] =>
  interruptsLesson(progress.care) ? answersInCare(progress.care) : suggestedAnswers(turnNow(scene, progress));

/** Finds the present question again by its suggested answers, since an update may have added questions before it. */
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

type Heard = Extract<Meaning, { kind: 'answer' | 'other' }>;

/** The coach's reply to a question without a prepared answer, after the coach has invited the learner to ask. */
const WILL_FIND_OUT: Phrase = { english: "I'll find that out for you.", chinese: '这个我帮您问清楚。' };

/**
 * What the coach says to an answer. `fitting` is the suggested answer that means what the learner said, if there is
 * one.
 */
function reactionTo(
  text: string,
  scene: Scene,
  turn: Turn,
  heard: Heard,
  replies: number,
  fitting?: Answer,
): Phrase | undefined {
  if (fitting) return fitting.reaction;
  const remark = remarkOn(text, heard.remark, scene);
  // After bad news, doctors and whoever has offered help don't only say that they're sorry, but also what they'll do.
  const goesOn = scene.id === AT_DOCTOR || offersHelp(turn);
  const isBad = heard.remark === 'sorry' || heard.remark === 'mishap';
  if (remark) return joinPhrases(remark, isBad && goesOn ? turn.otherwise : undefined);
  if (invitesQuestions(turn) && scene.id !== AT_DOCTOR && soundsAsking(text)) return WILL_FIND_OUT;
  if ((!heard.otherwiseFits && !text.includes('?')) || mayBeDistress(text)) {
    const hasRules = goesOn || scene.id === AT_CHECK_IN;
    return joinPhrases(plainWordOn(text, heard.isDoubtful, replies), hasRules ? turn.otherwise : undefined);
  }
  const name = /\byour name\b/.test(turn.question.english) ? nameIn(text) : undefined;
  return joinPhrases(name ? { english: `${name}!`, chinese: `${name}！` } : undefined, turn.otherwise);
}

/** Whether two phrases begin alike, and would sound odd together: "Thank you. Thank you, that helps me." */
const beginAlike = (one: Phrase, other: Phrase): boolean => wordsIn(one.english)[0] === wordsIn(other.english)[0];

const ASKS_NAME = /\b(?:name|call you|yourself)\b/i;

/** Only the question, without the "Good evening!" before it, to ask it again. */
const askedIn = ({ english, chinese }: Phrase): Phrase => ({
  english: /[^.!?]*\?[^?]*$/.exec(english)?.[0].trim() ?? english,
  chinese: /[^。！？]*？[^？]*$/.exec(chinese)?.[0] ?? chinese,
});

/** Removes the coach's name, or "Hi Ella, my name is Wang Fang." would seem to tell two names. */
const withoutCall = (text: string, name: string): string =>
  text
    .replace(new RegExp(`\\b(hi|hello|hey|dear|thanks|thank you|morning|bye|ok|yes|no),? ${name}\\b`, 'i'), '$1')
    .replace(new RegExp(`^${name}, *|, *${name}(?=\\W*$)`, 'i'), '');

/** What the coach says to a sentence, or to a recording that nobody understood. */
export function reply(typed: string | undefined, scene: Scene, coach: Coach, level: string, before: Progress): Reply {
  const text = typed === undefined ? undefined : withPlainSigns(typed);
  const said = replyTo(text, scene, coach, level, before);
  // Unclear speech keeps the old value, since the next sentence may go on with the same sad story.
  const isFaintlyHeavy = text === undefined ? before.isFaintlyHeavy : mayBeDistress(text);
  return { ...said, progress: { ...said.progress, isFaintlyHeavy } };
}

const isBadNews = (text: string, turn: Turn): boolean => chooseReply(text, turn).remark === 'sorry';

const SOMEBODY_CLOSE = `my (?:\\w+ )?(?:m[ou]m(?:my)?|mama|mother|dad(?:dy)?|papa|father|grand[mp]a|son|daughter|boy|girl|child|kids?|baby|brother|sister)`;
const SEARCHES = new RegExp(
  `\\b(?:(?:can['’]?t (?:find|see)|where is|where['’]?s) ${SOMEBODY_CLOSE}|${SOMEBODY_CLOSE} .*\\b(?:gone|missing|can['’]?t (?:find|see)))\\b`,
  'i',
);

/** What the coach says before the helplines: how to find a lost person, or "I'm so sorry" after a death. */
function beforeCare(text: string, scene: Scene, turn: Turn, before?: Care, care?: Care): Phrase | undefined {
  const isLost = !before && care?.kind === 'away';
  // In a fire the coach says nothing before the number of the fire brigade.
  if (care?.isFire || !(care?.isJustAsked || isLost)) return undefined;
  if ((scene.id === AT_INFORMATION || scene.id === AT_CHECK_IN) && SEARCHES.test(text))
    return answerQuestion(text, scene.id, true).told;
  return care.isJustAsked && isBadNews(text, turn) ? SORRY : undefined;
}

const hasReaction = (text: string, turn: Turn): boolean => {
  const meaning = understand(text, turn);
  return meaning.kind === 'answer' && meaning.isFitting;
};

function replyTo(text: string | undefined, scene: Scene, coach: Coach, level: string, before: Progress): Reply {
  const turn = turnNow(scene, before);
  const caring = (said: Phrase, next: Partial<Progress>): Reply => {
    const progress = { ...before, ...next, replies: before.replies + 1, isPaused: false };
    return { ...said, progress, isCaring: true, meaning: 'other' };
  };
  const cared = careFor(text ?? '', before.care, before.replies, {
    isAtDoctor: scene.id === AT_DOCTOR,
    isAnswer: text !== undefined && turn !== GONE && !interruptsLesson(before.care) && hasReaction(text, turn),
    isAfterPossibleDistress: before.isFaintlyHeavy,
  });
  if (cared) {
    // If the coach says "Are you OK?" to a sentence, the sentence still counts as the answer to the scene's question:
    // after "I'm fine." the scene's next question follows.
    const isAnswer =
      text !== undefined && !interruptsLesson(before.care) && (cared.goesOn || cared.care?.stage === 'asked');
    const next = isAnswer ? replyInScene(text, scene, coach, level, before).progress : before;
    const question = cared.goesOn ? questionOf(turnAt(scene, next.turn), level) : undefined;
    const opening = beforeCare(text ?? '', scene, turn, before.care, cared.care);
    return caring(joinPhrases(opening, cared.said, question), { ...next, care: cared.care });
  }
  if (before.care?.stage === 'left') {
    // After distress the coach doesn't praise suggested answers such as "You can call my mother": the mother may be the
    // person who hurts the learner.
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

/** From this probability on a sentence counts as a question, even if the coach has no answer to it. */
const LEAST_LIKELY_QUESTION = 0.5;

/**
 * Finds a question that the learner asks instead of answering, or after an answer. `told` is the coach's answer to it.
 */
function questionIn(text: string, scene: Scene, turn: Turn, meaning: Meaning): { told?: Told; isAsking: boolean } {
  const meant = meaningOf(text);
  // If the learner writes Chinese, the coach only answers what an English word means ("allergic 是什么意思").
  if (meaning.kind === 'chinese' || meant?.isSure) return { told: meant?.told, isAsking: false };
  const heard = meaning.kind === 'answer' || meaning.kind === 'other' ? meaning : undefined;
  if (!heard && !(turn === LAST && meaning.kind === 'unclear')) return { isAsking: false };
  if (heard?.asksBack || turn.answers.some((answer) => isWhole(text, answer))) return { isAsking: false };
  const asks = soundsAsking(text) && !(ASKS_NAME.test(turn.question.english) && !text.includes('?'));
  // Statements can ask for something, too: "I need platform 9." after "Can I help you?", or "There's lipstick on this
  // glass." to a waiter.
  const isWish = offersHelp(turn) || (isOnDuty(scene) && (heard?.remark !== 'other' || heard.isDoubtful));
  const { told, chance, likelihood } = answerQuestion(text, scene.id, asks || isWish);
  // A question can be the expected answer, and then needs no answer itself: "Can I have a coffee?" to a waiter. But a
  // question after an answer needs one: "Tea, please. Where is the toilet?"
  const isAnswered = heard?.kind === 'answer' && heard.fit >= chance && !toldBeforeQuestion(text);
  if (isAnswered && heard.isFitting) return { isAsking: false };
  // Only questions for facts can get "I haven't learned that yet.", which would be odd after "Isn't that cool?"
  const isAsking = asks && asksForFacts(text) && heard?.remark !== 'onward' && likelihood >= LEAST_LIKELY_QUESTION;
  // The scene's answer comes before the meaning of a word: asked "What's spicy?", a waiter names dishes.
  return { told: told ?? meant?.told, isAsking };
}

const WHENEVER_YOU_LIKE: Phrase = {
  english: 'We can go on whenever you like.',
  chinese: '你想继续的时候，我们再继续。',
};
const LEAST_LIKELY_IN_PAUSE = 0.4;

/** Whether the coach plays a doctor, waiter or clerk, who deals with a complaint and goes on with the work. */
const isOnDuty = ({ id }: Scene): boolean => id === AT_DOCTOR || SERVING.includes(id);

/**
 * After bad news, the coach puts off the scene's next question while the learner tells more about the news. Any other
 * sentence leads to that question.
 */
function replyInPause(text: string, scene: Scene, level: string, before: Progress): Reply {
  const progress = { ...before, replies: before.replies + 1 };
  const { told } = soundsAsking(text) ? answerQuestion(text, scene.id, true) : {};
  if (told) return { ...joinPhrases(told, WHENEVER_YOU_LIKE), progress, meaning: 'question' };
  const { answer, fit, remark, isDoubtful } = chooseReply(text, AFTER_BAD_NEWS);
  const chosen = fit >= LEAST_LIKELY_IN_PAUSE ? answer : undefined;
  if (chosen?.leadsTo === STAY) return { ...chosen.reaction, progress, meaning: 'answer', answer: chosen };
  if (!chosen && (remark === 'sorry' || isDoubtful))
    return { ...joinPhrases(AFTER_BAD_NEWS.otherwise, WHENEVER_YOU_LIKE), progress, meaning: 'other' };
  const reaction = chosen?.reaction ?? AFTER_BAD_NEWS.otherwise;
  const question = questionOf(turnAt(scene, before.turn), level);
  return { ...joinPhrases(reaction, question), progress: { ...progress, isPaused: false }, meaning: 'other' };
}

function replyInScene(written: string, scene: Scene, coach: Coach, level: string, before: Progress): Reply {
  const text = withoutCall(written, coach.name);
  const turn = turnNow(scene, before);
  if (turn === GONE) return { ...GONE.question, progress: before, meaning: 'other' };
  if (turn === AFTER_BAD_NEWS) return replyInPause(text, scene, level, before);
  const warning = warningFor(text, scene);
  if (warning) return { ...joinPhrases(warning, askedIn(turn.question)), progress: before, meaning: 'other' };
  const meaning = understand(text, turn);
  const progress = { ...before, replies: before.replies + 1 };
  const chosen = meaning.kind === 'answer' ? meaning.answer : undefined;
  const fitting = meaning.kind === 'answer' && (meaning.isFitting || !turn.otherwise) ? meaning.answer : undefined;
  const { told, isAsking } = questionIn(text, scene, turn, meaning);
  const hasAnswered = toldBeforeQuestion(text) !== undefined;
  // Whether the learner has answered: "There's a hair in my soup" answers "How is it?", but a question answers nothing.
  const isAnswer = hasAnswered || !(text.includes('?') || soundsAsking(text));
  const goesOn = isAnswer || offersHelp(turn) || invitesQuestions(turn) || !turn.question.english.includes('?');
  if (told) {
    const index = goesOn ? indexAfter(scene, before.turn, chosen?.leadsTo) : before.turn;
    const next = index === before.turn ? askedIn(turn.question) : questionOf(turnAt(scene, index), level);
    const misses = index === before.turn ? before.misses : 0;
    const isPaused = told.isListening;
    const said = joinPhrases(told, isPaused ? undefined : next);
    return { ...said, progress: { ...progress, turn: index, misses, isPaused }, meaning: 'question' };
  }
  const name = !ASKS_NAME.test(turn.question.english) && introducedIn(text);
  if (name) {
    const greeting = { english: `Nice to meet you, ${name}!`, chinese: `很高兴认识你，${name}！` };
    return { ...joinPhrases(greeting, askedIn(turn.question)), progress, meaning: 'hello' };
  }

  const isMereQuestion = isAsking && !goesOn && !fitting;
  if (!isMereQuestion && (meaning.kind === 'answer' || meaning.kind === 'other')) {
    // A sentence with "if" may share words with a suggested answer but mean something else, so only a sure match
    // chooses the next question.
    const followed = /\b(?:if|unless)\b/i.test(text) ? fitting : chosen;
    // Bad news after an invitation counts as a no: "My grandfather's funeral is on Saturday."
    const isSad = !fitting && meaning.remark === 'sorry';
    const refusal = isSad ? turn.answers.find(isNo) : undefined;
    const index = indexAfter(scene, before.turn, (followed ?? refusal)?.leadsTo);
    const reaction = isAsking
      ? (fitting?.reaction ?? NOT_LEARNED)
      : reactionTo(text, scene, turn, meaning, before.replies, fitting);
    const isPaused = isSad && !isAsking && !offersHelp(turn) && !isOnDuty(scene);
    const next = { ...progress, turn: index, misses: 0, isPaused };
    const hasAside = progress.replies % 3 === 2 && !isSad && !text.includes('?');
    const aside = hasAside ? coach.asides[Math.floor(progress.replies / 3) % coach.asides.length] : undefined;
    const spoken = joinPhrases(
      aside && reaction && beginAlike(aside, reaction) ? undefined : aside,
      reaction,
      meaning.asksBack ? turn.ownAnswer : undefined,
      chosen?.leadsTo === STAY ? undefined : questionOf(turnNow(scene, next), level),
    );
    return { ...spoken, progress: next, meaning: meaning.kind, answer: chosen };
  }
  if (meaning.kind === 'asksBack') return { ...joinPhrases(turn.ownAnswer, AND_YOU), progress, meaning: meaning.kind };
  if (meaning.kind === 'bye' && turn === LAST) return { ...LAST.answers[1]!.reaction, progress, meaning: 'bye' };
  const isAskedOften = before.misses + 1 >= MOST_MISSES && turn !== LAST;
  const kind = isMereQuestion ? 'question' : meaning.kind;
  const spoken = isAskedOften ? skipQuestion(scene, level, progress) : askAgain(kind, scene, turn, coach, progress);
  return { ...spoken, meaning: kind };
}

/**
 * Speech is only compared with the sentences that are expected. After any other the coach suggests typing, and guesses
 * nothing.
 */
function replyToUnclearSpeech(scene: Scene, before: Progress): Reply {
  const spoken = joinPhrases(
    {
      english: 'When you speak, I know the suggested answers, and “What about you?”. You can type everything else.',
      chinese: '说话时，我听得懂推荐回答，也听得懂 What about you? 想说别的，打字告诉我就行。',
    },
    askedIn(turnNow(scene, before).question),
  );
  return { ...spoken, progress: before, meaning: 'silence' };
}

const AND_YOU: Phrase = { english: 'And you?', chinese: '你呢？' };

const BEFORE_QUESTION: Partial<Record<Reply['meaning'], Phrase>> = {
  help: { english: "No problem, I'll help you.", chinese: '没关系，我来帮你。' },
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

/** The reply to a question that has no answer in `questions/`. */
const NOT_LEARNED: Phrase = {
  english: "I'm only a practice program, and I haven't learned that yet.",
  chinese: '我只是个陪练程序，这个还没学过。',
};
const NO_IDEA: Phrase = { english: "I don't know that, I'm afraid.", chinese: '这个我也不知道。' };

function skipQuestion(scene: Scene, level: string, progress: Progress): Spoken {
  const turn = indexAfter(scene, progress.turn);
  return { ...joinPhrases(ONWARD, questionOf(turnAt(scene, turn), level)), progress: { ...progress, turn, misses: 0 } };
}

/** Repeats the question in a friendly way, and never twice in the same words. */
function askAgain(kind: Reply['meaning'], scene: Scene, turn: Turn, coach: Coach, progress: Progress): Spoken {
  const name = {
    english: `I'm ${coach.name}, and I'm your partner today.`,
    chinese: `我是 ${coach.name}，今天陪你练习。`,
  };
  const hasAsked = kind === 'question' && progress.asked.some((said) => said.startsWith(NOT_LEARNED.english));
  const openings: typeof BEFORE_QUESTION = { ...BEFORE_QUESTION, name, question: hasAsked ? NO_IDEA : NOT_LEARNED };
  const opening = openings[kind];
  const tips = suggestedAnswers(turn).map(({ english, chinese }) => ({
    english: `You could say: “${english}”`,
    chinese: `你可以说：“${chinese}”`,
  }));
  // Whoever asks for help gets a suggested answer at once, others only when the coach has to ask once more.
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
