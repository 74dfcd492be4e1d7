import { create } from 'zustand';

export type NoticeType = 'success' | 'error' | 'info';

export type Notice = {
  /** Another one each time, also with the same words. */
  number: number;
  message: string;
  type: NoticeType;
  /** In ms. */
  endsAt: number;
};

/** How long a notice stays. Whoever has more to say brings a time of their own. */
export const NOTICE_MS: Readonly<Record<NoticeType, number>> = { success: 2000, info: 2000, error: 2500 };

type Notices = {
  /** One at a time. */
  notice: Notice | null;
  /** The root's and each open window's, the topmost last: that one shows the notice. */
  hosts: readonly symbol[];
};

export const useNotices = create<Notices>()(() => ({ notice: null, hosts: [] }));

let notices = 0;

/** Tells the learner in a line how something ended. It leaves by itself, and shows over whatever is open. */
export function notify(message: string, type: NoticeType = 'success', duration = NOTICE_MS[type]): void {
  const text = message.trim();
  if (!text) return;
  notices += 1;
  useNotices.setState({ notice: { number: notices, message: text, type, endsAt: Date.now() + duration } });
}

/** Puts away the notice with this number, or whichever there is. */
export function dismissNotice(number?: number): void {
  const { notice } = useNotices.getState();
  if (notice && (number === undefined || notice.number === number)) useNotices.setState({ notice: null });
}
