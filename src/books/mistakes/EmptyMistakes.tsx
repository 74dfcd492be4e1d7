import { useAppTheme } from '@/app/theme/themes';
import { EmptyBook } from '../list/EmptyBook';
import { ShelfColumn } from '../list/ShelfColumn';
import { EMPTY_STATE } from './mistakeList';

type Props = { isFiltered: boolean; onNavigateToCoursePacks: () => void };

export function EmptyMistakes({ isFiltered, onNavigateToCoursePacks }: Props) {
  const { outlineVariant } = useAppTheme().colors;
  return (
    <ShelfColumn>
      {isFiltered ? (
        <EmptyBook
          title="没有符合条件的错题"
          description="请调整筛选条件后再试。"
          picture="none"
          style={{ borderWidth: 1, borderRadius: 16, borderColor: outlineVariant }}
        />
      ) : (
        <EmptyBook {...EMPTY_STATE} onButtonPress={onNavigateToCoursePacks} />
      )}
    </ShelfColumn>
  );
}
