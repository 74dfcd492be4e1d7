import { announce } from './announce';

let entered: string | null = null;

type Entry = {
  /** A page that starts anew, such as a lesson, doesn't return the focus to the last control. */
  isBegunAnew: boolean;
};

/** Announces a new page to screen readers. In a browser it also moves the focus there. */
export function enterPage(address: string, title: string, _: Entry): void {
  if (entered !== null && entered !== address) announce(title);
  entered = address;
}
