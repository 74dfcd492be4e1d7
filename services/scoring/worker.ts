import { workerData } from 'node:worker_threads';
import { answerTasks } from '../workerPool.ts';
import type { ExpectedWord, Way } from './expected.ts';
import { SAMPLE_RATE } from './mfccFeatures.ts';
import { readModel } from './model.ts';
import { openRivals } from './rivals.ts';
import { hear, scoreReading, type Scores } from './score.ts';

export type Reading = { samples: Int16Array; expected: readonly ExpectedWord[] };

const model = readModel();
const addRivals = openRivals(workerData as Way[]);
const score = ({ samples, expected }: Reading): Scores =>
  scoreReading(model, hear(model, samples), addRivals(expected));

// A warm-up: the first scoring takes twice as long as later ones. The worker starts when the learner begins to read, so
// nobody waits for it.
const bursts = Int16Array.from({ length: 2 * SAMPLE_RATE }, (_, i) =>
  i % 8000 < 4000 ? ((i * 7919) % 2000) - 1000 : 0,
);
score({ samples: bursts, expected: [{ text: 'a', ways: [[['AH']]] }] });

answerTasks(async (reading: Reading) => score(reading));
