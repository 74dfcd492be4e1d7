/*
 * Turns the three groups of suggestions into one list of rows and reports the pressed word. The
 * groups are joined in the order prefix, contains, phrases, so the closest matches come first. The
 * component is memoized with a shallow comparison: it skips a render only if the caller passes the
 * same suggestions object, handler and styles as before, which SearchArea arranges for the first
 * two.
 */
import { memo } from 'react';
import { Pressable, ScrollView } from 'react-native';
import { Label } from '@/app/components/Label';
import type { WordLookupStyles } from '../styles';
import { flattenWordSuggestions, type ListedWord, type WordSuggestions } from '../suggestions';

/**
 * Each of these is compared by identity before a render. An inline function or a freshly built
 * object from the caller would undo the memoization without any error.
 */
type WordSuggestionListProps = {
  /**
   * Expected to hold each word once, since the row keys are the words themselves;
   * getWordSuggestions skips an entry whose lower-cased word it has already taken.
   */
  suggestions: WordSuggestions;
  /**
   * Gets the whole entry, wid included, so the caller decides which part it needs.
   */
  onSelectSuggestion: (word: ListedWord) => void;
  styles: WordLookupStyles;
};

/** Lies over the page below the search field. */
export const WordSuggestionList = memo(({ suggestions, onSelectSuggestion, styles }: WordSuggestionListProps) => {
  // Makes a new array and leaves the groups as they are. For "run" with "run" in prefix, "brunch"
  // in contains and "run away" in phrases, the rows are "run", "brunch", "run away".
  const words = flattenWordSuggestions(suggestions);
  // With no matches the panel isn't drawn at all, so an empty box doesn't cover the page. This is
  // also the state before the words are loaded and while the query is empty.
  if (!words.length) return null;
  // Taps count as handled by the rows while the keyboard is open; with the default setting the
  // first tap would only close the keyboard and the word would need a second one. A ScrollView
  // draws all its rows at once, which is fine here because the default limit of 12 for each of the
  // three groups allows 36 at most.
  return (
    <ScrollView
      role="list"
      aria-label="建议"
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      style={styles.suggestionPanel}
    >
      {words.map((listed) => (
        <Pressable
          key={listed.word}
          role="button"
          onPress={() => onSelectSuggestion(listed)}
          style={styles.suggestionRow}
        >
          <Label numberOfLines={1} style={styles.suggestionWord}>
            {listed.word}
          </Label>
        </Pressable>
      ))}
    </ScrollView>
  );
});
