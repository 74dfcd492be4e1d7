/*
 * Draws a line that swings with the learner's voice while recording and lies at level 0 otherwise.
 */
import { useState } from 'react';
import Svg, { Path } from 'react-native-svg';
import { buildWaveLinePath, followLine, LINE_GROUND, lineTarget, type WaveProps } from './waveShapes';

/**
 * The time of -1 differs from a first frame at 0, so that frame moves the line too.
 */
const AT_REST = { time: -1, level: 0 };

export function LineWave({ signal }: WaveProps) {
  const [line, setLine] = useState(AT_REST);
  const { isRecording, time, isCompact } = signal;
  // With each frame the line moves a little towards the voice's loudness.
  if (isRecording && line.time !== time) setLine({ time, level: followLine(line.level, lineTarget(signal)) });
  // Setting state while rendering makes React render again at once. Comparing with this same
  // object ends the repetition.
  if (!isRecording && line !== AT_REST) setLine(AT_REST);
  const size = isCompact ? { width: 180, height: 48 } : { width: 320, height: 84 };
  return (
    <Svg {...size} viewBox={`0 0 ${LINE_GROUND.width} ${LINE_GROUND.height}`}>
      <Path
        d={buildWaveLinePath(0.085 * time, isRecording ? line.level : 0)}
        fill="none"
        stroke="rgba(98, 125, 255, 0.48)"
        strokeWidth={2.6}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  );
}
