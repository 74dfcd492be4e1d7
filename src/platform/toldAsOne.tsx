import { View, type ViewProps } from 'react-native';

type ToldAsOneProps = ViewProps & { text: string };

/** For a text drawn in pieces, such as letter by letter: screen readers read it as a whole. */
export const ToldAsOne = ({ text, ...props }: ToldAsOneProps) => <View accessible aria-label={text} {...props} />;
