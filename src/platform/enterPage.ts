import { announce } from './announce';

let entered: string | null = null;

type Entry = {
  /**
   * A practice or a result is another one each time, though its address is the same: on the button that was pressed in the
   * last one, Enter would repeat the lesson.
   */
  isBegunAnew: boolean;
};

/**
 * Tells screen readers of the page that has come to the front, by its address and title. In a browser, who goes by keys
 * goes on at its heading, or where they left it.
 */
export function enterPage(address: string, title: string, _: Entry): void {
  if (entered !== null && entered !== address) announce(title);
  entered = address;
}
