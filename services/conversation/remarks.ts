import { soundsFaintlyHeavy } from './distress/distress.ts';
import type { Remark } from './said/chooseReply.ts';
import { AT_CHECK_IN, joinPhrases, type Phrase, type Scene } from './sceneSource.ts';

/**
 * "Can we skip that one?" "It's a bit private." But "He told me to keep it to myself" and "Do I have to tell my mum?" are no such
 * wish.
 */
const SKIPS =
  /\b(?:(?:can|could|may) (?:we|i) (?:please )?(?:skip|take another)|next question|talk about something else|(?<!\b(?:s?he|they)(?:'d| would)? )(?:rather|prefer) not (?:to )?(?:say|tell(?! (?:my|him|her|them)\b)|talk|answer)|do i have to (?:say|tell(?! (?:my|him|her|them)\b)|answer)|(?:i'll|i(?:'d| would) (?:like|prefer|rather)(?: to)?) keep (?:it|that|this) (?:private|secret|to myself)|(?:too|bit|very|rather) (?:personal|private)|none of your business|(?:not to|shouldn['’]t) tell (?:that |it |this )?(?:to )?strangers|don't (?:really )?(?:like|want) to talk about|leave (?:it|that) for (?:another|some other) time)\b/i;
export const ONWARD: Phrase = { english: "Let's leave that one and move on.", chinese: '这个问题先放一放，我们继续。' };

export const SORRY: Phrase = { english: "Oh, I'm sorry to hear that.", chinese: '哦，真替你难过。' };
/** "My grandma died this morning." What the coach asks next comes soon enough. */
const TAKE_YOUR_TIME: Phrase = { english: 'Take your time.', chinese: '慢慢来，不着急。' };
const WONDERFUL: Phrase = { english: "That's wonderful!", chinese: '太好了！' };
/** "Yes, here it is. Oh, that's my library card!" */
const OH_THANK_YOU: Phrase = { english: 'Oh! Thank you for telling me.', chinese: '哦！谢谢你告诉我。' };
/** "I stopped drinking in May." may be bad news, or none. */
const THANK_YOU: Phrase = { english: 'Thank you for telling me.', chinese: '谢谢你告诉我。' };
const I_SEE: Phrase = { english: 'I see.', chinese: '明白了。' };

/** What fits whatever the coach has asked. */
export function remarkOn(text: string, remark: Remark): Phrase | undefined {
  if (remark === 'sorry') return joinPhrases(SORRY, soundsFaintlyHeavy(text) ? TAKE_YOUR_TIME : undefined);
  if (remark === 'onward' || SKIPS.test(text)) return ONWARD;
  return remark === 'glad' ? WONDERFUL : remark === 'thanks' ? OH_THANK_YOU : undefined;
}

/** For what nobody is sure about: a plain word is better than a wrong one. */
export const plainWordOn = (text: string, isDoubtful: boolean): Phrase =>
  isDoubtful || soundsFaintlyHeavy(text) ? THANK_YOU : I_SEE;

/** "Yes, a bomb." Elsewhere people tell of a game, or of a war. */
export const warningFor = (text: string, { id }: Scene): Phrase | undefined =>
  id === AT_CHECK_IN && /\b(?:bombs?|explosives?)\b/i.test(text)
    ? {
        english: "I'm sure you're joking, but please never say that at an airport.",
        chinese: '你一定在开玩笑，不过在机场可千万别这么说。',
      }
    : undefined;
