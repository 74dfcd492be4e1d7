import { estimateInlineRowWidth, estimateTokenColumnWidth } from '@/text/fontFit';
import { normalizePOSLabel } from '@/text/labels';
import { roundHalfUp } from '@/text/rounding';
import { estimateSyntaxBlockHeight } from '@/text/syntaxFit';
import { blankWidth, unbrokenSize, wordWidth } from '@/text/wordWidth';
import { isGradable } from '../../engine/compareAnswers';
import type { SyntaxChunk } from '../../views/answer/sentenceStructure';
import type { SyntaxLook } from '../../views/answer/SyntaxStructure';
import type { DictationLayout } from './cardLayout';

/** Left padding of the box with the answer. */
export const PADDING_LEFT = 14;
/** Width of the box's padding and buttons. */
const BESIDE_ANSWER = PADDING_LEFT + 72;
/** Width of the button that shows the grammar, which is there only if the grammar fits. */
const GRAMMAR_BUTTON = 32;
/** Height of the box's margins, padding and border. */
const AROUND_ANSWER = 34;

/** The answer above a question is allowed to fill this share of the height. */
const MOST_HEIGHT = 0.3;
const LEAST_LABEL_SIZE = 12;
const LEAST_TEXT_SIZE = 16;

/** Its words can be tapped: with smaller letters, they would be too small for a finger. */
const LEAST_GRAMMAR_SIZE = 21;

/** The sizes that a long answer can have, as shares of the typed words' size. */
const TEXT_SIZES = [1, 0.9, 0.8, 0.7];
const GRAMMAR_SIZES = [...TEXT_SIZES, 0.6, 0.5, 0.4];

type Room = { width: number; /** Height of the exercise, without the on-screen keyboard. */ height: number };

type Grammar = Room & {
  chunks: readonly SyntaxChunk[];
  wordSize: number;
  showsPhonetic: boolean;
  showsMeaning: boolean;
};

/** Layout of the answer with its grammar; null if that doesn't fit at a readable size. */
export function layOutGrammar({ chunks, width, height, ...drawn }: Grammar): SyntaxLook | null {
  const looks = GRAMMAR_SIZES.flatMap((share) => {
    const wordSize = Math.max(Math.min(LEAST_GRAMMAR_SIZE, drawn.wordSize), roundHalfUp(drawn.wordSize * share));
    // An answer that is too tall is shown without phonetics and meanings, which the question below has, too.
    return [drawn, { ...drawn, showsPhonetic: false, showsMeaning: false }].map((one) =>
      lookOf({ width, ...one, wordSize }),
    );
  });
  const fits = (look: SyntaxLook): boolean =>
    chunks.every((chunk) => widthOf(chunk, look) <= width) && heightOf(chunks, look) <= height * MOST_HEIGHT;
  return looks.find(fits) ?? null;
}

function lookOf({ width, wordSize, showsPhonetic, showsMeaning }: Omit<Grammar, 'chunks' | 'height'>): SyntaxLook {
  const size = Math.max(LEAST_LABEL_SIZE, roundHalfUp(wordSize * 0.4));
  const label = { size, lineHeight: roundHalfUp(size * 1.35), gap: 2 };
  return {
    width,
    word: { size: wordSize, lineHeight: roundHalfUp(wordSize * 1.3) },
    badgeSize: size,
    role: { ...label, gap: 4 },
    phonetic: showsPhonetic ? label : null,
    meaning: showsMeaning ? label : null,
    paddingHorizontal: 10,
    paddingVertical: 6,
    wordGap: Math.max(6, blankWidth(wordSize)),
    badgeGap: 4,
    rowGap: 10,
    columnGap: 6,
    border: 3,
    radius: 8,
  };
}

const widthOf = ({ tokens, text }: SyntaxChunk, { word, badgeSize, wordGap, paddingHorizontal }: SyntaxLook) => {
  const words = tokens.length ? tokens : [{ word: text, pos: '' }];
  const columns = words.map(({ word: drawn, pos }) =>
    estimateTokenColumnWidth(drawn, normalizePOSLabel(pos), word.size, badgeSize),
  );
  return estimateInlineRowWidth(columns, wordGap) + 2 * paddingHorizontal;
};

function heightOf(chunks: readonly SyntaxChunk[], look: SyntaxLook): number {
  const { word, role, phonetic, meaning } = look;
  const lines = [word, phonetic, meaning].reduce((sum, line) => sum + (line?.lineHeight ?? 0), 0);
  const metrics = {
    scale: 1,
    wordFontSize: word.size,
    wordLineHeight: lines,
    posFontSize: look.badgeSize,
    roleFontSize: role.size,
    roleLineHeight: role.lineHeight,
    wordHorizontalPadding: look.paddingHorizontal,
    wordVerticalPadding: look.paddingVertical,
    tokenGap: look.wordGap,
    chunkColumnGap: look.columnGap,
    chunkRowGap: look.rowGap,
    posToWordGap: look.badgeGap,
    wordToRoleGap: role.gap,
  };
  return estimateSyntaxBlockHeight(chunks, metrics, look.width);
}

const LINE_HEIGHT = 1.35;

type PlainText = Room & { text: string; fontFamily: string; wordSize: number };

/** As large as the typed words, unless a long sentence would take too much height. */
export function layOutText({ text, fontFamily, wordSize, width, height }: PlainText) {
  const sizes = TEXT_SIZES.map((share) => Math.max(LEAST_TEXT_SIZE, roundHalfUp(wordSize * share)));
  const textWidth = wordWidth(text, fontFamily);
  const heightAt = (size: number) => Math.ceil((textWidth * size) / width) * size * LINE_HEIGHT;
  const wanted = sizes.find((size) => heightAt(size) <= height * MOST_HEIGHT) ?? sizes.at(-1)!;
  const fontSize = Math.floor(unbrokenSize(text, wanted, fontFamily, width));
  return { fontSize, lineHeight: roundHalfUp(fontSize * LINE_HEIGHT) };
}

export type Answer = {
  text: string;
  chunks: readonly SyntaxChunk[];
  /** Whether the learner chose to see the grammar. */
  wantsSyntax: boolean;
  showsPhonetic: boolean;
  showsMeaning: boolean;
};

/** Layout of the box with the answer above the question, and its estimated height. */
export function layOutHint(answer: Answer, { leading, isAtStart, field }: Card, room: Room) {
  const { text, chunks, wantsSyntax } = answer;
  const marginLeft = isAtStart ? leading - PADDING_LEFT : 0; // aligns the answer with the question
  const { fontFamily, size: wordSize } = field;
  const drawn = { width: room.width - marginLeft - BESIDE_ANSWER, height: room.height, wordSize };
  const look = chunks.length ? layOutGrammar({ ...answer, ...drawn }) : null;
  const width = look ? drawn.width : drawn.width + GRAMMAR_BUTTON;
  const plain = layOutText({ text, fontFamily, ...drawn, width });
  const isSyntax = look !== null && wantsSyntax;
  const height = isSyntax
    ? heightOf(chunks, look)
    : Math.ceil((wordWidth(text, fontFamily) * plain.fontSize) / width) * plain.lineHeight;
  return { text, chunks, marginLeft, look, plain, isSyntax, height: Math.min(height, room.height / 2) + AROUND_ANSWER };
}

type Card = Pick<DictationLayout, 'leading' | 'isAtStart' | 'field'>;
export type HintLayout = ReturnType<typeof layOutHint>;

/** Splits the text into its words, each with its index, and the text between them. */
export function piecesOf(text: string, words: readonly string[]) {
  const pieces: { text: string; word?: number }[] = [];
  let end = 0;
  for (const [place, word] of words.entries()) {
    const start = text.indexOf(word, end);
    if (start < 0 || !isGradable(word)) continue; // punctuation, or written differently in the text
    pieces.push({ text: text.slice(end, start) }, { text: word, word: place });
    end = start + word.length;
  }
  return [...pieces, { text: text.slice(end) }].filter((piece) => piece.text);
}
