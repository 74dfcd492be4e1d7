import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { Spinner } from '@/app/components/Spinner';
import { ON_MAIN } from '@/app/theme/roles';
import { LightField } from '@/platform/lightField';
import type { WordLookupStyles } from '../styles';
import { ASK_FOR_WORD } from '../useWordLookup';

type WordSearchBarProps = {
  /** Replaces the typed text whenever `count` changes. */
  given: { text: string; count: number };
  isLoading: boolean;
  /** Called after the typed letter is rendered. */
  onType: (text: string) => void;
  onFocus: () => void;
  /** Enter passes the text, since `onType` can be late for the last letter. */
  onSearch: (text?: string) => void;
  styles: WordLookupStyles;
};

export const WordSearchBar = memo((props: WordSearchBarProps) => {
  const { given, isLoading, onType, onFocus, onSearch, styles } = props;
  return (
    <View style={styles.searchShell}>
      <Icon name="magnify" size={24} color={styles.colors.iconMuted} />
      <View style={room}>
        <LightField
          key={given.count}
          role="searchbox"
          aria-label={ASK_FOR_WORD}
          placeholder={ASK_FOR_WORD}
          placeholderTextColor={styles.colors.placeholder}
          allowFontScaling={false}
          autoCapitalize="none"
          autoCorrect={false}
          enterKeyHint="search"
          blurOnSubmit={false} // keeps the focus: if the word isn't found, the learner types another
          defaultValue={given.text}
          onChangeText={onType}
          onFocus={onFocus}
          onSubmitEditing={({ nativeEvent }) => onSearch(nativeEvent.text)}
          style={styles.searchInput}
        />
      </View>
      <Pressable role="button" aria-label="查询" onPress={() => onSearch()} style={styles.searchButton}>
        {isLoading ? <Spinner color={ON_MAIN} /> : <Label style={styles.searchButtonText}>查询</Label>}
      </Pressable>
    </View>
  );
});

const { room } = StyleSheet.create({ room: { flex: 1, alignSelf: 'stretch' } });
