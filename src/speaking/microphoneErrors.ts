import { getUserFriendlyErrorMessage, messageOf } from '@/app/requests/errorWording';
import { namedError } from '@/platform/namedError';
import { CANCELLED } from './capture';

export const TOO_SHORT = '录音太短，请再试一次';

/** The learner left the app while speaking, for example to answer a call. */
export const INTERRUPTED = '录音中断了，请再说一次。';

/** The learner reads the `sentence` of the first row whose `names` or `words` match the error. */
const WORDING: readonly { names: readonly string[]; words: RegExp | null; sentence: string }[] = [
  {
    names: ['NotFoundError', 'DevicesNotFoundError'],
    words: /device not found|no input device/i,
    sentence: '未检测到可用麦克风。请连接带麦克风的耳机、USB 麦克风，或在系统设置中选择输入设备。',
  },
  {
    names: ['NotAllowedError', 'PermissionDeniedError', 'SecurityError'],
    words: /permission|denied|not allowed/i,
    sentence: '麦克风权限被拒绝，请在浏览器或系统设置中允许麦克风访问后重试。',
  },
  {
    names: ['NotReadableError', 'TrackStartError', 'AbortError'],
    words: /could not start|failed to allocate|hardware/i,
    sentence: '麦克风暂时无法启动，请确认没有被其他应用占用，并检查系统输入设备。',
  },
  { names: [CANCELLED], words: null, sentence: '' },
  {
    names: ['NoAudioSignalError', 'SilentAudioError'],
    words: /empty audio|silent audio|no audio signal/i,
    sentence:
      '录音没有检测到有效说话声音。请检查系统输入设备是否切到了正确的耳机麦克风/内置麦克风，并确认麦克风没有被静音。',
  },
];

export const createMicSignalError = (): Error => namedError('NoAudioSignalError', 'silent audio capture');

/** What helps where the browser has no microphone for the page: over plain http, or in some apps; "" for other errors. */
export const unsupportedAdvice = (error: unknown): string =>
  error instanceof Error && error.name === 'UnsupportedMicCaptureError'
    ? '换一个浏览器，或用 https 开头的网址打开，才能使用麦克风。'
    : '';

/** Tells the learner what to do about a microphone error; "" if no message is needed. */
export function getMicCaptureErrorMessage(error: unknown): string {
  const name = error instanceof Error ? error.name : '';
  const message = messageOf(error);
  const row = WORDING.find(({ names, words }) => names.some((one) => name.includes(one)) || words?.test(message));
  const said = row?.sentence ?? getUserFriendlyErrorMessage(error, '麦克风启动失败，请检查系统输入设备和浏览器权限。');
  return said + unsupportedAdvice(error);
}
