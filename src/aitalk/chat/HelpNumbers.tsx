import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { showToast } from '@/app/components/notify';
import { useWindow } from '@/app/screen/useWindow';
import { openInBrowser } from '@/platform/browser';
import { Press } from '../Press';
import { useIconColors } from '../styles/colors';
import { useAiTalkStyles } from '../theme';

type Helpline = { number: string; name: string; when: string };

/** Keep these numbers equal to those in `services/conversation/distress/care.ts`. */
export const HELPLINES: readonly Helpline[] = [
  { number: '110', name: '报警', when: '有人伤害你，觉得不安全，走丢了' },
  { number: '119', name: '火警', when: '着火，冒烟，有煤气味：先出去再打，别坐电梯；外面有烟就别出去，关紧门' },
  { number: '120', name: '急救', when: '受伤，晕倒，中毒，吃多了药' },
  { number: '12356', name: '心理援助', when: '心里难受，想找人说说' },
];

const NOTICE_MS = 6000;

/** Browsers don't tell whether the device can call, so every button also shows its number. */
async function call(number: string): Promise<void> {
  if (await openInBrowser(`tel:${number}`)) return;
  showToast(`这台设备打不了电话，请用手机拨打 ${number}，或者去找身边的大人`, 'error', NOTICE_MS);
}

type HelplineButtonProps = {
  helpline: Helpline;
  hasReason?: boolean;
  styles: StyleProp<ViewStyle>;
  children: ReactNode;
};

export const HelplineButton = ({ helpline: { number, name, when }, hasReason, ...look }: HelplineButtonProps) => (
  <Press
    label={`拨打 ${number}，${name}${hasReason ? `：${when}` : ''}`}
    hitSlop={4}
    onPress={() => call(number)}
    {...look}
  />
);

/** Shows a call button for each helpline whose number is in the coach's text. */
export function HelpNumbers({ text = '' }: { text?: string }) {
  const s = useAiTalkStyles();
  const { accent } = useIconColors();
  const hasIcon = useWindow().width >= 360; // on narrower phones each number would need a line of its own
  // The coach's text names the most urgent number first.
  const named = HELPLINES.filter(({ number }) => text.includes(number)).sort(
    (one, other) => text.indexOf(one.number) - text.indexOf(other.number),
  );
  if (!named.length) return null;
  return (
    <View style={s.helpNumbers}>
      {named.map((helpline) => (
        <HelplineButton key={helpline.number} helpline={helpline} styles={s.helpNumber}>
          {hasIcon && <Icon name="phone" size={15} color={accent} />}
          <Label style={s.helpNumberText}>
            {helpline.name} {helpline.number}
          </Label>
        </HelplineButton>
      ))}
    </View>
  );
}
