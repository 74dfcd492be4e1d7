import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { planFaults } from '@/testing/learner';
import { draw } from '@/testing/render';
import WordDetailCard from './card/WordDetailCard';
import { wordDetailMisses } from './card/useWordRecord';
import SentenceStructureView from './sentence/SentenceStructureView';

beforeEach(() => useFavoriteBooksStore.getState().clearAll());

const press = (name: string | RegExp) => fireEvent.click(screen.getByRole('button', { name }));

it('tells of a tapped word what the lesson knows at once, then the rest; from there to the favourites and the card', async () => {
  const basket = { text: 'basket,', phonetic: 'x', chinese: '竹篮', pos: '名词', posColorKey: 'n.' };
  draw(<SentenceStructureView sentenceWordsData={[{ text: ' ' }, basket]} />);
  press(/basket/);
  const popup = within(screen.getByRole('dialog', { name: 'basket,' }));
  expect(popup.getByText('竹篮')).toBeDefined();
  expect(popup.getByText('/x/')).toBeDefined();
  expect(await popup.findByText(/^n\. 篮子/)).toBeDefined();

  press('收藏');
  press(/默认收藏本/);
  await waitFor(() => press('取消收藏'));
  await waitFor(() => expect(useFavoriteBooksStore.getState().totalFavoritesCount).toBe(0));

  press('查看详情');
  expect(await screen.findByText('音节拆分')).toBeDefined();
  expect(screen.queryByText('谐音')).toBeNull(); // nothing is known of it
});

it('asks again for a word that only a bad connection has hidden', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const open = (word: string) => draw(<WordDetailCard word={word} />);
  await planFaults({ route: '/words/', outcome: 503 });
  const { unmount } = open('“Lemon”');
  expect(await screen.findByText(/服务暂时不可用/)).toBeDefined();
  unmount();
  await planFaults();
  const { unmount: leave } = open('Lemon');
  expect(await screen.findByText('音节拆分')).toBeDefined();
  leave();
  open("Xqz's");
  expect(await screen.findByText('暂未收录')).toBeDefined();
  expect([...wordDetailMisses]).toEqual(["xqz's"]);
});
