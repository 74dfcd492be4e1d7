/*
 * Offers the list of helplines behind a small button. The button owns the open state and draws the
 * dialog beside itself, so a parent only has to place the button and say whether there is room for
 * its long form. Each row is built from the shared helpline data and leaves the press to the
 * common helpline button.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogHeader } from '@/app/components/DialogHeader';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { Press } from '../Press';
import { useIconColors } from '../styles/colors';
import { useAiTalkStyles } from '../theme';
import { useIsLowWindow } from '../widths';
import { HELPLINES, HelplineButton, iconOf } from './HelpNumbers';

/**
 * One text for the button's accessible name, the window and its header. A short button shows less,
 * but screen readers still get this.
 */
const TITLE = '求助电话';

/** The button for helplines. It says so, since its phone icon alone would look like a call to the coach. */
export function HelpButton({ isShort }: { isShort: boolean }) {
  const s = useAiTalkStyles();
  const { muted } = useIconColors();
  // Passed down as a flag: the card stays in the tree and its window is told whether to be
  // visible.
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Press label={TITLE} styles={s.helpButton} hitSlop={4} onPress={() => setIsOpen(true)}>
        {!isShort && <Icon name="phone-outline" size={16} color={muted} />}
        <Label style={s.helpButtonText}>{isShort ? '求助' : TITLE}</Label>
      </Press>
      <HelpCard isOpen={isOpen} onClose={() => setIsOpen(false)} />
    </>
  );
}

/**
 * The window, the veil around the card and the header all get the same onClose, so each way out
 * ends in the same state.
 */
function HelpCard({ isOpen, onClose }: { isOpen: boolean; onClose(): void }) {
  const s = useAiTalkStyles();
  const { accent } = useIconColors();
  // Only the card's style depends on this. The rows scroll in either case, so none is lost in a
  // low window.
  const isLow = useIsLowWindow();
  return (
    <DialogWindow visible={isOpen} title={TITLE} onClose={onClose}>
      <DialogCard sideMargin={12} onVeilPress={onClose} style={isLow ? s.helpCardLow : s.helpCard}>
        <DialogHeader title={TITLE} onClose={onClose} />
        <ScrollView contentContainerStyle={s.helpCardContent}>
          {HELPLINES.map((helpline) => (
            <HelplineButton key={helpline.number} helpline={helpline} hasReason styles={s.helper}>
              <Icon name={iconOf(helpline)} size={20} color={accent} />
              <View style={s.helperText}>
                <Label style={s.helperName}>
                  {helpline.name} {helpline.number}
                </Label>
                <Label style={s.helperReason}>{helpline.when}</Label>
              </View>
            </HelplineButton>
          ))}
          <Label style={s.helpCardNote}>打电话不用上网。手边没有电话，就去找一个你信得过的大人。</Label>
        </ScrollView>
      </DialogCard>
    </DialogWindow>
  );
}
