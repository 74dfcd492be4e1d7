import { type ComponentProps, isValidElement, type ReactNode } from 'react';
import { Text, type TextProps } from 'react-native';

/** The plain text of a React node, nested texts included. */
function wordsIn(content: ReactNode): string {
  if (typeof content === 'string') return content;
  if (Array.isArray(content)) return content.map(wordsIn).join('');
  return isValidElement<TextProps>(content) ? wordsIn(content.props.children) : '';
}

const isEnglish = (text: string): boolean => /\p{Script=Latin}/u.test(text) && !/\p{Script=Han}/u.test(text);

/**
 * Makes screen readers in browsers pronounce the text as English. A highlighted word needs the `lang` of its sentence,
 * or some browsers show the word in another font.
 */
const ENGLISH = { lang: 'en' } as TextProps;

/** Text in a box of fixed size: it doesn't grow with the system's font scale. */
export const Label = (props: ComponentProps<typeof Text>) => (
  <Text allowFontScaling={false} {...(isEnglish(wordsIn(props.children)) && ENGLISH)} {...props} />
);
