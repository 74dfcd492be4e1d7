import { textWorks } from '../collections.ts';
import { textOfBody } from '../files.ts';
import { answerTasks } from '../workerPool.ts';
import { mapTexts, type Task } from './joiner.ts';

answerTasks(async ([work, texts]: Task) => {
  const given = mapTexts(texts, (value) => (value instanceof Uint8Array ? textOfBody(value) : value));
  return Buffer.from(textWorks[work](given as never));
});
