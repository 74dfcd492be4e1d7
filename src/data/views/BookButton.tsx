/*
 * Makes a pressable of whatever a book is drawn with, and reports each tap to analytics before the
 * caller's handler runs. Without a handler the same element becomes an image that can't be pressed
 * or reached with the Tab key.
 */
import { Pressable, type PressableProps, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { trackEvent } from '@/app/analytics';
import { toText } from '@/app/values/values';

const DEFAULT_TITLE = '英语教材';

/**
 * A title that isn't a string or holds only spaces counts as missing: '  ' gives the default
 * title, or '' when the fallback is off.
 */
export const bookTitle = (title: unknown, allowTitleFallback = true): string =>
  (typeof title === 'string' && title.trim()) || (allowTitleFallback ? DEFAULT_TITLE : '');

export type BookCardProps = {
  bookId?: unknown;
  cover?: unknown;
  title?: unknown;
  allowTitleFallback?: boolean;
  width?: number;
  height?: number;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
};

type BookButtonProps = Omit<PressableProps, 'onPress'> & { bookId?: unknown; title: string; onPress?: () => void };

export function BookButton({ bookId, title, onPress, style, ...props }: BookButtonProps) {
  const open = () => {
    trackEvent('书本点击', toText(bookId) || 'unknown', title || 'unknown');
    onPress?.();
  };
  // The caller's props are spread first, so they can't replace the role, label or press handler
  // set after them.
  return (
    <Pressable
      {...props}
      role={onPress ? 'button' : 'img'}
      aria-label={title || DEFAULT_TITLE}
      tabIndex={onPress ? 0 : -1}
      onPress={onPress && open}
      style={(state) => [
        onPress ? state.pressed && styles.pressed : styles.still,
        typeof style === 'function' ? style(state) : style,
      ]}
    />
  );
}

const styles = StyleSheet.create({ pressed: { opacity: 0.85 }, still: { cursor: 'auto' } });
