import type { ImageSourcePropType } from 'react-native';
import ella from '../../assets/images/teacher-01.webp';
import leo from '../../assets/images/teacher-02.webp';
import lily from '../../assets/images/teacher-03.webp';
import theo from '../../assets/images/teacher-04.webp';

/** By the coach's name, which is the same on every service; ids aren't. */
const ROLE_AVATARS: Readonly<Record<string, ImageSourcePropType>> = {
  Ella: ella,
  Leo: leo,
  Lily: lily,
  Theo: theo,
};

export function getRoleAvatar(role?: { name?: string } | null): ImageSourcePropType | null {
  const name = role?.name ?? '';
  return Object.hasOwn(ROLE_AVATARS, name) ? (ROLE_AVATARS[name] ?? null) : null;
}
