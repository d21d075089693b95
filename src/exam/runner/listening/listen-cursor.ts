/*
 * Walks through a section's lines by zero-based part and line, passing over parts without lines,
 * and counts them for the progress. Null stands for the end, when no line is left.
 */
import type { ListenCursor } from '@/services/http/exam/exam-section.records';

export type LineCounts = readonly { lineCount: number }[];

export const firstOfPart = (part: number): ListenCursor => ({ part, line: 0 });

function firstFrom(parts: LineCounts, from: number): ListenCursor | null {
  const part = parts.findIndex(({ lineCount }, index) => index >= from && lineCount > 0);
  return part < 0 ? null : firstOfPart(part);
}

export const firstCursor = (parts: LineCounts) => firstFrom(parts, 0);

/** The cursor itself if there is such a line, else the next line that there is. */
export const existingCursor = (parts: LineCounts, cursor: ListenCursor) =>
  cursor.line < (parts[cursor.part]?.lineCount ?? 0) ? cursor : firstFrom(parts, cursor.part + 1);

/**
 * With counts 2, 0 and 1, the step from 0:1 tries 0:2, finds no such line and lands on 2:0.
 */
export const nextCursor = (parts: LineCounts, { part, line }: ListenCursor) =>
  existingCursor(parts, { part, line: line + 1 });

export const totalLines = (parts: LineCounts) => parts.reduce((sum, { lineCount }) => sum + lineCount, 0);

/**
 * With counts 3 and 1, the cursor 1:0 has 3 lines before it and null has all 4.
 */
export const linesBefore = (parts: LineCounts, cursor: ListenCursor | null) =>
  cursor ? totalLines(parts.slice(0, cursor.part)) + cursor.line : totalLines(parts);
