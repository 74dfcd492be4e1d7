/*
 * Follows a learner through the word popup, the favourites, the lookup page and the word card, on
 * rendered components. Each test presses buttons by their accessible names and waits for what the
 * dictionary answers. Some state lives in stores outside the components, so the tests set or clear
 * it themselves. Where a test draws more than one view, it unmounts the earlier one first.
 */
import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { useSettingsStore } from '@/app/settings/useSettingsStore';
import { lightTheme } from '@/app/theme/themes';
import { DEFAULT_BOOK_NAME } from '@/data/books/favoriteRules';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { planFaults } from '@/testing/learner';
import { draw } from '@/testing/render';
import WordDetailCard from './card/WordDetailCard';
import { wordDetailMisses } from './card/useWordRecord';
import { DetailHero } from './lookup/detail/DetailHero';
import { normalizeLookupDetail } from './lookup/lookupDetail';
import { createWordLookupStyles } from './lookup/styles';
import SentenceStructureView from './sentence/SentenceStructureView';

// The favourites outlive a rendered view, and the first test ends by expecting a count of 0.
beforeEach(() => useFavoriteBooksStore.getState().clearAll());

/**
 * getByRole throws unless exactly one button matches, so a press also proves that the button is
 * there and unique.
 */
const press = (name: string | RegExp) => fireEvent.click(screen.getByRole('button', { name }));

it('tells of a tapped word what the lesson knows at once, then the rest; from there to the favourites and the card', async () => {
  // The lesson's 竹篮 differs from the dictionary's 篮子, so the test can tell which source a text
  // came from.
  const basket = { text: 'basket,', phonetic: 'x', chinese: '竹篮', pos: '名词', posColorKey: 'n.' };
  draw(<SentenceStructureView sentenceWordsData={[{ text: ' ' }, basket]} />);
  press(/basket/);
  const popup = within(screen.getByRole('dialog', { name: 'basket,' }));
  // Read without waiting: the lesson's own data must be visible before the dictionary answers. The
  // findByText below waits for that answer.
  expect(popup.getByText('竹篮')).toBeDefined();
  expect(popup.getByText('/x/')).toBeDefined();
  expect(await popup.findByText(/^n\. 篮子/)).toBeDefined();

  press('收藏');
  press(new RegExp(DEFAULT_BOOK_NAME));
  // The press throws until the button has appeared, and waitFor then tries again.
  await waitFor(() => press('取消收藏'));
  await waitFor(() => expect(useFavoriteBooksStore.getState().totalFavoritesCount).toBe(0));

  press('查看详情');
  expect(await screen.findByText('音节拆分')).toBeDefined();
  expect(screen.queryByText('谐音')).toBeNull();
});

it('says a word in the accent that the learner has chosen, in its popup and where it was looked up', async () => {
  // The popup and the lookup page take the accent from different stores, so each is set before its
  // own half of the test.
  const { bookSettings } = useLearnSettings.getState();
  useLearnSettings.setState({ bookSettings: { ...bookSettings, pronunciation: 'british' } });
  const fetched = vi.spyOn(globalThis, 'fetch');
  const { unmount } = draw(<SentenceStructureView englishSentence="kitchen" />);
  press(/kitchen/);
  fireEvent.click(await screen.findByRole('button', { name: '播放发音' }));
  // Waits for the request for a word's recording first; the accent is checked once that address is
  // among the calls.
  await waitFor(() => expect(fetched.mock.calls.join()).toContain('_word/'));
  expect(fetched.mock.calls.join()).toContain('/gb/');
  // Otherwise two buttons named 播放发音 could be on the screen, and the next press would throw.
  unmount();

  useSettingsStore.setState({ pronunciation: 'british' });
  const play = vi.fn();
  const styles = createWordLookupStyles(lightTheme, { isMobile: true, isNarrowDetail: true });
  draw(<DetailHero detail={normalizeLookupDetail(null, [123, 'apple'])} onPlayAudio={play} styles={styles} />);
  press('播放发音');
  expect(play).toHaveBeenCalledWith(expect.stringContaining('/gb/'));
});

it('asks again for a word that only a bad connection has hidden', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const open = (word: string) => draw(<WordDetailCard word={word} />);
  await planFaults({ route: '/words/', outcome: 503 });
  // The quotation marks and the capital must not matter to the lookup.
  const { unmount } = open('“Lemon”');
  expect(await screen.findByText(/服务暂时不可用/)).toBeDefined();
  unmount();
  await planFaults();
  const { unmount: leave } = open('Lemon');
  expect(await screen.findByText('音节拆分')).toBeDefined();
  leave();
  open("Xqz's");
  expect(await screen.findByText('暂未收录')).toBeDefined();
  // Only the word that the dictionary lacks is remembered, in lower case and with its "'s". Had
  // the failed request for "Lemon" been stored too, the second card could not have loaded it.
  expect([...wordDetailMisses]).toEqual(["xqz's"]);
});
