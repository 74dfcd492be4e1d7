import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useAiTalkStyles } from '../theme';
import { useIsLowWindow } from '../widths';
import { HELPERS, HelperButton } from './HelpNumbers';

/**
 * Helplines appear after this time without a reply. The request itself fails after a minute: too late in an emergency.
 */
export const SENDING_PATIENCE_MS = 8000;

/** Helplines below a sentence that couldn't be sent: it may have been a cry for help. */
export function UnsentHelp({ hasFailed }: { hasFailed: boolean }) {
  const s = useAiTalkStyles();
  const isLow = useIsLowWindow(); // on a small phone with an open keyboard, the retry button needs the space
  /** Once shown, the helplines stay, even while the sentence is sent again. */
  const [isDue, setIsDue] = useState(hasFailed);
  if (hasFailed && !isDue) setIsDue(true);
  useEffect(() => {
    const timer = setTimeout(() => setIsDue(true), SENDING_PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  if (!isDue) return null;
  return (
    <View style={[s.unsentHelp, isLow && s.unsentHelpLow]}>
      {!isLow && <Label style={s.unsentHelpTitle}>有急事？打电话不用上网</Label>}
      <View style={s.unsentHelpRow}>
        {HELPERS.map((helper) => (
          <HelperButton key={helper.number} helper={helper} styles={s.unsentHelper}>
            <Label style={s.unsentHelperNumber}>{helper.number}</Label>
            <Label style={s.unsentHelperName}>{helper.name}</Label>
          </HelperButton>
        ))}
      </View>
    </View>
  );
}
