declare global {
  /** One entry for each playback. */
  var playedSounds: HTMLMediaElement[];
}

/** Runs in the page before its own scripts. */
export function recordPlayedSounds(): void {
  globalThis.playedSounds = [];
  const { play } = HTMLMediaElement.prototype;
  HTMLMediaElement.prototype.play = function (this: HTMLMediaElement) {
    this.addEventListener('playing', () => playedSounds.push(this), { once: true });
    return play.call(this);
  };
}
