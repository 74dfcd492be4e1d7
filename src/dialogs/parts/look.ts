import type { WindowSize } from '@/app/screen/screen';
import { useIsMobile, useWindow } from '@/app/screen/useWindow';
import { isWindowCutByKeyboard, useKeyboardHeight } from '@/platform/keyboard';
import { type DialogDesign, type Fit, fitDialog } from '../fitDialog';

/** The card of a form as it was drawn. */
export type FormDesign = DialogDesign & {
  titleSize: number;
  footerHeight: number;
  submit: WindowSize;
  /** What a page keeps free below its title and above its buttons. */
  page: { headerBottom: number; footerTop: number };
};

/** How a form is drawn in this window: as a card in the sizes of its design, or as a page in fixed sizes. */
export type Look = Fit & { isPage: boolean; keyboardHeight: number; design: FormDesign };

const asDrawn = (length: number) => length;

export function useLook(design: FormDesign): Look {
  const isPage = useIsMobile();
  const keyboardHeight = useKeyboardHeight();
  const { width, height } = useWindow();
  // A card moves out of the keyboard's way; it doesn't shrink while somebody writes in it.
  const window = { width, height: isWindowCutByKeyboard ? height + keyboardHeight : height };
  const fit = isPage ? { ...window, scale: 1, size: asDrawn, text: asDrawn } : fitDialog(design, window);
  return { ...fit, isPage, keyboardHeight, design };
}

/** Letters of the look, and the lines they stand on. */
export function letters({ size, text }: Pick<Fit, 'size' | 'text'>, fontSize: number, lineHeight: number) {
  const shown = text(fontSize);
  return { fontSize: shown, lineHeight: Math.max(size(lineHeight), Math.round(shown * 1.3)) };
}
