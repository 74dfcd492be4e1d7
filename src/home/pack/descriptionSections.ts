import { toText } from '@/app/values/values';

// A pack's description is one text, with the titles of its sections in it: "…【学习目标】…【适合谁学】…". The
// services write it so in content/books.ts.

type SectionTitle = '课程介绍' | '学习目标' | '适合谁学';
export type DescriptionSection = { title: SectionTitle; content: string };

const MARKER = /【\s*(课程介绍|学习目标|适合谁学)\s*】/;

export function parseDescriptionSections(description: unknown): DescriptionSection[] {
  const text = toText(description);
  // Split by a pattern with a group, titles stand between the texts.
  const [before = '', ...parts] = text.split(MARKER);
  const sections: DescriptionSection[] = [{ title: '课程介绍', content: before.trim() }];
  for (let at = 0; at < parts.length; at += 2)
    sections.push({ title: parts[at] as SectionTitle, content: toText(parts[at + 1]) });

  const filled = sections.filter(({ content }) => content);
  return filled.length || !text ? filled : [{ title: '课程介绍', content: text }];
}
