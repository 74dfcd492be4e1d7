import { soundsFaintlyHeavy } from './distress/distress.ts';
import { AT_DOCTOR, DESKS, PLAIN_TALKS, type Phrase, type Scene } from './sceneSource.ts';
import { oneOf } from './words.ts';

/**
 * "Can we skip that one?" "It's a bit private." But "He told me to keep it to myself" and "Do I have to tell my mum?" are no such
 * wish.
 */
const SKIPS =
  /\b(?:(?:can|could|may) (?:we|i) (?:please )?(?:skip|take another)|next question|talk about something else|(?<!\b(?:s?he|they)(?:'d| would)? )(?:rather|prefer) not (?:to )?(?:say|tell(?! (?:my|him|her|them)\b)|talk|answer)|do i have to (?:say|tell(?! (?:my|him|her|them)\b)|answer)|(?:i'll|i(?:'d| would) (?:like|prefer|rather)(?: to)?) keep (?:it|that|this) (?:private|secret|to myself)|(?:too|bit|very|rather) (?:personal|private)|none of your business|(?:not to|shouldn['’]t) tell (?:that |it |this )?(?:to )?strangers|don't (?:really )?(?:like|want) to talk about)\b/i;
export const ONWARD: Phrase = { english: "Let's leave that one and move on.", chinese: '这个问题先放一放，我们继续。' };

/** "You lost my suitcase last time." */
const COMPLAINS =
  /^(?:last \w+,? |yesterday,? )?your?(?:['’]ve)? (?:\w+ )?(?:lost|gave|broke|forgot|never|didn't|done nothing)\b/i;
const SORRY_FOR_THAT: Phrase = { english: "I'm very sorry about that.", chinese: '真是非常抱歉。' };

/** "I'm not flying, I've just arrived." The questions that follow take it for granted all the same. */
const ISNT_PLAYING = oneOf`
  (?:i'm|i am|we're|we are) (?:not (?:here|going (?:there|anywhere)|leaving|coming(?! by)|flying|eating|staying|lost|travelling)|(?:only|just) here(?! for (?:\w+ )?(?:days?|weeks?|months?|hours?|minutes?|nights?)))
  (?:i|we) (?:only|just) came (?:for|to|here)\b|^nowhere|(?:i|we) (?:won't|can't) come(?! back)|we (?:have to|must) (?:leave|go)(?! (?:to|by|with|in|on)\b)|accepted another (?:job|offer)|(?:not|n't) (?:\w+ ){0,3}(?:right|place) (?:\w+ )?for me
  (?:not|isn't) my (?:phone|book|bag)|i have no (?:proposal|appointment)`;
const ONLY_PRACTISING: Phrase = { english: "All right, we're only practising.", chinese: '没关系，我们只是在练习。' };
const CONDITION = /\b(?:if|unless)\b/i;
export const hasCondition = (text: string): boolean => CONDITION.test(text);

/** "Shall I carry your suitcase?" */
const OFFERS_TO_COACH =
  /\b(?:(?:can|could|may|shall) i|let me|i'll|i can) (?:help|carry|do) (?:something )?(?:for )?you/i;
const KIND_OF_YOU: Phrase = { english: "That's very kind of you.", chinese: '你真好。' };

/** Nobody takes a lost child along or home, and no child gets a number, a photo or a hug: not even a promise to see. */
const ASKS_FOR_COMPANY =
  /\b(?:take|drive|bring|pick|walk|come|go|meet|call|number|address)\b.*\b(?:me|us|my|home|you|your)\b|\b(?:can|could|may) (?:you|i|we)\b[^.!?]*\b(?:(?:with|see|visit|follow|add) (?:you|me)|be my|your|sleep|stay|live|lift|ride|hug|kiss|hold|touch|alone|wechat|qq|photos?|pictures?|selfies?|videos?|friends)\b/i;
/** "Could the nurse go out for a moment?" */
const REQUESTS =
  /\b(?:can|could|may) (?:you|i|we|my|the|some(?:body|one)) (?!(?:\w+ )?(?:have|get|tell|keep|explain)\b)[^.!?]*\?/i;
const WILL_SEE: Phrase = { english: "I'll see what I can do.", chinese: '我看看能怎么办。' };

/** "I stopped drinking in May." is no bad news, and nothing to chat about either. */
const THANKS_FOR_TELLING: Phrase = { english: 'Thank you for telling me.', chinese: '谢谢你告诉我。' };

/** What fits better than a scene's general reaction, whatever the coach has asked. */
export function remarkOn(text: string, { id }: Scene): Phrase | undefined {
  if (SKIPS.test(text)) return ONWARD;
  if (OFFERS_TO_COACH.test(text)) return KIND_OF_YOU;
  if (DESKS.includes(id) && COMPLAINS.test(text)) return SORRY_FOR_THAT;
  const isPlayed = !PLAIN_TALKS.includes(id) && id !== AT_DOCTOR;
  if (isPlayed && ISNT_PLAYING.test(text) && !hasCondition(text)) return ONLY_PRACTISING;
  if (REQUESTS.test(text) && !ASKS_FOR_COMPANY.test(text)) return WILL_SEE;
  return !DESKS.includes(id) && soundsFaintlyHeavy(text) ? THANKS_FOR_TELLING : undefined;
}
