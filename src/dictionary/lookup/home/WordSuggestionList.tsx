/*
 * Shows the suggestions as a scrollable list placed over the page, directly below the measured
 * search area. The grouped suggestions are flattened into one list, of which a long rest may
 * follow a moment after the first rows. A tap returns the chosen word to the search area.
 */
import { memo, useDeferredValue, useMemo } from 'react';
import { type LayoutRectangle, Pressable, ScrollView } from 'react-native';
import { Label } from '@/app/components/Label';
import type { WordLookupStyles } from '../styles';
import { flattenWordSuggestions, type ListedWord, type WordSuggestions } from '../suggestions';

type WithSelection = { onSelectSuggestion: (word: ListedWord) => void; styles: WordLookupStyles };

/** How many suggestions are visible without scrolling. */
const VISIBLE_ROWS = 9;

type WordSuggestionListProps = WithSelection & { suggestions: WordSuggestions; below: LayoutRectangle };

export const WordSuggestionList = memo(
  ({ suggestions, below: { x, y, width, height }, ...props }: WordSuggestionListProps) => {
    const words = useMemo(() => flattenWordSuggestions(suggestions), [suggestions]);
    // After each letter the visible rows are rendered first, the others with lower priority.
    const isComplete = useDeferredValue(words) === words;
    // Stands after the hooks, which must run on each render, also when there is nothing to show.
    if (!words.length) return null;
    return (
      <ScrollView
        role="list"
        aria-label="建议"
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        style={[props.styles.suggestionPanel, { top: y + height, left: x, width }]}
      >
        {(isComplete ? words : words.slice(0, VISIBLE_ROWS)).map(({ wid, word }) => (
          <SuggestionRow key={word} wid={wid} word={word} {...props} />
        ))}
      </ScrollView>
    );
  },
);

/**
 * Gets `wid` and `word` as separate props, so `memo` can skip rows whose word stays in the list
 * after another letter.
 */
const SuggestionRow = memo(({ wid, word, onSelectSuggestion, styles }: WithSelection & ListedWord) => (
  <Pressable role="button" onPress={() => onSelectSuggestion({ wid, word })} style={styles.suggestionRow}>
    <Label numberOfLines={1} style={styles.suggestionWord}>
      {word}
    </Label>
  </Pressable>
));
