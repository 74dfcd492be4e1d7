import { toText } from '@/app/values/values';

// A pack's description is one text, with the titles of its sections in it: "…【学习目标】…【适合谁学】…".

export type SectionTitle = '课程介绍' | '学习目标' | '适合谁学';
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

const PALETTES = {
  课程介绍: { light: { chipBg: '#F0EEFF', chipText: '#6D3DF2' }, dark: { chipBg: '#3A2A73', chipText: '#D5C8FF' } },
  学习目标: { light: { chipBg: '#E6FBF4', chipText: '#00BC7D' }, dark: { chipBg: '#17463A', chipText: '#7AE8C8' } },
  适合谁学: { light: { chipBg: '#FFF7E0', chipText: '#F59E0B' }, dark: { chipBg: '#4A3712', chipText: '#FFD27A' } },
} satisfies Record<SectionTitle, object>;

/** The colours tell a section's kind. */
export const getSectionPalette = (title: SectionTitle, isDarkMode: boolean) =>
  PALETTES[title][isDarkMode ? 'dark' : 'light'];
