import { Dimensions, PixelRatio } from 'react-native';
import { env } from '@/app/config/env';
import { appPackage } from '@/platform/appPackage';
import { device } from '@/platform/device';

/** Widths up to this are a phone's, up to the next a tablet's, above a desktop's. */
export const MOBILE_MAX_WIDTH = 767;
export const TABLET_MAX_WIDTH = 1024;

const REFERENCE_WIDTH = 375;

export type WindowSize = { width: number; height: number };

/**
 * Window sizes are whole points everywhere: a browser reports halves, and every "exactly 768" must mean
 * the same width.
 */
export const roundWindow = ({ width, height }: WindowSize): WindowSize => ({
  width: Math.round(width),
  height: Math.round(height),
});

export const isMobileWidth = (width: number): boolean => Math.round(width) <= MOBILE_MAX_WIDTH;

const atStart = roundWindow(Dimensions.get('window'));

export const platform = {
  isIOS: false,
  isAndroid: true,
  isWeb: false,
  OS: 'android',
  Version: device.systemVersion,
} as const;

/** The window as it was when the app started. */
export const screen = {
  ...atStart,
  statusBarHeight: device.statusBarHeight,
  hasNotch: false,
  bottomSafeHeight: 0,
  pixelRatio: PixelRatio.get(),
  fontScale: PixelRatio.getFontScale(),
};

export const isMobile = isMobileWidth(atStart.width);
export const isTablet = !isMobile && atStart.width <= TABLET_MAX_WIDTH;
export const isDesktop = atStart.width > TABLET_MAX_WIDTH;
export const isSmallDevice = atStart.width < REFERENCE_WIDTH;

export const supportsHaptic = device.systemVersion >= 26;

export const scaleSize = (size: number): number => Math.round((size * atStart.width) / REFERENCE_WIDTH);

export const scaleFont = (size: number): number =>
  Math.round(PixelRatio.roundToNearestPixel((size * atStart.width) / REFERENCE_WIDTH)) - 2;

export const getDeviceInfo = () => ({
  platform: 'android',
  version: device.systemVersion,
  brand: device.name,
  model: 'unknown',
  screenWidth: atStart.width,
  screenHeight: atStart.height,
  pixelRatio: screen.pixelRatio,
  fontScale: screen.fontScale,
  isMobile,
  isTablet,
  isDesktop,
  appVersion: env.APP_VERSION,
  buildNumber: appPackage.build ?? '1',
});

export const selectPlatform = <Choice>(choices: { ios?: Choice; android?: Choice; web?: Choice; default?: Choice }) =>
  choices.android ?? choices.default;

/** Calls the listener at every change of the window's size until the subscription is removed. */
export const onScreenChange = (listener: (window: WindowSize) => void) =>
  Dimensions.addEventListener('change', ({ window }: { window: WindowSize }) => listener(roundWindow(window)));
