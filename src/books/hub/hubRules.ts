/*
 * Turns the counts and stored records of the learner's books into plain values for the hub page.
 * Counts go through `pendingReviews` into one finished piece of advice; loose records go through
 * the pick functions into at most four uniform rows. `shelf.ts` uses the same `pendingReviews`, so
 * the shelf and the advice agree on the number of open reviews. The ring works in degrees
 * clockwise from the top: `ringSegments` yields angles in the form that `getArcPath` takes.
 * Nothing here keeps state, and the only outside input is the default clock of
 * `selectRecentBookItems`.
 */
import type { IconName } from '@/app/components/Icon';
import { asList, asRecord, firstNonEmpty, type JsonRecord } from '@/app/values/values';
import { BOOK_TONES } from '../colors';

// Rules for the page of all learner books: its advice, the newest words, and the ring that compares the books.

export type BookRoute = 'Review' | 'MistakeBook' | 'FavoriteBook' | 'Mastered';

export type Counts = {
  reviewCount: number;
  completedReviewCount: number;
  mistakeCount: number;
  favoriteCount: number;
  masteredCount: number;
};

/**
 * Never negative: 5 due with 7 completed gives 0, not -2.
 */
export const pendingReviews = ({ reviewCount, completedReviewCount }: Counts): number =>
  Math.max(0, reviewCount - completedReviewCount);

export type Advice = {
  key: 'review' | 'mistake' | 'favorite' | 'expand' | 'steady';
  title: string;
  description: string;
  primaryTag: string;
  secondaryTag: string;
  route: BookRoute | 'CoursePacks';
  tone: string;
  icon: IconName;
};

export const MANY_FAVORITES = 6;
export const HARDLY_ANYTHING = 2;

/**
 * The first matching rule wins, so the order of the blocks is the priority. With 10 due, 4
 * completed and 3 mistakes, the review advice is returned with 6 pending, and the mistakes appear
 * only in its secondary tag.
 */
export function getBooksInsightDecision(counts: Counts): Advice {
  const { reviewCount, mistakeCount, favoriteCount, masteredCount } = counts;
  const pending = pendingReviews(counts);
  if (pending > 0) {
    return {
      key: 'review',
      title: '复习优先',
      description: `今日还有 ${pending} 个待复习内容，先完成复习可以巩固记忆。`,
      primaryTag: '复习优先',
      secondaryTag: mistakeCount > 0 ? `${mistakeCount} 个错题待处理` : '先完成今日任务',
      route: 'Review',
      tone: BOOK_TONES.review,
      icon: 'notebook-check-outline',
    };
  }
  if (mistakeCount > 0) {
    return {
      key: 'mistake',
      title: '错题优先',
      description: `今日复习已完成，可以回头处理 ${mistakeCount} 个错题。`,
      primaryTag: '处理错题',
      secondaryTag: `${favoriteCount} 个收藏本`,
      route: 'MistakeBook',
      tone: BOOK_TONES.mistake,
      icon: 'book-remove-outline',
    };
  }
  // Both conditions must hold: 6 favourites against 5 mastered words match, 6 against 6 don't.
  if (favoriteCount >= MANY_FAVORITES && favoriteCount > masteredCount) {
    return {
      key: 'favorite',
      title: '整理收藏',
      description: `收藏本里有 ${favoriteCount} 个内容，可以挑选重点加入后续复习。`,
      primaryTag: '整理收藏',
      secondaryTag: '转化为复习材料',
      route: 'FavoriteBook',
      tone: BOOK_TONES.favorite,
      icon: 'star-outline',
    };
  }
  // This adds up the full `reviewCount`, not the pending rest. Three reviews that are all
  // completed already exceed the limit of 2 and lead to the steady advice.
  if (reviewCount + mistakeCount + favoriteCount + masteredCount <= HARDLY_ANYTHING) {
    return {
      key: 'expand',
      title: '扩充藏书',
      description: '当前藏书内容较少，可以先去书库添加适合自己的学习资源。',
      primaryTag: '去书库',
      secondaryTag: '添加学习资源',
      route: 'CoursePacks',
      tone: BOOK_TONES.library,
      icon: 'bookshelf',
    };
  }
  return {
    key: 'steady',
    title: '保持节奏',
    description: '今日复习已完成，可以继续整理收藏或扩充学习内容。',
    primaryTag: '继续学习',
    secondaryTag: `${favoriteCount} 个收藏本`,
    route: favoriteCount > 0 ? 'FavoriteBook' : 'CoursePacks',
    tone: BOOK_TONES.mastered,
    icon: 'chart-timeline-variant',
  };
}

/**
 * The word may sit on the item itself or inside its `content`; the item's own fields take
 * precedence.
 */
const pickWord = (item: JsonRecord): string => firstNonEmpty(item.english, item.word, asRecord(item.content).english);
const pickMeaning = (item: JsonRecord): string =>
  firstNonEmpty(item.chinese, item.meaning, asRecord(item.content).meaning);
/**
 * The order decides which date counts: an item with both `addedAt` and `masteredAt` is dated by
 * `addedAt`.
 */
const pickTime = ({ addedAt, createdAt, masteredAt, date }: JsonRecord): string =>
  firstNonEmpty(addedAt, createdAt, masteredAt, date);

export type RecentItem = { word: string; meaning: string; type: string; book: BookRoute; time: string };

export const MOST_RECENT = 4;

/**
 * An unreadable or empty time gives NaN, which becomes 0 here. Without that, the sort below would
 * compare with NaN and its order would be unreliable; with it, undated items go last.
 */
const timeValue = (time: string): number => new Date(time).getTime() || 0;

/**
 * One hour.
 */
const TOLERATED_CLOCK_ERROR_MS = 3_600_000;

type Books = readonly JsonRecord[];

/** The newest words of all books together. */
export function selectRecentBookItems(
  reviewBooks: Books,
  mistakeBooks: Books,
  favoriteBooks: Books,
  masteredElements: Books,
  now = Date.now(),
): RecentItem[] {
  // A time further ahead than the tolerance is blanked, so that a wrong date can't hold the top
  // place. If it is 12:00 now, 12:59 stays and 13:01 becomes empty; the item itself is kept.
  const pastTime = (time: string) => (timeValue(time) > now + TOLERATED_CLOCK_ERROR_MS ? '' : time);
  // `date` is the date of the whole book, used for items without a time of their own. Favourites
  // and mastered words pass none and stay undated in that case.
  const recent = (book: BookRoute, items: readonly unknown[], date?: unknown): RecentItem[] =>
    items.map(asRecord).map((item) => ({
      word: pickWord(item),
      meaning: pickMeaning(item),
      type: firstNonEmpty(item.type) || 'word',
      book,
      time: pastTime(pickTime(item) || firstNonEmpty(date)),
    }));
  // Items without a word are removed before the cut, or they would use up some of the four places.
  // The sort is stable, so items with equal times keep the order review, mistake, favourite,
  // mastered. A word that is in two books can appear twice.
  return [
    ...reviewBooks.flatMap(({ items, date }) => recent('Review', asList(items), date)),
    ...mistakeBooks.flatMap(({ mistakes, items, date }) => recent('MistakeBook', asList(mistakes ?? items), date)),
    ...favoriteBooks.flatMap(({ items }) => recent('FavoriteBook', asList(items))),
    ...recent('Mastered', masteredElements),
  ]
    .filter(({ word }) => word)
    .sort((one, other) => timeValue(other.time) - timeValue(one.time))
    .slice(0, MOST_RECENT);
}

type Point = { x: number; y: number };

/** A point on a circle; the angle is in degrees, clockwise from the top. */
function getArcPoint(centreX: number, centreY: number, radius: number, angle: number): Point {
  // Cosine and sine start at three o'clock, so 90 degrees are taken off to start at the top. As y
  // grows downwards on the screen, larger angles run clockwise: 0 gives the point above the
  // centre, 90 the point to its right.
  const radians = ((angle - 90) * Math.PI) / 180;
  return { x: centreX + radius * Math.cos(radians), y: centreY + radius * Math.sin(radians) };
}

export function getArcPath(centreX: number, centreY: number, radius: number, from: number, to: number): string {
  const [start, end] = [from, to].map((angle) => getArcPoint(centreX, centreY, radius, angle)) as [Point, Point];
  // The flag before the last 1 picks the longer way round for spans above 180 degrees: 0 to 270
  // needs 1, 0 to 90 needs 0. The last flag draws clockwise.
  return `M ${start.x} ${start.y} A ${radius} ${radius} 0 ${to - from > 180 ? 1 : 0} 1 ${end.x} ${end.y}`;
}

export type Segment = { color: string; from: number; to: number };

/** The segments of a ring, clockwise from the top; empty books have none. */
export function ringSegments(sources: readonly { color: string; count: number }[]): Segment[] {
  const total = sources.reduce((sum, { count }) => sum + count, 0);
  // Each segment starts where the previous one ended. Counts of 1, 0 and 3 give 0 to 90 and 90 to
  // 360, with nothing for the zero. If all counts are 0, the division by `total` is never reached.
  return sources.reduce<Segment[]>((segments, { color, count }) => {
    const from = segments.at(-1)?.to ?? 0;
    return count > 0 ? [...segments, { color, from, to: from + (count / total) * 360 }] : segments;
  }, []);
}

/** The narrowest window in which a count fits beside its icon. */
export const leastWidthFor = (count: number): number => (count > 999 ? 390 : 360);
