import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { Veil } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Icon } from '@/app/components/Icon';
import { whenPressed } from '@/app/components/whenPressed';
import { useWindow } from '@/app/screen/useWindow';
import { ON_MAIN } from '@/app/theme/roles';
import { PICTURE, VEILS } from '../colors';
import type { Look } from '../parts/look';
import type { SlotKey } from '../submissions';
import { slots } from './slots';

type PicturePreviewProps = { look: Look; slot: SlotKey; onClose: () => void };

export function PicturePreview({ look, slot: key, onClose }: PicturePreviewProps) {
  const { width, height } = useWindow();
  const { isPage, size } = look;
  const slot = slots.find((each) => each.key === key);
  if (!slot) return null;
  const picture = isPage
    ? { width: Math.min(width - 48, 320), height: Math.min(height - 220, 460), borderRadius: 12 }
    : {
        width: Math.min(size(500), width - size(10)),
        height: Math.min(size(660), look.height - size(240)),
        borderRadius: size(16),
      };
  return (
    <DialogWindow visible title={slot.exampleTitle} onClose={onClose}>
      <View style={[StyleSheet.absoluteFill, styles.centre]}>
        <Veil color={VEILS.picture} onPress={onClose} />
        <View style={[styles.box, picture]}>
          <Image source={slot.example} alt={slot.exampleTitle} resizeMode="cover" style={styles.picture} />
          <Text allowFontScaling={false} style={styles.caption}>
            {slot.description}
          </Text>
          <Pressable
            role="button"
            aria-label="关闭大图"
            hitSlop={8}
            onPress={onClose}
            style={whenPressed(styles.close)}
          >
            <Icon name="close" size={20} color={ON_MAIN} />
          </Pressable>
        </View>
      </View>
    </DialogWindow>
  );
}

const styles = StyleSheet.create({
  centre: { alignItems: 'center', justifyContent: 'center' },
  box: { overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
  caption: {
    position: 'absolute',
    bottom: 12,
    alignSelf: 'center',
    paddingHorizontal: 14,
    paddingVertical: 4,
    borderRadius: 999,
    overflow: 'hidden',
    backgroundColor: PICTURE.captionGround,
    color: ON_MAIN,
    fontSize: 16,
    lineHeight: 24,
  },
  close: {
    position: 'absolute',
    top: 10,
    right: 10,
    width: 36,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: PICTURE.closeGround,
  },
});
