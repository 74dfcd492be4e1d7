import { QuestionCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { useAppTheme } from '@/app/theme/themes';
import type { VoiceConsent } from './consent';

const TITLE = '口语评测授权';
const MESSAGE =
  '口语评测会将你的麦克风录音音频、待朗读文本、用户 ID 和评测参数发送至腾讯云语音评测服务，用于生成发音准确度、流利度、完整度、总分和逐词得分结果。不同意不会影响其他学习功能。';

export function VoiceConsentDialog({ consent }: { consent: VoiceConsent }) {
  const { colors } = useAppTheme();
  return (
    <DialogWindow visible={consent.isAsking} title={TITLE} onClose={consent.decline}>
      <QuestionCard
        title={TITLE}
        message={MESSAGE}
        answers={[
          { label: '暂不同意', onPress: consent.decline },
          { label: '同意并开始评测', onPress: () => void consent.agree(), color: colors.primary },
        ]}
      />
    </DialogWindow>
  );
}
