import { createElement, type ReactElement } from 'react';
import { Text, type TextProps, View, type ViewProps } from 'react-native';

type LightViewProps = Pick<ViewProps, 'style' | 'children'>;
/** In a browser, `lang` makes screen readers pronounce English words in English. */
type LightTextProps = Pick<TextProps, 'style' | 'children' | 'numberOfLines'> & { lang?: string };

/** Fast views for long lists: in a browser, they do without touches, refs and `onLayout`. */
export const LightView = (props: LightViewProps): ReactElement => createElement(View, props);
export const LightText = ({ lang: _, ...props }: LightTextProps): ReactElement =>
  createElement(Text, { allowFontScaling: false, ...props });
