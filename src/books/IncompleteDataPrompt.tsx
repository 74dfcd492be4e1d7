import { IncompleteLearningDataModal } from '@/data/views/IncompleteLearningDataModal';
import useIncompleteLearningDataPrompt from './useIncompleteLearningDataPrompt';

type Props = Parameters<typeof useIncompleteLearningDataPrompt>[0] & {
  /** The name of the book that the records come from. */
  scopeLabel?: string;
};

/** Asks on a page of books whether records that lack English or Chinese should go. */
export function IncompleteDataPrompt({ scopeLabel, ...options }: Props) {
  const prompt = useIncompleteLearningDataPrompt(options);
  return (
    <IncompleteLearningDataModal
      visible={prompt.invalidCount > 0}
      count={prompt.invalidCount}
      items={prompt.incompleteItems}
      scopeLabel={scopeLabel}
      onDismiss={prompt.dismissIncompleteDataPrompt}
      onConfirm={() => void prompt.removeIncompleteData()}
    />
  );
}
