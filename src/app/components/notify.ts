import { create } from 'zustand';

export type NoticeType = 'success' | 'error' | 'info';

export type Notice = {
  /** Different for each notice, even when the text is the same. */
  number: number;
  message: string;
  type: NoticeType;
  /** The time at which the notice disappears, in ms since 1970. */
  endsAt: number;
};

/** Callers with longer texts pass their own duration. */
export const NOTICE_MS: Readonly<Record<NoticeType, number>> = { success: 2000, info: 2000, error: 2500 };

type Notices = {
  notice: Notice | null;
  /** The app's root and all open dialogs: the last one shows the notice. */
  hosts: readonly symbol[];
};

export const useNotices = create<Notices>()(() => ({ notice: null, hosts: [] }));

let notices = 0;

/** Shows the learner a short message, which disappears by itself. */
export function showToast(message: string, type: NoticeType = 'success', duration = NOTICE_MS[type]): void {
  const text = message.trim();
  if (!text) return;
  notices += 1;
  useNotices.setState({ notice: { number: notices, message: text, type, endsAt: Date.now() + duration } });
}

/** Without a number, closes whichever notice is shown. */
export function hideToast(number?: number): void {
  const { notice } = useNotices.getState();
  if (notice && (number === undefined || notice.number === number)) useNotices.setState({ notice: null });
}
