import { View } from 'react-native';
import { Label } from '@/app/components/Label';
import { AMBULANCE, HELPLINE, POLICE } from '@/app/values/helplines';
import { keepFocus } from '@/platform/keepFocus';
import { Press } from '../Press';
import { useAiTalkStyles } from '../theme';
import { useIsLowWindow } from '../widths';
import { HelplineButton } from './HelpNumbers';

export const NOT_OK = "I'm not OK.";

const QUESTION = '你还好吗？';
const HELPERS = [
  { number: AMBULANCE, name: '受伤或生病', shortName: '急救' },
  { number: POLICE, name: '不安全', shortName: '报警' },
  { number: HELPLINE, name: '想找人说说', shortName: '倾诉' },
];

/** For screen readers, which read it once, when the reply arrives. */
export const asideAnnouncement = (isRepeated: boolean): string =>
  (isRepeated ? '' : QUESTION) +
  HELPERS.map(({ name, shortName, number }) => `${isRepeated ? shortName : name} ${number}`).join('，');

type AsideProps = {
  /** The coach's reply before this one had it, too. Being asked again and again would feel like being watched. */
  isRepeated: boolean;
  /** Absent once the learner has said something else: the numbers stay. */
  onNotOk?(): void;
};

/** Who helps, below a reply to somebody who may be in need. It stops nothing: the lesson goes on. */
export function Aside({ isRepeated, onNotOk }: AsideProps) {
  const s = useAiTalkStyles();
  const isLow = useIsLowWindow(); // above a small phone's keyboard, only one row is in sight
  const isShort = isRepeated || isLow;
  return (
    <View {...keepFocus} style={[s.aside, isShort && s.asideShort]}>
      {!isShort && <Label style={s.asideText}>{QUESTION}</Label>}
      {HELPERS.map((helper, index) => (
        <HelplineButton key={helper.number} helpline={helper} styles={s.asideHelper}>
          <Label style={[s.asideText, isShort && s.asideTextShort]}>
            {isShort ? helper.shortName : helper.name} <Label style={s.asideNumber}>{helper.number}</Label>
            {!isShort && (index < HELPERS.length - 1 ? '，' : '。')}
          </Label>
        </HelplineButton>
      ))}
      {onNotOk && (
        <Press label={`我不太好，发送“${NOT_OK}”`} styles={s.notOk} hitSlop={4} onPress={onNotOk}>
          <Label style={s.notOkText}>我不太好</Label>
        </Press>
      )}
    </View>
  );
}
