/*
 * Shows the recommended words as a grid of cards, with a button that asks the parent for another
 * set. The grid reports its width after layout, from which the number of columns and the card
 * width are computed, and the words are then split into rows. While a new set loads, a spinner
 * takes the place of the grid. Which words are shown and which are favourites is decided by the
 * parent; a card itself remembers just whether its picture failed.
 */
import { useState } from 'react';
import { Pressable, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { Spinner } from '@/app/components/Spinner';
import { splitIntoRows } from '@/app/values/lists';
import { Picture } from '@/platform/picture';
import type { LookupWordDetail } from '../lookupDetail';
import { pickGridFor } from '../pickGrid';
import type { WordLookupStyles } from '../styles';
import { STAR } from '../styles/colors';

type RecommendationPanelProps = {
  recommendations: readonly LookupWordDetail[];
  /**
   * Swaps the grid for the spinner and disables the refresh button, so a second set can't be
   * requested from here meanwhile.
   */
  isLoading: boolean;
  /**
   * Called for each card on each render of the grid, so it should be cheap.
   */
  isRecommendationFavorite: (item: LookupWordDetail) => boolean;
  onRefresh: () => void;
  onSelectRecommendation: (item: LookupWordDetail) => void;
  styles: WordLookupStyles;
};

export function RecommendationPanel(props: RecommendationPanelProps) {
  const { recommendations, isLoading, isRecommendationFavorite, onRefresh, onSelectRecommendation, styles } = props;
  const { iconMuted, brand } = styles.colors;
  // Width of the grid, 0 until its first layout. It is rounded down, so 359.6 becomes 359 and the
  // cards are never sized for more room than there is. The state lives in the panel, not in the
  // grid, and so outlasts the spinner.
  const [width, setWidth] = useState(0);
  // The gap is read from the row's own style, so the calculation and the layout can't disagree
  // when the style changes.
  const { columns, cardWidth } = pickGridFor(width, recommendations.length, styles.recommendationRow.gap);
  return (
    <View style={[styles.panel, styles.recommendPanel]}>
      <View style={styles.panelHeader}>
        <Label role="heading" style={styles.panelTitle}>
          今日推荐
        </Label>
        <Pressable
          role="button"
          aria-label="换一批"
          disabled={isLoading}
          onPress={onRefresh}
          style={styles.refreshButton}
        >
          <Icon name="refresh" size={18} color={iconMuted} />
          <Label style={styles.refreshText}>换一批</Label>
        </Pressable>
      </View>
      {isLoading ? (
        <View style={styles.loadingWrap}>
          <Spinner size="large" color={brand} />
        </View>
      ) : (
        // Without a `key`, React reuses the spinner's view, whose layout browsers don't report again.
        <View
          key="grid"
          style={styles.cardGrid}
          onLayout={({ nativeEvent }) => setWidth(Math.floor(nativeEvent.layout.width))}
        >
          {splitIntoRows(recommendations, columns).map((row) => (
            <View key={row[0]?.id} style={styles.recommendationRow}>
              {row.map((item) => (
                <RecommendationCard
                  key={item.id}
                  item={item}
                  isFavorite={isRecommendationFavorite(item)}
                  width={cardWidth}
                  onPress={() => onSelectRecommendation(item)}
                  styles={styles}
                />
              ))}
            </View>
          ))}
        </View>
      )}
    </View>
  );
}

type RecommendationCardProps = {
  item: LookupWordDetail;
  isFavorite: boolean;
  width: number;
  onPress: () => void;
  styles: WordLookupStyles;
};

/**
 * A word without definitions still gets a card that can be tapped: it shows the word, leaves out
 * the definition line and is announced by the word alone. With `pos` "n." and the definition "书",
 * the line reads "n. 书".
 */
function RecommendationCard({ item, isFavorite, width, onPress, styles }: RecommendationCardProps) {
  const { imageUrl, word, phonetic, pos, definition } = item;
  const isKnown = item.definitions.length > 0; // false if the word's details couldn't be loaded
  // Once the picture fails, the word's first letter replaces it, as it does when there is no
  // address. Cards are keyed by `item.id`, so another word starts with a fresh state.
  const [hasFailed, setHasFailed] = useState(false);
  return (
    <Pressable
      role="button"
      aria-label={isKnown ? `${word}，${definition}` : word}
      onPress={onPress}
      style={({ pressed }) => [
        styles.wordCard,
        styles.recommendationGridCard,
        { width },
        pressed && styles.wordCardPressed,
      ]}
    >
      <View style={styles.imageWrap}>
        {imageUrl && !hasFailed ? (
          <Picture source={{ uri: imageUrl }} fit="cover" onError={() => setHasFailed(true)} />
        ) : (
          <Label aria-hidden style={styles.imageFallback}>
            {word.charAt(0).toUpperCase()}
          </Label>
        )}
        {isFavorite && (
          <View style={styles.favoriteIcon}>
            <Icon name="star" size={18} color={STAR.active} />
          </View>
        )}
      </View>
      <Label numberOfLines={2} style={styles.wordText}>
        {word}
      </Label>
      {phonetic !== '' && (
        <Label numberOfLines={1} style={styles.phoneticText}>
          {phonetic}
        </Label>
      )}
      {isKnown && (
        <Label numberOfLines={1} style={styles.definitionText}>
          {pos ? `${pos} ${definition}` : definition}
        </Label>
      )}
    </Pressable>
  );
}
