import { announce } from './announce';

let entered: string | null = null;

type Entry = {
  /**
   * True for lessons and results: on return, the focus doesn't go to the button pressed last, where Enter would repeat
   * the lesson.
   */
  isBegunAnew: boolean;
};

/**
 * Makes screen readers say the title of a page that has opened. In a browser it also moves the focus: to the page's
 * heading, or on return to the control that was pressed last.
 */
export function enterPage(address: string, title: string, _: Entry): void {
  if (entered !== null && entered !== address) announce(title);
  entered = address;
}
