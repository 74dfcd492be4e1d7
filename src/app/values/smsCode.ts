import { phoneDigits } from './values';

/** The service sends the next code no sooner, unless it says otherwise. */
export const CODE_RESEND_WAIT_SECONDS = 60;

/** The six digits of a code that came by SMS, however they were typed or pasted. */
export const readCode = (text: string): string => phoneDigits(text).slice(0, 6);
