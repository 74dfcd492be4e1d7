/*
 * Draws a text as a QR code and shows it as an SVG, or shows a fallback picture when there is no
 * text or drawing fails. Each new value starts an asynchronous drawing whose markup goes into
 * state, and the render picks the code or the picture from that state.
 */
import { toString as drawQrCode } from 'qrcode';
import { useEffect, useEffectEvent, useState } from 'react';
import { Image, type ImageSourcePropType, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { SvgXml } from 'react-native-svg';
import { messageOf } from '@/app/requests/errorWording';
import { QR_CODE } from './colors';

const LOOK = {
  type: 'svg',
  margin: 2,
  errorCorrectionLevel: 'M',
  color: QR_CODE,
} as const;

type DynamicQrCodeProps = {
  value: string;
  /** The picture shown without a `value`, or when drawing the code fails. */
  fallbackSource?: ImageSourcePropType;
  /** Called once the QR code or `fallbackSource` is shown. */
  onReady?: () => void;
  style?: StyleProp<ViewStyle>;
};

/** The last QR code stays visible until the next one is drawn. */
export function DynamicQrCode({ value, fallbackSource, onReady, style }: DynamicQrCodeProps) {
  const [drawn, setDrawn] = useState('');
  // An effect event reads the latest onReady, so a new callback from the parent doesn't draw the
  // code again.
  const tellReady = useEffectEvent(() => onReady?.());
  useEffect(() => {
    let isOvertaken = false;
    const show = (markup: string) => {
      // A slow drawing for an earlier value must not replace the code for the present one.
      if (isOvertaken) return;
      setDrawn(markup);
      tellReady();
    };
    // An empty value takes the same path with empty markup, so onReady is also called for the
    // fallback.
    const drawing = value ? drawQrCode(value, LOOK) : Promise.resolve('');
    drawing.then(show, (error) => {
      console.error('[DynamicQrCode] 生成二维码失败:', messageOf(error));
      show('');
    });
    return () => {
      isOvertaken = true;
    };
  }, [value]);
  return (
    <View style={[styles.box, style]}>
      {value && drawn ? <SvgXml xml={drawn} width="100%" height="100%" /> : null}
      {(!value || !drawn) && fallbackSource ? (
        <Image source={fallbackSource} resizeMode="contain" style={styles.fallback} />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { width: '100%', height: '100%' },
  fallback: { width: '100%', height: '100%' },
});
