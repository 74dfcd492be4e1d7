/*
 * Holds the toast's state: `tell` replaces whatever is showing, and a message of only whitespace
 * changes nothing.
 */
import { useState } from 'react';
import type { ToastType } from '@/app/components/ToastNotification';

export type Toast = { visible: boolean; message: string; type: ToastType };

export type Tell = (message: string, type?: ToastType) => void;

/** One message at a time, for `ToastNotification`. */
export function useToast() {
  const [toast, setToast] = useState<Toast>({ visible: false, message: '', type: 'success' });
  const tell: Tell = (message, type = 'success') => {
    const text = message.trim();
    if (text) setToast({ visible: true, message: text, type });
  };
  // Message and type stay, so they are still there to draw if the toast fades out.
  const hide = () => setToast((last) => ({ ...last, visible: false }));
  return { toast, tell, hide };
}
