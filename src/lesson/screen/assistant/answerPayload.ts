import { firstText, type JsonRecord } from '@/app/values/values';

/** A question's answer, as the device beside the streamer reads it. */
export type AssistantAnswerPayload = {
  questionId: string | number;
  /** From 1. */
  index: number;
  total: number;
  english: string;
  phonetic: string;
  chinese: string;
  segments: string[];
  mask: string;
};

const piecesOf = (english: string): string[] => english.split(/\s+/).filter(Boolean);

const UNCUT_LENGTH = 4;

/** Words of a sentence; a long single word comes in two halves. */
export function answerSegments(english: string): string[] {
  const pieces = piecesOf(english);
  const letters = Array.from(pieces[0] ?? '');
  if (pieces.length !== 1 || letters.length <= UNCUT_LENGTH) return pieces;
  const half = Math.ceil(letters.length / 2);
  return [letters.slice(0, half).join(''), letters.slice(half).join('')];
}

/** Each word's first letter, and a line for each other one. */
export const answerMask = (english: string): string =>
  piecesOf(english)
    .map((piece) =>
      Array.from(piece, (letter, place) => (place && /[a-z]/i.test(letter) ? '_' : letter))
        .join(' ')
        .replace(/ (?=[,.;!?])/g, ''),
    )
    .join(' / ');

/** Null when there is no answer to show. */
export function answerPayload(
  item: JsonRecord | undefined,
  index: number,
  total: number,
): AssistantAnswerPayload | null {
  const english = firstText(item?.english, item?.word);
  if (!item || !english) return null;
  return {
    questionId: (item.id || item.wid || english) as string | number,
    index: index + 1,
    total,
    english,
    phonetic: firstText(item.soundmark, item.us, item.uk),
    chinese: firstText(item.chinese, item.translation),
    segments: answerSegments(english),
    mask: answerMask(english),
  };
}

/** Roles come as a list or as one text. */
export function isStreamer(user: JsonRecord | null): boolean {
  if (!user) return false;
  const { roles, role } = user;
  const names = Array.isArray(roles) ? roles : String(roles || role || '').split(/[\s,|]+/);
  return user.isStreamer === true || names.some((name) => String(name).trim().toLowerCase() === 'streamer');
}
