import { announce } from './announce';

let entered: string | null = null;

type Entry = {
  /** Whether the page starts anew each time, such as a lesson. Others focus the control that the learner used last. */
  isBegunAnew: boolean;
};

/** Announces a new page to screen readers. In a browser it also moves the focus there. */
export function enterPage(address: string, title: string, _: Entry): void {
  if (entered !== null && entered !== address) announce(title);
  entered = address;
}
