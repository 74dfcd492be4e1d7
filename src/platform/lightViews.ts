import { createElement, type ReactElement } from 'react';
import { Text, type TextProps, View, type ViewProps } from 'react-native';

type LightViewProps = Pick<ViewProps, 'style' | 'children'>;
/** `lang` is a browser's property: a reader says English words in English. */
type LightTextProps = Pick<TextProps, 'style' | 'children' | 'numberOfLines'> & { lang?: string };

/**
 * What only lays out and paints, for long lists: nobody touches it, measures it or refers to it, and no text stands in
 * another. In a browser most of a view's work is to be ready for all that.
 */
export const LightView = (props: LightViewProps): ReactElement => createElement(View, props);
export const LightText = ({ lang: _, ...props }: LightTextProps): ReactElement =>
  createElement(Text, { allowFontScaling: false, ...props });
