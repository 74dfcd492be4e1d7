import { showToast } from '@/app/components/notify';
import { useKeptPlace } from '@/data/collections/saving';
import { useLearner } from '@/data/learner/learner';

// Tells the learner if the disk is too full to save a lesson's results.

const WARNING_DELAY_MS = 3000;

const NOTICE_MS = 8000;

const isKept = (): boolean => useKeptPlace.getState().place !== 'nowhere';

const warn = (): void =>
  showToast(
    '设备存储空间已满，本次学习尚未保存。请先不要关闭应用，连上网络或删掉一些文件，就会自动保存',
    'error',
    NOTICE_MS,
  );

const untilKept = (): Promise<void> =>
  new Promise((resolve) => {
    const stop = useKeptPlace.subscribe(() => {
      if (!isKept()) return;
      stop();
      resolve();
    });
  });

export async function tellWhereKept(upload: Promise<unknown>): Promise<void> {
  const warning = setTimeout(() => isKept() || warn(), WARNING_DELAY_MS);
  await upload;
  clearTimeout(warning);
  const wasKept = isKept();
  if (!wasKept) {
    warn();
    await untilKept(); // the upload and the write are retried elsewhere
    if (!useLearner.getState().learner) return; // signed out meanwhile, which has deleted the data in memory
  }
  if (useKeptPlace.getState().place === 'cloud') showToast('设备存储空间已满，本次学习已保存到云端', 'info', NOTICE_MS);
  else if (!wasKept) showToast('本次学习已保存');
}
