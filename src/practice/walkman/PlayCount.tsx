import { Text } from 'react-native';
import { useIsLate } from '@/app/screen/useIsLate';

/** "Loading" is shown only if a recording takes longer than this. */
const PATIENCE_MS = 800;

type PlayCountProps = { isWaiting: boolean; /** From 0. */ repeat: number; playCount: number };

/** Each text has its own element: React can't remove bare text that a browser has translated. */
export function PlayCount({ isWaiting, repeat, playCount }: PlayCountProps) {
  const count = `第 ${repeat + 1} / ${playCount} 遍`;
  return isWaiting ? <Waiting until={count} /> : <Text>{count}</Text>;
}

const Waiting = ({ until }: { until: string }) => <Text>{useIsLate(PATIENCE_MS) ? '正在加载音频...' : until}</Text>;
