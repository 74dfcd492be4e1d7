import type { ComponentType } from 'react';
import { Icon, type IconName } from '@/app/components/Icon';

export type HomeIcon = ComponentType<{ size?: number }>;

const drawn = (name: IconName, color: string): HomeIcon =>
  function DrawnIcon({ size = 18 }) {
    return <Icon name={name} size={size} color={color} />;
  };

export const FLAME_ICON = drawn('fire', '#F97316');
export const CLOCK_ICON = drawn('clock-outline', '#3B82F6');
export const TRENDING_UP_ICON = drawn('trending-up', '#22C55E');

export const BOOKSHELF_ARROW_LEFT_LIGHT_ICON = drawn('chevron-left', '#6D50F5');
export const BOOKSHELF_ARROW_RIGHT_LIGHT_ICON = drawn('chevron-right', '#6D50F5');
export const BOOKSHELF_ARROW_LEFT_DARK_ICON = drawn('chevron-left', '#E5E7EB');
export const BOOKSHELF_ARROW_RIGHT_DARK_ICON = drawn('chevron-right', '#E5E7EB');
