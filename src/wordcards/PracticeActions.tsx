import { useIsFocused } from '@react-navigation/native';
import { useKeys } from '@/app/keys/keyLayers';
import { isShortcutMatch, isTypingKey, type KeyPress } from '@/app/keys/keyPress';
import type { ShortcutKeys } from '@/app/settings/learnSettings';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { TipsBar } from '@/practice/tips/TipsBar';
import { usePractice } from './practiceContext';
import { useRoomForActions } from './stage/useRoomForActions';
import { useWordActions } from './useWordActions';

/** If two actions have the same shortcut key, it triggers the one that comes first here. */
const WORD_LEARN_SHORTCUT_ACTIONS = ['sound', 'mastered', 'favorite'] as const;
type WordAction = (typeof WORD_LEARN_SHORTCUT_ACTIONS)[number];

const getWordLearnShortcutAction = (press: KeyPress, shortcuts: ShortcutKeys): WordAction | undefined =>
  WORD_LEARN_SHORTCUT_ACTIONS.find((action) => isShortcutMatch(press, press.key, shortcuts[action]));

/** The buttons and shortcut keys for the present word: hear it, mark it as mastered, add it to the favourites. */
export function PracticeActions() {
  const actions = useWordActions();
  const hasRoom = useRoomForActions();
  const isWalkman = usePractice((practice) => practice.isWalkmanMode);
  const deeds: Record<WordAction, () => void> = {
    sound: actions.playWord,
    mastered: () => void actions.toggleWordMastered(),
    favorite: () => void actions.toggleWordFavorite(),
  };
  useKeys(useIsFocused(), (press) => {
    if (press.isRepeat || (!isWalkman && isTypingKey(press))) return false;
    const action = getWordLearnShortcutAction(press, useLearnSettings.getState().bookSettings.shortcutKeys);
    if (!action) return false;
    if (isWalkman && action === 'sound') return true; // another sound would stop the walkman, which is speaking already
    deeds[action]();
    return true;
  });
  if (!hasRoom) return null;
  return (
    <TipsBar
      isFromMemory={false}
      hasSound={!isWalkman}
      isSentenceMode={false}
      sentenceLearningMode="whole"
      isAnswerPhase={false}
      showNavigationButtons={false}
      isCurrentFavorited={actions.isFavorite}
      isMastered={actions.isMastered}
      handlePlaySound={deeds.sound}
      handleFavoritePress={deeds.favorite}
      handleMarkMastered={deeds.mastered}
    />
  );
}
