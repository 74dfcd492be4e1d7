/*
 * Gives a component its own conversation, created at the first render, and re-renders it whenever
 * the conversation's store changes.
 */
import { useState } from 'react';
import { useStore } from 'zustand';
import { createConversation } from './conversation';

export function useAiTalkSession() {
  const [{ store, ...operations }] = useState(() => createConversation());
  return { ...useStore(store), ...operations };
}
