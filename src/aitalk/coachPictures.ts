import type { ImageSourcePropType } from 'react-native';
import ella from '../../assets/images/teacher-01.png';
import leo from '../../assets/images/teacher-02.png';
import lily from '../../assets/images/teacher-03.png';
import theo from '../../assets/images/teacher-04.png';

/** By the coach's number, which stays when a name changes. One picture is both the small face and the portrait. */
const ROLE_AVATARS: Readonly<Record<string, ImageSourcePropType>> = { 1: ella, 2: leo, 3: lily, 4: theo };

export function getRoleAvatar(role?: { roleId?: number | string } | null): ImageSourcePropType | null {
  const id = String(role?.roleId ?? '');
  return Object.hasOwn(ROLE_AVATARS, id) ? (ROLE_AVATARS[id] ?? null) : null;
}
