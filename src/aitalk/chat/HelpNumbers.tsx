import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { notify } from '@/app/components/notify';
import { useWindow } from '@/app/screen/useWindow';
import { openInBrowser } from '@/platform/browser';
import { Press } from '../Press';
import { useIconColors } from '../styles/colors';
import { useAiTalkStyles } from '../theme';

type Helper = { number: string; name: string; when: string };

/**
 * Emergency numbers and a helpline. Keep them equal to those in the coach's replies:
 * `services/conversation/distress/care.ts`.
 */
export const HELPERS: readonly Helper[] = [
  { number: '110', name: '报警', when: '有人伤害你，觉得不安全，走丢了' },
  { number: '119', name: '火警', when: '着火，冒烟，有煤气味：先跑出去再打' },
  { number: '120', name: '急救', when: '受伤，晕倒，中毒，吃多了药' },
  { number: '12356', name: '心理援助', when: '心里难受，想找人说说' },
];

const NOTICE_MS = 6000;

/** Opens the phone's dialler. Browsers don't tell whether there is one, so every button also shows its number. */
async function call(number: string): Promise<void> {
  if (await openInBrowser(`tel:${number}`)) return;
  notify(`这台设备打不了电话，请用手机拨打 ${number}，或者去找身边的大人`, 'error', NOTICE_MS);
}

type HelperButtonProps = { helper: Helper; hasReason?: boolean; styles: StyleProp<ViewStyle>; children: ReactNode };

/** A button that opens the phone's dialler with the number filled in. */
export const HelperButton = ({ helper: { number, name, when }, hasReason, ...look }: HelperButtonProps) => (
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
  // The buttons are in the order of `text`, which names the most urgent number first.
  const named = HELPERS.filter(({ number }) => text.includes(number)).sort(
    (one, other) => text.indexOf(one.number) - text.indexOf(other.number),
  );
  if (!named.length) return null;
  return (
    <View style={s.helpNumbers}>
      {named.map((helper) => (
        <HelperButton key={helper.number} helper={helper} styles={s.helpNumber}>
          {hasIcon && <Icon name="phone" size={15} color={accent} />}
          <Label style={s.helpNumberText}>
            {helper.name} {helper.number}
          </Label>
        </HelperButton>
      ))}
    </View>
  );
}
