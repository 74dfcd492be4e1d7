import { View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { openInBrowser } from '@/platform/browser';
import { Press } from '../Press';
import { useIconColors } from '../styles/colors';
import { useAiTalkStyles } from '../theme';

const HELPERS = [
  ['120', '急救'],
  ['110', '报警'],
  ['12356', '心理援助'],
] as const;

/** Who helps somebody in need, one tap away: a phone shows the number, and calls when it's confirmed. */
export function HelpNumbers({ text = '' }: { text?: string }) {
  const s = useAiTalkStyles();
  const { accent } = useIconColors();
  // The most urgent first, as the text has them.
  const numbers = HELPERS.filter(([number]) => text.includes(number)).sort(
    ([one], [other]) => text.indexOf(one) - text.indexOf(other),
  );
  if (!numbers.length) return null;
  return (
    <View style={s.helpNumbers}>
      {numbers.map(([number, name]) => (
        <Press
          key={number}
          label={`拨打 ${number}，${name}`}
          styles={s.helpNumber}
          hitSlop={4}
          onPress={() => void openInBrowser(`tel:${number}`)}
        >
          <Icon name="phone" size={15} color={accent} />
          <Label style={s.helpNumberText}>
            {name} {number}
          </Label>
        </Press>
      ))}
    </View>
  );
}
