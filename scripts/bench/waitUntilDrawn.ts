declare global {
  var waitUntilDrawn: (find: () => unknown) => Promise<void>;
}

/** Looks for the element after each change of the page: looking in each animation frame would cause more drawing. */
export function addWaitUntilDrawn(): void {
  globalThis.waitUntilDrawn = (find) =>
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
