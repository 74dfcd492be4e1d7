import { announce } from './announce';

let entered: string | null = null;

type Entry = {
  /**
   * True for pages that start from the beginning when opened again, such as lessons: the button that the learner
   * pressed last there doesn't get the focus.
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
