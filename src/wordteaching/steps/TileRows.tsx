/*
 * Draws a tile puzzle as a row of slots with the pool of tiles below it. It keeps no puzzle state
 * of its own: a press on a tile sends `placed`, a press on a filled slot sends `taken`, and the
 * next `puzzle` prop shows the result. While the answer is marked wrong, both rows are disabled.
 * The only thing held here is the list of tile buttons, which is needed to move the keyboard
 * focus.
 */
import { type ComponentRef, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { fixedLetters } from '@/platform/fixedLetters';
import { usePalette } from '../colors';
import { getPracticePartWidth, type PuzzleEvent, type TilePuzzle } from '../tilePuzzle';

/** What screen readers call a tile and a slot of the puzzle. */
type TileNames = { tile: string; slot: string };

type TileRowsProps = { puzzle: TilePuzzle; names: TileNames; send: (event: PuzzleEvent) => void };

export function TileRows({ puzzle, names, send }: TileRowsProps) {
  const palette = usePalette();
  // `slots` holds indexes into `tiles`, or null for an empty slot. With the tiles "ter" and "wa",
  // the slots [1, null] show "wa" in the first place and nothing in the second.
  const { parts, tiles, slots, isWrong } = puzzle;
  const slotLook = isWrong
    ? { backgroundColor: palette.feedbackWrongSurface, borderColor: palette.feedbackWrongBorder }
    : { backgroundColor: palette.practiceSlot, borderColor: palette.practiceBorder };
  // The buttons of the pool by tile index; an entry is null once its button has unmounted.
  const pool = useRef<(ComponentRef<typeof Pressable> | null)[]>([]);

  /** Moves the focus to the next tile for keyboard users, because a placed tile can't keep it. */
  function placePart(tile: number): void {
    // The tiles that will still be in the pool after this one is placed. `tile` is excluded by
    // hand because `slots` doesn't contain it yet.
    const left = [...tiles.keys()].filter((other) => other !== tile && !slots.includes(other));
    // Prefers the next tile to the right, then the first one left, then the tile itself. With 0
    // and 2 left, placing 1 focuses 2; placing 2 then finds only 0. This has to come before
    // `send`, which leads to the tile being disabled.
    pool.current[left.find((other) => other > tile) ?? left[0] ?? tile]?.focus();
    send({ type: 'placed', tile });
  }
  const removePlacedPart = (slot: number) => send({ type: 'taken', slot });

  return (
    <>
      <View style={styles.row}>
        {slots.map((tile, slot) => {
          // The check is for null because 0 is a valid tile. An empty text then disables the slot
          // and makes its label name the position.
          const text = tile === null ? '' : tiles[tile]!;
          return (
            <Pressable
              key={slot}
              role="button"
              aria-label={text ? `移除${names.tile}：${text}` : `第${slot + 1}个${names.slot}`}
              disabled={!text || isWrong}
              onPress={() => removePlacedPart(slot)}
              style={({ pressed }) => [
                styles.tile,
                styles.slot,
                slotLook,
                { width: getPracticePartWidth(parts[slot]!) },
                pressed && styles.pressed,
              ]}
            >
              <TileText text={text} color={palette.text} />
            </Pressable>
          );
        })}
      </View>
      <View style={[styles.row, styles.pool]}>
        {tiles.map((text, tile) => {
          // Compares indexes, not texts, so of two tiles with the same letters only the one that
          // was used disappears.
          const isPlaced = slots.includes(tile);
          return (
            <Pressable
              key={tile}
              ref={(button) => void (pool.current[tile] = button)}
              role="button"
              aria-label={`${names.tile}：${text}`}
              aria-hidden={isPlaced}
              disabled={isPlaced || isWrong}
              onPress={() => placePart(tile)}
              style={({ pressed }) => [
                styles.tile,
                { width: getPracticePartWidth(text), backgroundColor: palette.practicePart },
                // Hidden but still in the layout, so that the other tiles don't move.
                isPlaced && styles.placed,
                pressed && styles.pressed,
              ]}
            >
              <TileText text={text} color={palette.primary} />
            </Pressable>
          );
        })}
      </View>
    </>
  );
}

/**
 * Ten letters or more start at size 15 instead of 22. Text that is still too wide shrinks on its
 * single line, down to 0.7 of its size.
 */
function TileText({ text, color }: { text: string; color: string }) {
  return (
    <Label
      numberOfLines={1}
      adjustsFontSizeToFit
      minimumFontScale={0.7}
      style={[styles.text, { ...fixedLetters(text.length > LONG_TILE ? 15 : 22, 30), color }]}
    >
      {text}
    </Label>
  );
}

/** Texts with more letters than this get a smaller font, to fit into a tile. */
const LONG_TILE = 9;

/**
 * A slot takes its width from the part that belongs there, not from the tile in it, so filling it
 * doesn't move its neighbours.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10 },
  pool: { marginTop: 20 },
  tile: { height: 50, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 8, borderRadius: 16 },
  slot: { borderWidth: 2, borderStyle: 'dashed' },
  placed: { opacity: 0 },
  text: { fontWeight: '800' },
  pressed: { opacity: 0.66, transform: [{ scale: 0.97 }] },
});
