declare global {
  /** All players that have sounded so far, once for each time. */
  var sounded: HTMLMediaElement[];
}

/** Runs in the page, before it begins. */
export function listen(): void {
  globalThis.sounded = [];
  const { play } = HTMLMediaElement.prototype;
  HTMLMediaElement.prototype.play = function (this: HTMLMediaElement) {
    this.addEventListener('playing', () => sounded.push(this), { once: true });
    return play.call(this);
  };
}
