import { useBackLayer } from '@/app/screen/useBackLayer';
import { useUnfinished } from '@/app/screen/useUnfinished';
import { showAlert } from '@/platform/alert';

/** Asks before a half-written form is closed, since learners often go back by mistake. */
export function useKeptForm(isBegun: boolean, leave: () => void): () => void {
  async function ask(): Promise<void> {
    const answer = await showAlert({
      title: '还没有提交',
      message: '现在离开，填写的内容不会保留。',
      buttons: [{ label: '继续填写', cancel: true }, { label: '离开' }],
    });
    if (answer === 1) leave();
  }
  useBackLayer(isBegun, () => void ask());
  useUnfinished(isBegun);
  return isBegun ? () => void ask() : leave;
}
