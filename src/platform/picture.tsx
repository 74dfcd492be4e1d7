import { Image, type ImageSourcePropType, StyleSheet } from 'react-native';

export type PictureProps = {
  source: ImageSourcePropType;
  fit: 'cover' | 'contain' | 'stretch';
  onError?: () => void;
};

/** A picture without words that fills the view around it. */
export const Picture = ({ source, fit, onError }: PictureProps) => (
  <Image source={source} resizeMode={fit} onError={onError} fadeDuration={0} style={styles.picture} />
);

const styles = StyleSheet.create({ picture: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' } });
