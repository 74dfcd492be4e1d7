import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { Button } from 'react-native-paper';
import { useAppTheme } from '@/app/theme/themes';
import { Icon, type IconName } from './Icon';

type EmptyProps = {
  icon?: IconName;
  title?: string;
  description?: string;
  buttonText?: string;
  onButtonPress?: () => void;
  style?: StyleProp<ViewStyle>;
};

export function Empty({
  icon = 'inbox-outline',
  title = '暂无数据',
  description,
  buttonText,
  onButtonPress,
  style,
}: EmptyProps) {
  const { empty } = useAppTheme().custom.commonLegacy;
  return (
    <View style={[styles.column, style]}>
      {icon ? <Icon name={icon} size={64} color={empty.icon} /> : null}
      <Text style={[styles.title, { color: empty.title }]}>{title}</Text>
      {description ? <Text style={[styles.description, { color: empty.description }]}>{description}</Text> : null}
      {buttonText && onButtonPress ? (
        <Button mode="contained" onPress={onButtonPress} style={styles.button}>
          {buttonText}
        </Button>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32 },
  title: { marginTop: 16, fontSize: 16, fontWeight: '500' },
  description: { marginTop: 8, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  button: { marginTop: 24 },
});
