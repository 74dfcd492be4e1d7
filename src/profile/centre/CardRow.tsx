import type { ReactNode } from 'react';
import { Pressable, View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useProfileStyles } from '../styles';

type CardRowProps = {
  icon: IconName;
  /** A small text above the main one. */
  label?: string;
  value: string;
  hint?: string;
  onPress?: () => void;
  /** Shown at the right end of the row. */
  children?: ReactNode;
  isFirst?: boolean;
};

/** A row of a card: an icon and a text, with an arrow if the row can be pressed. */
export function CardRow({ icon, label, value, hint, onPress, children, isFirst = false }: CardRowProps) {
  const { styles, look } = useProfileStyles();
  const content = (
    <>
      <View style={styles.rowIcon}>
        <Icon name={icon} size={20} color={look.accountPhoneIcon} />
      </View>
      <View style={styles.rowTexts}>
        {label ? <Label style={styles.rowLabel}>{label}</Label> : null}
        <Label style={styles.rowValue}>{value}</Label>
        {hint ? <Label style={styles.rowLabel}>{hint}</Label> : null}
      </View>
      {onPress ? <Icon name="chevron-right" size={22} color={look.eyeBtnIcon} /> : children}
    </>
  );
  return (
    <>
      {isFirst ? null : <View style={styles.divider} />}
      {onPress ? (
        <Pressable role="button" onPress={onPress} style={whenPressed(styles.row)}>
          {content}
        </Pressable>
      ) : (
        <View style={styles.row}>{content}</View>
      )}
    </>
  );
}
