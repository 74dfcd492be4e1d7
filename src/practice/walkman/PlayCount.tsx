import { Text } from 'react-native';
import { useIsLate } from '@/app/screen/useIsLate';

/** A sound that comes sooner is awaited without a word. */
const PATIENCE_MS = 800;

type PlayCountProps = { isWaiting: boolean; /** From 0. */ repeat: number; playCount: number };

/**
 * Which time the item sounds; over a slow network, why nothing is heard yet. Stands within a text, in elements of its own:
 * from a page that a browser has translated, React can take no bare text away.
 */
export function PlayCount({ isWaiting, repeat, playCount }: PlayCountProps) {
  const count = `第 ${repeat + 1} / ${playCount} 遍`;
  return isWaiting ? <Waiting until={count} /> : <Text>{count}</Text>;
}

const Waiting = ({ until }: { until: string }) => <Text>{useIsLate(PATIENCE_MS) ? '正在加载音频...' : until}</Text>;
