/*
 * Asks the learner to choose one of the known identities and passes the choice to the caller. The
 * dialog measures the window first, and that one result sets its width, the margin of its list and
 * whether the cards stand side by side or in a column. The choice stays in the form until it is
 * confirmed. Saving, showing an error and closing after a success are left to the caller, who
 * controls them through the props.
 */
import { useState } from 'react';
import { Image, type ImageSourcePropType, Pressable, ScrollView, StyleSheet, Text } from 'react-native';
import abroad from '../../assets/images/identity-abroad.webp';
import career from '../../assets/images/identity-career.webp';
import college from '../../assets/images/identity-college.webp';
import k12 from '../../assets/images/identity-k12.webp';
import { DialogButton } from '@/app/components/DialogButton';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Icon } from '@/app/components/Icon';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { whenPressed } from '@/app/components/whenPressed';
import { useWindow } from '@/app/screen/useWindow';
import { ON_MAIN } from '@/app/theme/roles';
import { useAppTheme } from '@/app/theme/themes';
import { clamp } from '@/app/values/values';
import { IDENTITY_LABELS, type Identity } from '@/data/learner/learner';
import { FORM_ACCENT, useIdentityColors } from './colors';

/**
 * The Record type makes the compiler ask for a picture whenever an identity is added.
 */
const IMAGES: Record<Identity, ImageSourcePropType> = { k12, college, abroad, career };
/**
 * The order of the labels is the order of the cards.
 */
const IDENTITIES = Object.keys(IDENTITY_LABELS) as Identity[];

/** "" for a missing or unknown identity. */
export function identityLabel(identity: unknown): string {
  // Comparing with the known keys, and not looking the value up directly, keeps inherited names
  // such as "toString" from counting as an identity.
  const known = IDENTITIES.find((one) => one === identity);
  return known ? IDENTITY_LABELS[known] : '';
}

const DESIGN = { width: 800, height: 600 };

/**
 * onConfirm doesn't close the dialog. The caller sets confirmLoading while it saves, and then
 * either hides the dialog or passes an error.
 */
type UserInfoDialogProps = {
  visible: boolean;
  initialValue?: Identity | null;
  confirmLoading?: boolean;
  /** Why saving the last answer failed. */
  error?: string;
  onClose: () => void;
  onConfirm: (identity: Identity) => void;
};

/** The caller saves the learner's answer. */
export function UserInfoDialog({ visible, onClose, ...form }: UserInfoDialogProps) {
  return (
    <DialogWindow visible={visible} title="身份选择" onClose={onClose}>
      <Form onClose={onClose} {...form} />
    </DialogWindow>
  );
}

/**
 * In a window of 1280 by 800 with just the minimum insets, the room is 1248 by 744, so the width
 * is 800 and the margin 50. A phone of 390 by 844 with the same insets has a room of 358 by 788,
 * which gives a width of 358, a margin of 22 and the compact layout.
 */
function useDialogSize() {
  const window = useWindow();
  const { top, right, bottom, left } = useResolvedSafeAreaInsets({ minimumTopInset: 12, minimumBottomInset: 12 });
  // The 32 is 16 on each side, the same as the card's sideMargin.
  const room = { width: window.width - left - right - 32, height: window.height - top - bottom - 32 };
  // The tighter direction decides, and the 1 keeps the dialog from growing beyond its design.
  const scale = Math.min(room.width / DESIGN.width, room.height / DESIGN.height, 1);
  // A low window could make the dialog too narrow, so it gets at least 240. If the room is
  // narrower than that, the room itself becomes the lower limit, so that the limits stay in order.
  const width = clamp(Math.round(DESIGN.width * scale), Math.min(240, room.width), room.width);
  const margin = Math.round((50 * width) / DESIGN.width);
  // The cards need 440 between the margins to stand side by side: a width of 502 leaves exactly
  // 440, while 501 leaves 439 and is compact.
  return { width, margin, isCompact: width - 2 * margin < 440 };
}

function Form({ initialValue, confirmLoading, error, onClose, onConfirm }: Omit<UserInfoDialogProps, 'visible'>) {
  const { colors } = useAppTheme();
  const { dialogEdge } = useIdentityColors();
  const { width, margin, isCompact } = useDialogSize();
  // A missing identity starts as k12. The value is read once, so a later change of initialValue
  // doesn't move the learner's choice. An unknown identity would check no card, and the confirm
  // button stays disabled until a known one is chosen.
  const [identity, setIdentity] = useState<Identity>(initialValue || 'k12');
  return (
    <DialogCard
      sideMargin={16}
      onVeilPress={onClose}
      style={[styles.box, { maxWidth: width, borderColor: dialogEdge }, isCompact && styles.compactBox]}
    >
      <Pressable role="button" aria-label="关闭" hitSlop={8} onPress={onClose} style={whenPressed(styles.close)}>
        <Icon name="close" size={24} color={colors.onSurface} />
      </Pressable>
      <Text role="heading" style={[styles.title, { color: colors.onSurface }]}>
        身份选择
      </Text>
      <Text style={[styles.subtitle, { color: colors.onSurfaceVariant }]}>为更好地辅助您学习，请选择您的身份</Text>
      <ScrollView
        role="radiogroup"
        aria-label="身份"
        style={styles.list}
        contentContainerStyle={[styles.cards, isCompact && styles.compactCards, { paddingHorizontal: margin }]}
      >
        {IDENTITIES.map((one) => (
          <IdentityCard
            key={one}
            label={IDENTITY_LABELS[one]}
            image={IMAGES[one]}
            isCompact={isCompact}
            isChosen={one === identity}
            onPress={() => setIdentity(one)}
          />
        ))}
      </ScrollView>
      {error ? (
        <Text role="alert" style={[styles.error, { color: colors.error }]}>
          {error}
        </Text>
      ) : null}
      <DialogButton
        label="确认选择"
        onPress={() => onConfirm(identity)}
        color={FORM_ACCENT}
        isBusy={confirmLoading}
        disabled={!identityLabel(identity)}
        style={styles.confirm}
      />
    </DialogCard>
  );
}

type IdentityCardProps = {
  label: string;
  image: ImageSourcePropType;
  isCompact: boolean;
  isChosen: boolean;
  onPress: () => void;
};

/**
 * The compact card puts the picture, label and icon in a row, and the wide one stacks them. The
 * colours for the chosen or unchosen state come last in the style list, so they win over the
 * shared card style.
 */
function IdentityCard({ label, image, isCompact, isChosen, onPress }: IdentityCardProps) {
  const { colors } = useAppTheme();
  const { option, chosen } = useIdentityColors();
  return (
    <Pressable
      role="radio"
      aria-label={label}
      aria-checked={isChosen}
      onPress={onPress}
      style={whenPressed([styles.card, isCompact && styles.compactCard, isChosen ? chosen : option])}
    >
      <Image source={image} style={isCompact ? styles.smallPicture : styles.picture} />
      <Text style={[styles.label, isCompact && styles.compactLabel, { color: colors.onSurface }]}>{label}</Text>
      <Icon name={isChosen ? 'check-circle' : 'circle-outline'} size={24} color={FORM_ACCENT} />
    </Pressable>
  );
}

/**
 * The list is the part that shrinks and scrolls when the height is short, which keeps the title
 * and the confirm button in view. compactCard takes back the flex of card, so that in a column
 * each card is as high as its content, with a minimum of 72. Each picture's radius is half its
 * side, which makes it round.
 */
const styles = StyleSheet.create({
  box: { borderRadius: 28, borderWidth: 1, paddingVertical: 40, alignItems: 'center' },
  compactBox: { paddingVertical: 24 },
  close: { position: 'absolute', top: 20, right: 20, zIndex: 1 },
  title: { fontSize: 24, lineHeight: 32, fontWeight: '600' },
  subtitle: { marginTop: 8, paddingHorizontal: 24, fontSize: 15, lineHeight: 24, textAlign: 'center' },
  list: { alignSelf: 'stretch', flexGrow: 0, flexShrink: 1, marginVertical: 28 },
  cards: { flexDirection: 'row', gap: 16 },
  compactCards: { flexDirection: 'column', gap: 10 },
  card: {
    flex: 1,
    minHeight: 220,
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    paddingVertical: 20,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 16,
  },
  compactCard: {
    flex: 0,
    flexBasis: 'auto',
    minHeight: 72,
    flexDirection: 'row',
    paddingVertical: 10,
    paddingHorizontal: 14,
  },
  picture: { width: 88, height: 88, borderRadius: 44, backgroundColor: ON_MAIN },
  smallPicture: { width: 52, height: 52, borderRadius: 26, backgroundColor: ON_MAIN },
  label: { fontSize: 17, lineHeight: 24, textAlign: 'center' },
  compactLabel: { flex: 1, fontSize: 16, textAlign: 'left' },
  error: { marginBottom: 12, paddingHorizontal: 24, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  confirm: { minHeight: 48, width: '80%', maxWidth: 340 },
});
