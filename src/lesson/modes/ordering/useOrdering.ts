/*
 * Keeps the learner's sentence as a list of word ids and turns taps and drags into changes of it.
 * A drag goes through `startDrag`, `moveDrag` and `endDrag`; its working data lives in a ref,
 * while the state holds what the board draws. During a drag only the preview changes, and `chosen`
 * follows at the drop. An effect reports each new order to the lesson machine.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { shuffleArray } from '@/app/values/lists';
import { currentItem } from '../../engine/answering';
import { useLesson, useLessonMachine } from '../../machine/lessonContext';
import type { BoardLayout } from './boardLayout';
import { computeProjected, type DropHint, type Entry, type Rect, resolveRowAwareDropHint } from './dropHint';
import { isRightOrder, splitSentenceToWords } from './wordChips';

/** A shorter drag doesn't move the word: the finger has only trembled. */
const LEAST_DRAG = 14;
/** A tap this soon after a drop is the end of the drag, and is ignored. */
const TAP_AFTER_DROP_MS = 120;

/**
 * `others` keeps the places from before the drag, so the preview can't shift its own targets.
 * `hint` is the last result, which the next one needs for its hysteresis, and `frame` is the
 * waiting animation frame.
 */
type Drag = { id: string; start: Rect; others: readonly Entry[]; hint: DropHint | null; frame: number };

const holds = ({ left, top, width, height }: Rect, x: number, y: number): boolean =>
  x >= left && x <= left + width && y >= top && y <= top + height;

export function useOrdering() {
  const item = useLesson(currentItem);
  // Words and slots are made once per mount, so the shuffle survives rerenders. Another item needs
  // a remount.
  const [words] = useState(() => splitSentenceToWords(item ?? {}));
  const [slots] = useState(() => shuffleArray(words, Math.random));
  const machine = useLessonMachine();
  // Starts from the order the machine holds, so a remount doesn't lose it.
  const [chosen, setChosen] = useState(() => machine.getState().question.order);
  // While this is true, the board shows the right order instead of the learner's.
  const isSolved = useLesson(({ question }) => question.showsMeaning || question.phase === 'answer');
  const solution = useMemo(() => words.map(({ id }) => id), [words]);
  const isRight = isRightOrder(words, chosen);
  const isEmpty = !chosen.length;
  // An empty sentence is reported as null, neither right nor wrong.
  useEffect(
    () => machine.send({ type: 'ordered', order: chosen, isRight: isEmpty ? null : isRight }),
    [chosen, isEmpty, isRight, machine],
  );

  const [preview, setPreview] = useState<readonly string[] | null>(null);
  const [dragged, setDragged] = useState<string | null>(null);
  const [isOverPool, setIsOverPool] = useState(false);
  /** The word that moved last, drawn over all others. */
  const [latest, setLatest] = useState('');
  const drag = useRef<Drag | null>(null);
  // Starts far enough in the past that even a tap at time 0 counts.
  const droppedAt = useRef(-TAP_AFTER_DROP_MS);

  /** Previews the order if the dragged word were dropped here. `isOut`: a drop would remove it from the sentence. */
  function updateDropHint(
    dx: number,
    dy: number,
    layout: BoardLayout,
  ): { sentence: readonly string[] | null; isOut: boolean } {
    const now = drag.current!;
    // The middle of the word decides, not the finger: a word at 100 with a width of 80, moved by
    // 30, is tested at 170.
    const x = now.start.left + now.start.width / 2 + dx;
    const y = now.start.top + now.start.height / 2 + dy;
    const isOut = !holds(layout.dropZone, x, y);
    const isStill = Math.hypot(dx, dy) < LEAST_DRAG;
    now.hint = isStill || isOut ? null : resolveRowAwareDropHint(now.others, x, y, now.hint);
    const sentence = now.hint && computeProjected(chosen, now.id, now.hint);
    setIsOverPool(!isStill && isOut && holds(layout.pool, x, y));
    // Keeps the old array if the order is the same, which spares a render on most moves.
    setPreview((last) => (sentence && last && sentence.join() === last.join() ? last : sentence));
    return { sentence, isOut };
  }

  return {
    words,
    slots,
    sentence: isSolved ? solution : (preview ?? chosen),
    isSolved,
    isRight,
    isLocked: isSolved || isRight,
    isComplete: words.length > 0 && chosen.length === words.length && !isSolved,
    dragged,
    isOverPool,
    latest,

    reset: () => setChosen([]),

    tap(id: string): void {
      // Without the time check, the tap that ends a drag would remove the word just dropped.
      if (dragged || performance.now() - droppedAt.current < TAP_AFTER_DROP_MS) return;
      setLatest(id);
      setChosen((now) => (now.includes(id) ? now.filter((word) => word !== id) : [...now, id]));
    },

    startDrag(id: string, layout: BoardLayout): void {
      // The word must already be in the sentence, because its starting place is looked up there.
      const places = layout.placesOf(chosen);
      const others = chosen.filter((word) => word !== id).map((word) => ({ id: word, rect: places.get(word)! }));
      drag.current = { id, start: places.get(id)!, others, hint: null, frame: 0 };
      setDragged(id);
      setLatest(id);
    },

    /** Moves the other words aside, at most once per frame. */
    moveDrag(dx: number, dy: number, layout: BoardLayout): void {
      const now = drag.current;
      if (!now) return;
      cancelAnimationFrame(now.frame);
      // A frame that outlives its drag does nothing, since the ref then holds another drag or
      // null.
      now.frame = requestAnimationFrame(() => drag.current === now && updateDropHint(dx, dy, layout));
    },

    endDrag(dx: number, dy: number, layout: BoardLayout): void {
      const now = drag.current;
      if (!now) return;
      cancelAnimationFrame(now.frame);
      // Works out the drop from the final offset, because the last move may still have been
      // waiting in the cancelled frame. If there is neither a new order nor a removal, as after a
      // tiny movement, the sentence stays.
      const { sentence, isOut } = updateDropHint(dx, dy, layout);
      if (isOut) setChosen(chosen.filter((word) => word !== now.id));
      else if (sentence) setChosen(sentence);
      droppedAt.current = performance.now();
      drag.current = null;
      setPreview(null);
      setDragged(null);
      setIsOverPool(false);
    },
  };
}
