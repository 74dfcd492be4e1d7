import { useEffect, useLayoutEffect } from 'react';
import { create } from 'zustand';
import { STORAGE_KEYS } from '@/app/config/constants';
import { storage } from '@/app/storage';
import { CODE_RESEND_WAIT_SECONDS } from '@/app/values/smsCode';

const KEY = STORAGE_KEYS.LOGIN_CODE_COUNTDOWN_END;
const WAIT_MS = CODE_RESEND_WAIT_SECONDS * 1000;

type Countdown = { end: number; secondsLeft: number };

/** Calculated from the clock, since timers stop while the app is paused. */
export function countDown(end: number, now: number): Countdown {
  const soonEnd = Math.min(end, now + WAIT_MS); // the clock may have been set back
  const secondsLeft = Math.max(0, Math.ceil((soonEnd - now) / 1000));
  return secondsLeft ? { end: soonEnd, secondsLeft } : { end: 0, secondsLeft };
}

/** Its end is saved, so that the countdown goes on while the app is closed. `phone` has got the code; null if unknown. */
const useSavedCountdown = create<Countdown & { phone: string | null }>()(() => ({
  end: 0,
  secondsLeft: 0,
  phone: null,
}));

function tick(): void {
  const next = countDown(useSavedCountdown.getState().end, Date.now());
  if (!next.end) void storage.remove(KEY);
  useSavedCountdown.setState(next);
}

async function restoreCountdown(): Promise<void> {
  if (useSavedCountdown.getState().end) return tick(); // no timer has run while no page showed the countdown
  const stored = Number(await storage.get(KEY));
  if (!stored || useSavedCountdown.getState().end) return;
  useSavedCountdown.setState({ end: stored });
  tick();
}

function startCountdown(phone: string): void {
  const end = Date.now() + WAIT_MS;
  useSavedCountdown.setState({ ...countDown(end, Date.now()), phone });
  void storage.set(KEY, end);
}

/** The next learner on this device can then request a code at once. */
export function stopCountdown(): void {
  useSavedCountdown.setState({ end: 0, secondsLeft: 0 });
  void storage.remove(KEY);
}

/** How long the learner has to wait before requesting another code for `phone`, which may be half typed. */
export function useCodeCountdown(phone: string): [secondsLeft: number, begin: () => void] {
  const end = useSavedCountdown((state) => state.end);
  const secondsLeft = useSavedCountdown((state) =>
    state.phone === null || state.phone.startsWith(phone) ? state.secondsLeft : 0,
  );
  useLayoutEffect(() => void restoreCountdown(), []);
  useEffect(() => {
    if (!end) return;
    const timer = setInterval(tick, 250);
    return () => clearInterval(timer);
  }, [end]);
  return [secondsLeft, () => startCountdown(phone)];
}
