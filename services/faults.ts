import { setTimeout as wait } from 'node:timers/promises';
import { Readable } from 'node:stream';
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { countOf, isFields, listOf } from './values.ts';

/** Simulated network failures for tests. The same `seed` gives the same failures. */
export interface FaultPlan {
  seed?: number;
  faults: Fault[];
}

export interface Fault {
  route: string;
  /** The fault's probability, from 0 to 1 (default). */
  chance?: number;
  times?: number;
  delayMs?: number;
  outcome?:
    | 'lose request' // nothing is done, and no reply comes
    | 'lose reply' // the request is carried out, but no reply comes
    | 'cut' // the reply ends in the middle
    | number; // refused with this HTTP status
}

export interface Faults {
  setPlan(plan: FaultPlan): void;
}

export function addFaults(
  app: FastifyInstance,
  plan: FaultPlan | undefined,
  nameOf: (request: FastifyRequest) => string,
): Faults {
  let random = seededRandom(0);
  let faults: (Fault & { left: number })[] = [];
  const struck = new WeakMap<FastifyRequest, Fault>();

  const setPlan = ({ seed, faults: planned }: FaultPlan) => {
    random = seededRandom(seed ?? 0);
    faults = planned.map((fault) => ({ ...fault, left: fault.times ?? Infinity }));
  };
  if (plan) setPlan(plan);

  app.addHook('preHandler', async (request, reply) => {
    const fault = faults.find(({ route, left }) => left > 0 && nameOf(request).includes(route));
    if (!fault || random() >= (fault.chance ?? 1)) return;
    fault.left -= 1;
    struck.set(request, fault);
    if (fault.delayMs) await wait(fault.delayMs);
    if (fault.outcome === 'lose request') {
      reply.hijack();
      request.raw.socket.destroy();
    } else if (typeof fault.outcome === 'number') {
      await reply.code(fault.outcome).send({ success: false, message: 'fault on demand' });
    }
  });

  app.addHook('onSend', async (request, _reply, payload) => {
    const outcome = struck.get(request)?.outcome;
    if (outcome === 'lose reply') request.raw.socket.destroy();
    const isWhole = typeof payload === 'string' || Buffer.isBuffer(payload);
    return outcome === 'cut' && isWhole ? Readable.from(firstHalf(Buffer.from(payload))) : payload;
  });

  return { setPlan };
}

async function* firstHalf(body: Buffer): AsyncGenerator<Buffer> {
  yield body.subarray(0, Math.ceil(body.length / 2));
  await wait(5); // the first half has gone out by then
  throw new Error('cut on demand');
}

export function readFaultPlan(body: unknown): FaultPlan {
  const { seed, faults } = isFields(body) ? body : {};
  return {
    seed: countOf(seed),
    faults: listOf(faults).filter((fault): fault is Fault => isFields(fault) && typeof fault.route === 'string'),
  };
}

export function seededRandom(seed: number): () => number {
  let state = seed >>> 0;
  return () => {
    // Linear congruential generator.
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0;
    return state / 2 ** 32;
  };
}
