declare global {
  /** Resolves as soon as the browser has drawn what `find` looks for. */
  var seen: (find: () => unknown) => Promise<void>;
}

/**
 * Defines `seen` in a page. `seen` calls `find` after each change of the page, since a call in each frame would make
 * the browser draw more frames.
 */
export function addSeen(): void {
  globalThis.seen = (find) =>
    new Promise((resolve) => {
      const observer = new MutationObserver(look);
      observer.observe(document, {
        subtree: true,
        childList: true,
        characterData: true,
        attributeFilter: ['aria-label'],
      });
      document.addEventListener('focusin', look);
      look();
      function look(): void {
        if (!find()) return;
        observer.disconnect();
        document.removeEventListener('focusin', look);
        // A timer would wait until the page has done all its other tasks.
        requestAnimationFrame(() => void scheduler.postTask(resolve, { priority: 'user-blocking' }));
      }
    });
}
