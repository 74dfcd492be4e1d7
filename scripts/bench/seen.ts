declare global {
  /** Ends as soon as a frame is out that shows what `find` looks for. */
  var seen: (find: () => unknown) => Promise<void>;
}

/** Runs in every page from its first moment. (Looking in each frame would make the page draw each frame.) */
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
        // A timer would wait behind whatever else the page has to do.
        requestAnimationFrame(() => void scheduler.postTask(resolve, { priority: 'user-blocking' }));
      }
    });
}
