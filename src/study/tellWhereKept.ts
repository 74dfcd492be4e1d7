import { notify } from '@/app/components/notify';
import { useKeptPlace } from '@/data/collections/saving';
import { useLearner } from '@/data/learner/learner';

// On a full device the work of a lesson outlasts the app in the cloud alone, or nowhere.

/** An upload that takes longer than this lets the learner know that the work isn't saved yet. */
const SILENCE_MS = 3000;

const NOTICE_MS = 8000;

const isKept = (): boolean => useKeptPlace.getState().place !== 'nowhere';

const warn = (): void =>
  notify(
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

/** At the end of a lesson. Says nothing as long as the device keeps everything. */
export async function tellWhereKept(upload: Promise<unknown>): Promise<void> {
  const warning = setTimeout(() => isKept() || warn(), SILENCE_MS);
  await upload;
  clearTimeout(warning);
  const wasKept = isKept();
  if (!wasKept) {
    warn();
    await untilKept(); // other code retries the upload and the disk
    if (!useLearner.getState().learner) return; // signed out meanwhile: what was only in memory is gone
  }
  if (useKeptPlace.getState().place === 'cloud') notify('设备存储空间已满，本次学习已保存到云端', 'info', NOTICE_MS);
  else if (!wasKept) notify('本次学习已保存');
}
