import { Text, type TextProps } from 'react-native';

const isEnglish = (text: unknown): boolean =>
  typeof text === 'string' && /[a-z]{2}/i.test(text) && !/\p{Script=Han}/u.test(text);

/** A browser's property: a reader says English words in English. */
const ENGLISH = { lang: 'en' } as TextProps;

/** Text inside a drawn frame: it keeps its size whatever the system's font scale. */
export const Label = (props: TextProps) => (
  <Text allowFontScaling={false} {...(isEnglish(props.children) && ENGLISH)} {...props} />
);
