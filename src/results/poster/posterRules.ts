/*
 * Holds the poster's rules apart from its drawing: the grade for an accuracy, the address behind
 * the QR code, text sizes, positions for each background and the choice of a variant and a quote.
 * The functions keep no state, and those that depend on chance accept a `random` function, which
 * makes their results predictable in tests.
 */
import { clamp, toText } from '@/app/values/values';

export type Grade = 'S' | 'A' | 'B' | 'C' | 'D';

/**
 * Must stay in descending order, because the first threshold reached decides. 90 misses 95 but
 * reaches 85, which gives "A"; with 60 at the top it would be "C". Anything below 60 falls through
 * to "D".
 */
const GRADES: readonly (readonly [number, Grade])[] = [
  [95, 'S'],
  [85, 'A'],
  [75, 'B'],
  [60, 'C'],
];

/** The grade for a percentage of right answers. */
export const resolveShareGrade = (accuracy: unknown): Grade =>
  GRADES.find(([least]) => typeof accuracy === 'number' && accuracy >= least)?.[1] ?? 'D';

/** The address of the download page, with the code of the learner who invites. */
export function shareAddress(downloadUrl: string, inviteCode: unknown): string {
  const code = toText(inviteCode).toUpperCase();
  // Without a code the address stays as it is, and without an address there is nothing to append
  // to, so the result is empty.
  if (!code || !downloadUrl) return downloadUrl;
  return `${downloadUrl}${downloadUrl.includes('?') ? '&' : '?'}iv=${encodeURIComponent(code)}`;
}

/**
 * A width of 360 gives 12.96, 10.8 and 13.68, all within their limits. An unmeasured width of 0 is
 * handled first, as the limits would otherwise turn it into the smallest sizes.
 */
export const posterTextSizes = (width: number) => {
  if (!width) return { english: 12, chinese: 10, name: 14 };
  return {
    english: clamp(width * 0.036, 10, 15),
    chinese: clamp(width * 0.03, 9, 12),
    name: clamp(width * 0.038, 11, 18),
  };
};

/**
 * Each value is a distance from that edge of the poster, or a share of its width.
 */
type Box = Partial<Record<'left' | 'right' | 'top' | 'bottom' | 'width', `${number}%`>>;
export type PosterLayout = { badge: Box; avatar: Box; name: Box; quote: Box; qr: Box; plate?: Box };

/**
 * `satisfies` checks the boxes but keeps the exact keys, from which `PosterVariant` is derived.
 * `right` and `bottom` count from the far edges: the red name runs from 46% to 72% across and from
 * 66.5% to 72% down.
 */
export const posterLayouts = {
  red: {
    badge: { left: '28%', top: '26%', width: '44%' },
    avatar: { left: '29.3%', top: '65%', width: '12.8%' },
    name: { left: '46%', right: '28%', top: '66.5%', bottom: '28%' },
    quote: { left: '11%', right: '11%', top: '75%' },
    qr: { left: '51%', top: '88%', width: '18%' },
  },
  green: {
    badge: { left: '29%', top: '25.5%', width: '42%' },
    avatar: { left: '27.4%', top: '58.2%', width: '14.4%' },
    name: { left: '46%', right: '31%', top: '60%', bottom: '35%' },
    quote: { left: '11%', right: '11%', top: '72%' },
    qr: { left: '54%', top: '89.7%', width: '18%' },
  },
  system: {
    badge: { left: '22%', top: '30%', width: '56%' },
    avatar: { left: '31.2%', top: '62.1%', width: '14%' },
    name: { left: '49%', right: '28%', top: '64%', bottom: '31%' },
    quote: { left: '10%', right: '10%', top: '73.5%' },
    // Further down, the poster's edge would cut off the QR code.
    qr: { left: '56.3%', top: '89.4%', width: '18%' },
    plate: { left: '22%', top: '61%', width: '56%' },
  },
} satisfies Record<string, PosterLayout>;

export type PosterVariant = keyof typeof posterLayouts;

/**
 * `random` has to stay below 1, as `Math.random` does, and the list must not be empty. Otherwise
 * the index would miss and the `!` would hide an undefined value.
 */
const pick = <Value>(values: readonly Value[], random: () => number): Value =>
  values[Math.floor(random() * values.length)]!;

export const pickVariant = (asked: string, random = Math.random): PosterVariant => {
  const variants = Object.keys(posterLayouts) as PosterVariant[];
  // "random" is not a key of `posterLayouts`, so it finds nothing and leads to a draw, as does any
  // unknown name.
  return variants.find((variant) => variant === asked) ?? pick(variants, random);
};

export type Quote = { en: string; zh: string };

/**
 * The poster gives each text a single line, so a long sentence would be cut off there.
 */
const QUOTES: readonly Quote[] = [
  { en: 'Keep learning every day.', zh: '每天坚持学习。' },
  { en: 'Practice makes progress.', zh: '练习带来进步。' },
  { en: 'Never stop learning.', zh: '永远不要停止学习。' },
  { en: 'Learn a little daily.', zh: '每天学一点。' },
  { en: 'English opens doors.', zh: '英语打开机会之门。' },
  { en: 'Speak with confidence.', zh: '自信地开口说。' },
  { en: 'Words build your world.', zh: '词汇构建你的世界。' },
  { en: 'One word at a time.', zh: '一次一个单词。' },
  { en: 'Keep improving your English.', zh: '持续提升英语。' },
  { en: 'Make English a habit.', zh: '让英语成为习惯。' },
  { en: 'Learn today, shine tomorrow.', zh: '今天学习，明天闪耀。' },
  { en: 'Small efforts, big results.', zh: '小努力，大收获。' },
  { en: 'Enjoy the learning journey.', zh: '享受学习旅程。' },
  { en: 'Every word brings growth.', zh: '每个单词带来成长。' },
  { en: 'Speak more, fear less.', zh: '多说，少害怕。' },
  { en: 'Your English will improve.', zh: '你的英语会进步。' },
  { en: 'Keep your English alive.', zh: '保持英语学习。' },
  { en: 'Progress comes with practice.', zh: '进步来自练习。' },
  { en: 'Learn English, change yourself.', zh: '学英语，改变自己。' },
  { en: 'A little English every day.', zh: '每天一点英语。' },
];

/**
 * Draws anew on each call, so a component that needs a steady quote has to keep the result.
 */
export const pickQuote = (random = Math.random): Quote => pick(QUOTES, random);
