/*
 * Adds or removes a mastered mark and turns the outcome into a notice for the learner. The
 * caller's `isMastered` decides which of the two happens, so it has to be up to date. Errors that
 * the store reports or throws both end as an error notice.
 */
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { asRecord, firstNonEmpty, type JsonRecord, toText } from '@/app/values/values';
import { useLearningStore } from '@/data/time/useLearningStore';

// Marks the practised word as mastered; in sentence lessons, the whole sentence.

type Notice = { text: string; type: 'success' | 'error' };

const success = (text: string): Notice => ({ text, type: 'success' });
const failure = (text: string): Notice => ({ text, type: 'error' });

export const STILL_FAVORITE = '已从一个收藏本移除，别的收藏本里还有它';

/**
 * The keys have to equal the error texts of `addMasteredWord`; other errors get the general
 * wording.
 */
const MASTERED_PROBLEMS = new Map([
  ['Word already exists', '该内容已在掌握列表中'],
  ['Word content is incomplete', '当前内容缺少英文或中文释义，未标记为掌握'],
]);

/**
 * `sentence` is empty if a single word is meant. Otherwise it is the text to mark, and `item` only
 * supplies the meaning.
 */
type Mark = { item: JsonRecord; sentence: string; courseId: string; isMastered: boolean; userId: string };

export async function toggleMastered({ item, sentence, courseId, isMastered, userId }: Mark): Promise<Notice> {
  const { addMasteredWord, removeMasteredWord } = useLearningStore.getState();
  const english = sentence || toText(item.english);
  try {
    if (isMastered) {
      // Another lesson can spell the word differently, so the mark is removed by word id, too.
      for (const name of [english, sentence ? '' : toText(item.wid)]) await removeMasteredWord(userId, name);
      return success('已取消掌握');
    }
    const meaning = firstNonEmpty(sentence && asRecord(item.parentSentence).chinese, item.chinese);
    const word = { english, word: english, meaning, courseId };
    // The phonetics and id of `item` belong to the single word, so a sentence is stored without
    // them.
    const phonetic = sentence ? '' : firstNonEmpty(item.soundmark, item.us, item.uk);
    const { success: isDone, error } = await addMasteredWord(userId, {
      ...word,
      phonetic,
      ...(!sentence && { wid: item.wid }),
    });
    if (isDone) return success('已标记为掌握');
    return failure(MASTERED_PROBLEMS.get(error ?? '') ?? '未能标记为掌握，请稍后重试');
  } catch (error) {
    console.error('掌握状态更新失败:', error);
    return failure(getUserFriendlyErrorMessage(error, '掌握状态更新失败，请稍后重试'));
  }
}
