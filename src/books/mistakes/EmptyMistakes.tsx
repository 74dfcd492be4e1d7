/*
 * Fills the space of a mistake list without rows: a bordered note when filters hide the existing
 * mistakes, or an invitation with a button to the course packs when there are none.
 */
import { Empty } from '@/app/components/Empty';
import { useAppTheme } from '@/app/theme/themes';
import { ShelfColumn } from '../list/ShelfColumn';
import { EMPTY_STATE } from './mistakeList';

type Props = { isFiltered: boolean; onNavigateToCoursePacks: () => void };

/**
 * The button appears only in the unfiltered case.
 */
export function EmptyMistakes({ isFiltered, onNavigateToCoursePacks }: Props) {
  const { outlineVariant } = useAppTheme().colors;
  return (
    <ShelfColumn>
      {isFiltered ? (
        <Empty
          title="没有符合条件的错题"
          description="请调整筛选条件后再试。"
          isPart
          icon={null}
          style={{ borderWidth: 1, borderRadius: 16, borderColor: outlineVariant }}
        />
      ) : (
        <Empty {...EMPTY_STATE} onButtonPress={onNavigateToCoursePacks} />
      )}
    </ShelfColumn>
  );
}
