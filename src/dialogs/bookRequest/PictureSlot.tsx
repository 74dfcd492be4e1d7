import { useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { whenPressed } from '@/app/components/whenPressed';
import type { PickedImage } from '@/app/images/imagePicker';
import { useAppTheme } from '@/app/theme/themes';
import { letters, type Look, PURPLE, RED } from '../parts/look';
import type { Slot } from './slots';

type PictureSlotProps = {
  look: Look;
  slot: Slot;
  picture: PickedImage | null;
  /** Why the slot keeps the form back. */
  mark?: string;
  onPick: () => void;
  onPreview: () => void;
};

/** A place for one picture, and what such a picture looks like. */
export function PictureSlot({ look, slot, picture, mark, onPick, onPreview }: PictureSlotProps) {
  const { colors } = useAppTheme();
  const [isHovered, setIsHovered] = useState(false);
  const { isPage, size } = look;
  const width = isPage ? 220 : slotWidth(size);
  const again = `重新${slot.title}`;
  return (
    <View style={{ width, gap: isPage ? 18 : size(12) }}>
      <Pressable
        role="button"
        aria-label={mark ?? (picture ? again : slot.title)}
        onPress={onPick}
        onHoverIn={() => setIsHovered(true)}
        onHoverOut={() => setIsHovered(false)}
        style={whenPressed([
          styles.card,
          { height: isPage ? 292 : size(188), borderRadius: size(12), padding: isPage ? 16 : size(8) },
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
            <View style={[styles.plus, square(isPage ? 62 : size(48))]}>
              <Icon name="plus" size={isPage ? 32 : size(26)} color={PURPLE} />
            </View>
            <Text
              allowFontScaling={false}
              style={[
                styles.title,
                letters(look, isPage ? 17 : 14, isPage ? 24 : 20),
                { marginTop: isPage ? 24 : size(14), color: mark ? RED : colors.onSurface },
              ]}
            >
              {slot.title}
              {slot.isRequired ? <Text style={styles.required}> *</Text> : null}
            </Text>
            <Text
              allowFontScaling={false}
              style={[
                styles.description,
                letters(look, isPage ? 15 : 12, isPage ? 22 : 17),
                { marginTop: isPage ? 8 : size(4), color: colors.onSurfaceVariant },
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
        style={whenPressed([styles.example, { gap: isPage ? 12 : size(10) }])}
      >
        <Image
          source={slot.example}
          resizeMode="cover"
          style={[styles.examplePicture, isPage ? styles.pageExamplePicture : { width: size(48), height: size(63) }]}
        />
        <View style={styles.exampleTexts}>
          <Text
            allowFontScaling={false}
            style={[letters(look, isPage ? 17 : 14, isPage ? 24 : 20), { color: colors.onSurface }]}
          >
            {slot.exampleTitle}
          </Text>
          <Text
            allowFontScaling={false}
            style={[letters(look, isPage ? 16 : 12, isPage ? 22 : 18), { color: colors.onSurfaceVariant }]}
          >
            点击查看大图
          </Text>
        </View>
      </Pressable>
    </View>
  );
}

/** Three slots share the width that the form had when it was drawn. */
const slotWidth = (size: Look['size']): number => Math.floor((size(688) - 2 * size(48) - 2 * size(14)) / 3);

const square = (side: number) => ({ width: side, height: side, borderRadius: side / 2 });

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: '#8D84FF',
  },
  tinted: { backgroundColor: 'rgba(126, 92, 255, 0.08)' },
  marked: { borderColor: RED },
  picture: { width: '100%', height: '100%' },
  badge: {
    position: 'absolute',
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: '#FFFFFF',
    backgroundColor: PURPLE,
  },
  badgeText: { color: '#FFFFFF', fontSize: 12, lineHeight: 16 },
  pageBadge: { bottom: 34, minHeight: 40, paddingHorizontal: 16, justifyContent: 'center' },
  pageBadgeText: { color: '#FFFFFF', fontSize: 16, lineHeight: 24 },
  plus: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(126, 92, 255, 0.12)' },
  title: { fontWeight: '600', textAlign: 'center' },
  required: { color: RED },
  description: { textAlign: 'center' },
  example: { flexDirection: 'row', alignItems: 'center' },
  examplePicture: { borderRadius: 4 },
  pageExamplePicture: { width: 64, height: 84 },
  exampleTexts: { flexShrink: 1 },
});
