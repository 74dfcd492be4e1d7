/*
 * Turns icon names into components that have their colour built in, so whoever shows one passes at
 * most a size.
 */
import type { ComponentType } from 'react';
import { Icon, type IconName } from '@/app/components/Icon';
import { SHELF_ARROWS, SIGNS } from './colors';

export type HomeIcon = ComponentType<{ size?: number }>;

/**
 * Called once per icon while the module loads. Calling it during a render would create a new
 * component type each time, and React would remount the icon.
 */
const drawn = (name: IconName, color: string): HomeIcon =>
  function DrawnIcon({ size = 18 }) {
    return <Icon name={name} size={size} color={color} />;
  };

export const FLAME_ICON = drawn('fire', SIGNS.streak);
export const CLOCK_ICON = drawn('clock-outline', SIGNS.time);
export const TRENDING_UP_ICON = drawn('trending-up', SIGNS.progress);

export const BOOKSHELF_ARROW_LEFT_LIGHT_ICON = drawn('chevron-left', SHELF_ARROWS.light.sign);
export const BOOKSHELF_ARROW_RIGHT_LIGHT_ICON = drawn('chevron-right', SHELF_ARROWS.light.sign);
export const BOOKSHELF_ARROW_LEFT_DARK_ICON = drawn('chevron-left', SHELF_ARROWS.dark.sign);
export const BOOKSHELF_ARROW_RIGHT_DARK_ICON = drawn('chevron-right', SHELF_ARROWS.dark.sign);
