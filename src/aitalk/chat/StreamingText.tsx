/*
 * Shows a text that grows in steps, or at once when typing is off. `useTyped` counts how many
 * characters are visible, and the component cuts the text there and masks it if asked.
 */
import { useEffect, useState } from 'react';
import type { TextProps } from 'react-native';
import { Label } from '@/app/components/Label';
import { maskText, TYPING_INTERVAL_MS, typingStep } from './messageRules';

type StreamingTextProps = TextProps & {
  value?: string | null;
  isStreaming?: boolean;
  /** Shows the whole text at once, even with `isStreaming`. */
  forceImmediate?: boolean;
  /**
   * Masks the visible part after the cut, so a masked text grows too.
   */
  mask?: boolean;
  delayMs?: number;
};

/** A text that appears letter by letter. */
export function StreamingText({
  value,
  isStreaming = false,
  forceImmediate = false,
  mask = false,
  delayMs = 0,
  ...props
}: StreamingTextProps) {
  const text = String(value ?? '');
  const isTyped = isStreaming && !forceImmediate && text !== '';
  const shown = useTyped(text, isTyped, delayMs);
  // Screen readers get the whole sentence once, not letter by letter.
  return (
    <Label
      {...props}
      role={mask ? 'img' : undefined}
      aria-label={mask ? '英文已隐藏' : isTyped && shown < text.length ? text : undefined}
    >
      {mask ? maskText(text.slice(0, shown)) : text.slice(0, shown)}
    </Label>
  );
}

function useTyped(text: string, isTyped: boolean, delayMs: number): number {
  const [typed, setTyped] = useState({ text, isTyped, delayMs, length: 0 });
  // Resetting during render makes React render again before it paints, so the old count is never
  // shown with a new text. The stored values then match, which ends the loop.
  if (typed.text !== text || typed.isTyped !== isTyped || typed.delayMs !== delayMs) {
    setTyped({ text, isTyped, delayMs, length: 0 });
  }
  useEffect(() => {
    if (!isTyped) return;
    let ticker: ReturnType<typeof setInterval> | undefined;
    let length = 0;
    const start = setTimeout(() => {
      ticker = setInterval(() => {
        // The cap makes the last step end exactly at the text's length, which stops the interval:
        // with steps of 4, ten characters go 4, 8, 10.
        length = Math.min(text.length, length + typingStep(text.length));
        setTyped({ text, isTyped, delayMs, length });
        if (length === text.length) clearInterval(ticker);
      }, TYPING_INTERVAL_MS);
    }, delayMs);
    // Also runs when the text changes midway, so an old ticker can't overwrite the new count.
    return () => {
      clearTimeout(start);
      clearInterval(ticker);
    };
  }, [text, isTyped, delayMs]);
  return isTyped ? typed.length : text.length;
}
