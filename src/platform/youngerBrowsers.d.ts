// Types of browser features that the oldest supported browsers lack, with what happens there.

interface HTMLElement {
  /** Added by `olderBrowsers.ts`. */
  inert: boolean;
}

interface HTMLInputElement {
  /** Without this event, a cancelled choice is never reported. Nothing waits for it: the next choice starts anew. */
  oncancel: ((event: Event) => void) | null;
}
