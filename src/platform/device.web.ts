/*
 * Describes a browser with neutral values: version 0, no status bar.
 */
import type { Device } from './device';

export const device: Device = { systemVersion: 0, name: 'browser', statusBarHeight: 0 };
