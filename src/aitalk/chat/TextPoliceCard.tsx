import { useState } from 'react';
import { ScrollView, TextInput } from 'react-native';
import { DialogButton } from '@/app/components/DialogButton';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogHeader } from '@/app/components/DialogHeader';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';
import { useAiTalkStyles } from '../theme';

const HOW_TO_WRITE = '不知道区号就空着。短信里写清你在哪儿、出了什么事。';

/** The police of each city has the last three digits of its area code behind the number. */
function numberInCity(number: string, areaCode: string): string {
  // Only 010 and those with 02 have three digits: 075 is the beginning of 0755.
  const digits = areaCode.replace(/\D/g, '').replace(/^0(?=[3-9])/, '');
  return digits.length === 3 ? number + digits : number;
}

type TextPoliceCardProps = {
  number: string;
  name: string;
  onWrite(number: string): unknown;
  onClose(): void;
};

/** Asks for the area code first: on many phones, the number of a message that is already begun can't be completed. */
export function TextPoliceCard({ number, name, onWrite, onClose }: TextPoliceCardProps) {
  const s = useAiTalkStyles();
  const { colors } = useAppTheme();
  const [areaCode, setAreaCode] = useState('');
  const police = numberInCity(number, areaCode);
  return (
    <DialogCard sideMargin={12} onVeilPress={onClose} style={s.helpCard}>
      <DialogHeader title={name} onClose={onClose} />
      <ScrollView contentContainerStyle={s.textPolice} keyboardShouldPersistTaps="handled">
        <Label style={s.textPoliceText}>{HOW_TO_WRITE}</Label>
        <TextInput
          aria-label="你那里的区号"
          placeholder="你那里的区号，如 0755"
          placeholderTextColor={colors.onSurfaceVariant}
          autoFocus
          inputMode="numeric"
          maxLength={4}
          value={areaCode}
          onChangeText={setAreaCode}
          onSubmitEditing={() => void onWrite(police)}
          style={[s.areaCode, { color: colors.onSurface, borderColor: colors.outline }]}
        />
        <DialogButton
          label={`发短信到 ${police}`}
          color={colors.primary}
          textColor={colors.onPrimary}
          onPress={() => void onWrite(police)}
        />
      </ScrollView>
    </DialogCard>
  );
}
