/*
 * Draws an image over the whole of its parent, which therefore needs a size of its own.
 * `fadeDuration={0}` turns off Android's fade-in.
 */
import { Image, type ImageSourcePropType, StyleSheet } from 'react-native';

export type PictureProps = {
  source: ImageSourcePropType;
  fit: 'cover' | 'contain' | 'stretch';
  onLoad?: () => void;
  onError?: () => void;
};

export const Picture = ({ source, fit, onLoad, onError }: PictureProps) => (
  <Image source={source} resizeMode={fit} onLoad={onLoad} onError={onError} fadeDuration={0} style={styles.picture} />
);

const styles = StyleSheet.create({ picture: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' } });
