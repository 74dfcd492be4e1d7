/*
 * Draws a short text as a small rounded badge, putting the colours that `variant` chooses from
 * TAGS over one fixed shape; without a variant they are `filled`.
 */
import { StyleSheet } from 'react-native';
import { Label } from '@/app/components/Label';
import { TAGS } from './colors';

export const TagBadge = ({ children, variant }: { children: string; variant?: 'green' }) => (
  <Label style={[own.badge, TAGS[variant ?? 'filled']]}>{children}</Label>
);

const own = StyleSheet.create({
  badge: {
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderWidth: 1,
    borderRadius: 12,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 16,
    fontWeight: 'bold',
  },
});
