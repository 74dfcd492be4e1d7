/*
 * Shows the question of a `VoiceConsent` while its answer is awaited. Closing the window counts as
 * declining, so the waiting work runs only through the agree button, whose promise nobody awaits
 * here.
 */
import { QuestionCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { useAppTheme } from '@/app/theme/themes';
import type { VoiceConsent } from './consent';

export function VoiceConsentDialog({ consent }: { consent: VoiceConsent }) {
  const { colors } = useAppTheme();
  const { title, message, agreeText } = consent.question;
  return (
    <DialogWindow visible={consent.isAsking} title={title} onClose={consent.decline}>
      <QuestionCard
        title={title}
        message={message}
        answers={[
          { label: '暂不同意', onPress: consent.decline },
          { label: agreeText, onPress: () => void consent.agree(), color: colors.primary },
        ]}
      />
    </DialogWindow>
  );
}
