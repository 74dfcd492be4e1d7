import { type ComponentProps, isValidElement, type ReactNode } from 'react';
import { Text, type TextProps } from 'react-native';

/** Includes nested texts, so that highlighted words get the same language, and so the same font, as their sentence. */
function wordsIn(content: ReactNode): string {
  if (typeof content === 'string') return content;
  if (Array.isArray(content)) return content.map(wordsIn).join('');
  return isValidElement<TextProps>(content) ? wordsIn(content.props.children) : '';
}

const isEnglish = (text: string): boolean => /\p{Script=Latin}/u.test(text) && !/\p{Script=Han}/u.test(text);

/** Makes screen readers pronounce the text as English. */
const ENGLISH = { lang: 'en' } as TextProps;

/** For text in a box of fixed size, which can't grow with the system's font size. */
export const Label = (props: ComponentProps<typeof Text>) => (
  <Text allowFontScaling={false} {...(isEnglish(wordsIn(props.children)) && ENGLISH)} {...props} />
);
