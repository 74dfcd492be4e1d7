/*
 * Runs the picture picker through Android's platform modules, with the native packages beneath
 * them replaced by fakes. The fakes answer from `answers`, `permission` and `isAsked` and note
 * what the learner sees in `seen`, so a case sets these first and then checks the order of the
 * dialogs. The setup before each case restores them. The cases at the end need no dialogs and
 * check only how a picture is named.
 */
import { Alert, type AlertButton } from 'react-native';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { storage } from '@/app/storage';
import { pickImageFromLibrary, resolvePickedImageName } from './imagePicker';

// Tests Android's modules: without ".ts", the browser's would be loaded (".web.ts").
vi.mock('@/platform/imageLibrary', () => import('@/platform/imageLibrary.ts'));
vi.mock('@/platform/alert', () => import('@/platform/alert.ts'));
/**
 * Vitest moves `vi.mock` above the imports, so the objects its factories use come from
 * `vi.hoisted`, or they wouldn't exist yet.
 */
const device = vi.hoisted(() => ({
  getMediaLibraryPermissionsAsync: vi.fn(),
  requestMediaLibraryPermissionsAsync: vi.fn(),
  launchImageLibraryAsync: vi.fn(),
  getPendingResultAsync: async () => null,
}));
vi.mock('expo-image-picker', () => device);
const drawing = vi.hoisted(() => ({ manipulate: vi.fn(), renderAsync: vi.fn(), saveAsync: vi.fn(), release() {} }));
vi.mock('expo-image-manipulator', () => ({
  ImageManipulator: drawing,
  SaveFormat: { JPEG: 'jpeg', WEBP: 'webp' },
}));
vi.mock('expo-file-system', () => ({
  File: class {
    size = 9;
  },
}));

/**
 * Has to match the picker's own message, which isn't exported.
 */
const REFUSED = '需要允许访问手机相册后才能选择图片';
const photo = { uri: 'file:///cache/photo.jpg', mimeType: 'image/png' };
const DRAWN = 'file:///cache/drawn';

/** The dialogs that the learner has seen, in order. */
let seen: string[] = [];
/** The learner's answers to the app's notice and to the system's dialog. */
let answers = { notice: '继续', system: true };
let permission = { granted: false, canAskAgain: true };
/** After a permanent refusal, the system no longer shows its permission dialog. */
let isAsked = true;

beforeEach(async () => {
  // After a granted permission, the picker remembers that the notice was read. Left in storage,
  // that mark would keep the notice out of later cases.
  await storage.clear();
  seen = [];
  answers = { notice: '继续', system: true };
  permission = { granted: false, canAskAgain: true };
  isAsked = true;
  // One object stands for both the drawing context and the drawn image, so each step returns it.
  // This also undoes the failing `renderAsync` of the damaged picture.
  for (const step of [drawing.manipulate, drawing.renderAsync]) step.mockReturnValue(drawing);
  drawing.saveAsync.mockResolvedValue({ uri: DRAWN });
  vi.spyOn(Alert, 'alert').mockImplementation((_title, _message, buttons: AlertButton[] = [], options) => {
    seen.push('notice');
    // An answer that is no button's label, such as a touch beside the notice, finds nothing here
    // and counts as dismissing the dialog.
    const pressed = buttons.find(({ text }) => text === answers.notice);
    if (pressed) pressed.onPress?.();
    else options?.onDismiss?.();
  });
  device.getMediaLibraryPermissionsAsync.mockImplementation(async () => permission as never);
  device.requestMediaLibraryPermissionsAsync.mockImplementation(async () => {
    if (isAsked) seen.push('system');
    permission = { ...permission, granted: answers.system };
    return permission;
  });
  device.launchImageLibraryAsync.mockImplementation(async () => {
    seen.push('pictures');
    return { canceled: false, assets: [photo] };
  });
});

describe('a learner who picks a picture', () => {
  it('is told why once, asked once, and then goes straight to the pictures', async () => {
    // The name comes from the picked file, but type and size describe the redrawn one: a PNG
    // becomes WebP and is still called `photo.jpg`.
    expect(await pickImageFromLibrary()).toEqual({ uri: DRAWN, name: 'photo.jpg', type: 'image/webp', size: 9 });
    expect(drawing.manipulate.mock.lastCall![0]).toBe(photo.uri);
    expect(seen).toEqual(['notice', 'system', 'pictures']);
    await pickImageFromLibrary();
    expect(seen.slice(3)).toEqual(['pictures']);
    // The mark belongs to its key, so another key brings the notice back. The permission is
    // already granted, so the system's dialog stays away.
    await pickImageFromLibrary({ permissionNoticeKey: 'another_place' });
    expect(seen.slice(4)).toEqual(['notice', 'pictures']);
  });

  it.each([
    ['image/*', 'image/jpeg'], // sent by old phones
    ['application/octet-stream', 'image/jpeg'],
    ['image/HEIC', 'image/jpeg'],
    ['image/gif', 'image/webp'], // can be transparent
  ])('of type %s sends it as %s', async (mimeType, type) => {
    device.launchImageLibraryAsync.mockResolvedValue({ canceled: false, assets: [{ ...photo, mimeType }] });
    expect(await pickImageFromLibrary()).toMatchObject({ type });
  });

  it('that is damaged hears so', async () => {
    // The picker replaces this error with its own message for the learner and keeps the original
    // as the cause.
    drawing.renderAsync.mockRejectedValue(new Error('Could not load the image'));
    await expect(pickImageFromLibrary()).rejects.toThrow('图片无法识别，或者像素太多，请换一张');
  });

  it.each(['暂不允许', 'a touch beside the notice'])(
    'and answers the notice with %s is not asked further',
    async (notice) => {
      answers.notice = notice;
      expect(await pickImageFromLibrary()).toBeNull();
      expect(await pickImageFromLibrary()).toBeNull();
      // Declining returns before the permission is requested or the notice is marked as read, so
      // the second try starts with the notice again.
      expect(seen).toEqual(['notice', 'notice']);
    },
  );

  it('but refuses the system hears what is needed, and sees the notice again', async () => {
    answers.system = false;
    await expect(pickImageFromLibrary()).rejects.toThrow(REFUSED);
    // The permission is still requested, but no dialog appears, so `seen` gains only the notice.
    // That one returns because it is marked as read only once the permission is granted.
    isAsked = false;
    await expect(pickImageFromLibrary()).rejects.toThrow(REFUSED);
    expect(seen).toEqual(['notice', 'system', 'notice']);
  });

  it('but swipes the question away is asked again, whatever the package has noted', async () => {
    // The picker requests permission only while `canAskAgain` is true, so the system's dialog
    // appears here only if the platform module doesn't pass on the package's false.
    permission = { granted: false, canAskAgain: false };
    await pickImageFromLibrary();
    expect(seen).toEqual(['notice', 'system', 'pictures']);
  });

  it('and changes their mind gets no picture and no message', async () => {
    device.launchImageLibraryAsync.mockResolvedValue({ canceled: true, assets: null });
    expect(await pickImageFromLibrary()).toBeNull();
  });
});

// The trimmed file name comes first, then the last part of the address without its query. An
// address ending in a slash leaves that part empty, so the name is built from prefix, time and
// type, with `jpeg` shortened to `jpg` and `jpg` used when there is no type.
it.each([
  [{ fileName: ' cover.png ', uri: 'file:///a/b.jpg' }, 'cover.png'],
  [{ uri: 'content://media/photo.jpg?x=1' }, 'photo.jpg'],
  [{ uri: 'content://media/', mimeType: 'image/heic' }, 'avatar_1000.heic'],
  [{ mimeType: 'image/jpeg' }, 'avatar_1000.jpg'],
  [{}, 'avatar_1000.jpg'],
])('a picture %o is called %s', (asset, name) => {
  // Fixes `Date.now()` at 1000, the number in the expected names, and leaves the other timers
  // real.
  vi.useFakeTimers({ toFake: ['Date'], now: 1000 });
  expect(resolvePickedImageName(asset, 'avatar')).toBe(name);
  vi.useRealTimers();
});
