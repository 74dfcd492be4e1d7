import { announce } from './announce';

let entered: string | null = null;

/**
 * Tells screen readers of the page that has come to the front, by its address and title. In a browser, who goes by keys
 * goes on at its heading, or where they left it.
 */
export function enterPage(address: string, title: string): void {
  if (entered !== null && entered !== address) announce(title);
  entered = address;
}
