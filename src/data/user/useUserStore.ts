import { create } from 'zustand';
import { readAccessToken } from '@/app/requests/accessToken';
import { requestsUnderWay } from '@/app/requests/request';
import { unnamed } from '@/app/values/phoneNumber';
import { firstNonEmpty } from '@/app/values/values';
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
  endOnDevice,
  findLearner,
  isMarkedForClearing,
  isCopiedSession,
  leaveEndedSession,
  markForClearing,
  type SessionEnd,
  uploadAndSignOut,
} from './session';
import { inSession } from './sessionLock';

const signedOut = {
  user: null as User | null,
  isLoggedIn: false,
  /** When the learner last entered a code to sign out another device. */
  lastDeviceLogoutVerifiedAt: null as number | null,
  /** Why the service has ended the session, as the sign-in page says. */
  sessionEnd: null as SessionEnd | null,
};

type UserState = typeof signedOut & {
  updateDeviceLogoutVerified(): void;
  /** Signs the learner in, but only in memory, not on the disk. */
  initUser(user: User): void;
  isNewUser(): boolean;
  updateUser(patch: Partial<User>): void;
  /** First uploads the learner's data. If that fails, the learner stays signed in. */
  logout(options?: { localOnly?: unknown; anyway?: boolean }): Promise<void>;
  /** Signs out on this device only, for example after a new password was set. */
  leave(options: { keepsData: boolean }): Promise<void>;
  /** Resolves to false when somebody has to sign in. */
  restoreFromCache(): Promise<boolean>;
  validateTokenOnWebFocus(): Promise<boolean>;
  getNickname(): string;
  getAvatar(): string | null;
  getSignature(): string;
};

export const useUserStore = create<UserState>()((set, get) => {
  async function endSession({ keepsData, sessionEnd = null }: { keepsData: boolean; sessionEnd?: SessionEnd | null }) {
    // Marked first: if the tab is closed now, the next start deletes the data.
    if (!keepsData) await markForClearing();
    const requests = requestsUnderWay(); // read before the sign-in page opens, which sends its own
    set({ ...signedOut, sessionEnd });
    await endOnDevice();
    // Without a reply, they would hold up the next learner's: phones and browsers send only a few at once.
    for (const request of requests) request.abort();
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
      await handleSessionEnd(token, user);
      return false;
    }
    if (!user) return false;
    if (isFresh) await persistUserInfo(user);
    get().initUser(user);
    void lateReply?.then((reply) => handleLateReply(token, get().user, reply));
    return true;
  }

  async function handleSessionEnd(token: string, sessionEnd: SessionEnd): Promise<void> {
    if (sessionEnd === 'refused') await leaveEndedSession(token);
    await endSession({ keepsData: sessionEnd === 'refused', sessionEnd });
  }

  /** The app starts without waiting for a slow service. */
  const handleLateReply = (token: string, startedAs: User | null, reply: User | SessionEnd | null): Promise<void> =>
    inSession(async () => {
      if (!reply || (await readAccessToken()) !== token) return; // the learner has signed out since, or in again
      if (typeof reply === 'string') await handleSessionEnd(token, reply);
      else if (get().user === startedAs) get().updateUser(reply); // unless the learner has changed the record since
    }).catch((error) => console.error('恢复用户状态失败:', error));

  return {
    ...signedOut,

    updateDeviceLogoutVerified: () => set({ lastDeviceLogoutVerifiedAt: Date.now() }),

    initUser: (user) => set({ user: normalizeUserPayload(user), isLoggedIn: true, sessionEnd: null }),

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
        // The session has ended meanwhile: data that weren't uploaded stay on the device.
        if (!(await readStoredLearner())) return endSession({ keepsData: true });
        const token = await readAccessToken();
        const sessionEnd = options?.localOnly === true ? null : await uploadAndSignOut(token, options?.anyway);
        await endSession({ keepsData: sessionEnd === 'refused', sessionEnd });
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
      return user ? firstNonEmpty(user.nickname, user.username) || unnamed(user.phone) : '未登录';
    },

    getAvatar: () => get().user?.avatar || null,

    getSignature: () => signatureText(get().user?.signature),
  };
});

useUserStore.subscribe(({ user }) => useLearner.setState({ learner: user }));
