import type { FastifyInstance } from 'fastify';
import { createServices } from '../../services/main.ts';
import { Time } from './time.ts';

/** What the devices of a storm have in common: time, chance and the services. */
export type World = {
  time: Time;
  random: () => number;
  services: FastifyInstance;
  /** The codes that were sent by SMS, by phone number. */
  codes: Map<string, string>;
  /** Told what happens, for whoever wants to watch. */
  note(...words: unknown[]): void;
};

export const BEGIN = '2026-03-02T09:00:00+08:00';

export function createWorld(note: World['note'] = () => {}): World {
  const codes = new Map<string, string>();
  const onCode = (phone: string, code: string) => codes.set(phone, code);
  const services = createServices({ dataFile: ':memory:', isDevelopment: true, onCode });
  return { time: new Time(BEGIN), random: () => 0, services, codes, note };
}
