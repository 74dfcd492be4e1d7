/*
 * Draws two pages that share the course store's single pack, of which only the upper one has the
 * focus. The store's loader is replaced by one that notes each requested id, so the test sees both
 * what is shown and who asked.
 */
import { NavigationContext } from '@react-navigation/native';
import { waitFor } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { expect, it } from 'vitest';
import type { CoursePack } from '@/data/content/courseApi';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { draw } from '@/testing/render';
import { useCoursePack } from './useCoursePack';

type Navigation = NonNullable<ComponentProps<typeof NavigationContext>['value']>;

function Practice({ packId }: { packId: string }) {
  return <p>{String(useCoursePack(packId)?.id ?? '')}</p>;
}

it('a practice over another one has its pack, and the one below asks for none', async () => {
  const asked: unknown[] = [];
  useCourseStore.setState({
    async loadCoursePack(id) {
      asked.push(id);
      // Stops changing the pack at the ninth request, so that pages replacing each other's pack
      // would fail the test and not loop forever.
      if (asked.length < 9) useCourseStore.setState({ currentCoursePack: { id } as CoursePack });
      return { id } as CoursePack;
    },
  });
  // Stands in for the navigator with a fixed focus. `addListener` must return a function, which is
  // called to unsubscribe.
  const page = (packId: string, isFocused: boolean) => (
    <NavigationContext value={{ isFocused: () => isFocused, addListener: () => () => {} } as unknown as Navigation}>
      <Practice packId={packId} />
    </NavigationContext>
  );
  const { container } = draw(
    <>
      {page('below', false)}
      {page('above', true)}
    </>,
  );
  await waitFor(() => expect(container.textContent).toBe('above'));
  expect(asked).toEqual(['above']);
});
