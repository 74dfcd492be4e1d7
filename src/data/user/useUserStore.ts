import { create } from 'zustand';
import { readAccessToken } from '@/app/requests/accessToken';
import { unnamed } from '@/app/values/phoneNumber';
import { firstText } from '@/app/values/values';
import { clearDevice } from '@/data/sync';
import {
  normalizeUserPayload,
  persistUserInfo,
  readStoredLearner,
  signatureText,
  useLearner,
  type User,
} from '@/data/learner/learner';
import {
  clearLocalAuthState,
  findLearner,
  forgetLearner,
  isMarkedForClearing,
  isCopiedSession,
  leaveRefusedSession,
  markForClearing,
  type SessionEnd,
  signOutAtService,
} from './session';
import { inSession } from './sessionLock';

const signedOut = {
  user: null as User | null,
  isLoggedIn: false,
  /** When this learner last confirmed by a code that another device should be signed out, in epoch ms. */
  lastDeviceLogoutVerifiedAt: null as number | null,
  /** The service has ended the session: the sign-in page says so (`useAccountForm.ts`). */
  hasExpired: false,
};

type UserState = typeof signedOut & {
  updateDeviceLogoutVerified(): void;
  /** Marks the learner as signed in, but stores nothing. */
  initUser(user: User): void;
  isNewUser(): boolean;
  updateUser(patch: Partial<User>): void;
  /** Uploads the learner's data, then signs out. If the promise rejects, the learner is still signed in. */
  logout(options?: { localOnly?: unknown }): Promise<void>;
  /**
   * Signs out on this device only, as after a change of the password. With `keepsData` the learner's data stay here for
   * their next sign-in, else they are deleted.
   */
  leave(options: { keepsData: boolean }): Promise<void>;
  /** Restores the last session at a start; resolves to false when somebody has to sign in. Never rejects. */
  restoreFromCache(): Promise<boolean>;
  validateTokenOnWebFocus(): Promise<boolean>;
  getNickname(): string;
  getAvatar(): string | null;
  getSignature(): string;
};

export const useUserStore = create<UserState>()((set, get) => {
  async function endSession({ keepsData, hasExpired = false }: { keepsData: boolean; hasExpired?: boolean }) {
    // Mark the data before the sign-in page shows: if the learner closes the tab there, the next start deletes them.
    if (!keepsData) await markForClearing();
    set({ ...signedOut, hasExpired });
    // Remove the stored learner before emptying the stores: otherwise the stores could load the learner's data again.
    await clearLocalAuthState();
    try {
      await forgetLearner();
    } catch (error) {
      console.error('退出登录后清理内存失败:', error); // not thrown: the session has to end on this device anyway
    }
    if (!keepsData) await clearDevice();
  }

  async function restore(): Promise<boolean> {
    if (get().isLoggedIn) return true; // signed in while this call was waiting
    const token = await readAccessToken();
    if (await isMarkedForClearing(token)) {
      await endSession({ keepsData: false });
      return false;
    }
    if (!token) return false;
    if (await isCopiedSession()) {
      await endSession({ keepsData: true });
      return false;
    }
    const { user, isFresh, lateReply } = await findLearner(token);
    if (typeof user === 'string') {
      await followService(token, user);
      return false;
    }
    if (!user) return false;
    if (isFresh) await persistUserInfo(user);
    get().initUser(user);
    void lateReply?.then((reply) => heedLateReply(token, get().user, reply));
    return true;
  }

  /** Signs out on this device after the service has ended the session. */
  async function followService(token: string, end: SessionEnd): Promise<void> {
    if (end === 'refused') await leaveRefusedSession(token);
    await endSession({ keepsData: end === 'refused', hasExpired: end === 'refused' });
  }

  /**
   * Handles a reply of the account service that came too late for the app's start: the session has ended, or the
   * learner's record is newer.
   */
  const heedLateReply = (token: string, startedAs: User | null, reply: User | SessionEnd | null): Promise<void> =>
    inSession(async () => {
      if (!reply || (await readAccessToken()) !== token) return; // the learner has signed out since, or in again
      if (typeof reply === 'string') await followService(token, reply);
      else if (get().user === startedAs) get().updateUser(reply); // unless the learner has changed the record since
    }).catch((error) => console.error('恢复用户状态失败:', error));

  return {
    ...signedOut,

    updateDeviceLogoutVerified: () => set({ lastDeviceLogoutVerifiedAt: Date.now() }),

    initUser: (user) => set({ user: normalizeUserPayload(user), isLoggedIn: true, hasExpired: false }),

    isNewUser() {
      const { user } = get();
      return !user?.username || !user.avatar;
    },

    updateUser(patch) {
      const { user } = get();
      if (!user) return;
      const updated = normalizeUserPayload({ ...user, ...patch } as User);
      set({ user: updated });
      void persistUserInfo(updated);
    },

    logout: (options) =>
      inSession(async () => {
        // The session ended while this call was waiting. Some data may not be uploaded, so they stay on the device.
        if (!(await readStoredLearner())) return endSession({ keepsData: true });
        const token = await readAccessToken();
        const isUploaded = options?.localOnly === true || (await signOutAtService(token));
        await endSession({ keepsData: !isUploaded, hasExpired: !isUploaded });
      }),

    leave: (options) => inSession(() => endSession(options)),

    restoreFromCache: () =>
      inSession(restore).catch((error) => {
        console.error('恢复用户状态失败:', error);
        return false;
      }),

    validateTokenOnWebFocus: async () => get().isLoggedIn,

    getNickname() {
      const { user } = get();
      return user ? firstText(user.nickname, user.username) || unnamed(user.phone) : '未登录';
    },

    getAvatar: () => get().user?.avatar || null,

    getSignature: () => signatureText(get().user?.signature),
  };
});

useUserStore.subscribe(({ user }) => useLearner.setState({ learner: user }));
