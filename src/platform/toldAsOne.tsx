import { View, type ViewProps } from 'react-native';

type ToldAsOneProps = ViewProps & { text: string };

/** What is drawn in pieces, such as a sentence letter by letter, and told as one text. */
export const ToldAsOne = ({ text, ...props }: ToldAsOneProps) => <View accessible aria-label={text} {...props} />;
