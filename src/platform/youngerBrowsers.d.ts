// Types of browser features that the oldest supported browsers lack.

interface HTMLElement {
  /** Added by `olderBrowsers.ts`. */
  inert: boolean;
}

interface HTMLInputElement {
  /** Called when the learner cancels the file dialog, but not by older browsers. */
  oncancel: ((event: Event) => void) | null;
}
