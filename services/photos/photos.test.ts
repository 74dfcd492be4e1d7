/*
 * Tests the path of an uploaded picture, from `receiveUpload` through the remaker to what
 * `readFile` returns. Each test calls `start` for a store in a temporary folder with one signed-in
 * learner, and sends pictures with the helpers that it returns. Conversion runs in the real worker
 * pool, unless a test passes its own `remake` to step in while an upload is under way.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import sharp from 'sharp';
import { expect, it, onTestFinished } from 'vitest';
import { LARGEST_PICTURE_MB, LONGEST_PICTURE_SIDE } from '../../src/app/values/pictureSize.ts';
import { findOrCreateLearner, readToken, signIn, signOut } from '../accounts.ts';
import { LONGEST_AVATAR_SIDE, readFile, receiveUpload } from '../files.ts';
import { updateProfile } from '../profile.ts';
import { openStore } from '../store.ts';
import { openRemaker } from './remaker.ts';
import { look, MADE_BY, makeBomb, sizeWithin, takePhoto } from './testPhoto.ts';

const PHONE = '13800000001';
const AVATAR = `web/user/avatar/temp_${PHONE}_1.jpg`;
const photo = await takePhoto();
const bomb = makeBomb();
const BOOK = `web/user/uploadsBook/${PHONE}_math_cover_1`;
function start() {
  const folder = mkdtempSync(join(tmpdir(), 'photos-'));
  const store = openStore(join(folder, 'services.db'));
  const remaker = openRemaker();
  // The database must be closed before its folder is removed.
  onTestFinished(() => {
    remaker.close();
    store.close();
    rmSync(folder, { recursive: true });
  });
  findOrCreateLearner(store, PHONE);
  const caller = readToken(store, signIn(store, PHONE, 'code', {}));
  return {
    store,
    caller,
    // The file's name also serves as its secret, so tests can read a file back by the name they
    // sent.
    send: (name: string, body: Buffer, { remake } = remaker) => {
      const until = String(Date.now());
      const upload = { secret: name, phone: PHONE, sender: caller.id, name, type: 'image/jpeg', until };
      return receiveUpload(store, upload, body, false, { remake, close() {} });
    },
    lookAt: (secret: string) => look(readFile(store, secret)!.body as Uint8Array),
  };
}

it('of a photo only the picture is kept, upright and of a size for everybody', async () => {
  const { send, lookAt } = start();
  expect((await sharp(photo).metadata()).exif?.toString('latin1')).toContain(MADE_BY);
  await send(AVATAR, photo);
  await send(AVATAR, photo); // the first answer was lost
  await send(BOOK, photo);
  // The photo is 3000 by 1500 pixels and turned on its side, so upright it's 1500 by 3000, and
  // fitting it into a square leaves half the side as its width. The `undefined` in third place
  // proves that no metadata is left.
  expect([await lookAt(AVATAR), await lookAt(BOOK)]).toEqual([
    sizeWithin(LONGEST_AVATAR_SIDE),
    sizeWithin(LONGEST_PICTURE_SIDE),
  ]);
  // With 16,000 pixels on each side, the bomb has 256 million, far above the worker's limit of 70
  // million.
  await expect(send(`${BOOK}2`, bomb)).rejects.toThrow('图片无法识别，或者像素太多，请换一张');
  // Without a `Content-Length`, only the end of the upload shows that the picture is too large.
  await expect(send(`${BOOK}2`, Buffer.alloc(LARGEST_PICTURE_MB * 1024 * 1024 + 1))).rejects.toThrow(
    `图片不能超过 ${LARGEST_PICTURE_MB}MB`,
  );
});

it('whoever signs out or deletes the account meanwhile has sent nothing', async () => {
  const { send, store, caller } = start();
  // Signing out within `remake` puts it between the start of the upload and the storing of the
  // file.
  const remake = async () => {
    signOut(store, caller);
    return photo;
  };
  await expect(send(AVATAR, photo, { remake, close() {} })).rejects.toThrow();
  expect(readFile(store, AVATAR)).toBeUndefined();
});

it('a picture that was replaced can no longer be seen', async () => {
  const { send, store, caller } = start();
  const choose = async (avatarTempKey: string) => {
    await send(avatarTempKey, photo);
    updateProfile(store, caller, { nickname: '小满', signature: '', avatarTempKey }, '');
  };
  const next = AVATAR.replace('_1.', '_2.');
  await choose(AVATAR);
  await choose(next);
  // Choosing the same picture twice must not delete it as if it had been replaced.
  await choose(next); // the first answer was lost
  expect([AVATAR, next].map((secret) => Boolean(readFile(store, secret)))).toEqual([false, true]);
});
