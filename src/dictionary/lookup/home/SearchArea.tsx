/*
 * Joins the search field, the notice below it and the list of suggestions. Typed text is kept here
 * and matched against the offline words, while a search or a chosen suggestion goes to the parent
 * through `onSearch`. The parent can put a word into the field by passing a new `given` object.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { type LayoutRectangle, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { cleanWordText } from '../../cleanWord';
import type { WordLookupStyles } from '../styles';
import { getWordSuggestions, indexWords, type ListedWord } from '../suggestions';
import { loadOfflineWords } from '../wordLists';
import { WordSearchBar } from './WordSearchBar';
import { WordSuggestionList } from './WordSuggestionList';

type SearchAreaProps = {
  /**
   * Compared by identity: a new object counts as a new word even if its text is the same.
   */
  given: { text: string };
  isLoading: boolean;
  message: string;
  onSearch: (text: string) => void;
  styles: WordLookupStyles;
};

/** Typing re-renders only the suggestions, not the field or the page. */
export function SearchArea({ given, isLoading, message, onSearch, styles }: SearchAreaProps) {
  const [field, setField] = useState({ given, text: given.text, begin: { text: given.text, count: 0 } });
  if (field.given !== given) {
    // Keeps the field if it already has this word, because a new field wouldn't have the focus.
    const isThere = cleanWordText(field.text) === given.text;
    // The raised count is the `key` of the field, so React builds a new one that starts with this
    // text.
    const begin = { text: given.text, count: field.begin.count + 1 };
    setField(isThere ? { ...field, given } : { given, text: given.text, begin });
  }
  const query = field.text;
  const { list, load } = useOfflineWords(query !== '');
  const suggestions = useMemo(() => getWordSuggestions(list, query), [list, query]);

  const newest = { query, onSearch, load };
  const latest = useRef(newest);
  useEffect(() => {
    latest.current = newest;
  });
  // Created once, so the memoized children aren't rendered again for new handlers. The handlers
  // read the current query and callbacks through `latest`.
  const [on] = useState(() => {
    const type = (text: string) => setField((now) => ({ ...now, text }));
    return {
      type,
      focus: () => latest.current.load(),
      search(text = latest.current.query) {
        type(text);
        latest.current.onSearch(text);
      },
      select: ({ word }: ListedWord) => latest.current.onSearch(word),
    };
  });
  // Null until the first layout; the suggestions need this position to appear below the search
  // area.
  const [area, setArea] = useState<LayoutRectangle | null>(null);
  return (
    <>
      <View onLayout={({ nativeEvent }) => setArea(nativeEvent.layout)} style={styles.searchArea}>
        <WordSearchBar
          given={field.begin}
          isLoading={isLoading}
          onType={on.type}
          onFocus={on.focus}
          onSearch={on.search}
          styles={styles}
        />
        {message ? (
          <View role="alert" style={styles.lookupNotice}>
            <Label style={styles.lookupNoticeText}>{message}</Label>
          </View>
        ) : null}
      </View>
      {/* Not a child of the search area: Android can't scroll lists outside their parent's bounds. */}
      {area && (
        <WordSuggestionList below={area} suggestions={suggestions} onSelectSuggestion={on.select} styles={styles} />
      )}
    </>
  );
}

const NO_WORDS: readonly ListedWord[] = [];

/** The words for suggestions, loaded before the first letter is typed. */
function useOfflineWords(isNeeded: boolean) {
  const [list, setList] = useState(NO_WORDS);
  const isAsked = useRef(false);
  const load = () => {
    if (isAsked.current) return;
    isAsked.current = true;
    loadOfflineWords().then(
      (words) => {
        // Done before the list reaches the state, so `getWordSuggestions` never gets these words
        // without their index.
        indexWords(words);
        setList(words);
      },
      () => {
        isAsked.current = false; // after a failure the next letter tries again
      },
    );
  };
  useEffect(() => {
    // Runs after each render, but `isAsked` stops it while a load is running or done.
    if (isNeeded) load();
  });
  return { list, load };
}
