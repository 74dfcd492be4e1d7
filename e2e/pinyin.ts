/*
 * Imitates a Chinese input method through Chromium's debugging protocol, so that tests can type
 * into a field as with pinyin. The letters since the last choice are kept in one variable shared
 * by typing and Enter. While it is empty, Space and Enter are ordinary keys; otherwise they end
 * the composition.
 */
import type { Page } from '@playwright/test';

type ShownWhileComposing = 'letters' | 'a space' | 'nothing';

/** The space bar turns the typed letters into a Chinese word, and Enter keeps the letters. */
export async function openPinyinKeyboard(page: Page, shown: ShownWhileComposing) {
  const keyboard = await page.context().newCDPSession(page);
  let word = '';

  async function press(code: string, work: () => Promise<unknown>): Promise<void> {
    await keyboard.send('Input.dispatchKeyEvent', {
      type: 'rawKeyDown',
      key: 'Process',
      code,
      windowsVirtualKeyCode: 229,
    });
    await work();
    await keyboard.send('Input.dispatchKeyEvent', { type: 'keyUp', key: 'Process', code, windowsVirtualKeyCode: 229 });
  }
  async function show(): Promise<void> {
    // With "a space", the composition is set at the first letter and stays unchanged for the rest
    // of the word.
    if (shown === 'nothing' || (shown === 'a space' && word.length > 1)) return;
    // The letters are split after the second one: "tian" shows as "ti'an", while "ti" stays as it
    // is.
    const text = shown === 'letters' ? word.replace(/(?<=..)(?=.)/, "'") : ' ';
    await keyboard.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length });
  }
  const choose = async (text: string) => {
    word = '';
    await keyboard.send('Input.insertText', { text });
  };

  return {
    /** Leaves out punctuation. */
    async type(text: string): Promise<void> {
      for (const sign of text.replace(/[^a-z ]/gi, '')) {
        if (sign !== ' ') {
          word += sign;
          await press(`Key${sign.toUpperCase()}`, show);
        } else if (word) await press('Space', () => choose('天气'));
        else await page.keyboard.press('Space');
        await page.waitForTimeout(40);
      }
    },
    async enter(): Promise<void> {
      if (word) await press('Enter', () => choose(word));
      else await page.keyboard.press('Enter');
    },
  };
}
