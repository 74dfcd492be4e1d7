/*
 * Draws the learning poster: a background with the grade badge, avatar, name, a quote and a QR
 * code laid over it. The variant and the quote are drawn once and then kept, while the grade, name
 * and address follow the props. Positions come from `posterLayouts` as percentages of the frame,
 * so they scale by themselves. Text sizes can't, so the frame's width is measured after layout and
 * the poster renders again with letters that suit it.
 */
import { useState } from 'react';
import {
  Image,
  type ImageSourcePropType,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { Label } from '@/app/components/Label';
import { env } from '@/app/config/env';
import { ON_MAIN } from '@/app/theme/roles';
import { DynamicQrCode } from '@/dialogs/DynamicQrCode';
import { openInBrowser } from '@/platform/browser';
import appDownloadQr from '../../../assets/images/learning-share/app-download-qr-v2.webp';
import gradeA from '../../../assets/images/learning-share/grade-a.webp';
import gradeB from '../../../assets/images/learning-share/grade-b.webp';
import gradeC from '../../../assets/images/learning-share/grade-c.webp';
import gradeD from '../../../assets/images/learning-share/grade-d.webp';
import gradeS from '../../../assets/images/learning-share/grade-s.webp';
import green from '../../../assets/images/learning-share/green-poster.webp';
import red from '../../../assets/images/learning-share/red-poster.webp';
import system from '../../../assets/images/learning-share/system-poster.webp';
import userInfo from '../../../assets/images/learning-share/user-info.webp';

import { GOLD, POSTER } from './colors';
import {
  type Grade,
  pickQuote,
  pickVariant,
  type PosterLayout,
  posterLayouts,
  posterTextSizes,
  resolveShareGrade,
  shareAddress,
} from './posterRules';

/**
 * The keys have to match those of `posterLayouts`, since the same variant picks both the
 * background and the positions.
 */
const BACKGROUNDS = { red, green, system };
const GRADE_BADGES: Record<Grade, ImageSourcePropType> = { S: gradeS, A: gradeA, B: gradeB, C: gradeC, D: gradeD };

const DEFAULT_SHARE_DOWNLOAD_URL = env.POSTER_DOWNLOAD_URL || env.WEB_ORIGIN;
/**
 * Width divided by height: a poster 300 wide becomes about 533 high. The percentages in the
 * layouts rely on this shape.
 */
const POSTER_RATIO = 0.5631358467983244;

type LearningSharePosterProps = {
  /**
   * A percentage from 0 to 100, not a fraction: 0.95 would earn the lowest grade.
   */
  accuracyRate?: number;
  backgroundVariant?: 'red' | 'green' | 'system' | 'random';
  userAvatar?: string | null;
  userName?: string;
  inviteCode?: string;
  /**
   * Passed on to the QR code. `SharePosterDialog` keeps its buttons disabled until this has been
   * called.
   */
  onQrReady?: () => void;
  style?: StyleProp<ViewStyle>;
};

/** `sharing.ts` turns this view into a picture. */
export function LearningSharePoster(props: LearningSharePosterProps) {
  const { accuracyRate = 0, backgroundVariant = 'random', userAvatar, userName = '', inviteCode, onQrReady } = props;
  // The initialiser runs on the first render alone, so a later change of `backgroundVariant` has
  // no effect on a mounted poster.
  const [variant] = useState(() => pickVariant(backgroundVariant));
  // Kept in state because a plain call would draw another quote on each render, for example right
  // after the width is measured.
  const [quote] = useState(() => pickQuote());
  // Stays 0 until the first layout, and `posterTextSizes` answers that with default sizes.
  const [width, setWidth] = useState(0);
  // The wider type makes the optional `plate` readable for each variant, though only "system" has
  // one.
  const layout: PosterLayout = posterLayouts[variant];
  const sizes = posterTextSizes(width);
  const address = shareAddress(DEFAULT_SHARE_DOWNLOAD_URL, inviteCode);
  // Differences of up to half a unit are ignored: after 320, a width of 320.3 changes nothing,
  // while the step from 0 to 320 is stored. This spares renders caused by rounding.
  const measure = (measured: number) => {
    if (Math.abs(measured - width) > 0.5) setWidth(measured);
  };
  // Later children are painted over earlier ones. The background therefore comes first, and the
  // plate comes before the avatar and the name that lie on it. `props.style` follows the frame's
  // own style, so a caller can override it, as the dialog does with the corner radius.
  return (
    <View style={[styles.frame, props.style]} onLayout={({ nativeEvent }) => measure(nativeEvent.layout.width)}>
      <Image source={BACKGROUNDS[variant]} resizeMode="cover" style={styles.picture} />
      {layout.plate && (
        <View style={[styles.piece, styles.plate, layout.plate]}>
          <Image source={userInfo} style={styles.picture} />
        </View>
      )}
      <View style={[styles.piece, styles.square, layout.badge]}>
        <Image source={GRADE_BADGES[resolveShareGrade(accuracyRate)]} style={styles.picture} />
      </View>
      <View style={[styles.piece, styles.square, styles.avatar, layout.avatar]}>
        {userAvatar ? <Image source={{ uri: userAvatar }} style={styles.picture} /> : null}
      </View>
      <View style={[styles.piece, styles.nameBox, layout.name]}>
        <Label numberOfLines={1} style={[styles.name, { fontSize: sizes.name }]}>
          {userName}
        </Label>
      </View>
      <View style={[styles.piece, styles.quote, layout.quote]}>
        <View style={styles.heading}>
          <View style={styles.line} />
          <Label style={[styles.headingText, { fontSize: sizes.chinese }]}>每日一句</Label>
          <View style={styles.line} />
        </View>
        <Label numberOfLines={1} style={[styles.english, { fontSize: sizes.english }]}>
          {quote.en}
        </Label>
        <Label numberOfLines={1} style={[styles.chinese, { fontSize: sizes.chinese }]}>
          {quote.zh}
        </Label>
      </View>
      <Pressable
        role="button"
        aria-label="扫码或点击下载 Lexivo App"
        onPress={() => address && void openInBrowser(address)}
        style={({ pressed }) => [styles.piece, styles.square, styles.qr, layout.qr, pressed && styles.pressed]}
      >
        <DynamicQrCode value={address} fallbackSource={appDownloadQr} onReady={onQrReady} />
      </Pressable>
    </View>
  );
}

/**
 * Most pieces get just a position and a width from the layout, and `aspectRatio` supplies the
 * height. On a poster 300 wide, the plate's 56% gives 168, and its ratio of 3 makes it 56 high. A
 * piece without a ratio needs both `top` and `bottom`, or takes its height from its content as the
 * quote does.
 */
const styles = StyleSheet.create({
  frame: {
    width: '100%',
    aspectRatio: POSTER_RATIO,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: POSTER.ground,
  },
  picture: { width: '100%', height: '100%' },
  piece: { position: 'absolute' },
  square: { aspectRatio: 1 },
  plate: { aspectRatio: 3 },
  avatar: { borderRadius: 999, overflow: 'hidden', backgroundColor: POSTER.avatarGround },
  nameBox: { justifyContent: 'center' },
  name: {
    fontWeight: '800',
    color: ON_MAIN,
    textShadowColor: POSTER.nameShadow,
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 3,
  },
  quote: {
    alignItems: 'center',
    gap: 3,
    paddingHorizontal: 10,
    paddingVertical: 8,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: POSTER.frame,
    backgroundColor: POSTER.frameGround,
  },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  line: { width: 18, height: 1, backgroundColor: GOLD },
  headingText: { color: GOLD, letterSpacing: 3 },
  english: { color: ON_MAIN, fontWeight: '800', fontStyle: 'italic' },
  chinese: { color: POSTER.chinese },
  qr: { overflow: 'hidden', borderRadius: 6, backgroundColor: ON_MAIN },
  pressed: { opacity: 0.85 },
});
