import type { KnowledgeArticleDocument } from './knowledgeFiles';

// Parses the body of an article: sections in simple Markdown, or plain paragraphs.

export type LectureSection = { title: string; lines: string[] };

/** Sections that the page already shows from other fields of the article. */
const SHOWN_ELSEWHERE = ['学习目标', '更多原创例句', '常见错误'];

const LONGEST_HEADING = 18;

/** A line without its Markdown: quote mark, bullet or number, bold and code. */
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

/** The cells of a table's row; [] for any other line. */
export function tableCells(line: string): string[] {
  if (!line.startsWith('|') || !line.endsWith('|')) return [];
  return line.split('|').map(normalizeMarkdownLine).filter(Boolean);
}

/** A short paragraph without a full stop counts as a heading. */
export const isHeadingParagraph = (paragraph: string): boolean =>
  paragraph.length <= LONGEST_HEADING && !/[。.!?？]/.test(paragraph);
