import type { KnowledgeArticleDocument } from './knowledgeFiles';

// The body of an article: sections written in a small part of Markdown, or plain paragraphs.

export type LectureSection = { title: string; lines: string[] };

/** What the reader shows in sections of its own. */
const SHOWN_ELSEWHERE = ['学习目标', '更多原创例句', '常见错误'];

const LONGEST_HEADING = 18;

/** One line without the marks of a quote, a list or emphasis, taken off in this order. */
export const normalizeMarkdownLine = (line: unknown): string =>
  String(line ?? '')
    .trim()
    .replace(/^>\s*/, '')
    .replace(/^[-*]\s+/, '')
    .replace(/^\d+\.\s+/, '')
    .replace(/\*\*(.*?)\*\*/g, '$1')
    .replace(/`([^`]+)`/g, '$1')
    .trim();

const linesOf = (text: unknown): string[] =>
  String(text ?? '')
    .split(/[\r\n]+/)
    .map((line) => line.trim())
    .filter(Boolean);

const isSeparatorRow = (line: string): boolean => /^\|?\s*:?-{3,}:?\s*(\|\s*:?-{3,}:?\s*)*\|?$/.test(line);

export function parseEnhancedSections(text: unknown): LectureSection[] {
  const sections: LectureSection[] = [];
  for (const line of linesOf(text)) {
    const [, heading] = /^#{1,4}\s+(.+)$/.exec(line) ?? [];
    if (heading !== undefined) {
      const title = normalizeMarkdownLine(heading);
      if (title) sections.push({ title, lines: [] });
      continue;
    }
    if (!sections.length) sections.push({ title: '完整讲解', lines: [] });
    const cleaned = normalizeMarkdownLine(line);
    if (cleaned && !isSeparatorRow(cleaned)) sections.at(-1)?.lines.push(cleaned);
  }
  return sections;
}

const shouldSkipEnhancedSection = (title: string): boolean => SHOWN_ELSEWHERE.some((shown) => title.includes(shown));

const splitArticleParagraphs = linesOf;

export type Lecture = { sections: LectureSection[]; paragraphs: string[] };

export function lectureOf(document: KnowledgeArticleDocument, pageTitle: string): Lecture {
  const { enhancedArticle, article, summary } = document;
  return {
    sections: parseEnhancedSections(enhancedArticle).filter(
      ({ title }) => title !== pageTitle && !shouldSkipEnhancedSection(title),
    ),
    paragraphs: enhancedArticle ? [] : splitArticleParagraphs(article || summary),
  };
}

/** The cells of a table's row, or none when the line is no such row. */
export function tableCells(line: string): string[] {
  if (!line.startsWith('|') || !line.endsWith('|')) return [];
  return line.split('|').map(normalizeMarkdownLine).filter(Boolean);
}

/** A short paragraph without a sentence's end heads those that follow. */
export const isHeadingParagraph = (paragraph: string): boolean =>
  paragraph.length <= LONGEST_HEADING && !/[。.!?？]/.test(paragraph);
