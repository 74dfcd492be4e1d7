import { createElement, type ReactElement } from 'react';
import { Text, type TextProps, View, type ViewProps } from 'react-native';

type LightViewProps = Pick<ViewProps, 'style' | 'children'>;
/** `lang` only works in a browser: it makes screen readers pronounce English words in English. */
type LightTextProps = Pick<TextProps, 'style' | 'children' | 'numberOfLines'> & { lang?: string };

/**
 * Fast views for long lists. They only take a style and children: no touches, refs, `onLayout` or nested texts. In a
 * browser, most of the work for a normal view is to prepare for those.
 */
export const LightView = (props: LightViewProps): ReactElement => createElement(View, props);
export const LightText = ({ lang: _, ...props }: LightTextProps): ReactElement =>
  createElement(Text, { allowFontScaling: false, ...props });
