import { firstNonEmpty, type JsonRecord } from '@/app/values/values';

export type AssistantAnswerPayload = {
  questionId: string | number;
  /** Number of the item in the lesson, from 1. */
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

/** Splits a sentence into words, and a single long word into two halves. */
export function answerSegments(english: string): string[] {
  const pieces = piecesOf(english);
  const letters = Array.from(pieces[0] ?? '');
  if (pieces.length !== 1 || letters.length <= UNCUT_LENGTH) return pieces;
  const half = Math.ceil(letters.length / 2);
  return [letters.slice(0, half).join(''), letters.slice(half).join('')];
}

/** Shows only the first letter of each word, and "_" for the others. */
export const answerMask = (english: string): string =>
  piecesOf(english)
    .map((piece) =>
      Array.from(piece, (letter, place) => (place && /[a-z]/i.test(letter) ? '_' : letter))
        .join(' ')
        .replace(/ (?=[,.;!?])/g, ''),
    )
    .join(' / ');

export function answerPayload(
  item: JsonRecord | undefined,
  index: number,
  total: number,
): AssistantAnswerPayload | null {
  const english = firstNonEmpty(item?.english, item?.word);
  if (!item || !english) return null;
  return {
    questionId: (item.id || item.wid || english) as string | number,
    index: index + 1,
    total,
    english,
    phonetic: firstNonEmpty(item.soundmark, item.us, item.uk),
    chinese: firstNonEmpty(item.chinese, item.translation),
    segments: answerSegments(english),
    mask: answerMask(english),
  };
}

/** The account's roles are a list or a single text. */
export function isStreamer(user: JsonRecord | null): boolean {
  if (!user) return false;
  const { roles, role } = user;
  const names = Array.isArray(roles) ? roles : String(roles || role || '').split(/[\s,|]+/);
  return user.isStreamer === true || names.some((name) => String(name).trim().toLowerCase() === 'streamer');
}
