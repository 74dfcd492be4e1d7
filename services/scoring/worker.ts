/*
 * Scores readings on a worker thread. The model and the similar words are loaded once, at the
 * start, and `score` uses both for each task. Tasks are answered only after one practice run on
 * made-up sound.
 */
import { workerData } from 'node:worker_threads';
import { answerTasks } from '../workerPool.ts';
import type { ExpectedWord, Pronunciation } from './expected.ts';
import { SAMPLE_RATE } from './mfccFeatures.ts';
import { readModel } from './model.ts';
import { openSimilarWords } from './similarWords.ts';
import { hear, scoreReading, type Scores } from './score.ts';

export type Reading = { samples: Int16Array; expected: readonly ExpectedWord[] };

const model = readModel();
const addSimilarWords = openSimilarWords(workerData as Pronunciation[]);
const score = ({ samples, expected }: Reading): Scores =>
  scoreReading(model, hear(model, samples), addSimilarWords(expected));

// Warms up the code, since the first score takes twice as long as later ones.
const bursts = Int16Array.from({ length: 2 * SAMPLE_RATE }, (_, i) =>
  i % 8000 < 4000 ? ((i * 7919) % 2000) - 1000 : 0,
);
score({ samples: bursts, expected: [{ text: 'a', pronunciations: [[['AH']]] }] });

answerTasks(async (reading: Reading) => score(reading));
