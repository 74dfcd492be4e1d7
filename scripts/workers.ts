// How many workers fit into this computer. Tools left alone start one for every processor, whatever the memory.
import { availableParallelism, totalmem } from 'node:os';

/** A container may have less than the computer. Without a limit, Node reports 0 or more than there is. */
export const memoryMb = Math.min(totalmem(), process.constrainedMemory() || Infinity) / 1024 ** 2;

/** The rest is for the system. */
export const usableMb = 0.9 * memoryMb;

/** `ownMb` is what a tool takes without its workers. It gets a worker for this share of the `processors`, if it can. */
type Tool = { processors: number; ownMb: number; workerMb: number };

/** As measured. */
const TOOLS = {
  // With more workers, a build takes as long.
  build: { processors: 0.5, ownMb: 1200, workerMb: 350 },
  tests: { processors: 0.75, ownMb: 2300, workerMb: 700 },
  // Two of them may be listening to learners, which takes 800 MB more for each.
  journeys: { processors: 0.75, ownMb: 2200, workerMb: 700 },
  storm: { processors: 0.75, ownMb: 200, workerMb: 500 },
} satisfies Record<string, Tool>;

export function workersFor(tool: keyof typeof TOOLS, processors = availableParallelism(), memory = usableMb): number {
  const { processors: share, ownMb, workerMb } = TOOLS[tool];
  return Math.max(1, Math.floor(Math.min(processors * share, (memory - ownMb) / workerMb)));
}

export const memoryFor = (tool: keyof typeof TOOLS, workers = workersFor(tool)): number =>
  TOOLS[tool].ownMb + workers * TOOLS[tool].workerMb;
