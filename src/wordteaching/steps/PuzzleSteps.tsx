/*
 * Runs two listening puzzles in which the learner rebuilds a word from tiles, first by syllables
 * and then by phonics parts. Each exported step chooses the parts and a key, and an inner
 * component holds the puzzle, so different parts start a new one. Both share `usePuzzle` for the
 * state and the answer sounds, and `usePrompt` for the sound of the open slot. They end
 * differently: the syllable puzzle plays the whole word and then sends `solved` itself, while the
 * phonics puzzle waits for a press on its button.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { withTimeout } from '@/app/values/withTimeout';
import { announce } from '@/platform/announce';
import { playSound } from '@/sound/effects';
import type { Span } from '@/sound/plan';
import { useWordSound, type WordSound } from '@/dictionary/useWordSound';
import { syllableSpan } from '../taughtWord';
import { openSlot, promptedSlot, type PuzzleEffect, startPuzzle, stepPuzzle } from '../tilePuzzle';
import { useStepMachine } from '../useStepMachine';
import { SoundButton, StepFrame, StepLine, type StepProps, WRONG } from './StepFrame';
import { TileRows } from './TileRows';

const PROMPT_DELAY_MS = 260;
const ANSWER_SOUND_GAIN = 0.7;
const WORD_PLAYBACK_TIMEOUT_MS = 6000;

/**
 * Starts the puzzle machine and handles its effects. `right` is left to the caller; any other
 * effect counts as a wrong answer, which is announced and gets the error sound.
 */
const usePuzzle = (parts: readonly string[], judgesFullRow: boolean, onRight: () => void) =>
  useStepMachine(
    () => startPuzzle(parts, judgesFullRow),
    stepPuzzle,
    (effect: PuzzleEffect) => {
      if (effect === 'right') return onRight();
      announce(WRONG);
      void playSound('error', ANSWER_SOUND_GAIN);
    },
  );

/** Plays the sound for the next open slot. The returned function plays the sound again. */
function usePrompt(sound: WordSound, span: Span | null, slot: number): () => void {
  // Effect events call the functions of the latest render without being dependencies. The span can
  // be a new object in each render, so depending on it would start the prompt over and over.
  const prompt = useEffectEvent(() => play());
  const silence = useEffectEvent(() => sound.stop());
  // Compares slot and span by value, for example as `[1,{"address":"a"}]`. It is empty when there
  // is no span or the slot is negative, and then nothing is played.
  const name = span && slot >= 0 ? JSON.stringify([slot, span]) : ''; // two neighbours can sound alike
  useEffect(() => {
    if (!name) return;
    const timer = setTimeout(() => prompt(), PROMPT_DELAY_MS);
    return () => {
      // Runs when the prompt changes or the step unmounts: a prompt still waiting is dropped, and
      // one already playing is stopped.
      clearTimeout(timer);
      silence();
    };
  }, [name]);
  function play() {
    if (!span) return;
    sound.stop(); // a second tap restarts the sound instead of stopping it
    void sound.play('prompt', { spans: [span] });
  }
  return play;
}

/** The `key` restarts the puzzle if the dictionary document changes the word's syllables. */
export function SplitStep(props: StepProps) {
  const { syllables, text } = props.word;
  // A word without syllables becomes a puzzle with a single tile, the whole word.
  const parts = syllables.length ? syllables : [text];
  return <SyllablePuzzle key={parts.join('-')} {...props} parts={parts} />;
}

function SyllablePuzzle({
  word,
  isWordDetailLoading,
  isMoving,
  send,
  parts,
}: StepProps & { parts: readonly string[] }) {
  const sound = useWordSound();
  // `finish` waits for sounds, and the step can unmount meanwhile. This tells it not to play or
  // send anything after that.
  const isGone = useRef(false);
  useEffect(() => {
    // React's Strict Mode runs the cleanup and then the effect again on mounting in development;
    // without this line the flag would stay true.
    isGone.current = false;
    return () => {
      isGone.current = true;
    };
  }, []);

  /** Plays the whole word, then goes on, even if the recording is missing or fails. */
  async function finish() {
    // Read once before the waiting, so that the check, the playback and the warning all use the
    // same address.
    const whole = word.wholeUrl;
    await playSound('right', ANSWER_SOUND_GAIN);
    if (whole && !isGone.current) {
      const heard = sound.play('whole', { spans: [{ address: whole }] });
      // A playback that fails or takes longer than 6 seconds only logs a warning, so the learner
      // is never stuck here.
      await withTimeout(WORD_PLAYBACK_TIMEOUT_MS, heard).catch(() => {
        console.warn('[MobileWordLibraryLearn] split completion word audio failed:', whole);
      });
    }
    if (!isGone.current) send({ type: 'solved', isHeard: true });
  }
  const [puzzle, sendPuzzle] = usePuzzle(parts, false, () => void finish());

  // Negative when no slot is open, which is what turns the button on below.
  const slot = openSlot(puzzle);
  const span = syllableSpan(word, slot);
  // The -1 keeps the prompt silent while the word's details are loading; the real slot then
  // changes the name in `usePrompt` and starts the sound.
  const playPrompt = usePrompt(sound, span, isWordDetailLoading ? -1 : promptedSlot(puzzle));
  return (
    <StepFrame
      step="split"
      isMoving={isMoving}
      button="继续拼读"
      isReady={slot < 0 && !puzzle.isSolved}
      onButtonPress={() => sendPuzzle({ type: 'confirmed' })}
    >
      <SoundButton
        label="重播当前音节"
        disabled={!span || sound.playing !== null}
        onPress={playPrompt}
        style={styles.replay}
      />
      <StepLine isMissed={puzzle.isMissed} style={styles.line}>
        {word.syllablePhonetics || '听音节，再把单词拼回来'}
      </StepLine>
      <TileRows puzzle={puzzle} names={{ tile: '词块', slot: '拆分位置' }} send={sendPuzzle} />
    </StepFrame>
  );
}

export function PhonicsStep(props: StepProps) {
  const { phonics, text } = props.word;
  // Without phonics the whole word is the only part. It has no sound, so there is no prompt and
  // the replay button is disabled.
  const parts = phonics.length ? phonics : [{ text, soundUrl: null }];
  return <PhonicsPuzzle key={parts.map((part) => part.text).join('-')} {...props} parts={parts} />;
}

type PhonicsPuzzleProps = StepProps & { parts: StepProps['word']['phonics'] };

function PhonicsPuzzle({ isWordDetailLoading, isMoving, send, parts }: PhonicsPuzzleProps) {
  const sound = useWordSound();
  // Solving the puzzle only enables the button, so nothing needs to happen on the right answer.
  const [puzzle, sendPuzzle] = usePuzzle(
    parts.map(({ text }) => text),
    true,
    () => {},
  );
  // With no open slot the lookup finds nothing, the span becomes null and the replay button is
  // disabled.
  const address = parts[openSlot(puzzle)]?.soundUrl;
  const span = address ? { address } : null;
  const playPrompt = usePrompt(sound, span, isWordDetailLoading ? -1 : promptedSlot(puzzle));
  return (
    <StepFrame
      step="phonics"
      isMoving={isMoving}
      button="完成拼读"
      isReady={puzzle.isSolved}
      onButtonPress={() => send({ type: 'solved' })}
    >
      <SoundButton label="重播当前拼读音" disabled={!span} onPress={playPrompt} style={styles.replay} />
      <StepLine isMissed={puzzle.isMissed} style={styles.line}>
        听音，选择对应的拼读块
      </StepLine>
      <TileRows puzzle={puzzle} names={{ tile: '拼读块', slot: '拼读位置' }} send={sendPuzzle} />
    </StepFrame>
  );
}

const styles = StyleSheet.create({
  replay: { marginTop: 14 },
  line: { marginTop: 8, marginBottom: 14, fontSize: 16, lineHeight: 24, textAlign: 'center' },
});
