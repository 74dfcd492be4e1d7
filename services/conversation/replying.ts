import { answerTasks } from '../workerPool.ts';
import { coachOf } from './coaches.ts';
import { open, reply } from './conversation.ts';
import { sessionFeedback } from './feedback.ts';
import { readScenes } from './sceneSource.ts';

// Runs in worker threads, so that a text that takes very long to process delays only its writer.

const works = { reply, sessionFeedback };

export type Works = typeof works;
export type Task = [work: keyof Works, ...given: unknown[]];

// Warm-up: the first replies take long, since they compile the patterns.
const scene = readScenes()[0]!.scenes[0]!;
const coach = coachOf(1);
const { progress } = open(scene, coach, 'A');
for (const text of ['I like music, but my brother is ill. What about you?', 'Can I bring two friends?'])
  reply(text, scene, coach, 'A', progress);

answerTasks(async ([work, ...given]: Task) => (works[work] as (...given: unknown[]) => unknown)(...given));
