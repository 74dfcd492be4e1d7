/*
 * Joins the search field, a notice and the suggestions, and keeps the text being typed next to the
 * text handed in from outside. Each letter goes into local state, becomes the query, is matched
 * against the offline words and ends as rows under the field; a submitted text or a picked row
 * leaves through onSearch. The word list is loaded on focus or as soon as there is a query,
 * whichever comes first, and a ref keeps the two from loading it twice. The suggestions and the
 * pick handler keep their identity between renders, which the memoized list needs in order to skip
 * its own.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { View } from 'react-native';
import { Label } from '@/app/components/Label';
import type { WordLookupStyles } from '../styles';
import { getWordSuggestions, type ListedWord } from '../suggestions';
import { loadOfflineWords } from '../wordLists';
import { WordSearchBar } from './WordSearchBar';
import { WordSuggestionList } from './WordSuggestionList';

/**
 * The parent owns the given text, the loading state and the message; the letters typed since then
 * stay in here and reach the parent only through onSearch.
 */
type SearchAreaProps = {
  /**
   * Compared by identity, not by its text. The parent has to keep the same object while the user
   * types and pass a new one to replace what is in the field, even when the text is equal.
   */
  given: { text: string };
  isLoading: boolean;
  /**
   * An empty string means no notice: the alert box is then left out of the tree altogether.
   */
  message: string;
  /**
   * May be a new function on every render; the pick handler reads the newest one through a ref.
   */
  onSearch: (text: string) => void;
  styles: WordLookupStyles;
};

/** The search field with all that a letter changes: the page around it isn't drawn again. */
export function SearchArea({ given, isLoading, message, onSearch, styles }: SearchAreaProps) {
  // The typed text is stored together with the given object it was typed over, so that it can be
  // told later whether it still applies.
  const [typed, setTyped] = useState({ over: given, text: given.text });
  // A new given object wins at once, in the same render and without an effect to reset the state.
  // Example: over A with the text "run" the user types "runn", so the query is "runn"; then the
  // parent passes B with "run", typed.over is still A, and the query is "run" again. If the parent
  // built a new object on each of its renders, typed letters would be lost each time.
  const query = typed.over === given ? typed.text : given.text;
  // The query can be filled from outside without the field ever having focus, so a non-empty query
  // asks for the words as well as onFocus does.
  const { list, load } = useOfflineWords(query !== '');
  // Renders caused by a new message or loading state keep the same suggestions object, so the
  // memoized list below isn't drawn again. When the words arrive, list changes and the current
  // query is matched again without another letter. For the query "run", "run" goes to prefix,
  // "brunch" to contains and "run away" to phrases; an empty query gives three empty groups.
  const suggestions = useMemo(() => getWordSuggestions(list, query), [list, query]);
  // Holds the newest onSearch for the pick handler, which is created once and would otherwise keep
  // calling the function from the first render.
  const search = useRef(onSearch);
  // There is no dependency list on purpose of the ref: it is refreshed after every committed
  // render, before a later press can read it.
  useEffect(() => {
    search.current = onSearch;
  });
  // The outer function is the lazy initializer, and what it returns is the state. Without that
  // wrapper useState would call the handler itself during the first render. The setter isn't
  // taken, so the handler keeps one identity for the life of the component, and the memoized list
  // doesn't see a changed prop. A pick sends only the word, not its wid, and leaves the typed text
  // alone; the query follows when the parent passes a new given object.
  const [selectSuggestion] = useState(
    () =>
      ({ word }: ListedWord) =>
        search.current(word),
  );
  // onType ties each text to the given object of this render, which is what the comparison for the
  // query relies on. In the search bar's onSearch the default applies only when the argument is
  // left out or undefined, and then the current query is sent; an empty string is passed on as it
  // is.
  return (
    <View style={styles.searchArea}>
      <WordSearchBar
        given={given}
        isLoading={isLoading}
        onType={(text) => setTyped({ over: given, text })}
        onFocus={load}
        onSearch={(text = query) => onSearch(text)}
        styles={styles}
      />
      {message ? (
        <View role="alert" style={styles.lookupNotice}>
          <Label style={styles.lookupNoticeText}>{message}</Label>
        </View>
      ) : null}
      <WordSuggestionList suggestions={suggestions} onSelectSuggestion={selectSuggestion} styles={styles} />
    </View>
  );
}

/**
 * One shared empty array stands in until the words are loaded, so the first render can already
 * compute suggestions and finds none. Its annotation also gives the state the type of the loaded
 * list, where a bare empty array would say nothing about the entries.
 */
const NO_WORDS: readonly ListedWord[] = [];

/** Loaded as the field is entered, before the first letter. */
function useOfflineWords(isNeeded: boolean) {
  // Stays on the empty list while loading and after a failure; callers see no difference between
  // the two, just no suggestions.
  const [list, setList] = useState(NO_WORDS);
  // A ref rather than state: a change is visible at once to a second call before the next render,
  // and it causes no render itself.
  const loading = useRef(false);
  // Made anew on each render, but it touches only the ref and the state setter, which are the same
  // in every render, so an older copy works just as well.
  const load = () => {
    // Focus and the effect can both ask, and the effect asks after every render with a query.
    // After a success the flag stays true, so a mounted field fetches the list once.
    if (loading.current) return;
    // Set before the call starts, because the promise settles later and other calls can come in
    // between.
    loading.current = true;
    // The second argument handles a rejected load, so it doesn't surface as an unhandled
    // rejection. On success the whole list is put into state, which renders the field again and
    // fills the suggestions.
    loadOfflineWords().then(setList, () => {
      // Only the ref is reset. A state change here would render again, run the effect below and
      // start another attempt straight away, over and over while the load keeps failing. As it is,
      // a new attempt waits for the next focus or the next render with a query.
      loading.current = false; // a browser without a network; the next letter asks again
    });
  };
  // Runs after every render, which is cheap because load returns early once a load is under way or
  // done. With isNeeded as a dependency a failed load wouldn't be repeated: going from "r" to "ru"
  // leaves it true, so the effect wouldn't run.
  useEffect(() => {
    // With an empty query nothing is fetched from here, so a field that is merely on the page
    // costs no download; focus can still start one.
    if (isNeeded) load();
  });
  // Hands out load as well as the list, so the caller can start the download earlier than the
  // effect would.
  return { list, load };
}
