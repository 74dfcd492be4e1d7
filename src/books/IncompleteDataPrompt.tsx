import { IncompleteLearningDataModal } from '@/data/views/IncompleteLearningDataModal';
import useIncompleteLearningDataPrompt from './useIncompleteLearningDataPrompt';

type Props = Parameters<typeof useIncompleteLearningDataPrompt>[0] & {
  /** The name of the book that the records come from. */
  scopeLabel?: string;
};

/** Asks whether to delete records without English or Chinese, on the pages of the learner's books. */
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
