import { expect, it, vi } from 'vitest';
import { openPlaylist, type PlaylistEvent } from './audioPlaylist';

it('in browsers, a track that cannot be played is told as broken, and not as paused', async () => {
  const broken = new DOMException('no supported source', 'NotSupportedError');
  vi.spyOn(HTMLMediaElement.prototype, 'play').mockRejectedValueOnce(broken);
  const heard: PlaylistEvent[] = [];
  const playlist = openPlaylist((event) => heard.push(event));
  await playlist.load(['blob:broken', 'blob:whole']);
  playlist.play();
  await vi.waitFor(() => expect(heard).toHaveLength(2));
  await Promise.resolve();
  expect(heard).toEqual([
    { type: 'playing', isPlaying: true },
    { type: 'failed', index: 0 },
  ]);
});
