import type { ImageSourcePropType } from 'react-native';
import coach1 from '../../assets/images/teacher-01.png';
import coach2 from '../../assets/images/teacher-02.png';
import coach3 from '../../assets/images/teacher-03.png';
import coach4 from '../../assets/images/teacher-04.png';

/** Pictures by the coach's id. */
const ROLE_AVATARS: Readonly<Record<string, ImageSourcePropType>> = { 1: coach1, 2: coach2, 3: coach3, 4: coach4 };

export function getRoleAvatar(role?: { roleId?: number | string } | null): ImageSourcePropType | null {
  const id = String(role?.roleId ?? '');
  return Object.hasOwn(ROLE_AVATARS, id) ? (ROLE_AVATARS[id] ?? null) : null;
}
