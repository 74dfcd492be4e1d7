/*
 * Ties a pure step function to a React component: events go into one machine for each mounted
 * component, its state comes back out, and its effects go to the component's callback. The machine
 * outlives single renders, so it reaches that callback through a variable.
 */
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { createMachine, type Due, type Turn } from '@/study/machine';

type Step<State, Event, Effect> = (state: State, event: Event, turn: Turn<Effect>) => State;
type Perform<Effect, Event> = (effect: Effect, send: (event: Event) => void) => void;

function openMachine<State extends { due: Due<Event> | null }, Event, Effect>(
  start: State,
  step: Step<State, Event, Effect>,
) {
  let perform: Perform<Effect, Event> = () => {};
  const machine = createMachine<State, Event, Effect, object>({
    start,
    step,
    context: () => ({}),
    perform: (effect, send) => perform(effect, send),
    isAwake: () => true,
  });
  return {
    machine,
    heed(latest: Perform<Effect, Event>): void {
      perform = latest;
    },
  };
}

/** Runs a state machine until the component unmounts. `perform` carries out side effects, such as sounds. */
export function useStepMachine<State extends { due: Due<Event> | null }, Event, Effect>(
  start: () => State,
  step: Step<State, Event, Effect>,
  perform: Perform<Effect, Event>,
) {
  const [{ machine, heed }] = useState(() => openMachine(start(), step));
  // Without a dependency list this runs after each render; otherwise effects would keep the props
  // and state of the first one.
  useEffect(() => heed(perform));
  useEffect(() => machine.close, [machine]);
  return [useStore(machine), machine.send, machine] as const;
}
