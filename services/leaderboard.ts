/*
 * Ranks learners by their learning time in a day, week, month or year, and adds the place of
 * whoever asks. The period becomes a range of days, for which `scoresOf` sums up each learner's
 * file. The sums are cached per store and period, so later requests only query files that are new
 * to them.
 */
import type { Leaderboard } from '../src/app/values/contract.ts';
import { addDays, shanghaiDay, startOfWeekMonday } from '../src/app/values/days.ts';
import { unnamed } from '../src/app/values/phoneNumber.ts';
import { learnerOf, pictureAddress, userIdOf, type SignIn } from './accounts.ts';
import type { Store } from './store.ts';
import { countOf, isDay } from './values.ts';

/**
 * Both ends are included and compared as text, so a month can end on day 31 even in February. An
 * unknown period means the single day.
 */
function periodAround(day: string, period: string): [from: string, to: string] {
  if (period === 'yearly') return [`${day.slice(0, 4)}-01-01`, `${day.slice(0, 4)}-12-31`];
  if (period === 'monthly') return [`${day.slice(0, 7)}-01`, `${day.slice(0, 7)}-31`];
  if (period !== 'weekly') return [day, day];
  const first = startOfWeekMonday(day);
  return [first, addDays(first, 6)];
}

/** Each listed learner takes a database query. */
const MOST_LISTED = 1000;

interface Score {
  phone: string;
  scoreSeconds: number;
}

type SecondsByFile = Map<unknown, number>;
/**
 * Sums are kept by file id, so they only stay right while the content behind an id stays the same.
 */
const sumsOf = new WeakMap<Store, Map<string, SecondsByFile>>();
/** Enough for the rankings of this day, week, month and year, and around midnight also for yesterday's. */
const MOST_CACHED_PERIODS = 8;

function scoresOf(store: Store, from: string, to: string): Score[] {
  const periods = sumsOf.get(store) ?? new Map<string, SecondsByFile>();
  const earlier = periods.get(from + to);
  const sums: SecondsByFile = new Map();
  // `total` gives 0 instead of null when no day matches.
  const sum = (file: unknown) =>
    store.sql.get`SELECT total(day.value) AS seconds FROM files, json_each(body, '$.learningTimeHistory') AS day
      WHERE files.id = ${file as number} AND day.key BETWEEN ${from} AND ${to} AND day.value > 0`!.seconds as number;
  const copies = store.sql.all`SELECT phone, file FROM cloudCopies WHERE collection = 'learningTime' ORDER BY phone`;
  const scores = copies.map(({ phone, file }) => {
    // `??` also reuses a cached 0, so files without learning time aren't summed again.
    const scoreSeconds = earlier?.get(file) ?? sum(file);
    sums.set(file, scoreSeconds);
    return { phone: String(phone), scoreSeconds };
  });
  // Deleting the period first moves it to the end of the map, so that `slice` drops the one unused
  // for longest.
  periods.delete(from + to);
  sumsOf.set(store, new Map([...periods, [from + to, sums] as const].slice(-MOST_CACHED_PERIODS)));
  // The sort is stable: equal scores stay in the order of their phone numbers.
  return scores
    .filter(({ scoreSeconds }) => scoreSeconds > 0)
    .toSorted((one, other) => other.scoreSeconds - one.scoreSeconds);
}

export function leaderboard(
  store: Store,
  { phone: me }: SignIn,
  { date, periodType, limit }: { date: string; periodType: string; limit: number },
  origin: string,
): Leaderboard {
  const [from, to] = periodAround(isDay(date) ? date : shanghaiDay(Date.now()), periodType);
  const scores = scoresOf(store, from, to);
  // A limit of 0 lists as many as `MOST_LISTED` allows. The rank is searched in all scores, even
  // beyond the list, and is -1 + 1 = 0 for somebody without learning time.
  return {
    list: scores.slice(0, Math.min(countOf(limit) || MOST_LISTED, MOST_LISTED)).map(({ phone, scoreSeconds }) => {
      const { id, nickname, signature, avatar } = learnerOf(store, phone)!;
      return {
        // `userIdOf` contains the phone number, which others must not see.
        userId: phone === me ? userIdOf(me) : id,
        nickname: nickname || unnamed(phone),
        signature,
        scoreSeconds,
        avatar: pictureAddress(avatar, origin),
      };
    }),
    me: {
      userId: userIdOf(me),
      rank: scores.findIndex(({ phone }) => phone === me) + 1,
      scoreSeconds: scores.find(({ phone }) => phone === me)?.scoreSeconds ?? 0,
    },
  };
}
