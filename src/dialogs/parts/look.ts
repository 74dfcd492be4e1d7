import type { WindowSize } from '@/app/screen/screen';
import { useIsMobile, useWindow } from '@/app/screen/useWindow';
import { isWindowCutByKeyboard, useKeyboardHeight } from '@/platform/keyboard';
import { type DialogDesign, type Fit, fitDialog } from '../fitDialog';

/** A form's sizes before it shrinks to fit a small window. */
export type FormDesign = DialogDesign & {
  titleSize: number;
  footerHeight: number;
  submit: WindowSize;
  /** The space below the title and above the buttons, when the form is a page. */
  page: { headerBottom: number; footerTop: number };
};

/** On a phone, a form is a page; otherwise it is a card that shrinks with the window. */
export type Look = Fit & { isPage: boolean; keyboardHeight: number; design: FormDesign };

const asDrawn = (length: number) => length;

export function useLook(design: FormDesign): Look {
  const isPage = useIsMobile();
  const keyboardHeight = useKeyboardHeight();
  const { width, height } = useWindow();
  // An open keyboard must not shrink the card while somebody is typing.
  const window = { width, height: isWindowCutByKeyboard ? height + keyboardHeight : height };
  const fit = isPage ? { ...window, scale: 1, size: asDrawn, text: asDrawn } : fitDialog(design, window);
  return { ...fit, isPage, keyboardHeight, design };
}

/** Returns a text's font size and line height, which shrink with the dialog. */
export function letters({ size, text }: Pick<Fit, 'size' | 'text'>, fontSize: number, lineHeight: number) {
  const shown = text(fontSize);
  return { fontSize: shown, lineHeight: Math.max(size(lineHeight), Math.round(shown * 1.3)) };
}
