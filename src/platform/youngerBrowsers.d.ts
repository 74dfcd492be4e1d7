// Types of browser features that the oldest supported browsers lack. The comments say what happens in those browsers.

interface HTMLElement {
  /** Added by `olderBrowsers.ts`. */
  inert: boolean;
}

interface HTMLInputElement {
  /** Called when the learner closes the file dialog without choosing a file. Older browsers never call this. */
  oncancel: ((event: Event) => void) | null;
}
