/*
 * Asks a question in a modal dialog that is built for one call and removed when it closes.
 * Buttons, clicks outside and going back merely close it; the onclose handler does all the
 * cleaning up and resolves the promise. The answer travels in the dialog's returnValue, as a
 * button's index in text form.
 */
import type { AlertQuestion, showAlert as contract } from './alert';
import { whenBack } from './back';

// The animation `shield` ignores taps at first, so that a double tap can't answer the question.
const STYLE = `
.alert { --text: #111827; --ground: #fff; --edge: transparent; --message: #4b5563; --cancel: #f3f4f6 }
.alert.dark { --text: #e5e7eb; --ground: #1f2937; --edge: #374151; --message: #9ca3af; --cancel: #374151 }
.alert { border: 1px solid var(--edge); border-radius: 24px; padding: 24px; max-width: min(360px, 100vw - 48px); box-sizing: border-box;
  font: 15px/1.6 system-ui, sans-serif; color: var(--text); background: var(--ground);
  box-shadow: 0 16px 48px rgb(0 0 0 / 0.3) }
.alert { animation: shield 350ms }
@keyframes shield { from, to { pointer-events: none } }
.alert::backdrop { background: rgb(0 0 0 / 0.5) }
.alert h2 { margin: 0 0 8px; font-size: 18px; line-height: 1.4 }
.alert p { margin: 0; white-space: pre-line; color: var(--message) }
.alert div { display: flex; flex-wrap: wrap; justify-content: flex-end; gap: 8px; margin-top: 20px }
.alert button { border: 0; border-radius: 12px; padding: 10px 18px; min-height: 44px; font: inherit; font-weight: 600;
  cursor: pointer; color: #fff; background: var(--main) }
.alert button.cancel { color: inherit; background: var(--cancel) }`;

function element<Tag extends keyof HTMLElementTagNameMap>(tag: Tag, text = ''): HTMLElementTagNameMap[Tag] {
  const created = document.createElement(tag);
  // Set as text, so a label with angle brackets is shown as written and creates no elements.
  created.textContent = text;
  return created;
}

function ask({ title, message, buttons }: AlertQuestion): Promise<number | null> {
  return new Promise((resolve) => {
    const dialog = element('dialog');
    const heading = element('h2', title);
    const row = element('div');
    // A root colour scheme of "dark" selects the dark colours in STYLE.
    dialog.className = `alert ${document.documentElement.style.colorScheme}`;
    dialog.ariaLabel = title;
    buttons.forEach(({ label, cancel }, index) => {
      const button = element('button', label);
      if (cancel) button.className = 'cancel';
      button.onclick = () => dialog.close(String(index));
      row.append(button);
    });
    dialog.append(element('style', STYLE), heading, element('p', message), row);
    dialog.onclick = (event) => {
      const { left, right, top, bottom } = dialog.getBoundingClientRect();
      const { clientX: x, clientY: y } = event;
      // Clicks on the backdrop and on the dialog's own padding both have the dialog as target, so
      // only the position tells them apart.
      if (event.target === dialog && (x < left || x > right || y < top || y > bottom)) dialog.close();
    };
    // The layer must be left however the dialog closes, or going back later would still reach this
    // question.
    const leaveLayers = whenBack(() => dialog.close());
    dialog.onclose = () => {
      leaveLayers();
      dialog.remove();
      // The first button gives "0", which is a non-empty string and so resolves to 0. Closing
      // without a button leaves "", which becomes null.
      resolve(dialog.returnValue ? Number(dialog.returnValue) : null);
    };
    // showModal throws for a dialog that isn't in the document yet.
    document.body.append(dialog);
    dialog.showModal();
  });
}

export const showAlert = ask satisfies typeof contract;
