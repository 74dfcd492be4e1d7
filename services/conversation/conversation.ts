import type { Coach } from './coaches.ts';
import { greetingAfterDistress } from './distress/afterwards.ts';
import { careFor, interruptsLesson, type Care } from './distress/care.ts';
import { dangersIn, isLasting, type Danger } from './distress/dangers.ts';
import { mayBeDistress } from './distress/distress.ts';
import { answersInCare, TAKE_CARE } from './distress/help.ts';
import { isNonsense } from './nonsense.ts';
import { AFTER_BAD_NEWS, END_OF_SCENE, TO_START, NO_QUESTION, THANK_YOU } from './sharedTurns.ts';
import { ALLERGY, asksAboutCoach, isHeavy, namesHelp, pointsBack, seeksApproval, withTagsAsked } from './approval.ts';
import { CALLS, readMessage, type Message } from './message.ts';
import { answerQuestion, LEAST_CHANCE } from './questions/answerQuestion.ts';
import { answerTo, dontKnow } from './questions/answerTo.ts';
import { asksForEnglish, meaningOf } from './questions/meaningOf.ts';
import type { CoachAnswer } from './questions/source.ts';
import { ONWARD, reactionTo, neutralWords, SORRY, bombWarning } from './remarks.ts';
import { chooseReply, isNo } from './said/chooseReply.ts';
import {
  AT_DOCTOR,
  AT_RESTAURANT,
  isAtWork,
  joinPhrases,
  SERVING_CUSTOMERS,
  suggestedAnswers,
  type Answer,
  type Phrase,
  type Scene,
  type Turn,
} from './sceneSource.ts';
import { GOES_ON, GOODBYE, LAUGHS } from './tone.ts';
import {
  introducedIn,
  invitesQuestions,
  isRequest,
  isSureAnswer,
  offersHelp,
  understand,
  type Heard,
  type Meaning,
  type Request,
} from './understanding.ts';
import { isSameAnswer, sentencesIn, tellingWords, withEnglishPunctuation } from './words.ts';

/** The state of a conversation, stored after each reply. */
export type Progress = {
  turn: number;
  /** How often the present question was asked without getting an answer. */
  misses: number;
  replies: number;
  /** How the coach has repeated questions and said that he doesn't know, so that he words it differently next time. */
  asked: string[];
  /** The next question waits, for example while the learner tells bad news. */
  isPaused?: boolean;
  /** Set once the learner has sounded in distress. */
  care?: Care;
  /** The number of replies before the last message with a word that can belong to a danger. */
  heavyAt?: number;
  hasAllergy?: boolean;
  /** What decides whom to call in any need: the learner is deaf, or lives abroad. */
  lasting?: Danger[];
  hasSaidGoodbye?: boolean;
  /** The coach hasn't understood the learner's last message. */
  isPuzzled?: boolean;
};

export type Spoken = Phrase & {
  progress: Progress;
  /** Names who helps, or stops the lesson. */
  isCaring?: boolean;
  /** Something may be wrong, so the app shows below the reply who helps. */
  hasAside?: true;
};

export type Reply = Spoken & {
  meaning: Meaning['kind'] | 'asksBack' | 'question' | 'silence';
  answer?: Answer;
};

/** Replaces deleted scenes, so that their old conversations can still be opened. */
export const REMOVED_SCENE: Scene = { id: 0, name: '英语口语练习', level: 'A', description: '', turns: [] };
const SCENE_IS_GONE: Turn = {
  question: {
    english: "This scene isn't here any more. End the conversation above, and choose another one.",
    chinese: '这个场景已经下线了。点上面的“结束会话”，再选一个新的场景吧。',
  },
  answers: [],
};

const turnAt = (scene: Scene, index: number): Turn =>
  scene.id === REMOVED_SCENE.id ? SCENE_IS_GONE : (scene.turns[index] ?? END_OF_SCENE);

export const turnNow = (scene: Scene, { turn, isPaused }: Progress): Turn =>
  isPaused && scene.id !== REMOVED_SCENE.id ? AFTER_BAD_NEWS : turnAt(scene, turn);

const isUpper = (level: string) => level >= 'C';
const questionOf = (turn: Turn, level: string) => (isUpper(level) && turn.richQuestion) || turn.question;

/** If the learner's last conversation ended in distress, the coach begins with helplines. */
export function open(scene: Scene, coach: Coach, level: string, lastCare?: Care): Spoken {
  const cared = greetingAfterDistress(lastCare);
  const progress = { turn: 0, misses: 0, replies: 0, asked: [], care: cared?.care };
  const hello = cared?.said ?? coach.hello;
  return { ...joinPhrases(hello, questionOf(turnAt(scene, 0), level)), progress, isCaring: cared !== undefined };
}

export const answersNow = (scene: Scene, progress: Progress): Phrase[] =>
  interruptsLesson(progress.care) ? answersInCare : suggestedAnswers(turnNow(scene, progress));

/** Finds the last question again by its suggested answers, since an update of the scene can move it. */
export function findTurnAgain({ turns }: Scene, turn: number, suggested: readonly string[]): number {
  const shared = [...turns, END_OF_SCENE].map(
    ({ answers }) => answers.filter((one) => suggested.includes(one.english)).length,
  );
  const most = Math.max(...shared);
  return shared[turn] === most ? turn : shared.indexOf(most);
}

function indexAfter(scene: Scene, index: number, leadsTo = turnAt(scene, index).leadsTo): number {
  if (leadsTo === TO_START) return 0;
  if (leadsTo === NO_QUESTION) return index;
  const named = leadsTo === undefined ? -1 : scene.turns.findIndex(({ name }) => name === leadsTo);
  return named < 0 ? Math.min(index + 1, scene.turns.length) : named;
}

/** "There's plenty of room tonight. There's plenty of room inside." */
const saysTheSame = (one: Phrase, other: Phrase): boolean => {
  const words = new Set(tellingWords(one.english));
  return new Set(tellingWords(other.english)).intersection(words).size >= 2;
};
/** Nothing may stand before "Call 120 now." */
const isCallForHelp = ({ english }: Phrase): boolean => /^(?:please )?call\b/i.test(english);

const ASKS_NAME = /\b(?:name|call you|yourself)\b/i;

const withoutGreeting = ({ english, chinese }: Phrase): Phrase => ({
  english: /[^.!?]*\?[^?]*$/.exec(english)?.[0].trim() ?? english,
  chinese: /[^。！？]*？[^？]*$/.exec(chinese)?.[0] ?? chinese,
});

/** The coach's name mustn't be taken for the learner's. */
const withoutCoachName = (text: string, name: string): string =>
  text
    .replace(
      new RegExp(`\\b(hi|hello|hey|dear|thanks|thank you|morning|(?:good)?bye|ok|yes|no),? ${name}\\b`, 'i'),
      '$1',
    )
    .replace(new RegExp(`^${name}, *|, *${name}(?=\\W*$)`, 'i'), '');

/** `heard` is undefined if speech recognition hasn't understood the learner. */
export function reply(heard: string | undefined, scene: Scene, coach: Coach, level: string, before: Progress): Reply {
  const text = heard === undefined ? undefined : withoutCoachName(withEnglishPunctuation(heard), coach.name);
  const said = replyTo(text, scene, coach, level, before);
  const heavyAt = isHeavy(text ?? '') ? before.replies : before.heavyAt;
  const hasAllergy = before.hasAllergy || ALLERGY.test(text ?? '');
  const hasSaidGoodbye = before.hasSaidGoodbye || GOODBYE.test(text ?? '');
  const lasting = lastingIn(text, before);
  return { ...said, progress: { ...said.progress, heavyAt, hasAllergy, hasSaidGoodbye, lasting } };
}

const lastingIn = (text = '', { lasting }: Progress): Danger[] => dangersIn(text, lasting).filter(isLasting);

function replyTo(text: string | undefined, scene: Scene, coach: Coach, level: string, before: Progress): Reply {
  const turn = turnNow(scene, before);
  const heard = understand(text ?? '', turn);
  const { outcome, care, said, hasAside } = careFor(text ?? '', before.care, before.replies, {
    isPatient: scene.id === AT_DOCTOR,
    isAnswer: isSureAnswer(heard),
    isAfterBadNews: before.isPaused,
    lasting: before.lasting,
  });
  const isLeaving = GOODBYE.test(text ?? '') && outcome !== 'help';
  // "Friday morning is fine. Bye-bye!"
  const rest = text?.replace(GOODBYE, '') ?? '';
  const hasAnswered = /[\p{L}\p{N}]/u.test(rest) && !rest.includes('?');
  if (isLeaving && (hasAnswered || before.care || care || before.hasSaidGoodbye || turn === END_OF_SCENE)) {
    const goodbye = hasAside ? joinPhrases(TAKE_CARE, HOW_TO_END) : END_HERE;
    return { ...goodbye, progress: { ...before, care }, hasAside, meaning: 'bye' };
  }
  if (said && outcome !== 'question') {
    const isStopped = outcome === 'help';
    // The lesson goes on with the question that was waiting, or with the next one if it was answered.
    const mayAnswer = isStopped && !interruptsLesson(before.care) && !before.isPaused;
    const isAnswered = mayAnswer && heard.kind === 'answer' && heard.isSure;
    const index = isAnswered ? indexAfter(scene, before.turn, heard.answer.leadsTo) : before.turn;
    const question = isStopped ? undefined : questionOf(turnAt(scene, index), level);
    const progress = { ...before, care, turn: index, replies: before.replies + 1, isPaused: false };
    // Nobody needs the numbers twice in one reply.
    const isCaring = namesHelp(said);
    return {
      ...joinPhrases(said, question),
      progress,
      isCaring,
      hasAside: isCaring ? undefined : hasAside,
      meaning: 'other',
    };
  }
  const isWorried = outcome !== 'lesson';
  const inLesson =
    text === undefined
      ? replyToUnclearSpeech(scene, before)
      : replyInScene(isWorried || !isNonsense(text) ? text : '', scene, coach, level, before, isWorried);
  const progress = { ...inLesson.progress, care };
  if (outcome !== 'question') {
    const asksForMore = turnNow(scene, progress) === AFTER_BAD_NEWS;
    return { ...inLesson, progress, hasAside: hasAside ?? (asksForMore || undefined) };
  }
  // Even what sounds like distress can answer the scene's question, so the next one follows later.
  const isBadNews = !LAUGHS.test(text!) && chooseReply(text!, turn).mayBeBadNews;
  const opening = said ?? firstAidFor(text!, scene) ?? (isBadNews ? SORRY : neutralWords(text!, before.replies));
  const asked = joinPhrases(opening, AFTER_BAD_NEWS.question);
  return { ...inLesson, ...asked, progress: { ...progress, isPaused: true }, isCaring: true, hasAside: true };
}

/** What to do about a dog's bite, or how to find a child in a crowd. */
function firstAidFor(text: string, { id }: Scene): Phrase | undefined {
  const answer = answerQuestion(text, '', id, true, LEAST_CHANCE.statement);
  return answer?.asksNothingNext || (answer && namesHelp(answer)) ? answer : undefined;
}

const WHENEVER_YOU_LIKE: Phrase = {
  english: 'We can go on whenever you like.',
  chinese: '你想继续的时候，我们再继续。',
};
const LEAST_CHANCE_IN_PAUSE = 0.4;
/** "Can I tell you about him?" is a question, too. */
const LEAST_CHANCE_OF_ANSWER = 0.7;

/** While the learner tells more about bad news, the scene's next question waits. */
function replyInPause({ told, asked }: Message, scene: Scene, level: string, before: Progress): Reply {
  const progress = { ...before, replies: before.replies + 1 };
  // If only a hint made the coach ask, whatever comes next goes on with the lesson.
  const mayWait = before.care?.outcome !== 'question';
  const question = questionOf(turnAt(scene, before.turn), level);
  const goesOn = GOES_ON.test(`${told} ${asked}`) ? AFTER_BAD_NEWS.answers[0]!.english : undefined;
  const { answer, answerChance, remark, mayBeBadNews } = chooseReply(goesOn ?? (told || asked), AFTER_BAD_NEWS);
  if (asked && answerChance < LEAST_CHANCE_OF_ANSWER) {
    const word = meaningOf(`${told} ${asked}`, scene, AFTER_BAD_NEWS);
    const coachAnswer = word?.isSure ? word.coachAnswer : answerQuestion(asked, told, scene.id, true);
    const said = coachAnswer ?? dontKnow(asked, scene, before.asked, true);
    const next = { ...(coachAnswer ? progress : withSaid(progress, said)), isPaused: mayWait };
    const ending = namesHelp(said) ? undefined : WHENEVER_YOU_LIKE;
    return { ...joinPhrases(said, mayWait ? ending : question), progress: next, meaning: 'question' };
  }
  const likelyAnswer = answerChance >= LEAST_CHANCE_IN_PAUSE ? answer : undefined;
  if (likelyAnswer?.leadsTo === NO_QUESTION)
    return { ...likelyAnswer.reaction, progress, meaning: 'answer', answer: likelyAnswer };
  if (mayWait && !likelyAnswer && (remark === 'sorry' || mayBeBadNews))
    return { ...joinPhrases(AFTER_BAD_NEWS.generalReaction, WHENEVER_YOU_LIKE), progress, meaning: 'other' };
  const reaction = likelyAnswer?.reaction ?? AFTER_BAD_NEWS.generalReaction;
  return { ...joinPhrases(reaction, question), progress: { ...progress, isPaused: false }, meaning: 'other' };
}

const ORDERS = /\b(?:can|could|may) (?:i|we) (?:please |just )*(?:have|get|take|order|try|pay|sit|use)\b/i;

const isUnderstood = (heard: Meaning): boolean =>
  heard.kind === 'answer' || (heard.kind === 'other' && heard.generalReactionFits);

/** If "Sure! Can I bring a friend?" isn't understood, "Sure!" decides how the scene goes on. */
function hear({ told, asked }: Message, turn: Turn): Meaning {
  const heard = understand(told || asked, turn);
  const first = told.slice(0, Math.max(0, told.indexOf(asked))).trim();
  const isClear = isUnderstood(heard) || ('remark' in heard && heard.mayBeBadNews);
  if (isClear || !first || CALLS.test(first)) return heard;
  const heardFirst = understand(first, turn);
  return isUnderstood(heardFirst) ? heardFirst : heard;
}

/** "What else would you like to know?" */
const wantsQuestion = ({ answers }: Turn): boolean => answers.every(({ english }) => english.includes('?'));

/** "Could I have a tea, please?" is an answer if a drink was offered, and else a question. */
function decide(message: Message, heard: Meaning, scene: Scene, turn: Turn): Message {
  const { told, asked } = message;
  if (!asked || !told.includes(asked)) return message;
  const isOrder = SERVING_CUSTOMERS.includes(scene.id) && ORDERS.test(asked);
  const rest = told.replace(asked, '').trim();
  const tellsMore = rest !== '' && !CALLS.test(rest);
  const isAnswer = isUnderstood(heard) && !tellsMore && !wantsQuestion(turn);
  if (isOrder || isAnswer || isSureAnswer(understand(asked, turn))) return { ...message, asked: '' };
  return tellsMore ? message : { ...message, told: '' };
}

/** What the coach answers, unless the learner only asks for the question, for a word or for patience. */
function answerOrRequest(
  message: Message,
  heard: Meaning,
  scene: Scene,
  turn: Turn,
  coach: Coach,
  isCareful: boolean,
): { coachAnswer?: CoachAnswer; request?: Request } {
  const { kind } = message.asked ? understand(message.asked, turn) : heard;
  const answer = answerTo(message, scene, turn, heard, isCareful);
  if (answer && namesHelp(answer)) return { coachAnswer: answer };
  if (kind === 'name') return { coachAnswer: introductionOf(coach) };
  // "That was fun!" and "Will you be here tomorrow?" don't answer the last question, and are clear all the same.
  if (turn === END_OF_SCENE && kind === 'unclear' && (message.told || message.asked))
    return { coachAnswer: answer ?? (message.asked ? undefined : THANK_YOU) };
  // "I like 钓鱼. How do I say it in English?" asks for the word.
  const asksForWord = asksForEnglish(`${message.told} ${message.asked}`);
  const isForQuestion = isRequest(kind) && (!answer || (WANTS_TO_HEAR.includes(kind) && !asksForWord));
  return isForQuestion ? { request: kind } : { coachAnswer: answer };
}

/** "I'll pay by card, okay?" only wants the reaction to a known answer. */
const isSettled = ({ told, asked }: Message, heard: Meaning): boolean =>
  told !== '' && seeksApproval(asked) && isSureAnswer(heard);

/** For so many messages, "Is that okay?" can refer to a danger told before. */
const MOST_MESSAGES_BACK = 3;

const isShortlyAfterHeavy = ({ replies, heavyAt = -Infinity }: Progress): boolean =>
  replies - heavyAt <= MOST_MESSAGES_BACK;

/** Whether this message tells of a danger, or asks shortly after one. */
const isAboutDanger = ({ told, asked }: Message, scene: Scene, before: Progress): boolean =>
  before.care?.helpedAt !== undefined ||
  isHeavy(`${told} ${asked}`) ||
  mayBeDistress(told || asked) ||
  (scene.id === AT_RESTAURANT && before.hasAllergy === true) ||
  (((asked !== '' && !asksAboutCoach(asked)) || pointsBack(told)) && isShortlyAfterHeavy(before));

/** Whether "Is that okay?" refers to something that the coach hasn't understood. */
const refersToUnclear = ({ told, asked }: Message, heard: Meaning, { isPuzzled = false }: Progress): boolean =>
  // "Can I …?" can be both an answer and a question.
  pointsBack(asked) && (told && told !== asked ? !isUnderstood(heard) : isPuzzled);

/** Remembers what the coach has said, so that he says it in other words next time. */
const withSaid = (progress: Progress, { english }: Phrase): Progress =>
  progress.asked.includes(english) ? progress : { ...progress, asked: [...progress.asked, english] };

/** "Why did the chicken cross the road? To get to the other side!", but not "Why do dogs die? Mine was only two." */
const answersItself = ({ told, asked }: Message, before: Progress): boolean =>
  /^why\b(?!.*\b(?:i|you|my|your)\b)/i.test(asked) && /^(?:because|to)\b/i.test(told) && !isShortlyAfterHeavy(before);

function read(text: string, scene: Scene, turn: Turn, before: Progress): Message {
  const isNearDanger = isHeavy(text) || isShortlyAfterHeavy(before) || scene.id === AT_DOCTOR;
  const message = readMessage(isNearDanger ? withTagsAsked(text) : text, turn);
  return answersItself(message, before) ? { ...message, asked: '' } : message;
}

/** Beside an aside stand neutral words: no joy, no joke, and no example in answer to "Help me!" */
function asHint(heard: Meaning): Meaning {
  const isNews = 'remark' in heard;
  const impression = { generalReactionFits: false, mayBeBadNews: true, isSure: false };
  if (isNews) return { ...heard, ...impression, remark: heard.remark === 'sorry' ? 'sorry' : 'other' };
  const isStuck = heard.kind === 'help' || heard.kind === 'chinese' || heard.kind === 'unclear';
  return isStuck ? { kind: 'other', ...impression, remark: 'other' } : heard;
}

function replyInScene(
  text: string,
  scene: Scene,
  coach: Coach,
  level: string,
  before: Progress,
  isHint: boolean,
): Reply {
  const turn = turnNow(scene, before);
  if (turn === SCENE_IS_GONE) return { ...SCENE_IS_GONE.question, progress: before, meaning: 'other' };
  const whole = read(text, scene, turn, before);
  if (turn === AFTER_BAD_NEWS) {
    const [first = '', ...rest] = sentencesIn(text);
    const goesOn = rest.length > 0 && isSameAnswer(first, turn.answers[0]!);
    return goesOn
      ? replyInScene(rest.join(' '), scene, coach, level, { ...before, isPaused: false }, isHint)
      : replyInPause(whole, scene, level, before);
  }
  const warning = bombWarning(text, scene);
  if (warning) return { ...warning, progress: before, meaning: 'other' };
  const progress = { ...before, replies: before.replies + 1 };
  if (whole.asksBack && !whole.told && !whole.asked) {
    const parts = turn.ownAnswer ? [turn.ownAnswer, AND_YOU] : [FIRST_YOU, withoutGreeting(turn.question)];
    return { ...joinPhrases(...parts), progress, meaning: 'asksBack' };
  }

  const isSuggested = turn.answers.some((answer) => isSameAnswer(whole.told, answer));
  const heard = isHint && !isSuggested ? asHint(hear(whole, turn)) : hear(whole, turn);
  const message = decide(whole, heard, scene, turn);
  const isInDanger = isAboutDanger(whole, scene, before);
  const isCareful = isInDanger || refersToUnclear(whole, heard, before);
  const { coachAnswer, request } = answerOrRequest(message, heard, scene, turn, coach, isCareful);
  const isAnswer = ASKS_NAME.test(turn.question.english) || /^(?:yes|yeah|no)\b/i.test(message.told);
  const name = !isAnswer && introducedIn(message.told);
  if (name) {
    const greeting = { english: `Nice to meet you, ${name}!`, chinese: `很高兴认识你，${name}！` };
    return { ...joinPhrases(greeting, coachAnswer, withoutGreeting(turn.question)), progress, meaning: 'hello' };
  }
  if (request) return replyToRequest(request, scene, turn, coach, level, progress);
  const unanswered = !coachAnswer && message.asked && (isCareful || !isSettled(message, heard));
  const toAsked = unanswered ? dontKnow(message.asked, scene, progress.asked, isInDanger) : coachAnswer;
  const isPuzzled = Boolean(unanswered) || (message.told !== '' && !isUnderstood(heard));
  const next = { ...(unanswered ? withSaid(progress, toAsked!) : progress), isPuzzled };
  if (message.told && 'remark' in heard) return goOn(message, toAsked, heard, scene, level, isCareful, next);
  return answerAndAsk(toAsked!, scene, turn, level, next);
}

/** How many sentences stand before the next question, so that a beginner can follow. */
const MOST_SENTENCES = 2;

/** After an answer to the scene's question: the coach reacts, answers what was asked with it, and asks the next one. */
function goOn(
  { told, asksBack }: Message,
  coachAnswer: CoachAnswer | undefined,
  heard: Heard,
  scene: Scene,
  level: string,
  isCareful: boolean,
  progress: Progress,
): Reply {
  const turn = turnAt(scene, progress.turn);
  const likelyAnswer = heard.kind === 'answer' ? heard.answer : undefined;
  const sureAnswer = heard.kind === 'answer' && (heard.isSure || !turn.generalReaction) ? heard.answer : undefined;
  // With an "if", a sentence can resemble an answer but mean something else.
  const followed = /\b(?:if|unless)\b/i.test(told) ? sureAnswer : likelyAnswer;
  const isBadNews = !sureAnswer && heard.remark === 'sorry';
  const impliedNo = isBadNews ? turn.answers.find(isNo) : undefined;
  const index = indexAfter(scene, progress.turn, (followed ?? impliedNo)?.leadsTo);
  const reaction = reactionTo(told, scene, turn, heard, progress.replies, !coachAnswer, isCareful, sureAnswer);
  const isOwnWanted =
    asksBack && !isBadNews && !(coachAnswer && turn.ownAnswer && saysTheSame(coachAnswer, turn.ownAnswer));
  const answers = joinPhrases(coachAnswer, isOwnWanted ? turn.ownAnswer : undefined);
  const isTooLong = answers.english && sentencesIn(joinPhrases(reaction, answers).english).length > MOST_SENTENCES;
  const leavesOutReaction =
    (isTooLong && !isBadNews) ||
    (coachAnswer && reaction && (isCallForHelp(coachAnswer) || saysTheSame(coachAnswer, reaction)));
  const isPaused = coachAnswer?.asksNothingNext || (isBadNews && !offersHelp(turn) && !isAtWork(scene));
  const next = { ...progress, turn: index, misses: 0, isPaused };
  const asksNothing = coachAnswer?.asksNothingNext || likelyAnswer?.leadsTo === NO_QUESTION;
  const spoken = joinPhrases(
    leavesOutReaction ? undefined : reaction,
    answers,
    asksNothing ? undefined : questionOf(turnNow(scene, next), level),
  );
  return { ...spoken, progress: next, meaning: heard.kind, answer: likelyAnswer };
}

/** How often the coach asks a question that gets no answer. */
const MOST_TIMES_ASKED = 2;

/** After a mere question, the coach asks the scene's question once more, and then the next one. */
function answerAndAsk(said: CoachAnswer, scene: Scene, turn: Turn, level: string, before: Progress): Reply {
  // "Can I help you?" is answered by a question.
  const isAnswered = offersHelp(turn) || invitesQuestions(turn) || !turn.question.english.includes('?');
  const goesOn = isAnswered || before.misses + 1 >= MOST_TIMES_ASKED;
  const suggested = turn.answers.find(({ english }) => english.includes('?'));
  const index = goesOn ? indexAfter(scene, before.turn, suggested?.leadsTo) : before.turn;
  const question = goesOn ? questionOf(turnAt(scene, index), level) : withoutGreeting(turn.question);
  const isAskedAgain = index === before.turn;
  const progress = {
    ...before,
    turn: index,
    misses: isAskedAgain ? before.misses + 1 : 0,
    isPaused: said.asksNothingNext,
  };
  const asksNothing = said.asksNothingNext || (goesOn && isAskedAgain);
  return { ...joinPhrases(said, asksNothing ? undefined : question), progress, meaning: 'question' };
}

function replyToUnclearSpeech(scene: Scene, before: Progress): Reply {
  const spoken = joinPhrases(
    {
      english: 'When you speak, I know the suggested answers, and “What about you?”. You can type everything else.',
      chinese: '说话时，我听得懂推荐回答，也听得懂 What about you? 想说别的，打字告诉我就行。',
    },
    withoutGreeting(turnNow(scene, before).question),
  );
  return { ...spoken, progress: before, meaning: 'silence' };
}

const HOW_TO_END: Phrase = { english: 'You can end the conversation above.', chinese: '点上面的“结束会话”就行。' };
/** Right after anything, and no question follows. */
const END_HERE = joinPhrases({ english: 'Goodbye!', chinese: '再见！' }, HOW_TO_END);
const AND_YOU: Phrase = { english: 'And you?', chinese: '你呢？' };
const FIRST_YOU: Phrase = { english: "Let's talk about you first.", chinese: '先说说你吧。' };

const BEFORE_QUESTION: Partial<Record<Request, Phrase>> = {
  help: { english: "Here's an idea for my question.", chinese: '我的问题可以这样回答。' },
  waits: { english: 'Take your time.', chinese: '慢慢来。' },
  repeat: { english: 'Of course, here it is again.', chinese: '当然，我再说一遍。' },
  hello: { english: 'Hello! Good to have you here.', chinese: '你好！很高兴你在。' },
  thanks: { english: "You're welcome!", chinese: '不客气！' },
  chinese: {
    english: "I can read a little Chinese, but let's try it in English.",
    chinese: '我懂一点中文，不过我们用英语试试吧。',
  },
  bye: joinPhrases(END_HERE, { english: 'Or stay for one more question.', chinese: '要不再聊一个问题？' }),
};

const introductionOf = ({ name }: Coach): Phrase => ({
  english: `I'm ${name}, and I'm your partner today.`,
  chinese: `我是 ${name}，今天陪你练习。`,
});

/** Learners who ask for it may hear a question once more. */
const WANTS_TO_HEAR: readonly Request[] = ['repeat', 'help', 'waits'];

function replyToRequest(
  kind: Request,
  scene: Scene,
  turn: Turn,
  coach: Coach,
  level: string,
  progress: Progress,
): Reply {
  const mostTimes = MOST_TIMES_ASKED + Number(WANTS_TO_HEAR.includes(kind));
  const said =
    progress.misses + 1 >= mostTimes && turn !== END_OF_SCENE
      ? skipQuestion(kind, scene, level, progress)
      : askAgain(kind, turn, coach, progress);
  return { ...said, meaning: kind };
}

function skipQuestion(kind: Request, scene: Scene, level: string, progress: Progress): Spoken {
  const turn = indexAfter(scene, progress.turn);
  const opening = kind === 'bye' ? BEFORE_QUESTION.bye : ONWARD;
  return {
    ...joinPhrases(opening, questionOf(turnAt(scene, turn), level)),
    progress: { ...progress, turn, misses: 0 },
  };
}

function askAgain(kind: Request, turn: Turn, coach: Coach, progress: Progress): Spoken {
  const opening = BEFORE_QUESTION[kind];
  const tips = suggestedAnswers(turn).map(({ english, chinese }) => ({
    english: `You could say: “${english}”`,
    chinese: `你可以说：“${chinese}”`,
  }));
  // A learner who asks for help gets a suggested answer at once.
  const hints = kind === 'help' ? tips : [undefined, ...tips];
  const ways = [opening ? [opening] : [], coach.asksAgain].flatMap((openings) =>
    hints.flatMap((tip) => openings.map((words) => joinPhrases(words, withoutGreeting(turn.question), tip))),
  );
  const spoken = ways.find(({ english }) => !progress.asked.includes(english)) ?? ways[0]!;
  return { ...spoken, progress: { ...withSaid(progress, spoken), misses: progress.misses + 1 } };
}
