/*
 * Arranges the start page of the lookup: title, search area, recent words and recommendations in
 * one scroll view. It has no state and passes on what the parent supplies. Typed searches and taps
 * on recent words go through the same `onSearch`, while a tapped recommendation hands over its
 * whole detail object.
 */
import { ScrollView, View } from 'react-native';
import { Label } from '@/app/components/Label';
import type { LookupWordDetail } from '../lookupDetail';
import type { WordLookupStyles } from '../styles';
import { RecentSearchPanel } from './RecentSearchPanel';
import { RecommendationPanel } from './RecommendationPanel';
import { SearchArea } from './SearchArea';

type WordLookupHomeProps = {
  /**
   * Must stay the same object between renders unless the field is to take over a word.
   */
  given: { text: string };
  /**
   * Just 'loading' matters here; other values leave the search button without its spinner.
   */
  lookupStatus: string;
  lookupMessage: string;
  recentWords: readonly string[];
  recommendations: readonly LookupWordDetail[];
  isLoadingRecommendations: boolean;
  isRecommendationFavorite: (item: LookupWordDetail) => boolean;
  onSearch: (text: string) => void;
  onClearRecent: () => void;
  onDeleteRecentWords: (words: readonly string[]) => void;
  onRefreshRecommendations: () => void;
  onSelectRecommendation: (item: LookupWordDetail) => void;
  styles: WordLookupStyles;
};

/** The page 查单词 while no word is open. */
export function WordLookupHome({ styles, onSearch, ...props }: WordLookupHomeProps) {
  // With "handled", a tap on a button or suggestion works at once while the keyboard is open,
  // instead of merely closing it.
  return (
    <ScrollView keyboardShouldPersistTaps="handled" style={styles.screen} contentContainerStyle={styles.content}>
      <View style={styles.hero}>
        <Label role="heading" style={styles.title}>
          查单词
        </Label>
        <Label style={styles.subtitle}>输入英文单词，探索它的释义与用法</Label>
      </View>
      <SearchArea
        given={props.given}
        isLoading={props.lookupStatus === 'loading'}
        message={props.lookupMessage}
        onSearch={onSearch}
        styles={styles}
      />
      <RecentSearchPanel
        recentWords={props.recentWords}
        onClear={props.onClearRecent}
        onDeleteWords={props.onDeleteRecentWords}
        onSelectWord={onSearch}
        styles={styles}
      />
      <RecommendationPanel
        recommendations={props.recommendations}
        isLoading={props.isLoadingRecommendations}
        isRecommendationFavorite={props.isRecommendationFavorite}
        onRefresh={props.onRefreshRecommendations}
        onSelectRecommendation={props.onSelectRecommendation}
        styles={styles}
      />
    </ScrollView>
  );
}
