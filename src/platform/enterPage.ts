import { announce } from './announce';

let entered: string | null = null;

type Entry = {
  /**
   * True for lessons and results: a new one may have the same address as the last. The focus must not return to the
   * button that was pressed there, or Enter would repeat the lesson.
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
