/*
 * Drives the selector through its visible buttons and the real favourites store, from choosing or
 * creating a book to the callbacks. The store is shared by the tests, so it is cleared before each
 * one.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, it } from 'vitest';
import { DEFAULT_BOOK_NAME, type FavoriteCandidate } from '@/data/books/favoriteRules';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { draw } from '@/testing/render';
import { FavoriteBookSelector } from './FavoriteBookSelector';

/**
 * Records both callbacks in one list, so that their order can be checked: the book's name first,
 * then "closed".
 */
let told: string[];
beforeEach(async () => {
  told = [];
  await useFavoriteBooksStore.getState().clearAll();
});

const open = (item: FavoriteCandidate) =>
  draw(
    <FavoriteBookSelector
      visible
      item={item}
      onClose={() => told.push('closed')}
      onSuccess={(bookName) => told.push(bookName)}
    />,
  );
const press = (name: RegExp | string) => fireEvent.click(screen.getByRole('button', { name }));
const books = () => useFavoriteBooksStore.getState().favoriteBooks.map(({ name, items }) => `${name}: ${items.length}`);

it('files a word into a book, and offers that book no more for it', async () => {
  const { unmount } = open({ word: 'Tea', meaning: '茶' });
  press(new RegExp(DEFAULT_BOOK_NAME));
  await waitFor(() => expect(told).toEqual([DEFAULT_BOOK_NAME, 'closed']));
  unmount();
  // The same word under other field names and in lower case must still count as already filed.
  open({ english: 'tea', chinese: '茶' });
  const row = screen.getByRole('button', { name: new RegExp(`${DEFAULT_BOOK_NAME}.*已添加`) });
  // The row is disabled, so this click must leave the book with its one item.
  fireEvent.click(row);
  await act(async () => {});
  expect(books()).toEqual([`${DEFAULT_BOOK_NAME}: 1`]);
});

it('files a word into a new book, whose name no other book has', async () => {
  open({ word: 'tea', meaning: '茶' });
  press('新建收藏本');
  const field = screen.getByRole('textbox', { name: '收藏本名称' });
  // The spaces around the name must not make it pass as a different one.
  fireEvent.change(field, { target: { value: ` ${DEFAULT_BOOK_NAME} ` } });
  press('创建并添加');
  expect(await screen.findByText('收藏本名称已存在')).toBeDefined();
  fireEvent.change(field, { target: { value: ' 厨房 ' } });
  press('创建并添加');
  await waitFor(() => expect(told).toEqual(['厨房', 'closed']));
  expect(books()).toContain('厨房: 1');
});

it('refuses a word without its meaning, and says so', async () => {
  open({ word: 'tea' });
  press(new RegExp(DEFAULT_BOOK_NAME));
  expect(await screen.findByText('当前内容缺少英文或中文释义，未加入收藏本')).toBeDefined();
  // Neither callback ran, so the sheet stays open after a refusal.
  expect(told).toEqual([]);
});
