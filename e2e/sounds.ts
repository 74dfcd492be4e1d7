declare global {
  /** All audio elements that have played so far, with one entry for each playback. */
  var sounded: HTMLMediaElement[];
}

/** Runs in the page before its own scripts, and fills `sounded`. */
export function listen(): void {
  globalThis.sounded = [];
  const { play } = HTMLMediaElement.prototype;
  HTMLMediaElement.prototype.play = function (this: HTMLMediaElement) {
    this.addEventListener('playing', () => sounded.push(this), { once: true });
    return play.call(this);
  };
}
