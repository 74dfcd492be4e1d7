import { useBackLayer } from '@/app/screen/useBackLayer';
import { showAlert } from '@/platform/alert';

/**
 * For a form over a page: once something was written, going back asks before it is thrown away. The gesture and Escape are
 * made by mistake too. Gives the same way out for a button.
 */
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
  return isBegun ? () => void ask() : leave;
}
