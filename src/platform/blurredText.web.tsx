import { Text, type TextStyle } from 'react-native';
import type { BlurredText as contract } from './blurredText';

export const BlurredText = ((props) => {
  const { text, width, height, fontSize, color, opacity, deviation, fontWeight = '400' } = props;
  const blur = { filter: `blur(${deviation}px)`, userSelect: 'none' } as TextStyle;
  return (
    <Text
      aria-hidden
      style={[
        { position: 'absolute', left: 0, top: 0, width, lineHeight: height, textAlign: 'center' },
        { fontSize, color, opacity, fontWeight, pointerEvents: 'none' },
        blur,
      ]}
    >
      {text}
    </Text>
  );
}) satisfies typeof contract;
