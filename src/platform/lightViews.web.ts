/*
 * Draws views and texts as bare `div` elements through React Native Web's `createElement`, which
 * still understands its style arrays. The base styles below stand in for the defaults that `View`
 * and `Text` would bring along.
 */
import { StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { unstable_createElement as createElement } from 'react-native-web';
import type { LightText as textContract, LightView as viewContract } from './lightViews';

/**
 * The given style comes last, so that it wins over the defaults.
 */
export const LightView = (({ style, ...props }) =>
  createElement('div', { ...props, style: [styles.view, style] })) satisfies typeof viewContract;

/**
 * `numberOfLines` is taken out of the props and becomes a style: 1 cuts the text with an ellipsis
 * without wrapping, 3 clamps it after three lines, and 0 or nothing leaves it whole.
 */
export const LightText = (({ style, numberOfLines, ...props }) =>
  createElement('div', {
    ...props,
    dir: 'auto',
    style: [
      styles.text,
      numberOfLines === 1 && styles.oneLine,
      numberOfLines && numberOfLines > 1 && [styles.lines, { WebkitLineClamp: numberOfLines }],
      style,
    ],
  })) satisfies typeof textContract;

// The defaults of React Native's layout, as CSS.
const styles = StyleSheet.create({
  view: {
    alignItems: 'stretch',
    borderWidth: 0,
    borderStyle: 'solid',
    boxSizing: 'border-box',
    display: 'flex',
    // Not `flexGrow` and `flexShrink`: they would override the `flex` of a given style.
    flex: '0 0 auto' as unknown as number,
    flexDirection: 'column',
    minHeight: 0,
    minWidth: 0,
    position: 'relative',
    zIndex: 0,
  },
  text: {
    fontFamily: 'System',
    boxSizing: 'border-box',
    position: 'relative',
    whiteSpace: 'pre-wrap',
    wordWrap: 'break-word',
  } as TextStyle,
  oneLine: { maxWidth: '100%', overflow: 'hidden', textOverflow: 'ellipsis', whiteSpace: 'nowrap' } as TextStyle,
  lines: {
    display: '-webkit-box',
    maxWidth: '100%',
    overflow: 'hidden',
    WebkitBoxOrient: 'vertical',
  } as unknown as ViewStyle,
});
