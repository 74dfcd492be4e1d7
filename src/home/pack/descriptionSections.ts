import { toText } from '@/app/values/values';

// Splits a pack's description, written by services/content/books.ts, at titles such as 【学习目标】.

type SectionTitle = '课程介绍' | '学习目标' | '适合谁学';
export type DescriptionSection = { title: SectionTitle; content: string };

const MARKER = /【\s*(课程介绍|学习目标|适合谁学)\s*】/;

export function parseDescriptionSections(description: unknown): DescriptionSection[] {
  const text = toText(description);
  // `MARKER` has a capture group, so `split` also returns the titles: text, title, text, title …
  const [before = '', ...parts] = text.split(MARKER);
  const sections: DescriptionSection[] = [{ title: '课程介绍', content: before.trim() }];
  for (let at = 0; at < parts.length; at += 2)
    sections.push({ title: parts[at] as SectionTitle, content: toText(parts[at + 1]) });

  const filled = sections.filter(({ content }) => content);
  return filled.length || !text ? filled : [{ title: '课程介绍', content: text }];
}
