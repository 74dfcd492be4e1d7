import { useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { whenPressed } from '@/app/components/whenPressed';
import type { PickedImage } from '@/app/images/imagePicker';
import { ON_MAIN } from '@/app/theme/roles';
import { useAppTheme } from '@/app/theme/themes';
import { FORM_ACCENT, FORM_MISTAKE, PICTURE } from '../colors';
import { letters, type Look } from '../parts/look';
import type { Slot } from './slots';

type PictureSlotProps = {
  look: Look;
  slot: Slot;
  picture: PickedImage | null;
  /** The error for this picture. */
  mark?: string;
  onPick: () => void;
  onPreview: () => void;
};

type Letters = readonly [fontSize: number, lineHeight: number];

/** On phones, the form fills the whole page. */
const PAGE = {
  gap: 18,
  height: 292,
  padding: 16,
  plus: 62,
  plusIcon: 32,
  titleTop: 24,
  title: [17, 24] as Letters,
  descriptionTop: 8,
  description: [15, 22] as Letters,
  exampleGap: 12,
  example: { width: 64, height: 84 },
  exampleHint: [16, 22] as Letters,
};

/** In wide windows, the form is a card that shrinks with the window. */
const CARD: typeof PAGE = {
  gap: 12,
  height: 188,
  padding: 8,
  plus: 48,
  plusIcon: 26,
  titleTop: 14,
  title: [14, 20],
  descriptionTop: 4,
  description: [12, 17],
  exampleGap: 10,
  example: { width: 48, height: 63 },
  exampleHint: [12, 18],
};

export function PictureSlot({ look, slot, picture, mark, onPick, onPreview }: PictureSlotProps) {
  const { colors } = useAppTheme();
  const [isHovered, setIsHovered] = useState(false);
  const { isPage, size } = look;
  const drawn = isPage ? PAGE : CARD;
  const width = isPage ? 220 : slotWidth(size);
  const again = `重新${slot.title}`;
  return (
    <View style={{ width, gap: size(drawn.gap) }}>
      <Pressable
        role="button"
        aria-label={mark ?? (picture ? again : slot.title)}
        onPress={onPick}
        onHoverIn={() => setIsHovered(true)}
        onHoverOut={() => setIsHovered(false)}
        style={whenPressed([
          styles.card,
          { height: size(drawn.height), borderRadius: size(12), padding: size(drawn.padding) },
          (picture || isHovered) && styles.tinted,
          mark ? styles.marked : null,
        ])}
      >
        {picture ? (
          <>
            <Image source={{ uri: picture.uri }} resizeMode="contain" style={styles.picture} />
            <View style={[styles.badge, isPage ? styles.pageBadge : { bottom: size(10) }]}>
              <Text allowFontScaling={false} numberOfLines={1} style={isPage ? styles.pageBadgeText : styles.badgeText}>
                {again}
              </Text>
            </View>
          </>
        ) : (
          <>
            <View style={[styles.plus, square(size(drawn.plus))]}>
              <Icon name="plus" size={size(drawn.plusIcon)} color={FORM_ACCENT} />
            </View>
            <Text
              allowFontScaling={false}
              style={[
                styles.title,
                letters(look, ...drawn.title),
                { marginTop: size(drawn.titleTop), color: mark ? FORM_MISTAKE : colors.onSurface },
              ]}
            >
              {slot.title}
              {slot.isRequired ? <Text style={styles.required}> *</Text> : null}
            </Text>
            <Text
              allowFontScaling={false}
              style={[
                styles.description,
                letters(look, ...drawn.description),
                { marginTop: size(drawn.descriptionTop), color: colors.onSurfaceVariant },
              ]}
            >
              {slot.description}
            </Text>
          </>
        )}
      </Pressable>
      <Pressable
        role="button"
        aria-label={`${slot.exampleTitle}，点击查看大图`}
        onPress={onPreview}
        style={whenPressed([styles.example, { gap: size(drawn.exampleGap) }])}
      >
        <Image
          source={slot.example}
          resizeMode="cover"
          style={[styles.examplePicture, { width: size(drawn.example.width), height: size(drawn.example.height) }]}
        />
        <View style={styles.exampleTexts}>
          <Text allowFontScaling={false} style={[letters(look, ...drawn.title), { color: colors.onSurface }]}>
            {slot.exampleTitle}
          </Text>
          <Text
            allowFontScaling={false}
            style={[letters(look, ...drawn.exampleHint), { color: colors.onSurfaceVariant }]}
          >
            点击查看大图
          </Text>
        </View>
      </Pressable>
    </View>
  );
}

/** The width of one picture field, so that three fit side by side in the form. */
const slotWidth = (size: Look['size']): number => Math.floor((size(688) - 2 * size(48) - 2 * size(14)) / 3);

const square = (side: number) => ({ width: side, height: side, borderRadius: side / 2 });

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: PICTURE.edge,
  },
  tinted: { backgroundColor: PICTURE.ground },
  marked: { borderColor: FORM_MISTAKE },
  picture: { width: '100%', height: '100%' },
  badge: {
    position: 'absolute',
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: ON_MAIN,
    backgroundColor: FORM_ACCENT,
  },
  badgeText: { color: ON_MAIN, fontSize: 12, lineHeight: 16 },
  pageBadge: { bottom: 34, minHeight: 40, paddingHorizontal: 16, justifyContent: 'center' },
  pageBadgeText: { color: ON_MAIN, fontSize: 16, lineHeight: 24 },
  plus: { alignItems: 'center', justifyContent: 'center', backgroundColor: PICTURE.plusGround },
  title: { fontWeight: '600', textAlign: 'center' },
  required: { color: FORM_MISTAKE },
  description: { textAlign: 'center' },
  example: { flexDirection: 'row', alignItems: 'center' },
  examplePicture: { borderRadius: 4 },
  exampleTexts: { flexShrink: 1 },
});
