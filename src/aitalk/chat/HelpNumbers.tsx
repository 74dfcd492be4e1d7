/*
 * Turns the helpline numbers in a text into buttons that start a call or, for the helpline that
 * takes messages, open a card for writing one. Runs of digits in the text are looked up in one
 * table, and a match is drawn as a button. A tap hands a tel: or sms: address to the browser
 * module; when that reports failure, a toast names the number to use on another phone. UnsentHelp
 * draws the same table and buttons without any text to search.
 */
import { type ReactNode, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { showToast } from '@/app/components/notify';
import { useWindow } from '@/app/screen/useWindow';
import {
  AMBULANCE,
  FIRE_BRIGADE,
  HELPLINE,
  HOW_TO_TEXT_THE_POLICE,
  POLICE,
  POLICE_BY_TEXT,
} from '@/app/values/helplines';
import { openInBrowser } from '@/platform/browser';
import { Press } from '../Press';
import { useIconColors } from '../styles/colors';
import { useAiTalkStyles } from '../theme';
import { TextPoliceCard } from './TextPoliceCard';

export type Helpline = {
  number: string;
  name: string;
  when?: string;
  /** It gets messages, not calls. */
  isByText?: boolean;
};

/**
 * The number is what a text is matched against and also the React key of the button, so it must be
 * unique and consist of digits alone. UnsentHelp shows the entries in this order.
 */
export const HELPLINES: readonly Helpline[] = [
  { number: POLICE, name: '报警', when: '有人伤害你，觉得不安全，走丢了' },
  { number: FIRE_BRIGADE, name: '火警', when: '着火，冒烟，有煤气味：先出去再打，别坐电梯；外面有烟就别出去，关紧门' },
  { number: AMBULANCE, name: '急救', when: '受伤，晕倒，中毒，吃多了药' },
  { number: HELPLINE, name: '心理援助', when: '心里难受，想找人说说' },
  {
    number: POLICE_BY_TEXT,
    name: '短信报警',
    when: HOW_TO_TEXT_THE_POLICE,
    isByText: true,
  },
];

export const iconOf = ({ isByText }: Helpline): IconName => (isByText ? 'message-text' : 'phone');

const NOTICE_MS = 6000;

/** Browsers don't tell whether the device can call, so every button also shows its number. */
async function call(number: string): Promise<void> {
  if (await openInBrowser(`tel:${number}`)) return;
  showToast(`这台设备打不了电话，请用手机拨打 ${number}，或者去找身边的大人`, 'error', NOTICE_MS);
}

/**
 * TextPoliceCard calls this with the number already completed by the area code: 0755 adds 755 to
 * it. The toast therefore names the completed number, not the one in the table.
 */
async function writeTo(number: string): Promise<void> {
  if (await openInBrowser(`sms:${number}`)) return;
  showToast(`这台设备发不了短信，请用手机发到 ${number}，或者去找身边的大人`, 'error', NOTICE_MS);
}

type HelplineButtonProps = {
  helpline: Helpline;
  /**
   * Adds `when` to the spoken label. Set it just for helplines that have one, since the label has
   * no fallback text.
   */
  hasReason?: boolean;
  styles: StyleProp<ViewStyle>;
  children: ReactNode;
};

export function HelplineButton({ helpline, hasReason, ...look }: HelplineButtonProps) {
  const { number, name, when, isByText } = helpline;
  // Stays false for helplines that take calls. The hook still runs for them, as React needs the
  // same hooks in each render.
  const [isWriting, setIsWriting] = useState(false);
  return (
    <>
      <Press
        label={`${isByText ? '发短信到' : '拨打'} ${number}，${name}${hasReason ? `：${when}` : ''}`}
        hitSlop={4}
        onPress={() => (isByText ? setIsWriting(true) : call(number))}
        {...look}
      />
      {isByText && (
        <DialogWindow visible={isWriting} title={name} onClose={() => setIsWriting(false)}>
          <TextPoliceCard number={number} name={name} onWrite={writeTo} onClose={() => setIsWriting(false)} />
        </DialogWindow>
      )}
    </>
  );
}

/** In the text's order, since it names the most urgent number first. Whole numbers: 12110 contains 110. */
const helplinesIn = (text: string): Helpline[] =>
  [...new Set(text.match(/\d+/g))].flatMap((named) => HELPLINES.filter(({ number }) => number === named));

/** Shows a button for each helpline whose number is in the coach's text. */
export function HelpNumbers({ text = '' }: { text?: string }) {
  const s = useAiTalkStyles();
  const { accent } = useIconColors();
  const hasIcon = useWindow().width >= 360; // on narrower phones each number would need a line of its own
  // Without digits `match` gives null, which makes an empty set, and digits that belong to no
  // helpline, as in "5 minutes", add nothing. A number named twice gives one button, so the keys
  // below stay unique.
  const named = helplinesIn(text);
  if (!named.length) return null;
  return (
    <View style={s.helpNumbers}>
      {named.map((helpline) => (
        <HelplineButton key={helpline.number} helpline={helpline} styles={s.helpNumber}>
          {hasIcon && <Icon name={iconOf(helpline)} size={15} color={accent} />}
          <Label style={s.helpNumberText}>
            {helpline.name} {helpline.number}
          </Label>
        </HelplineButton>
      ))}
    </View>
  );
}
