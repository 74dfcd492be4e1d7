/*
 * Draws a blurred, purely decorative text over the middle of a `width` × `height` box. The wanted
 * blur is converted to pixels and compared with the strongest one available. That gives the factor
 * by which text and canvas are drawn smaller, and by which the view is scaled up again.
 */
import { PixelRatio, type TextStyle, View } from 'react-native';
import Svg, { Defs, FeGaussianBlur, Filter, Text } from 'react-native-svg';

export type BlurredTextProps = {
  text: string;
  width: number;
  height: number;
  fontSize: number;
  color: string;
  opacity: number;
  /** Standard deviation of the Gaussian blur, in points. */
  deviation: number;
  padding: number;
  fontWeight?: TextStyle['fontWeight'];
};

/** The strongest blur that Android can draw. */
const MOST_RADIUS_PX = 25;
/**
 * The deviation that belongs to the largest radius: 0.4 × 25 + 0.6 = 10.6.
 */
const MOST_DEVIATION_PX = 10.6;

/** Android's blur is too weak for high-resolution screens, so the text is drawn small, blurred and then enlarged. */
export function BlurredText(props: BlurredTextProps) {
  const { text, width, height, fontSize, color, opacity, deviation, padding, fontWeight = '400' } = props;
  const deviationPx = deviation * PixelRatio.get();
  // A deviation of 21.2 px gives 2, so the text is drawn at half size with a deviation of 10.6 px.
  // Weaker blurs than the limit stay at 1.
  const shrink = Math.max(1, deviationPx / MOST_DEVIATION_PX);
  // The padding gives the blur room on all sides, or the canvas would cut it off.
  const [fullWidth, fullHeight] = [width + 2 * padding, height + 2 * padding];
  const [drawnWidth, drawnHeight] = [fullWidth / shrink, fullHeight / shrink];
  // Android's formula: deviation = 0.4 × radius + 0.6.
  const radius = Math.min(MOST_RADIUS_PX, (deviationPx / shrink - 0.6) / 0.4);
  // Scaling keeps the view's centre in place, so the small view is centred on the box. With width
  // 100, padding 20 and shrink 2, it is 70 wide, starts at 15 and ends up covering -20 to 120.
  return (
    <View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={{
        position: 'absolute',
        left: (width - drawnWidth) / 2,
        top: (height - drawnHeight) / 2,
        opacity,
        pointerEvents: 'none',
        transform: [{ scale: shrink }],
      }}
    >
      <Svg width={drawnWidth} height={drawnHeight}>
        <Defs>
          <Filter id="blur" x="-50%" y="-50%" width="200%" height="200%">
            <FeGaussianBlur stdDeviation={radius / 2} />
          </Filter>
        </Defs>
        <Text
          x={drawnWidth / 2}
          y={drawnHeight / 2 + (fontSize / shrink) * 0.35}
          textAnchor="middle"
          fontSize={fontSize / shrink}
          fontWeight={fontWeight}
          fill={color}
          filter="url(#blur)"
        >
          {text}
        </Text>
      </Svg>
    </View>
  );
}
