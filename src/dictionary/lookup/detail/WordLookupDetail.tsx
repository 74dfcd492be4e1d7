/*
 * Lays out the page of one word that was looked up: a bar with the way back and the favourite
 * button, then the word's hero and its sections in one scroll view. It keeps no state, so taps go
 * up through the callbacks and the new look comes down as props. The book selector sits beside the
 * scroll view, not in it, and is visible as long as a pending word is set, so the parent opens and
 * closes it by changing that one prop.
 */
import { Pressable, ScrollView, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import type { FavoriteCandidate } from '@/data/books/favoriteRules';
import { FavoriteBookSelector } from '@/data/views/favoriteSelector/FavoriteBookSelector';
import type { LookupWordDetail } from '../lookupDetail';
import type { WordLookupStyles } from '../styles';
import { DetailHero } from './DetailHero';
import { AffixSection, AnalysisSection, CollocationSection, ExampleSection, RelationSection } from './sections';

type WordLookupDetailProps = {
  detail: LookupWordDetail;
  isFavorite: boolean;
  /**
   * While true, the favourite button is disabled, so a second tap can't toggle again before the
   * first is saved.
   */
  isSavingFavorite: boolean;
  /** The word that the learner is adding to a book of favourites. */
  pendingFavoriteItem: FavoriteCandidate | null;
  onBack: () => void;
  onCloseFavoriteSelector: () => void;
  /**
   * Takes null because a word or sentence may have no recording.
   */
  onPlayAudio: (address: string | null) => void;
  onToggleFavorite: () => void;
  styles: WordLookupStyles;
};

/**
 * The rest props go to the top bar as a whole and also feed the selector. `detail`, `onPlayAudio`
 * and `styles` are taken out first, so `styles` has to be handed on by name.
 */
export function WordLookupDetail({ detail, onPlayAudio, styles, ...props }: WordLookupDetailProps) {
  return (
    <>
      <ScrollView style={styles.screen} contentContainerStyle={styles.detailContent}>
        <DetailTopBar {...props} styles={styles} />
        <DetailHero detail={detail} onPlayAudio={onPlayAudio} styles={styles} />
        <ExampleSection examples={detail.exampleSentences} onPlayAudio={onPlayAudio} styles={styles} />
        <AnalysisSection analysis={detail.analysis} styles={styles} />
        <RelationSection detail={detail} styles={styles} />
        <AffixSection detail={detail} styles={styles} />
        <CollocationSection collocations={detail.collocations} onPlayAudio={onPlayAudio} styles={styles} />
      </ScrollView>
      <FavoriteBookSelector
        visible={props.pendingFavoriteItem !== null}
        item={props.pendingFavoriteItem}
        onClose={props.onCloseFavoriteSelector}
      />
    </>
  );
}

type DetailTopBarProps = Pick<
  WordLookupDetailProps,
  'isFavorite' | 'isSavingFavorite' | 'onBack' | 'onToggleFavorite' | 'styles'
>;

function DetailTopBar({ isFavorite, isSavingFavorite, onBack, onToggleFavorite, styles }: DetailTopBarProps) {
  const { iconStrong, brandText } = styles.colors;
  return (
    <View style={styles.detailTopBar}>
      <Pressable role="button" onPress={onBack} style={styles.backButton}>
        <Icon name="arrow-left" size={22} color={iconStrong} />
        <Label style={styles.backText}>返回搜索</Label>
      </Pressable>
      <Pressable role="button" disabled={isSavingFavorite} onPress={onToggleFavorite} style={styles.favoriteAction}>
        <Icon name={isFavorite ? 'star' : 'star-outline'} size={20} color={isFavorite ? brandText : iconStrong} />
        <Label style={[styles.favoriteActionText, isFavorite && styles.favoriteActionTextActive]}>
          {isFavorite ? '取消收藏' : '收藏'}
        </Label>
      </Pressable>
    </View>
  );
}
