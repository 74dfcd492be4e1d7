import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useAiTalkStyles } from '../theme';
import { useIsLowWindow } from '../widths';
import { HELPLINES, HelplineButton } from './HelpNumbers';

/** In an emergency, waiting for the request's timeout would take too long. */
export const HELPLINES_AFTER_MS = 8000;

/** Helplines below a sentence that couldn't be sent: it may have been a cry for help. */
export function UnsentHelp({ hasFailed }: { hasFailed: boolean }) {
  const s = useAiTalkStyles();
  const isLow = useIsLowWindow(); // on a small phone with an open keyboard, the retry button needs the space
  /** Once shown, the helplines stay, even while the sentence is sent again. */
  const [isDue, setIsDue] = useState(hasFailed);
  if (hasFailed && !isDue) setIsDue(true);
  useEffect(() => {
    const timer = setTimeout(() => setIsDue(true), HELPLINES_AFTER_MS);
    return () => clearTimeout(timer);
  }, []);
  if (!isDue) return null;
  return (
    <View style={[s.unsentHelp, isLow && s.unsentHelpLow]}>
      {!isLow && <Label style={s.unsentHelpTitle}>有急事？打电话不用上网</Label>}
      <View style={s.unsentHelpRow}>
        {HELPLINES.map((helpline) => (
          <HelplineButton key={helpline.number} helpline={helpline} styles={s.unsentHelper}>
            <Label style={s.unsentHelperNumber}>{helpline.number}</Label>
            <Label style={s.unsentHelperName}>{helpline.name}</Label>
          </HelplineButton>
        ))}
      </View>
    </View>
  );
}
