/*
 * Draws a search field that keeps its own text and exchanges it with the course store. Typing goes
 * from the field to the store; a change made elsewhere comes back through a subscription and
 * replaces the field with a fresh one. A ref with the text last shown tells the two directions
 * apart.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { useAppTheme } from '@/app/theme/themes';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { LightField } from '@/platform/lightField';
import { ACCENT } from './colors';

type SearchBoxProps = { placeholder: string; style: StyleProp<ViewStyle>; inputStyle: StyleProp<TextStyle> };

/** The libraries' search field. Typed letters appear at once, before the books are filtered. */
export function SearchBox({ placeholder, style, inputStyle }: SearchBoxProps) {
  const { custom } = useAppTheme();
  const { searchIcon, searchPlaceholder } = custom.coursePacksLegacy.packs;
  const { given, type } = useSearchText();
  // Holds the key of the focused field instead of a boolean, so a recreated field doesn't inherit
  // the highlight of the one it replaced.
  const [focusedKey, setFocusedKey] = useState<number | null>(null);
  return (
    <View style={[style, focusedKey === given.key && styles.focused]}>
      <Icon name="magnify" size={20} color={searchIcon} style={styles.icon} />
      <View style={styles.room}>
        <LightField
          key={given.key}
          role="searchbox"
          aria-label={placeholder}
          placeholder={placeholder}
          placeholderTextColor={searchPlaceholder}
          allowFontScaling={false}
          autoCorrect={false}
          enterKeyHint="search"
          defaultValue={given.text}
          onChangeText={type}
          onFocus={() => setFocusedKey(given.key)}
          onBlur={() => setFocusedKey(null)}
          style={[inputStyle, styles.input]}
        />
      </View>
    </View>
  );
}

/** When other code changes the search text, a new `key` recreates the uncontrolled field. */
function useSearchText() {
  const [given, setGiven] = useState(() => ({ key: 0, text: useCourseStore.getState().coursePacksSearchQuery }));
  const shown = useRef(given.text);
  useEffect(() => {
    function follow({ coursePacksSearchQuery: text }: { coursePacksSearchQuery: string }): void {
      // Typed text returns here from the store too; without this check every letter would recreate
      // the field and lose the focus.
      if (text === shown.current) return;
      shown.current = text;
      setGiven(({ key }) => ({ key: key + 1, text }));
    }
    // Catches a change made between the first render and this effect, which the subscription alone
    // would miss.
    follow(useCourseStore.getState());
    return useCourseStore.subscribe(follow);
  }, []);

  function type(text: string): void {
    // Must come before the store is set, because `follow` compares the store's text with this ref.
    shown.current = text;
    useCourseStore.getState().setCoursePacksSearchQuery(text);
  }
  return { given, type };
}

const styles = StyleSheet.create({
  icon: { pointerEvents: 'none' },
  room: { flex: 1, alignSelf: 'stretch' },
  // Absolute, so that typing doesn't cause a layout of the whole page.
  input: { position: 'absolute', top: 0, left: 0, width: '100%', height: '100%' },
  focused: { borderColor: ACCENT },
});
