import { Text, type TextStyle } from 'react-native';
import type { BlurredText as contract } from './blurredText';

/** Lets the browser reuse the blurred picture of the text, since blurring it anew for each typed letter is slow. */
const OWN_LAYER = { willChange: 'transform', userSelect: 'none' } as TextStyle;

/** Draws only the text's shadow, which browsers can blur. */
export const BlurredText = ((props) => {
  const { text, width, height, fontSize, color, opacity, deviation, fontWeight = '400' } = props;
  return (
    <Text
      aria-hidden
      style={[
        { position: 'absolute', left: 0, top: 0, width, lineHeight: height, textAlign: 'center' },
        { fontSize, color: 'transparent', opacity, fontWeight, pointerEvents: 'none' },
        { textShadowColor: color, textShadowOffset: { width: 0, height: 0 }, textShadowRadius: 2 * deviation },
        OWN_LAYER,
      ]}
    >
      {text}
    </Text>
  );
}) satisfies typeof contract;
