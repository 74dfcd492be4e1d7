import { useState } from 'react';
import { useStore } from 'zustand';
import { createConversation } from './conversation';

/** The state and actions of one conversation, for one screen. */
export function useAiTalkSession() {
  const [{ store, ...operations }] = useState(() => createConversation());
  return { ...useStore(store), ...operations };
}
