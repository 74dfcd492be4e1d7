import { type ComponentProps, isValidElement, type ReactNode } from 'react';
import { Text, type TextProps } from 'react-native';

/** All that stands in a text, also in the texts within it. */
function wordsIn(content: ReactNode): string {
  if (typeof content === 'string') return content;
  if (Array.isArray(content)) return content.map(wordsIn).join('');
  return isValidElement<TextProps>(content) ? wordsIn(content.props.children) : '';
}

const isEnglish = (text: string): boolean => /\p{Script=Latin}/u.test(text) && !/\p{Script=Han}/u.test(text);

/**
 * A browser's property: screen readers then say English words in English. Some browsers also have another font for each
 * language: a sentence and the word that stands out in it get the same.
 */
const ENGLISH = { lang: 'en' } as TextProps;

/** Text inside a drawn frame: it keeps its size whatever the system's font scale. */
export const Label = (props: ComponentProps<typeof Text>) => (
  <Text allowFontScaling={false} {...(isEnglish(wordsIn(props.children)) && ENGLISH)} {...props} />
);
