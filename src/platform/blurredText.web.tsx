import { Text, type TextStyle, View } from 'react-native';
import type { BlurredText as contract } from './blurredText';
import { fixedLetters } from './fixedLetters';

/** Lets the browser reuse the blurred picture of the text, since blurring it anew for each typed letter is slow. */
const OWN_LAYER = { willChange: 'transform', userSelect: 'none' } as TextStyle;

/** Not drawn as the shadow of a transparent text: extensions and contrast themes change shadows and colours. */
export const BlurredText = ((props) => {
  const { text, width, height, fontSize, color, opacity, deviation, fontWeight = '400' } = props;
  return (
    <View aria-hidden style={[{ position: 'absolute', left: 0, top: 0, opacity, pointerEvents: 'none' }, OWN_LAYER]}>
      <Text
        style={[
          { width, ...fixedLetters(fontSize, height), textAlign: 'center' },
          { color, fontWeight, filter: `blur(${deviation}px)` },
        ]}
      >
        {text}
      </Text>
    </View>
  );
}) satisfies typeof contract;
