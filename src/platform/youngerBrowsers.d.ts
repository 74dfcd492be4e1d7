// Parts of a page that the oldest browsers lack, each with what makes up for that.

interface HTMLElement {
  /** `olderBrowsers.ts` */
  inert: boolean;
}

interface HTMLInputElement {
  /** Nobody waits for a picture that wasn't chosen: the next choice takes its place. */
  oncancel: ((event: Event) => void) | null;
}
