import { View, type ViewProps } from 'react-native';

type ToldAsOneProps = ViewProps & { text: string };

/** Screen readers read `text`, even if it's drawn letter by letter. */
export const ToldAsOne = ({ text, ...props }: ToldAsOneProps) => <View accessible aria-label={text} {...props} />;
