/*
 * Picks an icon for a device by searching its descriptive text for known words. The text decides
 * first between the table of browsers and the table of device makers, and then the first fitting
 * entry of that table wins.
 */
import type { IconName } from '@/app/components/Icon';
import { type DeviceItem, kindOf } from './deviceList';

/** A brand's logo from the icon font, or its name on a coloured tile. */
export type BrandIcon = { color: string } & ({ sign: IconName } | { label: string; tile: string; fontSize: number });

/**
 * The pattern is tested against the lower-case text from kindOf, so it must be written in lower
 * case.
 */
type Brand = { says: RegExp; icon: BrandIcon };

const named = (label: string, color: string, tile: string, fontSize: number): BrandIcon => ({
  label,
  color,
  tile,
  fontSize,
});

// The order matters: a browser's user agent often names other browsers too.

const BROWSER_BRANDS: readonly Brand[] = [
  { says: /edge/, icon: { sign: 'microsoft-edge', color: '#0C8A8F' } },
  { says: /chrome/, icon: { sign: 'google-chrome', color: '#3B78E7' } },
  { says: /safari/, icon: named('Safari', '#0A84FF', '#EEF7FF', 10) },
  { says: /firefox/, icon: { sign: 'firefox', color: '#E66000' } },
  { says: /360/, icon: named('360', '#1E9E3A', '#ECFBEF', 12) },
  { says: /baidu/, icon: named('百度', '#2932E1', '#EEF0FF', 12) },
  { says: /qq/, icon: named('QQ', '#1477D4', '#EAF4FF', 12) },
  { says: /uc/, icon: named('UC', '#E87200', '#FFF3E6', 12) },
  { says: /sogou/, icon: named('搜狗', '#F0502E', '#FFF0EC', 12) },
  { says: /quark/, icon: named('夸克', '#3D5AFE', '#EEF1FF', 12) },
  { says: /opera/, icon: { sign: 'opera', color: '#E3152B' } },
];

/**
 * Browsers that fit no entry get the same sign as Chrome, so a web session never falls back to the
 * phone icon.
 */
const UNKNOWN_BROWSER: BrandIcon = { sign: 'google-chrome', color: '#3B78E7' };

/**
 * Here, too, the first fit wins: a text with both "android" and "huawei" gets the Android sign, so
 * the makers' names count only where the system isn't mentioned.
 */
const DEVICE_BRANDS: readonly Brand[] = [
  { says: /android/, icon: { sign: 'android', color: '#2BA865' } },
  { says: /ios|iphone|ipad|apple/, icon: { sign: 'apple', color: '#8A8F98' } },
  { says: /huawei/, icon: named('HUAWEI', '#CF0A2C', '#FFF0F2', 8) },
  { says: /honor/, icon: named('HONOR', '#111827', '#F3F4F6', 8) },
  { says: /vivo/, icon: named('vivo', '#415FFF', '#EEF1FF', 12) },
  { says: /oppo/, icon: named('OPPO', '#046A38', '#EAF7F0', 10) },
  { says: /redmi/, icon: named('Redmi', '#FF6900', '#FFF4EA', 10) },
  { says: /xiaomi/, icon: named('小米', '#FF6900', '#FFF4EA', 12) },
  { says: /samsung/, icon: named('SAMSUNG', '#1428A0', '#F3F6FF', 7) },
];

/**
 * Returns undefined for an unknown device that isn't a browser, and the caller supplies the
 * general icon. For example, "web app edge on chrome" goes to the browsers and stops at Edge,
 * before Chrome is tried.
 */
export function resolveDeviceIcon(item: DeviceItem): BrandIcon | undefined {
  const kind = kindOf(item);
  const find = (brands: readonly Brand[]) => brands.find(({ says }) => says.test(kind))?.icon;
  return /browser|web/.test(kind) ? (find(BROWSER_BRANDS) ?? UNKNOWN_BROWSER) : find(DEVICE_BRANDS);
}
