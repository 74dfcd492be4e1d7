/*
 * Holds the Chinese names and log messages of the learner books in one table, and writes a failure
 * to the console with the text found there. The keys of the table are also the names by which code
 * refers to a book, so the type follows the table.
 */
import { messageOf } from '@/app/requests/errorWording';

// Names and log messages of the four learner books.

type Texts = {
  name: string;
  /**
   * Differs from `name` for the mastered words alone: 已掌握列表 here, 掌握列表 there.
   */
  nameInSyncLogs: string;
  item: string;
  /** A message that begins with ⚠️ is logged as a warning, not as an error. */
  failures: Record<Failure, string>;
};

/**
 * `Texts` asks for a message for each of these, so a new kind of failure doesn't compile until
 * every book has one.
 */
export type Failure =
  | 'load'
  | 'download'
  | 'upload'
  | 'dailySync'
  | 'manualUpload'
  | 'manualDownload'
  | 'manualFullSync'
  | 'uploadBeforeLogout';

/**
 * `satisfies` checks the entries but keeps their exact keys; with a type annotation,
 * `LearnerBookName` would be any string.
 */
export const LEARNER_BOOKS = {
  mistakeBook: {
    name: '错题本',
    nameInSyncLogs: '错题本',
    item: '错题',
    failures: {
      load: '从本地加载错题本失败:',
      download: '从服务器加载错题本失败:',
      upload: '❌ [错题本] 同步失败:',
      dailySync: '❌ 错题本同步失败，使用本地缓存:',
      manualUpload: '错题本手动上传失败:',
      manualDownload: '错题本手动下载失败:',
      manualFullSync: '错题本完整同步失败:',
      uploadBeforeLogout: '退出前同步失败:',
    },
  },
  reviewBook: {
    name: '复习本',
    nameInSyncLogs: '复习本',
    item: '复习记录',
    failures: {
      load: '❌ 复习本从本地加载失败:',
      download: '⚠️ 从服务器加载复习本失败，使用本地缓存:',
      upload: '⚠️ 同步复习本到服务器失败:',
      dailySync: '❌ 复习本同步失败，使用本地缓存:',
      manualUpload: '❌ 复习本数据上传失败:',
      manualDownload: '❌ 复习本数据下载失败:',
      manualFullSync: '❌ 复习本完整同步失败:',
      uploadBeforeLogout: '退出前同步失败:',
    },
  },
  favoriteBook: {
    name: '收藏本',
    nameInSyncLogs: '收藏本',
    item: '收藏内容',
    failures: {
      load: '从存储加载收藏本失败:',
      download: '❌ [收藏本] 从服务器加载失败:',
      upload: '❌ [收藏本] 同步失败:',
      dailySync: '❌ 收藏本同步失败，使用本地缓存:',
      manualUpload: '❌ 收藏本数据上传失败:',
      manualDownload: '❌ 收藏本数据下载失败:',
      manualFullSync: '❌ 收藏本完整同步失败:',
      uploadBeforeLogout: '❌ 收藏本退出前上传失败:',
    },
  },
  masteredWord: {
    name: '掌握列表',
    nameInSyncLogs: '已掌握列表',
    item: '掌握记录',
    failures: {
      load: '从本地加载已掌握列表失败:',
      download: '从服务器加载已掌握列表失败:',
      upload: '❌ [已掌握] 同步失败:',
      dailySync: '初始化已掌握列表失败:',
      manualUpload: '已掌握列表手动上传失败:',
      manualDownload: '已掌握列表手动下载失败:',
      manualFullSync: '已掌握列表完整同步失败:',
      uploadBeforeLogout: '已掌握列表登出前上传失败:',
    },
  },
} satisfies Record<string, Texts>;

export type LearnerBookName = keyof typeof LEARNER_BOOKS;

export function report(name: LearnerBookName, failure: Failure, error: unknown): void {
  const text = LEARNER_BOOKS[name].failures[failure];
  // A failed download of the review book begins with ⚠️ and logs a warning with the error's
  // message; its failed load begins with ❌ and logs the whole error.
  if (text.startsWith('⚠️')) console.warn(text, messageOf(error));
  else console.error(text, error);
}
