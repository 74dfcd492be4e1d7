/*
 * Turns practice events into plain maps and sets, and derives the statistics from these on demand.
 * The callbacks from `listener` fill the tallies of misses, learned words, answers and
 * completions; callers fill the other public members themselves. `figures` just reads this state,
 * so it can be called at any moment and again later. Days are texts such as 2025-01-01, which is
 * why they can be sorted, compared and cut as text. Limits and heat levels are passed in from the
 * app.
 */
import { addDays, DAY, shanghaiDay } from '../../src/app/values/days.ts';
import { SESSIONS_KEPT } from '../../src/data/collections/merge.ts';
import type { App } from './appCode.ts';
import type { Figures, PracticeListener } from './app.ts';

// Records what a simulated learner does in a year, and works out the statistics that the app has to show.

type Seconds = Map<string, number>;
type Answers = Map<string, number>;
type Choices = Pick<
  App,
  'FIRST_TARGET' | 'DUE_AFTER_DAYS' | 'LONGEST_PAUSE_MS' | 'STATUSES' | 'toHeatLevel' | 'FOOTPRINT_WEEK_ROWS'
>;

const count = <Key>(counts: Map<Key, number>, key: Key, more = 1) => counts.set(key, (counts.get(key) ?? 0) + more);

/**
 * Sorting makes the result independent of the order in which the learner did things.
 */
const byName = (counts: Iterable<readonly [string, number]>): Record<string, number> =>
  Object.fromEntries([...counts].sort(([one], [other]) => (one < other ? -1 : 1)));

export class ExpectedFigures {
  readonly misses = new Map<string, number>();
  /**
   * A set for each day, so a word that is learned twice on one day counts once.
   */
  readonly learnedByDay = new Map<string, Set<string>>();
  readonly favourites = new Set<string>();
  readonly mastered = new Set<string>();
  readonly completions = new Map<string, number>();
  /** When each question was last answered, by course and question. */
  readonly answers = new Map<string, Answers>();
  /** The same for lessons that were finished, with the time of their end. */
  readonly #finished = new Map<string, { at: number; answers: Answers }[]>();
  readonly days: Seconds = new Map();
  /**
   * Keyed by an id whose part before the last `::` names the course; `#lastSessions` groups by it.
   */
  readonly sessions: Seconds = new Map();
  readonly talk: Seconds = new Map();
  targetMinutes: number | undefined;

  /**
   * `deviceTime` is called again for every event that needs a time, so a word is filed under the
   * day that the device's clock shows at that moment.
   */
  listener(deviceTime: () => number): PracticeListener {
    return {
      missed: (word) => count(this.misses, word),
      learned: (word) => {
        const day = shanghaiDay(deviceTime());
        this.learnedByDay.set(day, (this.learnedByDay.get(day) ?? new Set()).add(word));
      },
      answered: (place, question) =>
        this.answers.set(place, (this.answers.get(place) ?? new Map()).set(question, deviceTime())),
      // Moves the answers of the place from the running lesson to the finished ones. `figures`
      // then no longer counts them as open answers, while `#reviewedToday` still finds them.
      completed: (place) => {
        count(this.completions, place);
        const lesson = { at: deviceTime(), answers: this.answers.get(place) ?? new Map() };
        this.#finished.set(place, [...(this.#finished.get(place) ?? []), lesson]);
        this.answers.delete(place);
      },
    };
  }

  figures(now: number, app: Choices): Figures {
    const today = shanghaiDay(now);
    const due = this.#dueWordsByDay(today, app.DUE_AFTER_DAYS);
    return {
      days: byName(this.days),
      today: this.days.get(today) ?? 0,
      target: this.targetMinutes ?? app.FIRST_TARGET,
      ranking: this.#ranking(today),
      mistakes: byName(this.misses),
      due: byName(due.map(([day, words]) => [day, words.length])),
      reviewed: total(due.map(([day, words]) => this.#reviewedToday(day, words, now, app.LONGEST_PAUSE_MS))),
      favourites: byName([...this.favourites].map((word) => [word, 1])),
      mastered: byName([...this.mastered].map((word) => [word, 1])),
      completions: byName(this.completions),
      answers: byName([...this.answers].map(([place, questions]) => [place, questions.size])),
      sessions: this.#lastSessions(),
      talk: byName(this.talk),
      counts: {
        mastered: this.mastered.size,
        favorites: this.favourites.size,
        mistakes: this.misses.size,
        reviews: this.learnedByDay.get(today)?.size ?? 0,
      },
      habit: this.#habit(today, app),
    };
  }

  /**
   * Puts a word under the first distance that matches. With distances of 1 and 2 days, a word
   * learned both yesterday and the day before is listed under yesterday alone. Mastered words are
   * left out from the start, and days without remaining words are omitted.
   */
  #dueWordsByDay(today: string, afterDays: readonly number[]): [day: string, words: string[]][] {
    const left = new Set(this.mastered);
    return afterDays.flatMap((days) => {
      const day = addDays(today, -days);
      const words = [...(this.learnedByDay.get(day) ?? [])].filter((word) => !left.has(word));
      for (const word of words) left.add(word);
      return words.length ? [[day, words]] : [];
    });
  }

  #reviewedToday(day: string, words: readonly string[], now: number, longestRest: number): number {
    // Must equal what `placeName` in practices.ts builds from pack, course and mode, or no answer
    // is found and the count is 0.
    const place = `review-book review-book-review-${day} dictation`;
    const finished = (this.#finished.get(place) ?? []).filter(({ at }) => shanghaiDay(at) === shanghaiDay(now));
    // A finished lesson is judged from the time of its end, the running one from now.
    const lessons = [...finished, { at: now, answers: this.answers.get(place) ?? new Map() }];
    const asked = lessons.flatMap(({ at, answers }) => questionsOfReview(answers, at, longestRest));
    // The colon keeps "art" from matching a question that ends in ":smart". A word counts once,
    // however many lessons asked it.
    return words.filter((word) => asked.some((question) => question.endsWith(`:${word}`))).length;
  }

  #lastSessions(): Record<string, number> {
    const ofCourse = Map.groupBy(this.sessions, ([id]) => id.slice(0, id.lastIndexOf('::')));
    return byName([...ofCourse.values()].flatMap((sessions) => byNewest(sessions).slice(0, SESSIONS_KEPT)));
  }

  #ranking(today: string): number[] {
    // The week may reach into another month or year. On Wednesday, 2025-01-01, it starts on
    // 2024-12-30, so the week's total can exceed the year's.
    const monday = addDays(today, -weekday(today));
    const week = Array.from({ length: 7 }, (_, day) => addDays(monday, day));
    const isIn = [
      (day: string) => day === today,
      (day: string) => week.includes(day),
      (day: string) => day.slice(0, 7) === today.slice(0, 7),
      (day: string) => day.slice(0, 4) === today.slice(0, 4),
    ];
    return isIn.map((isCounted) =>
      total([...this.days].flatMap(([day, seconds]) => (isCounted(day) ? [seconds] : []))),
    );
  }

  #habit(today: string, { STATUSES, toHeatLevel, FOOTPRINT_WEEK_ROWS }: Choices): Figures['habit'] {
    const secondsAgo = (days: number) => this.days.get(addDays(today, -days)) ?? 0;
    // Rounds each day by itself, so sums of these minutes can differ from `totalMinutes`, which
    // rounds once at the end.
    const minutesAgo = (days: number) => Math.round(secondsAgo(days) / 60);
    // Goes from Monday to Sunday. On a Wednesday, Monday is 2 days ago and Sunday is -4 days ago,
    // a day after today that normally has 0 minutes.
    const week = (weeksAgo: number) =>
      Array.from({ length: 7 }, (_, day) => minutesAgo(weekday(today) - day + weeksAgo * 7));
    // Row 0 is the current week, so reversing the rows puts the oldest week first.
    const [trendValues, weeks] = [week(0), [...FOOTPRINT_WEEK_ROWS.keys()].reverse().map(week)];
    const most = Math.max(...weeks.flat());
    const studied = [...this.days.keys()].filter((day) => this.days.get(day)).sort();
    const runUntil = (last: string) => {
      let run = 0;
      while (this.days.get(addDays(last, -run))) run += 1;
      return run;
    };
    // Without any studied day this is NaN, no limit matches, and the status falls through to the
    // text for no activity.
    const idle = (Date.parse(today) - Date.parse(studied.at(-1) ?? '')) / DAY;
    const [, status] = STATUSES.find(([days]) => idle <= days) ?? [];
    // Counts rounded minutes: a day with 20 seconds is 0 here and so not active, although
    // `studied` contains it.
    const activeDays = trendValues.filter(Boolean).length;
    return {
      trendValues,
      weeklyActiveDays: activeDays,
      // Like the app, this also counts days after today, which a wrong clock has recorded.
      weeklyStudyDays: studied.filter((day) => day >= addDays(today, -weekday(today))).length,
      weeklyCompletionPercent: Math.round((activeDays / 7) * 100),
      footprintHeatmap: weeks.map((days) => days.map((minutes) => toHeatLevel(minutes, most))),
      fourWeekTotalMinutes: total(weeks.flat()),
      trailing7DayMetrics: { avgMinutes: Math.round(total([0, 1, 2, 3, 4, 5, 6].map(minutesAgo)) / 7) },
      recentActiveStatus: status ?? (studied.length ? `${idle}天未活跃` : '暂无活跃'),
      // The streak until yesterday counts until the learner studies today.
      streakDays: runUntil(this.days.get(today) ? today : addDays(today, -1)),
      longestRun: Math.max(0, ...studied.map(runUntil)),
      studyDays: studied.length,
      totalMinutes: Math.round(total(this.days.values()) / 60),
    };
  }
}

/** Answers from before midnight also count, if the learner went on without a long break. */
function questionsOfReview(answers: Answers, now: number, longestRest: number): string[] {
  // The earliest answer counted so far. The filter moves it back step by step, which works only
  // because the answers are sorted from newest to oldest.
  let first = now;
  const counted = [...answers]
    .sort(([, one], [, other]) => other - one)
    .filter(([, moment]) => {
      // With a longest rest of 30 minutes and now at 00:20, answers at 00:05 and 23:50 count, but
      // one at 23:00 doesn't, being 50 minutes before 23:50. A dropped answer leaves `first`
      // alone, so older ones are dropped too.
      if (shanghaiDay(moment) < shanghaiDay(now) && first - moment > longestRest) return false;
      first = Math.min(first, moment);
      return true;
    });
  return counted.map(([question]) => question);
}

/** Monday is 0. */
const weekday = (day: string): number => (Date.parse(day) / DAY + 3) % 7;

const total = (numbers: Iterable<number>): number => [...numbers].reduce((sum, number) => sum + number, 0);

/**
 * Compares ids as text, so this is the order of time only if the part after the course grows with
 * time.
 */
const byNewest = (sessions: readonly (readonly [string, number])[]) =>
  sessions.toSorted(([one], [other]) => (one < other ? 1 : -1));
