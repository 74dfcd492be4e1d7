/*
 * Derives two texts from the practice, one for the card and one for the verdict, and announces
 * each when it changes. An empty text means silence.
 */
import { useEffect } from 'react';
import { announce } from '@/platform/announce';
import { activeTaskMode, currentWord, showsCheckmark } from './practice';
import { usePractice } from './practiceContext';

/** Has screen readers announce the word of each card, and whether it was typed correctly. */
export function useToldPractice(): void {
  const card = usePractice((practice) => {
    const word = currentWord(practice);
    // The text empties when typing stops, so the same card can be announced again when typing
    // resumes.
    if (!word || practice.introPhase !== 'done' || practice.phase !== 'typing' || practice.isWalkmanMode) return '';
    return activeTaskMode(practice) === 'copy' ? `${word.display} ${word.chinese}` : word.chinese;
  });
  const verdict = usePractice((practice) => {
    if (showsCheckmark(practice)) return '拼写正确';
    if (practice.phase !== 'checking' || !practice.letterErrors.length) return '';
    return `拼写错误，刚才输入 ${practice.nativeInputText}`;
  });
  // Stands before the card's effect, so a verdict is announced first if both change in one render.
  useEffect(() => {
    if (verdict) announce(verdict);
  }, [verdict]);
  useEffect(() => {
    if (card) announce(card);
  }, [card]);
}
