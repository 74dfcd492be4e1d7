import { createElement, type ReactElement } from 'react';
import { Text, type TextProps, View, type ViewProps } from 'react-native';

type LightViewProps = Pick<ViewProps, 'style' | 'children'>;
/** `lang` only works in a browser: it makes screen readers pronounce English words in English. */
type LightTextProps = Pick<TextProps, 'style' | 'children' | 'numberOfLines'> & { lang?: string };

/**
 * Fast views for long lists. They take only a style and children: most of a normal view's work in a browser is for
 * touches, refs, `onLayout` and nested texts.
 */
export const LightView = (props: LightViewProps): ReactElement => createElement(View, props);
export const LightText = ({ lang: _, ...props }: LightTextProps): ReactElement =>
  createElement(Text, { allowFontScaling: false, ...props });
