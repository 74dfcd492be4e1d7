/*
 * Uses `ModalWindow` as the layer in browsers, where key presses still pass.
 */
import { ModalWindow } from './modalWindow';
import type { PageLayer as contract } from './pageLayer';

export const modalsPassKeys: boolean = true;

export const PageLayer = ModalWindow satisfies typeof contract;
